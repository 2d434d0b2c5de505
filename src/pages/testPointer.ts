import { cdp } from 'vitest/browser';

type PointerType = 'mouse' | 'pen';
type ButtonState = { button?: 'left' | 'right'; buttons?: number; clickCount?: number };

declare module 'vitest/browser' {
  interface CDPSession {
    send(method: string, params: Record<string, unknown>): Promise<unknown>;
  }
}

/** A real mouse or pen for tests of pages, in pixels of the page. The pointer stays where it was. */
export function createTestPointer(pointerType: PointerType = 'mouse') {
  let point = { x: 0, y: 0 };
  let isDown = false;

  async function send(type: string, state: ButtonState): Promise<void> {
    // The test's page is a frame of the browser's page, and may be drawn smaller there.
    const frame = (window.frameElement as HTMLElement).getBoundingClientRect();
    const scale = frame.width / window.innerWidth;
    const x = frame.x + point.x * scale;
    const y = frame.y + point.y * scale;
    await cdp().send('Input.dispatchMouseEvent', { type, x, y, pointerType, ...state });
  }

  async function tap(clickCount: number): Promise<void> {
    const goOn = holdBackTimers();
    try {
      await hand.press('left', clickCount);
      await hand.release('left', clickCount);
    } finally {
      goOn();
    }
  }

  const hand = {
    async moveTo(x: number, y: number): Promise<void> {
      point = { x, y };
      await send('mouseMoved', isDown ? { button: 'left', buttons: 1 } : {});
    },
    async press(button: 'left' | 'right' = 'left', clickCount = 1): Promise<void> {
      isDown = true;
      await send('mousePressed', { button, buttons: button === 'left' ? 1 : 2, clickCount });
    },
    async release(button: 'left' | 'right' = 'left', clickCount = 1): Promise<void> {
      isDown = false;
      await send('mouseReleased', { button, buttons: 0, clickCount });
    },
    /** To the middle of the element, or to a place in it. */
    async moveOnto(element: Element, offset?: { x: number; y: number }): Promise<void> {
      const { x, y, width, height } = element.getBoundingClientRect();
      await hand.moveTo(x + (offset?.x ?? width / 2), y + (offset?.y ?? height / 2));
    },
    async moveBy(x: number, y: number): Promise<void> {
      await hand.moveTo(point.x + x, point.y + y);
    },
    async click(element: Element): Promise<void> {
      await hand.moveOnto(element);
      await tap(1);
    },
    async doubleClick(element: Element): Promise<void> {
      await hand.click(element);
      await tap(2);
    },
  };
  return hand;
}

/** The page's timers end only after a tap, which would be a held press on a busy machine. */
function holdBackTimers(): () => void {
  const { setTimeout, clearTimeout } = window;
  const due = new Map<unknown, () => void>();
  const later = (task: () => void, delay?: number) => {
    const timer = setTimeout(() => {
      if (window.setTimeout === later) due.set(timer, task);
      else task();
    }, delay);
    return timer;
  };
  const cancel = (timer?: number) => {
    clearTimeout(timer);
    due.delete(timer);
  };
  Object.assign(window, { setTimeout: later, clearTimeout: cancel });
  return () => {
    Object.assign(window, { setTimeout, clearTimeout });
    for (const task of due.values()) task();
  };
}
