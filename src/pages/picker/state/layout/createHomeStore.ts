import { type ReadonlySignal, signal } from '@preact/signals-react';
import { dequal } from 'dequal';
import type { ColorWheelStyle } from '../../../../common/picker/colorModes';
import { panelSizeToDimensions } from '../../../../common/picker/panelSize';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';
import type { ColorPickWindowMode } from '../../../../common/protocol/colorPickConfig';
import type { SwatchCardRecord } from '../cards/swatchCard';
import { setRemovedSwatchCardIdsReader } from '../cards/swatchCardStore';
import type {
  ColorPickerComponentInstance,
  ColorPickerComponentMode,
  ColorPickerHomeTab,
} from '../tabs/homeTab';
import {
  deserializeColorPickerWorkspace,
  serializeColorPickerWorkspace,
} from '../tabs/homeWorkspace';
import { deserializeColorPickTabConfig } from '../tabs/tabConfig';
import type { ColorPickWorkspaceSnapshot } from '../tabs/workspaceSnapshot';
import { updateSizeFromWidth } from '../window/pickerSettings';
import { defaultColorPickerHomeSnapshot } from './defaultHomeSnapshot';
import { emitMockIntent, type PostedColorPickerHomeIntent } from './emitMockIntent';
import type { ColorPickerHomeIntent, ColorPickerLayoutOperation } from './homeIntent';
import type {
  ColorPickerHomeSnapshot,
  ColorPickerLayoutMode,
  ColorPickerPlacementMode,
} from './homeSnapshot';
import type { PenInputMode } from './pageAddress';
import { reduceColorPickerHomeSnapshot } from './reduceColorPickerHomeSnapshot';
import {
  reconcileSwatchCardBindings,
  removeSwatchCardInstancesFromTabs,
} from './swatchCardInstances';
import { updateTab, withTabHeight } from './tabChanges';
import { getWorkModeFallbackTabId, padColorPickerTabSlots } from './tabSlots';

type Tabs = readonly ColorPickerHomeTab[];

interface EditBaseline {
  activeTabId: string;
  tabs: Tabs;
}

/** An edit of the layout that is neither saved nor cancelled. */
export interface LayoutEdit {
  baseline: EditBaseline;
  tabs: Tabs;
  removedCardIds: readonly number[];
}

export type ColorPickerHomeStore = ReturnType<typeof createColorPickerHomeMockBridge>;

/**
 * The one owner of the home snapshot. While the user edits the layout it drops the layouts of the
 * device service, and keeps what a cancel has to restore.
 */
