import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import type { PenEvent } from '../../../desktop/nativeModule';
import { hideManagedColorPickWindow } from '../life/hideWindow';
import {
  preferUncommittedDragPosition,
  resolveDragSamplePosition,
  shouldIgnoreStaleDragSample,
} from '../moves/dragSample';
import { beginProgrammaticWindowMove, endProgrammaticWindowMove } from '../moves/ownMoves';
import { startPickers, type TestPicker } from '../testPickers';

const penEvents: Partial<PenEvent>[] = [];
let penTipDown = false;
const windows = startPickers({
  os: 'win32',
  nativeModule: {
    beginWindowPenCapture: () => true,
    isLegacyPenTipDown: () => penTipDown,
    drainWindowsInkPenEvents: () => penEvents.splice(0) as PenEvent[],
  },
});
const { system, device, open, end } = windows;
let picker: TestPicker;

const movingNotices = () => picker.page.received('ColorPickWindowMovingChanged');
const pinnedPlace = () => {
  const { residentX: x, residentY: y } = picker.entry.config;
  return { x, y };
};

it('a pinned window comes back where it vanished from the hand of the user', async () => {
  picker = await open('temporary');
  const showPinned = () => picker.show({ config: { tempModeConfig: { isResident: true } } });
  await showPinned();
  await system.clock.advance(300);
  const drag = picker.window.grab();
  for (const x of [900, 700, 500]) {
    drag.moveTo({ x, y: 300 });
    await system.clock.advance(20);
  }
  hideManagedColorPickWindow(device.deviceId, picker.windowId);
  await system.clock.advance(300);
  await showPinned();
  expect(picker.window.getBounds()).toMatchObject({ x: 500, y: 300 });
  drag.drop();
  await end();
});

