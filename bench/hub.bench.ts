import { once } from 'node:events';
import { mkdtempSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { bench, describe, vi } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { makeNotification } from '../src/common/protocol/envelope';
import { installDesktop } from '../src/desktop/current';
import { createRecordingDesktop } from '../src/desktop/recording/createRecordingDesktop';
import { setupIpcBridge } from '../src/main/hub/pageBridge';
import { setupWebSocketServer } from '../src/main/hub/setupWebSocketServer';
import { openLog } from '../src/main/shell/logger';
import { connectController } from '../tests/device-service/connectController';

/*
 * Every knob turn goes through the hub, so it should carry at least half as many messages as a bare
 * echo on the same library.
 */

const count = 1000;
const turn = JSON.stringify(
  makeNotification('window/java-notification', {
    deviceId: 'knob',
    windowId: 3,
    type: 'color-pick/morvane-operate',
    data: { key: 'KNOB', up: false, reverse: true, rotate: true, pos: 3, step: 1 },
  }),
);

/** Sends the messages and waits until all have arrived. */
async function carry(socket: WebSocket, arrivals: Arrivals): Promise<void> {
  const done = arrivals.expect(count);
  for (let i = 0; i < count; i++) socket.send(turn);
  await done;
}

class Arrivals {
  #missing = 0;
  #resolve = () => {};

  expect(number: number): Promise<void> {
    this.#missing = number;
    return new Promise(resolve => {
      this.#resolve = resolve;
    });
  }

  add(): void {
    this.#missing -= 1;
    if (this.#missing === 0) this.#resolve();
  }
}

async function connectThroughHub(arrivals: Arrivals): Promise<WebSocket> {
  const applicationData = mkdtempSync(join(tmpdir(), 'morvane-bench-'));
  const folders = { perUser: applicationData, applicationData, resources: '' };
  const desktop = createRecordingDesktop({ app: { folders } });
  installDesktop(desktop);
  openLog();

  const output = vi.spyOn(process.stdout, 'write').mockReturnValue(true);
  const port = await setupWebSocketServer();
  const token = /wsAuth=(.*)/.exec(output.mock.calls.join())?.[1] ?? '';
  output.mockRestore();
  setupIpcBridge();
  const { page } = desktop.windows.create({ width: 1, height: 1 });
  page.send = () => arrivals.add();
  await page.request('WebSocketSubscribe');
  return (await connectController({ port, token }, { deviceId: 'knob' })).socket;
}

async function connectToEcho(arrivals: Arrivals): Promise<WebSocket> {
  const server = new WebSocketServer({ host: '127.0.0.1', port: 0, perMessageDeflate: false });
  server.on('connection', client => {
    client.on('message', (data, isBinary) => client.send(data, { binary: isBinary }));
  });
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  const socket = new WebSocket(`ws://127.0.0.1:${port}`, { perMessageDeflate: false });
  await once(socket, 'open');
  socket.on('message', () => arrivals.add());
  return socket;
}

const hubArrivals = new Arrivals();
const hubSocket = await connectThroughHub(hubArrivals);
const echoArrivals = new Arrivals();
const echoSocket = await connectToEcho(echoArrivals);

describe(`${count} turns of a knob`, () => {
  bench('from the device service through the hub to a page', () => carry(hubSocket, hubArrivals));
  bench('echoed by a bare server', () => carry(echoSocket, echoArrivals));
});
