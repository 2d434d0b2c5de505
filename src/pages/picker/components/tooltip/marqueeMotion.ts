export const MARQUEE_GAP_PX = 24;
const MARQUEE_SPEED_PX_PER_SECOND = 40;
const MARQUEE_MIN_DURATION_SECONDS = 3;
/** Browsers lay text out in fractions of a pixel; no text runs for less than this. */
const MARQUEE_OVERFLOW_TOLERANCE_PX = 0.5;

/** The seconds that a text takes to run once through its box, or null when it fits. */
export function getMarqueeDuration(textWidth: number, boxWidth: number): number | null {
  if (textWidth <= boxWidth + MARQUEE_OVERFLOW_TOLERANCE_PX) return null;
  const duration = (textWidth + MARQUEE_GAP_PX) / MARQUEE_SPEED_PX_PER_SECOND;
  return Math.max(MARQUEE_MIN_DURATION_SECONDS, duration);
}
