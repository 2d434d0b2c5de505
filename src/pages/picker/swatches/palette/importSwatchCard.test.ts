/*
 * Checks what the import makes of palette files that are odd, broken or written by hand. Most
 * cases go through one helper, which turns a card or the reason for refusing it into a single line
 * of text. After the file names, the formats follow one by one, with their bytes spelled out where
 * the exporter wouldn't write such a file. At the end, thousands of damaged files must each give a
 * sound card or be refused.
 */
import { deflateRawSync } from 'node:zlib';
import { strToU8, zipSync } from 'fflate';
import { describe, expect, test } from 'vitest';
import { oklchToHex } from '../../../../common/color/oklch';
import { createSeededRandom } from '../../../../common/createSeededRandom';
import { serializeSwatchCardExports } from './exportSwatchCard';
import { deserializeSwatchCardImport } from './importSwatchCard';
import { bytes, colors, utf8 } from './palette.fixtures';

/** "Title: #e6543c Vermilion, #ffffff", or why there is no card. */
function read(fileName: string, data: Uint8Array): string {
  const result = deserializeSwatchCardImport(fileName, data);
  if (!result.ok) return result.reason;
  const { title } = result.card;
  const shown = result.card.colors.map(color => [oklchToHex(color), color.name].join(' ').trim());
  return `${title}: ${shown.join(', ')}`;
}

describe('the file name', () => {
  // The same text for each name, so the name alone makes the difference. Capitals in the ending
  // and a path before the name don't matter, and GPL text that is called .ase is refused rather
  // than recognised.
  const file = utf8('GIMP Palette\n1 2 3');
  test.each([
    ['Sunset.GPL', 'Sunset: #010203'],
    ['C:\\art\\a.b.gpl', 'a.b: #010203'],
    ['.gpl', '未命名色卡: #010203'],
    ['gpl', 'gpl: #010203'],
    ['Sunset.txt', 'unsupported'],
    ['Sunset.ase', 'no-palette'],
  ])('%s', (fileName, expected) => expect(read(fileName, file)).toBe(expected));
});

describe('a GPL file', () => {
  // Lines that are no colours are skipped, but a channel of 256 spoils the whole file, since
  // deserializeGpl throws there. Without the header in the first place there is no palette at all.
  test.each([
    [
      'with other line ends and blanks',
      '\ufeff\r\nGIMP Palette  \r\nName:  Sea \r\n  7  8 9 two  words  ',
      'Sea: #070809 two  words',
    ],
    ['whose last name counts', 'GIMP Palette\nName: A\nName: B', 'B: '],
    ['with a blank name', 'GIMP Palette\nName: A\nName:  ', 'Stem: '],
    ['with lines that are no colours', 'GIMP Palette\n-1 2 3\n1 2\nred\n1 2 3', 'Stem: #010203'],
    ['with a channel above 255', 'GIMP Palette\n1 2 3\n256 0 0', 'corrupt'],
    ['without its header', 'Name: A\nGIMP Palette\n1 2 3', 'no-palette'],
    ['that is empty', '', 'no-palette'],
    ['of millions', `GIMP Palette\n${'1 2 3\n'.repeat(2_000_000)}`, 'too-many-colors'],
  ])('%s', (_what, text, expected) => expect(read('Stem.gpl', utf8(text))).toBe(expected));
});

describe('an ACO file', () => {
  // A record as the file has it: the colour space, then four channels.
  const red = '0000 ffff 0000 0000 0000';
  const blue = '0000 0000 0000 ffff 0000';
  // The count of 3 covers A, B and the zero at the end.
  const named = '00000003 0041 0042 0000';
  // One colour with group data behind it; the dots are filler that the search has to pass over.
  const groups = (units: string) => `0001 0001 ${red} '..8BIMphry..Nm  TEXT' ${units}`;
  // In the broken second part the name's count is 0, which throws inside the inner guard, so the
  // red of the first part remains. The name that is too long has 0x101 = 257 units, one above the
  // limit, and the title falls back to the file's name.
  test.each([
    [
      'with names in its second part',
      `0001 0001 ${red} 0002 0001 ${blue} ${named}`,
      'Stem: #0000ff AB',
    ],
    ['whose second part is broken', `0001 0001 ${red} 0002 0001 ${blue} 00000000`, 'Stem: #ff0000'],
    ['of the second version alone', `0002 0001 ${blue} ${named}`, 'Stem: #0000ff AB'],
    ['of a third version', `0003 0001 ${red}`, 'no-palette'],
    ['that is cut off', `0001 0002 ${red} 0000`, 'no-palette'],
    [
      'in CMYK, where 0 is full ink',
      '0001 0004 0002 0000 ffff ffff ffff 0002 ffff ffff ffff 0000 0002 ffff ffff ffff ffff 0002 ffff 0000 ffff 8080',
      'Stem: #00ffff, #000000, #ffffff, #800080',
    ],
    [
      'in greys',
      '0001 0003 0008 0000 000000000000 0008 2710 000000000000 0008 ffff 000000000000',
      'Stem: #ffffff, #000000, #000000',
    ],
    ['in a space that it cannot read', '0001 0001 0007 0000 0000 0000 0000', 'Stem: '],
    ['with a named group', groups('00000004 0053 0065 0061 0000'), 'Sea: #ff0000'],
    [
      'with a group whose name is too long',
      groups(`00000101 ${'0041'.repeat(257)}`),
      'Stem: #ff0000',
    ],
  ])('%s', (_what, text, expected) => expect(read('Stem.aco', bytes(text))).toBe(expected));
});

