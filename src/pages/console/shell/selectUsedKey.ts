import type { SignalDataParams } from '../../../common/protocol/notifications';
import { triggerPresetListKeyScrollIntoView } from '../editor/list/presetListKeyScroll';
import { KeyActionArea } from '../keys/keyModel';
import { setSelectedPresetKey } from '../presets/selectedKey';

/** A key that is used on the controller becomes the one that is edited; the list shows it, also unseen. */
export function selectUsedKey(signal: SignalDataParams): void {
  setSelectedPresetKey(signal.shapeId, findUsedSide(signal));
  triggerPresetListKeyScrollIntoView(signal.shapeId);
}

/** The side of a turn to the left bears the name "Forward", though the controller calls that turn reversed. */
export function findUsedSide({ up, reverse }: Pick<SignalDataParams, 'up' | 'reverse'>) {
  return reverse && !up ? KeyActionArea.Forward : KeyActionArea.Reverse;
}
