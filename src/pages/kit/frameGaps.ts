/**
 * When a frame takes too long, or follows the last one too soon, Chromium is still busy with its picture
 * while the next is ready. Often all that follow are then shown one frame later, too, and only a frame
 * without anything new puts that right.
 */

/** From the beginning of a frame. Of its 17 ms, Chromium needs the rest. */
const TIME_FOR_PICTURE_MS = 11;
/** Nobody has changed anything for a frame. */
const PAUSE_MS = 25;
/** After a pause a change gets a frame at once; the regular one may follow within no time. */
const TIME_FOR_FIRST_PICTURE_MS = 10;
/** Whatever made a picture late is over then. */
const QUICK_PICTURES = 2;
/** From here, not everything can be seen that makes a picture late. */
const MOST_PICTURES_IN_A_ROW = 120;

type Hand = 'mouse' | 'controller';

interface Frame {
  /** Nothing until it begins: moves of the mouse come before. */
  start?: number;
  isLeftOut: boolean;
}

let frame: Frame = { start: 0, isLeftOut: false };
let lastChange = 0;
let pauseEnd = 0;
let quickPictures = 0;
let isLate = false;

/**
 * To be asked before a change that the hand may make in each frame: whether it should wait for the next.
 * Mouse and controller get one answer for each frame, or it would not be empty.
 */
export function isFrameLeftOut(hand: Hand): boolean {
  const start = hand === 'mouse' ? undefined : Number(document.timeline.currentTime);
  if (frame.start === undefined || frame.start === start) return frame.isLeftOut;

  const now = performance.now();
  const isFirst = now - lastChange > PAUSE_MS;
  lastChange = now;
  const asked: Frame = { start, isLeftOut: decide(now, isFirst) };
  frame = asked;
  if (hand === 'mouse') {
    requestAnimationFrame(time => {
      asked.start = time;
    });
  }
  // The frame that a change gets at once, after a pause, counts as begun long before.
  const begin = () => Math.max(asked.start ?? now, isFirst ? now : 0);
  // After the frame has been drawn.
  if (!asked.isLeftOut) setTimeout(() => takeTime(performance.now() - begin()));
  return asked.isLeftOut;
}

function decide(now: number, isFirst: boolean): boolean {
  if (isFirst) pauseEnd = now;
  else if (now - pauseEnd < TIME_FOR_FIRST_PICTURE_MS) return true;
  const isDue = !isFirst && quickPictures >= (isLate ? QUICK_PICTURES : MOST_PICTURES_IN_A_ROW);
  if (isFirst || isDue) {
    quickPictures = 0;
    isLate = false;
  }
  return isDue;
}

function takeTime(ms: number): void {
  if (ms > TIME_FOR_PICTURE_MS) {
    quickPictures = 0;
    isLate = true;
  } else {
    quickPictures += 1;
  }
}
