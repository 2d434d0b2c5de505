/** How pages reach the device service: through the page bridge, or by a socket of their own. */
export const RendererWebSocketMode = { Ipc: 'Ipc', Direct: 'Direct' } as const;
export type RendererWebSocketMode =
  (typeof RendererWebSocketMode)[keyof typeof RendererWebSocketMode];

/** Fixed when the system is built; pages and the main process must agree. */
export const envRendererWebSocketMode: RendererWebSocketMode = RendererWebSocketMode.Ipc;
