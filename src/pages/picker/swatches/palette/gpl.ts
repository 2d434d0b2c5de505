/*
 * Writes and reads palettes as GPL text, with one line for each colour and the picture's name in a
 * comment line. Reading goes line by line and passes over lines that it doesn't understand. Two
 * things stop it: a missing header gives no card, and a channel above 255 throws.
 */
import { type ImportedSwatchCard, rgbToColor, type SwatchExportRgbEntry } from './paletteColor';
import { trimmedSwatchImage } from './pictureTrailer';

/** Files in painters' hands name a card's picture behind it: never change it. */
const SWATCH_IMAGE_COMMENT_PREFIX = '#MorvaneSwatchImage:';

const HEADER = 'GIMP Palette';

export function serializeGpl(
  entries: readonly SwatchExportRgbEntry[],
  title: string,
  image?: string,
): Uint8Array {
  const imageText = trimmedSwatchImage(image);
  const lines = [
    HEADER,
    `Name: ${title}`,
    'Columns: 4',
    ...(imageText ? [SWATCH_IMAGE_COMMENT_PREFIX + imageText] : []),
    '#',
    ...entries.map(({ r, g, b, name = '' }) => {
      const channels = [r, g, b].map(channel => String(channel).padStart(3));
      return `${channels.join(' ')}\t${name}`;
    }),
  ];
  // Line breaks are replaced after the lines are put together, so the title and the picture's name
  // are covered as well as the colours' names.
  return new TextEncoder().encode(lines.map(toOneLine).join('\n'));
}

/** A line break in a name would begin a line of its own, which may read as a colour. */
function toOneLine(text: string): string {
  return text.replace(/[\r\n]+/g, ' ');
}

/** Throws when a channel is above 255. */
export function deserializeGpl(
  bytes: Uint8Array,
  fallbackTitle: string,
): ImportedSwatchCard | undefined {
  const lines = new TextDecoder().decode(bytes).split(/\r?\n/);
  // Blank lines may stand before the header, but the first line with text has to be it. A byte
  // order mark doesn't matter, as the decoder has dropped it.
  if (lines.find(line => line.trim())?.trim() !== HEADER) return undefined;

  const card: ImportedSwatchCard = { title: '', colors: [] };
  for (const line of lines) {
    // Has to be asked before the last branch, which passes over whatever begins with #.
    if (line.startsWith(SWATCH_IMAGE_COMMENT_PREFIX)) {
      const image = line.slice(SWATCH_IMAGE_COMMENT_PREFIX.length).trim();
      if (image) card.image = image;
    } else if (/^Name:./s.test(line)) {
      // The last such line counts. If it holds only blanks, the title is empty again and the
      // fallback is used.
      card.title = line.slice('Name:'.length).trim();
    } else if (!/^(GIMP Palette|Columns:|#)/.test(line)) {
      // "  7  8 9 two  words  " gives 7, 8, 9 and "two  words". A line such as "-1 2 3" doesn't
      // match and is skipped.
      const [, r, g, b, name] = /^(\d+)\s+(\d+)\s+(\d+)\s*(.*)$/s.exec(line.trim()) ?? [];
      if (r === undefined || g === undefined || b === undefined) continue;
      card.colors.push(
        rgbToColor(toRgbOrThrow('R', r), toRgbOrThrow('G', g), toRgbOrThrow('B', b), name),
      );
    }
  }
  return { ...card, title: card.title || fallbackTitle };
}

function toRgbOrThrow(letter: 'R' | 'G' | 'B', text: string): number {
  const channel = Number(text);
  // The pattern lets only digits through, so there is no negative number to check for.
  if (channel > 255) throw new Error(`${letter} 通道越界: ${text}`);
  return channel;
}
