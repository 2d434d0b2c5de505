/*
 * Runs a program on an empty settings folder, changes its language three times over a controller
 * connection, stops it twice at once and checks the exit code and the settings it leaves behind.
 */
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import {
  appLanguageChangeType,
  WebSocketNotificationMethod,
  WebSocketRequestMethod,
} from '../src/common/protocol/deviceServiceTexts';
import { connectController } from './device-service/connectController';
import { startProgram } from './device-service/startProgram';

it('keeps what it was told last when the device service ends it', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'quit-'));
  const program = await startProgram({ XDG_CONFIG_HOME: folder, XDG_DATA_HOME: folder });
  const service = await connectController(program, { deviceId: 'controller' });
  for (const locale of ['fr', 'de', 'zh_TW']) {
    service.notify(WebSocketNotificationMethod.AppJavaNotification, {
      deviceId: 'controller',
      type: appLanguageChangeType,
      data: { languageCode: 1, locale },
    });
  }
  // Notifications have no answer. The reply to this ping shows that the three before it have
  // arrived, so the stop cannot overtake them.
  await service.request(WebSocketRequestMethod.HeartbeatPing, {});
  // Twice, as impatient users press Ctrl-C.
  await Promise.all([program.stop(), program.stop()]);

  expect(await program.stopped).toBe(0);
  expect(program.outputLines).toHaveLength(2);
  const files = await readdir(folder, { recursive: true });
  const config = files.find(name => name.endsWith('user-config.json')) ?? '';
  // The last of the three languages counts, and zh_TW from the message is stored as zh-TW.
  expect(JSON.parse(await readFile(join(folder, config), 'utf8'))).toEqual({ language: 'zh-TW' });
  // Parts of Chromium can still write there for a moment.
  await rm(folder, { recursive: true, force: true, maxRetries: 20 });
});
