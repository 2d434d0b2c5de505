import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import type { Rectangle } from '../../../common/geometry';
import type { ColorPickLayoutMetrics } from '../../../common/picker/windowRecords';
import { startPickers, type TestPicker } from '../testPickers';

const { system, device, open, end } = startPickers();
let picker: TestPicker;

afterEach(end);

const metrics = (contentHeight: number, more: Partial<ColorPickLayoutMetrics> = {}) => ({
  contentWidth: 220,
  contentHeight,
  layoutMode: 'work' as const,
  ...more,
});
const plan = (contentHeight: number, more?: Partial<ColorPickLayoutMetrics>) =>
  picker.page.request<Rectangle>('ColorPickWindowSetLayoutMetrics', metrics(contentHeight, more));
const apply = (bounds: Rectangle, options?: object) =>
  picker.page.request('ColorPickWindowApplyLayoutBounds', bounds, options);

describe('the layout of a window that follows the cursor', () => {
  beforeEach(async () => {
    picker = await open('temporary');
    system.displays.setCursor({ x: 400, y: 700 });
    await picker.show();
  });

  it('is applied only for the bounds that were planned last', async () => {
    const before = picker.window.getBounds();
    const planned = await plan(400);
    // It opened above the cursor, so its lower edge stays.
    expect(planned).toEqual({ x: 450, y: 250, width: 220, height: 400 });
    expect(picker.window.getBounds()).toEqual(before);

    await apply({ ...planned, height: 401 }, { immediate: true });
    expect(picker.window.getBounds()).toEqual(before);
    const newer = await plan(420);
    await apply(planned, { immediate: true });
    expect(picker.window.getBounds()).toEqual(before);
    await apply(newer, { immediate: true });
    expect(picker.window.getBounds()).toEqual(newer);
    expect(picker.window.state).toMatchObject({
      minSize: { width: 220, height: 420 },
      maxSize: { width: 220, height: 420 },
    });
  });

  it('grows with at most one change of bounds a frame, within a quarter of a second', async () => {
    const { window } = picker;
    const planned = await plan(600);
    const asked = () => window.boundsRequests.length;
    const before = asked();
    await apply(planned);
    for (let frame = 1; frame <= 14; frame++) {
      const last = asked();
      await system.clock.advance(1000 / 60);
      expect(asked() - last).toBeLessThanOrEqual(1);
    }
    await system.clock.advance(1000 / 60);
    expect(window.getBounds()).toEqual(planned);
    expect(asked() - before).toBeGreaterThan(8);
    const heights = window.boundsRequests.slice(before).map(({ height }) => height);
    expect(heights).toEqual([...heights].sort((a, b) => a - b));
    // Nobody takes the animation for a move by the user.
    await system.clock.advance(500);
    expect(picker.page.received('ColorPickWindowMovingChanged')).toEqual([]);
  });

  it('makes Windows read the drag regions anew, though not in the middle of an animation', async () => {
    const { window } = picker;
    const sizes: number[] = [];
    await system.clock.advance(50);
    const planned = await plan(500);
    await apply(planned);
    await system.clock.advance(250);
    expect(window.getBounds()).toEqual(planned);
    window.on('resize', () => sizes.push(window.boundsRequests.at(-2)?.width ?? 0));
    await system.clock.advance(150);
    expect(sizes).toEqual([221, 221]);
    expect(window.getBounds()).toEqual(planned);
    expect(window.getMaximumSize()).toEqual({ width: 220, height: 500 });
  });

  it('is applied although the drag regions are read anew while the page draws for it', async () => {
    await system.clock.advance(100);
    const planned = await plan(400);
    await system.clock.advance(50);
    await apply(planned, { immediate: true });
    expect(picker.window.getBounds()).toEqual(planned);
  });

  it('gives way to a newer one in the middle of its animation', async () => {
    await apply(await plan(600));
    await system.clock.advance(60);
    const newer = await plan(350);
    await apply(newer);
    await system.clock.advance(300);
    expect(picker.window.getBounds()).toEqual(newer);
    expect(picker.entry.cancelLayoutAnimation).toBeUndefined();
    expect(picker.entry.ownMoves.underWay).toBe(0);
  });

  it('is where the window is remembered when the user pins it in the middle of the animation', async () => {
    const planned = await plan(600);
    await apply(planned);
    await system.clock.advance(60);
    const options = { publishPinnedLocation: true };
    await picker.page.request('ColorPickWindowUpdateConfig', { isResident: true }, options);
    expect(device.noticesOf('color-pick/resident-move').at(-1)?.data).toMatchObject({
      locations: { 1: { relativeLoc: { x: planned.x, y: planned.y } } },
    });
  });

  it('puts the window back after editing, unless the user has moved it', async () => {
    const work = picker.window.getBounds();
    await apply(await plan(700, { layoutMode: 'edit' }), { immediate: true });
    expect(picker.window.getBounds()).toMatchObject({ y: 338, height: 700 });
    system.displays.setCursor({ x: 1500, y: 900 });
    await picker.page.request('ColorPickWindowSetPositionByMouse');
    expect(picker.window.getBounds().x).toBe(work.x);
    await apply(await plan(312), { immediate: true });
    expect(picker.window.getBounds()).toEqual(work);
  });
});

