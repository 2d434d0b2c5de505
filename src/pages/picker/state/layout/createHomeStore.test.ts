/*
 * Drives the home store through its public methods and checks what comes out: the snapshot, the
 * calls to a subscriber and the intents that are posted. A new store is built before each test,
 * with a mock in place of the real posting and a card list that the store reads through a closure.
 * Assigning `cards` therefore acts like a change made in another window, which the store notices
 * only when it next resolves its card bindings. The test with `syncTabConfig` is the exception: it
 * works on the store that the module shares, so its layout stays behind.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { allocateSwatchCard } from '../cards/swatchCardStore';
import { deserializeColorPickTabConfig, serializeColorPickTabConfig } from '../tabs/tabConfig';
import { type ColorPickerHomeStore, createColorPickerHomeMockBridge } from './createHomeStore';
import type { PostedColorPickerHomeIntent } from './emitMockIntent';
import type { ColorPickerHomeSnapshot } from './homeSnapshot';
import { colorPickerHomeMockBridge } from './pickerHomeStore';
import { syncTabConfig } from './syncTabConfig';

const post = vi.fn<(intent: PostedColorPickerHomeIntent) => void>();
const listener = vi.fn<(snapshot: ColorPickerHomeSnapshot) => void>();
let cards: { id: number; title: string; colors: [] }[];
let store: ColorPickerHomeStore;

beforeEach(() => {
  cards = createCards(0, 1, 2);
  store = createColorPickerHomeMockBridge(
    undefined,
    post,
    () => cards,
    () => true,
  );
  // Subscribing calls the listener at once, so the mocks are cleared only afterwards; they also
  // outlive the single test.
  store.subscribe(listener);
  post.mockClear();
  listener.mockClear();
});

function createCards(...ids: number[]): typeof cards {
  return ids.map(id => ({ id, title: `${id}`, colors: [] }));
}

function syncDeviceTabs(revision: number, ...tabs: { components: string[]; height?: number }[]) {
  store.syncWorkspace(deserializeColorPickTabConfig(tabs, revision));
}

/** The components of the first tab, or of another. */
function components(index = 0): string[] | undefined {
  const tab = store.getSnapshot().tabs[index];
  // The label carries the card's id, so that a test sees which card is bound and not only that
  // there is one.
  return tab?.componentInstances.map(({ componentType, config }) =>
    componentType === 'swatch-card' ? `card ${config?.swatchCardId}` : componentType,
  );
}

describe('layouts of the device service', () => {
  // The store starts at revision 1, yet takes the first layout with 0. The second 0 is not above
  // the stored 0 and is dropped; 1 is.
  test('the first counts whatever its revision, later ones only with a higher one', () => {
    syncDeviceTabs(0, { components: ['history'] });
    expect(components()).toEqual(['history']);
    expect(store.getSnapshot()).toMatchObject({ revision: 0, activeTabId: 'tab-1' });
    syncDeviceTabs(0, { components: ['lch-slider'] });
    expect(components()).toEqual(['history']);
    syncDeviceTabs(1, { components: [] }, { components: ['lch-slider'] });
    // The picker always has its four tabs, and shows one that is not empty.
    expect(store.getSnapshot().tabs).toHaveLength(4);
    expect(store.getSnapshot().activeTabId).toBe('tab-2');
  });

  test('the same layout again tells nobody and leaves the revision', () => {
    syncDeviceTabs(5, { components: ['swatch-card', 'hsv-bar-color-wheel'], height: 300 });
    listener.mockClear();
    syncDeviceTabs(6, { components: ['swatch-card', 'hsv-bar-color-wheel'], height: 300 });
    expect(listener).not.toHaveBeenCalled();
    // The device revision has moved on to 6 all the same; only the snapshot, which did not change,
    // keeps 5.
    expect(store.getSnapshot().revision).toBe(5);
  });

  test('one that comes while the layout is edited is lost', () => {
    store.changeLayoutMode('edit');
    syncDeviceTabs(5, { components: ['history'] });
    expect(components()).toHaveLength(5);
    store.saveLayoutEdit();
    store.changeLayoutMode('work');
    // The layout dropped during the edit has already raised the device revision to 5, so the same
    // number is no longer higher and the five default components stay.
    syncDeviceTabs(5, { components: ['history'] });
    expect(components()).toHaveLength(5);
  });

  test('its height waits while the user drags the tab, and counts if the drag sets none', () => {
    const height = () => store.getSnapshot().tabs[0]?.height;
    store.setTabHeight('tab-1', 250);
    store.beginTabHeightResize('tab-1');
    syncDeviceTabs(5, { components: ['history'], height: 300 });
    // The layout is taken at once, but with the local 250 put in place of its 300, which is set
    // aside until the drag ends.
    expect(height()).toBe(250);
    store.endTabHeightResize(false);
    expect(height()).toBe(300);

    store.beginTabHeightResize('tab-1');
    syncDeviceTabs(6, { components: ['history'], height: 350 });
    // True says that the user has set a height, so the 350 set aside is thrown away and the tab
    // keeps its 300.
    store.endTabHeightResize(true);
    expect(height()).toBe(300);
  });

  test('tabs that break a rule leave the present ones', () => {
    const log = vi.spyOn(console, 'error').mockImplementation(() => {});
    const before = colorPickerHomeMockBridge.getSnapshot();
    syncTabConfig([{ components: ['history', ''] }], 5);
    expect(colorPickerHomeMockBridge.getSnapshot()).toBe(before);
    expect(log).toHaveBeenCalledOnce();
    // Nor do they take the place of the tabs that follow.
    syncTabConfig([{ components: ['history'] }], 5);
    // Had the refused tabs raised the device revision to 5, this layout with the same number would
    // have been dropped.
    expect(colorPickerHomeMockBridge.getSnapshot().revision).toBe(5);
    log.mockRestore();
  });
});

