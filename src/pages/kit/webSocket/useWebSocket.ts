import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import {
  createWebSocketClient,
  type WebSocketClient,
  type WebSocketClientOptions,
} from './createWebSocketClient';

/** Talks to the device service while the component is mounted; handlers may change at any render. */
export function useWebSocket(options: WebSocketClientOptions = {}): WebSocketClient {
  const latestOptions = useRef(options);
  useLayoutEffect(() => {
    latestOptions.current = options;
  });
  const [{ client, attach }] = useState(() => createWebSocketClient(() => latestOptions.current));
  useEffect(attach, [attach]);
  return client;
}