describe('an ASE file', () => {
  // The length 0x18 is 24: 2 for the count, 4 for the name with its zero, 4 for the model, 12 for
  // the floats and 2 for the type.
  const rgb = "0001 00000018 0002 0041 0000 'RGB ' 3f800000 00000000 00000000 0000";
  // The float is 0.5, and 127.5 is expected to be rounded up to 0x80.
  const gray = "0001 0000000e 0001 0000 'Gray' 3f000000 0000";
  const cmyk = "0001 0000001a 0001 0000 'CMYK' 00000000 00000000 00000000 00000000 0000";
  // The floats are no number, infinity and minus infinity, expected to become 0, 255 and 0.
  const notANumber = "0001 00000016 0001 0000 'RGB ' 7fc00000 7f800000 ff800000 0000";
  // A block of another type than a colour, to be passed over by its length.
  const group = 'c001 00000006 0002 0047 0000';
  // The block that is too short has a length of 6, which is used up by an empty name's count and
  // the model. The floats are then missing, and the whole file is refused.
  test.each([
    [
      'with groups',
      `'ASEF' 0001 0001 00000004 ${group} ${rgb} c002 00000000 ${gray}`,
      'Stem: #ff0000 A, #808080',
    ],
    ['in CMYK', `'ASEF' 0001 0000 00000001 ${cmyk}`, 'Stem: '],
    ['with numbers that are none', `'ASEF' 0001 0000 00000001 ${notANumber}`, 'Stem: #00ff00'],
    ['of another version', `'ASEF' 0002 0000 00000001 ${rgb}`, 'no-palette'],
    ['with fewer blocks than it says', `'ASEF' 0001 0000 ffffffff ${rgb}`, 'no-palette'],
    [
      'with a block that is too short',
      "'ASEF' 0001 0000 00000001 0001 00000006 0000 'RGB '",
      'no-palette',
    ],
  ])('%s', (_what, text, expected) => expect(read('Stem.ase', bytes(text))).toBe(expected));
});

describe('a CLS file', () => {
  // Puts a small header before the entries, with 2 reserved bytes where the export writes 8, so
  // the reader has to follow the stated size. The title must take exactly 3 bytes, because its
  // count is fixed in the text.
  const file = (title: string, area: string) => {
    const data = bytes(area);
    const head = `'SLCC' 0000 0000 0000 0200 0000 00000000 0300 '${title}' 00000000 00000000`;
    // Only the lowest byte of the area's length is filled in, so an area has to stay below 256
    // bytes.
    return new Uint8Array([...bytes(head), data.length, 0, 0, 0, ...data]);
  };
  const red = '0a000000 ff0000ff 01000000 0000';
  // Its last colour byte, the alpha, is 0, so this entry has to vanish from the card.
  const clear = '0a000000 00ff0000 01000000 0000';
  // Two names, "A" and "BC", in 4 + 4 + 4 + 6 = 18 bytes, of which the card keeps the first.
  const twoNames = '12000000 0000ffff 02000000 0200 4100 0400 4200 4300';
  test.each([
    ['with two names for a colour', file('Sea', red + twoNames), 'Sea: #ff0000, #0000ff A'],
    ['with a clear colour', file('   ', clear + red), 'Stem: #ff0000'],
    ['with bytes left over', file('Sea', `${red}0000000000`), 'no-palette'],
    [
      'with names that do not fill their entry',
      file('Sea', '0b000000 ff0000ff 01000000 0000 00'),
      'no-palette',
    ],
    [
      'with an entry that is too long',
      file('Sea', 'ff000000 ff0000ff 01000000 0000'),
      'no-palette',
    ],
  ])('%s', (_what, data, expected) => expect(read('Stem.cls', data)).toBe(expected));
});

