/*
 * Turns the controller's ball messages into scaled steps for a callback, and drops messages of
 * another type, source or key.
 */
import {
  type ColorPickerMessageListener,
  ColorPickerMessageKey as Key,
} from '../../state/messages/messageBus';
import { MORVANE_SOURCE } from '../../state/messages/morvaneOperation';
import { sensitivity } from '../../state/window/pickerSettings';

/** Takes the movements of the controller's ball; for `onBallMove`, upwards is positive. */
export function createBallMoveHandler(
  onBallMove: (dx: number, dy: number) => void,
): ColorPickerMessageListener {
  return ({ type, payload: { source, key, ballX, ballY } }) => {
    if (type !== 'operate' || source !== MORVANE_SOURCE || key !== Key.Ball) return;
    if (typeof ballX !== 'number' || typeof ballY !== 'number') return;
    const factor = sensitivity.peek();
    // With a factor of 2, ballX 1 and ballY 3 give (2, -6); a ball at rest calls nothing.
    if (ballX || ballY) onBallMove(ballX * factor, -ballY * factor);
  };
}
