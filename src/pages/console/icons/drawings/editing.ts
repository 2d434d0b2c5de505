import { line } from '../../../kit/icons/line';
import type { IconDrawings } from './shapes';

/** What is done to presets, cards and names. */
export const editing: IconDrawings = {
  'pen-line': [
    line('M31.4 8.6a4.2 4.2 0 0 1 6 0l2 2a4.2 4.2 0 0 1 0 6L17 39 7.5 40.5 9 31zM26.5 13.5l8 8'),
  ],
  'copy-line': [
    line(
      'M19.5 16.5h18a3 3 0 0 1 3 3v18a3 3 0 0 1-3 3h-18a3 3 0 0 1-3-3v-18a3 3 0 0 1 3-3zM10.5 31.5a3 3 0 0 1-3-3v-18a3 3 0 0 1 3-3h18a3 3 0 0 1 3 3',
    ),
  ],
  'delete-line': [
    line(
      'M7.5 13.5h33M16.5 13.5v-3a3 3 0 0 1 3-3h9a3 3 0 0 1 3 3v3M11.5 13.5l1.6 24a3.2 3.2 0 0 0 3.2 3h15.4a3.2 3.2 0 0 0 3.2-3l1.6-24M19.5 21v12M28.5 21v12',
    ),
  ],
  'import-line': [
    line(
      'M22.5 7.5v21M13.5 19.5l9 9 9-9M7.5 30v6a4.5 4.5 0 0 0 4.5 4.5h21a4.5 4.5 0 0 0 4.5-4.5v-6',
    ),
  ],
  'export-line': [
    line(
      'M22.5 28.5v-21M13.5 16.5l9-9 9 9M7.5 30v6a4.5 4.5 0 0 0 4.5 4.5h21a4.5 4.5 0 0 0 4.5-4.5v-6',
    ),
  ],
  'undo-line': [line('M15 7.5l-9 9 9 9M7.5 16.5h21a12 12 0 0 1 0 24H15')],
  'redo-line': [line('M33 7.5l9 9-9 9M40.5 16.5h-21a12 12 0 0 0 0 24H33')],
  'card-edit-line': [
    line(
      'M19.5 37.5H12A4.5 4.5 0 0 1 7.5 33V12A4.5 4.5 0 0 1 12 7.5h24a4.5 4.5 0 0 1 4.5 4.5v6M15 16.5h15M15 25.5h6M36.8 25.3a3.2 3.2 0 0 1 4.6 4.6L31 40.3 25.5 41.5l1.2-5.9z',
    ),
  ],
  'drag-handle-line': [line('M9 16.5h30M9 25.5h30M9 34.5h30')],
  'exchange-line': [line('M7.5 16.5h33l-9-9M40.5 31.5h-33l9 9')],
  'adjust-line': [
    line(
      'M7.5 13.5h15M34.5 13.5h6M34.5 13.5a6 6 0 1 1-12 0 6 6 0 0 1 12 0zM7.5 34.5h6M25.5 34.5h15M25.5 34.5a6 6 0 1 1-12 0 6 6 0 0 1 12 0z',
    ),
  ],
  // A panel is made larger and smaller, no picture is looked at more closely.
  'zoom-in-line': [line('M28.5 7.5h12v12M40.5 7.5 28 20M19.5 40.5h-12v-12M7.5 40.5 20 28')],
  'zoom-out-line': [line('M28.5 7.5v12h12M28.5 19.5 41 7M19.5 40.5v-12h-12M19.5 28.5 7 41')],
};
