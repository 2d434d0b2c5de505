import type { FunctionComponent } from 'react';
import { createMvIcon } from '../../kit/icons/createMvIcon';
import type { MvIconProps } from '../../kit/icons/MvIcon';
import { editing } from './drawings/editing';
import { keyActions } from './drawings/keyActions';
import { keyIcons } from './drawings/keyIcons';
import { places } from './drawings/places';
import { signs } from './drawings/signs';

/** The console's own drawings by name. */
export const iconRegistry: Readonly<Record<string, FunctionComponent<MvIconProps>>> =
  Object.fromEntries(
    Object.entries({ ...signs, ...editing, ...places, ...keyActions, ...keyIcons }).map(
      ([name, drawing]) => [name, createMvIcon(name, drawing)],
    ),
  );
