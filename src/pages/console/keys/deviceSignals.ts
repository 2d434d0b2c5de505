import { useEffect, useRef } from 'react';
import { WebSocketNotificationMethod } from '../../../common/protocol/deviceServiceTexts';
import type { SignalDataParams } from '../../../common/protocol/notifications';
import { useWebSocket } from '../../kit/webSocket/useWebSocket';
import { createKeyTrigger } from './createKeyTrigger';
import { currentDeviceId, currentDevicePresence } from './devices';

type SignalMethod =
  | typeof WebSocketNotificationMethod.SignalData
  | typeof WebSocketNotificationMethod.SignalOriginalData;
type SignalListener = (signal: SignalDataParams) => void;

/** While the component is mounted, `listener` hears what the keys of the current device do. */
function useSignalsOf(method: SignalMethod, listener: SignalListener | undefined) {
  return useWebSocket({
    onNotification(notification) {
      if (notification.method !== method) return;
      const signal = notification.params as SignalDataParams;
      if (signal.deviceId === currentDeviceId.peek()) listener?.(signal);
    },
  });
}

export function useWebSocketDeviceSignal({ onSignal }: { onSignal?: SignalListener }): void {
  useSignalsOf(WebSocketNotificationMethod.SignalData, onSignal);
}

export function useWebSocketDeviceOriginalSignal({
  onSignal,
}: {
  onSignal?: SignalListener;
}): void {
  useSignalsOf(WebSocketNotificationMethod.SignalOriginalData, onSignal);
}

/** Once for each use of a key, whatever presses and releases it takes. */
export function useWebSocketDeviceKeyTrigger({
  onSignalTrigger,
}: {
  onSignalTrigger?: SignalListener;
}) {
  const isTriggeredBy = useRef<ReturnType<typeof createKeyTrigger>>(undefined);
  useEffect(
    () =>
      // The release of a key that was held when its controller went is never told.
      currentDevicePresence.subscribe(() => {
        isTriggeredBy.current = createKeyTrigger();
      }),
    [],
  );
  return useSignalsOf(WebSocketNotificationMethod.SignalData, signal => {
    if (isTriggeredBy.current?.(signal)) onSignalTrigger?.(signal);
  });
}
