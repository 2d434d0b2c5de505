import type { ColorPickUserResizeEnd } from '../../../common/picker/windowRecords';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';

// A new resize ends those before it, while its page waits for the answer. Told now, their ends would reach
// the page after that answer, and it would take them for the end of the new one: they come with that.

let waiting: { entry: ColorPickWindowEntry; unheardEnds: ColorPickUserResizeEnd[] } | undefined;

/** Answers the ends that the page could not be told meanwhile. */
export function keepEndsBack(
  entry: ColorPickWindowEntry,
  endEarlierResizes: () => void,
): ColorPickUserResizeEnd[] {
  const unheardEnds: ColorPickUserResizeEnd[] = [];
  waiting = { entry, unheardEnds };
  try {
    endEarlierResizes();
  } finally {
    waiting = undefined;
  }
  return unheardEnds;
}

export function tellEnds(entry: ColorPickWindowEntry, ends: ColorPickUserResizeEnd[]): void {
  if (waiting?.entry === entry) {
    waiting.unheardEnds.push(...ends);
    return;
  }
  for (const end of ends) sendToPage(entry.window.page, 'ColorPickWindowUserResizeEnded', end);
}
