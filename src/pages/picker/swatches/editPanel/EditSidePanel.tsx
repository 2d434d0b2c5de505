/*
 * Places the edit panel beside the workspace and decides which of its two contents is seen and how
 * high it is. The active tab comes from the caller, while the list of cards and the open image
 * import are read from shared signals. From these follow three flags: whether the cards are shown,
 * whether an import takes the whole panel, and whether the panel has a set height or grows with
 * its content. Tabs and footer give way during an import, so the only ways out are then those of
 * the import itself.
 */
import { motion } from 'motion/react';
import { useState } from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import {
  getColorPickerEditSidePanelMaxHeight,
  getColorPickerEditSidePanelShellHeight,
} from '../../components/panel/editPanelHeight';
import {
  COLOR_PICKER_EDIT_PANEL_OVERLAP,
  COLOR_PICKER_PANEL_WIDTHS,
  COLOR_PICKER_WORKSPACE_ROW_TOP_OFFSET,
  getColorPickerPanelWidth,
} from '../../components/panel/panelSize';
import { swatchImageImportOpen } from '../../state/cards/libraryView';
import { swatchCards } from '../../state/cards/swatchCardStore';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { colorPickerLayoutTransition } from '../../state/looks/transitions';
import type { ColorPickerComponentType } from '../../state/tabs/componentCatalog';
import { width } from '../../state/window/pickerSettings';
import type { ColorPickerComponentDragSession } from '../../workspace/dragSessionState';
import { ComponentLibraryPanel } from '../../workspace/library/ComponentLibraryPanel';
import { SwatchCardManagePanel } from '../manage/SwatchCardManagePanel';
import { EditPanelFooter } from './EditPanelFooter';
import { EditPanelTabs } from './EditPanelTabs';
import { COLOR_PICKER_SWATCH_TAB_ENABLED, type EditSidePanelTab } from './sidePanelTabs';

interface EditSidePanelProps {
  activeTab: EditSidePanelTab;
  onTabChange: (tab: EditSidePanelTab) => void;
  activeComponentCounts: ReadonlyMap<ColorPickerComponentType, number>;
  /** Height of the components beside it. */
  workspaceContentHeight: number;
  dragSession?: ColorPickerComponentDragSession | null;
  size: ColorPickerSizeLevel;
  theme?: ColorPickTheme;
  reduceMotion: boolean;
  onCancel: () => void;
  onSave: () => void;
}

/** Stands at the right of the workspace while the layout is edited; inside an `AnimatePresence`. */
export function EditSidePanel({
  activeTab,
  onTabChange,
  activeComponentCounts,
  workspaceContentHeight,
  dragSession = null,
  size,
  theme = DEFAULT_THEME,
  reduceMotion,
  onCancel,
  onSave,
}: EditSidePanelProps) {
  // With the swatch tab switched off, a caller that still passes `swatch` gets the component
  // library. Everything below must therefore use `tab`, not `activeTab`.
  const tab = COLOR_PICKER_SWATCH_TAB_ENABLED ? activeTab : 'component';
  const showsSwatches = tab === 'swatch';
  // An import that is open while the component tab is shown does not count, otherwise that tab
  // would lose its tabs and footer.
  const isImporting = showsSwatches && swatchImageImportOpen.value;
  // Filled means a set height derived from the workspace, for an import or an empty list, which
  // have no cards to give the panel its height. In all other cases there is only an upper limit,
  // and the content decides.
  const isFilled = showsSwatches && (isImporting || swatchCards.value.length === 0);
  // Once shown, the cards stay, hidden: what is folded or scrolled there is so when they come back.
  const [hasSwatches, setHasSwatches] = useState(showsSwatches);
  // Setting state during render makes React render again at once, before the children, so the
  // cards are there the first time their tab is shown. The second condition ends the repetition.
  // The flag does not return to false while the panel is mounted.
  if (showsSwatches && !hasSwatches) setHasSwatches(true);

  // The outer box reaches down to the bottom and lets the mouse through; only the inner one takes
  // it. Below a short panel, clicks thus reach what lies behind.
  return (
    <motion.div
      className="pointer-events-none absolute bottom-0"
      style={{
        top: COLOR_PICKER_WORKSPACE_ROW_TOP_OFFSET,
        left: getColorPickerPanelWidth(width.value) - COLOR_PICKER_EDIT_PANEL_OVERLAP,
        width: COLOR_PICKER_PANEL_WIDTHS[size],
      }}
      initial={{ opacity: 0 }}
      animate={{ opacity: 1 }}
      exit={{ opacity: 0 }}
      transition={reduceMotion ? { duration: 0 } : colorPickerLayoutTransition}
    >
      <div
        data-color-picker-edit-side-panel
        data-color-picker-edit-side-panel-tab={tab}
        className="pointer-events-auto flex flex-col"
        style={
          isFilled
            ? { height: getColorPickerEditSidePanelShellHeight(workspaceContentHeight, size) }
            : { maxHeight: getColorPickerEditSidePanelMaxHeight() }
        }
      >
        {COLOR_PICKER_SWATCH_TAB_ENABLED && !isImporting && (
          <EditPanelTabs activeTab={tab} size={size} theme={theme} onTabChange={onTabChange} />
        )}
        <div className={cn('flex min-h-0 flex-col px-2', showsSwatches && 'hidden')}>
          <ComponentLibraryPanel
            activeComponentCounts={activeComponentCounts}
            dragSession={dragSession}
            size={size}
            theme={theme}
          />
        </div>
        <div
          className={cn(
            'app-no-drag flex min-h-0 flex-col',
            isFilled && 'flex-1',
            !showsSwatches && 'hidden',
          )}
        >
          {hasSwatches && (
            <SwatchCardManagePanel size={size} theme={theme} reduceMotion={reduceMotion} />
          )}
        </div>
        {!isImporting && (
          <EditPanelFooter size={size} theme={theme} onCancel={onCancel} onSave={onSave} />
        )}
      </div>
    </motion.div>
  );
}
