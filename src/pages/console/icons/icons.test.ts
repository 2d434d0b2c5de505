/*
 * Checks that the names used by keys and scenes lead to an icon or a picture, and how those
 * pictures reach the page. The maps are compared with written lists, so adding or removing a file
 * means changing a list here.
 */
import { expect, test } from 'vitest';
import { morvaneKeyIdToDetailsMap } from '../keys/keyModel';
import { appNameToIconUrlMap } from './appPictures';
import { iconRegistry } from './iconRegistry';
import { morvaneKeyNameToDynamicIconNameMap, morvaneKeyNameToIconUrlMap } from './keyPictures';

test('every control that stands in the name of a key can be shown', () => {
  const parts = new Set(
    [...morvaneKeyIdToDetailsMap.values()].flatMap(key => key.nameTextIds.map(part => part.name)),
  );
  // Its picture is named plainly "x2", without a look, so the search for "x2_colorful" would fail.
  parts.delete('x2');
  const unseen = [...parts].filter(part => {
    // A drawn icon comes before the picture: a part with an icon name that the registry lacks
    // counts as unseen, even if a picture exists.
    const icon = morvaneKeyNameToDynamicIconNameMap[`${part}_colorful`];
    return icon ? !iconRegistry[icon] : !morvaneKeyNameToIconUrlMap[`${part}_colorful`];
  });
  // Without this, an empty set of parts would pass the next line.
  expect(parts.size).toBeGreaterThan(20);
  expect(unseen).toEqual([]);
});

test('the controls have pictures in all their looks', () => {
  const inAllLooks = [
    ...['a', 'b', 'c1', 'c2', 'up', 'down', 'left', 'right', 'side', 'switch', 'top_bar'],
    ...['knob', 'knob_click', 'scroll', 'scroll_click', 'wheel', 'wheel_click'],
  ];
  const inTwoLooks = ['ball_click', 'ballx', 'bally', 'top_bar_l', 'top_bar_r'];
  // inLooks(['noset'], 'blue', 'dark') gives noset_blue and noset_dark.
  const inLooks = (parts: string[], ...looks: string[]) =>
    parts.flatMap(part => looks.map(look => `${part}_${look}`));
  expect(Object.keys(morvaneKeyNameToIconUrlMap).sort()).toEqual(
    [
      ...inLooks(inAllLooks, 'black', 'blue', 'colorful', 'dark', 'gray', 'white'),
      ...inLooks(inTwoLooks, 'colorful', 'dark'),
      ...inLooks(['noset'], 'blue', 'dark', 'gray'),
      ...['ball_colorful', 'x2'],
    ].sort(),
  );
});

test('the page carries the pictures of applications, and loads those of keys when it shows them', () => {
  // An inlined picture is a data URL, one that is loaded later an address.
  const isCarried = (url: string) => url.startsWith('data:image/png;base64,');
  expect(Object.values(appNameToIconUrlMap).every(isCarried)).toBe(true);
  expect(Object.values(morvaneKeyNameToIconUrlMap).some(isCarried)).toBe(false);
});

// "Max/Msp" shows that the "_" of a file name has become "/".
test('applications are found by the name of their process', () => {
  expect(Object.keys(appNameToIconUrlMap).sort()).toEqual([
    'Adobe Lightroom',
    'Adobe Lightroom Classic',
    'Adobe Photoshop',
    'Adobe Premiere Pro',
    'Avid Media Composer',
    'CLIP STUDIO PAINT',
    'CapCut',
    'Capture One',
    'DaVinci Resolve',
    'Final Cut Pro',
    'Max/Msp',
    'MediBang Paint Pro',
    'Others',
    'Toon Boom Harmony',
  ]);
});
