import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { NativeHandle } from '../../../desktop/nativeModule';
import { createFocusLoan } from '../../../desktop/windows/keyboardFocus';
import { readHandle } from '../../../desktop/windows/readHandle';
import { hideManagedColorPickWindow } from '../life/hideWindow';
import { startPickers, type TestPicker } from '../testPickers';

/** The window of the painting application, which is in front while none of ours is. */
const PAINTING = 1_000_000n;
vi.mock('../../../desktop/windows/systemLibraries', () => ({
  getForegroundWindow: () => BigInt(system.windows.focused()?.id ?? PAINTING),
  setForegroundWindow(window: bigint) {
    if (window === PAINTING) system.windows.focused()?.loseFocus();
    else system.windows.byId(Number(window))?.comeToFront();
  },
}));

const textFocus = createFocusLoan();
const native = {
  beginOverlayTextFocus: (window: NativeHandle) => textFocus.begin(readHandle(window)),
  endOverlayTextFocus: textFocus.giveBack,
  finishOverlayTextFocus: vi.fn(textFocus.end),
  setNumericEditWindows: vi.fn((_windows: NativeHandle[]) => {}),
};
const { system, open, end } = startPickers({ os: 'win32', nativeModule: native });
const WM_NUMERIC_KEY = 0x8002;

let first: TestPicker;
let second: TestPicker;

async function openShown(): Promise<TestPicker> {
  const picker = await open('temporary');
  await picker.show();
  await system.clock.advance(300);
  return picker;
}

beforeEach(async () => {
  first = await openShown();
  second = await openShown();
  vi.clearAllMocks();
});
afterEach(end);

describe('while a text is edited on Windows', () => {
  const setFocusable = ({ page }: TestPicker, focusable: boolean) =>
    page.sendOneWay('ColorPickWindowSetFocusable', focusable);
  /** Whether the device service can hide the picker now. */
  const canHide = ({ windowId, window }: TestPicker) => {
    expect(hideManagedColorPickWindow('knob', windowId)).toEqual({ hidden: true });
    return !window.isVisible();
  };

  it('the window has the keyboard and stays, even if Windows hides it', async () => {
    const { window } = first;
    setFocusable(first, true);
    expect(window.hasKeyboard).toBe(true);
    expect(canHide(first)).toBe(false);
    const place = window.getBounds();
    window.hide();
    await system.clock.advance(20);
    expect(window.isVisible()).toBe(true);
    expect(window.getBounds()).toEqual(place);

    setFocusable(first, false);
    expect(window.isFocused()).toBe(false);
    await system.clock.advance(499);
    expect(canHide(first)).toBe(false);
    await system.clock.advance(1);
    expect(canHide(first)).toBe(true);
    expect(native.finishOverlayTextFocus).toHaveBeenCalledOnce();
  });

  it('an edit in a second window neither keeps the first one forever nor loses its focus', async () => {
    setFocusable(first, true);
    setFocusable(first, false);
    await system.clock.advance(100);
    setFocusable(second, true);
    await system.clock.advance(500);
    expect(native.finishOverlayTextFocus).not.toHaveBeenCalled();
    expect([canHide(first), canHide(second)]).toEqual([true, false]);
  });

  it.each([
    ['is lost', ({ page }: TestPicker) => page.lose()],
    ['reloads', ({ page }: TestPicker) => page.reload()],
  ])('a page that %s ends its edit', async (_when, disturb) => {
    setFocusable(first, true);
    disturb(first);
    await system.clock.advance(10);
    expect(first.window.state).toMatchObject({ visible: true, focusable: false });
    expect(canHide(first)).toBe(true);
  });
});

describe('a typed digit', () => {
  const type = ({ window }: TestPicker, digit: number) =>
    window.receiveMessage(WM_NUMERIC_KEY, BigInt(48 + digit));
  const typedInto = ({ page }: TestPicker) =>
    page.received<[{ char: string }]>('ColorPickNumericKey').map(([{ char }]) => char);

  it('reaches the editing picker that it arrived at, else the one under the pointer', () => {
    for (const { page } of [first, second]) {
      page.sendOneWay('ColorPickWindowSetNumericEditing', true);
    }
    type(second, 1);
    expect([typedInto(first), typedInto(second)]).toEqual([[], ['1']]);

    second.page.sendOneWay('ColorPickWindowSetNumericEditing', false);
    type(second, 2);
    expect([typedInto(first), typedInto(second)]).toEqual([[], ['1']]);
    first.page.sendOneWay('ColorPickWindowReportPointerHover', true);
    type(second, 3);
    expect([typedInto(first), typedInto(second)]).toEqual([['3'], ['1']]);
  });

  it('is caught only for visible pickers and their visible number keyboards', async () => {
    const { page, window } = first;
    const caught = () => native.setNumericEditWindows.mock.lastCall?.[0].map(handle => handle[0]);
    page.sendOneWay('ColorPickWindowSetNumericEditing', true);
    expect(caught()).toEqual([window.id]);
    const key = `keep-portal-window-color-pick-number-keyboard-${window.id}`;
    const keyboard = page.openWindow(`portal-window-${key}`, { page: 'portal' });
    await system.clock.advance(20);
    keyboard?.showInactive();
    first.page.sendOneWay('ColorPickWindowReportPointerHover', true);
    expect(caught()).toEqual([window.id, keyboard?.id]);

    hideManagedColorPickWindow('knob', window.id);
    expect(caught()).toEqual([]);
  });
});
