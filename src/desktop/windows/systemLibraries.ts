import koffi from 'koffi';
import type { Point } from '../../common/geometry';

// The functions of Windows that this folder uses, as TypeScript sees them.

/** Of a window or a process; 0 for none. */
export type Handle = bigint;

koffi.struct('POINT', { x: 'int32', y: 'int32' });
koffi.alias('HANDLE', 'uintptr_t');

const user32 = koffi.load('user32.dll');
const kernel32 = koffi.load('kernel32.dll');

/** Small handles come as numbers otherwise. */
function handleFunction(declaration: string): (...args: unknown[]) => Handle {
  const call = user32.func(declaration);
  return (...args) => BigInt(call(...args));
}

// Windows

export const getForegroundWindow = handleFunction('HANDLE GetForegroundWindow()');
const findWindowAt = handleFunction('HANDLE WindowFromPoint(POINT point)');
const getAncestor = handleFunction('HANDLE GetAncestor(HANDLE window, uint32 which)');
const getRelatedWindow = handleFunction('HANDLE GetWindow(HANDLE window, uint32 which)');

const GA_ROOT = 2;
const GW_HWNDPREV = 3;

/** The window that gets a press there, whole; 0 where there is none. */
export function getWindowAt(point: Point): Handle {
  const part = findWindowAt(point);
  return part && getAncestor(part, GA_ROOT);
}

/** The next one above it. */
export const getWindowAbove = (window: Handle): Handle => getRelatedWindow(window, GW_HWNDPREV);

const getLastActivePopup = handleFunction('HANDLE GetLastActivePopup(HANDLE window)');
/** The dialog for which the window waits; 0 where there is none. */
export function getDialogOf(window: Handle): Handle {
  const dialog = getLastActivePopup(window);
  return dialog === window ? 0n : dialog;
}

export const setForegroundWindow: (window: Handle) => boolean = user32.func(
  'bool SetForegroundWindow(HANDLE window)',
);
export const isWindowVisible: (window: Handle) => boolean = user32.func(
  'bool IsWindowVisible(HANDLE window)',
);

/** Does not wait for the window. */
export const postMessage: (
  window: Handle,
  message: number,
  wParam: bigint,
  lParam: bigint,
) => boolean = user32.func(
  'bool PostMessageW(HANDLE window, uint32 message, uintptr_t wParam, intptr_t lParam)',
);

const placeWindow = user32.func(
  'bool SetWindowPos(HANDLE window, intptr_t after, int x, int y, int width, int height, uint32 flags)',
);
const HWND_TOPMOST = -1;
const SWP_NOSIZE = 0x1;
const SWP_NOMOVE = 0x2;
const SWP_NOACTIVATE = 0x10;
const SWP_SHOWWINDOW = 0x40;

/** Visible above all that is not kept on top itself, without the focus. */
export function showOnTop(window: Handle): void {
  const flags = SWP_NOSIZE | SWP_NOMOVE | SWP_NOACTIVATE | SWP_SHOWWINDOW;
  placeWindow(window, HWND_TOPMOST, 0, 0, 0, 0, flags);
}

const readWindowLong = handleFunction('HANDLE GetWindowLongPtrW(HANDLE window, int which)');
const writeWindowLong = handleFunction(
  'HANDLE SetWindowLongPtrW(HANDLE window, int which, HANDLE value)',
);
const GWL_EXSTYLE = -20;

/** Bits that decide how the system treats the window. */
export const getExtendedStyle = (window: Handle): bigint => readWindowLong(window, GWL_EXSTYLE);
export const setExtendedStyle = (window: Handle, style: bigint): void =>
  void writeWindowLong(window, GWL_EXSTYLE, style);

export const WS_EX_TOPMOST = 0x8n;
/** These two together let clicks through. */
export const WS_EX_TRANSPARENT = 0x20n;
export const WS_EX_LAYERED = 0x80000n;

// Processes

const readProcessId = user32.func(
  'uint32 GetWindowThreadProcessId(HANDLE window, _Out_ uint32 *processId)',
);
export function getProcessId(window: Handle): number {
  const processId = [0];
  readProcessId(window, processId);
  return processId[0] ?? 0;
}

const openProcess = kernel32.func('HANDLE OpenProcess(uint32 access, bool inherit, uint32 id)');
const closeHandle = kernel32.func('bool CloseHandle(HANDLE handle)');
const readProgramPath = kernel32.func(
  'bool QueryFullProcessImageNameW(HANDLE process, uint32 flags, void *path, _Inout_ uint32 *length)',
);
const PROCESS_QUERY_LIMITED_INFORMATION = 0x1000;
const LONGEST_PATH = 1024;

