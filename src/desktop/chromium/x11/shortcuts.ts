import x11Package from 'x11';
import type { Unsubscribe } from '../../desktop';
import { answer, type X11 } from './connectX11';

const MODIFIERS: Record<string, number> = {
  Shift: 1,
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
  const symbolName = SYMBOL_NAMES[key] ?? (key.length === 1 ? key.toLowerCase() : key);
  const symbol = x11Package.keySyms[`XK_${symbolName}`]?.code;
  if (symbol === undefined || parts.some(part => !(part in MODIFIERS))) return undefined;
  const modifiers = parts.reduce((all, part) => all | (MODIFIERS[part] as number), 0);

  let keycode: number | undefined;
  let isOver = false;
  void findKeycode(x11, symbol).then(found => {
    if (isOver || found === undefined) return;
    keycode = found;
    for (const locks of LOCKS) {
      client.GrabKey(root, 0, modifiers | locks, found, 1, 1, error => {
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

async function findKeycode({ client, keycodes }: X11, symbol: number): Promise<number | undefined> {
  const { first, last } = keycodes;
  const rows = await answer<number[][]>(done =>
    client.GetKeyboardMapping(first, last - first + 1, done),
  );
  const row = rows.findIndex(symbols => symbols.includes(symbol));
  return row < 0 ? undefined : first + row;
}