export function createColorPickerHomeMockBridge(
  initialSnapshot: ColorPickerHomeSnapshot = defaultColorPickerHomeSnapshot,
  postIntent: (intent: PostedColorPickerHomeIntent) => void = emitMockIntent,
  readCards: () => readonly SwatchCardRecord[] = () => [],
  areCardsLoaded: () => boolean = () => false,
) {
  const current = signal(initialSnapshot);
  const getSnapshot = () => current.peek();
  let postedIntents = 0;

  let deviceRevision = initialSnapshot.revision;
  let hasSeenDeviceLayout = false;
  let previousCards: readonly SwatchCardRecord[] = [];

  let editBaseline: EditBaseline | undefined;
  let removedCardIds: readonly number[] = [];

  let resizingTabId: string | undefined;
  let deferredHeight: { tabId: string; height?: number } | undefined;

  updateSizeFromWidth(panelSizeToDimensions(initialSnapshot.panelSize).width);
  setRemovedSwatchCardIdsReader(() => removedCardIds);

  /** `revision` stays unless the change names one. */
  function update(change: Partial<ColorPickerHomeSnapshot>): void {
    current.value = { ...current.peek(), ...change };
  }

  function nextRevision(): number {
    return getSnapshot().revision + 1;
  }

  function findTab(tabId: string): ColorPickerHomeTab | undefined {
    return getSnapshot().tabs.find(tab => tab.tabId === tabId);
  }

  function findInstance(tabId: string, id: string): ColorPickerComponentInstance | null {
    return findTab(tabId)?.componentInstances.find(({ instanceId }) => instanceId === id) ?? null;
  }

  function bindSwatchCards(tabs: Tabs): Tabs {
    const cards = readCards();
    const bound = reconcileSwatchCardBindings(tabs, previousCards, cards, areCardsLoaded());
    previousCards = cards;
    return bound;
  }

  function resolveSwatchCardBindings(): void {
    const tabs = bindSwatchCards(getSnapshot().tabs);
    if (tabs !== getSnapshot().tabs) update({ tabs, revision: nextRevision() });
  }

  /** True when the intent was accepted, or is one that the store only passes on. */
  function dispatch(intent: ColorPickerHomeIntent): boolean {
    resolveSwatchCardBindings();
    const next = reduceColorPickerHomeSnapshot(getSnapshot(), intent, readCards());
    const isPassedOn = intent.kind === 'window-control' || intent.kind === 'layout-edit-complete';
    if (next === getSnapshot() && !isPassedOn) return false;

    // The page tells a new mode by the component's type, and a new height by the layout saved after.
    if (intent.kind !== 'component-mode-change' && intent.kind !== 'tab-height-change') {
      post(intent);
    }
    if (next !== getSnapshot()) update(next);
    return true;
  }

  function post(intent: ColorPickerHomeIntent): void {
    postedIntents += 1;
    postIntent({
      ...intent,
      protocolVersion: 4,
      scope: { windowMode: getSnapshot().windowMode, tabId: getScopeTabId(intent) },
      operationId: `home-intent-${postedIntents}`,
      baseRevision: deviceRevision,
    });
  }

  function getScopeTabId(intent: ColorPickerHomeIntent): string {
    switch (intent.kind) {
      case 'tab-change':
      case 'layout-operation':
      case 'component-swatch-card-id-change':
      case 'clear-tab':
        return intent.tabId;
      default:
        return getSnapshot().activeTabId;
    }
  }

  function dispatchSave(): void {
    const workspace = serializeColorPickerWorkspace(
      { ...getSnapshot(), revision: deviceRevision },
      readCards(),
    );
    dispatch({ kind: 'layout-edit-complete', action: 'save', workspace });
  }

  /** The device service's height of the tab under the user's hand has to wait for the end. */
  function holdBackResizedHeight(tabs: Tabs): Tabs {
    const local = getSnapshot().tabs.find(({ tabId }) => tabId === resizingTabId);
    const incoming = tabs.find(({ tabId }) => tabId === resizingTabId);
    if (!local || !incoming) return tabs;
    deferredHeight = { tabId: incoming.tabId, height: incoming.height };
    return tabs.map(tab => (tab === incoming ? withTabHeight(tab, local.height) : tab));
  }

  function endLayoutEdit(): void {
    const cardIds = removedCardIds;
    removedCardIds = [];
    editBaseline = undefined;
    const tabs = cardIds.reduce(
      (rest, cardId) => removeSwatchCardInstancesFromTabs(rest, cardId),
      getSnapshot().tabs,
    );
    if (tabs !== getSnapshot().tabs) update({ tabs, revision: nextRevision() });
  }

  return {
    /** For views and computed values; rules and handlers ask `getSnapshot`. */
    snapshot: current as ReadonlySignal<ColorPickerHomeSnapshot>,
    getSnapshot,

    /** Calls the listener at once, and after every change. */
    subscribe: (listener: (snapshot: ColorPickerHomeSnapshot) => void) =>
      current.subscribe(listener),

    changeTab(tabId: string): void {
      dispatch({ kind: 'tab-change', tabId });
    },

    changeLayoutMode(layoutMode: ColorPickerLayoutMode): void {
      if (layoutMode === 'edit' && getSnapshot().layoutMode !== 'edit') {
        editBaseline = { activeTabId: getSnapshot().activeTabId, tabs: getSnapshot().tabs };
        removedCardIds = [];
      }
      dispatch({ kind: 'layout-mode-change', layoutMode });
    },

    getLayoutEdit(): LayoutEdit | undefined {
      return editBaseline && { baseline: editBaseline, tabs: getSnapshot().tabs, removedCardIds };
    },

    /** Goes on with the edit of a page that was lost. */
    resumeLayoutEdit(edit: LayoutEdit): void {
      editBaseline = edit.baseline;
      removedCardIds = edit.removedCardIds;
      update({ layoutMode: 'edit', tabs: edit.tabs, revision: nextRevision() });
    },

    beginTabHeightResize(tabId: string): void {
      if (!findTab(tabId)) return;
      resizingTabId = tabId;
      deferredHeight = undefined;
    },

    /** A height that came from the device service meanwhile counts unless the user set one. */
    endTabHeightResize(committed: boolean): void {
      const deferred = deferredHeight;
      resizingTabId = undefined;
      deferredHeight = undefined;
      if (!deferred || committed) return;
      const tabs = updateTab(getSnapshot().tabs, deferred.tabId, tab =>
        withTabHeight(tab, deferred.height),
      );
      if (tabs !== getSnapshot().tabs) update({ tabs });
    },

    /** Also saves the layout. False when the height is refused or the same. */
    setTabHeight(tabId: string, height?: number): boolean {
      const isAccepted = dispatch({ kind: 'tab-height-change', tabId, height });
      if (isAccepted) dispatchSave();
      return isAccepted;
    },

    updateComponents(tabId: string, operation: ColorPickerLayoutOperation): void {
      dispatch({ kind: 'layout-operation', tabId, operation });
    },

    /** The changed component; null when nothing changed. */
    changeComponentMode(tabId: string, instanceId: string, mode: ColorPickerComponentMode) {
      const isAccepted = dispatch({ kind: 'component-mode-change', tabId, instanceId, mode });
      return isAccepted ? findInstance(tabId, instanceId) : null;
    },

    /** The changed component; null when nothing changed. */
    changeComponentWheelStyle(tabId: string, instanceId: string, wheelStyle: ColorWheelStyle) {
      const isAccepted = dispatch({
        kind: 'component-wheel-style-change',
        tabId,
        instanceId,
        wheelStyle,
      });
      return isAccepted ? findInstance(tabId, instanceId) : null;
    },

    changeComponentSwatchCardId(tabId: string, instanceId: string, cardId: number): void {
      dispatch({ kind: 'component-swatch-card-id-change', tabId, instanceId, cardId });
    },

    /** Called before the card at `cardIndex` leaves the list. */
    removeSwatchCardInstances(cardId: number, cardIndex?: number): void {
      if (getSnapshot().layoutMode === 'edit' && !removedCardIds.includes(cardId)) {
        removedCardIds = [...removedCardIds, cardId];
      }
      dispatch({ kind: 'component-swatch-card-instances-remove', cardId, cardIndex });
    },

    resolveSwatchCardBindings,

    clearTab(tabId: string): void {
      dispatch({ kind: 'clear-tab', tabId });
    },

    changeTemporaryPlacement(placementMode: 'follow-cursor' | 'pinned'): void {
      dispatch({ kind: 'placement-mode-change', placementMode });
    },

    closeResidentWindow(): void {
      dispatch({ kind: 'window-control', action: 'close-resident' });
    },

    // Both leave the layout mode to the caller, who changes it to "work" afterwards.

    cancelLayoutEdit(): void {
      const baseline = editBaseline;
      dispatch({ kind: 'layout-edit-complete', action: 'cancel' });
      if (baseline) update(baseline);
      endLayoutEdit();
    },

    /** False when there is nothing on any tab: the edit then goes on. */
    saveLayoutEdit(): boolean {
      // Before the layout is read, so that it names no card that is gone.
      resolveSwatchCardBindings();
      const isEmpty = getSnapshot().tabs.every(
        tab => !tab.componentInstances.length && !tab.opaqueComponentInstances?.length,
      );
      if (isEmpty) return false;
      const activeTabId = getWorkModeFallbackTabId(getSnapshot());
      if (activeTabId !== getSnapshot().activeTabId) update({ activeTabId });
      dispatchSave();
      endLayoutEdit();
      return true;
    },

    /** Takes the first layout of the device service, and then those with a higher revision. */
    syncWorkspace(workspace: ColorPickWorkspaceSnapshot): void {
      if (hasSeenDeviceLayout && workspace.revision <= deviceRevision) return;
      hasSeenDeviceLayout = true;
      deviceRevision = workspace.revision;
      if (editBaseline || getSnapshot().layoutMode === 'edit') return;

      const incoming = deserializeColorPickerWorkspace(workspace);
      const tabs = bindSwatchCards(padColorPickerTabSlots(holdBackResizedHeight(incoming.tabs)));
      const activeTabId = getWorkModeFallbackTabId({ ...incoming, tabs });
      const isSame =
        activeTabId === getSnapshot().activeTabId &&
        JSON.stringify(tabs) === JSON.stringify(getSnapshot().tabs);
      if (!isSame) update({ activeTabId, revision: incoming.revision, tabs });
    },

    /** Throws the validation error of tabs that break a rule. A cancel returns to these tabs. */
    applyDefaultTabsConfigInEdit(defaultTabs: unknown): void {
      const { activeTabId, layoutMode } = getSnapshot();
      if (layoutMode !== 'edit') return;
      const workspace = deserializeColorPickTabConfig(defaultTabs, deviceRevision, activeTabId);
      const incoming = deserializeColorPickerWorkspace(workspace);
      const tabs = bindSwatchCards(padColorPickerTabSlots(incoming.tabs));
      editBaseline = { activeTabId, tabs };
      update({ tabs, revision: nextRevision() });
    },

    /** Ignores a placement that does not go with the window mode. */
    syncWindowPresentation(
      windowMode: ColorPickWindowMode,
      placementMode: ColorPickerPlacementMode,
    ): void {
      const isSame =
        windowMode === getSnapshot().windowMode && placementMode === getSnapshot().placementMode;
      const isConsistent = (windowMode === 'resident') === (placementMode === 'resident');
      if (isSame || !isConsistent) return;
      update({ windowMode, placementMode, revision: nextRevision() });
    },

    syncTabPlacement(tabPlacement: ColorPickTabPlacement): void {
      if (!dequal(tabPlacement, getSnapshot().tabPlacement)) update({ tabPlacement });
    },

    syncTheme(theme: ColorPickTheme): void {
      if (theme !== getSnapshot().theme) update({ theme });
    },

    setPenInputMode(penInputMode: PenInputMode): void {
      if (penInputMode === getSnapshot().penInputMode) return;
      update({ penInputMode, revision: nextRevision() });
    },
  };
}
