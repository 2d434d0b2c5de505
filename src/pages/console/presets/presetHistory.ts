import type { Preset } from '../../../common/preset/preset';
import { createSignalHistory } from './createSignalHistory';
import { currentPresetTableId, presetIsLoading, presetSignal } from './currentPreset';

/** The one way to change a preset so that the user can take it back. */
export const presetHistory = createSignalHistory({
  signal: presetSignal,
  getId: () => String(currentPresetTableId.value ?? ''),
  // What is changed before the file has arrived would be replaced by it.
  canChange: () => !presetIsLoading.peek(),
  logLabel: 'preset',
});

/** One change that can be undone; `text` names it in the notices of undo and redo. */
export function editPreset(recipe: (preset: Partial<Preset>) => void, text: string): void {
  presetHistory.update(({ content }) => recipe(content), { text });
}
