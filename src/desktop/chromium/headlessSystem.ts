/*
 * Keeps windows going without a display, by answering each request the way a window system would.
 * What a window is told through apply and focus goes to Chromium where it concerns bounds, and
 * comes back through its WindowReports. Those reports wait for setImmediate, so the caller has
 * finished before it hears of the result. All windows share one focus, held as the reports object
 * of its owner.
 */
import { isSameRectangle, type Rectangle, type Size } from '../../common/geometry';
import type { Display } from '../desktop';
import type { Engine } from './engine/engine';
import type {
  NativeWindow,
  SystemWindow,
  WindowReports,
  WindowState,
  WindowSystem,
} from './windowSystem';

const SIZE: Size = { width: 1920, height: 1080 };

/** Windows without a display: they have places and a focus, but nobody sees them. */
export function createHeadlessSystem(engine: Pick<Engine, 'send'>): WindowSystem {
  const bounds = { x: 0, y: 0, ...SIZE };
  const display: Display = { id: 1, bounds, workArea: bounds, scaleFactor: 1, refreshRate: 60 };
  let focused: WindowReports | undefined;

  function attach({ id }: SystemWindow, reports: WindowReports): NativeWindow {
    // Asked once per window; bounds applied before the answer wait on this promise and are sent
    // afterwards.
    const windowId = engine
      .send('Browser.getWindowForTarget', { targetId: id })
      .then(answer => answer.windowId);
    const setChromiumBounds = ({ x, y, width, height }: Rectangle) => {
      const bounds = { left: x, top: y, width, height };
      // The window may close in the meantime.
      void windowId
        .then(id => engine.send('Browser.setWindowBounds', { windowId: id, bounds }))
        .catch(() => {});
    };
    // Counts as hidden from the start, so a first state that is not visible reports neither shown
    // nor hidden.
    let applied: Pick<WindowState, 'visible'> & Partial<WindowState> = { visible: false };
    const blur = () => {
      // Hiding or releasing a window must not take the focus from another one, and doing both
      // reports blurred only once.
      if (focused !== reports) return;
      focused = undefined;
      setImmediate(reports.blurred);
    };
    return {
      nativeId: 0,
      apply(state) {
        const before = applied;
        applied = state;
        if (!isSameRectangle(state.bounds, before.bounds)) {
          setChromiumBounds(state.bounds);
          setImmediate(() => reports.placed(state.bounds));
        }
        if (state.visible === before.visible) return;
        // Comes before the report below, so that a focused window hears blurred first and hidden
        // second.
        if (!state.visible) blur();
        setImmediate(state.visible ? reports.shown : reports.hidden);
      },
      raise() {},
      holdPicture() {},
      releasePicture() {},
      expectPaint() {},
      focus() {
        if (focused === reports) return;
        if (focused) setImmediate(focused.blurred);
        focused = reports;
        setImmediate(reports.focused);
      },
      isCoveredAtCursor: () => false,
      startDrag() {},
      release: blur,
    };
  }

  return {
    scaleFactor: 1,
    headless: SIZE,
    displays: () => [display],
    primaryDisplay: () => display,
    onDisplays: () => () => {},
    cursor: () => ({ x: SIZE.width / 2, y: SIZE.height / 2 }),
    updateCursor: async () => {},
    watchProcess() {},
    expectWindow: () => ({ size: { width: 400, height: 300 }, nativeId: Promise.resolve(0) }),
    attach,
    disconnect() {},
  };
}
