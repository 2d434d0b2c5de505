import { computed, signal } from '@preact/signals-react';
import { useEffect } from 'react';
import { getColorPickDialogPortalWindowKey } from '../../../../common/portalKeys';
import { logger } from '../../../kit/logger';
import { type PortalConfig, portalWindowSignal } from '../../../kit/portal/portalWindowSignal';
import { ensurePortalWindow, preparePortalWindow } from '../../../kit/portal/portalWindowTable';
import { colorPickWindowId } from '../../state/window/colorPickWindowId';

// A picker has one dialog window, which it keeps. A new dialog takes the place of an open one, whose
// caller then hears "not confirmed".

export const COLOR_PICK_DIALOG_WINDOW_KEY = getColorPickDialogPortalWindowKey(colorPickWindowId);

const windowOptions = {
  windowKey: COLOR_PICK_DIALOG_WINDOW_KEY,
  transparent: true,
  hasShadow: false,
  focusable: false,
  blurring: true,
};

const openDialogCount = signal(0);
/** The picker takes no input meanwhile. */
export const colorPickerDialogOpen = computed(() => openDialogCount.value > 0);

/** Opens the window ahead of its first use, so that the first dialog does not wait for it. */
export function useColorPickerDialogWindow(): void {
  useEffect(() => preparePortalWindow(windowOptions), []);
}

/** True only when the dialog was confirmed. */
export async function openPortalDialog(options: PortalConfig): Promise<boolean> {
  const dialogWindow = await ensurePortalWindow(windowOptions);
  const portals = portalWindowSignal.peek();
  if (!dialogWindow || !portals) {
    logger.warn('[picker-dialog] there is no window to show a dialog in');
    return false;
  }
  openDialogCount.value += 1;
  try {
    const result = await portals.showPortalWindow(COLOR_PICK_DIALOG_WINDOW_KEY, {
      alwaysOnTop: true,
      alwaysOnTopLevel: 'screen-saver',
      alwaysOnTopRelativeLevel: 2,
      parentWindow: null,
      focusable: false,
      showOverlay: false,
      hideLayout: true,
      hideOnClickOutside: false,
      enableReopen: true,
      ...options,
    });
    return result === true;
  } finally {
    openDialogCount.value -= 1;
  }
}

export function endColorPickerDialog(confirmed: boolean): void {
  portalWindowSignal.peek()?.endPortalWindow(COLOR_PICK_DIALOG_WINDOW_KEY, confirmed);
}

export function dismissColorPickerDialog(): void {
  endColorPickerDialog(false);
}
