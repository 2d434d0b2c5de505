/*
 * Keeps the device service's subscription in step with the current controller. A change of
 * presence recomputes the subscribed shape ids from the supported keys, and a change of those ids
 * leads to `ask`, which sends them unless they were asked for last.
 */
import { useEffect } from 'react';
import { WebSocketRequestMethod } from '../../../common/protocol/deviceServiceTexts';
import { logger } from '../../kit/logger';
import { useWebSocket } from '../../kit/webSocket/useWebSocket';
import {
  currentDeviceId,
  currentDevicePresence,
  currentProductSupportedKeys,
  setUpdateSubscribedShapeIdsBySupportedKeys,
  subscribedShapeIds,
} from '../keys/devices';

/** The device service tells of the current controller's keys, and of no others. */
export function DeviceSignalSync(): null {
  const { sendRequest } = useWebSocket();
  useEffect(() => {
    /** What the device service was asked for last, so that it is not asked twice. */
    let lastAsked = '';

    async function ask(shapeIds: readonly number[]): Promise<void> {
      const deviceId = currentDeviceId.peek();
      // Presence is part of the comparison, so a new connection is asked again for unchanged ids.
      // Without a device this is empty, which also resets `lastAsked`.
      const asked = deviceId && `${currentDevicePresence.peek()}:${shapeIds.join()}`;
      if (asked === lastAsked) return;
      // Set before the wait, so that an equal call during the request is dropped.
      lastAsked = asked;
      if (!deviceId) return;
      try {
        await sendRequest(WebSocketRequestMethod.SignalSubscribe, {
          deviceId,
          shapeIds: [...shapeIds],
        });
      } catch (error) {
        // A newer request may have taken over meanwhile, and its mark must stay.
        if (lastAsked === asked) lastAsked = '';
        logger.error(`[console] no signals of the controller ${deviceId}:`, error);
      }
    }

    const stops = [
      currentDevicePresence.subscribe(() => {
        const supportedKeys = currentProductSupportedKeys.peek();
        setUpdateSubscribedShapeIdsBySupportedKeys(currentDeviceId.peek(), supportedKeys);
      }),
      subscribedShapeIds.subscribe(ask),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [sendRequest]);
  return null;
}
