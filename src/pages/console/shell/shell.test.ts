/*
 * Checks by tables, without rendering anything, which side of a key a controller signal selects
 * and which further tab an application gets.
 */
import { expect, test } from 'vitest';
import { getResourcesBarTabsByProcessName } from './resourcesBarTabs';
import { findUsedSide } from './selectUsedKey';

test.each([
  [{ up: false, reverse: false }, 'Reverse'],
  [{ up: false, reverse: true }, 'Forward'],
  [{ up: true, reverse: true }, 'Reverse'],
  [{ up: true, reverse: false }, 'Reverse'],
])('the signal %j selects the side "%s"', (signal, side) => {
  expect(findUsedSide(signal)).toBe(side);
});

test.each([
  ['', ''],
  ['adobe lightroom', ''],
  ['Adobe Lightroom', 'Lrc'],
  ['CLIP STUDIO PAINT', 'CSP'],
])('the application "%s" has the further panel "%s"', (processName, further) => {
  const tabs = getResourcesBarTabsByProcessName(processName).map(({ value }) => value);
  // An empty name is filtered out, since joining it would leave a comma at the end.
  expect(tabs.join()).toBe(['Function,Shortcut,MorvMenu,Macro', further].filter(Boolean).join());
});
