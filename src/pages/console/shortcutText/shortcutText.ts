import { isShortcutModifier, normalizeShortcutPart } from './shortcutTokens';

const PLUS = '+';

export interface ParsedShortcut {
  /** The first token that is no modifier. */
  mainKey?: string;
  /** In the order of their first appearance. */
  modifiers: ReadonlySet<string>;
  parts: readonly string[];
}

/** "+" is a key only alone or at the end of "…++"; elsewhere it separates. */
export function splitShortcutText(text: string): string[] {
  const trimmed = text.trim();
  if (trimmed === PLUS) return [PLUS];
  const endsWithPlus = trimmed.endsWith(PLUS + PLUS);
  const parts = (endsWithPlus ? trimmed.slice(0, -2) : trimmed)
    .split(PLUS)
    .map(part => part.trim())
    .filter(Boolean);
  return endsWithPlus ? [...parts, PLUS] : parts;
}

/** The form in which shortcuts are stored and compared; modifiers keep their order. */
export function normalizeShortcutText(text: string): string {
  return splitShortcutText(text).map(normalizeShortcutPart).join(PLUS);
}

export function parseShortcutText(text = ''): ParsedShortcut {
  const parts = splitShortcutText(normalizeShortcutText(text));
  return {
    mainKey: parts.find(part => !isShortcutModifier(part)),
    modifiers: new Set(parts.filter(isShortcutModifier)),
    parts,
  };
}

export function buildShortcutText(modifiers: Iterable<string>, mainKey?: string): string {
  const parts = normalizeModifiers(modifiers);
  const key = normalizeShortcutPart(mainKey?.trim() ?? '');
  return (key ? [...parts, key] : parts).join(PLUS);
}

/** A modifier that is switched on comes last. */
export function toggleShortcutModifier(modifiers: Iterable<string>, token: string): Set<string> {
  const toggled = new Set(normalizeModifiers(modifiers));
  const modifier = normalizeShortcutPart(token.trim());
  if (isShortcutModifier(modifier) && !toggled.delete(modifier)) toggled.add(modifier);
  return toggled;
}

function normalizeModifiers(names: Iterable<string>): string[] {
  return [...names].map(name => normalizeShortcutPart(name.trim())).filter(isShortcutModifier);
}
