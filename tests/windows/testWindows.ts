/*
 * Opens bare windows through koffi and sends them keys and mouse input by way of the system. The
 * window class is registered on loading, before openWindow can name it. A timer fetches the
 * thread's messages into one shared list, which takeMessages and forgetMessages empty again.
 * watchWindow works apart from that list: it replaces the window's procedure and so also hears
 * messages that never enter the queue.
 */
import koffi from 'koffi';
import type { Point, Rectangle } from '../../src/common/geometry';
import { type Handle, setCursor, WS_EX_TOPMOST } from '../../src/desktop/windows/systemLibraries';

/** Windows without a page, which stand for pickers and painting applications. */

const user32 = koffi.load('user32.dll');
const kernel32 = koffi.load('kernel32.dll');

// koffi works out the offsets from the order and the types of these fields, so they must follow
// the layout that RegisterClassW expects.
koffi.struct('WindowClass', {
  style: 'uint32',
  procedure: 'uintptr_t',
  classBytes: 'int',
  windowBytes: 'int',
  module: 'uintptr_t',
  icon: 'uintptr_t',
  cursor: 'uintptr_t',
  background: 'uintptr_t',
  menuName: 'const char16_t *',
  name: 'const char16_t *',
});
koffi.struct('Message', {
  window: 'uintptr_t',
  message: 'uint32',
  wParam: 'uintptr_t',
  lParam: 'intptr_t',
  time: 'uint32',
  x: 'int32',
  y: 'int32',
  reserved: 'uint32',
});
const getModule = kernel32.func('uintptr_t GetModuleHandleW(const char16_t *name)');
const getFunction = kernel32.func('uintptr_t GetProcAddress(uintptr_t module, const char *name)');
const registerClass = user32.func('uint16 RegisterClassW(WindowClass *details)');
const createWindow = user32.func(
  'uintptr_t CreateWindowExW(uint32 extendedStyle, const char16_t *kind, const char16_t *title, ' +
    'uint32 style, int x, int y, int width, int height, uintptr_t parent, uintptr_t menu, ' +
    'uintptr_t module, void *parameter)',
);
// Declared before SetWindowLongPtrW, whose last parameter names this type. watchWindow registers
// its callback with it too.
koffi.proto(
  'intptr_t __stdcall WindowProcedure(uintptr_t window, uint32 message, uintptr_t wParam, intptr_t lParam)',
);
const setProcedure = user32.func(
  'uintptr_t SetWindowLongPtrW(uintptr_t window, int which, WindowProcedure *procedure)',
);
const GWLP_WNDPROC = -4;
const processAsUsual = user32.func(
  'intptr_t DefWindowProcW(uintptr_t window, uint32 message, uintptr_t wParam, intptr_t lParam)',
);
const getRelatedWindow = user32.func('uintptr_t GetWindow(uintptr_t window, uint32 which)');
const GW_HWNDNEXT = 2;
const destroyWindow = user32.func('bool DestroyWindow(uintptr_t window)');
/**
 * _Out_ makes koffi copy the fetched message back into the object; without it the object would
 * stay empty.
 */
const peekMessage = user32.func(
  'bool PeekMessageW(_Out_ Message *message, uintptr_t window, uint32 first, uint32 last, uint32 remove)',
);
const dispatchMessage = user32.func('intptr_t DispatchMessageW(Message *message)');
const sendKey = user32.func(
  'void keybd_event(uint8 virtualKey, uint8 scanCode, uint32 flags, uintptr_t mark)',
);
const sendMouse = user32.func(
  'void mouse_event(uint32 flags, uint32 x, uint32 y, uint32 data, uintptr_t mark)',
);

const KIND = 'MorvaneTestWindow';
/** The window never takes the focus by itself. */
export const WS_EX_NOACTIVATE = 0x8000000n;
/**
 * In JavaScript "|" gives a signed number: WS_POPUP | WS_VISIBLE is -1879048192, which has the
 * same 32 bits as 0x90000000.
 */
const WS_POPUP = 0x80000000;
const WS_VISIBLE = 0x10000000;
const KEYEVENTF_KEYUP = 2;
const MOUSEEVENTF_WHEEL = 0x800;
export const MOUSEEVENTF_LEFTDOWN = 2;

