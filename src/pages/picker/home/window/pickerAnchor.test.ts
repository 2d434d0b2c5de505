/*
 * Checks where the first component of a tab shows the present colour, in pixels from the corner of
 * the workspace content. Tabs are built from partial components, and the colour is one fixed state
 * that a case may vary. The last test covers the search for the first component on its own.
 */
import { describe, expect, it } from 'vitest';
import { getFirstKnownComponent } from '../../state/tabs/firstKnownComponent';
import type { ColorPickerComponentInstance, ColorPickerHomeTab } from '../../state/tabs/homeTab';
import { getColorPickerFirstComponentPickerAnchor, type PickerAnchorState } from './pickerAnchor';

/**
 * The wheel cases use the percentages. The plane cases use lab and oklab, whose a and b are 0, the
 * neutral middle.
 */
const red: PickerAnchorState = {
  saturation: 100,
  lightness: 50,
  hsvSaturation: 100,
  hsvValue: 100,
  vhsvSaturation: 100,
  vhsvValue: 100,
  lab: { L: 50, a: 0, b: 0 },
  oklab: { L: 0.5, a: 0, b: 0 },
  okModeEnabled: false,
};

function tabOf(...components: Partial<ColorPickerComponentInstance>[]): ColorPickerHomeTab {
  // The spread comes last, so a case can replace the id and the order taken from the position.
  const componentInstances = components.map((component, order) => ({
    instanceId: `${order}`,
    componentType: 'color-wheel' as const,
    order,
    ...component,
  }));
  return { tabId: 'tab', title: 'Tab', componentInstances };
}

const anchorOf = (tab: ColorPickerHomeTab, state = red) =>
  getColorPickerFirstComponentPickerAnchor(tab, 'small', state);

describe('the point that opens under the cursor', () => {
  it('is where the first component shows the colour', () => {
    // Full saturation and value: 55 px to the right of and above the centre at 124, 130.
    expect(anchorOf(tabOf({}))).toEqual({ x: 179, y: 75 });
    expect(anchorOf(tabOf({ wheelStyle: 'bar' }))).toEqual({ x: 232, y: 8 });
    // The triangle's tip.
    expect(anchorOf(tabOf({ mode: 'hsl' }))).toEqual({ x: 8 + 116 + 84, y: 8 + 122 });
  });

  it('lies in the middle of the plane for a grey, exactly so in OKLab', () => {
    const plane = tabOf({ componentType: 'hidden-color-panel' });
    expect(anchorOf(plane, { ...red, okModeEnabled: true })).toEqual({ x: 124, y: 116 });
    const { x, y } = anchorOf(plane) ?? {};
    // The CIELAB axes are not even around 0: 128 / 255 of 216 px is 108.4 and not 108, so x is
    // about 124.4.
    expect(x).toBeCloseTo(16 + (128 / 255) * 216);
    expect(y).toBeCloseTo(8 + (127 / 255) * 216);
  });

  it('is missing when the tab begins with something else', () => {
    // The wheel in second place does not help, as only the first component counts.
    expect(anchorOf(tabOf({ componentType: 'hsv-slider' }, {}))).toBeNull();
    expect(anchorOf(tabOf())).toBeNull();
  });

  it('minds components that the page does not know', () => {
    const unknownAt = (order: number) => ({
      ...tabOf({ order: 1 }, { order: 0, instanceId: 'first' }),
      opaqueComponentInstances: [{ instanceId: 'u', componentType: 'unknown', order, config: {} }],
    });
    // The unknown component shares order 0 with the first known one, and that is enough for there
    // to be no answer. At order 2 it comes later and does no harm.
    expect(getFirstKnownComponent(unknownAt(0))).toBeNull();
    expect(getFirstKnownComponent(unknownAt(2))?.instanceId).toBe('first');
  });
});
