import type { DeviceUpdateInfoParams } from './requests';

/** All IPv4 interfaces. */
export const webSocketServerHost = '0.0.0.0';
export const webSocketServerDefaultPort = 19810;

/** The page proxy serves pages of this machine only. */
export const webSocketProxyServerHost = '127.0.0.1';
export const webSocketProxyServerDefaultPort = 29810;

// Keys under which the main process publishes the state of both servers.
export const webSocketServerPortSignalKey = 'store.websocket-server-port';
export const webSocketProxyServerPortSignalKey = 'store.websocket-proxy-server-port';
export const connectedDevicesSignalKey = 'store.connected-devices';
export const webSocketClientsSignalKey = 'store.websocket-clients';
export const webSocketTrafficLogHeartbeatEnabledSignalKey =
  'store.websocket-traffic-log-heartbeat-enabled';

/** A registered controller: all that the device service has told of it. */
export type ConnectedDevice = DeviceUpdateInfoParams;

/** One open connection of the device service. */
export interface WebSocketClientInfo {
  /** Address and port of the other side. */
  from: string;
  handshake: boolean;
  /** "pending-" and a random id until the connection registers its controller. */
  deviceId: string;
}
