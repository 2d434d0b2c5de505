import { flushSync } from 'react-dom';
import { resolveColorPickPinnedTabPlacement } from '../../../../common/picker/openDirection';
import { isColorPickTheme } from '../../../../common/picker/theme';
import { logger } from '../../../kit/logger';
import { isColorPickTabPlacement } from '../../components/tabRail/tabPlacement';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import {
  type ColorPickerMessage,
  ColorPickerMessageKey,
  type ColorPickerMessagePayload,
} from '../../state/messages/messageBus';
import { colorPickerUserResizing } from '../../state/window/windowState';
import { pickerWindow } from '../../sync/pickerWindow';
import { arePicturesMissing, untilPicturesAreThere } from '../../wheels/awaitedPictures';
import type { Home } from '../createHome';
import { animationFrames } from '../frames';
import { abandonColorPickerEditLayout } from '../phases/editLayout';
import { releasePinnedPanel } from '../phases/pinning';
import {
  isColorPickerWindowMode,
  resolveColorPickerWindowPresentation,
} from '../phases/windowPresentation';
import { scrollToTop } from '../scroll/scrollToTop';
import { returnToUserPlace, type UserPlace } from '../userPlace';
import { shouldMeasureColorPickerWorkspacePickerAnchor } from '../window/readPickerAnchor';
import { forgetLastShow, requestColorPickerWindowLayout } from '../window/requestWindowLayout';
import { syncColorPickerWorkspaceContentHeight } from '../workspace/contentHeight';

/** The window is about to be shown anew, maybe in another way. Fields that make no sense are left out. */
export function takeConfiguration(home: Home, payload: ColorPickerMessagePayload): void {
  const { windowMode, isResident, openDirection, tabPlacement, theme, userPlace } = payload;
  forgetLastShow(home);
  if (typeof openDirection === 'number') home.configuration.openDirection = openDirection;

  const before = colorPickerHomeMockBridge.getSnapshot();
  const isPinned =
    typeof isResident === 'boolean' ? isResident : before.placementMode !== 'follow-cursor';
  const presentation = resolveColorPickerWindowPresentation(
    isColorPickerWindowMode(windowMode) ? windowMode : before.windowMode,
    isPinned,
  );
  const { placementMode } = presentation;
  if (before.placementMode === 'pinned' && placementMode !== 'pinned') releasePinnedPanel(home);
  colorPickerHomeMockBridge.syncWindowPresentation(presentation.windowMode, placementMode);

  if (isColorPickTabPlacement(tabPlacement)) {
    colorPickerHomeMockBridge.syncTabPlacement(tabPlacement);
  } else if (placementMode === 'pinned' && typeof openDirection === 'number') {
    colorPickerHomeMockBridge.syncTabPlacement(
      resolveColorPickPinnedTabPlacement(before.tabPlacement, openDirection),
    );
  }
  if (isColorPickTheme(theme)) colorPickerHomeMockBridge.syncTheme(theme);
  if (!home.configuration.isKnown.peek()) {
    if (userPlace) returnToUserPlace(home, userPlace as UserPlace);
    // At once, since the layout that follows measures what is drawn.
    flushSync(() => {
      home.configuration.isKnown.value = true;
    });
  }
  const opensAtColor =
    placementMode === 'follow-cursor' &&
    shouldMeasureColorPickerWorkspacePickerAnchor('work', home.configuration.openDirection);
  // It would open beside the cursor if that colour were scrolled out of sight.
  if (opensAtColor) scrollToTop(home);

  const isEditing = home.mode.phase.peek() !== 'work' || home.mode.requested === 'edit';
  if (placementMode === 'follow-cursor' && isEditing) {
    abandonColorPickerEditLayout(home);
    home.configuration.hasAbandonedEdit = true;
  }
}

/** Planes take longer than that only on their first start on a busy machine. */
const PICTURES_MS = 1000;

/** A window appears as it is to stay. */
async function finishLook(): Promise<void> {
  if (arePicturesMissing()) {
    await untilPicturesAreThere(PICTURES_MS);
    // What was drawn on a canvas takes as long to reach the screen.
    await animationFrames(2);
  }
  for (const animation of document.getAnimations()) {
    if (animation.effect?.getComputedTiming().endTime !== Infinity) animation.finish();
  }
}

/**
 * Lays the window out for the configuration and tells the main process, which waits for that before it
 * shows the window. A failure must not keep it waiting.
 */
export async function acknowledgeConfiguration(
  home: Home,
  { type, sender, payload }: ColorPickerMessage,
): Promise<void> {
  const isConfiguration = payload.key === ColorPickerMessageKey.ColorPickConfig;
  if (type !== 'operate' || sender !== 'console' || !isConfiguration) return;
  const { hasAbandonedEdit } = home.configuration;
  home.configuration.hasAbandonedEdit = false;
  try {
    // The end of a resize lays the window out anew.
    if (!colorPickerUserResizing.peek()) {
      syncColorPickerWorkspaceContentHeight(home, { requestLayout: false });
      await requestColorPickerWindowLayout(home, home.mode.requested, {
        force: true,
        atomicBounds: hasAbandonedEdit,
      });
    }
    if (!home.screen.isOnScreen) await finishLook();
  } catch (error) {
    logger.error('[拾色器工作区布局] 按面板大小同步窗体失败', error);
  } finally {
    if (typeof payload.revision === 'number') pickerWindow().configApplied(payload.revision);
  }
}
