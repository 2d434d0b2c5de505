import type { Point } from '../../../common/geometry';
import {
  resolveColorPickOpenDirection,
  resolveColorPickPinnedTabPlacement,
  resolveColorPickTabPlacement,
} from '../../../common/picker/openDirection';
import type { ColorPickWindowEntry } from '../../registry/pickers';

// On which side of its panel a picker has its tab rail.

export function placeTabsBesideCursor(entry: ColorPickWindowEntry, mouse: Point): void {
  entry.tabPlacement = resolveColorPickTabPlacement({
    direction: resolveColorPickOpenDirection(entry.config.openDirection),
    mouse,
    windowBounds: entry.window.getBounds(),
  });
}

export function placePinnedTabs(entry: ColorPickWindowEntry): void {
  const { tabPlacement, config } = entry;
  entry.tabPlacement = resolveColorPickPinnedTabPlacement(tabPlacement, config.openDirection);
}
