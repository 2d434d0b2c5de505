/*
 * Runs intents through the reducer, starting from the default snapshot in use or being edited, and
 * compares the results. Refusals are checked by object identity, because the same snapshot is how
 * the reducer says that nothing changed. Accepted intents are checked for their revision, for
 * shared tabs and for the resulting components. The helpers build intents and fold several of them
 * in order, so each later intent must name places as the earlier ones left them.
 */
import { describe, expect, test } from 'vitest';
import type { ColorPickerHomeTab } from '../tabs/homeTab';
import { defaultColorPickerHomeSnapshot } from './defaultHomeSnapshot';
import type { ColorPickerHomeIntent, ColorPickerLayoutOperation } from './homeIntent';
import type { ColorPickerHomeSnapshot } from './homeSnapshot';
import { reduceColorPickerHomeSnapshot } from './reduceColorPickerHomeSnapshot';

/**
 * Ids equal places here, so tests that must tell an id from a place bring their own components.
 */
const cards = [0, 1, 2, 3, 4, 5].map(id => ({ id, title: `${id}`, colors: [] }));

// Tab 1: wheel, history, HSV slider, card 0, slot. Tab 2: wheel, HSV slider, history, slot.
// Tab 3: LAB panel, LCh slider. Tab 4 is empty.
const work = defaultColorPickerHomeSnapshot;
/**
 * Shares its tabs with `work`; only the layout mode differs, so a case can show which mode refuses
 * an intent.
 */
const edit: ColorPickerHomeSnapshot = { ...work, layoutMode: 'edit' };

function reduce(snapshot: ColorPickerHomeSnapshot, ...intents: ColorPickerHomeIntent[]) {
  // Each intent works on the result of the one before it, as a series of user actions would.
  return intents.reduce((s, intent) => reduceColorPickerHomeSnapshot(s, intent, cards), snapshot);
}

function operate(operation: ColorPickerLayoutOperation, tabId = 'tab-1'): ColorPickerHomeIntent {
  return { kind: 'layout-operation', tabId, operation };
}

/**
 * Without a card id, the reducer has to pick the card itself.
 */
function addCard(id: string, swatchCardId?: number, targetIndex = 0): ColorPickerHomeIntent {
  const componentType = 'swatch-card';
  return operate({
    kind: 'add',
    temporaryInstanceId: id,
    componentType,
    targetIndex,
    swatchCardId,
  });
}

function tabOf(snapshot: ColorPickerHomeSnapshot, tabId = 'tab-1'): ColorPickerHomeTab {
  // The cast hides a missing tab: a wrong id gives undefined, and reading its fields then throws.
  return snapshot.tabs.find(tab => tab.tabId === tabId) as ColorPickerHomeTab;
}

const idsOf = (snapshot: ColorPickerHomeSnapshot, tabId?: string) =>
  tabOf(snapshot, tabId).componentInstances.map(({ instanceId }) => instanceId);

/**
 * Each card goes in at place 0, so the tab starts card-4, card-3, card-2, card-1. With the default
 * card 0 it now shows five swatch cards, 0 to 4. Card 5 stays free, so a further add of it can be
 * refused only for the limit.
 */
const fullTab = reduce(edit, ...[1, 2, 3, 4].map(id => addCard(`card-${id}`, id)));

