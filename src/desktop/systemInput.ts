import type { Clock, DesktopWindow, ForegroundApplication, Unsubscribe } from './desktop';
import { createListeners } from './listeners';
import type { NativeModule } from './nativeModule';

/** What Electron does not offer, so that each system is asked in its own way. */
export interface SystemInput {
  /** See `DesktopInput`. */
  releasePrimaryButton(): boolean;
  nudgeCursor(): boolean;
  foregroundApplication(): ForegroundApplication | undefined;
  onForegroundChange(
    listener: (application: ForegroundApplication | undefined) => void,
  ): Unsubscribe;
  /** See `DesktopWindow`. */
  isCoveredAtCursor(window: DesktopWindow): boolean;
  /** Windows: a change of the window that moves the focus leaves it to whichever other window has it. */
  keepOthersInFront(window: DesktopWindow, change: () => void): void;
  readonly nativeModule?: NativeModule;
}

export const noSystemInput: SystemInput = {
  releasePrimaryButton: () => false,
  nudgeCursor: () => false,
  foregroundApplication: () => undefined,
  onForegroundChange: () => () => {},
  isCoveredAtCursor: () => false,
  keepOthersInFront: (_window, change) => change(),
};

const FOREGROUND_POLL_MS = 250;

/** Asking costs less than a thread that waits for word of it. */
export function watchForeground(
  clock: Clock,
  read: SystemInput['foregroundApplication'],
): SystemInput['onForegroundChange'] {
  const { on, emit } = createListeners<{
    change: (application: ForegroundApplication | undefined) => void;
  }>();
  let isWatching = false;
  const watch = () => {
    isWatching = true;
    let last = read()?.processId;
    clock.setInterval(() => {
      const application = read();
      if (application?.processId === last) return;
      last = application?.processId;
      emit('change', application);
    }, FOREGROUND_POLL_MS);
  };
  return listener => {
    if (!isWatching) watch();
    return on('change', listener);
  };
}
