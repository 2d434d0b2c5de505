/** Red, green, blue: 8-bit (0–255), sRGB floats (0–1) or linear light, as the function taking it says. */
export interface Rgb {
  r: number;
  g: number;
  b: number;
}

/** Scaled so that reference white has y 100. */
export interface Xyz {
  x: number;
  y: number;
  z: number;
}

/** CIE Lab as the conversions take it; colour records keep the same numbers as `Lab`. */
export interface CieLab {
  L: number;
  a: number;
  b: number;
}

/** CIE Lab in a colour record (l 0–100), or OKLab (l 0–1). */
export interface Lab {
  l: number;
  a: number;
  b: number;
}

/** The polar form of `Lab`, CIE or OK; h in degrees. */
export interface Lch {
  l: number;
  c: number;
  h: number;
}

/** h in degrees, s and l 0–100. */
export interface Hsl {
  h: number;
  s: number;
  l: number;
}

/** HSV or V-HSV: h in degrees, s and v 0–100. */
export interface Hsv {
  h: number;
  s: number;
  v: number;
}

/** Fractions 0–1, not percentages. */
export interface Cmyk {
  c: number;
  m: number;
  y: number;
  k: number;
}
