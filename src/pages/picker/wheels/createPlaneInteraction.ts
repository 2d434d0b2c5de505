import type { Signal } from '@preact/signals-react';
import { dequal } from 'dequal';
import type { ColorInfo } from '../../../common/color/colorInfo';
import type { Point } from '../../../common/geometry';
import { colorInfoSchema } from '../../../common/protocol/colorInfoSchema';
import { logger } from '../../kit/logger';
import { sourceFromProtocol } from '../color/protocolColor';
import { isLiftSlip } from '../pointer/liftSlip';
import { currentColor } from '../state/colors/activeColor';
import { getEditedColor } from '../state/colors/colorState';
import { colorPickerLocalDrag, setColorPickerPointerDrag } from '../state/colors/echoGuard';
import {
  type ColorPickerMessage,
  type ColorPickerMessageListener,
  ColorPickerMessageKey as Key,
} from '../state/messages/messageBus';
import { colorPickConfigColor } from '../state/window/pickerSettings';
import { createColorSelectedSender } from '../sync/colors/colorSelectedSender';
import type { ColorSelectedMouseOption } from '../sync/colors/postColorSelected';
import { syncLegacyColorSnapshot } from '../sync/colors/syncLegacyColorSnapshot';
import { createBallMoveHandler } from '../sync/routing/createBallMoveHandler';
import { isMouseMessage } from '../sync/routing/interactionTarget';
import { createFrameMoveScheduler } from './createFrameMoveScheduler';
import type { PreviewRingHandle } from './PreviewRing';

/** Of a wheel. The Lab plane's lightness counts as its hue, and the plane itself as the centre. */
type PlanePart = 'hue' | 'center';

/** What the page shows of a wheel or the Lab plane. */
export interface PlaneView {
  getCanvas: () => Element | null;
  getPreviewRing: () => PreviewRingHandle | null;
  isPreviewShown: Signal<boolean>;
  post: ColorPickerMessageListener;
}

/** How a wheel or the Lab plane turns points on its canvas into colours. */
interface PlaneRules {
  /** Where the centre shows the colour under edit. */
  getIndicatorPosition: () => Point;
  /** The colour under edit, in the space that is edited. */
  getColorInfo: () => ColorInfo;
  /** What a press takes hold of. */
  findPart: (point: Point) => PlanePart | undefined;
  /** The nearest point of the centre. */
  clampToCenter: (point: Point) => Point;
  pickHue: (point: Point) => void;
  pickCenter: (point: Point) => void;
  /** Upwards is positive. */
  moveCenter: (dx: number, dy: number) => void;
  /** A colour came with its place; the place may lie anywhere. */
  takePlace: (point: Point) => void;
  dismissGuide: () => void;
  /** How the press or a move of a drag is reported. */
  getDragOption: (part: PlanePart, isPress: boolean) => ColorSelectedMouseOption;
  /** Otherwise each move counts at once. */
  movesOncePerFrame?: boolean;
}

/**
 * Changes the colour as the user's hand, the controller and the device service say. They all speak
 * through messages, which the router hands to the wheel or Lab plane under the pointer.
 */
