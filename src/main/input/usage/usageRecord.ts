import { z } from 'zod';
import type { Lch } from '../../../common/color/spaces';
import { desktop } from '../../../desktop/current';
import type { InputModifiers, Timer } from '../../../desktop/desktop';
import { colorPickWindows } from '../../registry/pickers';
import { handleOneWay, sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import { safeInputHookOn } from '../native/safeInputHookOn';
import { isCursorInColorPickSolidOrGuidePortal } from '../pointer/cursorAreas';
import { LEFT_MOUSE_BUTTON } from '../pointer/pointerState';
import { isHostApplication } from './isHostApplication';
import {
  applyColorPickUsageColorChanged,
  applyColorPickUsageMouseUp,
  applyColorPickUsagePanelLeave,
  applyColorPickUsageTimeout,
  applyColorPickUsageWindowHidden,
  applyColorPickUsageWindowVisible,
  EMPTY_COLOR_PICK_USAGE_RECORD_STATE,
  isSameUsageColor,
  type UsageRecordState,
} from './usageRecordState';

// Notices when the user paints with a colour, and tells every picker of it.

/** In this time the painting application may still say that it has another colour. */
const USAGE_COMMIT_DEFER_MS = 200;

const colorChangeSchema = z.object({
  source: z.enum(['host', 'panel']),
  deviceId: z.string().min(1),
  color: z.object({ l: z.number(), c: z.number(), h: z.number() }),
  application: z.string().optional().catch(undefined),
});

let usageRecordState = EMPTY_COLOR_PICK_USAGE_RECORD_STATE;
let monitorTimer: Timer;
let monitorDeadline: number | null = null;
let pendingCommit: { color: Lch; timer: Timer } | undefined;

// Of the whole desktop; a press in a dialog counts as well.
let leftButtonDown = false;
const pressedKeyCodes = new Set<string>();

export function setupColorPickUsageRecord(): void {
  safeInputHookOn('keyDown', ({ code }) => void pressedKeyCodes.add(code));
  safeInputHookOn('keyUp', ({ code }) => void pressedKeyCodes.delete(code));
  safeInputHookOn('mousePress', ({ button }) => {
    if (button === LEFT_MOUSE_BUTTON) leftButtonDown = true;
  });
  safeInputHookOn('mouseRelease', async ({ button, modifiers }) => {
    if (button !== LEFT_MOUSE_BUTTON) return;
    leftButtonDown = false;
    await endStroke(modifiers);
  });
  handleOneWay('ColorPickUsageColorChanged', (_sender, value) => {
    const { data } = colorChangeSchema.safeParse(value);
    if (data) changeColor(data);
  });
}

export function notifyColorPickUsageWindowVisible(windowId: number): void {
  setUsageRecordState(applyColorPickUsageWindowVisible(usageRecordState, windowId));
}

/** `deferUntilUsage`: the picker is gone for good, while its last colour may still be used. */
export function notifyColorPickUsageWindowHidden(windowId: number, deferUntilUsage: boolean): void {
  const hidden = { windowId, deferUntilUsage, ...currentMoment() };
  setUsageRecordState(applyColorPickUsageWindowHidden(usageRecordState, hidden));
}

export function notifyColorPickUsagePanelLeave(): void {
  if (isCursorInAnyColorPickPanel()) return;
  setUsageRecordState(applyColorPickUsagePanelLeave(usageRecordState, currentMoment()));
}

function changeColor({ source, ...change }: z.infer<typeof colorChangeSchema>): void {
  const isTakenBack =
    source === 'host' && pendingCommit && !isSameUsageColor(pendingCommit.color, change.color);
  if (isTakenBack) cancelPendingCommit();
  const cursorInPanel = isCursorInAnyColorPickPanel();
  setUsageRecordState(
    applyColorPickUsageColorChanged(usageRecordState, {
      ...change,
      cursorInPanel,
      ...currentMoment(),
    }),
  );
}

/** The user has let go of the left button somewhere. */
async function endStroke(modifiers: InputModifiers): Promise<void> {
  const { task } = usageRecordState;
  if (task?.phase !== 'monitoring') return;
  const release = {
    now: desktop.clock.now(),
    exclusionKeyPressed: isColorPickUsageExclusionKeyPressed(modifiers),
    cursorInPanel: isCursorInAnyColorPickPanel(),
  };
  const hostFocused = await isHostApplication(task);
  // Meanwhile another colour may have been chosen.
  if (usageRecordState.task?.color !== task.color) return;
  const { state, used } = applyColorPickUsageMouseUp(usageRecordState, { ...release, hostFocused });
  setUsageRecordState(state);
  if (used) commitLater(used);
}

/** With these keys the user moves the canvas or picks a colour, and paints nothing. */
function isColorPickUsageExclusionKeyPressed({ control, meta }: InputModifiers): boolean {
  const isPressed = (...codes: string[]) => codes.some(code => pressedKeyCodes.has(code));
  if (isPressed('Space')) return true;
  return desktop.os === 'darwin'
    ? meta || isPressed('MetaLeft', 'MetaRight')
    : control || isPressed('ControlLeft', 'ControlRight');
}

function setUsageRecordState(state: UsageRecordState): void {
  usageRecordState = state;
  const deadline = state.task?.deadline ?? null;
  if (deadline === monitorDeadline) return;
  desktop.clock.clearTimeout(monitorTimer);
  monitorDeadline = deadline;
  if (deadline === null) return;
  monitorTimer = desktop.clock.setTimeout(
    () => setUsageRecordState(applyColorPickUsageTimeout(usageRecordState)),
    Math.max(0, deadline - desktop.clock.now()),
  );
}

function commitLater(color: Lch): void {
  cancelPendingCommit();
  const timer = desktop.clock.setTimeout(() => {
    pendingCommit = undefined;
    const { l, c, h } = color;
    logger.info(
      `[color-pick-usage-record] used l=${l.toFixed(3)} c=${c.toFixed(3)} h=${h.toFixed(1)}`,
    );
    for (const { window } of colorPickWindows.values()) {
      sendToPage(window.page, 'ColorPickUsageOccurred', { color });
    }
  }, USAGE_COMMIT_DEFER_MS);
  pendingCommit = { color, timer };
}

function cancelPendingCommit(): void {
  desktop.clock.clearTimeout(pendingCommit?.timer);
  pendingCommit = undefined;
}

function isCursorInAnyColorPickPanel(): boolean {
  const cursor = desktop.displays.cursor();
  return [...colorPickWindows.values()].some(
    ({ window }) => !window.isDestroyed() && isCursorInColorPickSolidOrGuidePortal(window, cursor),
  );
}

function currentMoment() {
  return { now: desktop.clock.now(), buttonDown: leftButtonDown };
}
