/*
 * Supplies drawings on the grid of 48, filed by icon name, for how a key feels and what a press
 * does. Each is a list of nodes that iconRegistry turns into a component.
 */
import { line } from '../../../kit/icons/line';
import { dots, type IconDrawings } from './shapes';

/**
 * An arc over the top that is open below. It ends without a z, so a needle can follow in the same
 * path by an absolute M: from 24,26 it leans left, stands upright or leans right.
 */
const gauge = 'M10.5 37.5a19 19 0 1 1 27 0';

/** How a key feels and what a press of it does. */
export const keyActions: IconDrawings = {
  'wave-none-line': [line('M4.5 24h6M37.5 24h6M15 15l18 18M33 15 15 33')],
  'wave-weak-line': [line('M4.5 24c3.2-8 6.6-8 9.75 0s6.55 8 9.75 0 6.55-8 9.75 0 6.55 8 9.75 0')],
  'wave-strong-line': [
    line('M4.5 24c3.2-20 6.6-20 9.75 0s6.55 20 9.75 0 6.55-20 9.75 0 6.55 20 9.75 0'),
  ],
  'rotate-slow-line': [line(`${gauge}M24 26l-9-5`), dots('M24 26h.01', 5)],
  'rotate-medium-line': [line(`${gauge}M24 26V15`), dots('M24 26h.01', 5)],
  'rotate-fast-line': [line(`${gauge}M24 26l9-5`), dots('M24 26h.01', 5)],
  'turn-left-line': [line('M9 18A16.2 16.2 0 1 1 8.5 28.5M9 7.5V18h10.5')],
  'turn-right-line': [line('M39 18A16.2 16.2 0 1 0 39.5 28.5M39 7.5V18H28.5')],
  'km-std-line': [
    line(
      'M12 7.5h24a4.5 4.5 0 0 1 4.5 4.5v24a4.5 4.5 0 0 1-4.5 4.5H12A4.5 4.5 0 0 1 7.5 36V12A4.5 4.5 0 0 1 12 7.5zM16.5 13.5h15a3 3 0 0 1 3 3v9a3 3 0 0 1-3 3h-15a3 3 0 0 1-3-3v-9a3 3 0 0 1 3-3z',
    ),
  ],
  'km-delay-line': [
    line(
      'M19.5 40.5H12A4.5 4.5 0 0 1 7.5 36V12A4.5 4.5 0 0 1 12 7.5h24a4.5 4.5 0 0 1 4.5 4.5v7.5M43.5 34.5a9 9 0 1 1-18 0 9 9 0 0 1 18 0zM34.5 30v4.5h3.5',
    ),
  ],
  'double-press': [
    line('M7 19.5l13 13M20 19.5l-13 13M28 18.5a6.5 6.5 0 0 1 13 0c0 6-13 9.5-13 17h13.5', {
      width: 4,
    }),
  ],
};
