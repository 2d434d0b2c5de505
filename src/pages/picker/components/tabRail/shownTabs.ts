/** A single tab needs no rail to switch. */
export function shouldShowColorPickerTabRail(tabCount: number): boolean {
  return tabCount > 1;
}

/** The tabs to work with; those without components show only while the layout is edited. */
export function selectVisibleColorPickerTabs<
  Tab extends { readonly componentInstances: readonly unknown[] },
>(tabs: readonly Tab[]): Tab[] {
  return tabs.filter(tab => tab.componentInstances.length > 0);
}

/** The tab after the current one, from the last back to the first. */
export function getNextColorPickerTabId(
  tabs: readonly { readonly tabId: string }[],
  currentTabId: string,
): string | null {
  const current = tabs.findIndex(tab => tab.tabId === currentTabId);
  return tabs[(current + 1) % tabs.length]?.tabId ?? null;
}
