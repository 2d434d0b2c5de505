import {
  type GamutMask,
  getNearestLevel,
  MASK_LEVELS,
  MASK_RESOLUTION,
} from '../../common/lab/gamutMask';
import type { LabColorSpace } from '../../common/lab/labRanges';

/** Each texture holds the masks of up to 25 lightnesses, row by row. */
const ATLAS_COLS = 5;
const ATLAS_ROWS = 5;
const TILES_PER_TEX = ATLAS_COLS * ATLAS_ROWS;
const MASK_TEXTURES_PER_SPACE = Math.ceil(MASK_LEVELS / TILES_PER_TEX);

export interface MaskTile {
  /** Among the textures of both spaces. */
  texture: number;
  /** Texels before the tile. */
  x: number;
  y: number;
}

export function getMaskTile(space: LabColorSpace, L: number): MaskTile {
  return getLevelTile(space, getNearestLevel(space, L));
}

function getLevelTile(space: LabColorSpace, level: number): MaskTile {
  const first = space === 'oklab' ? 0 : MASK_TEXTURES_PER_SPACE;
  const tile = level % TILES_PER_TEX;
  return {
    texture: first + Math.floor(level / TILES_PER_TEX),
    x: (tile % ATLAS_COLS) * MASK_RESOLUTION,
    y: Math.floor(tile / ATLAS_COLS) * MASK_RESOLUTION,
  };
}

/** Five textures for OKLab, then five for CIELab; red is 1 where print cannot show the colour. */
export function uploadMaskTextures(gl: WebGL2RenderingContext, mask: GamutMask): WebGLTexture[] {
  const textures = Array.from({ length: 2 * MASK_TEXTURES_PER_SPACE }, (_, index) => {
    const firstLevel = (index % MASK_TEXTURES_PER_SPACE) * TILES_PER_TEX;
    const rows = Math.min(ATLAS_ROWS, Math.ceil((MASK_LEVELS - firstLevel) / ATLAS_COLS));
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    // One byte for each texel: in four, every panel would take half a gigabyte.
    gl.texStorage2D(gl.TEXTURE_2D, 1, gl.R8, ATLAS_COLS * MASK_RESOLUTION, rows * MASK_RESOLUTION);
    return texture;
  });
  mask.drawMasks((space, level, texels) => {
    const { texture, x, y } = getLevelTile(space, level);
    gl.bindTexture(gl.TEXTURE_2D, textures[texture] as WebGLTexture);
    const [side, format, type] = [MASK_RESOLUTION, gl.RED, gl.UNSIGNED_BYTE];
    gl.texSubImage2D(gl.TEXTURE_2D, 0, x, y, side, side, format, type, texels);
  });
  return textures;
}
