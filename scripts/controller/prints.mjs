/*
 * Builds SVG paths for the symbols and lines on the controls, placed by the same `places` that
 * shape the surface, so that a control and its print move together. The result is a bare string of
 * paths, which the caller wraps and shifts into the picture.
 */
import { loadSource } from '../loadSource.mjs';
import { places } from './scene.mjs';

const { keyMarks, keyPartColors } = await loadSource(
  'src/pages/console/icons/drawings/keyParts.ts',
);

/** What is printed on the controls, as shapes of a drawing whose middle is the controller's. */
export function drawPrints() {
  // Transforms apply from right to left: the mark's point 24, 24 goes to 0, 0, then it shrinks,
  // then it moves. Its stroke shrinks too, from 2.6 to 2.08 at 0.8.
  const marks = Object.entries(keyMarks).map(([part, mark]) => {
    const [x, y] = places[part];
    const size = part === 'switch' ? 0.62 : 0.8;
    return line(
      `translate(${x} ${y}) scale(${size}) translate(-24 -24)`,
      mark,
      keyPartColors[part],
    );
  });
  // The order of names sets the angle: 'right' has index 1, and 90° clockwise takes the tip from
  // 0, -26 to 26, 0.
  const arrows = ['up', 'right', 'down', 'left'].map((part, index) =>
    line(
      `translate(${places.pad.join(' ')}) rotate(${index * 90})`,
      'M-3.5-22.5l3.5-3.5 3.5 3.5',
      keyPartColors[part],
    ),
  );
  const pointer = line(
    `translate(${places.knob.join(' ')}) rotate(40)`,
    'M0 -26v10',
    keyPartColors.knob,
    4,
  );
  const ring = line(
    `translate(${places.wheel.join(' ')})`,
    'M40 0a40 40 0 0 1-80 0a40 40 0 0 1 80 0z',
    keyPartColors.wheel,
    1.6,
  );
  const band = line(`translate(${places.scroll.join(' ')})`, 'M0-28v56', keyPartColors.scroll, 2.4);
  return [...marks, ...arrows, pointer, ring, band].join('');
}

const line = (transform, d, color, width = 2.6) =>
  `<path transform="${transform}" d="${d}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
