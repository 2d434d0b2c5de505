/*
 * Defines stroked icons on the grid of 48, built from path data by line and made into components
 * by createMvIcon.
 */
import { createMvIcon } from './createMvIcon';
import { line } from './line';

const box = 'M12 6h24a6 6 0 0 1 6 6v24a6 6 0 0 1-6 6H12a6 6 0 0 1-6-6V12a6 6 0 0 1 6-6z';

/**
 * It has diagonals only, so fitting to pixels finds no straight line and moves nothing.
 */
export const MvCrossLine = createMvIcon('cross-line', [line('M12 12l24 24M36 12 12 36')]);

export const MvCheckFilled = createMvIcon('check-filled', [
  line('M9 25l10 10 20-22', { width: 5 }),
]);

export const MvRectangleLine = createMvIcon('rectangle-line', [line(box)]);

/**
 * The box ends closed and the tick begins with an absolute move, so both fit into one path.
 */
export const MvCheckBoxLine = createMvIcon('check-box-line', [
  line(`${box}M15 24.5l6.5 6.5L33 17.5`),
]);

/** The key that deletes the character before the caret. */
export const MvCppDeleteLine = createMvIcon('cpp-delete-line', [
  line('M17 10h23a4 4 0 0 1 4 4v20a4 4 0 0 1-4 4H17L4 24zM22 18.5l11 11M33 18.5l-11 11'),
]);

export const MvExportLine = createMvIcon('export-line', [
  line('M24 30V6M14.5 15 24 5.5l9.5 9.5M7 28v9a5 5 0 0 0 5 5h24a5 5 0 0 0 5-5v-9'),
]);

export const MvZoomInLine = createMvIcon('zoom-in-line', [
  line('M36 21a15 15 0 1 1-30 0 15 15 0 0 1 30 0zM31.8 31.8 42 42M21 15v12M15 21h12'),
]);
