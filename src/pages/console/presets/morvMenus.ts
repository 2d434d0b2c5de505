import type { MorvMenu } from '../../../common/preset/preset';
import { currentPreset } from './currentPreset';

// Radial menus are found by id. Those of the panels of two plug-ins have ids of their own.

const ID_START_LRC_BASE = 10_000;
const ID_START_LRW_BASE = 11_000;
const MENUS_OF_ONE_PLUGIN = 1000;
const LR_PRO_PLUGIN_ID = 16;
const LRW_PLUGIN_ID = 29;

export const isLrCPanel = (menuId: number) => isInBlock(menuId, ID_START_LRC_BASE);
export const isLrWPanel = (menuId: number) => isInBlock(menuId, ID_START_LRW_BASE);
const isInBlock = (id: number, start: number) => id >= start && id < start + MENUS_OF_ONE_PLUGIN;

/** The plug-in whose panel a radial menu belongs to, or -1 for the preset's own menus. */
export function getPluginIdByMenuId(menuId: number): number {
  if (isLrCPanel(menuId)) return LR_PRO_PLUGIN_ID;
  return isLrWPanel(menuId) ? LRW_PLUGIN_ID : -1;
}

export function getMorvMenuById(menuId: number): MorvMenu | undefined {
  const box = currentPreset.value.morvMenuBox;
  const pluginId = getPluginIdByMenuId(menuId);
  const { menus } = (pluginId >= 0 ? box?.panels?.[pluginId] : box) ?? {};
  return menus?.find(({ id }) => id === menuId);
}

/** Stands before the menu's name. */
export function getMorvMenuShortCategoryName(menuId: number): string {
  if (isLrCPanel(menuId)) return 'LrC';
  return isLrWPanel(menuId) ? 'Lr' : 'Morv';
}
