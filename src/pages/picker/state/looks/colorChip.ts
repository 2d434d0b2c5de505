/** Corner radius of a square colour chip. */
export function getColorChipBorderRadius(chipSize: number): number {
  if (chipSize >= 24) return 6;
  return chipSize >= 21 ? 5 : 4;
}
