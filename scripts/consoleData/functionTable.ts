import { BuildInKeyType } from '../../src/common/preset/builtIn';
import type { TranslationKey } from '../../src/common/translations';

/** One line of an application's table: a function, a category of them, or a line between them. */
export type TableEntry = FunctionRow | CategoryRow | typeof separator;

export interface FunctionRow {
  /** Stands in presets and never changes: a new function takes the next free one of its application. */
  id: number;
  textId: TranslationKey;
  keyType: BuildInKeyType;
  /** The application's default; empty for none. */
  shortcut: { win: string; mac: string };
}

export interface CategoryRow {
  textId: TranslationKey;
  entries: TableEntry[];
}

export const separator = 'separator';

export function category(textId: TranslationKey, entries: TableEntry[]): CategoryRow {
  return { textId, entries };
}

/** For a button. Without a shortcut of its own, macOS has that of Windows with its own modifiers. */
export function key(id: number, textId: TranslationKey, win = '', mac = toMac(win)): FunctionRow {
  return { id, textId, keyType: BuildInKeyType.Key, shortcut: { win, mac } };
}

/** For a turning key: "Ctrl+[/]" are its shortcuts to the left and to the right. */
export function turn(id: number, textId: TranslationKey, win = '', mac = toMac(win)): FunctionRow {
  return { id, textId, keyType: BuildInKeyType.Rot, shortcut: { win, mac } };
}

export function getFunctions(entries: TableEntry[]): FunctionRow[] {
  return entries.flatMap(entry => {
    if (entry === separator) return [];
    return 'entries' in entry ? getFunctions(entry.entries) : [entry];
  });
}

function toMac(shortcut: string): string {
  return shortcut.replaceAll('Ctrl', 'Cmd').replaceAll('Alt', 'Opt');
}
