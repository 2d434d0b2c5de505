/*
 * Gives the tabs of the resources bar for an application: four that are there for each one, then a
 * further one where it has its own panel. The list is built anew with each call, but the tabs in
 * it are shared constants, so callers must not change them.
 */
import type { TranslationKey } from '../../../common/translations';
import { ResourcesKey } from '../resources/resources';

export interface ResourcesBarTab {
  value: ResourcesKey;
  /** Of the icon registry. */
  icon: string;
  title: TranslationKey;
}

const functionTab: ResourcesBarTab = {
  value: ResourcesKey.Function,
  icon: 'fn-line',
  title: 'ResourcesBar.function',
};
const shortcutTab: ResourcesBarTab = {
  value: ResourcesKey.Shortcut,
  icon: 'keys-mouse-line',
  title: 'ResourcesBar.shortcut',
};
const morvMenuTab: ResourcesBarTab = {
  value: ResourcesKey.MorvMenu,
  icon: 'morvmenu-line',
  title: 'ResourcesBar.morvMenu',
};
const macroTab: ResourcesBarTab = {
  value: ResourcesKey.Macro,
  icon: 'macro-line',
  title: 'ResourcesBar.macro',
};
const lrcTab: ResourcesBarTab = {
  value: ResourcesKey.Lrc,
  icon: 'atom-line',
  title: 'ResourcesBar.lrc',
};
const CSPTab: ResourcesBarTab = {
  value: ResourcesKey.CSP,
  icon: 'pipette-line',
  title: ResourcesKey.CSP,
};

const LIGHTROOM = ['Adobe Lightroom', 'Adobe Lightroom Classic'];

/** Some applications have a panel of their own. */
export function getResourcesBarTabsByProcessName(processName: string): ResourcesBarTab[] {
  // The order here is that of the result. Names must match exactly: "adobe lightroom" in small
  // letters gets only the first four.
  return [
    functionTab,
    shortcutTab,
    morvMenuTab,
    macroTab,
    ...(LIGHTROOM.includes(processName) ? [lrcTab] : []),
    ...(processName === 'CLIP STUDIO PAINT' ? [CSPTab] : []),
  ];
}
