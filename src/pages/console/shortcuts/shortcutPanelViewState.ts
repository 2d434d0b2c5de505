import { UNSELECTED_PRESET_KEY_ID } from '../presets/selectedKey';

interface PanelInputs {
  inputShortcut: string;
  temporaryRecordShortcut: string;
  selectedKeyId: number;
  /** Empty when that side of the key has none. */
  selectedKeyShortcut: string;
}

export function getShortcutPanelViewState({
  inputShortcut,
  temporaryRecordShortcut,
  selectedKeyId,
  selectedKeyShortcut,
}: PanelInputs) {
  const isKeySelected = selectedKeyId !== UNSELECTED_PRESET_KEY_ID;
  const keyShortcut = (isKeySelected && selectedKeyShortcut) || undefined;
  return {
    activeShortcut: temporaryRecordShortcut || inputShortcut || keyShortcut,
    anchorShortcut: temporaryRecordShortcut ? undefined : keyShortcut,
    /** Without a selected key, dragging a record is the way to assign it. */
    showGrabCursor: !isKeySelected,
  };
}
