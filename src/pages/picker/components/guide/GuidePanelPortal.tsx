/*
 * Shows the wheel guide in a separate portal window and keeps it placed beside the picker.
 * `followGuide` decides when it comes and goes, and calls `show` and `hide` from here. A second
 * effect moves the open guide when the tab side or the panel's top changes. Both take the position
 * from `findPosition`, so opening and moving agree.
 */
import { effect } from '@preact/signals-react';
import { memo, useEffect, useEffectEvent } from 'react';
import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';
import { getColorPickGuidePortalWindowKey } from '../../../../common/portalKeys';
import { ensurePortalWindow } from '../../../kit/portal/portalWindowTable';
import { usePortalWindow } from '../../../kit/portal/usePortalWindow';
import { readAvailableScreen } from '../../../kit/readAvailableScreen';
import { postColorPickerMessage } from '../../state/messages/messageBus';
import { colorPickWindowId } from '../../state/window/colorPickWindowId';
import { dismissColorPickerGuide } from '../../sync/controller/dismissColorPickerGuide';
import { followGuide } from './followGuide';
import { GuidePanel } from './GuidePanel';
import {
  findGuideRailSide,
  GUIDE_PANEL_HEIGHT,
  GUIDE_PANEL_WIDTH,
  getGuidePanelPosition,
} from './guidePosition';

const GUIDE_WINDOW_KEY = getColorPickGuidePortalWindowKey(colorPickWindowId);

/**
 * The hook and `ensurePortalWindow` have to be given the same options, or they would speak of
 * different windows. Kept outside the component, the object also stays the same across renders.
 */
const windowOptions = {
  windowKey: GUIDE_WINDOW_KEY,
  transparent: true,
  hasShadow: false,
  focusable: false,
  blurring: false,
};

interface GuidePanelPortalProps {
  tabPlacementSide: ColorPickTabPlacement['side'];
  /** Where the panel begins that shows, from the window's top. */
  visiblePanelTopOffsetY?: number;
}

/** Keeps the guide beside the picker, in a window of its own. */
export const GuidePanelPortal = memo(function GuidePanelPortal({
  tabPlacementSide,
  visiblePanelTopOffsetY,
}: GuidePanelPortalProps) {
  const guide = usePortalWindow(windowOptions);
  // The window is hidden here directly, without waiting for the setting to change.
  const confirm = () => {
    guide.hidePortalWindow();
    dismissColorPickerGuide(postColorPickerMessage);
  };

  // An effect event sees the props of the latest render, so a moved panel does not restart
  // `followGuide`. Getting the window may take a while, hence the question afterwards whether the
  // guide is still wanted. The promise must last as long as the guide is shown, since
  // `followGuide` takes its end to mean that the guide is gone.
  const show = useEffectEvent(async (isStillWanted: () => Promise<boolean>) => {
    if (!(await ensurePortalWindow(windowOptions)) || !(await isStillWanted())) return;
    await guide.showPortalWindow({
      width: GUIDE_PANEL_WIDTH,
      height: GUIDE_PANEL_HEIGHT,
      position: findPosition(tabPlacementSide, visiblePanelTopOffsetY),
      parentWindow: 'parent',
      detachParentOnWindows: true,
      alwaysOnTop: true,
      ignoreMouseEvents: false,
      showOverlay: false,
      hideLayout: true,
      enableReopen: true,
      content: <GuidePanel onConfirm={confirm} />,
    });
  });
  // `followGuide` returns its own cleanup, which hides the guide on unmount.
  useEffect(() => followGuide({ show, hide: () => guide.hidePortalWindow() }), [guide]);

  // Also as soon as it has opened: the panel may have moved while the guide's window was made.
  useEffect(
    () =>
      effect(() => {
        // Read inside the signal effect, so that opening runs it again; a closed guide has nothing
        // to move.
        if (!guide.isOpen) return;
        void guide.setPosition(findPosition(tabPlacementSide, visiblePanelTopOffsetY));
      }),
    [guide, tabPlacementSide, visiblePanelTopOffsetY],
  );
  return null;
});

/**
 * Reads the picker's place on the screen at each call, as the window may have been moved since the
 * last one.
 */
function findPosition(railSide: ColorPickTabPlacement['side'], visiblePanelTop?: number) {
  const picker = { x: window.screenX, width: window.innerWidth };
  const side = findGuideRailSide(railSide, picker, readAvailableScreen());
  return getGuidePanelPosition(side, visiblePanelTop);
}
