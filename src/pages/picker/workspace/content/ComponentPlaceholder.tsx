/*
 * Chooses a still picture by type, theme, gamut mode and size, and gives it the room that the
 * component itself takes. The hidden colour panel uses the measures of the Lab layout, with a box
 * around the image; other types fill the width at the height from the size table function. The
 * images cannot be dragged or selected and let the pointer through, so they do not get in the way
 * of dragging the tile.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { translateName } from '../../../kit/translations';
import { getComponentPlaceholder } from '../../state/looks/componentPlaceholders';
import { getColorPickerComponentHeight } from '../../state/looks/componentSizes';
import { getLABLayout } from '../../state/looks/sectionSizes';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { getColorPickerComponentTranslationKey } from '../../state/tabs/componentCatalog';
import type { ColorPickerComponentInstance } from '../../state/tabs/homeTab';

/** The picture of a component that does not show itself while its layout is edited. */
export function ComponentPlaceholder({
  component: { componentType, mode },
  size,
  theme,
}: {
  component: ColorPickerComponentInstance;
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
}) {
  // Any mode other than 'full-gamut', even undefined or one meant for a wheel, counts as
  // 'hidden-gamut'.
  const panelMode = mode === 'full-gamut' ? mode : 'hidden-gamut';
  const src = getComponentPlaceholder(componentType, theme, panelMode, size);
  const name = translateName(getColorPickerComponentTranslationKey(componentType));
  if (componentType === 'hidden-color-panel') {
    const { sectionWidth, sectionHeight, contentOffsetX, contentOffsetY, mainCanvasSize } =
      getLABLayout(size);
    return (
      <div style={{ width: sectionWidth, height: sectionHeight }}>
        <img
          src={src}
          alt={name}
          draggable={false}
          className="pointer-events-none max-w-none select-none"
          style={{ margin: `${contentOffsetY}px ${contentOffsetX}px`, width: mainCanvasSize }}
        />
      </div>
    );
  }
  return (
    <img
      src={src}
      alt={name}
      draggable={false}
      className="pointer-events-none w-full object-contain p-1 select-none"
      style={{ height: getColorPickerComponentHeight(componentType, size) }}
    />
  );
}
