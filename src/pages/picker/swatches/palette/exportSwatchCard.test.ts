/*
 * Checks the palette files that are written. First they are compared with fixed text or bytes,
 * then cards are sent through export and import in each format. The round trips also pin down what
 * a format may lose, such as names or the title. The last tests are about a card with too many
 * colours, a colour that is no number, and picture signatures in the wrong place.
 */
import { strFromU8, unzipSync } from 'fflate';
import { describe, expect, test } from 'vitest';
import { oklchToHex } from '../../../../common/color/oklch';
import { SWATCH_FILE_FORMATS } from '../../../../common/picker/swatchFileFormat';
import { serializeSwatchCardExport, serializeSwatchCardExports } from './exportSwatchCard';
import { deserializeSwatchCardImport } from './importSwatchCard';
import { bytes, colors, hex, utf8 } from './palette.fixtures';

/**
 * Reads a file back into plain data that is easy to compare. A refused file throws its reason, so
 * the test's failure shows it. A colour becomes "#ff0080 Pink", or the hex code alone when it has
 * no name.
 */
const read = (fileName: string, data: Uint8Array) => {
  const result = deserializeSwatchCardImport(fileName, data);
  if (!result.ok) throw new Error(result.reason);
  const { title, image } = result.card;
  const shown = result.card.colors.map(color => [oklchToHex(color), color.name].join(' ').trim());
  return { title, image, colors: shown };
};

describe('what is written', () => {
  // One colour with a name and one without, since an entry has to be right in both cases.
  const two = colors('#ff0080 Pink', '#000000');

  test('a GPL file', () => {
    // The blanks around the picture's name are there to be trimmed.
    const file = serializeSwatchCardExport(two, 'Sea', 'gpl', ' chart/Sea.png ');
    expect(new TextDecoder().decode(file)).toBe(
      'GIMP Palette\nName: Sea\nColumns: 4\n#MorvaneSwatchImage:chart/Sea.png\n#\n' +
        '255   0 128\tPink\n  0   0   0\t',
    );
  });

  // Quoted parts are text, the rest is hex, and blanks only group it. ACO and ASE have the high
  // byte first, CLS the low one: its first entry's length, 10 + 2 * 4 = 18, is written 12000000.
  test.each([
    [
      'aco',
      `0001 0002  0000 ffff 0000 8080 0000  0000 0000 0000 0000 0000
       0002 0002  0000 ffff 0000 8080 0000  00000005 0050 0069 006e 006b 0000
                  0000 0000 0000 0000 0000  00000001 0000`,
    ],
    [
      'ase',
      `'ASEF' 0001 0000 00000002
       0001 0000001e 0005 0050 0069 006e 006b 0000 'RGB ' 3f800000 00000000 3f008081 0002
       0001 00000016 0001 0000 'RGB ' 00000000 00000000 00000000 0002`,
    ],
    [
      'cls',
      `'SLCC' 0001 1300 0000 0800 0000000000000000 00000000 0300 'Sea' 04000000 02000000 24000000
       12000000 ff0080ff 01000000 0800 5000 6900 6e00 6b00
       0a000000 000000ff 01000000 0000`,
    ],
  ] as const)('an %s file', (format, expected) => {
    const file = serializeSwatchCardExport(two, 'Sea', format);
    expect(hex(file)).toBe(hex(bytes(expected)));
    // A picture may only add its trailer at the end; the bytes before it have to stay the same.
    // The 7 in the trailer is the length of "Sea.png".
    const withImage = serializeSwatchCardExport(two, 'Sea', format, 'Sea.png');
    const trailer = "'MorvaneSwatchImage' 00000007 'Sea.png'";
    expect(hex(withImage)).toBe(hex(bytes(expected + trailer)));
  });

  test('a Procreate file', () => {
    const file = serializeSwatchCardExport(colors('#00ffff Ice'), 'Sea', 'swatches', 'Sea.png');
    // The JSON is taken out by its name, so whatever else the archive held would be left in the
    // other variable, which has to be empty.
    const { 'Swatches.json': json, ...others } = unzipSync(file);
    expect(others).toEqual({});
    expect(strFromU8(json as Uint8Array)).toBe(
      '{"name":"Sea","image":"Sea.png","swatches":[{"hue":0.5,"saturation":1,' +
        '"brightness":1,"alpha":1,"colorSpace":0}]}',
    );
  });
});

