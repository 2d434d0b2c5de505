import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { installDesktop } from '../../../desktop/current';
import {
  createRecordingDesktop,
  type RecordingDesktop,
} from '../../../desktop/recording/createRecordingDesktop';
import { addTestPicker } from '../pickerFixture';
import { resolveColorPickNumericEditTargetWindowId } from './numericEditWindows';
import {
  registerColorPickNumericKeyMessageWindow,
  setColorPickNumericKeyHandler,
} from './numericKeys';
import {
  registerColorPickSpaceInterceptWindow,
  setColorPickWindowInputFocused,
} from './spaceIntercept';

const bounds = { x: 100, y: 100, width: 200, height: 300 };
const native = { startSpaceIntercept: vi.fn(), stopSpaceIntercept: vi.fn() };
let system: RecordingDesktop;

beforeEach(() => {
  vi.clearAllMocks();
  system = createRecordingDesktop({ os: 'win32', nativeModule: native });
  installDesktop(system);
});

afterEach(() => system.closeWindows());

describe('numeric keys', () => {
  it('come from the window messages of pickers and of their keyboards', () => {
    const { window: picker } = addTestPicker(system, bounds);
    const keyboard = system.windows.create(bounds);
    const handler = vi.fn();
    setColorPickNumericKeyHandler(handler);
    registerColorPickSpaceInterceptWindow(picker);
    registerColorPickNumericKeyMessageWindow(keyboard, picker.id);
    registerColorPickNumericKeyMessageWindow(keyboard, 999);
    picker.receiveMessage(0x8002, 55n);
    keyboard.receiveMessage(0x8002, 97n);
    keyboard.receiveMessage(0x8002, 110n);
    keyboard.receiveMessage(0x8002, 46n);
    expect(handler.mock.calls).toEqual([
      [{ action: 'digit', char: '7' }, picker.id],
      [{ action: 'digit', char: '1' }, picker.id],
      [{ action: 'decimal' }, picker.id],
    ]);
  });

  it.each([
    ['the window they arrived at', { nativeTargetWindowId: 1, hoverWindowId: 2 }, 1],
    ['the hovered window, when that other one is not editing', { nativeTargetWindowId: 4 }, 2],
    ['the first window under the cursor that is visible', { hoverWindowId: null }, 1],
    ['nobody', { hoverWindowId: null, cursorHitWindowIds: [] }, null],
  ])('go to %s', (_who, keys, expected) => {
    const state = { isDestroyed: false, isVisible: true };
    const target = resolveColorPickNumericEditTargetWindowId({
      windows: [
        { ...state, windowId: 1 },
        { ...state, windowId: 2 },
        { ...state, windowId: 3, isVisible: false },
        { ...state, windowId: 4 },
      ],
      editingWindowIds: [1, 2, 3],
      nativeTargetWindowId: null,
      hoverWindowId: 2,
      cursorHitWindowIds: [3, 1],
      ...keys,
    });
    expect(target).toBe(expected);
  });
});

describe('the Space key', () => {
  it('is taken for the visible pickers without a focused text field, in one call a turn', async () => {
    const pickers = [1, 2, 3].map(() => addTestPicker(system, bounds).window);
    for (const picker of pickers) registerColorPickSpaceInterceptWindow(picker);
    setColorPickWindowInputFocused(pickers[0]?.id ?? 0, true);
    await system.clock.advance(0);
    expect(native.startSpaceIntercept.mock.calls).toEqual([
      [pickers.slice(1).map(window => window.getNativeHandle())],
    ]);
    for (const picker of pickers) picker.hide();
    await system.clock.advance(20);
    expect(native.stopSpaceIntercept).toHaveBeenCalled();
    expect(native.startSpaceIntercept).toHaveBeenCalledOnce();
  });

  it('starts and ends the moving of the workspace on every picker page', async () => {
    const { window } = addTestPicker(system, bounds);
    registerColorPickSpaceInterceptWindow(window);
    window.page.load({ page: 'picker' });
    await system.clock.advance(50);
    window.receiveMessage(0x8001, 0n, 1n);
    window.receiveMessage(0x8001, 1n, 0n);
    window.receiveMessage(0x8001, 0n, 0n);
    expect(window.page.received('ColorPickSpacePanChanged')).toEqual([[true], [false]]);
  });
});
