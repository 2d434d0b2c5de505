import { Worker } from 'node:worker_threads';

/** Ends the process without its help: while it is stuck, it hears of no signal. */
const WATCH = `
  const { done, patience } = require('node:worker_threads').workerData;
  if (Atomics.wait(done, 0, 0, patience) === 'timed-out') process.kill(process.pid, 'SIGKILL');
`;

/** For work that holds up the whole process and may never return. */
export function endIfStuck(work: () => void, patience = 30_000): void {
  const done = new Int32Array(new SharedArrayBuffer(4));
  new Worker(WATCH, { eval: true, workerData: { done, patience } }).unref();
  try {
    work();
  } finally {
    Atomics.store(done, 0, 1);
    Atomics.notify(done, 0);
  }
}
