/** What the desktop gives every page before its own scripts run. */
export interface PageTransport {
  readonly platform: string;
  readonly systemVersion: string;
  /** What glides in a window would show that this is cut to what its page paints. */
  readonly windowsAreCut: boolean;
  request(channel: string, args: unknown[]): Promise<unknown>;
  send(channel: string, args: unknown[]): void;
  /** Stops the page until the main process has answered. */
  sendSync(channel: string, args: unknown[]): unknown;
  /** Returns a function that removes just this listener. */
  on(channel: string, listener: (...args: unknown[]) => void): () => void;
  /** Hands one record to the main log. */
  log(level: string, text: string): void;
}

declare global {
  /** Absent in a page that no desktop opened. */
  var desktopTransport: PageTransport | undefined;
}