export function createPlaneInteraction(
  { getCanvas, getPreviewRing, isPreviewShown, post }: PlaneView,
  rules: PlaneRules,
) {
  let dragging: PlanePart | undefined;
  /** Where the drag has chosen its last colour. */
  let chosenAt: Point = { x: 0, y: 0 };

  let canvasOffset: { left: number; top: number } | undefined;

  /** Read once for all turns of the controller that are taken together. */
  function getCanvasOffset(): { left: number; top: number } {
    if (!canvasOffset) {
      const { left, top } = getCanvas()?.getBoundingClientRect() ?? { left: 0, top: 0 };
      canvasOffset = { left, top };
      queueMicrotask(() => {
        canvasOffset = undefined;
      });
    }
    return canvasOffset;
  }

  const sendColorSelected = createColorSelectedSender({
    post,
    getColor: () => currentColor.peek(),
    getIndicatorPosition: rules.getIndicatorPosition,
    getCanvasOffset,
    getOriginalValue: rules.getColorInfo,
  });

  function report(
    mouseOption: ColorSelectedMouseOption,
    changed: PlanePart | undefined,
    isKnobAdjust = false,
  ): void {
    sendColorSelected(mouseOption, {
      isDraggingHue: changed === 'hue',
      isDraggingCenter: changed === 'center',
      isKnobAdjust,
    });
  }

  function showPreviewRing({ x, y }: Point, visible: boolean): void {
    const { left, top } = getCanvasOffset();
    getPreviewRing()?.setPosition(left + x, top + y, visible);
    isPreviewShown.value = visible;
  }

  function drag(part: PlanePart, point: Point, isPress: boolean): void {
    if (!isPress && isLiftSlip(chosenAt, point)) return;
    chosenAt = point;
    const before = getEditedColor();
    if (part === 'hue') {
      rules.pickHue(point);
    } else {
      rules.pickCenter(point);
      showPreviewRing(rules.clampToCenter(point), true);
    }
    // What changes no colour chooses none.
    if (isPress || !dequal(getEditedColor(), before))
      report(rules.getDragOption(part, isPress), part);
  }

  const moves = createFrameMoveScheduler((point: Point) => {
    if (dragging) drag(dragging, point, false);
  });

  function press(point: Point): void {
    const part = rules.findPart(point);
    if (!part) return;
    dragging = part;
    colorPickConfigColor.value = currentColor.peek();
    rules.dismissGuide();
    setColorPickerPointerDrag(true);
    drag(part, point, true);
  }

  function move(point: Point): void {
    if (!dragging) return;
    if (rules.movesOncePerFrame) moves.schedule(point);
    else drag(dragging, point, false);
  }

  function release(): void {
    moves.flushPending();
    if (dragging) report('up', dragging);
    if (dragging === 'center') showPreviewRing(rules.getIndicatorPosition(), false);
    dragging = undefined;
    setColorPickerPointerDrag(false);
  }

  function handleMouse({ payload: { key, x, y } }: ColorPickerMessage): void {
    const { left, top } = getCanvasOffset();
    const point = { x: Number(x) - left, y: Number(y) - top };
    if (key === Key.MouseDown) press(point);
    else if (key === Key.MouseMove) move(point);
    else release();
  }

  const handleBall = createBallMoveHandler((dx, dy) => {
    rules.moveCenter(dx, dy);
    report('knob', 'center', true);
  });

  function takeColor(message: ColorPickerMessage): void {
    if (colorPickerLocalDrag.peek()) return;
    syncLegacyColorSnapshot(message);
    const { x, y, colorInfo } = message.payload;
    if (typeof x !== 'number' || typeof y !== 'number') return;
    // Only a colour that says nothing of its place takes it from the point.
    const info = colorInfoSchema.safeParse(colorInfo).data;
    if (!info || !sourceFromProtocol(info)) rules.takePlace({ x, y });
  }

  return {
    handleMessage(message: ColorPickerMessage): void {
      if (isMouseMessage(message)) {
        handleMouse(message);
        return;
      }
      switch (message.payload.key) {
        case Key.Ball:
          handleBall(message);
          break;
        case Key.ReportColorSelected:
          // The knob has turned the hue already.
          report('knob', 'hue', true);
          break;
        case Key.AdjustmentEnd:
          report('up', undefined, true);
          break;
        case Key.ColorPick:
          try {
            takeColor(message);
          } catch (error) {
            logger.error('[color-pick] a wheel or Lab plane could not take a colour:', error);
          }
          break;
      }
    },
    /** The canvas may be gone before the button that drags on it is up. */
    dispose(): void {
      moves.clear();
      if (dragging) setColorPickerPointerDrag(false);
    },
  };
}
