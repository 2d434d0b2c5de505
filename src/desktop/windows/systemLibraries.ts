import koffi from 'koffi';
import type { Point } from '../../common/geometry';

// The functions of Windows that this folder uses, as TypeScript sees them.

/** Of a window or a process; 0 for none. */
export type Handle = bigint;

koffi.struct('POINT', { x: 'int32', y: 'int32' });
koffi.alias('HANDLE', 'uintptr_t');

const user32 = koffi.load('user32.dll');
const kernel32 = koffi.load('kernel32.dll');

/** Small handles would come as numbers. */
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