describe('a resident window', () => {
  beforeEach(async () => {
    picker = await open('resident');
    await picker.show();
    await system.clock.advance(300);
  });
  afterEach(end);

  it('glides back into view where the user drops it, is pinned there, and says so once', async () => {
    const { window } = picker;
    const drag = window.grab();
    picker.page.sendOneWay('ColorPickWindowStartMove');
    expect(movingNotices()).toEqual([]);
    for (let x = 900; x <= 1800; x += 100) {
      drag.moveTo({ x, y: 400 });
      await system.clock.advance(20);
    }
    expect(movingNotices().map(([moving]) => moving)).toEqual([true]);
    drag.drop();
    await system.clock.advance(100);
    expect(window.getBounds().x).toBeGreaterThan(1700);
    expect(movingNotices()).toHaveLength(1);
    await system.clock.advance(300);
    const settled = { x: 1700, y: 400, width: 220, height: 312 };
    expect(window.getBounds()).toEqual(settled);
    expect(movingNotices().at(-1)).toEqual([false, settled, true]);
    expect(pinnedPlace()).toEqual({ x: 1700, y: 400 });

    await system.clock.advance(1000);
    const [notice, ...more] = device.noticesOf('color-pick/resident-move');
    expect(notice?.data).toMatchObject({
      locations: { 1: { monitorCount: 1, relativeLoc: { x: 1700, y: 400 } } },
    });
    expect(more).toEqual([]);
  });

  it('is pinned where the user lets go in full motion, though the last steps are reported later', async () => {
    const metrics = { contentWidth: 220, contentHeight: 312, layoutMode: 'work' };
    await picker.page.request('ColorPickWindowSetLayoutMetrics', metrics);
    const drag = picker.window.grab();
    drag.moveTo({ x: 900, y: 500 });
    await system.clock.advance(20);
    for (const x of [700, 500, 300]) {
      drag.moveTo({ x, y: 300 });
      await system.clock.advance(2);
    }
    drag.drop();
    await system.clock.advance(1000);
    expect(pinnedPlace()).toEqual({ x: 300, y: 300 });
    expect(device.noticesOf('color-pick/resident-move').at(-1)?.data).toMatchObject({
      locations: { 1: { relativeLoc: { x: 300, y: 300 } } },
    });
  });

  it.each(['drags', 'has dropped'])(
    'is pinned although the page tells of the press when the user %s it',
    async when => {
      const { page, window } = picker;
      const drag = window.grab();
      drag.moveTo({ x: 900, y: 300 });
      await system.clock.advance(20);
      if (when === 'has dropped') {
        drag.drop();
        await system.clock.advance(20);
      }
      page.sendOneWay('ColorPickWindowStartMove');
      drag.drop();
      page.sendOneWay('ColorPickWindowFinishMove');
      await system.clock.advance(1000);
      expect(pinnedPlace()).toEqual({ x: 900, y: 300 });
      expect(device.noticesOf('color-pick/resident-move')).toHaveLength(1);
    },
  );

  it('dragged away, and later back to where the system had put it, is pinned there', async () => {
    const { x, y } = picker.window.getBounds();
    for (const place of [
      { x: 300, y: 300 },
      { x: x + 1, y },
    ]) {
      const drag = picker.window.grab();
      drag.moveTo({ x: 500, y: 500 });
      await system.clock.advance(20);
      drag.moveTo(place);
      await system.clock.advance(20);
      drag.drop();
      await system.clock.advance(1000);
      expect(pinnedPlace()).toEqual(place);
      expect(device.noticesOf('color-pick/resident-move').at(-1)?.data).toMatchObject({
        locations: { 1: { relativeLoc: place } },
      });
    }
  });

  // Near the bottom, a higher one does not fit, and has to find another place.
  it.each([
    { y: 300, place: 300, before: 312, after: 450, options: { applyBounds: true } },
    { y: 300, place: 300, before: 312, after: 450 },
    { y: 760, place: 590, before: 312, after: 450 },
    { y: 700, place: 700, before: 600, after: 312 },
  ])(
    'dropped at $y, is pinned at $place, though its height changes in the hand from $before to $after',
    async ({ y, place, before, after, options }) => {
      const { page, window } = picker;
      const lay = async (contentHeight: number) => {
        const metrics = { contentWidth: 220, contentHeight, layoutMode: 'work' };
        const planned = await page.request('ColorPickWindowSetLayoutMetrics', metrics, options);
        await page.request('ColorPickWindowApplyLayoutBounds', planned, { immediate: true });
      };
      await lay(before);
      await system.clock.advance(1000);
      const drag = window.grab();
      page.sendOneWay('ColorPickWindowStartMove');
      for (const x of [700, 800]) {
        drag.moveTo({ x, y });
        await system.clock.advance(20);
      }
      await system.clock.advance(300);
      await lay(after);
      await system.clock.advance(150);
      // No hand rests quite still.
      drag.moveTo({ ...window.getBounds(), x: 801 });
      await system.clock.advance(500);
      drag.drop();
      page.sendOneWay('ColorPickWindowFinishMove');
      await system.clock.advance(1000);
      expect(window.getBounds()).toEqual({ x: 801, y: place, width: 220, height: after });
      expect(pinnedPlace().y).toBe(place);
      expect(pinnedPlace().x).toBeOneOf([800, 801]);
      expect(device.noticesOf('color-pick/resident-move').at(-1)?.data).toMatchObject({
        locations: { 1: { relativeLoc: pinnedPlace() } },
      });
    },
  );

  it('keeps the place where it was dropped when a layout ends its glide into view', async () => {
    const { page, window } = picker;
    const drag = window.grab();
    drag.moveTo({ x: 1800, y: 400 });
    await system.clock.advance(20);
    drag.drop();
    await system.clock.advance(60);
    const metrics = { contentWidth: 220, contentHeight: 400, layoutMode: 'work' };
    const planned = await page.request('ColorPickWindowSetLayoutMetrics', metrics);
    await page.request('ColorPickWindowApplyLayoutBounds', planned);
    await system.clock.advance(1000);
    expect(window.getBounds()).toEqual({ x: 1700, y: 400, width: 220, height: 400 });
    expect(device.noticesOf('color-pick/resident-move')).toHaveLength(1);
  });

  it('pushed against the edge where it stood, is remembered there and not beyond', async () => {
    picker.page.sendOneWay('ColorPickWindowSetPosition', { x: 1700, y: 400 });
    await system.clock.advance(300);
    const drag = picker.window.grab();
    for (const x of [1750, 1800]) {
      drag.moveTo({ x, y: 400 });
      await system.clock.advance(20);
    }
    drag.drop();
    await system.clock.advance(1000);
    await picker.page.request('ColorPickWindowSetResidentMode', { isResident: false });
    expect(device.noticesOf('color-pick/resident-move').at(-1)?.data).toMatchObject({
      locations: { 1: { relativeLoc: { x: 1700, y: 400 } } },
    });
  });

  it('dropped in the very corner of the screen is found there again', async () => {
    const drag = picker.window.grab();
    for (const step of [5, 0]) {
      drag.moveTo({ x: step, y: step });
      await system.clock.advance(20);
    }
    drag.drop();
    await system.clock.advance(1000);
    const { locations } = picker.entry.config;
    hideManagedColorPickWindow(device.deviceId, picker.windowId);
    await picker.show({ config: { residentModeConfig: { locations } } });
    const { x, y } = picker.window.getBounds();
    expect([x <= 1, y]).toEqual([true, 0]);
  });

  it('dropped at an edge stays there when its height changes', async () => {
    for (const x of [0, 1700]) {
      const drag = picker.window.grab();
      drag.moveTo({ x, y: 400 });
      await system.clock.advance(20);
      drag.drop();
      await system.clock.advance(1000);
      const metrics = { contentWidth: 220, contentHeight: 400, layoutMode: 'work' };
      const planned = await picker.page.request('ColorPickWindowSetLayoutMetrics', metrics);
      expect(planned).toEqual({ x, y: 400, width: 220, height: 400 });
    }
  });

  it('is not taken for dragged when the system moves it', async () => {
    picker.page.sendOneWay('ColorPickWindowSetPosition', { x: 200, y: 200 });
    await system.clock.advance(1000);
    expect(picker.window.getBounds()).toMatchObject({ x: 200, y: 200 });
    expect(movingNotices()).toEqual([]);
    expect(device.notices).toEqual([]);
  });

  it('stays in the hand of the user, whatever else wants to move it', async () => {
    const drag = picker.window.grab();
    drag.moveTo({ x: 300, y: 300 });
    await system.clock.advance(20);
    picker.page.sendOneWay('ColorPickWindowSetPosition', { x: 10, y: 10 });
    await picker.show({ config: { residentModeConfig: { panelSize: 2 } } });
    expect(picker.window.getBounds()).toMatchObject({ x: 300, y: 300 });
  });

  it('forgets its size in a drag that a hide has cut short', async () => {
    const { page, window, windowId } = picker;
    const drag = () => {
      system.input.press();
      page.sendOneWay('ColorPickWindowStartMove');
      page.sendOneWay('ColorPickWindowSetPosition', { x: 300, y: 300, dragging: true });
    };
    drag();
    hideManagedColorPickWindow(device.deviceId, windowId);
    await system.clock.advance(300);
    system.input.release();
    await picker.show();
    const metrics = { contentWidth: 220, contentHeight: 400, layoutMode: 'work' };
    await page.request('ColorPickWindowSetLayoutMetrics', metrics, { applyBounds: true });
    drag();
    expect(window.getBounds()).toEqual({ x: 300, y: 300, width: 220, height: 400 });
  });

  it('takes a layout although the end of a drag was never reported', async () => {
    const { page, window } = picker;
    page.sendOneWay('ColorPickWindowStartMove');
    const metrics = { contentWidth: 220, contentHeight: 400, layoutMode: 'work' };
    const planned = await page.request('ColorPickWindowSetLayoutMetrics', metrics);
    await page.request('ColorPickWindowApplyLayoutBounds', planned, { immediate: true });
    expect(window.getBounds().height).toBe(312);
    await system.clock.advance(300);
    expect(window.getBounds()).toEqual(planned);
    await system.clock.advance(100);
    expect(movingNotices().at(-1)?.[0]).toBe(false);
  });

  it('follows a pen until the pen lets go, not when the page thinks so', async () => {
    const { page, window } = picker;
    const start = window.getBounds();
    penTipDown = true;
    expect(page.sendSync('ColorPickWindowBeginBandedPenDrag')).toBe(true);
    const move = { eventType: 'move', pointerId: 1 } as const;
    penEvents.push({ ...move, x: 900, y: 500 }, { ...move, x: 850, y: 450 });
    await system.clock.advance(10);
    expect(window.getBounds()).toMatchObject({ x: start.x - 50, y: start.y - 50 });

    page.sendOneWay('ColorPickWindowFinishMove');
    page.sendOneWay('ColorPickWindowSetPosition', { x: 0, y: 0, dragging: true });
    penEvents.push({ ...move, x: 800, y: 400 });
    await system.clock.advance(10);
    expect(window.getBounds()).toMatchObject({ x: start.x - 100, y: start.y - 100 });

    penTipDown = false;
    penEvents.push({ eventType: 'up', pointerId: 1, x: 800, y: 400 });
    await system.clock.advance(500);
    expect(pinnedPlace()).toEqual({ x: start.x - 100, y: start.y - 100 });
    expect(device.noticesOf('color-pick/resident-move')).toHaveLength(1);
  });

  it('counts moves as the system’s own until 120 ms after the outermost one', async () => {
    const { entry, window } = picker;
    beginProgrammaticWindowMove(entry);
    beginProgrammaticWindowMove(entry);
    endProgrammaticWindowMove(entry);
    await system.clock.advance(500);
    const drag = window.grab();
    drag.moveTo({ x: 500, y: 500 });
    await system.clock.advance(20);
    endProgrammaticWindowMove(entry);
    drag.moveTo({ x: 510, y: 500 });
    await system.clock.advance(119);
    expect(movingNotices()).toEqual([]);
    drag.moveTo({ x: 520, y: 500 });
    await system.clock.advance(20);
    expect(movingNotices().map(([moving]) => moving)).toEqual([true]);
  });
});

