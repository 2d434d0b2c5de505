/*
 * Lists the catalog's components by group in a scrolling column and marks those of which the tab
 * can take no more. The panel hands its props on to each group, which compares the counts with the
 * limits and renders the rows. The area's own scroll bar is hidden; the indicator beside it works
 * on the same element through a shared ref.
 */
import { useId, useRef } from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import type { BySizeLevel, ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import {
  type ColorPickerCatalogGroup,
  type ColorPickerComponentType,
  colorPickerComponentCatalogGroups,
  getColorPickerComponentInstanceLimit,
} from '../../state/tabs/componentCatalog';
import type { ColorPickerComponentDragSession } from '../dragSessionState';
import { fadingEndClass } from '../scrollIndicator/fadingEndClass';
import { WorkspaceScrollIndicator } from '../scrollIndicator/WorkspaceScrollIndicator';
import { PaletteComponentItem } from './PaletteComponentItem';

const COLOR_PICKER_COMPONENT_LIBRARY_GROUP_TITLE_CLASSES: BySizeLevel<string> = {
  small: 'text-[11px] leading-[14px]',
  medium: 'text-[12px] leading-[16px]',
  large: 'text-[13px] leading-[18px]',
};

interface ComponentLibraryProps {
  /** How many of each type the tab holds. */
  activeComponentCounts: ReadonlyMap<ColorPickerComponentType, number>;
  dragSession?: ColorPickerComponentDragSession | null;
  size: ColorPickerSizeLevel;
  /**
   * When left out, DEFAULT_THEME stands in twice, in Group and for the scroll indicator, and the
   * two have to agree.
   */
  theme?: ColorPickTheme;
}

/** All components that can be dragged into a tab. */
export function ComponentLibraryPanel(library: ComponentLibraryProps) {
  // The indicator gets this ref and is a sibling of the scroller, not a child, or it would scroll
  // away with the content.
  const scroller = useRef<HTMLDivElement>(null);
  return (
    <div className="relative flex min-h-0 flex-1 flex-col">
      <div
        ref={scroller}
        className={cn(
          'flex min-h-0 flex-col gap-2 overflow-y-auto [scrollbar-width:none]',
          fadingEndClass,
        )}
      >
        {colorPickerComponentCatalogGroups.map(group => (
          <Group key={group.translationKey} {...library} group={group} />
        ))}
      </div>
      <WorkspaceScrollIndicator scrollRef={scroller} theme={library.theme ?? DEFAULT_THEME} />
    </div>
  );
}

/**
 * A row is used once its count reaches the limit of its type: with a limit of 1, a count of 1
 * makes it used. A type that the map does not hold counts as 0.
 */
function Group({
  group: { translationKey, components },
  activeComponentCounts,
  dragSession = null,
  size,
  theme = DEFAULT_THEME,
}: ComponentLibraryProps & { group: ColorPickerCatalogGroup }) {
  // Unique for each group, so that the section's label finds its own heading even when several
  // panels are on one page.
  const headingId = useId();
  return (
    <section aria-labelledby={headingId}>
      <h3
        id={headingId}
        className={cn(
          'pt-2 pb-1.5',
          COLOR_PICKER_COMPONENT_LIBRARY_GROUP_TITLE_CLASSES[size],
          theme === 'light' ? 'text-black/45' : 'text-white/45',
        )}
      >
        {t(translationKey)}
      </h3>
      <ul className="flex flex-col gap-1">
        {components.map(component => (
          <PaletteComponentItem
            key={component.type}
            {...{ ...component, size, theme, dragSession }}
            used={
              (activeComponentCounts.get(component.type) ?? 0) >=
              getColorPickerComponentInstanceLimit(component.type)
            }
          />
        ))}
      </ul>
    </section>
  );
}
