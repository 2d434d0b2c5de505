/*
 * Computes the next home snapshot from the present one, an intent and the swatch card list,
 * without changing its inputs. resolveChange turns the intent into the fields to set, and the
 * reducer merges them only if one of them differs by identity. Helpers that edit tabs must
 * therefore hand back the same `tabs` when nothing changed, or a refused intent would raise the
 * revision. Edits of single components run through changeInstance, changeInstances and updateTab,
 * so untouched tabs stay shared.
 */
import { findSwatchCardById, type SwatchCardRecord } from '../cards/swatchCard';
import { withBoundSwatchCardId } from '../cards/swatchCardBinding';
import type { ColorPickerComponentInstance, ColorPickerHomeTab } from '../tabs/homeTab';
import { normalizeColorPickTabHeight } from '../tabs/tabConfig';
import { applyComponentModeChange, applyComponentWheelStyleChange } from './componentPresentation';
import type { ColorPickerHomeIntent } from './homeIntent';
import type { ColorPickerHomeSnapshot } from './homeSnapshot';
import { applyComponentLayoutOperation, resolveTakenSwatchCardIds } from './layoutOperation';
import { removeSwatchCardInstancesFromTabs } from './swatchCardInstances';
import { updateTab, withComponentInstances, withTabHeight } from './tabChanges';
import { getWorkModeFallbackTabId } from './tabSlots';

type Tabs = readonly ColorPickerHomeTab[];
type Instances = readonly ColorPickerComponentInstance[];

/** The snapshot after the intent, one revision on; the very snapshot when the intent is refused. */
export function reduceColorPickerHomeSnapshot(
  snapshot: ColorPickerHomeSnapshot,
  intent: ColorPickerHomeIntent,
  cards: readonly SwatchCardRecord[] = [],
): ColorPickerHomeSnapshot {
  const change = resolveChange(snapshot, intent, cards);
  const fields = Object.keys(change) as (keyof ColorPickerHomeSnapshot)[];
  // An empty change passes as well, since `every` is true for no fields. Comparison is by
  // identity, so an equal but newly built `tabs` would count as a change.
  if (fields.every(field => change[field] === snapshot[field])) return snapshot;
  return { ...snapshot, ...change, revision: snapshot.revision + 1 };
}

/** The fields that the intent sets; a refused intent sets none, or sets them as they are. */
function resolveChange(
  snapshot: ColorPickerHomeSnapshot,
  intent: ColorPickerHomeIntent,
  cards: readonly SwatchCardRecord[],
): Partial<ColorPickerHomeSnapshot> {
  const { layoutMode, tabs } = snapshot;
  switch (intent.kind) {
    case 'tab-change':
      return canShowTab(snapshot, intent.tabId) ? { activeTabId: intent.tabId } : {};

    // Asking for 'work' while in 'work' takes the second branch, sets the mode as it is, and so
    // counts as refused.
    case 'layout-mode-change':
      // An empty tab may be active while the layout is edited, but not while the picker is in use.
      return intent.layoutMode === 'work' && layoutMode !== 'work'
        ? { layoutMode: 'work', activeTabId: getWorkModeFallbackTabId(snapshot) }
        : { layoutMode: intent.layoutMode };

    case 'tab-height-change': {
      if (layoutMode !== 'work') return {};
      // Normalized before the comparison, so a height that comes to the stored value is no change:
      // -1 on a tab without a height leaves the snapshot alone.
      const height = normalizeColorPickTabHeight(intent.height);
      return { tabs: updateTab(tabs, intent.tabId, tab => withTabHeight(tab, height)) };
    }

    // Adding, moving and removing need edit mode, while the mode, wheel style and card changes
    // below work in either mode.
    case 'layout-operation':
      if (layoutMode !== 'edit') return {};
      return {
        tabs: changeInstances(tabs, intent.tabId, instances =>
          applyComponentLayoutOperation(instances, intent.operation, cards),
        ),
      };

    case 'component-mode-change':
      return {
        tabs: changeInstance(tabs, intent, instance =>
          applyComponentModeChange(instance, intent.mode),
        ),
      };

    case 'component-wheel-style-change':
      return {
        tabs: changeInstance(tabs, intent, instance =>
          applyComponentWheelStyleChange(instance, intent.wheelStyle),
        ),
      };

    case 'component-swatch-card-id-change':
      return { tabs: bindSwatchCard(tabs, intent, cards) };

    case 'component-swatch-card-instances-remove':
      return { tabs: removeSwatchCardInstancesFromTabs(tabs, intent.cardId, intent.cardIndex) };

    case 'clear-tab':
      return layoutMode === 'edit' ? { tabs: updateTab(tabs, intent.tabId, clearTab) } : {};

    case 'placement-mode-change':
      // A resident window keeps its placement; only a temporary one can switch.
      return snapshot.windowMode === 'temporary' ? { placementMode: intent.placementMode } : {};

    // Passed on to others by the store; the snapshot knows nothing of them.
    case 'window-control':
    case 'layout-edit-complete':
      return {};
  }
}

function canShowTab(snapshot: ColorPickerHomeSnapshot, tabId: string): boolean {
  const tab = snapshot.tabs.find(candidate => candidate.tabId === tabId);
  if (!tab) return false;
  // In use, an empty tab is shown only if it is the fallback. With all tabs empty, the first can
  // still be opened and the second cannot.
  return (
    snapshot.layoutMode === 'edit' ||
    tab.componentInstances.length > 0 ||
    tabId === getWorkModeFallbackTabId(snapshot)
  );
}

/** A tab shows no card twice, and no card that the list does not have. */
function bindSwatchCard(
  tabs: Tabs,
  intent: ColorPickerHomeIntent & { kind: 'component-swatch-card-id-change' },
  cards: readonly SwatchCardRecord[],
): Tabs {
  const { tabId, cardId } = intent;
  const instances = tabs.find(tab => tab.tabId === tabId)?.componentInstances ?? [];
  // The component's own card counts as taken too, so choosing the card that it already shows is
  // refused here.
  const isTaken = resolveTakenSwatchCardIds(instances, cards).has(cardId);
  if (isTaken || !findSwatchCardById(cards, cardId)) return tabs;
  return changeInstance(tabs, intent, instance =>
    instance.componentType === 'swatch-card'
      ? { ...instance, config: withBoundSwatchCardId(instance.config, cardId) }
      : instance,
  );
}

function clearTab(tab: ColorPickerHomeTab): ColorPickerHomeTab {
  const { tabId, title, height, componentInstances, opaqueComponentInstances } = tab;
  // Unknown components and a height count as content, so a tab that looks empty may still have
  // something to clear.
  const isEmpty = !height && !componentInstances.length && !opaqueComponentInstances?.length;
  // Built from the id and title alone, so that height and unknown components are dropped instead
  // of being kept as undefined keys.
  return isEmpty ? tab : { tabId, title, componentInstances: [] };
}

function changeInstances(
  tabs: Tabs,
  tabId: string,
  change: (instances: Instances) => Instances,
): Tabs {
  return updateTab(tabs, tabId, tab => withComponentInstances(tab, change(tab.componentInstances)));
}

function changeInstance(
  tabs: Tabs,
  { tabId, instanceId }: { tabId: string; instanceId: string },
  change: (instance: ColorPickerComponentInstance) => ColorPickerComponentInstance,
): Tabs {
  // `map` makes a new list even when no id matches or `change` returns its argument. Recognizing
  // the same elements, and keeping the old tab, is left to withComponentInstances.
  return changeInstances(tabs, tabId, instances =>
    instances.map(instance => (instance.instanceId === instanceId ? change(instance) : instance)),
  );
}
