import {
  type ColorPickTabConfig,
  colorPickTabsSchema,
} from '../../../../common/protocol/colorPickConfig';
import { SWATCH_CARD } from '../../../../common/protocol/deviceServiceTexts';
import { SWATCH_CARD_ID_CONFIG_KEY } from '../cards/swatchCardBinding';
import { javaComponentTypeToWorkspace, workspaceComponentToJavaType } from './javaComponentType';
import {
  type ColorPickWorkspaceComponent,
  type ColorPickWorkspaceSnapshot,
  colorPickWorkspaceSnapshotSchema,
} from './workspaceSnapshot';

/** A whole number of pixels, or nothing when the panel is to size itself. */
export function normalizeColorPickTabHeight(height: number | null | undefined): number | undefined {
  const pixels = Math.round(height ?? 0);
  return Number.isFinite(pixels) && pixels > 0 ? pixels : undefined;
}

function createColorPickTabConfig(
  components: string[] = [],
  height?: number | null,
): ColorPickTabConfig {
  return { height: normalizeColorPickTabHeight(height) ?? -1, components };
}

/** Towards the device service a tab is named by its place in the list. */
export function getColorPickTabIndex(tabs: readonly { tabId: string }[], tabId: string): number {
  const index = tabs.findIndex(tab => tab.tabId === tabId);
  if (index < 0) throw new Error(`No tab has the id "${tabId}"`);
  return index;
}

/** The identity of the tab at a place of the device service's list. */
export function getColorPickTabIdentity(index: number): { tabId: string; title: string } {
  return { tabId: `tab-${index + 1}`, title: `${index + 1}` };
}

/**
 * Reads the tabs of the device service; throws the validation error of a list that breaks a rule.
 * The first tab becomes active when the one asked for is not there.
 */
export function deserializeColorPickTabConfig(
  tabs: unknown,
  revision: number,
  activeTabId = 'tab-1',
): ColorPickWorkspaceSnapshot {
  const configs = colorPickTabsSchema.parse(tabs);
  const workspaceTabs = (configs.length ? configs : [createColorPickTabConfig()]).map(
    ({ height, components }, index) => {
      const identity = getColorPickTabIdentity(index);
      return {
        ...identity,
        height: normalizeColorPickTabHeight(height),
        componentInstances: deserializeTabComponents(components, identity.tabId),
      };
    },
  );
  const hasActiveTab = workspaceTabs.some(({ tabId }) => tabId === activeTabId);
  return colorPickWorkspaceSnapshotSchema.parse({
    revision,
    activeTabId: hasActiveTab ? activeTabId : 'tab-1',
    tabs: workspaceTabs,
  });
}

/** Throws the validation error of a workspace that breaks a rule. */
export function serializeColorPickTabConfig(
  snapshot: ColorPickWorkspaceSnapshot,
): ColorPickTabConfig[] {
  return colorPickWorkspaceSnapshotSchema
    .parse(snapshot)
    .tabs.map(({ componentInstances, height }) =>
      createColorPickTabConfig(
        componentInstances.map(({ componentType, config }) =>
          workspaceComponentToJavaType(componentType, config),
        ),
        height,
      ),
    );
}

function deserializeTabComponents(types: string[], tabId: string): ColorPickWorkspaceComponent[] {
  const components = types.map((type, order) => {
    const { componentType, config } = javaComponentTypeToWorkspace(type);
    return { instanceId: `${tabId}-${componentType}-${order + 1}`, componentType, order, config };
  });
  // A card that names no id takes the lowest one that no other card of the tab shows.
  const isUnnumbered = (order: number) => types[order] === SWATCH_CARD;
  const takenIds = new Set(
    components
      .filter(({ componentType, order }) => componentType === SWATCH_CARD && !isUnnumbered(order))
      .map(({ config }) => config[SWATCH_CARD_ID_CONFIG_KEY]),
  );
  let cardId = 0;
  for (const { config } of components.filter(({ order }) => isUnnumbered(order))) {
    while (takenIds.has(cardId)) cardId += 1;
    config[SWATCH_CARD_ID_CONFIG_KEY] = cardId;
    cardId += 1;
  }
  return components;
}
