/*
 * Splits a shortcut into the set of its parts, in which each drawn key looks up its own token; an
 * empty cap is never selected.
 */
import { parseShortcutText } from '../../shortcutText/shortcutText';
import type { KeyDescriptor } from './keyboardKeys';

export function getSelectedKeys(shortcut: string): ReadonlySet<string> {
  return new Set(parseShortcutText(shortcut).parts);
}

export function isKeySelected({ shortcut }: KeyDescriptor, keys: ReadonlySet<string>): boolean {
  return shortcut !== undefined && keys.has(shortcut);
}
