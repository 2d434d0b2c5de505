import {
  colorPickUpdateColorType,
  WebSocketNotificationMethod,
} from '../../common/protocol/deviceServiceTexts';
import { colorPickUpdateColorDataSchema } from '../../common/protocol/pickerMessages';
import { subscribeWebSocketServerNotification } from '../hub/deviceMessages';
import { forwardManagedColorPickUpdate } from '../picker/page/colorUpdates';

/** Hands the colours of the host application to the picker window that they are meant for. */
export function setupWebSocketColorPickUpdateSync(): void {
  subscribeWebSocketServerNotification(({ method, params }, deviceKey) => {
    if (method !== WebSocketNotificationMethod.WindowJavaNotification) return;
    if (params.type !== colorPickUpdateColorType) return;
    const update = colorPickUpdateColorDataSchema.parse(params.data);
    forwardManagedColorPickUpdate(deviceKey, params.windowId, update);
  });
}
