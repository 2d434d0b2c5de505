/** Window systems round; sizes that differ by no more than this are the same. */
export const COLOR_PICKER_WINDOW_DIP_SIZE_TOLERANCE = 1;

export function colorPickerWindowDipSizeDiffers(a: number, b: number): boolean {
  return Math.abs(b - a) > COLOR_PICKER_WINDOW_DIP_SIZE_TOLERANCE;
}
