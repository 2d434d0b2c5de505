import { expect, it } from 'vitest';
import { getBuiltInFunctionDragData, getShortcutRecordDragData } from './dragPayloads';
import { getPresetKeyAssignSource, validatePresetKeyAssignDrop } from './presetKeyAssignDrop';

const NOTHING_SELECTED = -1;
const button = getPresetKeyAssignSource(getBuiltInFunctionDragData(1, 'node', 'key'));
const shortcut = getPresetKeyAssignSource(getShortcutRecordDragData('ctrl+s', 'Save'));
const unnamed = getPresetKeyAssignSource({ ...getShortcutRecordDragData('S', ''), desc: null });

it.each([
  ['a function for buttons on a button', button, {}, undefined],
  ['a function for buttons on a knob', button, { targetKeyType: 'rot' }, 'key-type-mismatch'],
  ['a shortcut on a knob', shortcut, { targetKeyType: 'rot' }, undefined],
  ['a shortcut on an unknown key', shortcut, { targetKeyType: null }, 'unknown-target-key-type'],
  ['anything beside the selected key', shortcut, { selectedKeyId: 7 }, 'target-key-locked'],
  ['anything on the selected key', shortcut, { selectedKeyId: 4 }, undefined],
  ['anything while cards are moved', shortcut, { dragEnabled: true }, 'drag-mode-enabled'],
  ['a record without its name', unnamed, {}, 'unknown-source'],
] as const)('refuses or takes %s', (_, source, changes, reason) => {
  const validation = validatePresetKeyAssignDrop({
    source,
    dragEnabled: false,
    selectedKeyId: NOTHING_SELECTED,
    targetKeyId: 4,
    targetKeyType: 'key',
    ...changes,
  });
  expect([validation.accepted, validation.reason]).toEqual([reason === undefined, reason]);
});
