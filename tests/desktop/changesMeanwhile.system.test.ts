/*
 * Makes something change on a virtual screen just between a read and the use of its answer, and
 * checks that the watchers still end up with the new state. The painter's connection makes the
 * changes, while a second one, new for each test, does the reading. Each test wraps one call of
 * that reading connection, so that an answer comes late and is already out of date. Polling then
 * waits for the watcher to catch up.
 */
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
  // Back to a width that does not cover the display, so that the next test can see the window grow
  // again.
  afterEach(async () => {
    x11.close();
    await widenTo(1000);
  });
  afterAll(() => {
    painter?.leave();
    screen?.stop();
  });

  const coversDisplay = ({ width }: Size) => width === 1280;
  async function widenTo(width: number): Promise<void> {
    const { window, x11 } = painter;
    x11.client.ConfigureWindow(window, { width });
    // Waits until the server reports the new width, so callers go on only after the change.
    const readSize = () => answer<Size>(done => x11.client.GetGeometry(window, done));
    await expect.poll(readSize).toMatchObject({ width });
  }

  test.each([
    ['another program', false],
    ['the console', true],
  ])('%s grows to fill the screen', async (_name, isOurs) => {
    const { window } = painter;
    const { client } = x11;
    // As for every window of ours
    const eventMask = x11Package.eventMask.StructureNotify;
    if (isOurs) client.ChangeWindowAttributes(window, { eventMask });

    let growth: Promise<void> | undefined;
    const readGeometry = client.GetGeometry.bind(client);
    // Holds each answer back until the window has grown, so the first one still tells the old
    // width, though 1280 is true by then. Growing is started only once, and through the painter's
    // connection, which is not wrapped.
    client.GetGeometry = (id, done) =>
      readGeometry(id, (error, size) => {
        growth ??= widenTo(1280);
        void growth.then(() => done(error, size));
        return true;
      });
    const program = watchFullScreenProgram(x11, () => isOurs, coversDisplay);
    await expect.poll(program.window).toBe(window);
    await widenTo(1000);
    await expect.poll(program.window).toBe(undefined);
  });

  test('the focus has gone from a dialog to a program, which then grows', async () => {
    const { client, root, atom } = painter.x11;
    const dialog = client.AllocID();
    client.CreateWindow(dialog, root, 0, 0, 100, 100, 0, 0, 0, 0, {});
    const focus = (id: number) =>
      client.ChangeProperty(0, root, atom('_NET_ACTIVE_WINDOW'), atom('WINDOW'), 32, [id]);

    const read: string[] = [];
    let findOwner = () => {};
    const ownerFound = new Promise<void>(resolve => {
      findOwner = resolve;
    });
    // Records each read, then keeps those of the dialog waiting until `findOwner` is called. So
    // the lookup for the dialog ends after the program has got the focus, and its late result must
    // not win.
    const getNumbers: X11['getNumbers'] = async (id, name) => {
      const numbers = await x11.getNumbers(id, name);
      read.push(`${name} of ${id}`);
      if (id === dialog) await ownerFound;
      return numbers;
    };
    const program = watchFullScreenProgram({ ...x11, getNumbers }, () => false, coversDisplay);
    focus(dialog);
    await expect.poll(() => read).toContain(`WM_TRANSIENT_FOR of ${dialog}`);
    // Forgets the earlier reads, so that none of them can satisfy the next poll.
    read.length = 0;
    focus(painter.window);
    await expect.poll(() => read).toContain(`_NET_WM_STATE of ${painter.window}`);
    findOwner();
    await widenTo(1280);
    await expect.poll(program.window).toBe(painter.window);
  });

  test('the screen gets another scale', async () => {
    const { client, root, atom, getProperty } = painter.x11;
    const settings = atom('RESOURCE_MANAGER');
    const displays = await watchDisplays({
      ...x11,
      // Only an empty answer sets off the change. The old answer is returned all the same, so
      // without another read the new scale would be missed; 144 dpi against the usual 96 gives
      // 1.5.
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
