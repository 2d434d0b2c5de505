/*
 * Checks the path from the device service's tab list to the page's tabs and back, together with
 * the rules that the workspace schema enforces. Most layout tests go through two helpers:
 * `readTab` parses a list of component texts into the page's form, and `write` serializes that
 * form again. Comparing both ends shows what survives a round trip and what is filled in on the
 * way.
 */
import { describe, expect, test } from 'vitest';
import { application } from '../window/pickerSettings';
import { deserializeColorPickerWorkspace, serializeColorPickerWorkspace } from './homeWorkspace';
import {
  deserializeColorPickTabConfig,
  normalizeColorPickTabHeight,
  serializeColorPickTabConfig,
} from './tabConfig';
import { colorPickWorkspaceSnapshotSchema } from './workspaceSnapshot';

/** The page's tabs of one device-side tab. */
function readTab(components: string[], height?: number) {
  const workspace = deserializeColorPickTabConfig([{ components, height }], 0);
  return deserializeColorPickerWorkspace(workspace);
}

/** What the device service would store for the page's tabs. */
function write(home: Parameters<typeof serializeColorPickerWorkspace>[0]) {
  // The card list is empty, so a swatch card written through this helper can be named only by the
  // id in its config.
  return serializeColorPickTabConfig(serializeColorPickerWorkspace(home, []));
}

describe('component types of the device service', () => {
  test.each([
    'hsl-bar-color-wheel',
    'hsv-bar-color-wheel',
    'vhsv-bar-color-wheel',
    'hsl-ring-color-wheel',
    'hsv-ring-color-wheel',
    'vhsv-ring-color-wheel',
    'cmyk-hidden-color-panel',
    'full-hidden-color-panel',
    'vhsv-slider',
    'color-slot',
    'swatch-card',
    'swatch-card:12',
    // Not known to this page; the last two must not be taken for something else.
    'swatch-card:007',
    'swatch-card:9007199254740993',
    'constructor',
  ])('%s comes back as it was', type => {
    // No height was given, which the page holds as undefined and writes as -1.
    expect(write(readTab([type]))).toEqual([{ height: -1, components: [type] }]);
  });

  test('are read into modes, styles and cards', () => {
    const [tab] = readTab([
      'vhsv-bar-color-wheel',
      'full-hidden-color-panel',
      'swatch-card:3',
    ]).tabs;
    // Two translations lie behind these values: the text becomes a config mode such as 'v-hsv' or
    // 'full', which then becomes the page's 'vhsv' or 'full-gamut'.
    expect(tab?.componentInstances).toMatchObject([
      { componentType: 'color-wheel', mode: 'vhsv', wheelStyle: 'bar' },
      { componentType: 'hidden-color-panel', mode: 'full-gamut' },
      { componentType: 'swatch-card', config: { swatchCardId: 3 } },
    ]);
  });
});

test('swatch cards without an id take the lowest ids that their tab leaves free', () => {
  const plain = 'swatch-card';
  const components = [plain, 'swatch-card:1', plain, 'swatch-card:0', plain, 'swatch-card:3'];
  const workspace = deserializeColorPickTabConfig([{ components }, { components: [plain] }], 0);
  const ids = workspace.tabs.map(tab => tab.componentInstances.map(c => c.config.swatchCardId));
  // "swatch-card:0" is no form of the device service: it is kept, but takes no card.
  expect(ids).toEqual([[0, 1, 2, undefined, 4, 3], [0]]);
});

test('unknown components keep their places and their order through an edit of the layout', () => {
  // History, hsv-slider and color-slot are known; lens, loupe and grid are opaque, with the stored
  // places 0, 3 and 5.
  const home = readTab(['lens', 'history', 'hsv-slider', 'loupe', 'color-slot', 'grid'], 300);
  const [tab] = home.tabs;
  expect(tab?.componentInstances.map(instance => instance.order)).toEqual([0, 1, 2]);

  // Drops the first `count` known components only; the spread keeps the opaque ones of the tab.
  const writeWithoutFirst = (count: number) =>
    write({
      ...home,
      tabs: home.tabs.map(t => ({ ...t, componentInstances: t.componentInstances.slice(count) })),
    });
  expect(writeWithoutFirst(1)).toEqual([
    { height: 300, components: ['lens', 'hsv-slider', 'color-slot', 'loupe', 'grid'] },
  ]);
  // Only color-slot is left beside lens, so places 3 and 5 both lie past the end, and loupe and
  // grid are appended in their old order.
  expect(writeWithoutFirst(2)).toEqual([
    { height: 300, components: ['lens', 'color-slot', 'loupe', 'grid'] },
  ]);
});

