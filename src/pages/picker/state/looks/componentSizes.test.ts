/*
 * Pins down the numbers of the workspace layout: which panel width belongs to which size level,
 * how high each component is at a level, and what a component type gets that has no entry in the
 * catalog. The expected values are written out, so a change to a size table has to be repeated
 * here.
 */
import { describe, expect, test } from 'vitest';
import {
  getColorPickerComponentInstanceLimit,
  getColorPickerComponentTranslationKey,
  getColorPickerComponentWheelStyle,
  getColorValueSliderMode,
} from '../tabs/componentCatalog';
import { getColorPickerComponentHeight } from './componentSizes';
import { getSizeConfig, getSizeLevel } from './sizeLevel';
import { getSwatchCardManageCardHeight, getSwatchCardRowCount } from './swatchCardSizes';

// The upper bounds belong to the smaller level: 220 is still small, 220.5 is medium already. A
// negative width counts as small.
test.each([
  [-5, 'small', 212],
  [220, 'small', 212],
  [220.5, 'medium', 252],
  [260, 'medium', 252],
  [261, 'large', 292],
])('a panel %d wide is %s', (width, level, configured) => {
  expect(getSizeLevel(width)).toBe(level);
  expect(getSizeConfig(width).width).toBe(configured);
});

describe('heights', () => {
  test('a colour wheel, sliders and the history at their size', () => {
    expect(getColorPickerComponentHeight('color-wheel', 'medium', 'bar')).toBe(294);
    // Three channels in rows of 30 make 90; the four of CMYK in rows of 32 make 128.
    expect(getColorPickerComponentHeight('rgb-slider', 'medium')).toBe(90);
    expect(getColorPickerComponentHeight('cmyk-slider', 'large')).toBe(128);
    expect(getColorPickerComponentHeight('history', 'small')).toBe(30);
  });

  test('a swatch card grows with its colours and, outside the layout edit, the slot for more', () => {
    const height = (count?: number, layoutMode?: 'work' | 'edit') =>
      getColorPickerComponentHeight('swatch-card', 'small', undefined, count, layoutMode);
    // The slot starts a row of its own once the colours fill theirs, which is the 22 between 146
    // and 124.
    expect([height(), height(undefined, 'edit'), height(30)]).toEqual([146, 124, 124]);
    const rows = [0, 9, 10, 39, 40].map(count => getSwatchCardRowCount(count));
    // The slot takes a place too: nine colours and the slot fill a row of ten, and a tenth colour
    // opens the second. No colours still make one row.
    expect(rows).toEqual([1, 1, 2, 4, 5]);
    expect([0, 10, 11].map(count => getSwatchCardRowCount(count, false))).toEqual([1, 1, 2]);
    expect(getSwatchCardManageCardHeight('small', 0, false)).toBe(60);
    expect(getSwatchCardManageCardHeight('small', 11, false)).toBe(82);
    expect(getSwatchCardManageCardHeight('small', 11, true)).toBe(32);
  });
});

// The device service may know components that this program does not.
test.each(['foo', 'constructor'])(
  'a component of the unknown type "%s" takes the defaults',
  type => {
    // "constructor" is inherited by plain objects, so a table lookup that reaches the prototype
    // would return a function here.
    expect(getColorPickerComponentHeight(type, 'small')).toBe(80);
    expect(getColorPickerComponentTranslationKey(type)).toBe(type);
    expect(getColorValueSliderMode(type)).toBeUndefined();
    expect(getColorPickerComponentInstanceLimit(type)).toBe(1);
    expect(getColorPickerComponentWheelStyle({ componentType: type, wheelStyle: 'bar' })).toBe(
      'ring',
    );
  },
);
