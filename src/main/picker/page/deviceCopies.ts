import { isDeepStrictEqual } from 'node:util';
import { desktop, perDesktop } from '../../../desktop/current';
import type { ColorPickWindowEntry } from '../../registry/pickers';

/**
 * What the device service has of something that the user edits here. It keeps cards and layouts, and hears of no
 * edit while its controller is away.
 */
export interface DeviceCopy {
  content: unknown;
  hasMissedEdit: boolean;
  /** What it had until it heard of a missed edit, and may bring once more. */
  outdated?: { content: unknown; until: number };
}

/** By then, no show is under way any more that the device service sent before it heard of an edit. */
const SHOWS_UNDER_WAY_MS = 5000;

const createCopy = (): DeviceCopy => ({ content: undefined, hasMissedEdit: false });

const cards = perDesktop(() => ({ copy: createCopy() }));
const tabs = new WeakMap<ColorPickWindowEntry, DeviceCopy>();

/** Of the cards, which all pickers share. */
export const getCardsCopy = (): DeviceCopy => cards.copy;

/** Of the tabs of one picker. */
export function getTabsCopy(entry: ColorPickWindowEntry): DeviceCopy {
  const copy = tabs.get(entry) ?? createCopy();
  tabs.set(entry, copy);
  return copy;
}

/** The user has made this of it. */
export function noteEdit(copy: DeviceCopy, content: unknown, isHeard: boolean): void {
  if (isHeard) {
    if (copy.hasMissedEdit) {
      const until = desktop.clock.now() + SHOWS_UNDER_WAY_MS;
      copy.outdated = { content: copy.content, until };
    }
    copy.content = content;
  }
  copy.hasMissedEdit = !isHeard;
}

/** The device service brings its own: false when that is only what it had before an edit that it has missed. */
export function isNews(copy: DeviceCopy, content: unknown): boolean {
  const { hasMissedEdit, outdated } = copy;
  const isLike = (other: unknown) => isDeepStrictEqual(withoutNull(content), withoutNull(other));
  if (hasMissedEdit && isLike(copy.content)) return false;
  if (outdated && outdated.until > desktop.clock.now() && isLike(outdated.content)) return false;
  // It has gone on since, and means also the first ones when it brings them again.
  if (!isLike(copy.content)) copy.outdated = undefined;
  Object.assign(copy, { content, hasMissedEdit: false });
  return true;
}

/** What is not set may be left out, or be null. */
function withoutNull(content: unknown): unknown {
  return JSON.parse(JSON.stringify([content], (_key, value) => value ?? undefined));
}