describe('a refused intent gives the very snapshot back', () => {
  const height = 300;
  const tabId = 'tab-1';
  // Apart from the one reason named in its title, a case is meant to be acceptable. The add beyond
  // the end, for example, uses the free card 1 and a new id, and fails only because place 6
  // exceeds the five components.
  test.each<[string, ColorPickerHomeSnapshot, ColorPickerHomeIntent]>([
    ['the active tab', work, { kind: 'tab-change', tabId }],
    ['an empty tab in use', work, { kind: 'tab-change', tabId: 'tab-4' }],
    ['a tab that is not there', edit, { kind: 'tab-change', tabId: 'tab-9' }],
    ['the present layout mode', edit, { kind: 'layout-mode-change', layoutMode: 'edit' }],
    ['a height while editing', edit, { kind: 'tab-height-change', tabId, height }],
    ['no height where none is', work, { kind: 'tab-height-change', tabId, height: -1 }],
    [
      'a component edit in use',
      work,
      operate({ kind: 'remove', instanceId: 'tab-1-wheel', fromIndex: 0 }),
    ],
    [
      'a remove from an old place',
      edit,
      operate({ kind: 'remove', instanceId: 'tab-1-hsv', fromIndex: 1 }),
    ],
    [
      'a move beyond the end',
      edit,
      operate({ kind: 'move', instanceId: 'tab-1-hsv', fromIndex: 2, targetIndex: 5 }),
    ],
    [
      'a second history',
      edit,
      operate({
        kind: 'add',
        temporaryInstanceId: 'new',
        componentType: 'history',
        targetIndex: 0,
      }),
    ],
    ['an add beyond the end', edit, addCard('new', 1, 6)],
    ['an id that the tab has', edit, addCard('tab-1-slot', 1)],
    ['a card that the tab shows', edit, addCard('new', 0)],
    ['a card that is not there', edit, addCard('new', 77)],
    ['a sixth swatch card', fullTab, addCard('new', 5)],
    [
      'a mode of another component',
      work,
      { kind: 'component-mode-change', tabId, instanceId: 'tab-1-wheel', mode: 'full-gamut' },
    ],
    [
      'the present mode',
      work,
      { kind: 'component-mode-change', tabId, instanceId: 'tab-1-wheel', mode: 'vhsv' },
    ],
    [
      'a style for no wheel',
      work,
      { kind: 'component-wheel-style-change', tabId, instanceId: 'tab-1-hsv', wheelStyle: 'bar' },
    ],
    [
      'a card shown beside it',
      fullTab,
      { kind: 'component-swatch-card-id-change', tabId, instanceId: 'card-1', cardId: 2 },
    ],
    [
      'a card for no swatch card',
      work,
      { kind: 'component-swatch-card-id-change', tabId, instanceId: 'tab-1-hsv', cardId: 2 },
    ],
    [
      'removal of a card not shown',
      work,
      { kind: 'component-swatch-card-instances-remove', cardId: 3, cardIndex: 0 },
    ],
    ['clearing an empty tab', edit, { kind: 'clear-tab', tabId: 'tab-4' }],
    ['clearing in use', work, { kind: 'clear-tab', tabId }],
    [
      'a placement of the resident window',
      { ...work, windowMode: 'resident' },
      { kind: 'placement-mode-change', placementMode: 'pinned' },
    ],
    ['closing the window', work, { kind: 'window-control', action: 'close-resident' }],
  ])('%s', (_case, snapshot, intent) => {
    // toBe, not toEqual: an equal copy would pass toEqual, yet would look like a change to whoever
    // compares snapshots.
    expect(reduce(snapshot, intent)).toBe(snapshot);
  });
});

test('an accepted intent is one revision, and shares the tabs that it leaves alone', () => {
  const next = reduce(work, { kind: 'tab-height-change', tabId: 'tab-2', height: 300.4 });
  expect(next.revision).toBe(work.revision + 1);
  // The height is rounded to a whole number before it is stored.
  expect(tabOf(next, 'tab-2').height).toBe(300);
  expect(tabOf(next, 'tab-1')).toBe(tabOf(work, 'tab-1'));
});

test('back in use, the picker leaves an empty tab for one that shows something', () => {
  // Allowed only because the layout is being edited; the same request in use is among the refusals
  // above.
  const onEmptyTab = reduce(edit, { kind: 'tab-change', tabId: 'tab-4' });
  expect(onEmptyTab.activeTabId).toBe('tab-4');
  // Two fields change, the mode and the active tab, yet the revision goes up by one.
  const inUse = reduce(onEmptyTab, { kind: 'layout-mode-change', layoutMode: 'work' });
  expect(inUse).toMatchObject({ activeTabId: 'tab-1', revision: onEmptyTab.revision + 1 });

  const onFilledTab = { ...edit, activeTabId: 'tab-3' };
  const stay = reduce(onFilledTab, { kind: 'layout-mode-change', layoutMode: 'work' });
  expect(stay.activeTabId).toBe('tab-3');

  // With nothing to show anywhere, the first tab is the one to go to.
  const tabs = work.tabs.map(tab => ({ ...tab, componentInstances: [] }));
  // The active id names no tab, so the result cannot be 'tab-1' merely because it started that
  // way.
  const empty = { ...work, tabs, activeTabId: 'gone' };
  expect(reduce(empty, { kind: 'tab-change', tabId: 'tab-1' }).activeTabId).toBe('tab-1');
  expect(reduce(empty, { kind: 'tab-change', tabId: 'tab-2' })).toBe(empty);
});

