/*
 * Translates the layout of the picker page between the snapshot exchanged with the device service
 * and the tabs that the page works with. Reading splits the components of a tab into those the
 * page knows, which get a typed mode and wheel style, and the rest, which are carried along
 * untouched. Writing turns modes back into config values, binds swatch cards to ids and merges the
 * carried components in again. No state is kept here, and both directions build new tab objects.
 */
import {
  deserializeColorWheelMode,
  deserializeHiddenColorPanelMode,
  serializeColorWheelMode,
  serializeHiddenColorPanelMode,
} from '../../../../common/picker/colorModes';
import type { SwatchCardRecord } from '../cards/swatchCard';
import {
  getBoundSwatchCardId,
  SWATCH_CARD_ID_CONFIG_KEY,
  SWATCH_CARD_PENDING_INDEX_CONFIG_KEY,
} from '../cards/swatchCardBinding';
import {
  type ColorPickerComponentType,
  getColorPickerComponentWheelMode,
} from './componentCatalog';
import type { ColorPickerComponentInstance, ColorPickerHomeTab } from './homeTab';
import { normalizeColorPickTabHeight } from './tabConfig';
import {
  type ColorPickWorkspaceComponent,
  type ColorPickWorkspaceSnapshot,
  isColorPickKnownComponentType,
} from './workspaceSnapshot';

/** The part of the home snapshot that a layout stores. */
export interface ColorPickerHomeWorkspace {
  readonly activeTabId: string;
  readonly revision: number;
  readonly tabs: readonly ColorPickerHomeTab[];
}

export function deserializeColorPickerWorkspace({
  activeTabId,
  revision,
  tabs,
}: ColorPickWorkspaceSnapshot): ColorPickerHomeWorkspace {
  return {
    activeTabId,
    revision,
    tabs: tabs.map(({ tabId, title, height, componentInstances }) => {
      // Both lists keep the order of the snapshot. The opaque ones also keep their stored `order`,
      // from which their places are found again on writing.
      const known = componentInstances.filter(isKnownComponent);
      const opaque = componentInstances.filter(component => !isKnownComponent(component));
      return {
        tabId,
        title,
        height: normalizeColorPickTabHeight(height),
        componentInstances: known.map(deserializeComponent),
        ...(opaque.length > 0 && { opaqueComponentInstances: opaque }),
      };
    }),
  };
}

/** `cards` tells the card of a component that still names it by its place in the list. */
export function serializeColorPickerWorkspace(
  { activeTabId, revision, tabs }: ColorPickerHomeWorkspace,
  cards: readonly SwatchCardRecord[],
): ColorPickWorkspaceSnapshot {
  return {
    activeTabId,
    revision,
    tabs: tabs.map(({ tabId, title, height, componentInstances, opaqueComponentInstances }) => ({
      tabId,
      title,
      height: normalizeColorPickTabHeight(height),
      componentInstances: mergeProtocolComponents(
        componentInstances.map(instance => serializeComponent(instance, cards)),
        opaqueComponentInstances ?? [],
      ),
    })),
  };
}

type KnownComponent = ColorPickWorkspaceComponent & { componentType: ColorPickerComponentType };

function isKnownComponent(component: ColorPickWorkspaceComponent): component is KnownComponent {
  return isColorPickKnownComponentType(component.componentType);
}

/**
 * `order` is the index that `map` passes, so it counts known components only. In a tab of an
 * unknown component followed by two known ones, the known ones get 0 and 1 although they stood at
 * 1 and 2.
 */
function deserializeComponent(
  { instanceId, componentType, config }: KnownComponent,
  order: number,
): ColorPickerComponentInstance {
  const instance = { instanceId, componentType, order, config };
  if (componentType === 'color-wheel') {
    const { mode, wheelStyle } = config;
    return {
      ...instance,
      mode: deserializeColorWheelMode(mode),
      wheelStyle: wheelStyle === 'bar' || wheelStyle === 'ring' ? wheelStyle : undefined,
    };
  }
  if (componentType === 'hidden-color-panel') {
    return { ...instance, mode: deserializeHiddenColorPanelMode(config.mode) };
  }
  return instance;
}

function serializeComponent(
  {
    instanceId,
    componentType,
    order,
    config: stored,
    mode,
    wheelStyle,
  }: ColorPickerComponentInstance,
  cards: readonly SwatchCardRecord[],
): ColorPickWorkspaceComponent {
  // A copy, because the steps below set and delete keys and the instance is readonly state of the
  // page.
  const config = { ...stored };
  if (componentType === 'color-wheel') {
    config.mode = serializeColorWheelMode(getColorPickerComponentWheelMode({ mode }));
    // Without a chosen style the wheel is a ring, so a 'bar' left in the stored config has to be
    // overwritten or it would come back on the next read.
    if (wheelStyle) config.wheelStyle = wheelStyle;
    else if (config.wheelStyle === 'bar') config.wheelStyle = 'ring';
  }
  if (componentType === 'hidden-color-panel' && mode) {
    config.mode = serializeHiddenColorPanelMode(mode);
  }
  if (componentType === 'swatch-card') {
    // The card is looked up before the pending index is deleted, since that index may be all that
    // names it. If no card is found, an id already in the config stays.
    const cardId = getBoundSwatchCardId(cards, config);
    if (cardId !== undefined) config[SWATCH_CARD_ID_CONFIG_KEY] = cardId;
    delete config[SWATCH_CARD_PENDING_INDEX_CONFIG_KEY];
  }
  return { instanceId, componentType, order, config };
}

/**
 * Puts the components that this page does not know back to their old places, or to the end of a tab
 * that has become shorter. They keep their order.
 */
function mergeProtocolComponents(
  known: readonly ColorPickWorkspaceComponent[],
  opaque: readonly ColorPickWorkspaceComponent[],
): ColorPickWorkspaceComponent[] {
  const merged = [...known];
  let place = 0;
  // For known [A, B] and opaque X, Y, Z with orders 0, 3 and 5, X goes in at 0 and Y at 3, giving
  // X, A, B, Y; Z asks for 5 in a list of four, and `splice` clamps that to the end. `Math.max`
  // keeps a later component behind the one inserted before it.
  for (const component of opaque.toSorted((a, b) => a.order - b.order)) {
    place = Math.max(place, component.order);
    merged.splice(place, 0, component);
    place += 1;
  }
  // Numbers everything afresh, because the snapshot schema demands that `order` equals the index.
  return merged.map((component, order) => ({ ...component, order }));
}
