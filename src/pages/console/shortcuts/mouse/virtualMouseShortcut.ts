import {
  buildShortcutText,
  parseShortcutText,
  toggleShortcutModifier,
} from '../../shortcutText/shortcutText';
import { type MouseActionId, virtualMouseActions } from './mouseActions';

// Of a shortcut the mouse keeps modifiers and its own actions; a key of the keyboard is dropped.

export function getVirtualMouseShortcutParts(shortcut: string) {
  const { modifiers, parts } = parseShortcutText(shortcut);
  return { modifiers, action: virtualMouseActions.find(action => parts.includes(action.shortcut)) };
}

/** The shortcut after a click on a region: a second click takes the action off. */
export function pressVirtualMouseAction(shortcut: string, id: MouseActionId): string {
  const { modifiers, action } = getVirtualMouseShortcutParts(shortcut);
  const pressed = virtualMouseActions.find(action => action.id === id);
  return buildShortcutText(modifiers, pressed === action ? undefined : pressed?.shortcut);
}

export function toggleVirtualMouseModifier(shortcut: string, token: string): string {
  const { modifiers, action } = getVirtualMouseShortcutParts(shortcut);
  return buildShortcutText(toggleShortcutModifier(modifiers, token), action?.shortcut);
}
