import { type GamutMask, getNearestLevel } from './gamutMask';
import { LAB_RANGES, type LabColorSpace } from './labRanges';
import { createMaskTextures } from './maskTextures';
import { SLICE_SHADER, VERTEX_SHADER } from './sliceShader';

/** As the shader numbers them. */
const GAMUT_MODE_MAP = { off: 0, cmyk: 1, srgb: 2, p3: 3, 'cmyk-outline': 4 } as const;

export interface LabSlice {
  /** In the units of the space. */
  lValue: number;
  colorSpace: LabColorSpace;
  /** Which colours are left out; "off" and "cmyk-outline" show them all. */
  gamutMode: keyof typeof GAMUT_MODE_MAP;
}

/** Draws the Lab plane at one lightness. Throws when the machine offers no WebGL 2. */
export function createLabWebGLRenderer(canvas: OffscreenCanvas, mask: GamutMask) {
  const gl = canvas.getContext('webgl2', { antialias: false, depth: false });
  if (!gl) throw new Error('WebGL 2 is not available');
  const program = buildProgram(gl);
  // biome-ignore lint/correctness/useHookAtTopLevel: WebGL's, not React's.
  gl.useProgram(program);
  const masks = createMaskTextures(gl, mask);
  const parameter = (name: string) => gl.getUniformLocation(program, name);
  gl.uniform1f(parameter('uSide'), canvas.width);

  return {
    renderSlice({ lValue, colorSpace, gamutMode }: LabSlice): ImageBitmap {
      const { aMin, aMax, bMin, bMax } = LAB_RANGES[colorSpace];
      gl.uniform1f(parameter('uL'), lValue);
      gl.uniform1i(parameter('uIsOklab'), Number(colorSpace === 'oklab'));
      gl.uniform1i(parameter('uGamutMode'), GAMUT_MODE_MAP[gamutMode]);
      gl.uniform2f(parameter('uA'), aMin, aMax);
      gl.uniform2f(parameter('uB'), bMin, bMax);
      if (gamutMode.startsWith('cmyk')) {
        const { x, y } = masks.bindMask(colorSpace, getNearestLevel(colorSpace, lValue));
        gl.uniform2i(parameter('uTile'), x, y);
      }
      gl.drawArrays(gl.TRIANGLES, 0, 3);
      // What was drawn is gone as soon as this task ends.
      return canvas.transferToImageBitmap();
    },
  };
}

function buildProgram(gl: WebGL2RenderingContext): WebGLProgram {
  const program = gl.createProgram();
  for (const [type, source] of [
    [gl.VERTEX_SHADER, VERTEX_SHADER],
    [gl.FRAGMENT_SHADER, SLICE_SHADER],
  ] as const) {
    const shader = gl.createShader(type) as WebGLShader;
    gl.shaderSource(shader, source);
    gl.compileShader(shader);
    gl.attachShader(program, shader);
    const log = gl.getShaderInfoLog(shader);
    if (log) console.error('[LAB WebGL2] shader compile error:', log);
  }
  gl.linkProgram(program);
  if (gl.getProgramParameter(program, gl.LINK_STATUS)) return program;
  throw new Error(`[LAB WebGL2] program link error: ${gl.getProgramInfoLog(program)}`);
}
