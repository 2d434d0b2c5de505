import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import type {
  ColorPickUserResizeGeometry,
  ColorPickUserResizeRequest,
} from '../../../common/picker/windowRecords';
import { colorPickResidentMoveType } from '../../../common/protocol/deviceServiceTexts';
import type { PenEvent } from '../../../desktop/nativeModule';
import { hideManagedColorPickWindow } from '../life/hideWindow';
import { pressPanelEdge, startPickers, type TestPicker } from '../testPickers';

const penEvents: Partial<PenEvent>[] = [];
const { system, device, open, end } = startPickers({
  os: 'win32',
  nativeModule: {
    beginWindowPenCapture: () => true,
    drainWindowsInkPenEvents: () => penEvents.splice(0) as PenEvent[],
  },
});
let picker: TestPicker;

const START = { x: 500, y: 300, width: 220, height: 300 };

beforeEach(async () => {
  picker = await open('resident');
  await picker.show();
  await layOut(START.height);
  picker.page.sendOneWay('ColorPickWindowSetPosition', START);
  await system.clock.advance(300);
  expect(picker.window.getBounds()).toEqual(START);
});
afterEach(end);

async function layOut(contentHeight: number): Promise<void> {
  const metrics = { contentWidth: 220, contentHeight, layoutMode: 'work' };
  const bounds = await picker.page.request('ColorPickWindowSetLayoutMetrics', metrics);
  await picker.page.request('ColorPickWindowApplyLayoutBounds', bounds, { immediate: true });
}

function begin(request: Partial<ColorPickUserResizeRequest> = {}, movedBy = 0) {
  const { pointerScreenY = 600 } = request;
  system.displays.setCursor({ x: 600, y: pointerScreenY + movedBy });
  return pressPanelEdge(picker, { ...request, pointerScreenY });
}

const lastTick = () =>
  picker.page.received<[ColorPickUserResizeGeometry]>('ColorPickWindowUserResizeTick').at(-1)?.[0];
const ends = () => picker.page.received('ColorPickWindowUserResizeEnded').map(([sent]) => sent);

/** The page hides its panel when it is asked to. */
async function letCollapse(): Promise<void> {
  await system.clock.advance(70);
  const [token] = picker.page.received('ColorPickWindowUserResizeCollapsePrepare').at(-1) ?? [];
  if (token) picker.page.sendOneWay('ColorPickWindowUserResizeCollapseReady', token);
  await system.clock.advance(300);
}

