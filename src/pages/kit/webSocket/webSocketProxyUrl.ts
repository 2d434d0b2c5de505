import type { Signal } from '@preact/signals-react';
import {
  webSocketProxyServerDefaultPort,
  webSocketProxyServerHost,
  webSocketProxyServerPortSignalKey,
} from '../../../common/protocol/webSocketServers';
import { createIpcSignal } from '../createIpcSignal';

let port: Signal<number> | undefined;

/** Where the main process serves pages that open a socket of their own. */
export function getWebSocketProxyUrl(): string {
  // Made at the first use: in a build without the proxy nobody writes this value.
  port ??= createIpcSignal(webSocketProxyServerPortSignalKey, webSocketProxyServerDefaultPort);
  return `ws://${webSocketProxyServerHost}:${port.value}`;
}
