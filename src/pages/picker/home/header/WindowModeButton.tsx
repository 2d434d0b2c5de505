import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickWindowMode } from '../../../../common/protocol/colorPickConfig';
import { t } from '../../../kit/translations';
import { PickerTooltip } from '../../components/tooltip/PickerTooltip';
import type { ColorPickerPlacementMode } from '../../state/layout/homeSnapshot';
import { MvColorCrossLarge, MvColorFixed, MvColorNotFixed } from '../../state/looks/icons';
import { isHideResidentIcon } from '../../state/window/windowState';
import { headerButtonClass } from './headerButtonClass';

export interface WindowModeButtonProps {
  windowMode: ColorPickWindowMode;
  placementMode: ColorPickerPlacementMode;
  onToggleTemporaryPlacement: () => void;
  onCloseResident: () => void;
}

/** Closes a resident window; pins a temporary one or lets it go. */
export function WindowModeButton({
  windowMode,
  placementMode,
  theme,
  onToggleTemporaryPlacement,
  onCloseResident,
}: WindowModeButtonProps & { theme: ColorPickTheme }) {
  if (windowMode === 'resident') {
    const label = t('ColorPick.closePicker');
    return (
      <PickerTooltip label={label} theme={theme}>
        <button
          type="button"
          aria-label={label}
          className={headerButtonClass(theme)}
          onClick={onCloseResident}
        >
          <MvColorCrossLarge size={20} />
        </button>
      </PickerTooltip>
    );
  }
  if (isHideResidentIcon.value) return null;

  const isPinned = placementMode === 'pinned';
  const label = t(isPinned ? 'ColorPick.id4930' : 'ColorPick.pinPicker');
  return (
    <PickerTooltip label={label} theme={theme}>
      <button
        type="button"
        aria-label={label}
        aria-pressed={isPinned}
        className={headerButtonClass(theme)}
        onClick={onToggleTemporaryPlacement}
      >
        {isPinned ? (
          <MvColorFixed size={20} className="text-[#426bff]" />
        ) : (
          <MvColorNotFixed size={20} />
        )}
      </button>
    </PickerTooltip>
  );
}
