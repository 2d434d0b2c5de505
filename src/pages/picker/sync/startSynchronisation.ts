import { WebSocketNotificationMethod } from '../../../common/protocol/deviceServiceTexts';
import { logger } from '../../kit/logger';
import { createWebSocketClient } from '../../kit/webSocket/createWebSocketClient';
import { commitColorHistoryColor } from '../state/colors/colorHistoryFile';
import { hostReportsWait, setHostLeadReader } from '../state/colors/echoGuard';
import { clearColorPickerHistorySelection } from '../state/colors/historySelection';
import {
  type ColorPickerMessageListener,
  subscribeColorPickerMessages,
} from '../state/messages/messageBus';
import { updateHideResidentIcon, updateResidentHold } from '../state/window/windowState';
import { applyDeviceSettings } from './applyDeviceSettings';
import { followCurrentTarget } from './colors/currentTarget';
import { createEmptyColorEchoFingerprints } from './colors/echoCandidates';
import { followSharedColor } from './colors/followSharedColor';
import { followConfiguration } from './configuration/followConfiguration';
import { createHostColors } from './deviceService/createHostColors';
import { createJavaMessageIntake } from './deviceService/createJavaMessageIntake';
import { createPageMessageIntake } from './deviceService/createPageMessageIntake';
import type { KeptWindow } from './keptWindow';
import { pickerWindow } from './pickerWindow';

/**
 * Keeps the page in step with the device service, the main process and the other pickers until the
 * returned function is called. It hears the page's messages before the home view, which counts on that.
 */
export function startSynchronisation(): () => void {
  let kept: KeptWindow | undefined;
  const getKept = () => kept;
  const fingerprints = createEmptyColorEchoFingerprints();
  const hostColors = createHostColors(getKept, fingerprints);
  const javaMessages = createJavaMessageIntake(getKept, () => client);
  const { client, attach } = createWebSocketClient(() => javaMessages);
  setHostLeadReader(hostColors.areAhead);
  const takePageMessage = createPageMessageIntake({
    getKept,
    fingerprints,
    onColorSelected: hostColors.forgetPending,
    send(type, data) {
      const { deviceId, windowId } = kept?.context ?? {};
      const params = { deviceId, windowId, type, data };
      client.sendNotification(WebSocketNotificationMethod.WindowElectronNotification, params);
    },
  });

  const stops = [
    subscribeSafely(takePageMessage),
    subscribeSafely(applyDeviceSettings),
    followCurrentTarget(),
    followSharedColor(fingerprints, hostColors.forgetPending),
    hostReportsWait.subscribe(wait => {
      if (!wait) hostColors.replayPending();
    }),
    pickerWindow().onColorUpdate(hostColors.take),
    pickerWindow().onUsageOccurred(({ color }) => {
      commitColorHistoryColor(color);
      clearColorPickerHistorySelection();
    }),
    pickerWindow().onWindowWillHide(() => {
      javaMessages.catchUp();
      updateResidentHold(false);
      updateHideResidentIcon(false);
    }),
    followConfiguration(payload => {
      const { context, config, isHeld } = payload;
      // A show ends the hold, whatever the page believes.
      updateResidentHold(isHeld);
      if (kept) {
        Object.assign(kept, { context, config });
        return;
      }
      kept = { context, config };
      // Only now the page knows what is for it. Until it listens, the main process answers for it.
      stops.push(attach());
    }),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

/** A listener that throws would keep the message from all who come after it. */
function subscribeSafely(listener: ColorPickerMessageListener): () => void {
  return subscribeColorPickerMessages(message => {
    try {
      listener(message);
    } catch (error) {
      logger.error(`[color-pick] handling ${message.payload.key} failed:`, error);
    }
  });
}
