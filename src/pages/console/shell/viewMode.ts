import { computed } from '@preact/signals-react';
import { getUserConfig, setUserConfig } from '../../kit/userConfig';

/** How the keys are edited: as cards around the controller, or as a list. */
export const ViewMode = { Dezuder: 'Dezuder', List: 'List' } as const;
export type ViewMode = (typeof ViewMode)[keyof typeof ViewMode];

/** In the user's settings, so that the console opens as it was left. */
const VIEW_MODE_KEY = 'consoleViewMode';

export const viewMode = computed<ViewMode>(() =>
  getUserConfig(VIEW_MODE_KEY) === ViewMode.List ? ViewMode.List : ViewMode.Dezuder,
);

export function setViewMode(mode: ViewMode): void {
  setUserConfig(VIEW_MODE_KEY, mode);
}
