import type { Handle } from './systemLibraries';

/** What the main process tells the hooks; they look at the latest before each decision. */
export interface HookOrders {
  /** The windows that get Space while the cursor is over them, and those that get the keys of numbers. */
  spaceWindows: Handle[];
  numericWindows: Handle[];
  /** The windows that must not be in the way of the controller's mouse input. */
  passWindows: Handle[];
}

/** Seen by both threads. */
export interface HookState {
  /** When the controller's last mouse input came, in milliseconds that never jump; 0 before the first. */
  controllerInputAt: number;
  /** 1 while clicks are forced through the windows. */
  isPassForced: number;
}

const STATE_NAMES = ['controllerInputAt', 'isPassForced'] as const;

export function viewHookState(memory: SharedArrayBuffer): HookState {
  const values = new Float64Array(memory);
  const state = {} as HookState;
  STATE_NAMES.forEach((name, index) => {
    Object.defineProperty(state, name, {
      get: () => values[index],
      set: value => {
        values[index] = value;
      },
    });
  });
  return state;
}

export const createHookMemory = () =>
  new SharedArrayBuffer(STATE_NAMES.length * Float64Array.BYTES_PER_ELEMENT);
