import type { Rgb } from '../../common/color/spaces';

/** A picture, four bytes a pixel, as a canvas gives it. */
export interface SwatchImagePixels {
  width: number;
  height: number;
  data: Uint8ClampedArray<ArrayBuffer>;
}

/** The picture in few large cells, three bytes each. */
export interface SwatchImageMosaic {
  width: number;
  height: number;
  cells: Uint8Array<ArrayBuffer>;
}

/** Up to 30 colours, by hue, and the picture painted in them. */
export interface SwatchImageRecognitionResult {
  colors: Rgb[];
  mosaic: SwatchImageMosaic;
}

/** What the page sends to the worker. */
export interface SwatchImageRecognizeRequest {
  type: 'recognize';
  pixels: SwatchImagePixels;
  /** Side of a mosaic cell in pixels. */
  blockSize: number;
}

/** What the worker answers: any progress, then one result; null when the picture has no colours. */
export type SwatchImageAnswer =
  | { type: 'progress'; ratio: number }
  | { type: 'result'; result: SwatchImageRecognitionResult | null };
