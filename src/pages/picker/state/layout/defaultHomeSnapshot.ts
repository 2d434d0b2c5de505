/*
 * Builds the picker's starting layout while the module loads: four tabs, the last of them empty,
 * with defaults for window, theme and pen input. Each tab joins an identity looked up by index
 * with components numbered by their place, and the fixed tab slots are read off the finished
 * snapshot. A page's own start is then derived from that shared constant by copying what differs,
 * so the constant itself stays unchanged.
 */
import type { ColorWheelStyle } from '../../../../common/picker/colorModes';
import { DEFAULT_COLOR_PICK_TAB_PLACEMENT } from '../../../../common/picker/openDirection';
import { DEFAULT_THEME } from '../../../../common/picker/theme';
import { SWATCH_CARD_ID_CONFIG_KEY } from '../cards/swatchCardBinding';
import type { ColorPickerComponentInstance, ColorPickerHomeTab } from '../tabs/homeTab';
import { getColorPickTabIdentity } from '../tabs/tabConfig';
import type { ColorPickerHomeSnapshot } from './homeSnapshot';
import { DEFAULT_PEN_INPUT_MODE, isPenInputMode, type PenInputMode } from './pageAddress';

/** The picker until the device service sends a layout. */
export const defaultColorPickerHomeSnapshot: ColorPickerHomeSnapshot = {
  windowMode: 'temporary',
  placementMode: 'follow-cursor',
  layoutMode: 'work',
  theme: DEFAULT_THEME,
  activeTabId: 'tab-1',
  penInputMode: DEFAULT_PEN_INPUT_MODE,
  tabPlacement: DEFAULT_COLOR_PICK_TAB_PLACEMENT,
  panelSize: 0,
  openDirection: 5,
  revision: 1,
  tabs: [
    createTab(0, [
      { instanceId: 'tab-1-wheel', componentType: 'color-wheel', mode: 'vhsv', wheelStyle: 'bar' },
      { instanceId: 'tab-1-history', componentType: 'history' },
      { instanceId: 'tab-1-hsv', componentType: 'hsv-slider' },
      {
        instanceId: 'tab-1-swatch',
        componentType: 'swatch-card',
        config: { [SWATCH_CARD_ID_CONFIG_KEY]: 0 },
      },
      { instanceId: 'tab-1-slot', componentType: 'color-slot' },
    ]),
    createTab(1, [
      { instanceId: 'tab-2-wheel', componentType: 'color-wheel', mode: 'vhsv' },
      { instanceId: 'tab-2-hsv', componentType: 'hsv-slider' },
      { instanceId: 'tab-2-history', componentType: 'history' },
      { instanceId: 'tab-2-slot', componentType: 'color-slot' },
    ]),
    createTab(2, [
      { instanceId: 'tab-3-lab', componentType: 'hidden-color-panel' },
      { instanceId: 'tab-3-lch', componentType: 'lch-slider' },
    ]),
    createTab(3, []),
  ],
};

/** The tabs that the picker always has, whatever layout it is given. */
export const DEFAULT_COLOR_PICKER_TAB_SLOTS = defaultColorPickerHomeSnapshot.tabs.map(
  ({ tabId, title }) => ({ tabId, title }),
);

/** The default snapshot with every wheel a bar wheel, if asked for, and with the pen input mode. */
export function createColorPickerHomeSnapshot(options: {
  /**
   * Only 'bar' has an effect: 'ring' or no style shares the default tabs as they are.
   */
  wheelStyle?: ColorWheelStyle;
  /**
   * Checked at run time too, so an unknown value falls back to the default mode.
   */
  penInputMode?: PenInputMode;
}): ColorPickerHomeSnapshot {
  const { tabs, penInputMode } = defaultColorPickerHomeSnapshot;
  return {
    ...defaultColorPickerHomeSnapshot,
    penInputMode: isPenInputMode(options.penInputMode) ? options.penInputMode : penInputMode,
    tabs: options.wheelStyle === 'bar' ? tabs.map(withBarWheels) : tabs,
  };
}

/**
 * Copies the tab and its wheels, and shares the other components with the default snapshot.
 */
function withBarWheels(tab: ColorPickerHomeTab): ColorPickerHomeTab {
  return {
    ...tab,
    componentInstances: tab.componentInstances.map(instance =>
      instance.componentType === 'color-wheel' ? { ...instance, wheelStyle: 'bar' } : instance,
    ),
  };
}

/**
 * Callers leave out `order` because the place in the array gives it: the third entry gets order 2.
 * This has to stay a hoisted function declaration, since the constant above calls it while the
 * module is still loading.
 */
function createTab(
  index: number,
  instances: Omit<ColorPickerComponentInstance, 'order'>[],
): ColorPickerHomeTab {
  return {
    ...getColorPickTabIdentity(index),
    componentInstances: instances.map((instance, order) => ({ ...instance, order })),
  };
}
