import { beforeEach, describe, expect, it, vi } from 'vitest';
import { installDesktop } from '../../../desktop/current';
import type { LegacyPenSample, PenEvent } from '../../../desktop/nativeModule';
import {
  createRecordingDesktop,
  type RecordingDesktop,
} from '../../../desktop/recording/createRecordingDesktop';
import { addTestPicker } from '../../input/pickerFixture';
import { placeColorPickWindowDuringDrag } from './dragPlacement';
import {
  beginColorPickBandedPenWindowDrag,
  getColorPickBandedPenDragWindowId,
  type PenDragHost,
  releaseColorPickBandedPenWindowDrag,
  shouldKeepColorPickBandedPenDrag,
} from './penWindowDrag';

const bounds = { x: 200, y: 100, width: 200, height: 300 };

/** The pen's queue, and the older tracking that only knows one position. */
const pen = { events: [] as Partial<PenEvent>[], tipDown: false };
const legacySample = vi.fn<() => LegacyPenSample | null>();

let system: RecordingDesktop;
let entry: ReturnType<typeof addTestPicker>;
let host: PenDragHost;

function setUp(backend: 'window' | 'legacy') {
  pen.events = [];
  pen.tipDown = false;
  legacySample.mockReturnValue(null);
  system = createRecordingDesktop({
    os: 'win32',
    displays: [{ bounds: { x: 0, y: 0, width: 1280, height: 720 }, scaleFactor: 1.5 }],
    nativeModule: {
      beginWindowPenCapture: () => backend === 'window',
      drainWindowsInkPenEvents: () => pen.events.splice(0) as PenEvent[],
      isLegacyPenTipDown: () => pen.tipDown,
      getLegacyPenSample: legacySample,
    },
  });
  installDesktop(system);
  entry = addTestPicker(system, bounds);
  host = {
    finish: vi.fn(windowId => void releaseColorPickBandedPenWindowDrag(windowId, 'pen')),
    moveTo: vi.fn(),
    begin: vi.fn(),
    isUserResizeActive: () => false,
  };
}

/** Points are physical pixels, at one and a half for each logical one. */
const move = (x: number, y: number, more: Partial<PenEvent> = {}): Partial<PenEvent> => ({
  eventType: 'move',
  pointerId: 7,
  x,
  y,
  ...more,
});

describe('a pen that drags a picker', () => {
  beforeEach(() => setUp('window'));

  it('moves it as far as the pen has moved since its first sample, until the pen is lifted', async () => {
    expect(beginColorPickBandedPenWindowDrag(entry, host)).toBe(true);
    expect(getColorPickBandedPenDragWindowId()).toBe(entry.windowId);
    pen.events = [move(300, 300)];
    await system.clock.advance(4);
    expect(host.moveTo).not.toHaveBeenCalled();
    pen.events = [move(330, 315), move(999, 999, { pointerId: 8 }), move(330, 315)];
    await system.clock.advance(4);
    expect(host.moveTo).toHaveBeenCalledTimes(1);
    expect(host.moveTo).toHaveBeenCalledWith(entry.windowId, 220, 110, { x: 220, y: 210 });
    pen.events = [move(345, 315, { eventType: 'up' })];
    await system.clock.advance(4);
    expect(host.moveTo).toHaveBeenLastCalledWith(entry.windowId, 230, 110, { x: 230, y: 210 });
    expect(host.finish).toHaveBeenCalledOnce();
    expect(getColorPickBandedPenDragWindowId()).toBeNull();
  });

  it('ends when the window hides, and after 15 seconds without the pen', async () => {
    beginColorPickBandedPenWindowDrag(entry, host);
    await system.clock.advance(14_990);
    expect(host.finish).not.toHaveBeenCalled();
    await system.clock.advance(20);
    expect(host.finish).toHaveBeenCalledOnce();
    beginColorPickBandedPenWindowDrag(entry, host);
    entry.window.hide();
    await system.clock.advance(4);
    expect(host.finish).toHaveBeenCalledTimes(2);
  });

  it('is not interrupted by a release that the mouse reports at its beginning', async () => {
    beginColorPickBandedPenWindowDrag(entry, host);
    await system.clock.advance(100);
    expect(shouldKeepColorPickBandedPenDrag(entry.windowId, false)).toBe(true);
    await system.clock.advance(150);
    expect(shouldKeepColorPickBandedPenDrag(entry.windowId, false)).toBe(false);
    releaseColorPickBandedPenWindowDrag(entry.windowId, 'test');
  });
});

describe('the older pen tracking', () => {
  beforeEach(() => setUp('legacy'));

  it('moves the window, and lets go once the tip has been up for 24 ms', async () => {
    expect(beginColorPickBandedPenWindowDrag(entry, host)).toBe(false);
    pen.tipDown = true;
    expect(beginColorPickBandedPenWindowDrag(entry, host)).toBe(true);
    legacySample.mockReturnValue({ x: 300, y: 300, ageMs: 5, eventCount: 1 });
    await system.clock.advance(4);
    legacySample.mockReturnValue({ x: 360, y: 300, ageMs: 5, eventCount: 2 });
    await system.clock.advance(8);
    expect(host.moveTo).toHaveBeenCalledOnce();
    pen.tipDown = false;
    await system.clock.advance(24);
    expect(host.finish).not.toHaveBeenCalled();
    await system.clock.advance(8);
    expect(host.finish).toHaveBeenCalledOnce();
  });
});

describe('a step of any drag', () => {
  const place = (x: number, y: number) =>
    placeColorPickWindowDuringDrag(entry, x, y, undefined, {
      begin() {},
      snapBounds: rectangle => rectangle,
      commitBounds: rectangle => entry.window.setBounds(rectangle),
      markMoving() {},
    });

  beforeEach(() => setUp('window'));

  it('snaps to device pixels and keeps the size of the beginning', () => {
    place(101.4, 57);
    expect(entry.window.getBounds()).toEqual({ x: 100, y: 56, width: 200, height: 300 });
    entry.window.setMinimumSize({ width: 1, height: 1 });
    entry.window.setBounds({ ...bounds, height: 200 });
    place(300, 58);
    expect(entry.window.getBounds()).toEqual({ x: 300, y: 58, width: 200, height: 300 });
  });

  it.each([
    [40, -40],
    [16, -100],
  ])('lets an empty band of %i px above the panel leave the screen: y %i', (offsetY, y) => {
    entry.layout.visibleContent = { anchor: 'top', offsetY, height: 200 };
    place(100, -100);
    expect(entry.window.getBounds().y).toBe(y);
  });
});
