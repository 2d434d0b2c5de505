import { ActionKind, type KeyAction } from '../../../../common/preset/keyConfig';
import { KeyActionArea } from '../../keys/keyModel';
import {
  setPresetKeyConfigBuiltInFunction,
  setPresetKeyConfigShortcut,
} from '../../presets/editKeyConfig';
import {
  getPresetKeyConfigForwardByKeyId,
  getPresetKeyConfigReverseByKeyId,
} from '../../presets/keyConfigReads';
import { setSelectedPresetKey } from '../../presets/selectedKey';
import { triggerBuiltInFunctionAnchor } from '../../resources/builtInFunctionAnchor';
import { ResourcesKey, setActiveResourceKey } from '../../resources/resources';

/** What a click on a side does, or one elsewhere on the key's row. */
export function selectKey(keyId: number, area: KeyActionArea): void {
  setSelectedPresetKey(keyId, area);
  const getAction =
    area === KeyActionArea.Reverse
      ? getPresetKeyConfigReverseByKeyId
      : getPresetKeyConfigForwardByKeyId;
  openPanelOfAction(keyId, getAction(keyId));
}

/** Opens the panel in which the action of a key can be exchanged; that of a macro or menu has none. */
function openPanelOfAction(keyId: number, action: KeyAction | undefined): void {
  if (action?.kind === ActionKind.FUNCTION) {
    setActiveResourceKey(ResourcesKey.Function);
    triggerBuiltInFunctionAnchor(keyId);
  } else if (action?.kind === ActionKind.SHORTCUT) {
    setActiveResourceKey(ResourcesKey.Shortcut);
  }
}

/** What a drop onto a key does: the panel then shows the function that the key has now. */
export function assignBuiltInFunction(keyId: number, builtInFunctionId: number): void {
  setPresetKeyConfigBuiltInFunction(keyId, builtInFunctionId);
  setActiveResourceKey(ResourcesKey.Function);
  triggerBuiltInFunctionAnchor(keyId);
}

/** False when the key can't take the shortcut; then no panel changes. */
export function assignShortcut(
  keyId: number,
  shortcut: string,
  side: KeyActionArea = KeyActionArea.Forward,
): boolean {
  const isSet = setPresetKeyConfigShortcut(keyId, shortcut, side);
  if (isSet) setActiveResourceKey(ResourcesKey.Shortcut);
  return isSet;
}
