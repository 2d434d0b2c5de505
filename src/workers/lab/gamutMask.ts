import { LAB_RANGES, type LabColorSpace } from './labRanges';

/** Texels on each side of a mask, which covers the whole plane. */
export const MASK_RESOLUTION = 720;
/** There is a mask for each of these lightnesses, from the least to the largest. */
export const MASK_LEVELS = 101;

/** What the masks are drawn from. A page loads it once, and its workers get copies. */
export interface GamutMaskData {
  code: WebAssembly.Module;
  /** The largest chroma in print for each colour space, lightness and hue. */
  boundary: Uint8Array<ArrayBuffer>;
}

/** The exports of assembly/gamutMask.ts. */
interface GamutMaskExports {
  memory: WebAssembly.Memory;
  boundary: WebAssembly.Global<'i32'>;
  mask: WebAssembly.Global<'i32'>;
  draw_mask(space: number, level: number, ...range: number[]): void;
  sample_mask(space: number, L: number, a: number, b: number, ...range: number[]): number;
}

const SPACES: readonly LabColorSpace[] = ['oklab', 'cielab'];

export type GamutMask = ReturnType<typeof createGamutMask>;

/** Tells which colours print cannot show. */
export function createGamutMask({ code, boundary }: GamutMaskData) {
  const module = new WebAssembly.Instance(code).exports as unknown as GamutMaskExports;
  new Uint8Array(module.memory.buffer).set(boundary, module.boundary.value);
  const mask = new Uint8Array(
    module.memory.buffer,
    module.mask.value,
    MASK_RESOLUTION * MASK_RESOLUTION,
  );

  return {
    /** Row by row; 255 stands for a colour out of reach. The next call overwrites it. */
    drawMask(space: LabColorSpace, level: number): Uint8Array {
      const { aMin, aMax, bMin, bMax } = LAB_RANGES[space];
      module.draw_mask(SPACES.indexOf(space), level, aMin, aMax, bMin, bMax);
      return mask;
    },

    /** What the masks hold for one a and b: 1 for each lightness that is out of reach, else 0. */
    computeMaskProfile(space: LabColorSpace, a: number, b: number): Uint8Array<ArrayBuffer> {
      const { lMin, lMax, aMin, aMax, bMin, bMax } = LAB_RANGES[space];
      const range = [lMin, lMax, aMin, aMax, bMin, bMax];
      return Uint8Array.from({ length: MASK_LEVELS }, (_, level) =>
        module.sample_mask(SPACES.indexOf(space), getLevelLightness(space, level), a, b, ...range),
      );
    },
  };
}

export function getLevelLightness(space: LabColorSpace, level: number): number {
  const { lMin, lMax } = LAB_RANGES[space];
  return lMin + (level / (MASK_LEVELS - 1)) * (lMax - lMin);
}

/** The level of the mask that holds for a lightness. */
export function getNearestLevel(space: LabColorSpace, L: number): number {
  const { lMin, lMax } = LAB_RANGES[space];
  const level = Math.floor(((L - lMin) / (lMax - lMin)) * (MASK_LEVELS - 1) + 0.5);
  return Math.min(Math.max(level, 0), MASK_LEVELS - 1);
}
