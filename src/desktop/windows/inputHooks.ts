import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { findProjectFolder } from '../projectFolder';
import { createHookMemory, type HookOrders, type HookState, viewHookState } from './hookState';

interface InputHooks {
  readonly state: HookState;
  order(orders: Partial<HookOrders>): void;
}

/**
 * Windows waits for a hook's answer to every key and every move of the mouse. So hooks have a thread of
 * their own, however busy the main process is.
 */
export function startInputHooks(log: (text: string) => void): InputHooks {
  const memory = createHookMemory();
  const thread = new Worker(join(findProjectFolder(), 'dist', 'main', 'hookThread.js'), {
    workerData: memory,
  });
  // What it fails with is reported like all that nobody has caught in this thread.
  thread.on('message', log);
  // The thread alone is no reason to go on.
  thread.unref();
  return {
    state: viewHookState(memory),
    order: orders => thread.postMessage(orders),
  };
}
