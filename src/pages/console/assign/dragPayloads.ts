import { createDndPayload, isDndPayload } from '../../kit/dragPayload';
import type { BuiltInKeyType } from '../presets/keyConfigReads';
import { normalizeShortcutText } from '../shortcutText/shortcutText';

const BUILT_IN_FUNCTION_DRAG_TYPE = 'built-in-function';
const SHORTCUT_RECORD_DRAG_TYPE = 'shortcut-record';

interface BuiltInFunctionDragData {
  builtInFunctionId: number;
  /** Of the function in its panel. */
  nodeId: string;
  keyType: BuiltInKeyType;
}

interface ShortcutRecordDragData {
  shortcut: string;
  desc: string;
}

export function getBuiltInFunctionDragData(
  builtInFunctionId: number,
  nodeId: string,
  keyType: BuiltInKeyType,
) {
  return createDndPayload(
    BUILT_IN_FUNCTION_DRAG_TYPE,
    { id: nodeId, type: BUILT_IN_FUNCTION_DRAG_TYPE, meta: { builtInFunctionId, keyType } },
    { builtInFunctionId, nodeId, keyType },
  );
}

export function isBuiltInFunctionDragData(data: unknown): data is BuiltInFunctionDragData {
  return (
    isDndPayload(data, BUILT_IN_FUNCTION_DRAG_TYPE) &&
    typeof data.builtInFunctionId === 'number' &&
    typeof data.nodeId === 'string' &&
    (data.keyType === 'key' || data.keyType === 'rot')
  );
}

export function getShortcutRecordDragData(text: string, desc: string) {
  const shortcut = normalizeShortcutText(text);
  return createDndPayload(
    SHORTCUT_RECORD_DRAG_TYPE,
    { id: shortcut, type: SHORTCUT_RECORD_DRAG_TYPE, meta: { desc, shortcut } },
    { desc, shortcut },
  );
}

export function isShortcutRecordDragData(data: unknown): data is ShortcutRecordDragData {
  return (
    isDndPayload(data, SHORTCUT_RECORD_DRAG_TYPE) &&
    typeof data.shortcut === 'string' &&
    typeof data.desc === 'string'
  );
}
