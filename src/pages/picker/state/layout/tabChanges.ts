/*
 * Makes changed copies of tabs and tab lists and leaves the originals untouched; the two functions
 * for a single tab suit the `change` that updateTab applies to the tab with the given id.
 */
import type { ColorPickerComponentInstance, ColorPickerHomeTab } from '../tabs/homeTab';
import { keepIfSame } from './keepIfSame';

// A change that changes nothing gives its very input back.

type Tabs = readonly ColorPickerHomeTab[];

export function updateTab(
  tabs: Tabs,
  tabId: string,
  change: (tab: ColorPickerHomeTab) => ColorPickerHomeTab,
): Tabs {
  // map builds a new array even when no tab has the id, hence the comparison with the input.
  return keepIfSame(
    tabs,
    tabs.map(tab => (tab.tabId === tabId ? change(tab) : tab)),
  );
}

export function withTabHeight(tab: ColorPickerHomeTab, height?: number): ColorPickerHomeTab {
  return tab.height === height ? tab : { ...tab, height };
}

export function withComponentInstances(
  tab: ColorPickerHomeTab,
  instances: readonly ColorPickerComponentInstance[],
): ColorPickerHomeTab {
  const componentInstances = keepIfSame(tab.componentInstances, instances);
  return componentInstances === tab.componentInstances ? tab : { ...tab, componentInstances };
}
