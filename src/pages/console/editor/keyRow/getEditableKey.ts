import { type KeyDetails, morvaneKeyIdToDetailsMap } from '../../keys/keyModel';
import { getPresetKeyConfigActionTextOrId } from '../../presets/actionText';
import {
  getPresetKeyConfigForwardByKeyId,
  getPresetKeyConfigReverseByKeyId,
} from '../../presets/keyConfigReads';

/** Nothing for a key that does nothing: there is nothing to edit about it. */
export function getEditableKey(keyId: number): KeyDetails | undefined {
  const actions = [
    getPresetKeyConfigForwardByKeyId(keyId),
    getPresetKeyConfigReverseByKeyId(keyId),
  ];
  const isSet = actions.some(action => {
    const { text, textId } = getPresetKeyConfigActionTextOrId(action);
    return text !== '' || textId !== '';
  });
  return isSet ? morvaneKeyIdToDetailsMap.get(keyId) : undefined;
}
