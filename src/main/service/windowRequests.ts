import { WebSocketRequestMethod } from '../../common/protocol/deviceServiceTexts';
import {
  toWebSocketError,
  WebSocketErrorCode,
  WebSocketRpcError,
} from '../../common/protocol/errors';
import type { WebSocketKnownRequest } from '../../common/protocol/requests';
import { subscribeWebSocketServerRequest } from '../hub/deviceMessages';
import {
  isWebSocketServerDeviceRegistered,
  sendWebSocketServerErrorResponse,
  sendWebSocketServerResponse,
} from '../hub/sendToDevice';
import { createManagedColorPickWindow } from '../picker/life/createWindow';
import {
  destroyManagedColorPickWindow,
  hideManagedColorPickWindow,
} from '../picker/life/hideWindow';
import { showManagedColorPickWindow } from '../picker/life/showWindow';
import { prepareNextPicker } from '../picker/life/waitingPicker';
import { logger } from '../shell/logger';

/** The requests by which the device service opens, shows, hides and closes picker windows. */
type WindowRequest = Extract<
  WebSocketKnownRequest,
  { method: 'window/create' | 'window/show' | 'window/hide' | 'window/destroy' }
>;

const FAILURE_NAMES: Record<WindowRequest['method'], string> = {
  [WebSocketRequestMethod.WindowCreate]: 'WindowCreate',
  [WebSocketRequestMethod.WindowShow]: 'WindowShow',
  [WebSocketRequestMethod.WindowHide]: 'WindowHide',
  [WebSocketRequestMethod.WindowDestroy]: 'WindowDestroy',
};

export function setupWebSocketWindowManagement(): void {
  subscribeWebSocketServerRequest((request, deviceKey) => {
    if (isWindowRequest(request)) void handleDeviceWindowRequest(request, deviceKey);
  });
}

function isWindowRequest(request: WebSocketKnownRequest): request is WindowRequest {
  return request.method in FAILURE_NAMES;
}

/** A success is told to the device that the request names, a failure to the one that asked. */
async function handleDeviceWindowRequest(request: WindowRequest, deviceKey: string): Promise<void> {
  const deviceId = request.params.deviceId ?? deviceKey;
  try {
    assertRegisteredDevice(deviceId);
    const result = await runWindowRequest(request, deviceId);
    sendWebSocketServerResponse(deviceId, request.id, request.method, result);
    if (request.method === WebSocketRequestMethod.WindowShow) {
      prepareNextPicker(request.params.windowId);
    }
  } catch (error) {
    const window = 'windowId' in request.params ? ` windowId=${request.params.windowId}` : '';
    logger.error(
      `[color-pick] ${FAILURE_NAMES[request.method]} failed: deviceId=${deviceId}${window}`,
      error,
    );
    sendWebSocketServerErrorResponse(deviceKey, request.id, toWebSocketError(error));
  }
}

function assertRegisteredDevice(deviceId: string): void {
  if (isWebSocketServerDeviceRegistered(deviceId)) return;
  throw new WebSocketRpcError({
    code: WebSocketErrorCode.DeviceNotConnected,
    message: `Device not connected: ${deviceId}`,
  });
}

function runWindowRequest({ method, params }: WindowRequest, deviceId: string): unknown {
  switch (method) {
    case WebSocketRequestMethod.WindowCreate: {
      const application = params.data?.applicationKey;
      const windowMode = params.data?.windowMode;
      return application && windowMode
        ? createManagedColorPickWindow(deviceId, { application, windowMode })
        : createManagedColorPickWindow(deviceId);
    }
    case WebSocketRequestMethod.WindowShow:
      return showManagedColorPickWindow(deviceId, params.windowId, {
        data: params.data ?? undefined,
      });
    case WebSocketRequestMethod.WindowHide:
      return hideManagedColorPickWindow(deviceId, params.windowId);
    case WebSocketRequestMethod.WindowDestroy:
      return destroyManagedColorPickWindow(deviceId, params.windowId);
  }
}
