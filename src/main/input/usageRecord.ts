import { desktop } from '../../desktop/current';
import { colorPickWindows } from '../picker/window/registry';
import { isCursorInColorPickSolidOrGuidePortal } from './cursorAreas';
import { isColorPickPrimaryButtonDown } from './pointerState';
import {
  applyColorPickUsagePanelLeave,
  applyColorPickUsageWindowHidden,
  applyColorPickUsageWindowVisible,
  EMPTY_COLOR_PICK_USAGE_RECORD_STATE,
} from './usageRecordState';

let usageRecordState = EMPTY_COLOR_PICK_USAGE_RECORD_STATE;

export function notifyColorPickUsageWindowVisible(windowId: number): void {
  usageRecordState = applyColorPickUsageWindowVisible(usageRecordState, windowId);
}

/** `deferUntilUsage`: the picker is gone for good, while its last colour may still be used. */
export function notifyColorPickUsageWindowHidden(windowId: number, deferUntilUsage: boolean): void {
  const hidden = { windowId, deferUntilUsage, ...currentMoment() };
  usageRecordState = applyColorPickUsageWindowHidden(usageRecordState, hidden);
}

export function notifyColorPickUsagePanelLeave(): void {
  if (isCursorInAnyColorPickPanel()) return;
  usageRecordState = applyColorPickUsagePanelLeave(usageRecordState, currentMoment());
}

function isCursorInAnyColorPickPanel(): boolean {
  const cursor = desktop.displays.cursor();
  return [...colorPickWindows.values()].some(
    ({ window }) => !window.isDestroyed() && isCursorInColorPickSolidOrGuidePortal(window, cursor),
  );
}

function currentMoment() {
  return { now: desktop.clock.now(), buttonDown: isColorPickPrimaryButtonDown() };
}
