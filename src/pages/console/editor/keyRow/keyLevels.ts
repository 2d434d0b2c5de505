import { ButtonMode } from '../../../../common/preset/keyConfig';
import type { KeyDetails } from '../../keys/keyModel';
import { getPresetKeyConfigByKeyId } from '../../presets/keyConfigReads';

/** Keys that turn have levels, the others have a button mode. */
export const isTurningKey = ({ rotate, ball }: Pick<KeyDetails, 'rotate' | 'ball'>) =>
  rotate || ball;

export const getVibrationLevel = (keyId: number) =>
  getPresetKeyConfigByKeyId(keyId)?.rotate?.vib ?? 0;

export const getSpeedLevel = (keyId: number) =>
  getPresetKeyConfigByKeyId(keyId)?.rotate?.speed ?? 0;

export const getButtonMode = (keyId: number) =>
  getPresetKeyConfigByKeyId(keyId)?.button?.buttonMode ?? ButtonMode.STANDARD;
