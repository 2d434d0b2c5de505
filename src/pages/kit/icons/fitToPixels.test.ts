/*
 * Fits small drawings to several sizes and reads the resulting paths back, to compare where their
 * segments end before and after. Ends are converted from the grid of 48 into pixels, where the
 * middle of a pixel is a number ending in .5.
 */
import { expect, test } from 'vitest';
import { fitToPixels } from './fitToPixels';
import { type PathSegment, parseIconPath } from './iconPath';
import { line } from './line';

const drawings = {
  cross: 'M24 10v28M10 24h28',
  box: 'M12 6h24a6 6 0 0 1 6 6v24a6 6 0 0 1-6 6H12a6 6 0 0 1-6-6V12a6 6 0 0 1 6-6z',
  bin: 'M7 13h34M17 13V9a3 3 0 0 1 3-3h8a3 3 0 0 1 3 3v4M11 13l2 26a3 3 0 0 0 3 3h16a3 3 0 0 0 3-3l2-26M20 21v13M28 21v13',
  chevron: 'M11 18l13 13 13-13',
};

const draw = (d: string, pixels: number) => String(fitToPixels([line(d)], pixels)[0]?.[1].d);
/** The ends of all segments, in pixels. */
const findEnds = (d: string, pixels: number) =>
  (parseIconPath(d) as PathSegment[]).map(segment =>
    segment.slice(-2).map(value => (Number(value) * pixels) / 48),
  );

test.each(
  Object.entries(drawings).flatMap(([name, d]) =>
    [12, 16, 18, 20, 22].map(pixels => [name, pixels, d] as const),
  ),
)('a %s of %d pixels has its straight lines along the middle of pixels', (_, pixels, d) => {
  const before = findEnds(d, pixels);
  const after = findEnds(draw(d, pixels), pixels);
  after.forEach((end, index) => {
    for (const axis of [0, 1]) {
      const place = end[axis] as number;
      expect(Math.abs(place - (before[index]?.[axis] as number))).toBeLessThan(1);
      // Level and upright commands are parsed as "L", so a straight line is one whose two ends
      // share a coordinate.
      const isStraight =
        parseIconPath(d)?.[index]?.[0] === 'L' && place === after[index - 1]?.[axis];
      // The 10 keeps the remainder positive for a place just below zero.
      if (isStraight) expect((place + 10) % 1).toBeCloseTo(0.5);
    }
  });
});

// Width 3 becomes 3 × 32 / 48 = 2 pixels, and the middle, 24, falls on 16, the edge between two
// pixels, so nothing has to move.
test('a line of two pixels covers both', () => {
  expect(findEnds(draw(drawings.cross, 32), 32)).toEqual(findEnds(drawings.cross, 32));
});

test('round parts stay closed when the lines beside them move', () => {
  const pill = 'M12 16h9a8 8 0 0 1 0 16h-9a8 8 0 0 1 0-16z';
  const [, , arc] = parseIconPath(draw(pill, 18)) as PathSegment[];
  // At 48 pixels the ends are in grid units. The level lines go from 16 and 32 to about 14.67 and
  // 33.33, so the radius must grow from 8 to about 9.33.
  const [[, top = 0] = [], [, bottom = 0] = []] = findEnds(draw(pill, 18), 48).slice(1);
  expect(arc?.slice(1, 3)).toEqual([(bottom - top) / 2, (bottom - top) / 2]);
});

// The parser does not know "q" and gives up the whole path, so even its level line at 40 stays.
test('drawings with other commands are left alone', () => {
  const wave = 'M6 24q9-12 18 0t18 0M6 40h36';
  expect(draw(wave, 18)).toBe(wave);
});
