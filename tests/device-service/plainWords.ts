import {
  colorPickColorSelectedType,
  colorPickDragOutsideType,
  colorPickLayoutEditSaveType,
  colorPickMouseInType,
  colorPickMouseOutType,
  colorPickResidentMoveType,
  colorPickSettingClickType,
  colorPickTargetChangeType,
  colorPickTempWindowResidentElectronType,
  WebSocketNotificationMethod,
  WebSocketRequestMethod,
} from '../../src/common/protocol/deviceServiceTexts';
import type {
  WebSocketErrorResponse,
  WebSocketMessage,
  WebSocketResponse,
} from '../../src/common/protocol/envelope';
import type { ColorPickColorSelectedData } from '../../src/common/protocol/pickerMessages';
import { colorInfoToHex } from '../../src/pages/picker/color/colorInfoConversions';

/** Of a colour that changes all the time, only where it comes to rest is told. */
const COLOR_REST_MS = 300;

/** Answers carry no method, so the words of a request wait here for its answer. */
const openRequests = new Map<string, string>();

/** What the program tells of, in plain words; null for what comes many times a second. */
const NEWS: Record<string, string | null> = {
  [colorPickDragOutsideType]: null,
  [colorPickLayoutEditSaveType]: 'of the new layout, for the device service to keep',
  [colorPickMouseInType]: 'that the pointer has come to the picker',
  [colorPickMouseOutType]: 'that the pointer has left the picker',
  [colorPickResidentMoveType]: 'where the picker stands now',
  [colorPickSettingClickType]: 'that the user wants the settings, which the device service shows',
  [colorPickTargetChangeType]: 'which colour slot is chosen',
  [colorPickTempWindowResidentElectronType]: 'whether the picker is pinned',
};

type Direction = 'sent' | 'received';

let restingColor: NodeJS.Timeout | undefined;

function tellColor({ originalValue }: ColorPickColorSelectedData): void {
  clearTimeout(restingColor);
  restingColor = globalThis.setTimeout(() => {
    console.log(`Morvane Console tells of the colour ${colorInfoToHex(originalValue)}`);
  }, COLOR_REST_MS);
}

export function tellInPlainWords(direction: Direction, message: WebSocketMessage): void {
  const speaker = direction === 'sent' ? 'Device service' : 'Morvane Console';
  if (message.type === 'response' || message.type === 'error') {
    const asked = openRequests.get(message.id);
    openRequests.delete(message.id);
    if (!asked) return;
    console.log(`${speaker}, asked ${asked}: ${describeOutcome(message)}`);
    return;
  }
  const { type, data } = (message.params ?? {}) as { type?: string; data?: unknown };
  if (type === colorPickColorSelectedType) {
    tellColor(data as ColorPickColorSelectedData);
    return;
  }
  const words = describe(message.method, message.params as MessageParams | undefined);
  if (!words) return;
  if (message.type === 'request') openRequests.set(message.id, words);
  console.log(`${speaker} ${message.type === 'request' ? 'asks' : 'tells'} ${words}`);
}

interface MessageParams {
  deviceId?: string;
  type?: string;
  shapeIds?: number[];
}

/** Heartbeats go unmentioned, and what the controller tells is told as the user's doing. */
function describe(method: string, params: MessageParams = {}): string | null {
  switch (method) {
    case WebSocketRequestMethod.HandshakeInit:
      return 'to be let in with its token';
    case WebSocketRequestMethod.DeviceUpdateInfo:
      return `to serve the controller ${params.deviceId}`;
    case WebSocketRequestMethod.HeartbeatPing:
      return null;
    case WebSocketRequestMethod.WindowCreate:
      return 'for a picker window';
    case WebSocketRequestMethod.WindowShow:
      return 'to show the picker beside the cursor';
    case WebSocketNotificationMethod.WindowElectronNotification:
      return tellNews(params.type);
    case WebSocketRequestMethod.SignalSubscribe:
      return `to hear of ${params.shapeIds?.length} keys of the controller`;
    case WebSocketNotificationMethod.WindowJavaNotification:
    case WebSocketNotificationMethod.SignalData:
      return null;
    default:
      return `"${method}"`;
  }
}

function describeOutcome(answer: WebSocketResponse | WebSocketErrorResponse): string {
  if (answer.type === 'error') return `no: ${answer.error.message}`;
  // A list of some hundred keys says no more than that.
  return Object.hasOwn(answer.result as object, 'subscribed')
    ? 'yes'
    : JSON.stringify(answer.result);
}

function tellNews(type = ''): string | null {
  return type in NEWS ? (NEWS[type] ?? null) : `of "${type}"`;
}
