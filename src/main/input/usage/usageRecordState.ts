import { oklchToRgb } from '../../../common/color/oklch';
import type { Lch } from '../../../common/color/spaces';

// A colour counts as used once the user has painted with it, not when it is chosen: after the cursor has
// left the pickers, the next stroke in the painting application within ten seconds.

const COLOR_PICK_USAGE_RECORD_WINDOW_MS = 10_000;

interface UsageRecordTask {
  phase: 'waitingForLeave' | 'monitoring';
  color: Lch;
  deviceId: string;
  application?: string;
  /** The button was down already: its release ends no stroke of this colour. */
  ignoreNextMouseUp: boolean;
  /** Only while monitoring. */
  deadline: number | null;
}

export interface UsageRecordState {
  visibleWindowIds: number[];
  /** No picker is visible any more, but the last colour is still waited for. */
  deferredUntilUsage: boolean;
  task: UsageRecordTask | null;
}

export const EMPTY_COLOR_PICK_USAGE_RECORD_STATE: UsageRecordState = {
  visibleWindowIds: [],
  deferredUntilUsage: false,
  task: null,
};

interface Moment {
  now: number;
  buttonDown: boolean;
}

export function applyColorPickUsageWindowVisible(
  state: UsageRecordState,
  windowId: number,
): UsageRecordState {
  const isListed = state.visibleWindowIds.includes(windowId);
  if (isListed && !state.deferredUntilUsage) return state;
  return {
    visibleWindowIds: isListed ? state.visibleWindowIds : [...state.visibleWindowIds, windowId],
    deferredUntilUsage: false,
    task: state.task,
  };
}

export function applyColorPickUsageWindowHidden(
  state: UsageRecordState,
  { windowId, deferUntilUsage, ...moment }: Moment & { windowId: number; deferUntilUsage: boolean },
): UsageRecordState {
  if (!state.visibleWindowIds.includes(windowId)) return state;
  const visibleWindowIds = state.visibleWindowIds.filter(id => id !== windowId);
  const task = deferUntilUsage && state.task ? startMonitoring(state.task, moment) : state.task;
  if (visibleWindowIds.length > 0) return { visibleWindowIds, deferredUntilUsage: false, task };
  return deferUntilUsage && task
    ? { visibleWindowIds, deferredUntilUsage: true, task }
    : EMPTY_COLOR_PICK_USAGE_RECORD_STATE;
}

export function applyColorPickUsageColorChanged(
  state: UsageRecordState,
  change: Moment &
    Pick<UsageRecordTask, 'color' | 'deviceId' | 'application'> & {
      cursorInPanel: boolean;
    },
): UsageRecordState {
  const isListening = state.visibleWindowIds.length > 0 || state.deferredUntilUsage;
  if (!isListening) return state;
  const { color, deviceId, application, cursorInPanel, now, buttonDown } = change;
  if (state.task && isSameUsageColor(state.task.color, color)) return state;
  const task: UsageRecordTask = {
    phase: cursorInPanel ? 'waitingForLeave' : 'monitoring',
    color: { ...color },
    deviceId,
    application,
    ignoreNextMouseUp: buttonDown,
    deadline: cursorInPanel ? null : now + COLOR_PICK_USAGE_RECORD_WINDOW_MS,
  };
  return { ...state, task };
}

/** The cursor is in no picker any more. */
export function applyColorPickUsagePanelLeave(
  state: UsageRecordState,
  moment: Moment,
): UsageRecordState {
  if (state.task?.phase !== 'waitingForLeave') return state;
  return { ...state, task: startMonitoring(state.task, moment) };
}

/** The left button was released somewhere; `used` is the colour of the stroke that it ended. */
export function applyColorPickUsageMouseUp(
  state: UsageRecordState,
  release: {
    now: number;
    exclusionKeyPressed: boolean;
    cursorInPanel: boolean;
    hostFocused: boolean;
  },
): { state: UsageRecordState; used: Lch | null } {
  const { task } = state;
  if (task?.phase !== 'monitoring') return { state, used: null };
  if (release.now >= (task.deadline ?? 0)) return { state: endTask(state), used: null };
  if (task.ignoreNextMouseUp) {
    return { state: { ...state, task: { ...task, ignoreNextMouseUp: false } }, used: null };
  }
  const isStroke = !release.exclusionKeyPressed && !release.cursorInPanel && release.hostFocused;
  return isStroke ? { state: endTask(state), used: task.color } : { state, used: null };
}

export function applyColorPickUsageTimeout(state: UsageRecordState): UsageRecordState {
  return state.task?.phase === 'monitoring' ? endTask(state) : state;
}

function startMonitoring(task: UsageRecordTask, { now, buttonDown }: Moment): UsageRecordTask {
  if (task.phase === 'monitoring') return task;
  const deadline = now + COLOR_PICK_USAGE_RECORD_WINDOW_MS;
  return { ...task, phase: 'monitoring', deadline, ignoreNextMouseUp: buttonDown };
}

function endTask({ visibleWindowIds }: UsageRecordState): UsageRecordState {
  return { visibleWindowIds, deferredUntilUsage: false, task: null };
}

/** Two colours that look the same on the screen are one. */
export function isSameUsageColor(a: Lch, b: Lch): boolean {
  const [first, second] = [oklchToRgb(a), oklchToRgb(b)];
  return first.r === second.r && first.g === second.g && first.b === second.b;
}
