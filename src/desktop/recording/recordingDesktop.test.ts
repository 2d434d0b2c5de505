import { describe, expect, it, vi } from 'vitest';
import { createRecordingDesktop } from './createRecordingDesktop';

const left = { bounds: { x: 0, y: 0, width: 1920, height: 1080 } };
const right = { bounds: { x: 1920, y: 0, width: 1280, height: 800 }, scaleFactor: 1.5 };

describe('the virtual clock', () => {
  it('runs timers in order and lets promises settle between them', async () => {
    const { clock } = createRecordingDesktop();
    const seen: string[] = [];
    const start = clock.monotonic();
    const note = (what: string) => seen.push(`${what} ${clock.monotonic() - start}`);

    clock.setTimeout(() => note('late'), 30);
    clock.setTimeout(async () => {
      note('early');
      await null;
      await null;
      clock.setTimeout(() => note('set by a promise'), 5);
    }, 10);
    const ticks = clock.setInterval(() => note('tick'), 12);
    clock.nextTurn(() => note('next turn'));
    await clock.advance(30);

    expect(seen).toEqual([
      'next turn 0',
      'early 10',
      'tick 12',
      'set by a promise 15',
      'tick 24',
      'late 30',
    ]);
    clock.clearInterval(ticks);
    await clock.advance(100);
    expect(seen).toHaveLength(6);
  });
});

describe('windows', () => {
  it('report a drag late, when the window already stands elsewhere', async () => {
    const system = createRecordingDesktop();
    system.input.startHook();
    const window = system.windows.create({ x: 100, y: 100, width: 200, height: 300 });
    const seen: unknown[] = [];
    window.on('willMove', ({ x }) => seen.push(`will move to ${x}`));
    window.on('move', () => seen.push(`moved, now at ${window.getBounds().x}`));
    window.on('moveEnded', () => seen.push('ended'));
    system.input.on('mouseRelease', () => seen.push('released'));

    const drag = window.grab();
    drag.moveTo({ x: 150, y: 100 });
    drag.moveTo({ x: 170, y: 100 });
    drag.drop();
    expect(seen).toEqual(['released']);

    await system.clock.advance(10);
    expect(seen.slice(1)).toEqual([
      'will move to 150',
      'moved, now at 170',
      'will move to 170',
      'moved, now at 170',
      'ended',
    ]);
  });

  it('come out on whole device pixels on Windows, within their size limits', () => {
    const bounds = { x: 2021, y: 10, width: 201, height: 300 };
    const onWindows = createRecordingDesktop({ os: 'win32', displays: [left, right] });
    const window = onWindows.windows.create({ width: 100, height: 100 });
    window.setBounds(bounds);
    expect(window.getBounds()).toEqual({ x: 2020, y: 10, width: 202, height: 300 });
    window.setMaximumSize({ width: 200, height: 200 });
    window.setBounds({ ...bounds, x: 2020 });
    expect(window.getBounds()).toEqual({ x: 2020, y: 10, width: 200, height: 200 });

    const onMac = createRecordingDesktop({ os: 'darwin', displays: [left, right] });
    const other = onMac.windows.create({ width: 100, height: 100 });
    other.setBounds(bounds);
    expect(other.getBounds()).toEqual(bounds);
  });

  it('are brought back by the window system after their display is gone, if visible', async () => {
    const system = createRecordingDesktop({ displays: [left, right] });
    const place = { x: 2500, y: 300, width: 200, height: 300 };
    const visible = system.windows.create(place);
    const hidden = system.windows.create({ ...place, show: false });
    const removed = vi.fn(() => visible.getBounds().x);
    system.displays.on('removed', removed);

    system.displays.remove(2);
    expect(system.displays.matching(place).id).toBe(1);
    await system.clock.advance(50);
    expect(removed).toHaveReturnedWith(2500);
    await system.clock.advance(50);
    expect(visible.getBounds()).toEqual({ ...place, x: 1720 });
    expect(hidden.getBounds()).toEqual(place);
  });

  it('close late, after telling so, and take their children along', async () => {
    const system = createRecordingDesktop();
    const parent = system.windows.create({ width: 100, height: 100 });
    const child = system.windows.create({ width: 100, height: 100 });
    child.setParent(parent);
    const seen: string[] = [];
    parent.on('closing', () => seen.push(`closing, page gone: ${parent.page.isDestroyed()}`));
    parent.on('closed', () => seen.push(`closed, page gone: ${parent.page.isDestroyed()}`));
    child.on('closed', () => seen.push('child closed'));

    parent.close();
    expect(parent.isDestroyed()).toBe(false);
    await system.clock.advance(20);
    expect(seen).toEqual(['closing, page gone: false', 'closed, page gone: true', 'child closed']);
    expect(() => parent.getBounds()).toThrow('destroyed');
  });
});

describe('displays on Windows', () => {
  it.each([
    [
      { x: 300, y: 200 },
      { x: 300, y: 200 },
    ],
    [
      { x: 2120, y: 100 },
      { x: 2220, y: 150 },
    ],
  ])('translate %j to the device pixels %j and back', (logical, physical) => {
    const { displays } = createRecordingDesktop({ displays: [left, right] });
    expect(displays.logicalToPhysical(logical)).toEqual(physical);
    expect(displays.physicalToLogical(physical)).toEqual(logical);
  });
});

describe('pages', () => {
  it('hear nothing before they have loaded', async () => {
    const system = createRecordingDesktop();
    const { page } = system.windows.create({ width: 100, height: 100 });
    page.on('loaded', () => page.send('Greeting', 'after loading'));
    page.load({ page: 'picker' });
    page.send('Greeting', 'too early');
    expect(await page.next('Greeting')).toEqual(['after loading']);
    expect(page.received('Greeting')).toHaveLength(1);
  });

  it('open only the windows that are allowed', async () => {
    const system = createRecordingDesktop();
    const { page } = system.windows.create({ width: 100, height: 100 });
    const opened = vi.fn();
    page.on('windowOpened', opened);
    page.setWindowOpenHandler(({ frameName }) =>
      frameName === 'menu' ? { width: 50, height: 60, show: false } : undefined,
    );
    expect(page.openWindow('other', { page: 'portal' })).toBeUndefined();
    const menu = page.openWindow('menu', { page: 'portal' });
    await system.clock.advance(20);
    expect(opened.mock.calls).toEqual([[menu, 'menu']]);
  });
});
