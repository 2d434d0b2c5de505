import { effect, signal } from '@preact/signals-react';
import type { Rectangle } from '../../../../common/geometry';
import type { ColorPickPointerDevice } from '../../../../common/picker/windowRecords';
import { logger } from '../../../kit/logger';
import { INTERACTION_GRACE_MS } from '../../pointer/inputTimings';
import { shouldApplyMousePassThroughIgnoreState } from '../../pointer/passThrough';
import {
  isPenPointer,
  isPenPointerActive,
  notePenPointerActivity,
  PEN_ACTIVITY_NOTICE_MS,
} from '../../pointer/penPointer';
import { isPointerDragActive } from '../../pointer/pointerDragFlag';
import { isColorPickerInkPenMode } from '../../pointer/windowDrag';
import { swatchImageImportOpen } from '../../state/cards/libraryView';
import { colorPickerLocalDrag } from '../../state/colors/echoGuard';
import { colorPickerResizeSurfaceActive, windowMoving } from '../../state/window/windowState';
import { pickerWindow } from '../../sync/pickerWindow';
import { createChanges } from '../createChanges';
import { animationFrames } from '../frames';
import {
  collectSolidClientRects,
  isPointerOverSolidBounds,
  sameSolidClientRects,
} from './solidClientRects';

interface MousePassThroughOptions {
  /** The parts of the page that take the mouse. */
  readSolidElements: () => readonly (Element | null)[];
  platform: string;
  /** Before the window decides anew, since it may have been placed elsewhere. */
  onWindowDidShow: () => void;
}

/**
 * The window is larger than what it shows, and clicks beside that belong to the painting application. So
 * the window takes the mouse only while the cursor is over one of its solid parts, and the main process
 * hears where those are, to decide alike for what the page never sees.
 */
