/*
 * Checks the native module and the input hook against real windows, with keys and mouse input that
 * pass through the system. One painting window and one picker are opened on loading and shared by
 * all tests, as is the state of the native module. A test therefore has to end the modes it began
 * and close the windows it added, or the next ones would meet them. Results are read from the
 * messages a window got, from what the hook reports, or from the system's own state.
 */
import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { afterEach, describe, it } from 'node:test';
import type { DesktopWindow } from '../../src/desktop/desktop';
import { createInputHook } from '../../src/desktop/inputHook';
import {
  getCursor,
  getExtendedStyle,
  getForegroundWindow,
  type Handle,
  isKeyDown,
  isWindowVisible,
  setExtendedStyle,
  setForegroundWindow,
  WS_EX_TOPMOST,
  WS_EX_TRANSPARENT,
} from '../../src/desktop/windows/systemLibraries';
import { createWindowsInput } from '../../src/desktop/windows/windowsInput';
import {
  closeWindow,
  forgetMessages,
  holdKey,
  openWindow,
  pointAt,
  pressKey,
  pressMouse,
  releaseKey,
  takeMessages,
  turnWheel,
} from './testWindows';

// What only Windows itself can answer for. Run by scripts/testOnWine.mjs, with the test runner of Node.js.

const WM_KEYDOWN = 0x100;
const WM_MOUSEWHEEL = 0x20a;
const WM_SPACE_PAN = 0x8001;
const WM_NUMERIC_KEY = 0x8002;
const SPACE = 32;
const OF_CONTROLLER = 0x2b000001;
const VK_LBUTTON = 1;

const input = createWindowsInput();
const native = input.nativeModule;
assert(native);

/**
 * The picker covers 200 to 300 both ways, the painting window 100 to 600 across and 100 to 500
 * down. So (250, 250) lies in both, with the picker on top, and (450, 250) in the painting window
 * alone.
 */
const OVER_PICKER = { x: 250, y: 250 };
const BESIDE_PICKER = { x: 450, y: 250 };
const painting = openWindow({ x: 100, y: 100, width: 500, height: 400 });
const picker = openWindow({ x: 200, y: 200, width: 100, height: 100 }, { isPicker: true });

/**
 * The handle as eight bytes in the machine's own order: the form in which Electron hands out a
 * native handle.
 */
const asBytes = (handle: Handle) => new Uint8Array(new BigUint64Array([handle]).buffer);
/**
 * Only getNativeHandle exists behind the cast, so the code under test can use nothing else of the
 * window.
 */
const asWindow = (handle: Handle) => ({ getNativeHandle: () => asBytes(handle) }) as DesktopWindow;

/**
 * The condition is tried at once and then about every 5 ms, so it may run many times; one that
 * takes messages uses them up at each try. The pause also lets the timer in testWindows fetch new
 * messages.
 */
async function until(isTrue: () => unknown, what = String(isTrue)): Promise<void> {
  for (const start = Date.now(); !isTrue(); ) {
    if (Date.now() - start > 20_000) assert.fail(`Still waiting: ${what}`);
    await new Promise(resolve => setTimeout(resolve, 5));
  }
}

/** Every test begins with the painting application in front, and the hooks at work. */
async function start(): Promise<void> {
  // Forgetting comes last, so that messages fetched in earlier tests do not count in this one.
  setForegroundWindow(painting);
  await until(() => getForegroundWindow() === painting);
  forgetMessages();
}
const lines: string[] = [];
// The tests are declared only after this wait, since input sent before the hooks are set would
// pass them by.
await until(() => {
  lines.push(...(native.drainMorvaneMousePassLogs?.() ?? []));
  return lines.includes('the hooks are set');
}, 'the hooks are set');

