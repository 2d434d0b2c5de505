import type { Point } from '../../../common/geometry';
import type { Unsubscribe } from '../../desktop';
import { createListeners } from '../../listeners';
import type { X11 } from './connectX11';

export interface X11Pointer {
  /** In pixels. */
  position(): Point;
  isPrimaryDown(): boolean;
  onChange(listener: () => void): Unsubscribe;
  /** Answers once all that the user has done until now is known here. */
  update(): Promise<void>;
  moveTo(pixels: Point): void;
  releasePrimary(): void;
}

/** Fast mice report a thousand moves a second. */
const QUERY_INTERVAL_MS = 8;
const PRIMARY_BUTTON_MASK = 0x100;

/**
 * Callers want the cursor's place at once, and the X server can only be asked. So the place is kept
 * here, and asked for again when any pointer device has moved.
 */
export function watchPointer({ client, root, xinput, xtest, onEvent }: X11): X11Pointer {
  const { on, emit } = createListeners<{ change: () => void }>();
  let position: Point = { x: 0, y: 0 };
  let isPrimaryDown = false;
  let isAsking = false;
  let isOutdated = false;

  const update = () =>
    new Promise<void>(resolve => {
      client.QueryPointer(root, (_error, pointer) => {
        if (pointer) {
          position = { x: pointer.rootX, y: pointer.rootY };
          isPrimaryDown = (pointer.keyMask & PRIMARY_BUTTON_MASK) !== 0;
          emit('change');
        }
        resolve();
        return true;
      });
    });

  async function ask(): Promise<void> {
    isOutdated = isAsking;
    if (isAsking) return;
    isAsking = true;
    await update();
    setTimeout(() => {
      isAsking = false;
      if (isOutdated) void ask();
    }, QUERY_INTERVAL_MS);
  }

  const allMasterDevices = 1;
  xinput.XISelectEvents(root, {
    deviceId: allMasterDevices,
    mask: ['RawMotion', 'RawButtonPress', 'RawButtonRelease'],
  });
  onEvent(({ name }) => {
    if (name.startsWith('XIRaw')) void ask();
  });
  void ask();

  return {
    position: () => ({ ...position }),
    isPrimaryDown: () => isPrimaryDown,
    onChange: listener => on('change', listener),
    update,
    moveTo({ x, y }) {
      position = { x: Math.round(x), y: Math.round(y) };
      xtest.FakeInput(6, 0, 0, root, position.x, position.y);
    },
    releasePrimary: () => xtest.FakeInput(5, 1, 0, root, 0, 0),
  };
}
