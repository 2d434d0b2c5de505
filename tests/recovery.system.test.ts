/*
 * Ends the picker's page, its browser, the connection or the whole program, and checks each time
 * that the picker can be shown again. The cases share program, service and windowId and replace
 * what they restart, so show() reads these variables anew at each call.
 */
import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import { WebSocketRequestMethod } from '../src/common/protocol/deviceServiceTexts';
import { killChromium } from './desktop/killChromium';
import { removeFolder } from './desktop/removeFolder';
import { PAINTING_COLOR, type Painter, startPainting } from './desktop/startPainting';
import { canStartXvfb, startXvfb, type VirtualScreen } from './desktop/startXvfb';
import { connectController } from './device-service/connectController';
import type { DeviceConnection } from './device-service/DeviceConnection';
import { type RunningProgram, startProgram } from './device-service/startProgram';

if (!canStartXvfb()) console.warn('Xvfb or openbox is missing: crashes are not tested.');

const deviceId = 'knob';
const windowMode = 'temporary';
const windowType = 'color-pick';

describe.skipIf(!canStartXvfb())('what dies comes back', () => {
  const folder = mkdtempSync(join(tmpdir(), 'morvane-recovery-'));
  let screen: VirtualScreen;
  let painter: Painter;
  let program: RunningProgram;
  let service: DeviceConnection;
  let windowId: number;

  beforeAll(async () => {
    screen = await startXvfb();
    painter = await startPainting(screen.name);
    painter.moveTo({ x: 200, y: 600 });
    await startAll();
  });

  afterAll(async () => {
    await program?.stop();
    painter?.leave();
    screen?.stop();
    await removeFolder(folder);
  });

  // Also serves as the restart after the program was killed. The old connection and window id went
  // with that process, so all three variables are set anew, on the same settings folder.
  async function startAll() {
    const settings = { XDG_CONFIG_HOME: folder, XDG_DATA_HOME: folder };
    program = await startProgram({ ...settings, DISPLAY: screen.name });
    service = await connectController(program, { deviceId });
    const data = { applicationKey: 'CSP', windowMode } as const;
    const params = { windowType, deviceId, data } as const;
    ({ windowId } = await service.request(WebSocketRequestMethod.WindowCreate, params));
  }

  const show = () =>
    service.request(WebSocketRequestMethod.WindowShow, {
      windowId,
      windowType,
      data: { windowMode },
    });

  /** Its panel stands on the screen, not the white of a window without a page or what lies below. */
  async function seePicker(): Promise<void> {
    const readColor = async () => {
      const [picker] = await painter.findOtherWindows();
      return picker && painter.seePixel({ x: picker.x + 60, y: picker.y + 36 });
    };
    // Undefined means that no window is there yet, so the poll goes on.
    await expect.poll(readColor).not.toBeOneOf([undefined, '#ffffff', PAINTING_COLOR]);
  }

  test.each<[string, () => unknown]>([
    ['its page', () => killChromium(folder, 'renderer')],
    ['Chromium', () => killChromium(folder)],
    [
      'the connection',
      async () => {
        service.socket.terminate();
        // Connects the same device again but creates no window: the old windowId must still be
        // good.
        service = await connectController(program, { deviceId });
      },
    ],
    [
      'the program',
      async () => {
        program.process.kill('SIGKILL');
        // Waits for the real end, so that two programs do not use one settings folder at once.
        await program.stopped;
        await startAll();
      },
    ],
  ])('the picker shows again after the end of %s, also in the middle of a show', async (_, end) => {
    await show();
    await seePicker();
    await end();
    await show();
    await seePicker();

    // This request may be cut off by the end that follows, so its failure is ignored. The next
    // show() must succeed. It is awaited last, so that nothing of it runs into the next case.
    const interrupted = show().catch(() => {});
    await end();
    await show();
    await seePicker();
    await interrupted;
  });
});
