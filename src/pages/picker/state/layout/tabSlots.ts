import type { ColorPickerHomeTab } from '../tabs/homeTab';
import type { ColorPickerHomeWorkspace } from '../tabs/homeWorkspace';
import { DEFAULT_COLOR_PICKER_TAB_SLOTS } from './defaultHomeSnapshot';

/** The default slots first, empty where the layout has no such tab, then the layout's further tabs. */
export function padColorPickerTabSlots(tabs: readonly ColorPickerHomeTab[]): ColorPickerHomeTab[] {
  const isSlot = (tabId: string) => DEFAULT_COLOR_PICKER_TAB_SLOTS.some(s => s.tabId === tabId);
  return [
    ...DEFAULT_COLOR_PICKER_TAB_SLOTS.map(
      slot => tabs.find(tab => tab.tabId === slot.tabId) ?? { ...slot, componentInstances: [] },
    ),
    ...tabs.filter(tab => !isSlot(tab.tabId)),
  ];
}

/** While the picker is in use it shows a tab that has something to show, the active one if it does. */
export function getWorkModeFallbackTabId({ activeTabId, tabs }: ColorPickerHomeWorkspace): string {
  const filledTabs = tabs.filter(tab => tab.componentInstances.length > 0);
  const active = filledTabs.find(tab => tab.tabId === activeTabId);
  return (active ?? filledTabs[0] ?? tabs[0])?.tabId ?? activeTabId;
}
