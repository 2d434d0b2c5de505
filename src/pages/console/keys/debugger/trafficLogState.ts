import { type ReadonlySignal, signal } from '@preact/signals-react';
import type { WebSocketMessage } from '../../../../common/protocol/envelope';

export interface WebSocketTrafficLogEntry {
  id: string;
  /** In milliseconds. */
  timestamp: number;
  direction: string;
  deviceId?: string;
  /** Absent when the text is no message. */
  message?: WebSocketMessage;
  raw: string;
}

export const webSocketTrafficLogLimit = 200;

// The main process keeps its traffic to its own log so far: here the list stays empty and both switches off.
export const webSocketTrafficLog: ReadonlySignal<readonly WebSocketTrafficLogEntry[]> = signal([]);
export const webSocketTrafficLogAllEnabled: ReadonlySignal<boolean> = signal(false);
export const webSocketTrafficLogHeartbeatEnabled: ReadonlySignal<boolean> = signal(false);
export function setWebSocketTrafficLogAllEnabled(_enabled: boolean): void {}
export function setWebSocketTrafficLogHeartbeatEnabled(_enabled: boolean): void {}
export function clearWebSocketTrafficLog(): void {}
