/*
 * Applies one add, move or remove to a tab's component list and returns a new list, or the same
 * list when the operation is refused. Callers tell a refusal by that identity, so each failed
 * check must return `instances` itself and not a copy. Accepted edits end in
 * normalizeComponentOrder, which makes every `order` equal to the component's place again.
 */
import { findSwatchCardById, type SwatchCardRecord } from '../cards/swatchCard';
import { getBoundSwatchCardId, SWATCH_CARD_ID_CONFIG_KEY } from '../cards/swatchCardBinding';
import { getColorPickerComponentInstanceLimit } from '../tabs/componentCatalog';
import type { ColorPickerComponentInstance } from '../tabs/homeTab';
import type { ColorPickerLayoutOperation } from './homeIntent';
import { keepIfSame } from './keepIfSame';

type Instances = readonly ColorPickerComponentInstance[];

/** Gives the very list back when the operation does not fit it (any more). */
export function applyComponentLayoutOperation(
  instances: Instances,
  operation: ColorPickerLayoutOperation,
  cards: readonly SwatchCardRecord[],
): Instances {
  if (operation.kind === 'add') return addComponent(instances, operation, cards);

  const { instanceId, fromIndex } = operation;
  const instance = instances[fromIndex];
  // The id must still sit at the place that the sender saw. This refuses an operation made against
  // an older list, and also any `fromIndex` outside the list.
  if (instance?.instanceId !== instanceId) return instances;
  const others = instances.toSpliced(fromIndex, 1);
  if (operation.kind === 'remove') return normalizeComponentOrder(others);

  const { targetIndex } = operation;
  // A move must land on an occupied place, so the length itself is refused here, although an add
  // accepts it.
  if (!instances[targetIndex] || targetIndex === fromIndex) return instances;
  // The target is the final place, counted after the component is taken out: moving a from 0 to 2
  // in a, b, c, d gives b, c, a, d.
  return normalizeComponentOrder(others.toSpliced(targetIndex, 0, instance));
}

function addComponent(
  instances: Instances,
  operation: ColorPickerLayoutOperation & { kind: 'add' },
  cards: readonly SwatchCardRecord[],
): Instances {
  const { temporaryInstanceId: instanceId, componentType, targetIndex: order } = operation;
  const sameType = instances.filter(instance => instance.componentType === componentType);
  // A place equal to the length is allowed and appends. Ids must stay unique within the tab,
  // because later edits find components by them.
  if (
    order < 0 ||
    order > instances.length ||
    instances.some(instance => instance.instanceId === instanceId) ||
    sameType.length >= getColorPickerComponentInstanceLimit(componentType)
  ) {
    return instances;
  }
  const added = { instanceId, componentType, order };
  if (componentType !== 'swatch-card') {
    return normalizeComponentOrder(instances.toSpliced(order, 0, added));
  }
  const cardId = operation.swatchCardId ?? findFirstFreeSwatchCardId(instances, cards);
  // A card named by the operation may be shown already or be gone from the list, so both are
  // checked even though the search above skips taken cards.
  const isFree = !resolveTakenSwatchCardIds(instances, cards).has(cardId);
  if (!isFree || !findSwatchCardById(cards, cardId)) return instances;
  const config = { [SWATCH_CARD_ID_CONFIG_KEY]: cardId };
  return normalizeComponentOrder(instances.toSpliced(order, 0, { ...added, config }));
}

/** The first card of the list that the tab does not show yet. */
function findFirstFreeSwatchCardId(
  instances: Instances,
  cards: readonly SwatchCardRecord[],
): number | undefined {
  const takenIds = resolveTakenSwatchCardIds(instances, cards);
  return cards.find(card => !takenIds.has(card.id))?.id;
}

/** The ids of the cards that a tab shows: it shows no card twice. */
export function resolveTakenSwatchCardIds(
  instances: Instances,
  cards: readonly SwatchCardRecord[],
): ReadonlySet<number | undefined> {
  // A swatch card without a resolvable card puts undefined in the set, which matches no card's id.
  return new Set(
    instances
      .filter(({ componentType }) => componentType === 'swatch-card')
      .map(({ config }) => getBoundSwatchCardId(cards, config)),
  );
}

/**
 * Copies only the components whose `order` is off: after a removal, orders 0, 2, 3 become 0, 1, 2
 * and the first object is shared. A list that is already in order comes back itself.
 */
export function normalizeComponentOrder(instances: Instances): Instances {
  return keepIfSame(
    instances,
    instances.map((instance, order) =>
      instance.order === order ? instance : { ...instance, order },
    ),
  );
}