describe('the system', () => {
  it('knows the application in front, and tells when it changes', async () => {
    await start();
    // The painting window belongs to this very process, so the application in front is Node.js.
    assert.deepEqual(input.foregroundApplication(), { processId: process.pid, name: 'node' });
    const seen: unknown[] = [];
    input.onForegroundChange(application => seen.push(application?.name));
    const notepad = spawn('notepad.exe');
    await until(() => seen.includes('notepad'));
    assert.equal(input.foregroundApplication()?.processId, notepad.pid);
    notepad.kill();
    // With notepad already seen, the last entry decides: ['notepad', 'node'] ends the wait.
    await until(() => !seen.includes('notepad') || seen.at(-1) !== 'notepad');
  });

  it('nudges the cursor, and lets go of the button', () => {
    pointAt(OVER_PICKER);
    assert(input.nudgeCursor());
    // The nudge must leave the cursor where it was.
    assert.deepEqual(getCursor(), OVER_PICKER);
    pressMouse();
    assert(isKeyDown(VK_LBUTTON));
    assert(input.releasePrimaryButton());
    assert(!isKeyDown(VK_LBUTTON));
  });

  it('tells which windows lie over a picker', () => {
    pointAt(OVER_PICKER);
    assert.equal(input.isCoveredAtCursor(asWindow(picker)), false);
    assert.equal(input.isCoveredAtCursor(asWindow(painting)), true);
    // It covers 200 to 260 both ways and so holds the cursor at 250. Both are topmost windows, and
    // the newer one lies above the picker.
    const other = openWindow({ x: 200, y: 200, width: 60, height: 60 }, { isPicker: true });
    assert.equal(input.isCoveredAtCursor(asWindow(picker)), true);
    closeWindow(other);
  });
});

describe('the input hook', () => {
  it('sees keys that a picker gets, presses in pixels and the way of the wheel', async () => {
    await start();
    const hook = createInputHook();
    const seen: unknown[] = [];
    hook.on('keyDown', ({ code }) => seen.push(code));
    hook.on('mousePress', ({ x, y, button }) => seen.push([x, y, button]));
    hook.on('wheel', ({ rotation, linesPerNotch }) => seen.push([rotation, linesPerNotch]));
    hook.startHook();
    // The hook has to report Space even while the picker is given that key.
    native.startSpaceIntercept?.([asBytes(picker)]);
    pointAt(OVER_PICKER);
    pressKey(SPACE);
    pressMouse();
    input.releasePrimaryButton();
    turnWheel();
    await until(() => seen.length >= 3, 'what the hook sees');
    // One entry for the key going down, none for its release; then the press at (250, 250) with
    // button 1. The notch of +120 arrives as a rotation of -1, with 3 lines to the notch.
    assert.deepEqual(seen, ['Space', [OVER_PICKER.x, OVER_PICKER.y, 1], [-1, 3]]);
    await until(() => takeMessages(picker, WM_MOUSEWHEEL).length > 0, 'wheel over the picker');
    // One message for Space going down and one for its release.
    assert.equal(takeMessages(picker, WM_SPACE_PAN).length, 2);
    hook.stopHook();
    native.stopSpaceIntercept?.();
  });
});

describe('keys', () => {
  // Runs after a failed test too; otherwise the picker would go on catching Space in the tests
  // that follow.
  afterEach(() => native.stopSpaceIntercept?.());

  it('go to the picker under the cursor, and else to the application in front', async () => {
    await start();
    native.startSpaceIntercept?.([asBytes(picker)]);
    native.setNumericEditWindows?.([asBytes(picker)]);
    pointAt(OVER_PICKER);
    // The second call acts as the key's own repeat, and the picker must hear of one press only.
    // The release follows with the cursor beside the picker, yet belongs to it, because the press
    // went there.
    holdKey(SPACE);
    holdKey(SPACE);
    pointAt(BESIDE_PICKER);
    releaseKey(SPACE);
    // 0x35 is the 5, pressed beside the picker, so it goes to the painting window. 0x36, the 6, is
    // pressed over the picker and goes there as a numeric key. 0x41, the A, is no numeric key and
    // reaches the painting window even from over the picker, as does a Space that bears the
    // controller's mark.
    pressKey(0x35);
    pointAt(OVER_PICKER);
    pressKey(0x36);
    pressKey(0x41);
    pressKey(SPACE, OF_CONTROLLER);
    const got: unknown[] = [];
    await until(() => {
      // Taking removes the messages, so each round's share is kept until all three are there.
      got.push(...takeMessages(painting, WM_KEYDOWN));
      return got.length >= 3;
    }, 'keys of the application in front');
    assert.deepEqual(
      got,
      [0x35, 0x41, SPACE].map(key => [WM_KEYDOWN, BigInt(key)]),
    );
    assert.deepEqual(takeMessages(picker, WM_SPACE_PAN, WM_NUMERIC_KEY), [
      [WM_SPACE_PAN, 1n],
      [WM_SPACE_PAN, 0n],
      [WM_NUMERIC_KEY, 0x36n],
    ]);
  });
});