describe('a resize by the user', () => {
  it('leaves the native window alone while the edge is dragged', async () => {
    expect(begin()).toEqual({
      windowY: 300,
      visibleWindowHeight: 300,
      physicalWindowY: 300,
      panelOffsetTop: 0,
      carrierExpandPending: false,
    });
    const carrier = { ...START, height: 780 };
    expect(picker.window.getBounds()).toEqual(carrier);
    const requests = picker.window.boundsRequests.length;
    for (const y of [610, 610.3, 640]) system.input.movePointer({ x: 600, y });
    expect(picker.page.received('ColorPickWindowUserResizeTick')).toHaveLength(2);
    await system.clock.advance(500);
    expect(picker.window.boundsRequests).toHaveLength(requests);

    system.input.release();
    await letCollapse();
    expect(picker.window.getBounds()).toEqual({ ...START, height: 340 });
    expect(ends()).toEqual([{ tabId: 'wheel', panelHeight: 320 }]);
    expect(picker.window.getMinimumSize()).toEqual({ width: 220, height: 340 });
  });

  it.each([
    { name: 'a click', to: 605, height: 305, sent: { tabId: 'wheel' } },
    { name: 'nearly natural', to: 660, height: 400, sent: { tabId: 'wheel', panelHeight: -1 } },
    { name: 'just below that', to: 659, height: 359, sent: { tabId: 'wheel', panelHeight: 339 } },
    { name: 'too low', to: 100, height: 200, sent: { tabId: 'wheel', panelHeight: 180 } },
  ])('ends at a height that fits: $name', async ({ to, height, sent }) => {
    begin();
    system.input.movePointer({ x: 600, y: to });
    system.input.release();
    await system.clock.advance(250);
    await letCollapse();
    expect(picker.window.getBounds()).toEqual({ ...START, height });
    expect(ends()).toEqual([sent]);
  });

  it('begins where the pointer has got to since the press', () => {
    expect(begin({}, 40)).toMatchObject({ windowY: 300, visibleWindowHeight: 340 });
  });

  it('ends where the page saw the release, though the last moves are still on their way', async () => {
    begin();
    picker.page.sendOneWay('ColorPickWindowUserResizeEnd', 640);
    system.input.movePointer({ x: 600, y: 640 });
    system.input.release();
    await letCollapse();
    expect(ends()).toEqual([{ tabId: 'wheel', panelHeight: 320 }]);
  });

  it.each([
    { edge: 'top', y: 0, pointerScreenY: 0 },
    { edge: 'bottom', y: 740, pointerScreenY: 1040 },
  ] as const)(
    'by a click on the $edge edge, at that end of the screen, changes nothing',
    async click => {
      const { edge, y, pointerScreenY } = click;
      picker.page.sendOneWay('ColorPickWindowSetPosition', { x: START.x, y });
      await system.clock.advance(300);
      begin({ edge, pointerScreenY });
      system.input.movePointer({ x: 600, y: pointerScreenY });
      system.input.release();
      await letCollapse();
      expect(picker.window.getBounds()).toEqual({ ...START, y });
    },
  );

  it('at the top edge asks the page before it stretches and before it collapses', async () => {
    expect(begin({ edge: 'top', pointerScreenY: 300 })?.carrierExpandPending).toBe(true);
    expect(picker.page.sendSync('ColorPickWindowUserResizeExpandCarrier')).toMatchObject({
      physicalWindowY: 0,
      panelOffsetTop: 300,
    });
    expect(picker.page.sendSync('ColorPickWindowUserResizeExpandCarrier')).toBeNull();
    system.input.movePointer({ x: 600, y: 270 });
    expect(lastTick()).toMatchObject({ windowY: 270, panelOffsetTop: 270 });

    system.input.release();
    await system.clock.advance(70);
    const [token] = await picker.page.next<[number]>('ColorPickWindowUserResizeCollapsePrepare');
    picker.page.sendOneWay('ColorPickWindowUserResizeCollapseReady', token - 1);
    expect(picker.window.getBounds().y).toBe(0);
    picker.page.sendOneWay('ColorPickWindowUserResizeCollapseReady', token);
    expect(picker.window.getBounds()).toEqual({ ...START, y: 270, height: 330 });

    // The picker is pinned, and the device service brings it back there.
    await system.clock.advance(300);
    const [notice] = device.noticesOf(colorPickResidentMoveType).slice(-1);
    expect(notice?.data.locations).toMatchObject({ 1: { relativeLoc: { x: 500, y: 270 } } });
  });

  it('begun while the last one still fades starts from the panel, not from its carrier', async () => {
    begin();
    system.input.movePointer({ x: 600, y: 640 });
    system.input.release();
    await system.clock.advance(16);
    expect(picker.window.getBounds().height).toBe(780);
    expect(begin({ pointerScreenY: 640 })).toMatchObject({
      windowY: 300,
      visibleWindowHeight: 340,
    });
    // The page would take the end of the last one for the end of this one.
    expect(ends()).toEqual([]);
    system.input.release();
    await letCollapse();
    expect(ends()).toEqual([{ tabId: 'wheel', panelHeight: 320 }, { tabId: 'wheel' }]);
  });

  it('is not disturbed by a drag whose end was never reported', async () => {
    picker.page.sendOneWay('ColorPickWindowStartMove');
    begin();
    system.input.movePointer({ x: 600, y: 640 });
    system.input.release();
    await letCollapse();
    expect(picker.window.getBounds()).toEqual({ ...START, height: 340 });
  });

  it('is undone when the window is hidden, and lets the window move again', async () => {
    begin();
    system.input.movePointer({ x: 600, y: 650 });
    expect(await picker.page.request('ColorPickWindowSetLayoutMetrics', {})).toBeNull();
    hideManagedColorPickWindow(device.deviceId, picker.windowId);
    expect(ends()).toEqual([{ tabId: 'wheel' }]);
    expect(picker.window.getBounds()).toEqual({ ...START, height: 350 });
    await picker.show();
    await layOut(300);
    expect(picker.window.getBounds().height).toBe(300);
  });

  it('answers the page although the window system fails, and leaves nothing behind', () => {
    const { window } = picker;
    const { setBounds } = window;
    window.setBounds = () => {
      throw new Error('refused');
    };
    expect(begin()).toBeNull();
    window.setBounds = setBounds;
    picker.page.sendOneWay('ColorPickWindowSetPosition', { x: 100, y: 100 });
    expect(window.getBounds()).toMatchObject({ x: 100, y: 100 });
  });

  it('follows a pen, and ends by itself when the pen is forgotten', async () => {
    begin({ pointerType: 'pen' });
    const move = { eventType: 'move', x: 600 } as const;
    penEvents.push({ ...move, y: 610 }, { ...move, y: 620 }, { ...move, y: 630 });
    await system.clock.advance(4);
    expect(picker.page.received('ColorPickWindowUserResizeTick')).toHaveLength(1);
    expect(lastTick()?.visibleWindowHeight).toBe(330);
    // The mouse of the hook is this same pen, late.
    system.input.movePointer({ x: 600, y: 700 });
    system.input.release();
    expect(lastTick()?.visibleWindowHeight).toBe(330);
    await system.clock.advance(15_000);
    await letCollapse();
    expect(ends()).toEqual([{ tabId: 'wheel', panelHeight: 310 }]);
  });
});
