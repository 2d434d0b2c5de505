/*
 * Names the tabs of the side panel and gives their labels and text sizes.
 */
import type { TranslationKey } from '../../../../common/translations';
import type { BySizeLevel } from '../../state/looks/sizeLevel';

export type EditSidePanelTab = 'component' | 'swatch';

/** Off, the side panel offers the component library alone. */
export const COLOR_PICKER_SWATCH_TAB_ENABLED: boolean = true;

/**
 * The order here is the order on screen. `key` is also the value handed on as the active tab.
 */
export const EDIT_PANEL_TAB_ITEMS: readonly {
  key: EditSidePanelTab;
  translationKey: TranslationKey;
}[] = [
  { key: 'component', translationKey: 'ColorPick.componentTab' },
  { key: 'swatch', translationKey: 'ColorPick.swatchTab' },
];

export const editPanelTabTextClass: BySizeLevel<string> = {
  small: 'text-[12px]',
  medium: 'text-[13px]',
  large: 'text-[14px]',
};
