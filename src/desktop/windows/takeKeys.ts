import type { HookOrders } from './hookState';
import type { Handle } from './systemLibraries';

/** The messages by which a window gets its keys. */
const WM_SPACE_PAN = 0x8001;
const WM_NUMERIC_KEY = 0x8002;

const SPACE = 32;
const MODIFIERS = [0x10, 0x11, 0x12, 0x5b, 0x5c];

const EDITING_KEYS = new Set([8, 13, 27, 38, 40, 108, 109, 110, 189, 190]);

/** Digits of the main row and the keypad, and what else edits a number. */
export function isNumericKey(virtualKey: number): boolean {
  return (
    (virtualKey >= 48 && virtualKey <= 57) ||
    (virtualKey >= 96 && virtualKey <= 105) ||
    EDITING_KEYS.has(virtualKey)
  );
}

interface Surroundings {
  /** The window that a press would go to; one that lets clicks through is not there. */
  windowAtCursor(): Handle;
  foregroundWindow(): Handle;
  isKeyDown(virtualKey: number): boolean;
  post(window: Handle, message: number, wParam: bigint, lParam: bigint): void;
}

type KeyWindows = Pick<HookOrders, 'spaceWindows' | 'numericWindows'>;

/**
 * Decides for each key whether a window without the focus gets it, and answers true then. Whoever got a
 * key's first press also gets what follows, wherever the cursor goes.
 */
export function createKeyTaker({
  windowAtCursor,
  foregroundWindow,
  isKeyDown,
  post,
}: Surroundings): (virtualKey: number, isDown: boolean, windows: KeyWindows) => boolean {
  /** By key; nothing for those of the application in front. */
  const receivers = new Map<number, Handle | undefined>();

  function findReceiver(takers: Handle[]): Handle | undefined {
    if (takers.length === 0 || MODIFIERS.some(isKeyDown)) return undefined;
    const window = windowAtCursor();
    return takers.includes(window) && window !== foregroundWindow() ? window : undefined;
  }

  return (virtualKey, isDown, { spaceWindows, numericWindows }) => {
    const isSpace = virtualKey === SPACE;
    if (!isSpace && !isNumericKey(virtualKey)) return false;
    const isRepeated = receivers.has(virtualKey);
    if (isDown && !isRepeated) {
      receivers.set(virtualKey, findReceiver(isSpace ? spaceWindows : numericWindows));
    }
    const receiver = receivers.get(virtualKey);
    if (!isDown) receivers.delete(virtualKey);
    if (!receiver) return false;
    if (!isSpace && isDown) post(receiver, WM_NUMERIC_KEY, BigInt(virtualKey), 0n);
    else if (isSpace && !(isDown && isRepeated)) {
      post(receiver, WM_SPACE_PAN, BigInt(isDown), 0n);
    }
    return true;
  };
}
