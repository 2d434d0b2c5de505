/**
 * Works out how large a picture is shown and how large the window around it must be. The picture's
 * shape picks one of three fixed widths, and the height follows from the ratio. The window then
 * adds the header above and the padding at both sides.
 */
export const ORIGINAL_IMAGE_VIEWER_HEADER_HEIGHT = 40;
export const ORIGINAL_IMAGE_VIEWER_SIDE_PADDING = 8;
export const ORIGINAL_IMAGE_VIEWER_IMAGE_CORNER_RADIUS = 10;

const ORIGINAL_IMAGE_VIEWER_LANDSCAPE_IMAGE_WIDTH = 480;
const ORIGINAL_IMAGE_VIEWER_PORTRAIT_IMAGE_WIDTH = 320;
const ORIGINAL_IMAGE_VIEWER_SQUARE_IMAGE_WIDTH = 400;
/** A strip at the picture's foot that doesn't count when its shape is judged. */
const ORIGINAL_IMAGE_VIEWER_BOTTOM_SOCIAL_STRIP_HEIGHT = 32;
const ORIGINAL_IMAGE_VIEWER_SQUARE_TOLERANCE = 1;

export interface NaturalSize {
  naturalWidth: number;
  naturalHeight: number;
}

/**
 * A picture of 1600 by 900 has the ratio 0.5625, so it is 480 wide and 270 high, in a window of
 * 496 by 310.
 */
export function computeOriginalImageViewerWindowSize({ naturalWidth, naturalHeight }: NaturalSize) {
  const ratio = toLength(naturalHeight) / toLength(naturalWidth);
  const imageWidth = chooseImageWidth(ratio);
  const imageHeight = toLength(imageWidth * ratio);
  return {
    imageWidth,
    imageHeight,
    windowWidth: imageWidth + 2 * ORIGINAL_IMAGE_VIEWER_SIDE_PADDING,
    windowHeight: ORIGINAL_IMAGE_VIEWER_HEADER_HEIGHT + imageHeight,
  };
}

function chooseImageWidth(ratio: number): number {
  const square = ORIGINAL_IMAGE_VIEWER_SQUARE_IMAGE_WIDTH;
  const portrait = ORIGINAL_IMAGE_VIEWER_PORTRAIT_IMAGE_WIDTH;
  const tall = (width: number) => width * ratio - ORIGINAL_IMAGE_VIEWER_BOTTOM_SOCIAL_STRIP_HEIGHT;
  // With 1000 by 1080, 400 * 1.08 - 32 is 400, which makes it square.
  if (Math.abs(tall(square) - square) <= ORIGINAL_IMAGE_VIEWER_SQUARE_TOLERANCE) return square;
  return tall(portrait) > portrait ? portrait : ORIGINAL_IMAGE_VIEWER_LANDSCAPE_IMAGE_WIDTH;
}

/**
 * Never below 1, so the ratio has no zero to divide by and no image is without height.
 */
function toLength(pixels: number): number {
  return Math.max(1, Math.round(pixels));
}