it('a window that was pinned for the time of an edit keeps its lower edge after that', async () => {
  picker = await open('temporary');
  system.displays.setCursor({ x: 400, y: 700 });
  await picker.show();
  await apply(await plan(400), { immediate: true });
  const work = picker.window.getBounds();
  const change = (contentHeight: number, layoutMode: 'work' | 'edit') =>
    picker.page.request('ColorPickWindowSetLayoutMetrics', metrics(contentHeight, { layoutMode }), {
      applyBounds: true,
    });
  const pin = { publishPinnedLocation: true };
  await change(518, 'edit');
  await picker.page.request('ColorPickWindowUpdateConfig', { isResident: true }, pin);
  await system.clock.advance(500);
  await picker.page.request('ColorPickWindowUpdateConfig', { isResident: false });
  await change(400, 'work');
  expect(picker.window.getBounds()).toEqual(work);
  expect(await plan(300)).toEqual({ ...work, y: work.y + 100, height: 300 });
});

it('a window that follows the cursor can be dragged again and again while it is being edited', async () => {
  picker = await open('temporary');
  await picker.show();
  await apply(await plan(500, { layoutMode: 'edit' }), { immediate: true });
  for (const x of [600, 900]) {
    await system.clock.advance(300);
    const drag = picker.window.grab();
    drag.moveTo({ x, y: 100 });
    await system.clock.advance(20);
    drag.drop();
    expect(picker.window.getBounds()).toMatchObject({ x, y: 100 });
  }
  await plan(312);
  expect(picker.window.isMovable()).toBe(false);
});

describe('a window that opens over the cursor', () => {
  it('puts the point there that its page names, as long as it follows the mouse', async () => {
    picker = await open('temporary');
    system.input.movePointer({ x: 900, y: 600 });
    await picker.show({ config: { tempModeConfig: { openDirection: 8 } } });
    expect(picker.window.getBounds()).toMatchObject({ x: 790, y: 444 });
    const center = { x: 100, y: 80 };
    await picker.page.request('ColorPickWindowSetPositionByMouse', center);
    expect(picker.window.getBounds()).toMatchObject({ x: 790, y: 444 });
    system.input.press();
    await picker.page.request('ColorPickWindowSetPositionByMouse', center);
    expect(picker.window.getBounds()).toMatchObject({ x: 800, y: 520 });
  });
});

describe('the layout of a resident window', () => {
  beforeEach(async () => {
    picker = await open('resident');
    await picker.show();
    await system.clock.advance(300);
  });

  it('begins in the middle of the primary display until the window is pinned', async () => {
    picker.window.setBounds({ x: 0, y: 0, width: 220, height: 312 });
    picker.entry.config = { ...picker.entry.config, residentX: 0, residentY: 0 };
    expect(await plan(400)).toEqual({ x: 850, y: 320, width: 220, height: 400 });
  });

  it('leaves a window on hold at the cursor', async () => {
    system.displays.setCursor({ x: 300, y: 900 });
    await picker.page.request('ColorPickWindowSetResidentMode', { isResident: false });
    expect(picker.window.getBounds()).toMatchObject({ x: 350, y: 538 });
    expect(await plan(400)).toMatchObject({ x: 350, height: 400 });
  });

  it('waits while the user drags the window, and is applied where it was dropped', async () => {
    const { window } = picker;
    const planned = await plan(400);
    const drag = window.grab();
    drag.moveTo({ x: 300, y: 200 });
    await system.clock.advance(20);
    const fromDrag = await plan(420);
    expect(fromDrag).toMatchObject({ x: 300, y: 200 });
    await apply(planned);
    await apply(fromDrag, { immediate: true });
    for (let x = 310; x <= 400; x += 10) {
      drag.moveTo({ x, y: 250 });
      await system.clock.advance(100);
      expect(window.getBounds()).toEqual({ x, y: 250, width: 220, height: 312 });
    }
    drag.drop();
    await system.clock.advance(1000);
    expect(window.getBounds()).toEqual({ x: 400, y: 250, width: 220, height: 420 });
  });

  it('has its full size from the beginning of a drag, though its animation was half-way', async () => {
    const { page, window } = picker;
    await apply(await plan(500));
    await system.clock.advance(60);
    const { x, y, height } = window.getBounds();
    expect(height).toBeLessThan(500);
    page.sendOneWay('ColorPickWindowStartMove');
    expect(window.getBounds()).toEqual({ x, y, width: 220, height: 500 });
  });

  it('is not lost when the user drags the window while its page draws', async () => {
    const { page, window } = picker;
    const dragTo = (y: number) =>
      page.sendOneWay('ColorPickWindowSetPosition', { x: 300, y, dragging: true });
    const planned = await plan(400);
    system.input.press();
    page.sendOneWay('ColorPickWindowStartMove');
    dragTo(500);
    await apply(planned);
    dragTo(600);
    await plan(420);
    dragTo(100);
    system.input.release();
    page.sendOneWay('ColorPickWindowFinishMove');
    await system.clock.advance(1000);
    expect(window.getBounds()).toEqual({ x: 300, y: 100, width: 220, height: 420 });
  });

  it('comes back from editing with its panel at the very edge of the screen, as before', async () => {
    const { page, window } = picker;
    const margin = { visibleContentHeight: 268, visibleContentOffsetY: 16 };
    const atWork = metrics(300, { ...margin, visibleContentAnchor: 'top' });
    const layOut = (wanted: ColorPickLayoutMetrics) =>
      page.request('ColorPickWindowSetLayoutMetrics', wanted, { applyBounds: true });
    await layOut(atWork);
    for (const y of [-16, 1040 - 300 + 16]) {
      page.sendOneWay('ColorPickWindowSetPosition', { x: 500, y });
      await layOut(metrics(700, { layoutMode: 'edit' }));
      expect(window.getBounds().y).toBe(y < 0 ? 0 : 1040 - 700);
      await layOut(atWork);
      expect(window.getBounds()).toEqual({ x: 500, y, width: 220, height: 300 });
    }
  });
});
