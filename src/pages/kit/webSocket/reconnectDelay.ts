const BASE_MS = 1000;
const CAP_MS = 30_000;
/** Pages that lost the proxy together do not come back in the same moment. */
const SPREAD = 0.2;

export function getReconnectDelayMs(attempt: number): number {
  const delay = Math.min(BASE_MS * 2 ** attempt, CAP_MS);
  return Math.round(delay * (1 + SPREAD * Math.random()));
}
