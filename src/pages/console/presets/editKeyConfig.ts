import type { ButtonMode, KeyConfig, Speed, Vibration } from '../../../common/preset/keyConfig';
import { t } from '../../kit/translations';
import { KeyActionArea } from '../keys/keyModel';
import { normalizeShortcutText } from '../shortcutText/shortcutText';
import { getPresetKeyConfigFullTextByKeyId } from './actionText';
import { currentPresetKeyConfigMap, presetIsLoading } from './currentPreset';
import {
  clearKeyConfig,
  clearKeyConfigBuiltInFunction,
  setKeyConfigBuiltInFunction,
  setKeyConfigShortcut,
} from './keyConfigEdits';
import { editPreset } from './presetHistory';
import { setSelectedPresetKey } from './selectedKey';

// Each of these is one change that can be undone. A key without configuration stays as it is.

function editKeyConfig(keyId: number, text: string, edit: (config: KeyConfig) => void): void {
  editPreset(({ tableMapping }) => {
    const config = tableMapping?.keyConfigMap[keyId];
    if (config) edit(config);
  }, text);
}

/** The function also becomes the selected key's. */
export function setPresetKeyConfigBuiltInFunction(keyId: number, functionId: number): void {
  const isEdited = !presetIsLoading.peek() && currentPresetKeyConfigMap.peek()?.[keyId];
  editKeyConfig(keyId, getPresetKeyConfigFullTextByKeyId(keyId), config =>
    setKeyConfigBuiltInFunction(config, functionId),
  );
  if (isEdited) setSelectedPresetKey(keyId);
}

export function clearPresetKeyConfigBuiltInFunction(keyId: number): void {
  editKeyConfig(keyId, getPresetKeyConfigFullTextByKeyId(keyId), clearKeyConfigBuiltInFunction);
}

/** False when the key can't take the shortcut. */
export function setPresetKeyConfigShortcut(
  keyId: number,
  text: string,
  side: KeyActionArea = KeyActionArea.Forward,
): boolean {
  const shortcut = normalizeShortcutText(text);
  if (!shortcut) return false;
  let isSet = false;
  editKeyConfig(keyId, getPresetKeyConfigFullTextByKeyId(keyId), config => {
    isSet = setKeyConfigShortcut(config, shortcut, side);
  });
  return isSet;
}

export function setPresetKeyConfigSwapForwardReverse(keyId: number): void {
  editKeyConfig(keyId, t('PresetKeyConfig.swap'), ({ button, rotate }) => {
    const group = button?.reverse ? button : rotate;
    if (!group?.reverse) return;
    [group.forward, group.reverse] = [group.reverse, group.forward];
  });
}

export function setPresetKeyConfigClearConfig(keyId: number): void {
  editKeyConfig(keyId, t('PresetUndoRedo.clearKey'), clearKeyConfig);
}

export function setPresetKeyConfigReverse(keyId: number, reverse: boolean): void {
  editKeyConfig(keyId, t('PresetKeyConfig.reverse'), ({ button, rotate }) => {
    for (const action of [button?.forward, button?.reverse, rotate?.forward, rotate?.reverse]) {
      if (action) action.reverse = reverse;
    }
  });
}

export function setPresetKeyConfigVib(keyId: number, vib: Vibration): void {
  editKeyConfig(keyId, t('PresetKeyConfig.vibration'), ({ rotate }) => {
    if (rotate) rotate.vib = vib;
  });
}

export function setPresetKeyConfigSpeed(keyId: number, speed: Speed): void {
  editKeyConfig(keyId, t('PresetKeyConfig.speed'), ({ rotate }) => {
    if (rotate) rotate.speed = speed;
  });
}

export function setPresetKeyConfigButtonMode(keyId: number, buttonMode: ButtonMode): void {
  editKeyConfig(keyId, t('PresetKeyConfig.buttonMode'), ({ button }) => {
    if (button) button.buttonMode = buttonMode;
  });
}