describe('editing the layout', () => {
  beforeEach(() => {
    // Entering the edit stores the tabs to restore and posts an intent of its own, which is why
    // tests that count posts clear the mock again.
    store.changeLayoutMode('edit');
  });

  test('a cancel brings back tabs and active tab, without the cards removed meanwhile', () => {
    store.changeTab('tab-2');
    store.clearTab('tab-3');
    // Told before the list loses the card, as the store expects. The id is remembered until the
    // edit ends.
    store.removeSwatchCardInstances(0, 0);
    cards = createCards(1, 2);
    store.cancelLayoutEdit();
    expect(store.getSnapshot().activeTabId).toBe('tab-1');
    // The restored tab had five components. The fifth showed card 0 and is taken out again after
    // the restore, since its id was noted as removed.
    expect(components()).toEqual(['color-wheel', 'history', 'hsv-slider', 'color-slot']);
    expect(components(2)).toEqual(['hidden-color-panel', 'lch-slider']);
  });

  test('a save posts the layout with the revision of the device service', () => {
    store.changeTab('tab-4');
    store.clearTab('tab-1');
    post.mockClear();
    expect(store.saveLayoutEdit()).toBe(true);
    // The active tab-4 has nothing to show and tab-1 was just cleared, so the save moves on to
    // tab-2. It does so without a tab-change intent, hence the single post below.
    expect(store.getSnapshot().activeTabId).toBe('tab-2');
    expect(post).toHaveBeenCalledOnce();
    expect(post.mock.lastCall?.[0]).toMatchObject({
      kind: 'layout-edit-complete',
      action: 'save',
      workspace: {
        revision: 1,
        activeTabId: 'tab-2',
        tabs: [{ componentInstances: [] }, {}, {}, {}],
      },
    });
    // The edit is over: a cancel has nothing to bring back.
    store.cancelLayoutEdit();
    expect(components()).toEqual([]);
  });

  test('a save names no card that another window has removed', () => {
    // Nobody tells the store about card 0 here; the save itself compares the tabs with the list
    // before it reads the layout.
    cards = createCards(1, 2);
    store.saveLayoutEdit();
    expect(JSON.stringify(post.mock.lastCall)).not.toContain('swatch-card');
  });

  test('a save of nothing is refused and the edit goes on', () => {
    for (const { tabId } of store.getSnapshot().tabs) store.clearTab(tabId);
    post.mockClear();
    expect(store.saveLayoutEdit()).toBe(false);
    expect(post).not.toHaveBeenCalled();
    // A refused save returns before it ends the edit, so the tabs from its start are still there
    // to restore.
    store.cancelLayoutEdit();
    expect(components()).toHaveLength(5);
  });

  test('after taking the default tabs, a cancel returns to them', () => {
    store.applyDefaultTabsConfigInEdit([{ components: ['history', 'color-slot'] }]);
    store.clearTab('tab-1');
    store.cancelLayoutEdit();
    expect(components()).toEqual(['history', 'color-slot']);
    // The default tabs replace all four: the one given fills the first place and the others are
    // padded as empty, instead of keeping their old components.
    expect(components(1)).toEqual([]);
  });

  test('new cards leave out the ids of cards removed in this edit', () => {
    store.removeSwatchCardInstances(2);
    const card = { title: 'New', colors: [] };
    // Ids 0 and 1 are in the list and 2 is held by the edit, so 3 comes next. Once the save has
    // ended the edit, 2 can be given out again.
    expect(allocateSwatchCard(card, createCards(0, 1)).id).toBe(3);
    store.saveLayoutEdit();
    expect(allocateSwatchCard(card, createCards(0, 1)).id).toBe(2);
  });
});

