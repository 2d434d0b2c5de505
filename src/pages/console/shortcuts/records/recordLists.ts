/*
 * Filters and orders the records for the list, leaving the given array unchanged.
 */
import type { ShortcutRecord } from '../../../../common/preset/preset';
import { foldForSearch } from '../../../kit/translations';

/** By name, whole matches first. */
export function searchShortcutRecordList(
  records: readonly ShortcutRecord[],
  text: string,
): readonly ShortcutRecord[] {
  const query = foldForSearch(text);
  // A text that folds to nothing is no search: the records stay as they are.
  if (!query) return records;
  const matches = records.filter(({ desc }) => foldForSearch(desc).includes(query));
  const isExact = ({ desc }: ShortcutRecord) => foldForSearch(desc) === query;
  return [...matches.filter(isExact), ...matches.filter(record => !isExact(record))];
}

/** With the shortcut that has just been recorded in front. */
export function getShortcutRecordList(
  records: readonly ShortcutRecord[],
  temporaryRecord: string,
): readonly ShortcutRecord[] {
  if (!temporaryRecord) return records;
  const isTemporary = ({ shortcut }: ShortcutRecord) => shortcut === temporaryRecord;
  // A shortcut that already has a record moves to the front with its name; otherwise a nameless
  // record is made, which is not added to `records`.
  const record = records.find(isTemporary) ?? { shortcut: temporaryRecord, desc: '' };
  return [record, ...records.filter(other => other !== record)];
}