export function createMousePassThrough(options: MousePassThroughOptions) {
  /** The window takes the mouse. Only then can the user move it by a blank part. */
  const isSolid = signal(false);
  let solidRects: Rectangle[] = [];
  let reportedRects: Rectangle[] = [];
  let device: ColorPickPointerDevice | null = null;
  /** The layout is new and its parts have not been measured. */
  let isLayoutNew = false;
  let isPublishing = false;
  const cursorQueries = createChanges();
  let grace: ReturnType<typeof setTimeout> | undefined;

  function publishSolidRects(force = false): void {
    solidRects = collectSolidClientRects(options.readSolidElements());
    if (!force && sameSolidClientRects(solidRects, reportedRects)) return;
    reportedRects = solidRects;
    if (solidRects.length > 0) {
      pickerWindow().reportSolidClientRects(solidRects, window.innerHeight);
    }
  }

  async function publishOnceLaidOut(): Promise<void> {
    if (isPublishing) return;
    isPublishing = true;
    await animationFrames(2);
    isPublishing = false;
    isLayoutNew = false;
    publishSolidRects();
    // The panel may have grown under a cursor that rests.
    if (!isSolid.peek()) askWhereCursorIs();
  }

  /** Something is going on that needs the pointer wherever it is. */
  function isHeldSolid(): boolean {
    const nativeWindowDragActive = windowMoving.peek();
    const mayIgnore = shouldApplyMousePassThroughIgnoreState({
      ignore: true,
      nativeWindowDragActive,
    });
    return (
      !mayIgnore ||
      isPointerDragActive() ||
      colorPickerLocalDrag.peek() ||
      colorPickerResizeSurfaceActive.peek() ||
      isPenPointerActive() ||
      (device === 'pen' && isColorPickerInkPenMode(options.platform))
    );
  }

  function letThrough(): void {
    if (!isSolid.peek() || isHeldSolid()) return;
    isSolid.value = false;
    pickerWindow().setIgnoreMouseEvents(true, { forward: true });
  }

  function takeMouse(): void {
    if (isSolid.peek()) return;
    pickerWindow().setIgnoreMouseEvents(false);
    isSolid.value = true;
  }

  const isInside = (x: number, y: number) =>
    x >= 0 && y >= 0 && x <= window.innerWidth && y <= window.innerHeight;

  function decideAt(x: number, y: number): void {
    if (isLayoutNew) {
      takeMouse();
      return;
    }
    if (solidRects.length === 0) publishSolidRects();
    if (isInside(x, y) && isPointerOverSolidBounds({ x, y }, solidRects)) takeMouse();
    else letThrough();
  }

  /** The page sees the pointer itself: an answer that is still on its way is older. */
  function decideAtPointer({ clientX, clientY }: MouseEvent): void {
    cursorQueries.stop();
    decideAt(clientX, clientY);
  }

  async function decideAtCursor(): Promise<void> {
    const isNewest = cursorQueries.begin();
    const cursor = await pickerWindow().getCursorClientPoint();
    if (!isNewest()) return;
    if (!cursor) {
      letThrough();
      return;
    }
    if (!isInside(cursor.x, cursor.y)) device = null;
    else if (cursor.device !== 'unknown') device = cursor.device;
    publishSolidRects();
    decideAt(cursor.x, cursor.y);
  }
  const askWhereCursorIs = () => {
    decideAtCursor().catch(error => logger.warn('[color-pick] cursor unknown:', error));
  };

  function beginGrace(): void {
    takeMouse();
    clearTimeout(grace);
    grace = setTimeout(askWhereCursorIs, INTERACTION_GRACE_MS);
  }

  /** The main process lets the mouse through hidden windows. */
  function startOver(): void {
    isSolid.value = false;
    reportedRects = [];
    if (isPenPointerActive()) takeMouse();
    else beginGrace();
  }

  function follow(): () => void {
    const listeners = new AbortController();
    const { signal: stopped } = listeners;
    addEventListener('mousemove', decideAtPointer, { signal: stopped });
    addEventListener(
      'pointermove',
      event => {
        if (isPenPointer(event)) notePenPointerActivity();
        decideAtPointer(event);
      },
      { signal: stopped },
    );
    addEventListener(
      'resize',
      () => {
        // What was measured in the old size does not count any more.
        reportedRects = [];
        void publishOnceLaidOut();
      },
      { signal: stopped },
    );
    document.addEventListener(
      'visibilitychange',
      () => {
        if (document.hidden) {
          letThrough();
          reportedRects = [];
        } else {
          startOver();
          isLayoutNew = false;
          publishSolidRects(true);
        }
      },
      { signal: stopped },
    );
    const sizes = new ResizeObserver(publishOnceLaidOut);
    for (const element of options.readSolidElements()) if (element) sizes.observe(element);

    const stops = [
      pickerWindow().onMouseHoverChange(hovered => {
        cursorQueries.stop();
        if (hovered) {
          takeMouse();
          return;
        }
        letThrough();
        // The word may be older than the panel that has grown under the cursor.
        askWhereCursorIs();
      }),
      pickerWindow().onPenActivityChange(active => {
        if (!active) return;
        notePenPointerActivity(PEN_ACTIVITY_NOTICE_MS);
        takeMouse();
      }),
      pickerWindow().onWindowDidShow(() => {
        options.onWindowDidShow();
        startOver();
        isLayoutNew = true;
        void publishOnceLaidOut();
      }),
      effect(() => {
        if (windowMoving.value || colorPickerResizeSurfaceActive.value) takeMouse();
        else askWhereCursorIs();
      }),
    ];
    startOver();
    return () => {
      listeners.abort();
      sizes.disconnect();
      clearTimeout(grace);
      cursorQueries.stop();
      for (const stop of stops) stop();
    };
  }

  /** The panel that takes a picture apart wants the pointer everywhere in the window. */
  function start(): () => void {
    let stop: (() => void) | undefined;
    const end = swatchImageImportOpen.subscribe(isOpen => {
      stop?.();
      stop = isOpen ? undefined : follow();
      if (!isOpen) return;
      isSolid.value = true;
      pickerWindow().setIgnoreMouseEvents(false);
    });
    return () => {
      end();
      stop?.();
    };
  }

  return { isSolid, start, publishSolidClientRects: () => publishSolidRects(true) };
}
