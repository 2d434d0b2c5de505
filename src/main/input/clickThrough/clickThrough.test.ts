import { describe, expect, it, vi } from 'vitest';
import { installDesktop } from '../../../desktop/current';
import type { OperatingSystem } from '../../../desktop/desktop';
import { createRecordingDesktop } from '../../../desktop/recording/createRecordingDesktop';
import {
  applyColorPickIgnoreMouseEvents,
  isColorPickIgnoringMouseEvents,
  reapplyColorPickIgnoreMouseEvents,
  suppressColorPickIgnoreLock,
} from './clickThrough';
import { endMacOutsidePress, setColorPickMacOutsidePressDeferUnlock } from './macOutsidePress';

function setUp(os: OperatingSystem) {
  const native = {
    startMorvaneMousePass: () => true,
    isMorvaneMousePassForced: vi.fn(() => false),
    setMorvaneMousePassDesiredIgnore: vi.fn(),
  };
  const system = createRecordingDesktop({ os, nativeModule: native });
  installDesktop(system);
  const window = system.windows.create({ width: 200, height: 300 });
  applyColorPickIgnoreMouseEvents(window, true);
  return { system, native, window };
}

describe('clicks through a picker', () => {
  it('are applied once, with forwarded moves except on Windows', () => {
    for (const os of ['win32', 'darwin'] as const) {
      const { native, window } = setUp(os);
      expect(window.state).toMatchObject({ clickThrough: true, forwardsMoves: os === 'darwin' });
      expect(applyColorPickIgnoreMouseEvents(window, true)).toBe(false);
      expect(native.setMorvaneMousePassDesiredIgnore.mock.calls).toEqual([
        [window.getNativeHandle(), true],
      ]);
    }
  });

  it('are not let through again for a moment after the window was unlocked', async () => {
    const { system, window } = setUp('win32');
    applyColorPickIgnoreMouseEvents(window, false);
    suppressColorPickIgnoreLock(48);
    expect(applyColorPickIgnoreMouseEvents(window, true)).toBe(true);
    expect(window.state.clickThrough).toBe(false);
    expect(isColorPickIgnoringMouseEvents(window.id)).toBe(false);
    await system.clock.advance(48);
    expect(applyColorPickIgnoreMouseEvents(window, true)).toBe(true);
    expect(window.state.clickThrough).toBe(true);
  });

  it('are not taken on macOS while a press lasts that began outside', () => {
    const { window } = setUp('darwin');
    setColorPickMacOutsidePressDeferUnlock(true);
    expect(applyColorPickIgnoreMouseEvents(window, false)).toBe(false);
    expect(isColorPickIgnoringMouseEvents(window.id)).toBe(true);
    endMacOutsidePress();
    expect(applyColorPickIgnoreMouseEvents(window, false)).toBe(true);
    expect(window.state.clickThrough).toBe(false);
  });

  it('go on passing while the native module forces them, and the request is remembered', () => {
    const { native, window } = setUp('win32');
    native.isMorvaneMousePassForced.mockReturnValue(true);
    expect(applyColorPickIgnoreMouseEvents(window, false)).toBe(true);
    reapplyColorPickIgnoreMouseEvents(window);
    expect(window.state.clickThrough).toBe(true);
    expect(native.setMorvaneMousePassDesiredIgnore).toHaveBeenLastCalledWith(
      window.getNativeHandle(),
      false,
    );
    native.isMorvaneMousePassForced.mockReturnValue(false);
    reapplyColorPickIgnoreMouseEvents(window);
    expect(window.state.clickThrough).toBe(false);
  });
});
