import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test } from 'vitest';
import x11Package from 'x11';
import type { Size } from '../../src/common/geometry';
import { createWindowManagerWait } from '../../src/desktop/chromium/x11/awaitWindowManager';
import { answer, connectX11, type X11 } from '../../src/desktop/chromium/x11/connectX11';
import { watchFullScreenProgram } from '../../src/desktop/chromium/x11/fullScreenProgram';
import { watchDisplays } from '../../src/desktop/chromium/x11/x11Displays';
import { type Painter, startPainting } from './startPainting';
import { canStartXvfb, startXvfb, type VirtualScreen } from './startXvfb';

describe.skipIf(!canStartXvfb())('what changes while it is being read is noticed:', () => {
  let screen: VirtualScreen;
  let painter: Painter;
  /** Of the program that reads. */
  let x11: X11;

  beforeAll(async () => {
    screen = await startXvfb();
    painter = await startPainting(screen.name);
    // A window manager that is still starting would have everything read again.
    await createWindowManagerWait(painter.x11)();
  });
  beforeEach(async () => {
    x11 = await connectX11(screen.name);
  });
  afterEach(() => x11.close());
  afterAll(() => {
    painter?.leave();
    screen?.stop();
  });

  test.each([
    ['another program', false],
    ['the console', true],
  ])('%s grows to fill the screen', async (_name, isOurs) => {
    const { window } = painter;
    const { client } = x11;
    // As for every window of ours
    const eventMask = x11Package.eventMask.StructureNotify;
    if (isOurs) client.ChangeWindowAttributes(window, { eventMask });

    async function widenTo(width: number): Promise<void> {
      const { client } = painter.x11;
      client.ConfigureWindow(window, { width });
      const readSize = () => answer<Size>(done => client.GetGeometry(window, done));
      await expect.poll(readSize).toMatchObject({ width });
    }
    let growth: Promise<void> | undefined;
    const readGeometry = client.GetGeometry.bind(client);
    client.GetGeometry = (id, done) =>
      readGeometry(id, (error, size) => {
        growth ??= widenTo(1280);
        void growth.then(() => done(error, size));
        return true;
      });
    const coversDisplay = ({ width }: Size) => width === 1280;
    const program = watchFullScreenProgram(x11, () => isOurs, coversDisplay);
    await expect.poll(program.window).toBe(window);
    await widenTo(1000);
    await expect.poll(program.window).toBe(undefined);
  });

  test('the screen gets another scale', async () => {
    const { client, root, atom, getProperty } = painter.x11;
    const settings = atom('RESOURCE_MANAGER');
    const displays = await watchDisplays({
      ...x11,
      async getProperty(id, name) {
        const before = await x11.getProperty(id, name);
        if (name !== settings || before?.data.length) return before;
        const { STRING = 0 } = client.atoms;
        client.ChangeProperty(0, root, settings, STRING, 8, 'Xft.dpi: 144');
        // By the answer, it has changed.
        await getProperty(root, settings);
        return before;
      },
    });
    await expect.poll(() => displays.primary().scaleFactor).toBe(1.5);
  });
});
