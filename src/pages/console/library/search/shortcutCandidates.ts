/**
 * The shortcuts that a text of the built-in data describes: one a line, maybe after a label, with "/"
 * between the keys of two functions in one.
 *
 *     'Windows: Ctrl+Z\nMac: Cmd+Z' → ['Ctrl+Z', 'Cmd+Z']
 *     'Ctrl+[/]' → ['Ctrl+[', 'Ctrl+]']
 */
export function getShortcutSearchCandidates(text: string): string[] {
  return text
    .split(/[\r\n]+/)
    .map(withoutLabel)
    .flatMap(splitShortcutCandidates)
    .map(shortcut => shortcut.trim())
    .filter(Boolean);
}

/** The colon may also be a key: ":" or "Shift+:". */
function withoutLabel(line: string): string {
  const [, label, shortcut] = /^([^:：]+)[:：](.*)$/.exec(line) ?? [];
  return label === undefined || shortcut === undefined || label.includes('+') ? line : shortcut;
}

function splitShortcutCandidates(shortcut: string): string[] {
  if (shortcut.includes('++')) return [shortcut];
  const keys = shortcut.split('+');
  const index = keys.findIndex(key => key.includes('/') && key.trim() !== '/');
  const alternatives = keys[index]?.split('/').filter(Boolean);
  return alternatives?.map(key => keys.with(index, key).join('+')) ?? [shortcut];
}
