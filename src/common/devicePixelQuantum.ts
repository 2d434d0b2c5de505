const MAX_QUANTUM = 8;

/** The fewest logical pixels that make a whole number of device pixels. */
export function colorPickDevicePixelQuantum(scaleFactor: number): number {
  if (!Number.isFinite(scaleFactor) || scaleFactor <= 0) return 1;
  for (let quantum = 1; quantum <= MAX_QUANTUM; quantum++) {
    const devicePixels = quantum * scaleFactor;
    if (Math.abs(devicePixels - Math.round(devicePixels)) <= 0.0001) return quantum;
  }
  return 1;
}
