import { WebSocketRequestMethod } from '../../src/common/protocol/deviceServiceTexts';
import type { DeviceUpdateInfoParams } from '../../src/common/protocol/requests';
import { DeviceConnection } from './DeviceConnection';
import type { ServerAddress } from './startProgram';

const HEARTBEAT_INTERVAL_MS = 5000;
const SERVICE_VERSION = '1.0.0';

/** Connects, proves itself with the token, registers the controller and keeps the connection alive. */
export async function connectController(
  { port, token }: ServerAddress,
  controller: DeviceUpdateInfoParams,
  onTraffic?: Parameters<typeof DeviceConnection.open>[1],
): Promise<DeviceConnection> {
  const connection = await DeviceConnection.open(port, onTraffic);
  await connection.request(WebSocketRequestMethod.HandshakeInit, {
    version: SERVICE_VERSION,
    pid: process.pid,
    token,
  });
  await connection.request(WebSocketRequestMethod.DeviceUpdateInfo, controller);

  const heartbeat = setInterval(() => {
    connection
      .request(WebSocketRequestMethod.HeartbeatPing, {})
      .catch(() => connection.socket.terminate());
  }, HEARTBEAT_INTERVAL_MS);
  void connection.closed.then(() => clearInterval(heartbeat));
  return connection;
}
