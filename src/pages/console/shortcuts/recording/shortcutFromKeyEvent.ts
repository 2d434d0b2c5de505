import { getShortcutTokenFromKeyboardEvent } from '../../shortcutText/keyEventToken';
import { shortcutModifierOrder } from '../../shortcutText/shortcutTokens';

type HeldModifiers = Pick<KeyboardEvent, 'ctrlKey' | 'altKey' | 'shiftKey' | 'metaKey'>;
export type RecordedKeyEvent = HeldModifiers & Pick<KeyboardEvent, 'key' | 'code'>;

/** All that is held at a key press, modifiers first and in the order in which they were pressed. */
export function getShortcutFromKeyboardEvent(
  event: RecordedKeyEvent,
  pressedModifiers: readonly string[],
): string {
  const token = getShortcutTokenFromKeyboardEvent(event);
  const modifiers = getShortcutModifiers(event, pressedModifiers);
  const parts = token && !modifiers.includes(token) ? [...modifiers, token] : modifiers;
  return parts.join('+');
}

/** Those that were not seen pressed come last, in the system's order. */
function getShortcutModifiers(
  event: HeldModifiers,
  pressedModifiers: readonly string[],
): readonly string[] {
  const held = shortcutModifierOrder.filter(token => isModifierKeyActive(event, token));
  const seen = pressedModifiers.filter(token => held.includes(token));
  return [...new Set([...seen, ...held])];
}

export function isModifierKeyActive(event: HeldModifiers, token: string): boolean {
  switch (token) {
    case 'CTRL':
      return event.ctrlKey;
    case 'ALT':
    case 'OPT':
      return event.altKey;
    case 'SHIFT':
      return event.shiftKey;
    default:
      return event.metaKey;
  }
}
