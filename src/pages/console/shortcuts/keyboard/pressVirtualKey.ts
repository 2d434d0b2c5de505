import {
  buildShortcutText,
  parseShortcutText,
  toggleShortcutModifier,
} from '../../shortcutText/shortcutText';
import { isShortcutModifier } from '../../shortcutText/shortcutTokens';

/** The shortcut after a click on a drawn key: a second click takes the key off. */
export function pressVirtualKey(shortcut: string, token: string): string {
  const { modifiers, mainKey } = parseShortcutText(shortcut);
  return isShortcutModifier(token)
    ? buildShortcutText(toggleShortcutModifier(modifiers, token), mainKey)
    : buildShortcutText(modifiers, token === mainKey ? undefined : token);
}
