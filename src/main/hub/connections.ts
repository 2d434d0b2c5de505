import type { WebSocket } from 'ws';
import type { DeviceUpdateInfoParams } from '../../common/protocol/requests';
import {
  type ConnectedDevice,
  connectedDevicesSignalKey,
  type WebSocketClientInfo,
  webSocketClientsSignalKey,
} from '../../common/protocol/webSocketServers';
import { perDesktop } from '../../desktop/current';
import { setSignalValue } from '../shell/sharedValues';
import { moveForwardedRequests, untrackForwardedRequestsOf } from './forwardedRequests';
import { logDebug, logInfo } from './trafficLog';

/** `deviceId` is the connection's key in the device table. */
export type ConnectionInfo = WebSocketClientInfo;

interface WebSocketClientDeviceInfo {
  webSocketClient: WebSocket;
  deviceInfo: ConnectedDevice;
}

const PENDING_KEY_START = 'pending-';

const webSocketClientToConnectionInfoMap = perDesktop(() => new Map<WebSocket, ConnectionInfo>());
/** A connection that has not registered a controller yet stands under a key of its own. */
const deviceIdToWebSocketClientDeviceInfoMap = perDesktop(
  () => new Map<string, WebSocketClientDeviceInfo>(),
);

export const isPendingKey = (key: string): boolean => key.startsWith(PENDING_KEY_START);

export function getConnectionInfo(client: WebSocket): ConnectionInfo | undefined {
  return webSocketClientToConnectionInfoMap.get(client);
}

/** Open connections that have not shown the token yet, oldest first. */
export function getStrangers(): WebSocket[] {
  return [...webSocketClientToConnectionInfoMap]
    .filter(([client, { handshake }]) => !handshake && client.readyState === client.OPEN)
    .map(([client]) => client);
}

/** The open connection of a registered device. Others, perhaps strangers, are told nothing but answers. */
export function getDeviceClient(deviceId: string): WebSocket | undefined {
  if (isPendingKey(deviceId)) return undefined;
  const client = deviceIdToWebSocketClientDeviceInfoMap.get(deviceId)?.webSocketClient;
  return client?.readyState === client?.OPEN ? client : undefined;
}

export function addConnection(client: WebSocket, from: string): void {
  const deviceId = PENDING_KEY_START + crypto.randomUUID();
  webSocketClientToConnectionInfoMap.set(client, { from, handshake: false, deviceId });
  deviceIdToWebSocketClientDeviceInfoMap.set(deviceId, {
    webSocketClient: client,
    deviceInfo: { deviceId },
  });
  publishConnectedDevices();
  publishWebSocketClients();
}

export function markHandshakePassed(connection: ConnectionInfo): void {
  connection.handshake = true;
  publishWebSocketClients();
}

/** Keys the connection by its controller, or takes in what is new about the controller. */
export function registerDevice(
  client: WebSocket,
  connection: ConnectionInfo,
  params: DeviceUpdateInfoParams,
): void {
  const devices = deviceIdToWebSocketClientDeviceInfoMap;
  const { deviceId } = params;
  const oldKey = connection.deviceId;
  const oldEntry = devices.get(oldKey);
  const ownRecord = oldEntry?.webSocketClient === client ? oldEntry.deviceInfo : undefined;

  if (oldKey !== deviceId) {
    if (ownRecord) devices.delete(oldKey);
    moveForwardedRequests(oldKey, deviceId);
    logInfo(`connection key ${oldKey} becomes ${deviceId}`);
  }

  const existing = devices.get(deviceId);
  if (existing && existing.webSocketClient !== client) {
    logInfo(`device ${deviceId} re-registered, terminating stale connection`);
    existing.webSocketClient.terminate();
  }

  devices.set(deviceId, {
    webSocketClient: client,
    deviceInfo: { ...existing?.deviceInfo, ...ownRecord, ...params },
  });
  connection.deviceId = deviceId;
  // Before the device, so that whoever hears of that knows its connection.
  publishWebSocketClients();
  publishConnectedDevices();

  const online = `${deviceId} (${countRegisteredDevices()} device(s) online)`;
  if (oldKey !== deviceId || isPendingKey(oldKey)) logInfo(`device registered: ${online}`);
  else logDebug(`device info updated: ${online}`);
}

export function removeConnection(client: WebSocket): void {
  const connection = webSocketClientToConnectionInfoMap.get(client);
  if (!connection) return;
  webSocketClientToConnectionInfoMap.delete(client);

  // A newer connection may have taken the device over, and has told of itself then.
  const { deviceId } = connection;
  const entry = deviceIdToWebSocketClientDeviceInfoMap.get(deviceId);
  if (entry?.webSocketClient !== client) return;
  deviceIdToWebSocketClientDeviceInfoMap.delete(deviceId);
  publishConnectedDevices();
  publishWebSocketClients();
  if (!isPendingKey(deviceId)) {
    logInfo(`device offline: ${deviceId} (${countRegisteredDevices()} device(s) online)`);
  }
  untrackForwardedRequestsOf(deviceId);
}

function countRegisteredDevices(): number {
  return [...deviceIdToWebSocketClientDeviceInfoMap.keys()].filter(key => !isPendingKey(key))
    .length;
}

function publishConnectedDevices(): void {
  const registered = [...deviceIdToWebSocketClientDeviceInfoMap]
    .filter(([key]) => !isPendingKey(key))
    .map(([key, { deviceInfo }]) => [key, deviceInfo]);
  setSignalValue(connectedDevicesSignalKey, Object.fromEntries(registered));
}

/** In the order of registration, which the record of devices loses where ids are numbers. */
function publishWebSocketClients(): void {
  const open = [...deviceIdToWebSocketClientDeviceInfoMap.values()]
    .filter(({ webSocketClient: client }) => client.readyState === client.OPEN)
    .map(({ webSocketClient }) => ({ ...getConnectionInfo(webSocketClient) }));
  setSignalValue(webSocketClientsSignalKey, open);
}
