import { createRequire } from 'node:module';
import type { UiohookKeyboardEvent, UiohookMouseEvent, UiohookWheelEvent } from 'uiohook-napi';
import type { Point } from '../common/geometry';
import type { DesktopInput, InputEvents, InputModifiers } from './desktop';
import { createListeners } from './listeners';

type Hook = Pick<DesktopInput, 'startHook' | 'stopHook' | 'on'>;
type Uiohook = typeof import('uiohook-napi');

/** Where the hook's names of keys differ from those of `KeyboardEvent.code`. */
const CODE_NAMES: Record<string, string> = {
  Alt: 'AltLeft',
  Ctrl: 'ControlLeft',
  CtrlRight: 'ControlRight',
  Meta: 'MetaLeft',
  Shift: 'ShiftLeft',
};

interface HookOptions {
  /** Of the hook's points; by default they are passed on as they come. */
  toLogical?(point: Point): Point;
  /** Answers once it is known what lies under the pointer now; by default that is always known. */
  updatePointer?(): Promise<void>;
}

/** Input anywhere on the desktop. The native package is loaded when the hook first starts. */
export function createInputHook({
  toLogical = point => point,
  updatePointer,
}: HookOptions = {}): Hook {
  const { on, emit } = createListeners<InputEvents>();
  let turn = Promise.resolve();
  let waiting = 0;

  /** Whoever hears of a press asks at once whose it is. What the mouse does after it waits, too. */
  function inTurn(pass: () => void, ready?: Promise<void>): void {
    if (!ready && waiting === 0) {
      pass();
      return;
    }
    waiting += 1;
    turn = Promise.all([turn, ready]).then(() => {
      waiting -= 1;
      pass();
    });
  }
  let library: Uiohook | undefined;
  let isRunning = false;

  function load(): Uiohook {
    const uiohook: Uiohook = createRequire(import.meta.url)('uiohook-napi');
    const codes = codesByNumber(uiohook.UiohookKey);
    const mouse = ({ x, y, button, ...event }: UiohookMouseEvent) => ({
      ...toLogical({ x, y }),
      button: Number(button),
      modifiers: modifiersOf(event),
    });
    const key = (event: UiohookKeyboardEvent) => ({
      code: codes.get(event.keycode) ?? '',
      modifiers: modifiersOf(event),
    });
    uiohook.uIOhook
      .on('mousedown', event => inTurn(() => emit('mousePress', mouse(event)), updatePointer?.()))
      .on('mouseup', event => inTurn(() => emit('mouseRelease', mouse(event))))
      .on('mousemove', event => inTurn(() => emit('mouseMove', mouse(event))))
      .on('keydown', event => emit('keyDown', key(event)))
      .on('keyup', event => emit('keyUp', key(event)))
      .on('wheel', ({ x, y, rotation, amount, direction, ...event }: UiohookWheelEvent) => {
        emit('wheel', {
          ...toLogical({ x, y }),
          rotation,
          linesPerNotch: amount,
          direction: direction === uiohook.WheelDirection.HORIZONTAL ? 'horizontal' : 'vertical',
          modifiers: modifiersOf(event),
        });
      });
    return uiohook;
  }

  return {
    on,
    startHook() {
      if (isRunning) return;
      library ??= load();
      library.uIOhook.start();
      isRunning = true;
    },
    stopHook() {
      if (isRunning) library?.uIOhook.stop();
      isRunning = false;
    },
  };
}

function modifiersOf(
  event: Pick<UiohookKeyboardEvent, 'ctrlKey' | 'shiftKey' | 'altKey' | 'metaKey'>,
): InputModifiers {
  const { ctrlKey: control, shiftKey: shift, altKey: alt, metaKey: meta } = event;
  return { control, shift, alt, meta };
}

function codesByNumber(keys: Record<string, number>): Map<number, string> {
  return new Map(
    Object.entries(keys).map(([name, number]) => {
      if (/^\d$/.test(name)) return [number, `Digit${name}`];
      if (/^[A-Z]$/.test(name)) return [number, `Key${name}`];
      return [number, CODE_NAMES[name] ?? name];
    }),
  );
}
