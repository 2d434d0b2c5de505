/*
 * Checks the message path between a page and this process end to end: scripts evaluated in a real
 * page call `desktopTransport`, handlers registered on the hub answer, and the result returns
 * through `run`. One desktop, started before the test and ended after it, serves the file.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startTestDesktop, type TestDesktop } from './startTestDesktop';

let desktop: TestDesktop;

beforeAll(async () => {
  // createChromiumDesktop reads DISPLAY once, when it is called, so this has to come before the
  // start.
  delete process.env.DISPLAY;
  desktop = await startTestDesktop();
}, 30_000);

afterAll(() => desktop.end());

test('a page asks, tells and hears, with bytes and missing arguments', async () => {
  const { page } = await desktop.openPicker();
  desktop.messages.onRequest('Echo', async (sender, ...args) => ({ sender: sender.id, args }));
  desktop.messages.onRequest('Fail', () => {
    throw new Error('no such colour');
  });
  desktop.messages.onSync('EchoSync', (_sender, ...args) => args);

  // `toEqual` takes an undefined property for a missing one, so `b` may be dropped on the way, but
  // the undefined in the array has to keep its place.
  const echo = `const args = [1, undefined, { a: 'ü', b: undefined, bytes: new Uint8Array([0, 200, 255]) }];`;
  const bytes = new Uint8Array([0, 200, 255]);
  expect(await desktop.run(page, `${echo} desktopTransport.request('Echo', args)`)).toEqual({
    sender: page.id,
    args: [1, undefined, { a: 'ü', bytes }],
  });
  expect(await desktop.run(page, `${echo} desktopTransport.sendSync('EchoSync', args)`)).toEqual([
    1,
    undefined,
    { a: 'ü', bytes },
  ]);
  await expect(desktop.run(page, `desktopTransport.request('Fail', [])`)).rejects.toThrow(
    'no such colour',
  );
  await expect(desktop.run(page, `desktopTransport.request('Nobody', [])`)).rejects.toThrow(
    'Nothing handles Nobody',
  );
});
