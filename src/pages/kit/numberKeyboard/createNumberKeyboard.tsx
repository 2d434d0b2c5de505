import { computed, effect, type ReadonlySignal, signal } from '@preact/signals-react';
import type { ColorPickTheme } from '../../../common/picker/theme';
import type { PortalPositionOptions } from '../../../common/portalRecords';
import { logger } from '../logger';
import { portalWindowSignal } from '../portal/portalWindowSignal';
import { ensurePortalWindow, preparePortalWindow } from '../portal/portalWindowTable';
import { readAvailableScreen } from '../readAvailableScreen';
import { NumberKeyboardPanel } from './NumberKeyboardPanel';
import {
  getNumberKeyboardKeyFromKeyboardEvent,
  isNumberKeyboardCloseKey,
} from './numberKeyboardKeys';
import {
  getNumberKeyboardPortalPosition,
  NUMBER_KEYBOARD_HEIGHT,
  NUMBER_KEYBOARD_WIDTH,
  type NumberKeyboardPanelLayout,
  type VisibleAreaInsets,
} from './numberKeyboardPosition';

export interface NumberKeyboardRequest {
  /** The field that the keyboard serves. */
  anchor: HTMLElement;
  /** Gets every key, that for closing included. */
  onKeyPress: (value: string) => void;
  theme?: ColorPickTheme;
  /** Lets the keyboard match the page that it serves. */
  background?: string;
  disabledKeys?: readonly string[];
  /** The keyboard was taken away: by a press elsewhere, a failure or another part of the page. */
  onDismiss?: () => void;
  /** Another field has taken the keyboard, or its window went away by itself. */
  onClose?: () => void;
  /** Whether a press on this part of the page closes the keyboard. Default: always. */
  shouldDismissOnPointerDown?: (target: EventTarget) => boolean;
  panelLayout?: NumberKeyboardPanelLayout;
  /** What does not count as page when the keyboard looks for its place. */
  visibleAreaInsets?: Partial<VisibleAreaInsets>;
}

export interface NumberKeyboard {
  isNumberKeyboardOpen: ReadonlySignal<boolean>;
  showNumberKeyboard(request: NumberKeyboardRequest): void;
  /** Only if it serves that field. */
  hideNumberKeyboard(anchor: HTMLElement): void;
  dismissNumberKeyboard(reason: string): void;
  /**
   * For what comes by way of the main process. On a busy machine the user's presses overtake it: before
   * the keyboard shows, it tells of something older than the press on the field.
   */
  dismissShownNumberKeyboard(reason: string): void;
}

/** The field's owner knows already. */
const HANDLED = 'handled';

/**
 * The keyboard of one page: a window beside the page that never takes the focus, so the field keeps it.
 * `start` opens the window, still hidden, and answers how to take it away.
 */