// The procedure is the address of DefWindowProcW itself, so these windows need no JavaScript
// callback until watchWindow sets one.
registerClass({
  procedure: getFunction(getModule('user32.dll'), 'DefWindowProcW'),
  module: getModule(null),
  name: KIND,
});

/**
 * koffi gives a 64-bit value as a number or as a bigint, depending on its size. Both are turned
 * into bigint here, since 1 === 1n is false and takeMessages compares handles with ===.
 */
interface Received {
  window: Handle;
  message: number;
  wParam: bigint;
}
const received: Received[] = [];

/** Windows live on the messages that their thread fetches, as Electron's main process does. */
setInterval(() => {
  const message = {} as Received & Record<string, unknown>;
  // The last 1 takes the message off the queue; with 0 the loop would meet the same one again and
  // again. The 0 for the window means all windows of this thread.
  while (peekMessage(message, 0, 0, 0, 1)) {
    received.push({
      window: BigInt(message.window),
      message: message.message,
      wParam: BigInt(message.wParam),
    });
    dispatchMessage(message);
  }
}, 2);

/**
 * A picker stays on top and is not activated by a click; the other kind is a plain window. Both
 * are visible at once. As these are popup windows, the parent that CreateWindowExW takes is their
 * owner.
 */
export function openWindow(
  { x, y, width, height }: Rectangle,
  { isPicker = false, owner = 0n } = {},
): Handle {
  const style = isPicker ? Number(WS_EX_NOACTIVATE | WS_EX_TOPMOST) : 0;
  const title = isPicker ? 'Picker' : 'Painting';
  const place = [x, y, width, height];
  return BigInt(
    createWindow(
      style,
      KIND,
      title,
      WS_POPUP | WS_VISIBLE,
      ...place,
      owner,
      0,
      getModule(null),
      null,
    ),
  );
}
export const closeWindow = (window: Handle): void => void destroyWindow(window);

/** Tells of messages that Windows gives the window at once, and not when its thread fetches them. */
export function watchWindow(
  window: Handle,
  receive: (message: number, wParam: bigint) => void,
): void {
  // A registered callback stays valid after this call returns, as a window's procedure must. The
  // usual handling follows the report, and its result goes back to Windows.
  const procedure = koffi.register((...message: [bigint, number, bigint, bigint]) => {
    receive(message[1], BigInt(message[2]));
    return processAsUsual(...message);
  }, 'WindowProcedure *');
  setProcedure(window, GWLP_WNDPROC, procedure);
}

/** The next one below it; 0 where there is none. */
export const getWindowBelow = (window: Handle): Handle =>
  BigInt(getRelatedWindow(window, GW_HWNDNEXT));

export const forgetMessages = (): void => void received.splice(0);

/** What the window was told so far of these messages, each once. */
export function takeMessages(window: Handle, ...messages: number[]): [number, bigint][] {
  // The matches are copied out before any is removed, so the loop skips none, and they keep the
  // order in which they came. After two turns of the wheel a first call gives two entries, a
  // second call none.
  const isMeant = (entry: Received) => entry.window === window && messages.includes(entry.message);
  const taken = received.filter(isMeant);
  for (const entry of taken) received.splice(received.indexOf(entry), 1);
  return taken.map(({ message, wParam }) => [message, wParam]);
}

/**
 * The mark travels with both events as their extra information, by which a hook can tell where
 * they come from.
 */
export function pressKey(virtualKey: number, mark = 0): void {
  sendKey(virtualKey, 0, 0, mark);
  sendKey(virtualKey, 0, KEYEVENTF_KEYUP, mark);
}
export const holdKey = (virtualKey: number): void => sendKey(virtualKey, 0, 0, 0);
export const releaseKey = (virtualKey: number): void => sendKey(virtualKey, 0, KEYEVENTF_KEYUP, 0);
/**
 * 120 is one notch, turned away from the user.
 */
export const turnWheel = (mark = 0): void => sendMouse(MOUSEEVENTF_WHEEL, 0, 0, 120, mark);
/**
 * The button stays down until something else lets go of it.
 */
export const pressMouse = (): void => sendMouse(MOUSEEVENTF_LEFTDOWN, 0, 0, 0, 0);
export const pointAt = ({ x, y }: Point): void => void setCursor(x, y);
