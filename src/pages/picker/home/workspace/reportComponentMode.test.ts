/*
 * Checks which name the device service gets for a component's mode, and when a new wheel style is
 * reported at all. The first test builds the message data directly; the second runs a real store
 * with a mocked message function, so that the store's answer and the report are seen together.
 */
import { expect, test, vi } from 'vitest';
import { createColorPickerHomeMockBridge } from '../../state/layout/createHomeStore';
import { defaultColorPickerHomeSnapshot } from '../../state/layout/defaultHomeSnapshot';
import type { ColorPickerComponentInstance } from '../../state/tabs/homeTab';
import { application } from '../../state/window/pickerSettings';
import {
  changeColorPickerComponentWheelStyle,
  createColorPickerComponentModeChangeData,
} from './reportComponentMode';

const context = { layoutMode: 'work', tabIndex: 1 } as const;
application.value = 'PS';

// A wheel without a mode of its own is still reported, under the default HSL ring. A hidden colour
// panel without one, or a component that has no modes, gives null.
test.each([
  ['color-wheel', { mode: 'vhsv', wheelStyle: 'bar' }, 'VHSV_BAR_COLOR_WHEEL'],
  ['color-wheel', {}, 'HSL_RING_COLOR_WHEEL'],
  ['hidden-color-panel', { mode: 'full-gamut' }, 'FULL_HIDDEN_COLOR_PANEL'],
  ['hidden-color-panel', {}, null],
  ['hsv-slider', {}, null],
] as const)('the device service hears of a %s %o as %s', async (componentType, look, name) => {
  const texts: Record<string, unknown> = await import(
    '../../../../common/protocol/deviceServiceTexts'
  );
  const instance: ColorPickerComponentInstance = {
    instanceId: 'a',
    order: 0,
    componentType,
    ...look,
  };
  // A null name makes the whole expected value null; otherwise the name is looked up among the
  // protocol's texts.
  expect(createColorPickerComponentModeChangeData(context, instance)).toEqual(
    name && { mode: { tabIndex: 1, componentType: texts[name] } },
  );
});

test('a new style of a wheel is told at work, and kept to itself while the layout is edited', () => {
  const store = createColorPickerHomeMockBridge(defaultColorPickerHomeSnapshot, () => {});
  const postMessage = vi.fn();
  const change = (layoutMode: 'work' | 'edit', wheelStyle: 'bar' | 'ring') =>
    changeColorPickerComponentWheelStyle(
      store,
      { ...context, layoutMode, postMessage },
      { tabId: 'tab-2', instanceId: 'tab-2-wheel', wheelStyle },
    );
  // The wheel is a ring already, so the store changes nothing and no message follows.
  expect(change('work', 'ring')).toBe(false);
  expect(postMessage).not.toHaveBeenCalled();
  expect(change('work', 'bar')).toBe(true);
  expect(postMessage).toHaveBeenCalledOnce();
  // The result tells of the change in the store, not of a message: it is true here, while the
  // count of posts stays at one.
  expect(change('edit', 'ring')).toBe(true);
  expect(postMessage).toHaveBeenCalledOnce();
});
