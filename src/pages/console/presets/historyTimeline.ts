import type { Patches } from 'mutative';

/** What a change is called when it is undone: a text, or one to translate. */
export interface HistoryAction {
  text?: string;
  textId?: string;
}

export interface HistoryRecord {
  patches: Patches;
  inversePatches: Patches;
  action?: HistoryAction;
}

/** The records before `position` are applied; the others can be redone. */
export interface HistoryTimeline {
  position: number;
  records: readonly HistoryRecord[];
}
