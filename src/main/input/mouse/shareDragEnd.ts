import { DRAG_END_SIGNAL_KEY, type DragEnd } from '../../../common/dragEnd';
import { getSignal, setSignalValue } from '../../shell/sharedValues';
import { safeInputHookOn } from '../native/safeInputHookOn';
import { LEFT_MOUSE_BUTTON } from '../pointer/pointerState';

/** Pages ask for it when their browser does not tell a drop from Escape. */
export function shareDragEnd(): void {
  const share = (end: DragEnd) => setSignalValue(DRAG_END_SIGNAL_KEY, end);
  safeInputHookOn('mousePress', ({ button }) => {
    if (button === LEFT_MOUSE_BUTTON) share(undefined);
  });
  safeInputHookOn('keyDown', ({ code }) => {
    if (code === 'Escape') share('cancelled');
  });
  safeInputHookOn('mouseRelease', ({ button }) => {
    // Whoever lets go after Escape drops nothing.
    if (button === LEFT_MOUSE_BUTTON && !getSignal(DRAG_END_SIGNAL_KEY)?.value) share('released');
  });
}