/** Empty for a process that may not be asked. */
export function getProgramPath(processId: number): string {
  const process = openProcess(PROCESS_QUERY_LIMITED_INFORMATION, false, processId);
  if (!process) return '';
  const path = Buffer.alloc(LONGEST_PATH * 2);
  const length = [LONGEST_PATH];
  const isKnown = readProgramPath(process, 0, path, length);
  closeHandle(process);
  return isKnown ? path.toString('utf16le', 0, (length[0] ?? 0) * 2) : '';
}

// Mouse

const readCursor = user32.func('bool GetCursorPos(_Out_ POINT *point)');
export function getCursor(): Point {
  const point = { x: 0, y: 0 };
  readCursor(point);
  return point;
}

export const setCursor: (x: number, y: number) => boolean = user32.func(
  'bool SetCursorPos(int x, int y)',
);

const sendMouse = user32.func(
  'void mouse_event(uint32 flags, uint32 x, uint32 y, uint32 data, uintptr_t extra)',
);
const getSystemMetric = user32.func('int GetSystemMetrics(int which)');
const SM_SWAPBUTTON = 23;
const MOUSEEVENTF_LEFTUP = 0x4;
const MOUSEEVENTF_RIGHTUP = 0x10;

/** Windows exchanges the buttons for left-handed users after this. */
export function releasePrimaryButton(): void {
  sendMouse(getSystemMetric(SM_SWAPBUTTON) ? MOUSEEVENTF_RIGHTUP : MOUSEEVENTF_LEFTUP, 0, 0, 0, 0);
}

// Keyboard

const readKeyState = user32.func('int16 GetAsyncKeyState(int virtualKey)');
export const isKeyDown = (virtualKey: number): boolean => readKeyState(virtualKey) < 0;

// Hooks: Windows asks them before it gives an input to anybody.

const KeyEvent = koffi.struct({
  virtualKey: 'uint32',
  scanCode: 'uint32',
  flags: 'uint32',
  time: 'uint32',
  mark: 'uintptr_t',
});
const MouseEvent = koffi.struct({
  x: 'int32',
  y: 'int32',
  data: 'uint32',
  flags: 'uint32',
  time: 'uint32',
  mark: 'uintptr_t',
});
koffi.proto('intptr_t __stdcall HookProcedure(int code, uintptr_t message, void *event)');
const setHook = user32.func(
  'HANDLE SetWindowsHookExW(int kind, HookProcedure *procedure, HANDLE module, uint32 thread)',
);
const callNextHook = user32.func(
  'intptr_t CallNextHookEx(HANDLE hook, int code, uintptr_t message, void *event)',
);
const getModule = kernel32.func('HANDLE GetModuleHandleW(void *name)');
const WH_KEYBOARD_LL = 13;
const WH_MOUSE_LL = 14;
const LLKHF_UP = 0x80;

interface HookedInput {
  /** What the sender of synthetic input has written on it. */
  mark: bigint;
}

/** Calls the listener from the message loop of this thread; what it answers true for goes to nobody else. */
export function hookKeys(
  listener: (key: HookedInput & { virtualKey: number; isDown: boolean }) => boolean,
): void {
  install(WH_KEYBOARD_LL, event => {
    const { virtualKey, flags, mark } = koffi.decode(event, KeyEvent);
    return listener({ virtualKey, isDown: !(flags & LLKHF_UP), mark: BigInt(mark) });
  });
}

export function hookMouse(listener: (input: HookedInput) => void): void {
  install(WH_MOUSE_LL, event => {
    listener({ mark: BigInt(koffi.decode(event, MouseEvent).mark) });
    return false;
  });
}

function install(kind: number, take: (event: unknown) => boolean): void {
  const procedure = koffi.register((code: number, message: number, event: unknown) => {
    const isTaken = code >= 0 && take(event);
    return isTaken ? 1 : callNextHook(0, code, message, event);
  }, 'HookProcedure *');
  if (!setHook(kind, procedure, getModule(null), 0)) throw new Error(`No hook of kind ${kind}`);
}

const nextMessage = user32.func(
  'int GetMessageW(_Out_ uint8_t *message, HANDLE window, uint32 first, uint32 last)',
);
const setTimer = user32.func(
  'uintptr_t SetTimer(HANDLE window, uintptr_t id, uint32 ms, void *procedure)',
);
const MESSAGE_BYTES = 48;

/**
 * Waits for messages and calls `wake` after each, and after every pause. Only there can the thread be ended:
 * it does not notice it in functions of the system.
 */
export function runMessageLoop(pauseMs: number, wake: () => void): void {
  setTimer(0, 0, pauseMs, null);
  const message = Buffer.alloc(MESSAGE_BYTES);
  while (nextMessage(message, 0, 0, 0) > 0) wake();
}
