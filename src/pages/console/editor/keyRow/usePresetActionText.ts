import { computed, type ReadonlySignal } from '@preact/signals-react';
import { useMemo } from 'react';
import type { KeyAction } from '../../../../common/preset/keyConfig';
import { type ActionText, getPresetKeyConfigActionTextOrId } from '../../presets/actionText';

/** What a view shows for an action, following the preset's descriptions, macros and menus. */
export function usePresetActionText(
  action: ReadonlySignal<KeyAction | undefined>,
): ReadonlySignal<ActionText> {
  return useMemo(() => computed(() => getPresetKeyConfigActionTextOrId(action.value)), [action]);
}
