/*
 * Wraps the input of the controller into bus messages and recognises it on the other side. Both
 * posters use the same type, sender and source, and `isMorvaneMessage` tests exactly these along
 * with the key, so the two sides have to change together. Payload fields are loosely typed, which
 * is why the reader of operations checks their shape before it returns them.
 */
import type { ColorPickPreference } from '../../../../common/protocol/colorPickConfig';
import type { ColorPickMorvaneOperateData } from '../../../../common/protocol/pickerMessages';
import {
  type ColorPickerMessage,
  ColorPickerMessageKey,
  postColorPickerMessage,
} from './messageBus';

/** One operation of the controller: a key, a turn or a movement of the trackball. */
export type MorvaneOperation = ColorPickMorvaneOperateData;

export const MORVANE_SOURCE = 'morvane';

export function postColorPickerMorvaneOperation(
  operation: MorvaneOperation,
  preference?: ColorPickPreference,
): void {
  // Without a preference the payload still has the key, holding undefined; the reader then leaves
  // it out.
  postColorPickerMessage({
    type: 'operate',
    sender: 'console',
    payload: {
      source: MORVANE_SOURCE,
      key: ColorPickerMessageKey.WorkspaceMorvaneOperate,
      data: operation,
      preference,
    },
  });
}

/** The controller asks for the next tab. */
export function postColorPickerMorvaneTabSwitch(): void {
  postColorPickerMessage({
    type: 'operate',
    sender: 'console',
    payload: { source: MORVANE_SOURCE, key: ColorPickerMessageKey.WorkspaceMorvaneTabSwitch },
  });
}

function isMorvaneMessage({ type, sender, payload }: ColorPickerMessage, key: string): boolean {
  return (
    type === 'operate' &&
    sender === 'console' &&
    payload.source === MORVANE_SOURCE &&
    payload.key === key
  );
}

/**
 * `typeof` also says "object" for null and for lists, hence the two further tests. The fields
 * inside are not checked.
 */
function isRecord(value: unknown): value is object {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/**
 * Returns null for any other message and for data that is no record. An unusable preference is
 * only dropped, and the operation still counts.
 */
export function getColorPickerMorvaneOperationMessage(
  message: ColorPickerMessage,
): { data: MorvaneOperation; preference?: ColorPickPreference } | null {
  const { data, preference } = message.payload;
  if (!isMorvaneMessage(message, ColorPickerMessageKey.WorkspaceMorvaneOperate)) return null;
  if (!isRecord(data)) return null;
  return isRecord(preference) ? { data, preference: preference as ColorPickPreference } : { data };
}

export function isColorPickerMorvaneTabSwitch(message: ColorPickerMessage): boolean {
  return isMorvaneMessage(message, ColorPickerMessageKey.WorkspaceMorvaneTabSwitch);
}

/** Turns and trackball movements adjust something; key presses do not. */
export function hasColorPickerMorvaneAdjustmentInput(operation: MorvaneOperation): boolean {
  // `rotate` has to be exactly true. A ball value counts unless it is zero or missing, so -1 is a
  // movement.
  return operation.rotate === true || !!operation.ballX || !!operation.ballY;
}
