/*
 * Gives the tests a running hub with its port, token, output and log, and ways to connect to it.
 * Connections opened through it are remembered, so that a single call can close them all.
 */
import { vi } from 'vitest';
import { connectController } from '../../../tests/device-service/connectController';
import { DeviceConnection } from '../../../tests/device-service/DeviceConnection';
import type { DeviceUpdateInfoParams } from '../../common/protocol/requests';
import { installDesktop } from '../../desktop/current';
import {
  createRecordingDesktop,
  type RecordingDesktop,
} from '../../desktop/recording/createRecordingDesktop';
import { logger } from '../shell/logger';
import { setupWebSocketServer } from './setupWebSocketServer';

export interface HubFixture {
  desktop: RecordingDesktop;
  port: number;
  token: string;
  /** What the server wrote to standard output. */
  outputText: string;
  /**
   * Filled by spies for as long as the hub runs. Empty it in place; a new array would receive
   * nothing.
   */
  logLines: string[];
  connect(): Promise<DeviceConnection>;
  register(deviceId: string, info?: Partial<DeviceUpdateInfoParams>): Promise<DeviceConnection>;
  closeConnections(): Promise<void>;
}

/** The real server on a free port, on a desktop whose time the test passes. */
export async function startHub(): Promise<HubFixture> {
  const desktop = createRecordingDesktop({ app: { version: '3.2.1' } });
  // Comes before the server is started, which already works with the current desktop.
  installDesktop(desktop);
  const logLines: string[] = [];
  for (const level of ['error', 'info', 'debug'] as const) {
    // Joining turns an Error into its name and message, so tests can search the lines for the text
    // of an error.
    vi.spyOn(logger, level).mockImplementation((...parts) => void logLines.push(parts.join(' ')));
  }

  let outputText = '';
  const output = vi.spyOn(process.stdout, 'write').mockImplementation(text => {
    outputText += text;
    return true;
  });
  const port = await setupWebSocketServer();
  // Only the lines of the start are caught; later output goes to the real stream again.
  output.mockRestore();
  // The `m` flag lets the pattern match the second line of the output.
  const token = /^wsAuth=(.*)$/m.exec(outputText)?.[1] ?? '';

  const connections: DeviceConnection[] = [];
  const keep = (connection: DeviceConnection) => {
    connections.push(connection);
    return connection;
  };
  return {
    desktop,
    port,
    token,
    outputText,
    logLines,
    connect: async () => keep(await DeviceConnection.open(port)),
    register: async (deviceId, info) =>
      keep(await connectController({ port, token }, { ...info, deviceId })),
    async closeConnections() {
      // `splice(0)` empties the list as it hands it over, so the next call closes only newer
      // connections.
      await Promise.all(connections.splice(0).map(connection => connection.close()));
    },
  };
}

/** Frames are handled in order, so this answer follows all that the device has sent before. */
export async function allHandled(device: DeviceConnection): Promise<void> {
  await device.request('heartbeat/ping', {});
}
