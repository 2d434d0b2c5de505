/** The space in which the hidden colour panel works. */
export type LabColorSpace = 'oklab' | 'cielab';

export interface LabRange {
  lMin: number;
  lMax: number;
  aMin: number;
  aMax: number;
  bMin: number;
  bMax: number;
}

/** What the plane and the lightness axis of the hidden colour panel span. */
export const LAB_RANGES: Readonly<Record<LabColorSpace, LabRange>> = {
  oklab: { lMin: 0, lMax: 1, aMin: -0.4, aMax: 0.4, bMin: -0.4, bMax: 0.4 },
  cielab: { lMin: 0, lMax: 100, aMin: -128, aMax: 127, bMin: -128, bMax: 127 },
};
