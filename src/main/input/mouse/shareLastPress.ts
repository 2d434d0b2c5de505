import type { Point } from '../../../common/geometry';
import { LAST_PRESS_SIGNAL_KEY, type LastPress } from '../../../common/lastPress';
import { desktop } from '../../../desktop/current';
import type { MouseInput } from '../../../desktop/desktop';
import { getSignal, setSignalValue } from '../../shell/sharedValues';
import { safeInputHookOn } from '../native/safeInputHookOn';
import { LEFT_MOUSE_BUTTON } from '../pointer/pointerState';

/** Pages ask for it when their browser does not tell a drop from Escape, nor where it was. */
export function shareLastPress(): void {
  const share = (press: LastPress) => setSignalValue(LAST_PRESS_SIGNAL_KEY, press);
  const end = (how: LastPress['end']) => {
    const press = getSignal(LAST_PRESS_SIGNAL_KEY)?.value as LastPress | undefined;
    // Whoever lets go after Escape drops nothing.
    if (press && !press.end) share({ ...press, end: how });
  };
  const onLeftButton = (action: (point: Point) => void) => (input: MouseInput) => {
    const { x, y } = desktop.displays.physicalToLogical(input);
    if (input.button === LEFT_MOUSE_BUTTON) action({ x, y });
  };
  safeInputHookOn(
    'mousePress',
    onLeftButton(start => share({ start })),
  );
  safeInputHookOn('mouseRelease', onLeftButton(end));
  safeInputHookOn('keyDown', ({ code }) => {
    if (code === 'Escape') end('cancelled');
  });
}
