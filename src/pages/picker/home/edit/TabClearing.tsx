import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { ClearTabDialog } from '../../swatches/editPanel/ClearTabDialog';
import type { Home } from '../createHome';
import { syncColorPickerWorkspaceContentHeight } from '../workspace/contentHeight';

/** Empties the tab that the rail's menu names, once the user has agreed. */
export function TabClearing({ home, size }: { home: Home; size: ColorPickerSizeLevel }) {
  const { tabs, theme } = colorPickerHomeMockBridge.snapshot.value;
  const tab = tabs.find(({ tabId }) => tabId === home.edit.tabToClear.value);
  if (!tab) return null;
  const end = () => {
    home.edit.tabToClear.value = null;
  };
  return (
    <ClearTabDialog
      theme={theme}
      size={size}
      tabTitle={tab.title}
      onCancel={end}
      onConfirm={() => {
        colorPickerHomeMockBridge.clearTab(tab.tabId);
        syncColorPickerWorkspaceContentHeight(home);
        end();
      }}
    />
  );
}
