import { desktop, perDesktop } from '../../desktop/current';
import type { Timer } from '../../desktop/desktop';

const FORWARDED_REQUEST_TIMEOUT_MS = 60_000;

/** Requests of devices that wait for an answer, by id: the answer of a page names nothing else. */
const forwardedRequestIds = perDesktop(() => new Map<string, { deviceId: string; timer: Timer }>());

export function trackForwardedRequest(id: string, deviceId: string): void {
  untrackForwardedRequest(id);
  const timer = desktop.clock.setTimeout(
    () => forwardedRequestIds.delete(id),
    FORWARDED_REQUEST_TIMEOUT_MS,
  );
  forwardedRequestIds.set(id, { deviceId, timer });
}

function untrackForwardedRequest(id: string): void {
  const request = forwardedRequestIds.get(id);
  if (!request) return;
  desktop.clock.clearTimeout(request.timer);
  forwardedRequestIds.delete(id);
}

/** Nobody has answered it yet. */
export const isForwardedRequestOpen = (id: string): boolean => forwardedRequestIds.has(id);

/** The device whose request the id names; its tracking ends. */
export function takeForwardedRequest(id: string): string | undefined {
  const deviceId = forwardedRequestIds.get(id)?.deviceId;
  untrackForwardedRequest(id);
  return deviceId;
}

export function moveForwardedRequests(fromDeviceId: string, toDeviceId: string): void {
  for (const request of forwardedRequestIds.values()) {
    if (request.deviceId === fromDeviceId) request.deviceId = toDeviceId;
  }
}

export function untrackForwardedRequestsOf(deviceId: string): void {
  for (const [id, request] of forwardedRequestIds) {
    if (request.deviceId === deviceId) untrackForwardedRequest(id);
  }
}