describe('a Procreate file', () => {
  // Another file always lies beside the JSON, so the import has to find the right one by its name.
  const zip = (json: string, name = 'Swatches.json') =>
    zipSync({ 'a.txt': utf8('a'), [name]: strToU8(json) });
  const hues = (...all: string[]) =>
    `{"swatches":[${all.map(hue => `{"hue":${hue},"saturation":1,"brightness":1}`).join()}]}`;
  // Hues up to 1 are turns, so 0.5 is cyan and 1 is red again, while 240 is taken as degrees and
  // gives blue. In the list with holes only the last entry has all three numbers, and its
  // brightness of 9 counts as full.
  test.each([
    [
      'with hues in turns or degrees',
      zip(hues('0.5', '240', '1')),
      'Stem: #00ffff, #0000ff, #ff0000',
    ],
    [
      'with holes',
      zip('{"name":" Sea ","swatches":[null,3,{"hue":0},{"hue":0,"saturation":0,"brightness":9}]}'),
      'Sea: #ffffff',
    ],
    ['with numbers beyond all', zip(hues('1e999')), 'Stem: #000000'],
    ['without a list', zip('{"swatches":{}}'), 'no-palette'],
    ['that is no JSON', zip('{'), 'no-palette'],
    ['in a folder', zip(hues('0'), 'art/Swatches.json'), 'no-palette'],
    ['that is no archive', utf8(hues('0')), 'no-palette'],
  ])('%s', (_what, data, expected) => expect(read('Stem.swatches', data)).toBe(expected));

  test('that would unpack to more than a palette needs', () => {
    // The blanks pack so well that the archive itself is small; only its unpacked size can be the
    // reason to refuse it.
    const large = `{"swatches":[]${' '.repeat(20 * 1024 * 1024)}}`;
    expect(read('Stem.swatches', zip(large))).toBe('no-palette');
  });

  test('that unpacks to more than it says', () => {
    // Unpacks to 4015 bytes, while the archive below goes on stating the 15 of the short JSON.
    const packed = deflateRawSync(utf8(`{"swatches":[]${' '.repeat(4000)}}`));
    const honest = zipSync({ 'Swatches.json': [utf8('{"swatches":[]}'), { level: 0 }] });
    // The honest archive stores its 15 bytes unpacked. They are swapped for the packed ones, and
    // the parts before and after them are kept.
    const head = new Uint8Array(packed.length + honest.length - 15);
    // In a ZIP file, 30 bytes of local header come before the name, and the data follow it.
    const nameEnd = 30 + 'Swatches.json'.length;
    head.set(honest.subarray(0, nameEnd));
    head.set(packed, nameEnd);
    head.set(honest.subarray(nameEnd + 15), nameEnd + packed.length);
    const view = new DataView(head.buffer);
    const directory = nameEnd + packed.length;
    // The archive's directory now has to fit the new data: method 8 is deflate, and at 20 stands
    // the packed size. The directory itself has moved, so its offset, 6 bytes before the archive's
    // end, is set too.
    view.setUint16(directory + 10, 8, true);
    view.setUint32(directory + 20, packed.length, true);
    view.setUint32(head.length - 6, directory, true);
    expect(read('Stem.swatches', head)).toBe('no-palette');
    // With the true size the same archive is read, which shows that the false size was the only
    // reason for refusing it.
    view.setUint32(directory + 24, 4015, true);
    expect(read('Stem.swatches', head)).toBe('Stem: ');
  });
});

test('ten thousand damaged files give a whole card or none', () => {
  const card = colors('#e6543c Vermilion', '#ffffff', '#102030 Night', '#808080');
  const files = Object.entries(serializeSwatchCardExports(card, 'Evening', 'chart/Dusk.png'));
  // A fixed seed, so that a failure comes back at the next run.
  const random = createSeededRandom(20);
  const outcomes = new Set<string>();
  for (let round = 0; round < 10_000; round++) {
    // Takes the formats in turn, which makes 2,000 files for each of the five.
    const [format, whole] = files[round % files.length] as [string, Uint8Array];
    const file = damage(whole, random);
    const result = deserializeSwatchCardImport(`Evening.${format}`, file);
    outcomes.add(`${format} ${result.ok}`);
    if (!result.ok) continue;
    expect(result.card.title).not.toBe('');
    for (const { l, c, h } of result.card.colors) {
      // The lightness may be a hair above 1, as the conversion works with rounded numbers.
      const isWhole = l >= 0 && l <= 1.000001 && c >= 0 && c < 0.5 && h >= 0 && h < 360;
      // The error carries the file's bytes in hex, so that the case can be tried again alone.
      if (!isWhole) throw new Error(`${format}: ${Buffer.from(file).toString('hex')}`);
    }
  }
  // Each format must have given both a card and a refusal. Otherwise the damage was too weak or
  // too strong to test anything.
  expect(outcomes.size).toBe(2 * files.length);
});

/**
 * Works on a copy, so the whole file can serve again. About one in five is cut off at a random
 * place; then one to six bytes are overwritten. If nothing is left of the file, the writes fall
 * outside the array and have no effect.
 */
function damage(whole: Uint8Array, random: () => number): Uint8Array {
  const file = whole.slice(0, random() < 0.2 ? Math.floor(random() * whole.length) : undefined);
  for (let change = Math.floor(random() * 6); change >= 0; change--) {
    const extremes = [0, 1, 0x7f, 0x80, 0xff];
    // Half of the new values are extremes, which are more likely than random ones to upset counts,
    // lengths and signs.
    const value = random() < 0.5 ? extremes[Math.floor(random() * 5)] : Math.floor(random() * 256);
    file[Math.floor(random() * file.length)] = value ?? 0;
  }
  return file;
}
