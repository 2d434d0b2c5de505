import {
  SHARED_COLOR_SIGNAL_KEY,
  SHARED_COLOR_UPDATE_TYPES,
  type SharedColor,
  type SharedColorTask,
} from '../../common/picker/sharedColor';
import { desktop, perDesktop } from '../../desktop/current';
import { handleRequest } from './bridge';
import { setSignalValue } from './sharedValues';

const state = perDesktop<SharedColor>(() => ({
  fullColorInfo: null,
  revision: 0,
  application: null,
  type: null,
}));
/** What the pickers of each painting application show, for those that are still to come. */
const shownColors = perDesktop(() => new Map<string, unknown>());
/** What painting applications have reported: all that is known until a picker shows it. */
const reportedColors = perDesktop(() => new Map<string, unknown>());
/** The latest task of each type, in the order in which the types arrived. */
const pendingTasks = perDesktop(() => new Map<string, SharedColorTask>());

export function setupSharedColorStore(): void {
  handleRequest('ColorPickSharedColorTaskPush', (_page, task) => {
    if (!isSharedColorTask(task)) return false;
    pushSharedColorTask(task);
    return true;
  });
}

export function getColorsOfApplication(application: string): unknown {
  return shownColors.get(application) ?? reportedColors.get(application);
}

export function keepReportedColors(application: string, fullColorInfo: unknown): void {
  reportedColors.set(application, fullColorInfo);
}

/** All tasks of one turn are published together, so pages hear of one colour a turn at most. */
export function pushSharedColorTask(task: SharedColorTask): void {
  if (pendingTasks.size === 0) desktop.clock.nextTurn(drain);
  pendingTasks.set(task.type, task);
  const { application, fullColorInfo } = task;
  if (application && fullColorInfo) shownColors.set(application, fullColorInfo);
}

function drain(): void {
  for (const task of pendingTasks.values()) applyTask(task);
  pendingTasks.clear();
  state.revision += 1;
  setSignalValue(SHARED_COLOR_SIGNAL_KEY, { ...state });
}

function applyTask({ type, application, fullColorInfo, windowId }: SharedColorTask): void {
  state.application = application ?? null;
  const updateType = SHARED_COLOR_UPDATE_TYPES.find(known => known === type);
  if (!updateType) return;
  state.type = updateType;
  state.fullColorInfo = fullColorInfo ?? null;
  state.windowId = windowId;
}

function isSharedColorTask(task: unknown): task is SharedColorTask {
  return typeof (task as SharedColorTask | undefined | null)?.type === 'string';
}
