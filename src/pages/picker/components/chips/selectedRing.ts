// Rings lie on whole device pixels, so that they are equally crisp on every display.

interface RingMetrics {
  /** Thickness, in device pixels like all of this. */
  ring: number;
  /** Between the ring and the colour inside it. */
  gap: number;
}

export function getSelectedRingDeviceMetrics(devicePixelRatio: number): RingMetrics {
  const ratio = devicePixelRatio > 0 ? devicePixelRatio : 1;
  return { ring: Math.max(1, Math.round(2 * ratio)), gap: Math.max(1, Math.round(ratio)) };
}

interface SquareRingGeometry extends RingMetrics {
  device: number;
  /** In CSS pixels: what `device` pixels take up. */
  cssSize: number;
}

export function getCircleSelectedDeviceGeometry(
  size: number,
  devicePixelRatio: number,
): SquareRingGeometry {
  const { deviceWidth, cssWidth, ring, gap } = getRectRingDeviceGeometry(
    size,
    size,
    devicePixelRatio,
  );
  return { device: deviceWidth, cssSize: cssWidth, ring, gap };
}

interface RectRingGeometry extends RingMetrics {
  deviceWidth: number;
  deviceHeight: number;
  cssWidth: number;
  cssHeight: number;
}

export function getRectRingDeviceGeometry(
  width: number,
  height: number,
  devicePixelRatio: number,
): RectRingGeometry {
  const ratio = devicePixelRatio > 0 ? devicePixelRatio : 1;
  const deviceWidth = Math.max(1, Math.round(width * ratio));
  const deviceHeight = Math.max(1, Math.round(height * ratio));
  return {
    deviceWidth,
    deviceHeight,
    cssWidth: deviceWidth / ratio,
    cssHeight: deviceHeight / ratio,
    ...getSelectedRingDeviceMetrics(ratio),
  };
}

export function drawCircleSelectedRing(
  canvas: HTMLCanvasElement,
  { device, ring }: SquareRingGeometry,
  color: string,
): void {
  strokeRoundRect(canvas, device, device, device / 2, ring, color);
}

/** `radius` is that of the chip, in CSS pixels. */
export function drawRoundedSquareSelectedRing(
  canvas: HTMLCanvasElement,
  { device, ring }: SquareRingGeometry,
  radius: number,
  devicePixelRatio: number,
  color: string,
): void {
  strokeRoundRect(canvas, device, device, radius * devicePixelRatio, ring, color);
}

export function drawCapsuleRing(
  canvas: HTMLCanvasElement,
  { deviceWidth, deviceHeight, ring }: RectRingGeometry,
  color: string,
): void {
  const radius = Math.min(deviceWidth, deviceHeight) / 2;
  strokeRoundRect(canvas, deviceWidth, deviceHeight, radius, ring, color);
}

/** The outline's outer edge, whose corners have `radius`, touches the edges of the canvas. */
function strokeRoundRect(
  canvas: HTMLCanvasElement,
  width: number,
  height: number,
  radius: number,
  lineWidth: number,
  color: string,
): void {
  const context = canvas.getContext('2d');
  if (!context) return;
  // Also clears it.
  canvas.width = width;
  canvas.height = height;
  const half = lineWidth / 2;
  context.lineWidth = lineWidth;
  context.strokeStyle = color;
  context.beginPath();
  context.roundRect(
    half,
    half,
    Math.max(0, width - lineWidth),
    Math.max(0, height - lineWidth),
    Math.max(0, radius - half),
  );
  context.stroke();
}
