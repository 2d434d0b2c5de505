import { computed } from '@preact/signals-react';
import type { ShortcutRecord } from '../../../common/preset/preset';
import { t, toTypedText, translateName } from '../../kit/translations';
import { normalizeShortcutText } from '../shortcutText/shortcutText';
import { currentPresetTags, presetIsLoading } from './currentPreset';
import { editPreset } from './presetHistory';

const emptyPresetShortcutRecords: ShortcutRecord[] = [];

/** The named shortcuts of the preset, each once. */
export const currentPresetShortcutRecords = computed(() => {
  const records = currentPresetTags.value;
  if (!records) return emptyPresetShortcutRecords;
  const byShortcut = new Map<string, ShortcutRecord>();
  for (const record of records) {
    const shortcut = normalizeShortcutText(record.shortcut);
    if (shortcut && !byShortcut.has(shortcut)) byShortcut.set(shortcut, { ...record, shortcut });
  }
  return [...byShortcut.values()];
});

/** A shipped name that stays as it is shown is stored as what it is in every language. */
function rename(record: ShortcutRecord, desc: string): void {
  if (toTypedText(translateName(record.desc)) !== desc) record.desc = desc;
}

/** Adds a record or renames it; false when its shortcut or its name is empty, or there is no preset yet. */
export function savePresetShortcutRecord(record: ShortcutRecord): boolean {
  const shortcut = normalizeShortcutText(record.shortcut);
  const desc = record.desc.trim();
  if (!shortcut || !desc || presetIsLoading.peek()) return false;
  editPreset(preset => {
    preset.tags ??= [];
    const existing = preset.tags.find(tag => normalizeShortcutText(tag.shortcut) === shortcut);
    if (existing) {
      existing.shortcut = shortcut;
      rename(existing, desc);
    } else preset.tags.push({ shortcut, desc });
  }, t('PresetUndoRedo.shortcutName'));
  return true;
}

/** Shortcuts are compared as they are stored. */
export function setPresetTagsShortcutDesc(records: readonly ShortcutRecord[]): void {
  const named = records.filter(({ shortcut }) => shortcut);
  if (named.length === 0) return;
  editPreset(preset => {
    preset.tags ??= [];
    for (const { shortcut, desc } of named) {
      const existing = preset.tags.find(tag => tag.shortcut === shortcut);
      if (existing) rename(existing, desc);
      else preset.tags.push({ shortcut, desc });
    }
  }, t('PresetUndoRedo.shortcutName'));
}
