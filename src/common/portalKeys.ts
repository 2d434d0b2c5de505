/** The page names a portal window's frame with this and the window's key. */
export const portalWindowFrameNamePrefix = 'portal-window-';

/** Windows under such a key are hidden for the next use; others are destroyed when they end. */
export const keepPortalWindowKeyPrefix = 'keep-portal-window-';

const colorPickDialogWindowKey = `${keepPortalWindowKeyPrefix}color-pick-dialog`;
const colorPickOriginalImageWindowKey = `${keepPortalWindowKeyPrefix}color-pick-original-image`;
const guideWindowKey = `${keepPortalWindowKeyPrefix}color-pick-guide`;
export const colorPickNumberKeyboardName = 'color-pick-number-keyboard';

export const getColorPickDialogPortalWindowKey = (windowId: number): string =>
  `${colorPickDialogWindowKey}-${windowId}`;

export const getColorPickerOriginalImagePortalWindowKey = (windowId: number): string =>
  `${colorPickOriginalImageWindowKey}-${windowId}`;

export const getColorPickGuidePortalWindowKey = (windowId: number): string =>
  `${guideWindowKey}-${windowId}`;

export const getColorPickNumberKeyboardPortalWindowKey = (windowId: number): string =>
  `${keepPortalWindowKeyPrefix}${colorPickNumberKeyboardName}-${windowId}`;

export const isColorPickDialogPortalWindowKey = (key: string): boolean =>
  key.startsWith(`${colorPickDialogWindowKey}-`);

export const isColorPickOriginalImagePortalWindowKey = (key: string): boolean =>
  key.startsWith(`${colorPickOriginalImageWindowKey}-`);
