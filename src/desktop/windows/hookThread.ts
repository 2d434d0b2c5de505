import { parentPort, receiveMessageOnPort, workerData } from 'node:worker_threads';
import { letClicksThrough } from './clickThrough';
import { type HookOrders, viewHookState } from './hookState';
import {
  getCursor,
  getForegroundWindow,
  getWindowAt,
  hookKeys,
  hookMouse,
  isKeyDown,
  postMessage,
  runMessageLoop,
} from './systemLibraries';
import { createKeyTaker } from './takeKeys';

// The thread of `startInputHooks`. It waits for messages of Windows, so those of the main process are
// looked up when they matter.

const port = parentPort as NonNullable<typeof parentPort>;
const state = viewHookState(workerData);
const PAUSE_MS = 200;
const orders: HookOrders = { spaceWindows: [], numericWindows: [], passWindows: [] };

/** So the device service marks what it types and moves in the name of the controller. */
const isOfController = (mark: bigint) => (mark & 0xff000000n) === 0x2b000000n;

function readOrders(): HookOrders {
  for (let next = receiveMessageOnPort(port); next; next = receiveMessageOnPort(port)) {
    Object.assign(orders, next.message);
  }
  return orders;
}

const takeKey = createKeyTaker({
  windowAtCursor: () => getWindowAt(getCursor()),
  foregroundWindow: getForegroundWindow,
  isKeyDown,
  post: postMessage,
});

hookKeys(({ virtualKey, isDown, mark }) => {
  // What the controller types is meant for the application in front.
  return !isOfController(mark) && takeKey(virtualKey, isDown, readOrders());
});

hookMouse(({ mark }) => {
  if (!isOfController(mark)) return;
  state.controllerInputAt = performance.now();
  const wasForced = state.isPassForced;
  state.isPassForced = 1;
  // Each time, since the main process may be giving the mouse back just now.
  const { passWindows } = readOrders();
  passWindows.forEach(letClicksThrough);
  if (!wasForced) {
    port.postMessage(`controller input passes through ${passWindows.length} windows`);
  }
});

port.postMessage('the hooks are set');
runMessageLoop(PAUSE_MS, readOrders);
