/** How pages reach the device service: through the page bridge, or by a socket of their own. */
export const RendererWebSocketMode = { Ipc: 'Ipc', Direct: 'Direct' } as const;
export type RendererWebSocketMode =
  (typeof RendererWebSocketMode)[keyof typeof RendererWebSocketMode];
