import type { Clock } from './desktop';

export const systemClock: Clock = {
  now: Date.now,
  monotonic: () => performance.now(),
  setTimeout: (action, ms) => setTimeout(action, ms),
  clearTimeout: timer => clearTimeout(timer as NodeJS.Timeout),
  setInterval: (action, ms) => setInterval(action, ms),
  clearInterval: timer => clearInterval(timer as NodeJS.Timeout),
  nextTurn: action => void setImmediate(action),
};