export function createNumberKeyboard(windowKey: string): NumberKeyboard & { start(): () => void } {
  const windowOptions = { windowKey, transparent: true, hasShadow: false, focusable: false };
  const current = signal<NumberKeyboardRequest | undefined>(undefined);

  async function serve(request: NumberKeyboardRequest): Promise<void> {
    const isCurrent = () => current.peek() === request;
    try {
      const opened = await ensurePortalWindow(windowOptions);
      if (!isCurrent()) return;
      if (!opened || !request.anchor.isConnected) return close('unavailable');
      await portalWindowSignal.peek()?.showPortalWindow(windowKey, {
        width: NUMBER_KEYBOARD_WIDTH,
        height: NUMBER_KEYBOARD_HEIGHT,
        position: findPosition(request),
        focusable: false,
        alwaysOnTop: true,
        alwaysOnTopLevel: 'floating',
        alwaysOnTopRelativeLevel: 2,
        hideOnParentMove: true,
        showOverlay: false,
        hideLayout: true,
        enableReopen: true,
        content: (
          <NumberKeyboardPanel
            theme={request.theme}
            background={request.background}
            disabledKeys={request.disabledKeys}
            onKeyPress={press}
          />
        ),
      });
      if (!isCurrent()) return;
      current.value = undefined;
      request.onClose?.();
    } catch (error) {
      if (!isCurrent()) return;
      logger.error('[number-keyboard] 数字键盘窗口打开失败', error);
      close('portal-dismissed');
    }
  }

  function close(reason: string): void {
    const request = current.peek();
    if (!request) return;
    current.value = undefined;
    hideWindow();
    if (reason !== HANDLED) request.onDismiss?.();
  }
  function hideWindow(): void {
    portalWindowSignal.peek()?.hidePortalWindow(windowKey, { deferDuringParentMove: false });
  }

  function press(value: string): void {
    const request = current.peek();
    if (!request || request.disabledKeys?.includes(value)) return;
    request.onKeyPress(value);
    if (isNumberKeyboardCloseKey(value) && current.peek() === request) close(HANDLED);
  }

  function onPointerDown({ target }: PointerEvent): void {
    const request = current.peek();
    if (!request || !target || request.anchor.contains(target as Node)) return;
    if (request.shouldDismissOnPointerDown?.(target) ?? true) close('outside-press');
  }
  function onKeyDown(event: KeyboardEvent): void {
    const value = current.peek() && getNumberKeyboardKeyFromKeyboardEvent(event);
    if (!value) return;
    event.preventDefault();
    event.stopPropagation();
    press(value);
  }

  function listenIn(view: Window): () => void {
    view.addEventListener('pointerdown', onPointerDown, true);
    view.addEventListener('keydown', onKeyDown, true);
    return () => {
      view.removeEventListener('pointerdown', onPointerDown, true);
      view.removeEventListener('keydown', onKeyDown, true);
    };
  }

  return {
    isNumberKeyboardOpen: computed(() => current.value !== undefined),
    showNumberKeyboard(request) {
      const previous = current.peek();
      const next = { ...request };
      current.value = next;
      if (previous && previous.anchor !== next.anchor) previous.onClose?.();
      void serve(next);
    },
    hideNumberKeyboard(anchor) {
      if (current.peek()?.anchor === anchor) close(HANDLED);
    },
    dismissNumberKeyboard: close,
    dismissShownNumberKeyboard(reason) {
      if (portalWindowSignal.peek()?.isOpenMap.peek()[windowKey]) close(reason);
    },

    start() {
      const stopPreparing = preparePortalWindow(windowOptions);
      const stopListening = listenIn(window);
      const stopListeningToField = effect(() => {
        const view = current.value && viewOf(current.value.anchor);
        return view && view !== window ? listenIn(view) : undefined;
      });
      return () => {
        stopPreparing();
        stopListening();
        current.value = undefined;
        stopListeningToField();
        hideWindow();
      };
    },
  };
}

/** The field may stand in a dialog, which has a window of its own. */
function viewOf(anchor: HTMLElement): Window {
  return anchor.ownerDocument.defaultView ?? window;
}

function findPosition({
  anchor,
  panelLayout = 'left-first',
  visibleAreaInsets,
}: NumberKeyboardRequest): PortalPositionOptions {
  const view = viewOf(anchor);
  const position = getNumberKeyboardPortalPosition({
    anchorRect: anchor.getBoundingClientRect(),
    availableScreen: readAvailableScreen(),
    panelLayout,
    parentScreenPosition: { x: view.screenX, y: view.screenY },
    viewport: { width: view.innerWidth, height: view.innerHeight },
    visibleAreaInsets,
  });
  const rect = position.anchorClientRect;
  if (!rect) return position;
  // Portal windows are placed by the page that opens them.
  const left = rect.left + view.screenX - screenX;
  const top = rect.top + view.screenY - screenY;
  return { ...position, anchorClientRect: { ...rect, left, top } };
}
