import { hexToRgb } from '../../../../common/color/hex';
import type { Rgb } from '../../../../common/color/spaces';

/** Stands in the translated default name of a swatch colour for its three channels. */
const SWATCH_CARD_RGB_PLACEHOLDER = '{rgb}';

/** Takes only "#" and six digits, with white space around it. */
export function parseSwatchCardHexRgb(text: string): Rgb | undefined {
  const hex = text.trim();
  return /^#[0-9a-f]{6}$/i.test(hex) ? hexToRgb(hex) : undefined;
}

/** The channels for display, three digits each. */
export function getSwatchCardRgbSegments(
  hex: string,
): { r: string; g: string; b: string } | undefined {
  const rgb = parseSwatchCardHexRgb(hex);
  if (!rgb) return undefined;
  const threeDigits = (channel: number) => String(channel).padStart(3, '0');
  return { r: threeDigits(rgb.r), g: threeDigits(rgb.g), b: threeDigits(rgb.b) };
}

function fillSwatchCardRgbTemplate(template: string, { r, g, b }: Rgb): string {
  return template.replace(SWATCH_CARD_RGB_PLACEHOLDER, `${r}, ${g}, ${b}`);
}

/** The name of a colour that has none of its own. */
export function getSwatchCardColorRgbName(template: string, hex: string): string {
  return fillSwatchCardRgbTemplate(template, parseSwatchCardHexRgb(hex) ?? { r: 0, g: 0, b: 0 });
}

/** What the rename field starts with. */
export function getSwatchCardColorRenameDraft(name: string | undefined, fallback: string): string {
  return name?.trim() || fallback;
}

/** The name to store; the empty text lets the default name show again. */
export function resolveSwatchCardColorRenameCommit(draft: string, defaultName: string): string {
  const name = draft.trim();
  return name === defaultName.trim() ? '' : name;
}
