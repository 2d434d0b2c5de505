/** One pixel as a picture's 32-bit view holds it; all machines that run Chromium are little-endian. */
export function packPixel(r: number, g: number, b: number, a: number): number {
  return (a << 24) | (b << 16) | (g << 8) | r;
}
