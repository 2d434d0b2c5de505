import type { Clock, Timer } from '../desktop';

/** Time that passes only when a test says so. */
export interface VirtualClock extends Clock {
  /** Runs what is due within that time, in order; promises settle after each timer. */
  advance(ms: number): Promise<void>;
  /** Advances from timer to timer until the condition holds; fails after `limitMs`. */
  advanceUntil(condition: () => boolean, limitMs?: number): Promise<void>;
}

interface Task {
  dueAt: number;
  order: number;
  action: () => void;
  repeatMs?: number;
}

const DAY_MS = 86_400_000;
const FIRST_DAY = Date.UTC(2024, 4, 17, 9, 30);

/**
 * Each clock starts a day after the last one: what a module keeps "until" some moment in one test is
 * over in the next.
 */
let startAt = DAY_MS;

export function createVirtualClock(): VirtualClock {
  const tasks = new Set<Task>();
  let time = startAt;
  startAt += DAY_MS;
  let nextOrder = 0;

  const schedule = (action: () => void, delayMs: number, repeatMs?: number): Timer => {
    const task: Task = { dueAt: time + delayMs, order: nextOrder++, action, repeatMs };
    tasks.add(task);
    return task;
  };
  const cancel = (timer: Timer) => {
    tasks.delete(timer as Task);
  };

  const nextTask = (until: number): Task | undefined => {
    let next: Task | undefined;
    for (const task of tasks) {
      const isSooner =
        !next || task.dueAt < next.dueAt || (task.dueAt === next.dueAt && task.order < next.order);
      if (task.dueAt <= until && isSooner) next = task;
    }
    return next;
  };

  const run = (task: Task) => {
    time = Math.max(time, task.dueAt);
    if (task.repeatMs === undefined) tasks.delete(task);
    else Object.assign(task, { dueAt: time + task.repeatMs, order: nextOrder++ });
    task.action();
  };

  return {
    now: () => FIRST_DAY + time,
    monotonic: () => time,
    setTimeout: (action, ms) => schedule(action, timerDelay(ms)),
    clearTimeout: cancel,
    setInterval: (action, ms) => schedule(action, timerDelay(ms), timerDelay(ms)),
    clearInterval: cancel,
    nextTurn: action => void schedule(action, 0),

    async advance(ms) {
      const end = time + ms;
      await promisesSettled();
      for (let task = nextTask(end); task; task = nextTask(end)) {
        run(task);
        await promisesSettled();
      }
      time = end;
    },

    async advanceUntil(condition, limitMs = 60_000) {
      const end = time + limitMs;
      await promisesSettled();
      while (!condition()) {
        const task = nextTask(end);
        if (!task) throw new Error(`Still waiting after ${limitMs} ms of virtual time`);
        run(task);
        await promisesSettled();
      }
    },
  };
}

/** Node's timers never fire in the turn that set them. */
const timerDelay = (ms: number) => Math.max(1, ms);

const promisesSettled = () => new Promise<void>(resolve => setImmediate(resolve));
