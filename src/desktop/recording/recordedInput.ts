/*
 * Lets a test play the mouse, the keyboard, shortcuts and changes of the foreground application.
 * Mouse and key calls pass one gate that drops them unless the hook is running; shortcuts and
 * foreground changes work without it. The pointer's position is kept by the displays:
 * `movePointer` stores it there, and each mouse event reads it back in physical pixels. The fields
 * that a test may set are read at the time of each call, so they can change midway.
 */
import type { Point } from '../../common/geometry';
import type {
  DesktopInput,
  ForegroundApplication,
  InputEvents,
  InputModifiers,
  WheelInput,
} from '../desktop';
import { createListeners } from '../listeners';
import type { RecordedDisplays } from './recordedDisplays';

/**
 * The user's hands, and what the system allows. The test's points are logical; the hook and synthetic
 * input count in physical pixels.
 */
export interface RecordedInput extends DesktopInput {
  movePointer(point: Point): void;
  press(button?: number): void;
  release(button?: number): void;
  /** Three lines a notch, unless told otherwise. */
  turnWheel(rotation: number, options?: Partial<WheelInput>): void;
  keyDown(code: string, modifiers?: Partial<InputModifiers>): void;
  keyUp(code: string, modifiers?: Partial<InputModifiers>): void;
  setForeground(application: ForegroundApplication | undefined): void;
  /** Runs the action of a registered shortcut; answers whether there is one. */
  pressShortcut(accelerator: string): boolean;

  /** False: starting the hook throws, as where the user has not allowed it. */
  hookAllowed: boolean;
  readonly hookRunning: boolean;
  syntheticInput: boolean;
  /** Plays the tools of the operating system; by default there are none. */
  systemTool: (file: string, args: string[]) => Promise<string>;
}

const NO_MODIFIERS: InputModifiers = { control: false, shift: false, alt: false, meta: false };

export function createRecordedInput(displays: RecordedDisplays): RecordedInput {
  const { on, emit } = createListeners<InputEvents>();
  const foregroundListeners = createListeners<{
    change: (application: ForegroundApplication | undefined) => void;
  }>();
  const shortcuts = new Map<string, () => void>();
  let foreground: ForegroundApplication | undefined;
  let hookRunning = false;

  // Input that arrives while the hook is stopped is lost, not kept for a later start.
  const report: typeof emit = (event, ...args) => {
    if (hookRunning) emit(event, ...args);
  };
  // Takes the position from the displays at the moment of the call, so a move must be stored
  // before it is reported.
  const mouse = (button: number) => ({
    ...displays.physicalCursor(),
    button,
    modifiers: NO_MODIFIERS,
  });

  const input: RecordedInput = {
    on,
    startHook() {
      // Checked only at the start: withdrawing the permission later does not stop a hook that
      // already runs.
      if (!input.hookAllowed) throw new Error('The system does not allow an input hook');
      hookRunning = true;
    },
    stopHook() {
      hookRunning = false;
    },
    isHookPermitted: () => input.hookAllowed,
    get hookRunning() {
      return hookRunning;
    },
    // The release goes the same way as the user's own, so a running hook reports it too. The
    // answer tells whether synthetic input was possible.
    releasePrimaryButton() {
      if (input.syntheticInput) input.release();
      return input.syntheticInput;
    },
    nudgeCursor() {
      if (!input.syntheticInput) return false;
      const { x, y } = displays.physicalCursor();
      // One device pixel to the right and back again, which a running hook sees as two moves. At
      // scale 1.5 on Windows, from physical x 300, the logical cursor goes to about 200.67 and
      // returns to 200; the displays keep the fraction, or the first step could vanish.
      for (const place of [x + 1, x]) {
        input.movePointer(displays.physicalToLogical({ x: place, y }));
      }
      return true;
    },
    foregroundApplication: async () => foreground,
    onForegroundChange: listener => foregroundListeners.on('change', listener),
    registerShortcut(accelerator, action) {
      // The first registration keeps the shortcut; undefined tells the caller that it is taken.
      if (shortcuts.has(accelerator)) return undefined;
      shortcuts.set(accelerator, action);
      return () => shortcuts.delete(accelerator);
    },
    runSystemTool: (file, args) => input.systemTool(file, args),

    movePointer(point) {
      displays.setCursor(point);
      report('mouseMove', mouse(0));
    },
    press: (button = 1) => report('mousePress', mouse(button)),
    release: (button = 1) => report('mouseRelease', mouse(button)),
    turnWheel(rotation, options) {
      const { x, y, modifiers } = mouse(0);
      const notch = { direction: 'vertical', linesPerNotch: 3 } as const;
      // The options come last, so they can replace the direction, the lines per notch, and even
      // position and modifiers.
      report('wheel', { x, y, modifiers, rotation, ...notch, ...options });
    },
    keyDown: (code, modifiers) =>
      report('keyDown', { code, modifiers: { ...NO_MODIFIERS, ...modifiers } }),
    keyUp: (code, modifiers) =>
      report('keyUp', { code, modifiers: { ...NO_MODIFIERS, ...modifiers } }),
    setForeground(application) {
      foreground = application;
      // The new application is stored first, so a listener that asks for the foreground gets the
      // same answer.
      foregroundListeners.emit('change', application);
    },
    pressShortcut(accelerator) {
      const action = shortcuts.get(accelerator);
      action?.();
      return action !== undefined;
    },

    hookAllowed: true,
    syntheticInput: true,
    // Rejects rather than answering with empty text, so a test must supply the tools that its code
    // runs.
    systemTool: async file => {
      throw new Error(`No system tool ${file}`);
    },
  };
  return input;
}
