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

/** Mouse and controller ask this soon after each other in one frame. */
const SAME_FRAME_MS = 8;

type Hand = 'mouse' | 'controller';

let lastChange = 0;
let lastHand: Hand | undefined;
let isLeftOut = false;
let pauseEnd = 0;
let quickPictures = 0;
let isLate = false;

/**
 * To be asked before a change that the hand may make in each frame: whether it should wait for the next.
 * Who asks second in a frame gets the same answer, or it would not be empty.
 */
export function isFrameLeftOut(hand: Hand): boolean {
  const now = performance.now();
  if (hand !== lastHand && now - lastChange < SAME_FRAME_MS) return isLeftOut;
  const isFirst = now - lastChange > PAUSE_MS;
  lastHand = hand;
  lastChange = now;
  isLeftOut = decide(now, isFirst);
  if (!isLeftOut) measurePicture(hand, isFirst ? now : Number(document.timeline.currentTime));
  return isLeftOut;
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

function measurePicture(hand: Hand, start: number): void {
  let frameStart = start;
  // Moves of the mouse come while the frame before still counts as the present one.
  if (hand === 'mouse') {
    requestAnimationFrame(time => {
      frameStart = time;
    });
  }
  // After the frame has been drawn.
  setTimeout(() => {
    if (performance.now() - frameStart > TIME_FOR_PICTURE_MS) {
      quickPictures = 0;
      isLate = true;
    } else {
      quickPictures += 1;
    }
  });
}
