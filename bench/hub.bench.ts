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
import { setupWebSocketServer } from '../src/main/hub/setupWebSocketServer';
import { setupIpcBridge } from '../src/main/service/pageBridge';
import { openLog } from '../src/main/shell/logger';
import { connectController } from '../tests/device-service/connectController';

/*
 * Every knob turn goes through the hub, so it should carry at least half as many messages as a bare
 * echo on the same library. Both ways have two sockets: a page is reached by one, as by an echo.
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

/** Both ends of an open connection. */
async function connectPair(): Promise<{ near: WebSocket; far: WebSocket }> {
  const server = new WebSocketServer({ host: '127.0.0.1', port: 0, perMessageDeflate: false });
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  const near = new WebSocket(`ws://127.0.0.1:${port}`, { perMessageDeflate: false });
  const [[far]] = await Promise.all([once(server, 'connection'), once(near, 'open')]);
  return { near, far };
}

/** Sends the messages into one socket and waits until all have come out of the other. */
async function carry(entry: WebSocket, exit: WebSocket): Promise<void> {
  let missing = count;
  const done = new Promise<void>(resolve => {
    exit.on('message', () => {
      missing -= 1;
      if (missing === 0) resolve();
    });
  });
  for (let i = 0; i < count; i++) entry.send(turn);
  await done;
  exit.removeAllListeners('message');
}

/** A controller whose messages the hub hands to a page. */
async function connectThroughHub(page: WebSocket): Promise<WebSocket> {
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
  const recorded = desktop.windows.create({ width: 1, height: 1 }).page;
  recorded.send = (_channel, message) => page.send(JSON.stringify(message));
  await recorded.request('WebSocketSubscribe');
  return (await connectController({ port, token }, { deviceId: 'knob' })).socket;
}

const page = await connectPair();
const controller = await connectThroughHub(page.far);
const echo = await connectPair();
echo.far.on('message', (data, isBinary) => echo.far.send(data, { binary: isBinary }));

describe(`${count} turns of a knob`, () => {
  bench('from the device service through the hub to a page', () => carry(controller, page.near));
  bench('echoed by a bare server', () => carry(echo.near, echo.near));
});
