import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { LAST_PRESS_SIGNAL_KEY } from '../../../common/lastPress';
import { getColorPickGuidePortalWindowKey } from '../../../common/portalKeys';
import { installDesktop } from '../../../desktop/current';
import {
  createRecordingDesktop,
  type RecordingDesktop,
} from '../../../desktop/recording/createRecordingDesktop';
import type { RecordedWindow } from '../../../desktop/recording/recordedWindow';
import { getSignal } from '../../shell/sharedValues';
import { applyColorPickIgnoreMouseEvents } from '../clickThrough/clickThrough';
import {
  resolvePointerHoverForCursor,
  shouldReportColorPickMouseIn,
} from '../clickThrough/pointerHover';
import { shareLastPress } from '../mouse/shareLastPress';
import { startInputHook } from '../mouse/startInputHook';
import { safeInputHookOn } from '../native/safeInputHookOn';
import { nudgeMouseHoverAtCursor } from '../native/syntheticMouse';
import { addTestPicker, openTestPortal } from '../pickerFixture';
import { isCursorInColorPickSolidOrGuidePortal } from './cursorAreas';
import { setColorPickPointerHoverReported } from './pointerReports';
import {
  getColorPickLastPointerPoint,
  isColorPickPrimaryButtonDown,
  onColorPickGlobalLeftMouseUp,
} from './pointerState';
import { parseColorPickSolidClientRects, setColorPickSolidClientRects } from './solidClientRects';

let system: RecordingDesktop;
let picker: RecordedWindow;

beforeEach(() => {
  system = createRecordingDesktop({
    os: 'win32',
    displays: [{ bounds: { x: 0, y: 0, width: 1280, height: 720 }, scaleFactor: 1.5 }],
  });
  installDesktop(system);
  picker = addTestPicker(system, { x: 100, y: 200, width: 200, height: 300 }).window;
});

afterEach(() => system.closeWindows());

describe('the interaction area of a picker', () => {
  const report = (window: RecordedWindow, value: unknown) =>
    setColorPickSolidClientRects(window.id, parseColorPickSolidClientRects(value), 300);
  const isInside = (x: number, y: number) =>
    isCursorInColorPickSolidOrGuidePortal(picker, { x, y });

  it('is what its page last reported, right and bottom edges excluded', () => {
    expect(isInside(105, 205)).toBe(false);
    const rect = { x: 0, y: 0, width: 10, height: 10 };
    report(picker, [{ ...rect, x: '0' }, null, { ...rect, id: 'wheel' }]);
    expect([isInside(100, 200), isInside(109, 209), isInside(110, 205)]).toEqual([
      true,
      true,
      false,
    ]);
    report(picker, []);
    report(picker, [{ ...rect, width: undefined }]);
    expect(isInside(105, 205)).toBe(true);
  });

  it('includes its guide while that is visible', async () => {
    const guideBounds = { x: 400, y: 200, width: 100, height: 100 };
    const key = getColorPickGuidePortalWindowKey(picker.id);
    const guide = await openTestPortal(system, picker, key, guideBounds);
    expect(isInside(450, 250)).toBe(true);
    guide.hide();
    expect(isInside(450, 250)).toBe(false);
  });

  it('of the hovered picker wins over another below, unless that one takes clicks', () => {
    const cursor = { x: 150, y: 250 };
    const other = addTestPicker(system, picker.getBounds()).window;
    for (const window of [picker, other]) {
      report(window, [{ x: 0, y: 0, width: 200, height: 300 }]);
      applyColorPickIgnoreMouseEvents(window, true);
    }
    const isIn = ({ id: windowId }: RecordedWindow) =>
      shouldReportColorPickMouseIn({
        ...resolvePointerHoverForCursor(cursor),
        inSolidOrPortal: true,
        windowId,
        isIgnoringMouseEvents: windowId !== other.id || other.state.clickThrough,
      });
    expect([isIn(picker), isIn(other)]).toEqual([false, false]);
    setColorPickPointerHoverReported(picker.id, true);
    expect([isIn(picker), isIn(other)]).toEqual([true, false]);
    applyColorPickIgnoreMouseEvents(other, false);
    expect([isIn(picker), isIn(other)]).toEqual([false, true]);
    setColorPickPointerHoverReported(picker.id, false);
  });
});

describe('the input hook', () => {
  it('tells of the primary button and the pointer, wherever they are', async () => {
    startInputHook();
    const released = vi.fn();
    onColorPickGlobalLeftMouseUp(released);
    system.input.movePointer({ x: 900, y: 500 });
    system.input.press(2);
    expect(isColorPickPrimaryButtonDown()).toBe(false);
    system.input.press();
    expect(isColorPickPrimaryButtonDown()).toBe(true);
    expect(getColorPickLastPointerPoint()).toEqual({ x: 900, y: 500 });
    system.input.release();
    expect(isColorPickPrimaryButtonDown()).toBe(false);
    expect(released).toHaveBeenCalledOnce();

    const key = getColorPickGuidePortalWindowKey(picker.id);
    await openTestPortal(system, picker, key, { x: 880, y: 480, width: 100, height: 100 });
    system.input.press();
    expect(isColorPickPrimaryButtonDown()).toBe(false);

    system.app.quit();
    expect(system.input.hookRunning).toBe(false);
  });

  it('knows where a drag was dropped, or that it was cancelled', () => {
    startInputHook();
    shareLastPress();
    const { input } = system;
    const lastPress = () => getSignal(LAST_PRESS_SIGNAL_KEY)?.value;
    const [start, end] = [
      { x: 900, y: 500 },
      { x: 960, y: 560 },
    ];
    input.movePointer(start);
    input.press();
    expect(lastPress()).toEqual({ start });
    input.movePointer(end);
    input.release();
    input.movePointer(start);
    expect(lastPress()).toEqual({ start, end });
    input.press();
    input.keyDown('Escape');
    input.release();
    expect(lastPress()).toEqual({ start, end: 'cancelled' });
  });

  it('sees the nudge that makes the window system look under the cursor again', () => {
    system.input.movePointer({ x: 900 + 2 / 3, y: 500 });
    system.input.startHook();
    const moves = vi.fn();
    system.input.on('mouseMove', ({ x }) => moves(Math.round(x)));
    expect(nudgeMouseHoverAtCursor()).toBe(true);
    expect(moves.mock.calls).toEqual([[1352], [1351]]);
    system.input.syntheticInput = false;
    expect(nudgeMouseHoverAtCursor()).toBe(false);
  });

  it('starts as soon as the user allows it', async () => {
    system.input.hookAllowed = false;
    startInputHook();
    await system.clock.advance(10_000);
    expect(system.input.hookRunning).toBe(false);
    system.input.hookAllowed = true;
    await system.clock.advance(2000);
    expect(system.input.hookRunning).toBe(true);
    system.app.quit();
    expect(system.input.hookRunning).toBe(false);
  });

  it('survives listeners that fail', () => {
    const other = vi.fn();
    safeInputHookOn('wheel', () => {
      throw new Error('listener');
    });
    safeInputHookOn('wheel', other);
    system.input.startHook();
    system.input.turnWheel(1);
    expect(other).toHaveBeenCalledOnce();
  });
});
