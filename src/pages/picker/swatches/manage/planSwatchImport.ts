import type { SwatchFile } from '../../../../common/picker/windowRecords';
import type { SwatchImportRow } from '../../components/dialogs/swatchImportResult';
import {
  createUniqueSwatchCardTitle,
  isSameSwatchCardColorSet,
  type SwatchCardRecord,
} from '../../state/cards/swatchCard';
import { deserializeSwatchCardImport } from '../palette/importSwatchCard';
import type { ImportedSwatchCard } from '../palette/paletteColor';

/** With each change of a colour, all cards go to the other pickers and to the device service. */
const MAX_COLORS = 10_000;

/**
 * What becomes of palette files that are added to the cards: the new cards, in the order in which they go
 * to the front of the list, and a row for each file. Cards that are there already are left out.
 */
export function planSwatchImport(
  files: readonly SwatchFile[],
  cards: readonly SwatchCardRecord[],
): { added: ImportedSwatchCard[]; rows: SwatchImportRow[] } {
  const added: ImportedSwatchCard[] = [];

  function plan({ fileName, data }: SwatchFile): SwatchImportRow {
    const result = deserializeSwatchCardImport(fileName, data);
    if (!result.ok) return { fileName, reason: result.reason };
    const { card } = result;
    if (card.colors.length > MAX_COLORS) return { fileName, reason: 'too-many-colors' };
    const all = [...added, ...cards];
    const namesakes = all.filter(({ title }) => title === card.title);
    if (namesakes.some(({ colors }) => isSameSwatchCardColorSet(colors, card.colors))) {
      return { fileName, reason: 'duplicate' };
    }
    if (namesakes.length === 0) {
      added.push(card);
      return { fileName };
    }
    const title = createUniqueSwatchCardTitle(all, number => `${card.title} ${number}`);
    added.push({ ...card, title });
    return { fileName, reason: 'renamed', renamedTitle: title };
  }
  // The last one first, since each card goes in front of those before it.
  const rows = files.toReversed().map(plan).reverse();
  return { added, rows };
}
