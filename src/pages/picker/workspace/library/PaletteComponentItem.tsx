/*
 * Renders one row of the library as a drag source with an icon, a name and a tooltip. The `used`
 * flag and the current drag session together decide its look: a used row cannot be dragged and
 * says so in its tooltip, while the row being dragged is dimmed on the active background. Both
 * colours go to the list item as the CSS variables --idle and --active, so hovering changes the
 * surface inside it without any React state.
 */
import type { CSSProperties } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { PickerTooltip } from '../../components/tooltip/PickerTooltip';
import { usePointerDraggable } from '../../drag/usePointerDraggable';
import { getColorPickerComponentHeight } from '../../state/looks/componentSizes';
import { getFloatingBackground } from '../../state/looks/floatingSurfaces';
import type { BySizeLevel, ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { COLOR_PICKER_COMPONENT_FRAME_LIGHT_BACKGROUND } from '../../state/looks/surfaces';
import type { ColorPickerCatalogComponent } from '../../state/tabs/componentCatalog';
import { createColorPickerComponentDragData } from '../componentDrag/componentDragData';
import type { ColorPickerComponentDragSession } from '../dragSessionState';
import { FrostedGlassSurface } from '../FrostedGlassSurface';
import { componentIcons } from './componentIcons';

const COLOR_PICKER_COMPONENT_LIBRARY_ITEM_LAYOUTS: BySizeLevel<{
  height: number;
  iconSize: number;
  fontSize: number;
}> = {
  small: { height: 32, iconSize: 16, fontSize: 12 },
  medium: { height: 34, iconSize: 18, fontSize: 13 },
  large: { height: 36, iconSize: 20, fontSize: 14 },
};

const idleBackgrounds = {
  dark: 'rgba(255,255,255,0.08)',
  light: COLOR_PICKER_COMPONENT_FRAME_LIGHT_BACKGROUND,
};
const usedBackgrounds = { dark: 'rgba(255,255,255,0.05)', light: 'rgba(255,255,255,0.35)' };

/** A component to drag into the workspace, unless the tab holds all of its kind that it may. */
export function PaletteComponentItem({
  type,
  translationKey,
  used,
  size,
  theme,
  dragSession,
}: ColorPickerCatalogComponent & {
  used: boolean;
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  dragSession: ColorPickerComponentDragSession | null;
}) {
  const { height, iconSize, fontSize } = COLOR_PICKER_COMPONENT_LIBRARY_ITEM_LAYOUTS[size];
  // True only for a drag that began in the palette and carries this type, so other rows keep their
  // look. Without a session it is false.
  const isDragged = dragSession?.sourceKind === 'palette' && dragSession.componentType === type;
  // Dims the content and changes the cursor, but does not switch dragging off; `used` alone does
  // that.
  const isUnavailable = used || isDragged;
  const active = getFloatingBackground('draggedItem', theme);
  const idle = (used ? usedBackgrounds : idleBackgrounds)[theme];

  // The drag height is that of the component itself at this size, not the height of this row. Only
  // `used` disables the source, so the row stays enabled during its own drag.
  const { setNodeRef, listeners } = usePointerDraggable({
    data: createColorPickerComponentDragData({
      sourceKind: 'palette',
      componentType: type,
      dragHeight: getColorPickerComponentHeight(type, size),
    }),
    disabled: used,
  });
  const Icon = componentIcons[type];

  // The tooltip is switched on only for used rows, since only they have something to explain. The
  // hover background needs the absence of any session, so rows that the pointer crosses during a
  // drag do not light up.
  return (
    <PickerTooltip label={t('ColorPick.componentInUse')} theme={theme} disabled={!used}>
      <li
        ref={setNodeRef}
        {...listeners}
        data-color-picker-palette-drag-source={used ? undefined : type}
        data-color-picker-palette-item-size={size}
        data-color-picker-component-frame-state={isDragged ? 'dragging' : 'default'}
        aria-disabled={used}
        className={cn(
          'mv-native-pointer group relative shrink-0',
          isUnavailable ? 'cursor-not-allowed' : 'cursor-grab',
        )}
        style={{ height, fontSize, '--active': active, '--idle': idle } as CSSProperties}
      >
        <FrostedGlassSurface
          className={cn(
            'rounded-lg bg-(--idle) transition-colors duration-100',
            isDragged && 'bg-(--active)',
            !used && !dragSession && 'group-hover:bg-(--active)',
          )}
        />
        <div
          className={cn(
            'relative flex h-full items-center gap-1 px-2',
            isUnavailable && 'opacity-20',
            theme === 'light' && 'text-black/80',
          )}
        >
          <Icon size={iconSize} className={theme === 'dark' ? 'text-white/55' : undefined} />
          <span className="truncate">{t(translationKey)}</span>
        </div>
      </li>
    </PickerTooltip>
  );
}