test('a card named by its place is stored by its id', () => {
  const instance = { instanceId: 'a', componentType: 'swatch-card', order: 0 } as const;
  const tab = {
    tabId: 'tab-1',
    title: '1',
    componentInstances: [{ ...instance, config: { swatchCardIndex: 1 } }],
  };
  const cards = [3, 8].map(id => ({ id, title: `${id}`, colors: [] }));
  const workspace = serializeColorPickerWorkspace(
    { activeTabId: 'tab-1', revision: 0, tabs: [tab] },
    cards,
  );
  // Index 1 is the second card, whose id is 8. The strict comparison also proves that the index
  // key itself is gone from the config.
  expect(workspace.tabs[0]?.componentInstances[0]?.config).toStrictEqual({ swatchCardId: 8 });
});

test.each([
  ['PS', 'hsl-ring-color-wheel'],
  ['CSP', 'hsv-ring-color-wheel'],
] as const)(
  'a wheel for which the user has chosen no mode is stored as %s shows it',
  (host, type) => {
    // The signal is shared by the whole module, so each case sets it before the wheel's default
    // mode is worked out during writing.
    application.value = host;
    const wheel = { instanceId: 'a', componentType: 'color-wheel', order: 0 } as const;
    const tab = { tabId: 'tab-1', title: '1', componentInstances: [wheel] };
    const [stored] = write({ activeTabId: 'tab-1', revision: 0, tabs: [tab] });
    expect(stored?.components).toEqual([type]);
  },
);

test('tabs are numbered; the active one is the first unless the one asked for is there', () => {
  const two = [{ components: [] }, { components: [] }];
  expect(deserializeColorPickTabConfig(two, 7, 'tab-2')).toMatchObject({
    revision: 7,
    activeTabId: 'tab-2',
    tabs: [
      { tabId: 'tab-1', title: '1' },
      { tabId: 'tab-2', title: '2' },
    ],
  });
  // There is no third tab, so the first becomes active instead of the read failing.
  expect(deserializeColorPickTabConfig(two, 7, 'tab-3').activeTabId).toBe('tab-1');
  // An empty list still yields one empty tab, as the schema requires at least one.
  expect(deserializeColorPickTabConfig([], 7).tabs).toHaveLength(1);
});

test.each([
  ['an empty component text', [{ components: ['history', ''] }], 0],
  ['a height that is no whole number', [{ height: 1.5, components: [] }], 0],
  ['a negative revision', [], -1],
])('%s is a validation error', (_case, tabs, revision) => {
  // In the last case the empty list is replaced by a default tab, which leaves the revision as the
  // only broken rule.
  expect(() => deserializeColorPickTabConfig(tabs, revision)).toThrow();
});

test('heights are whole pixels, or none', () => {
  const heights = [280.6, 0.5, 0.4, 0, -5, Number.NaN, Number.POSITIVE_INFINITY, null];
  // Rounding comes before the test for a positive value: 0.5 becomes 1 and is kept, while 0.4
  // becomes 0 and counts as no height.
  expect(heights.map(normalizeColorPickTabHeight)).toEqual([281, 1, ...Array(6).fill(undefined)]);
});

test('a workspace tells every broken rule of identity with its place', () => {
  const component = { instanceId: 'a', componentType: 'history', config: {} };
  const result = colorPickWorkspaceSnapshotSchema.safeParse({
    revision: 0,
    activeTabId: 'gone',
    tabs: [
      { tabId: 't', title: '1', componentInstances: [] },
      {
        tabId: 't',
        title: '2',
        componentInstances: [
          { ...component, order: 0 },
          { ...component, order: 2 },
        ],
      },
    ],
  });
  // The check inside a tab reports before the check across tabs, hence this order. In the second
  // tab the component at index 1 repeats the id 'a' and claims order 2; the tab itself repeats
  // 't', and 'gone' names no tab.
  expect(result.error?.issues.map(issue => issue.path.join('.'))).toEqual([
    'tabs.1.componentInstances.1.instanceId',
    'tabs.1.componentInstances.1.order',
    'tabs.1.tabId',
    'activeTabId',
  ]);
});
