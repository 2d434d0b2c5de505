/*
 * Fills the list of a tab that has no components with a message, in colours that suit the theme.
 * Editing changes the text, adds a dashed frame and picks another height. It renders an `li`, as
 * it stands directly in the list of the canvas.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { getColorPickerEditWorkspaceEmptyHeight } from '../../components/panel/editPanelHeight';
import { COLOR_PICKER_COLOR_WHEEL_SECTION_HEIGHTS } from '../../state/looks/componentSizes';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';

/** A tab without components; while the layout is edited it invites to drag some in. */
export function EmptyWorkspace({
  size,
  theme,
  editing,
}: {
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  editing: boolean;
}) {
  // Outside editing it is as high as the section of a colour wheel at the same size.
  const minHeight = editing
    ? getColorPickerEditWorkspaceEmptyHeight(size)
    : COLOR_PICKER_COLOR_WHEEL_SECTION_HEIGHTS[size];
  const isLight = theme === 'light';
  return (
    <li
      data-color-picker-empty-workspace
      className={cn(
        'flex items-center justify-center px-6 text-center text-xs',
        isLight ? 'text-black/45' : 'text-white/45',
        editing && 'mx-2 rounded-lg border border-dashed',
        editing && (isLight ? 'border-black/10 bg-black/5' : 'border-white/15 bg-white/5'),
      )}
      style={{ minHeight }}
    >
      {t(editing ? 'ColorPick.emptyTabHint' : 'ColorPick.emptyTab')}
    </li>
  );
}
