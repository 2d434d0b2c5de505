/**
 * A picture that takes too long is shown one frame later, and so are all that follow: Chromium is still
 * busy with the last one when the next is ready. Only a frame without anything new puts that right. Then it
 * costs nothing, since its picture would have been shown no sooner than that of the next frame.
 */

/** Of the 17 ms of a frame, Chromium needs the rest. */
const TIME_FOR_PICTURE_MS = 12;
/** Nobody has changed anything for a frame. */
const GAP_MS = 25;
/** Whatever made a picture late is over then. */
const QUICK_PICTURES = 2;
/** From here, not everything can be seen that makes a picture late. */
const MOST_PICTURES_IN_A_ROW = 20;

let lastChange = 0;
let quickPictures = 0;
let isLate = false;

/** To be asked before a change that the hand may make in each frame: whether it should wait for the next. */
export function isGapDue(): boolean {
  const start = performance.now();
  const hadGap = start - lastChange > GAP_MS;
  const isDue = !hadGap && quickPictures >= (isLate ? QUICK_PICTURES : MOST_PICTURES_IN_A_ROW);
  lastChange = start;
  if (hadGap || isDue) {
    quickPictures = 0;
    isLate = false;
  }
  // After the frame has been drawn.
  if (!isDue) setTimeout(() => takeTime(performance.now() - start));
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
