/*
 * Shows a swatch card's original picture in a portal window of its own, in the middle of the
 * screen. The picture is loaded first, because its natural size decides how large the window must
 * be. Then the window is ensured, and only after that is the viewer shown in it. The same window
 * key is used for ensuring, showing and hiding.
 */
import { getColorPickerOriginalImagePortalWindowKey } from '../../../../common/portalKeys';
import { portalWindowSignal } from '../../../kit/portal/portalWindowSignal';
import { ensurePortalWindow } from '../../../kit/portal/portalWindowTable';
import { getSwatchCardOriginalImageUrl } from '../../state/cards/originalImage';
import type { SwatchCardRecord } from '../../state/cards/swatchCard';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { colorPickWindowId } from '../../state/window/colorPickWindowId';
import { loadOriginalImageNaturalSize } from './loadOriginalImageNaturalSize';
import { OriginalImageViewer } from './OriginalImageViewer';
import { computeOriginalImageViewerWindowSize } from './viewerSize';

export const ORIGINAL_IMAGE_VIEWER_WINDOW_KEY =
  getColorPickerOriginalImagePortalWindowKey(colorPickWindowId);

const ORIGINAL_IMAGE_VIEWER_WINDOW_OPTIONS = {
  windowKey: ORIGINAL_IMAGE_VIEWER_WINDOW_KEY,
  transparent: true,
  hasShadow: false,
  focusable: false,
};

/**
 * Gives out a function from outside the hook, so it is the same one at each render.
 */
export function useOriginalImageViewer() {
  return openOriginalImage;
}

/** False when there is nothing to show; fails when the picture can't be loaded. */
async function openOriginalImage(card: SwatchCardRecord): Promise<unknown> {
  const imageUrl = getSwatchCardOriginalImageUrl(card);
  if (!imageUrl) return false;
  // The window's measures go to the portal; what is left, the image's width and height, goes to
  // the viewer as props.
  const { windowWidth, windowHeight, ...imageSize } = computeOriginalImageViewerWindowSize(
    await loadOriginalImageNaturalSize(imageUrl),
  );
  const viewerWindow = await ensurePortalWindow(ORIGINAL_IMAGE_VIEWER_WINDOW_OPTIONS);
  // Read after the wait for the window, so that it is the signal's value of this moment and not an
  // older one.
  const portals = portalWindowSignal.peek();
  if (!viewerWindow || !portals) return false;

  // A snapshot: the viewer gets the theme and the mode of the moment when it is opened.
  const { theme, windowMode } = colorPickerHomeMockBridge.getSnapshot();
  return portals.showPortalWindow(ORIGINAL_IMAGE_VIEWER_WINDOW_KEY, {
    width: windowWidth,
    height: windowHeight,
    position: {
      referenceWindow: 'screen',
      placement: 'inside',
      alignX: 'center',
      alignY: 'center',
    },
    parentWindow: null,
    alwaysOnTop: true,
    alwaysOnTopLevel: 'floating',
    alwaysOnTopRelativeLevel: 2,
    focusable: false,
    followParentMove: false,
    showOverlay: false,
    hideLayout: true,
    hideOnClickOutside: false,
    enableReopen: true,
    content: (
      <OriginalImageViewer
        imageUrl={imageUrl}
        {...imageSize}
        theme={theme}
        resident={windowMode === 'resident'}
        onClose={() => portals.hidePortalWindow(ORIGINAL_IMAGE_VIEWER_WINDOW_KEY)}
      />
    ),
  });
}
