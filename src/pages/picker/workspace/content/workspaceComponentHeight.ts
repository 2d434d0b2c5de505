/*
 * Gathers what the size function needs from the instance and the card list, and keeps no state of
 * its own.
 */
import type { SwatchCardRecord } from '../../state/cards/swatchCard';
import { getBoundSwatchCard } from '../../state/cards/swatchCardBinding';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import { getColorPickerComponentHeight } from '../../state/looks/componentSizes';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { getColorPickerComponentWheelStyle } from '../../state/tabs/componentCatalog';
import type { ColorPickerComponentInstance } from '../../state/tabs/homeTab';

/** Height of a component on its tab; a swatch card's depends on its colours. */
export function getWorkspaceComponentHeight(
  component: ColorPickerComponentInstance,
  size: ColorPickerSizeLevel,
  layoutMode: ColorPickerLayoutMode,
  cards: readonly SwatchCardRecord[],
): number {
  // Wheel style and colour count are passed for every type. A bound card with 12 colours gives 12;
  // without a bound card the count is 0, so the result never rests on undefined.
  return getColorPickerComponentHeight(
    component.componentType,
    size,
    getColorPickerComponentWheelStyle(component),
    getBoundSwatchCard(cards, component.config)?.colors.length ?? 0,
    layoutMode,
  );
}
