import { AnimatePresence } from 'motion/react';
import { swatchCards } from '../../state/cards/swatchCardStore';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import type { ColorPickerComponentType } from '../../state/tabs/componentCatalog';
import type { ColorPickerHomeTab } from '../../state/tabs/homeTab';
import { EditSidePanel } from '../../swatches/editPanel/EditSidePanel';
import type { Home } from '../createHome';
import { discardLayoutEdit, saveLayoutEdit } from '../phases/editLayout';
import { getColorPickerTabWorkspaceContentHeight } from '../workspace/contentHeight';

/** The libraries beside the workspace, for the tab that is edited. */
export function SidePanel({
  home,
  shownTab,
  size,
  reduceMotion,
}: {
  home: Home;
  shownTab: ColorPickerHomeTab | undefined;
  size: ColorPickerSizeLevel;
  reduceMotion: boolean;
}) {
  const { theme } = colorPickerHomeMockBridge.snapshot.value;
  const components = shownTab?.componentInstances ?? [];
  const counts = new Map<ColorPickerComponentType, number>();
  for (const { componentType } of components) {
    counts.set(componentType, (counts.get(componentType) ?? 0) + 1);
  }
  const panel = home.edit.showsSidePanel.value && (
    <EditSidePanel
      activeTab={home.edit.sidePanelTab.value}
      onTabChange={tab => {
        home.edit.sidePanelTab.value = tab;
      }}
      activeComponentCounts={counts}
      workspaceContentHeight={getColorPickerTabWorkspaceContentHeight(
        { componentInstances: components },
        size,
        swatchCards.value,
        'edit',
      )}
      dragSession={home.workspace.dragSession.value}
      size={size}
      theme={theme}
      reduceMotion={reduceMotion}
      onCancel={() => discardLayoutEdit(home)}
      onSave={() => void saveLayoutEdit(home)}
    />
  );
  // An abandoned edit leaves nothing behind that could still fade out.
  return home.mode.isStill.value ? (
    panel
  ) : (
    <AnimatePresence initial={false}>{panel}</AnimatePresence>
  );
}
