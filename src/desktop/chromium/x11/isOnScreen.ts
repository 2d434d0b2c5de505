import { answer, type X11 } from './connectX11';

const VIEWABLE = 2;

/** Not when the window is hidden or minimised, or has closed. */
export function isOnScreen({ client }: X11, window: number): Promise<boolean> {
  return answer<{ mapState: number }>(done => client.GetWindowAttributes(window, done)).then(
    ({ mapState }) => mapState === VIEWABLE,
    () => false,
  );
}
