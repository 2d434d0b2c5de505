import { z } from 'zod';
import type { Lch } from '../../../common/color/spaces';
import type { Point } from '../../../common/geometry';
import { desktop, perDesktop } from '../../../desktop/current';
import type { InputModifiers, Timer } from '../../../desktop/desktop';
import { colorPickWindows } from '../../registry/pickers';
import { handleOneWay, sendToPage } from '../../shell/bridge';
import { logger } from '../../shell/logger';
import { safeInputHookOn } from '../native/safeInputHookOn';
import {
  isCursorInColorPickParentInteractionBlockingPortal,
  isCursorInColorPickSolidOrGuidePortal,
} from '../pointer/cursorAreas';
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

const usage = perDesktop(() => ({
  record: EMPTY_COLOR_PICK_USAGE_RECORD_STATE,
  monitorTimer: undefined as Timer,
  monitorDeadline: null as number | null,
  pendingCommit: undefined as { color: Lch; timer: Timer } | undefined,
  /** Of the whole desktop; a press in a dialog counts as well. */
  isLeftButtonDown: false,
  /** The last press was in a picker or a window that it has opened, which may be gone before the release. */
  isOwnPress: false,
  pressedKeyCodes: new Set<string>(),
}));

export function setupColorPickUsageRecord(): void {
  safeInputHookOn('keyDown', ({ code }) => void usage.pressedKeyCodes.add(code));
  safeInputHookOn('keyUp', ({ code }) => void usage.pressedKeyCodes.delete(code));
  safeInputHookOn('mousePress', ({ button, ...point }) => {
    if (button !== LEFT_MOUSE_BUTTON) return;
    // Word that the pointer has left the picker may come only after the stroke.
    const place = desktop.displays.physicalToLogical(point);
    leavePanels(place);
    usage.isLeftButtonDown = true;
    const windowIds = [...colorPickWindows.keys()];
    usage.isOwnPress =
      isCursorInAnyColorPickPanel(place) ||
      isCursorInColorPickParentInteractionBlockingPortal(place, windowIds);
  });
  safeInputHookOn('mouseRelease', async ({ button, modifiers }) => {
    if (button !== LEFT_MOUSE_BUTTON) return;
    const { isOwnPress } = usage;
    // The next press may be missed.
    Object.assign(usage, { isLeftButtonDown: false, isOwnPress: false });
    await endStroke(modifiers, isOwnPress);
  });
  handleOneWay('ColorPickUsageColorChanged', (_sender, value) => {
    const { data } = colorChangeSchema.safeParse(value);
    if (data) changeColor(data);
  });
}

export function notifyColorPickUsageWindowVisible(windowId: number): void {
  setUsageRecordState(applyColorPickUsageWindowVisible(usage.record, windowId));
}

/** `deferUntilUsage`: the picker is gone for good, while its last colour may still be used. */
export function notifyColorPickUsageWindowHidden(windowId: number, deferUntilUsage: boolean): void {
  const hidden = { windowId, deferUntilUsage, ...currentMoment() };
  setUsageRecordState(applyColorPickUsageWindowHidden(usage.record, hidden));
}

export function notifyColorPickUsagePanelLeave(): void {
  leavePanels(desktop.displays.cursor());
}

function leavePanels(cursor: Point): void {
  if (isCursorInAnyColorPickPanel(cursor)) return;
  setUsageRecordState(applyColorPickUsagePanelLeave(usage.record, currentMoment()));
}

function changeColor({ source, ...change }: z.infer<typeof colorChangeSchema>): void {
  const isTakenBack =
    source === 'host' &&
    usage.pendingCommit &&
    !isSameUsageColor(usage.pendingCommit.color, change.color);
  if (isTakenBack) cancelPendingCommit();
  const cursorInPanel = isCursorInAnyColorPickPanel();
  setUsageRecordState(
    applyColorPickUsageColorChanged(usage.record, {
      ...change,
      cursorInPanel,
      ...currentMoment(),
    }),
  );
}

/** The user has let go of the left button somewhere. */
async function endStroke(modifiers: InputModifiers, isOwnPress: boolean): Promise<void> {
  const { task } = usage.record;
  if (task?.phase !== 'monitoring') return;
  const release = {
    now: desktop.clock.now(),
    exclusionKeyPressed: isColorPickUsageExclusionKeyPressed(modifiers),
    cursorInPanel: isOwnPress || isCursorInAnyColorPickPanel(),
  };
  const hostFocused = await isHostApplication(task);
  // Meanwhile another colour may have been chosen.
  if (usage.record.task?.color !== task.color) return;
  const { state, used } = applyColorPickUsageMouseUp(usage.record, {
    ...release,
    hostFocused,
  });
  setUsageRecordState(state);
  if (used) commitLater(used);
}

/** With these keys the user moves the canvas or picks a colour, and paints nothing. */
function isColorPickUsageExclusionKeyPressed({ control, meta }: InputModifiers): boolean {
  const isPressed = (...codes: string[]) => codes.some(code => usage.pressedKeyCodes.has(code));
  if (isPressed('Space')) return true;
  return desktop.os === 'darwin'
    ? meta || isPressed('MetaLeft', 'MetaRight')
    : control || isPressed('ControlLeft', 'ControlRight');
}

function setUsageRecordState(state: UsageRecordState): void {
  usage.record = state;
  const deadline = state.task?.deadline ?? null;
  if (deadline === usage.monitorDeadline) return;
  desktop.clock.clearTimeout(usage.monitorTimer);
  usage.monitorDeadline = deadline;
  if (deadline === null) return;
  usage.monitorTimer = desktop.clock.setTimeout(
    () => setUsageRecordState(applyColorPickUsageTimeout(usage.record)),
    Math.max(0, deadline - desktop.clock.now()),
  );
}

function commitLater(color: Lch): void {
  cancelPendingCommit();
  const timer = desktop.clock.setTimeout(() => {
    usage.pendingCommit = undefined;
    const { l, c, h } = color;
    logger.info(
      `[color-pick-usage-record] used l=${l.toFixed(3)} c=${c.toFixed(3)} h=${h.toFixed(1)}`,
    );
    for (const { window } of colorPickWindows.values()) {
      sendToPage(window.page, 'ColorPickUsageOccurred', { color });
    }
  }, USAGE_COMMIT_DEFER_MS);
  usage.pendingCommit = { color, timer };
}

function cancelPendingCommit(): void {
  desktop.clock.clearTimeout(usage.pendingCommit?.timer);
  usage.pendingCommit = undefined;
}

function isCursorInAnyColorPickPanel(cursor = desktop.displays.cursor()): boolean {
  return [...colorPickWindows.values()].some(
    ({ window }) => !window.isDestroyed() && isCursorInColorPickSolidOrGuidePortal(window, cursor),
  );
}

function currentMoment() {
  return { now: desktop.clock.now(), buttonDown: usage.isLeftButtonDown };
}
