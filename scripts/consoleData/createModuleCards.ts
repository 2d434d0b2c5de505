import type { PresetModuleCard } from '../../src/common/preset/preset';
import { morvaneDezuderTypeToBasicKeysMap } from '../../src/pages/console/keys/keyModel';
import { type KeyDefinition, morvaneKeys } from '../../src/pages/console/keys/keyTable';
import { getParts } from './keyParts';

const ROWS_OF_A_CARD = 4;

/**
 * Each control, with its double press and the first of its combinations. Those of the trackball, which few
 * controllers have, stay away.
 */
export function createModuleCards(keys: KeyDefinition[]): PresetModuleCard[] {
  const cards = [...morvaneDezuderTypeToBasicKeysMap].map(([type, basicKeys]) => ({
    type,
    basicNames: basicKeys.map(id => morvaneKeys[id]?.name),
    items: [] as number[],
  }));
  const getRank = (key: KeyDefinition) => Number(key.compose) + getParts(key).length;
  const waiting = new Set(
    keys
      .filter(({ name }) => !/BALL|TOP_BAR_R/.test(name))
      .toSorted((a, b) => getRank(a) - getRank(b)),
  );
  // A combination goes to the other of its controls only where that one's card has room left.
  for (const part of [0, 1]) {
    for (const key of waiting) {
      const card = cards.find(({ basicNames }) => basicNames.includes(getParts(key)[part]));
      if (!card || card.items.length === ROWS_OF_A_CARD) continue;
      card.items.push(key.id);
      waiting.delete(key);
    }
  }
  return cards.map(({ type, items }) => ({ type, items }));
}
