import { envRendererWebSocketMode } from '../../../common/buildFlags';
import { RendererWebSocketMode } from '../../../common/protocol/rendererWebSocketMode';
import { directTransportSend, ensureDirectTransportStarted } from './directTransport';
import { ensureIpcTransportStarted, ipcTransportSend } from './ipcTransport';

// All clients of a page share the one transport that the build has chosen.
const isDirectMode = envRendererWebSocketMode === RendererWebSocketMode.Direct;

export const ensureTransportStarted = isDirectMode
  ? ensureDirectTransportStarted
  : ensureIpcTransportStarted;
export const transportSend = isDirectMode ? directTransportSend : ipcTransportSend;