describe('the controller', () => {
  it('scrolls the application below a picker, until that takes the mouse again', async () => {
    await start();
    pointAt(OVER_PICKER);
    native.setMorvaneMousePassWindows?.([asBytes(picker)]);
    // A turn without the mark stays with the picker and leaves the time of the last pass at 0.
    turnWheel();
    await until(() => takeMessages(picker, WM_MOUSEWHEEL).length === 1, 'wheel over the picker');
    assert.equal(native.getMorvaneMousePassLastMs?.(), 0);

    // The marked turn has to reach the window below, with the pass now forced and its time noted.
    turnWheel(OF_CONTROLLER);
    await until(() => takeMessages(painting, WM_MOUSEWHEEL).length === 1, 'wheel below the picker');
    assert.equal(native.isMorvaneMousePassForced?.(), true);
    assert((native.getMorvaneMousePassLastMs?.() ?? 0) > 0);

    // The main process was about to give the mouse back when the controller went on.
    setExtendedStyle(picker, getExtendedStyle(picker) & ~WS_EX_TRANSPARENT);
    // The transparent style is gone at this point, so this turn reaches the painting window only
    // if the module lets the mouse through anew.
    turnWheel(OF_CONTROLLER);
    await until(() => takeMessages(painting, WM_MOUSEWHEEL).length === 1, 'wheel below the picker');

    native.restoreMorvaneMousePassForced?.();
    assert.equal(native.isMorvaneMousePassForced?.(), false);
    turnWheel();
    await until(() => takeMessages(picker, WM_MOUSEWHEEL).length === 1, 'wheel over the picker');
    // After the restore the picker has the wheel again, and its transparent style must be off as
    // well.
    assert.equal(getExtendedStyle(picker) & WS_EX_TRANSPARENT, 0n);
  });
});

describe('the focus', () => {
  it('goes to a text of a picker, and back', async () => {
    // Opened before start(), which then puts the painting window in front again.
    const other = openWindow({ x: 0, y: 0, width: 90, height: 90 }, { isPicker: true });
    await start();
    native.beginOverlayTextFocus?.(asBytes(picker));
    // WS_EX_NOACTIVATE only keeps a click from activating the picker; an explicit call still can.
    setForegroundWindow(picker);
    assert.equal(native.overlayTextShouldKeepOwnerVisible?.(), true);
    native.endOverlayTextFocus?.();
    assert.equal(getForegroundWindow(), painting);
    // Electron brings the next window to the front when the picker may not have the focus any more.
    input.keepOthersInFront(asWindow(picker), () => setForegroundWindow(other));
    // The callback has just put another window in front, so the painting window can be there only
    // because keepOthersInFront brought it back.
    assert.equal(getForegroundWindow(), painting);
    closeWindow(other);
    native.endOverlayTextFocus?.();
    native.finishOverlayTextFocus?.();
    assert.equal(native.overlayTextShouldKeepOwnerVisible?.(), false);
  });

  it('comes back from a file dialog, whose picker stays on top', async () => {
    await start();
    native.beginFileDialogHosting?.(asBytes(picker));
    // The picker owns the dialog, as it would own a real file dialog, which is how the two belong
    // together for Windows.
    const dialog = openWindow({ x: 0, y: 0, width: 90, height: 90 }, { owner: picker });
    setForegroundWindow(dialog);
    native.cancelFileDialog?.(asBytes(painting));
    native.cancelFileDialog?.(asBytes(picker));
    // A handle that no longer exists counts as not visible too, so the wait also ends when the
    // dialog is destroyed.
    await until(() => !isWindowVisible(dialog), 'the dialog closes');
    native.endFileDialogHosting?.();
    assert.equal(getForegroundWindow(), painting);
    assert.equal(native.isFileDialogHostLost?.(), false);
    // Hosting the dialog must not cost the picker its place above other windows.
    assert.notEqual(getExtendedStyle(picker) & WS_EX_TOPMOST, 0n);
    native.finishFileDialogHost?.();
    assert.equal(native.fileDialogShouldKeepOwnerVisible?.(), false);
  });
});
