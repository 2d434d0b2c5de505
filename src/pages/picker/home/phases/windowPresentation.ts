/*
 * Turns window mode and pinning into a placement, and carries out a change of pinning that the
 * device service reports. The panel is frozen or released first, then the bridge learns the new
 * placement, and last the rail and the window are laid out by it.
 */
import type { ColorPickWindowMode } from '../../../../common/protocol/colorPickConfig';
import { logger } from '../../../kit/logger';
import type { ColorPickerPlacementMode } from '../../state/layout/homeSnapshot';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import type { Home } from '../createHome';
import { realignColorPickerTabRail } from '../rail/placeTabRail';
import { requestColorPickerWindowLayout } from '../window/requestWindowLayout';
import { freezeColorPickerPanelForPinning, releasePinnedPanel } from './pinning';

interface WindowPresentation {
  windowMode: ColorPickWindowMode;
  placementMode: ColorPickerPlacementMode;
}

export function isColorPickerWindowMode(value: unknown): value is ColorPickWindowMode {
  return value === 'temporary' || value === 'resident';
}

/**
 * A resident window ignores the pin: 'resident' with `isPinned` true still gives the placement
 * 'resident'.
 */
export function resolveColorPickerWindowPresentation(
  windowMode: ColorPickWindowMode,
  isPinned: boolean,
): WindowPresentation {
  if (windowMode === 'resident') return { windowMode, placementMode: 'resident' };
  return { windowMode, placementMode: isPinned ? 'pinned' : 'follow-cursor' };
}

/** The device service has pinned the window, or lets it follow the cursor again. */
export function takeResidentModeChange(home: Home, isPinned: boolean): void {
  const { windowMode, placementMode: before } = colorPickerHomeMockBridge.getSnapshot();
  const presentation = resolveColorPickerWindowPresentation(windowMode, isPinned);
  const { placementMode } = presentation;
  // Must come before the sync below: freezing reads the old placement from the bridge to tell
  // whether the panel stands at the bottom.
  if (before === 'follow-cursor' && placementMode === 'pinned') {
    freezeColorPickerPanelForPinning(home);
  }
  if (before === 'pinned' && placementMode === 'follow-cursor') releasePinnedPanel(home);
  colorPickerHomeMockBridge.syncWindowPresentation(windowMode, placementMode);

  // During an edit the placement is only recorded; the layout for work is requested when the edit
  // is left.
  if (home.mode.requested !== 'work' || before === placementMode) return;
  realignColorPickerTabRail(home);
  requestColorPickerWindowLayout(home, 'work', {
    preserveWorkTabRailTransition: placementMode === 'follow-cursor',
  }).catch(error => logger.error('[拾色器工作区布局] no layout after a change of pinning', error));
}
