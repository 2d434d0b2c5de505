import { RendererWebSocketMode } from './protocol/rendererWebSocketMode';

/** The main process offers the way that pages take, so both read this one value. */
export const envRendererWebSocketMode: RendererWebSocketMode = RendererWebSocketMode.Ipc;

/** The debugger of the console shows all messages of the device service. */
export const envWebSocketTrafficLog: boolean = false;