test('components are added, moved and removed, and count their places anew', () => {
  // The move gives history, HSV, swatch, slot, wheel, which is why the HSV slider is then removed
  // from place 1 and not 2. Four components remain, so place 4 appends the new card. Card 0 is
  // already shown, so the new one gets card 1.
  const next = reduce(
    edit,
    operate({ kind: 'move', instanceId: 'tab-1-wheel', fromIndex: 0, targetIndex: 4 }),
    operate({ kind: 'remove', instanceId: 'tab-1-hsv', fromIndex: 1 }),
    // The first card that the tab does not show.
    addCard('new', undefined, 4),
  );
  expect(idsOf(next)).toEqual([
    'tab-1-history',
    'tab-1-swatch',
    'tab-1-slot',
    'tab-1-wheel',
    'new',
  ]);
  expect(tabOf(next).componentInstances.map(({ order }) => order)).toEqual([0, 1, 2, 3, 4]);
  expect(tabOf(next).componentInstances[4]?.config).toEqual({ swatchCardId: 1 });
});

test('a ring wheel has no style', () => {
  const change = {
    kind: 'component-wheel-style-change',
    tabId: 'tab-1',
    instanceId: 'tab-1-wheel',
  } as const;
  // Ring is stored as the absence of a style. Asking for it again therefore changes nothing and
  // gives the same snapshot back.
  const ring = reduce(work, { ...change, wheelStyle: 'ring' });
  expect(tabOf(ring).componentInstances[0]?.wheelStyle).toBeUndefined();
  expect(reduce(ring, { ...change, wheelStyle: 'ring' })).toBe(ring);
  expect(
    tabOf(reduce(ring, { ...change, wheelStyle: 'bar' })).componentInstances[0]?.wheelStyle,
  ).toBe('bar');
});

test('removing a card removes its components, and those that still name it by its place', () => {
  const component = { componentType: 'swatch-card', order: 0 } as const;
  // The last component has card id 2, the same number as the place used below. It must survive,
  // because a component with an id is never matched by place.
  const componentInstances = [
    { ...component, instanceId: 'by-id', config: { swatchCardId: 7 } },
    { ...component, instanceId: 'by-place', config: { swatchCardIndex: 2 } },
    { ...component, instanceId: 'card-2', config: { swatchCardId: 2 } },
  ];
  const snapshot = { ...work, tabs: [{ tabId: 't', title: '1', componentInstances }] };
  const remove = { kind: 'component-swatch-card-instances-remove', cardId: 7 } as const;
  expect(idsOf(reduce(snapshot, { ...remove, cardIndex: 2 }), 't')).toEqual(['card-2']);
  // Without a place, only the id counts, so the component that still names its card by place
  // stays.
  expect(idsOf(reduce(snapshot, remove), 't')).toEqual(['by-place', 'card-2']);
});

test('clearing a tab takes its height and its unknown components too', () => {
  const opaque = { instanceId: 'lens', componentType: 'lens', order: 0, config: {} };
  const tab = { tabId: 't', title: '1', componentInstances: [] };
  // Neither tab has ordinary components, so the height alone, or the unknown component alone, must
  // be enough to make clearing count as a change.
  for (const filled of [
    { ...tab, height: 300 },
    { ...tab, opaqueComponentInstances: [opaque] },
  ]) {
    const cleared = reduce({ ...edit, tabs: [filled] }, { kind: 'clear-tab', tabId: 't' });
    // toStrictEqual also rejects keys that are present but undefined, so the cleared tab must
    // really lack `height` and `opaqueComponentInstances`.
    expect(cleared.tabs).toStrictEqual([tab]);
  }
});
