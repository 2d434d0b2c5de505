import { findSwatchCardById, type SwatchCardRecord } from '../cards/swatchCard';
import {
  getBoundSwatchCardId,
  readBoundNumber,
  SWATCH_CARD_ID_CONFIG_KEY,
  SWATCH_CARD_PENDING_INDEX_CONFIG_KEY,
  withBoundSwatchCardId,
} from '../cards/swatchCardBinding';
import type { ColorPickerComponentInstance, ColorPickerHomeTab } from '../tabs/homeTab';
import { keepIfSame } from './keepIfSame';
import { normalizeComponentOrder } from './layoutOperation';
import { withComponentInstances } from './tabChanges';

type Tabs = readonly ColorPickerHomeTab[];
type Instances = readonly ColorPickerComponentInstance[];

/** Makes every swatch card of a layout show a card of the list, each card at most once per tab. */
export function reconcileSwatchCardBindings(
  tabs: Tabs,
  previousCards: readonly SwatchCardRecord[],
  cards: readonly SwatchCardRecord[],
  areCardsLoaded: boolean,
): Tabs {
  if (cards.length === 0 && !areCardsLoaded) return tabs;
  // A place in the list was meant for the list as it was when the layout came.
  const cardsByPlace = previousCards.length ? previousCards : cards;
  return changeInstances(tabs, instances => {
    const shownIds = new Set<number>();
    return instances.flatMap(instance => {
      const { componentType, config } = instance;
      if (componentType !== 'swatch-card') return [instance];
      const cardId = getBoundSwatchCardId(cardsByPlace, config);
      if (cardId === undefined || shownIds.has(cardId) || !findSwatchCardById(cards, cardId)) {
        return [];
      }
      shownIds.add(cardId);
      const isBound = readBoundNumber(config, SWATCH_CARD_ID_CONFIG_KEY) === cardId;
      return [isBound ? instance : { ...instance, config: withBoundSwatchCardId(config, cardId) }];
    });
  });
}

/** `cardIndex` finds the components that still name the card by its place in the list. */
export function removeSwatchCardInstancesFromTabs(
  tabs: Tabs,
  cardId: number,
  cardIndex?: number,
): Tabs {
  return changeInstances(tabs, instances =>
    instances.filter(({ componentType, config }) => {
      if (componentType !== 'swatch-card') return true;
      const boundId = readBoundNumber(config, SWATCH_CARD_ID_CONFIG_KEY);
      if (boundId !== undefined) return boundId !== cardId;
      const pendingIndex = readBoundNumber(config, SWATCH_CARD_PENDING_INDEX_CONFIG_KEY);
      return pendingIndex === undefined || pendingIndex !== cardIndex;
    }),
  );
}

function changeInstances(tabs: Tabs, change: (instances: Instances) => Instances): Tabs {
  return keepIfSame(
    tabs,
    tabs.map(tab =>
      withComponentInstances(tab, normalizeComponentOrder(change(tab.componentInstances))),
    ),
  );
}
