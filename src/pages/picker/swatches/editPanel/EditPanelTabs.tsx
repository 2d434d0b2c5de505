/*
 * Draws one tab button per entry of `EDIT_PANEL_TAB_ITEMS` and reports a click on another tab
 * through `onTabChange`. The chosen tab lives with the caller: a click changes nothing here until
 * a new `activeTab` comes back in.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import {
  EDIT_PANEL_TAB_ITEMS,
  type EditSidePanelTab,
  editPanelTabTextClass,
} from './sidePanelTabs';

/**
 * Looked up by theme, then by state. The idle entries carry the hover colour as well, so the
 * active tab does not react to the mouse.
 */
const textColors: Record<ColorPickTheme, { idle: string; active: string }> = {
  dark: { idle: 'text-white/55 hover:text-white/80', active: 'text-white/90' },
  light: { idle: 'text-black/45 hover:text-black/70', active: 'text-black/85' },
};

/** The strip that switches between the component library and the swatch cards. */
export function EditPanelTabs({
  activeTab,
  size,
  theme,
  onTabChange,
}: {
  activeTab: EditSidePanelTab;
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  onTabChange: (tab: EditSidePanelTab) => void;
}) {
  return (
    <div
      role="tablist"
      aria-label={t('ColorPick.editPanelTabs')}
      data-color-picker-edit-side-panel-tabs
      className="app-no-drag flex h-8 shrink-0 px-2"
    >
      {EDIT_PANEL_TAB_ITEMS.map(({ key, translationKey }) => {
        // Drives the ARIA state, the text colour and the underline together. `data-active` becomes
        // undefined instead of false, which leaves the attribute out, so a selector on its mere
        // presence finds the active tab alone.
        const isActive = key === activeTab;
        return (
          <button
            key={key}
            type="button"
            role="tab"
            aria-selected={isActive}
            data-color-picker-edit-side-panel-tab-item={key}
            data-active={isActive || undefined}
            className={cn(
              'mv-native-pointer relative flex min-w-0 flex-1 items-center justify-center outline-none',
              'transition-colors duration-100',
              editPanelTabTextClass[size],
              textColors[theme][isActive ? 'active' : 'idle'],
            )}
            onClick={() => {
              // A click on the tab that is already shown is swallowed, so the caller hears of real
              // changes only.
              if (!isActive) onTabChange(key);
            }}
          >
            <span className="truncate">{t(translationKey)}</span>
            <span
              className={cn(
                'absolute inset-x-0 bottom-0 h-0.5 rounded-full transition-colors duration-100',
                isActive ? 'bg-primary' : theme === 'light' ? 'bg-black/8' : 'bg-white/8',
              )}
            />
          </button>
        );
      })}
    </div>
  );
}