describe('posted intents', () => {
  test('count up, and name the tab and the layout that they start from', () => {
    syncDeviceTabs(7, { components: ['history'] }, { components: ['history'] });
    store.changeTab('tab-2');
    // Changes nothing, so it is neither posted nor counted. Closing the window does not change the
    // snapshot either, but is passed on regardless.
    store.changeTab('tab-2');
    store.closeResidentWindow();
    const scope = { windowMode: 'temporary', tabId: 'tab-2' };
    const posted = post.mock.calls.map(([intent]) => intent);
    expect(posted).toMatchObject([
      { kind: 'tab-change', protocolVersion: 4, scope, baseRevision: 7 },
      { kind: 'window-control', protocolVersion: 4, scope, baseRevision: 7 },
    ]);
    expect(posted.map(({ operationId }) => operationId.match(/\d+$/)?.[0])).toEqual(['1', '2']);
  });

  test('a new height is posted as the layout that has it', () => {
    expect(store.setTabHeight('tab-2', 280)).toBe(true);
    // The same height again is refused, and without an accepted change no layout is saved, so one
    // post remains.
    expect(store.setTabHeight('tab-2', 280)).toBe(false);
    expect(post).toHaveBeenCalledOnce();
    expect(post.mock.lastCall?.[0]).toMatchObject({
      kind: 'layout-edit-complete',
      workspace: { tabs: [{}, { height: 280 }, {}, {}] },
    });
  });

  test('a bar wheel made a ring is saved as a ring', () => {
    syncDeviceTabs(5, { components: ['hsv-bar-color-wheel'] });
    store.changeComponentWheelStyle('tab-1', 'tab-1-color-wheel-1', 'ring');
    // The height matters only because setting it saves the layout, which shows how the wheel is
    // written.
    store.setTabHeight('tab-1', 280);
    const saved = post.mock.lastCall?.[0];
    if (saved?.kind !== 'layout-edit-complete' || saved.action !== 'save') throw new Error();
    expect(serializeColorPickTabConfig(saved.workspace)[0]).toEqual({
      height: 280,
      components: ['hsv-ring-color-wheel'],
    });
  });

  test('a new mode is not posted; the changed component is the answer', () => {
    const change = () => store.changeComponentMode('tab-1', 'tab-1-wheel', 'hsl');
    expect(change()).toMatchObject({ instanceId: 'tab-1-wheel', mode: 'hsl' });
    // The mode is already "hsl", so the snapshot stays the same object and the answer is null.
    expect(change()).toBeNull();
    expect(post).not.toHaveBeenCalled();
  });
});

describe('swatch cards on the tabs', () => {
  test('stand for cards of the list, each once per tab', () => {
    const shown = ['swatch-card:1', 'swatch-card:2', 'swatch-card:1', 'swatch-card:9'];
    syncDeviceTabs(5, { components: shown }, { components: ['swatch-card:1'] });
    // The repeated card 1 and the unknown card 9 drop out of the first tab, while the second tab
    // may show card 1 as well.
    expect([components(0), components(1)]).toEqual([['card 1', 'card 2'], ['card 1']]);
    cards = createCards(2);
    // Refused, but the cards are put right first.
    store.changeTab('tab-9');
    expect([components(0), components(1)]).toEqual([['card 2'], []]);
    cards = [];
    store.resolveSwatchCardBindings();
    expect(components()).toEqual([]);
  });

  test('wait for the list to be loaded', () => {
    // Without the last two arguments the card list is empty and counts as not loaded, so the
    // bindings of the default tabs must not be dropped yet.
    const early = createColorPickerHomeMockBridge(undefined, post);
    const before = early.getSnapshot();
    early.resolveSwatchCardBindings();
    expect(early.getSnapshot()).toBe(before);
  });

  test('a card named by its place is the one that was there when the layout came', () => {
    const workspace = deserializeColorPickTabConfig([{ components: ['swatch-card'] }], 5);
    for (const component of workspace.tabs[0]?.componentInstances ?? []) {
      component.config = { swatchCardIndex: 1 };
    }
    // Makes the store remember the list 0, 1, 2. Place 1 is looked up there and gives card 1; in
    // the new list 7, 0, 1, 2 it would give card 0.
    store.resolveSwatchCardBindings();
    cards = createCards(7, 0, 1, 2);
    store.syncWorkspace(workspace);
    expect(components()).toEqual(['card 1']);
  });
});

test('the placement has to go with the window mode', () => {
  // Resident mode and resident placement are accepted only together. Both mixed pairs are ignored,
  // so the one accepted change raises the revision from 1 to 2.
  store.syncWindowPresentation('resident', 'pinned');
  store.syncWindowPresentation('temporary', 'resident');
  expect(listener).not.toHaveBeenCalled();
  store.syncWindowPresentation('resident', 'resident');
  expect(store.getSnapshot()).toMatchObject({ placementMode: 'resident', revision: 2 });
});
