import type { ColorPickNumericKey } from '../../../common/picker/windowRecords';
import { getColorPickNumberKeyboardPortalWindowKey } from '../../../common/portalKeys';
import { desktop } from '../../../desktop/current';
import type { DesktopWindow } from '../../../desktop/desktop';
import { isShown } from '../../../desktop/visibleWindows';
import {
  colorPickNumericEditRegistry,
  resolveColorPickNumericEditTargetWindowId,
} from '../../input/keys/numericEditWindows';
import {
  registerColorPickNumericKeyMessageWindow,
  setColorPickCgNumericInterceptWindows,
  setColorPickNumericEditWindows,
} from '../../input/keys/numericKeys';
import { setNumericShortcutWindows } from '../../input/keys/numericShortcuts';
import { overlayRect } from '../../input/native/nativeModules';
import { isCursorInColorPickNumericEditZone } from '../../input/pointer/cursorAreas';
import { getCurrentColorPickPointerHoverWindowId } from '../../input/pointer/pointerReports';
import { getPortalWindowByKey } from '../../portal/portalWindows';
import { colorPickWindows } from '../../registry/pickers';
import { sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';

// A number field is edited without keyboard focus: while a page edits one, the system's key intercept
// catches digits and editing keys, and they are routed to that page.

export function setNumericEditing(windowId: number, editing: boolean): void {
  colorPickNumericEditRegistry.setEditing(windowId, editing);
  syncColorPickNumericEditHook();
}

export function clearColorPickNumericEditState(windowId: number): void {
  if (colorPickNumericEditRegistry.removeWindow(windowId)) syncColorPickNumericEditHook();
}

/** The visible windows in which a number is edited, each with its number keyboard if that shows. */
function getEditingWindows(): { window: DesktopWindow; keyboard?: DesktopWindow }[] {
  return colorPickNumericEditRegistry.getEditingWindowIds().flatMap(windowId => {
    const window = colorPickWindows.get(windowId)?.window;
    if (!window || !isShown(window)) return [];
    const keyboard = getPortalWindowByKey(getColorPickNumberKeyboardPortalWindowKey(windowId));
    return keyboard?.isVisible() ? [{ window, keyboard }] : [{ window }];
  });
}

/** Tells the key intercept for which windows it is to catch keys now. */
export function syncColorPickNumericEditHook(): void {
  const editing = getEditingWindows();
  const windows = editing.flatMap(({ window, keyboard }) =>
    keyboard ? [window, keyboard] : window,
  );
  if (desktop.os === 'win32') {
    for (const { window, keyboard } of editing) {
      if (keyboard) registerColorPickNumericKeyMessageWindow(keyboard, window.id);
    }
    setColorPickNumericEditWindows(windows);
  }
  if (desktop.os === 'linux') setNumericShortcutWindows(windows);
  if (desktop.os === 'darwin') {
    const rects = windows.map(overlayRect);
    if (!setColorPickCgNumericInterceptWindows(rects) && rects.length > 0) {
      logger.error(
        '[color-pick] numeric edit hook unavailable（辅助功能未授权或 tap 未启动），数值输入不可用',
      );
    }
  }
}

/** `nativeTargetWindowId` is the window at which the key arrived, when that is known. */
export function routeNumericKey(key: ColorPickNumericKey, nativeTargetWindowId?: number): void {
  const editingWindowIds = colorPickNumericEditRegistry.getEditingWindowIds();
  const cursor = desktop.displays.cursor();
  const isUnderCursor = (windowId: number) => {
    const window = colorPickWindows.get(windowId)?.window;
    return !!window && isShown(window) && isCursorInColorPickNumericEditZone(window, cursor);
  };
  const targetWindowId = resolveColorPickNumericEditTargetWindowId({
    windows: [...colorPickWindows.values()].map(({ windowId, window }) => ({
      windowId,
      isDestroyed: window.isDestroyed(),
      isVisible: isShown(window),
    })),
    editingWindowIds,
    nativeTargetWindowId: nativeTargetWindowId ?? null,
    hoverWindowId: getCurrentColorPickPointerHoverWindowId(),
    cursorHitWindowIds: editingWindowIds.filter(isUnderCursor),
  });
  const target = targetWindowId === null ? undefined : colorPickWindows.get(targetWindowId);
  if (target) sendToPage(target.window.page, 'ColorPickNumericKey', key);
}
