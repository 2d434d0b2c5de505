import type { FunctionComponent } from 'react';
import { createMvIcon } from '../../kit/icons/createMvIcon';
import { line } from '../../kit/icons/line';
import type { MvIconProps } from '../../kit/icons/MvIcon';

/** The console's own drawings by name. */
export const iconRegistry: Readonly<Record<string, FunctionComponent<MvIconProps>>> =
  Object.fromEntries(
    Object.entries({
      'search-line': [line('M36 21a15 15 0 1 1-30 0 15 15 0 0 1 30 0zM31.8 31.8 42 42')],
    }).map(([name, drawing]) => [name, createMvIcon(name, drawing)]),
  );
