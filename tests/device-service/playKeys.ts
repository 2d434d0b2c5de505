import {
  WebSocketNotificationMethod,
  WebSocketRequestMethod,
} from '../../src/common/protocol/deviceServiceTexts';
import type { WebSocketRequest } from '../../src/common/protocol/envelope';
import type { DeviceConnection } from './DeviceConnection';

const LONGEST_WAIT_MS = 2 ** 31 - 1;

/** The controller in the user's hand: Morvane Console hears of the keys that it has asked for. */
export interface ControllerKeys {
  /** Resolves once the console wants to hear of the key. */
  untilWanted(keyId: number): Promise<void>;
  /** Down and up again. */
  press(keyId: number): void;
  /** One step to the right, or to the left. */
  turn(keyId: number, toLeft?: boolean): void;
}

export function playKeys(connection: DeviceConnection, deviceId: string): ControllerKeys {
  let wanted: readonly number[] = [];
  const waiting = new Set<() => void>();

  const signal = (shapeId: number, state: { up?: boolean; reverse?: boolean }) => {
    if (!wanted.includes(shapeId)) return;
    connection.notify(WebSocketNotificationMethod.SignalData, {
      deviceId,
      sn: deviceId,
      shapeId,
      up: false,
      reverse: false,
      ...state,
      timestamp_us: Date.now() * 1000,
    });
  };

  async function answerSubscriptions(): Promise<never> {
    for (;;) {
      const request = (await connection.waitFor(
        message => 'method' in message && message.method === WebSocketRequestMethod.SignalSubscribe,
        LONGEST_WAIT_MS,
      )) as WebSocketRequest;
      const { shapeIds } = request.params as { shapeIds: number[] };
      connection.answer(request, {
        subscribed: shapeIds.filter(id => !wanted.includes(id)),
        alreadySubscribed: shapeIds.filter(id => wanted.includes(id)),
      });
      wanted = shapeIds;
      for (const look of waiting) look();
    }
  }
  // Until the connection ends.
  answerSubscriptions().catch(() => {});

  return {
    untilWanted: keyId =>
      new Promise(resolve => {
        const look = () => {
          if (!wanted.includes(keyId)) return;
          waiting.delete(look);
          resolve();
        };
        waiting.add(look);
        look();
      }),
    press(keyId) {
      signal(keyId, {});
      signal(keyId, { up: true });
    },
    turn: (keyId, toLeft = false) => signal(keyId, { reverse: toLeft }),
  };
}