describe('the last real step of a drag', () => {
  const origin = { x: 10, y: 10 };
  const sample = { x: 50, y: 60 };
  const elsewhere = { x: 90, y: 90 };

  it.each([
    ['the window is reported back at its origin', { live: origin }, sample, sample],
    ['the window has moved on', { live: elsewhere }, elsewhere, undefined],
    ['the drag goes on', { live: elsewhere, nativeWindowDragActive: true }, sample, sample],
    ['there was no pinned place', { live: origin, dragOrigin: undefined }, origin, undefined],
    ['there was no step', { live: origin, dragSample: undefined }, origin, undefined],
  ])('when %s', (_when, report, position, uncommitted) => {
    const complete = {
      dragSample: sample,
      dragOrigin: origin,
      nativeWindowDragActive: false,
      ...report,
    };
    expect(resolveDragSamplePosition(complete)).toEqual(position);
    expect(preferUncommittedDragPosition(complete)).toEqual(uncommitted);
  });

  it('is not replaced by a late report of the origin', () => {
    expect(shouldIgnoreStaleDragSample(origin, sample, origin)).toBe(true);
    expect(shouldIgnoreStaleDragSample(origin, origin, origin)).toBe(false);
    expect(shouldIgnoreStaleDragSample(elsewhere, sample, origin)).toBe(false);
  });
});
