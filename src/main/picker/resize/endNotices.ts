import type { ColorPickUserResizeEnd } from '../../../common/picker/windowRecords';
import { perDesktop } from '../../../desktop/current';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';

// A new resize ends those before it, while its page waits for the answer. Told now, their ends would reach
// the page after that answer, and it would take them for the end of the new one: they come with that.

type HeldEnds = { entry: ColorPickWindowEntry; unheardEnds: ColorPickUserResizeEnd[] };
const held = perDesktop(() => ({ ends: undefined as HeldEnds | undefined }));

/** Answers the ends that the page could not be told meanwhile. */
export function keepEndsBack(
  entry: ColorPickWindowEntry,
  endEarlierResizes: () => void,
): ColorPickUserResizeEnd[] {
  const unheardEnds: ColorPickUserResizeEnd[] = [];
  held.ends = { entry, unheardEnds };
  try {
    endEarlierResizes();
  } finally {
    held.ends = undefined;
  }
  return unheardEnds;
}

export function tellEnds(entry: ColorPickWindowEntry, ends: ColorPickUserResizeEnd[]): void {
  if (held.ends?.entry === entry) {
    held.ends.unheardEnds.push(...ends);
    return;
  }
  for (const end of ends) sendToPage(entry.window.page, 'ColorPickWindowUserResizeEnded', end);
}
