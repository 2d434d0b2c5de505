import x11Package from 'x11';
import type { Unsubscribe } from '../../desktop';
import { answer, type X11 } from './connectX11';

const SHIFT = 1;
const MODIFIERS: Record<string, number> = {
  Shift: SHIFT,
  Control: 4,
  Ctrl: 4,
  CommandOrControl: 4,
  CmdOrCtrl: 4,
  Alt: 8,
  Super: 64,
  Meta: 64,
};
const ALL_MODIFIERS = 1 | 4 | 8 | 64;
/** Caps Lock and Num Lock count as modifiers, and must not make a difference. */
const LOCKS = [0, 2, 16, 2 | 16];

/** Keys whose names in accelerators differ from the names of their symbols. */
const SYMBOL_NAMES: Record<string, string> = {
  Space: 'space',
  Enter: 'Return',
  Esc: 'Escape',
  Backspace: 'BackSpace',
  PageUp: 'Prior',
  PageDown: 'Next',
  Plus: 'plus',
  '.': 'period',
  '-': 'minus',
  numdec: 'KP_Decimal',
  numsub: 'KP_Subtract',
  numenter: 'KP_Enter',
};

/**
 * "CommandOrControl+Shift+K", wherever the focus is. Nothing for a key that does not exist. Another
 * program may hold the shortcut; the X server tells so only later, and `refused` is called then.
 */
export function grabShortcut(
  x11: X11,
  accelerator: string,
  action: () => void,
  refused: () => void,
): Unsubscribe | undefined {
  const { client, root } = x11;
  const parts = accelerator.split('+');
  const key = parts.pop() ?? '';
  const symbol = x11Package.keySyms[`XK_${findSymbolName(key)}`]?.code;
  if (symbol === undefined || parts.some(part => !(part in MODIFIERS))) return undefined;
  let modifiers = parts.reduce((all, part) => all | (MODIFIERS[part] as number), 0);

  let keycode: number | undefined;
  let isOver = false;
  void findKey(x11, symbol).then(found => {
    if (isOver || !found) return;
    keycode = found.keycode;
    if (found.needsShift) modifiers |= SHIFT;
    for (const locks of LOCKS) {
      client.GrabKey(root, 0, modifiers | locks, found.keycode, 1, 1, error => {
        if (error && locks === 0) refused();
        return true;
      });
    }
  });
  const stop = x11.onEvent(event => {
    if (event.name !== 'KeyPress' || event.keycode !== keycode) return;
    if ((event.buttons & ALL_MODIFIERS) === modifiers) action();
  });
  return () => {
    if (isOver) return;
    isOver = true;
    stop();
    if (keycode === undefined) return;
    for (const locks of LOCKS) client.UngrabKey(root, keycode, modifiers | locks);
  };
}

function findSymbolName(key: string): string {
  if (/^num\d$/.test(key)) return `KP_${key.slice(3)}`;
  return SYMBOL_NAMES[key] ?? (key.length === 1 ? key.toLowerCase() : key);
}

/** On some keyboards digits need Shift, and the same key without it is another shortcut. */
async function findKey(
  { client, keycodes }: X11,
  symbol: number,
): Promise<{ keycode: number; needsShift: boolean } | undefined> {
  const { first, last } = keycodes;
  const rows = await answer<number[][]>(done =>
    client.GetKeyboardMapping(first, last - first + 1, done),
  );
  // Each keyboard layout has two columns: without Shift and with it.
  for (let column = 0; column < (rows[0]?.length ?? 0); column += 2) {
    const row = rows.findIndex(symbols => symbols.slice(column, column + 2).includes(symbol));
    if (row < 0) continue;
    // On the keypad, Num Lock takes the place of Shift.
    const isOnKeypad = symbol >= 0xff80 && symbol <= 0xffbd;
    return { keycode: first + row, needsShift: !isOnKeypad && rows[row]?.[column] !== symbol };
  }
  return undefined;
}
