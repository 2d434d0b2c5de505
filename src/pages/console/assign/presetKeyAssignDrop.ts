import { type KeyActionArea, morvaneKeyIdToDetailsMap } from '../keys/keyModel';
import {
  type BuiltInKeyType,
  getPresetKeyBuildInFunctionKeyType,
  getPresetKeyConfigByKeyId,
} from '../presets/keyConfigReads';
import { UNSELECTED_PRESET_KEY_ID } from '../presets/selectedKey';
import { isBuiltInFunctionDragData, isShortcutRecordDragData } from './dragPayloads';

/** What can be dragged onto a key. */
export const PresetKeyAssignKind = {
  BuiltInFunction: 'built-in-function',
  Shortcut: 'shortcut',
} as const;

export type PresetKeyAssignSource =
  | { kind: 'built-in-function'; builtInFunctionId: number; keyType: BuiltInKeyType }
  | { kind: 'shortcut'; shortcut: string };

export const PresetKeyAssignDropRejectReason = {
  UnknownSource: 'unknown-source',
  /** The cards are being exchanged. */
  DragModeEnabled: 'drag-mode-enabled',
  UnknownTargetKeyType: 'unknown-target-key-type',
  /** A function for buttons does not fit a turning key, nor the other way round. */
  KeyTypeMismatch: 'key-type-mismatch',
  /** While a key is selected, only that one takes anything. */
  TargetKeyLocked: 'target-key-locked',
} as const;
type RejectReason =
  (typeof PresetKeyAssignDropRejectReason)[keyof typeof PresetKeyAssignDropRejectReason];

export interface PresetKeyAssignDropValidation {
  accepted: boolean;
  reason?: RejectReason;
  detail: Record<string, unknown>;
}

export function getPresetKeyAssignSource(data: unknown): PresetKeyAssignSource | null {
  if (isBuiltInFunctionDragData(data)) {
    const { builtInFunctionId, keyType } = data;
    return { kind: PresetKeyAssignKind.BuiltInFunction, builtInFunctionId, keyType };
  }
  if (isShortcutRecordDragData(data)) {
    return { kind: PresetKeyAssignKind.Shortcut, shortcut: data.shortcut };
  }
  return null;
}

export function isPresetKeyAssignData(data: unknown): boolean {
  return getPresetKeyAssignSource(data) !== null;
}

export function getPresetKeyAssignTargetKeyTypeByKeyId(keyId: number): BuiltInKeyType | null {
  return getPresetKeyBuildInFunctionKeyType(
    getPresetKeyConfigByKeyId(keyId),
    morvaneKeyIdToDetailsMap.get(keyId),
  );
}

interface Drop {
  source: PresetKeyAssignSource | null;
  dragEnabled: boolean;
  lockToSelectedKey?: boolean;
  selectedKeyId: number;
  targetKeyId: number;
  targetKeyType: BuiltInKeyType | null;
}

/** Whether the key takes what is dragged. */
export function validatePresetKeyAssignDrop({
  source,
  dragEnabled,
  lockToSelectedKey = true,
  selectedKeyId,
  targetKeyId,
  targetKeyType,
}: Drop): PresetKeyAssignDropValidation {
  const { UnknownSource, DragModeEnabled, UnknownTargetKeyType, KeyTypeMismatch, TargetKeyLocked } =
    PresetKeyAssignDropRejectReason;
  const refuse = (reason: RejectReason, detail = {}) => ({
    accepted: false,
    reason,
    detail: { ...detail, targetKeyId },
  });
  if (!source) return refuse(UnknownSource);
  if (dragEnabled) return refuse(DragModeEnabled);
  if (!targetKeyType) return refuse(UnknownTargetKeyType);
  if (source.kind === PresetKeyAssignKind.BuiltInFunction && source.keyType !== targetKeyType) {
    return refuse(KeyTypeMismatch, { sourceKeyType: source.keyType, targetKeyType });
  }
  const isAnotherSelected =
    selectedKeyId !== UNSELECTED_PRESET_KEY_ID && selectedKeyId !== targetKeyId;
  if (lockToSelectedKey && isAnotherSelected) return refuse(TargetKeyLocked, { selectedKeyId });
  return { accepted: true, detail: { sourceKind: source.kind, selectedKeyId, targetKeyId } };
}

export interface PresetKeyAssignHandlers {
  onAssignBuiltInFunction?: (keyId: number, builtInFunctionId: number) => void;
  onAssignShortcut?: (keyId: number, shortcut: string, side?: KeyActionArea) => void;
}

export function assignPresetKeyFromSource(
  keyId: number,
  source: PresetKeyAssignSource,
  { onAssignBuiltInFunction, onAssignShortcut }: PresetKeyAssignHandlers,
  side?: KeyActionArea,
): void {
  if (source.kind === PresetKeyAssignKind.Shortcut) {
    onAssignShortcut?.(keyId, source.shortcut, side);
  } else {
    onAssignBuiltInFunction?.(keyId, source.builtInFunctionId);
  }
}
