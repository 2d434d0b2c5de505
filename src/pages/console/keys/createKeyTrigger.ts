import type { SignalDataParams } from '../../../common/protocol/notifications';
import { morvaneKeyIdToDetailsMap } from './keyModel';

/**
 * Tells from presses, releases and turns when a key was used: a button when it is let go, a turning key at
 * each step, a combination when it is pressed; the buttons held for that one do not count by themselves.
 */
export function createKeyTrigger(): (signal: SignalDataParams) => boolean {
  let heldButtons = 0;
  let hasCombinationFired = false;

  return ({ shapeId, up }) => {
    const key = morvaneKeyIdToDetailsMap.get(shapeId);
    if (!key) return false;
    if (!key.rotate) heldButtons = Math.max(0, heldButtons + (up ? -1 : 1));
    if (key.compose && !up) hasCombinationFired = true;
    const fires = key.compose || key.rotate ? !up : up && !hasCombinationFired;
    if (heldButtons === 0) hasCombinationFired = false;
    return fires;
  };
}
