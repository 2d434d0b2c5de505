/*
 * Runs sample records of the device service through the mapping to a window's configuration. Size,
 * mode and tab rules are checked singly first. Then a whole show is mapped and spread over an
 * earlier configuration, which is where the difference between an absent field and an undefined
 * one matters.
 */
import { expect, test } from 'vitest';
import {
  colorPickModeFromTabs,
  mapShowDataToWindowConfig,
  normalizeColorPickConfig,
  resolveColorPickTabConfig,
} from './windowConfig';

test('a window size is a whole number of at least 1, or the default', () => {
  const sizeOf = (width: unknown) => normalizeColorPickConfig({ width: width as number }).width;
  // 0.4 rounds to 0 and is raised to 1; the text '300' is not converted and gives the default.
  expect([undefined, 0.4, 259.5, '300', Number.NaN].map(sizeOf)).toEqual([212, 1, 260, 212, 212]);
});

test('the first component with a picker mode decides, through all tabs', () => {
  const components = ['history', 'hsl-ring-color-wheel', 'hsv-bar-color-wheel'];
  // The search passes over the first tab, which yields no mode, and stops at the hsl wheel before
  // it reaches the hsv one.
  expect(colorPickModeFromTabs([{ components: ['rgb-slider'] }, { components }])).toBe('hsl');
});

test('four untouched tabs are no tab configuration; heights may be missing', () => {
  const tabs = (count: number) => Array.from({ length: count }, () => ({ components: [] }));
  const resolve = (count: number) =>
    resolveColorPickTabConfig({ tempModeConfig: { tabs: tabs(count) } }, 'temporary');
  // A missing height becomes -1, so four empty tabs count as untouched; three are handed on as
  // they are.
  expect(resolve(4)).toBeNull();
  expect(resolve(3)).toEqual(Array(3).fill({ height: -1, components: [] }));
});

test('a show replaces what it names and keeps the rest of the window’s configuration', () => {
  const before = normalizeColorPickConfig({ theme: 'light', openDirection: 8, autoShow: true });
  const shown = mapShowDataToWindowConfig({
    windowMode: 'resident',
    config: {
      preference: null,
      tempModeConfig: { panelSize: 2 },
      residentModeConfig: {
        panelSize: 1,
        theme: 2,
        openDirection: null,
        locations: null,
        tabs: [{ components: ['cmyk-hidden-color-panel'] }],
      },
    },
  });
  // The spread lets keys that are present but undefined, such as openDirection and autoShow, wipe
  // the earlier values. Theme 2 maps to nothing and its key is left out, so 'light' survives; null
  // locations are left out likewise. Panel size 1 of the resident record gives 260 by 356, and the
  // temporary record is ignored.
  const merged = normalizeColorPickConfig({ ...before, ...shown });
  expect(merged).toEqual({
    ...before,
    mode: 'cmyk',
    residentMode: 'cmyk',
    width: 260,
    height: 356,
    isResident: true,
    windowMode: 'resident',
    openDirection: undefined,
    autoShow: undefined,
    preference: null,
  });
  expect(merged.locations).toBeUndefined();
});

test.each([
  { windowMode: 'temporary', autoShow: true, isResident: false },
  { windowMode: undefined, autoShow: true, isResident: true },
  { windowMode: undefined, autoShow: false, isResident: false },
] as const)('without a configuration, $windowMode/$autoShow is resident: $isResident', given => {
  const { isResident, ...data } = given;
  // An explicit window mode outranks autoShow, which decides only when no mode is given. The size
  // is that of panel size 0, not the default width of 212.
  expect(mapShowDataToWindowConfig(data)).toMatchObject({ isResident, width: 220, height: 312 });
});

test('a pinned temporary window stays pinned when told so', () => {
  const config = { tempModeConfig: { isResident: false } };
  const data = { windowMode: 'temporary', config } as const;
  expect(mapShowDataToWindowConfig(data).isResident).toBe(false);
  // The override wins over the configured false, although the window mode stays temporary.
  expect(mapShowDataToWindowConfig(data, { isResident: true }).isResident).toBe(true);
});
