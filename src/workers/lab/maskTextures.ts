import type { Point } from '../../common/geometry';
import { type GamutMask, MASK_LEVELS, MASK_RESOLUTION } from './gamutMask';
import type { LabColorSpace } from './labRanges';

/** Each texture holds the masks of 25 lightnesses, row by row. */
const ATLAS_COLS = 5;
const ATLAS_ROWS = 5;
const TILES_PER_TEX = ATLAS_COLS * ATLAS_ROWS;
const MASK_TEXTURES_PER_SPACE = Math.ceil(MASK_LEVELS / TILES_PER_TEX);

/**
 * The masks on the graphics card: five textures for OKLab, then five for CIELab, red where print cannot
 * show a colour. All of them would take 130 MB and a third of a second, so each mask is drawn when its
 * lightness is first shown.
 */
export function createMaskTextures(gl: WebGL2RenderingContext, mask: GamutMask) {
  const textures: WebGLTexture[] = [];
  const drawn = new Set<string>();

  return {
    /** Binds the texture with the mask of a level, and tells where in it the mask begins. */
    bindMask(space: LabColorSpace, level: number): Point {
      const first = space === 'oklab' ? 0 : MASK_TEXTURES_PER_SPACE;
      const index = first + Math.floor(level / TILES_PER_TEX);
      const tile = level % TILES_PER_TEX;
      const x = (tile % ATLAS_COLS) * MASK_RESOLUTION;
      const y = Math.floor(tile / ATLAS_COLS) * MASK_RESOLUTION;

      textures[index] ??= createAtlas(gl);
      gl.bindTexture(gl.TEXTURE_2D, textures[index]);
      const key = `${space} ${level}`;
      if (!drawn.has(key)) {
        drawn.add(key);
        const texels = mask.drawMask(space, level);
        const [side, format, type] = [MASK_RESOLUTION, gl.RED, gl.UNSIGNED_BYTE];
        gl.texSubImage2D(gl.TEXTURE_2D, 0, x, y, side, side, format, type, texels);
      }
      return { x, y };
    },
  };
}

/** One byte for each texel: in four, a panel could take half a gigabyte. */
function createAtlas(gl: WebGL2RenderingContext): WebGLTexture {
  const texture = gl.createTexture();
  const [width, height] = [ATLAS_COLS * MASK_RESOLUTION, ATLAS_ROWS * MASK_RESOLUTION];
  gl.bindTexture(gl.TEXTURE_2D, texture);
  gl.texStorage2D(gl.TEXTURE_2D, 1, gl.R8, width, height);
  return texture;
}