describe.each(SWATCH_FILE_FORMATS)('a card that goes out and comes back as .%s', format => {
  // Procreate's JSON has no place for a colour's name. ASE and ACO files are written without the
  // title, so the title comes from the file name there, "Stem" in the next test.
  const keepsNames = format !== 'swatches';
  const keepsTitle = format !== 'ase' && format !== 'aco';

  test('has its colours, its picture and what the format keeps of the names', () => {
    // Includes a name with a character of two UTF-16 units and one name that is used twice.
    const texts = ['#0a0b0c Night 🌌', '#ffffff', '#808080 Grey', '#123456 Grey', '#fe0102'];
    const file = serializeSwatchCardExport(colors(...texts), '海 Sea', format, 'chart/青.png');
    expect(read(`Stem.${format}`, file)).toEqual({
      title: keepsTitle ? '海 Sea' : 'Stem',
      image: 'chart/青.png',
      colors: keepsNames ? texts : texts.map(text => text.slice(0, 7)),
    });
  });

  test('may be empty', () => {
    const file = serializeSwatchCardExport([], 'Sea', format);
    // The image is undefined here, which toEqual treats like a missing property.
    expect(read(`Sea.${format}`, file)).toEqual({ title: 'Sea', colors: [] });
  });

  test('stays whole with names that are longer than the format allows', () => {
    // The character behind the 32,766 letters takes units 32,767 and 32,768. CLS allows 32,767
    // units, so its limit falls in the middle of that character, and both halves have to go. The
    // whole name has 72,768 units, which is too long for ASE as well.
    const name = `${'a'.repeat(32_766)}🌌${'b'.repeat(40_000)}`;
    const file = serializeSwatchCardExport(
      colors(`#0a0b0c ${name}`, '#ff0000'),
      '海'.repeat(30_000),
      format,
      'Sea.png',
    );
    const card = read(`Sea.${format}`, file);
    expect(card.image).toBe('Sea.png');
    expect(card.colors).toHaveLength(2);
    // This replacement character would appear if the title's bytes were cut inside a character of
    // three bytes.
    expect(card.title).not.toContain('\ufffd');
    // Behind the hex code and a blank stands the name, which has to be a beginning of the long
    // one. Without names the rest is empty, which also passes.
    expect(name.startsWith(card.colors[0]?.slice(8) ?? '?')).toBe(true);
  });

  test('stays whole with names and titles of several lines', () => {
    // The second lines look like colours of a GPL file, so a line break that got through would add
    // a third colour to the card.
    const card = colors('#0a0b0c Night\n1 2 3', '#ff0000');
    const file = serializeSwatchCardExport(card, 'Sea\r\n4 5 6 Sand', format, 'Sea\n7 8 9');
    expect(read(`Sea.${format}`, file).colors).toHaveLength(2);
  });
});

test('an ACO file holds the first 65,535 colours of a larger card', () => {
  // That is 65 more than fit. Without the cut, a 16-bit count would wrap round to 64.
  const many = Array.from({ length: 65_600 }, () => ({ l: 1, c: 0, h: 0 }));
  const file = serializeSwatchCardExport(many, 'Many', 'aco');
  expect(read('Many.aco', file).colors).toHaveLength(65_535);
});

test('colours that are none are black', () => {
  const card = [{ l: Number.NaN, c: 0, h: 0, name: '  ' }];
  // Goes through the function that writes all formats at once, so that one is tested along with
  // the colour.
  for (const [format, file] of Object.entries(serializeSwatchCardExports(card, 'Odd'))) {
    expect(read(`Odd.${format}`, file).colors).toEqual(['#000000']);
  }
});

test('a signature inside a name is no picture', () => {
  const card = colors('#ff0000 MorvaneSwatchImage');
  // Only blanks follow the prefix, so there is no picture to name.
  expect(read('Sea.gpl', utf8('GIMP Palette\n#MorvaneSwatchImage:  ')).image).toBeUndefined();
  // The title holds the signature with a count of 1 and a blank behind it, just like a trailer,
  // and the colour's name holds it too. The real trailer at the end has to win.
  const file = serializeSwatchCardExport(card, 'MorvaneSwatchImage\0\0\0\x01 ', 'cls', 'Sea.png');
  expect(read('Sea.cls', file).image).toBe('Sea.png');
});
