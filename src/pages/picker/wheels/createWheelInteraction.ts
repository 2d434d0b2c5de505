import type { ReadonlySignal, Signal } from '@preact/signals-react';
import type { ColorInfo } from '../../../common/color/colorInfo';
import {
  buildColorInfoFromHslUi,
  buildColorInfoFromHsvUi,
  buildColorInfoFromVhsvUi,
} from '../../../common/color/colorInfoBuilders';
import { sourceFromProtocol } from '../../../common/color/protocolColor';
import type { Point } from '../../../common/geometry';
import { colorInfoSchema } from '../../../common/protocol/colorInfoSchema';
import {
  getCenterIndicatorPosition,
  getClampedCenterPoint,
} from '../../../common/wheels/centerArea';
import { checkClickArea } from '../../../common/wheels/clickArea';
import {
  getHueBarIndicatorRect,
  getHueFromBarPoint,
  isPointInHueBarHitArea,
  type MeasuredRect,
} from '../../../common/wheels/hueBar';
import { getHueFromPoint } from '../../../common/wheels/hueRing';
import { logger } from '../../kit/logger';
import { currentColor, hue, updateHue } from '../state/colors/activeColor';
import { colorPickerLocalDrag, setColorPickerPointerDrag } from '../state/colors/echoGuard';
import { getHueIndicatorDimensions } from '../state/looks/sectionSizes';
import {
  type ColorPickerMessage,
  type ColorPickerMessageListener,
  ColorPickerMessageKey as Key,
} from '../state/messages/messageBus';
import { colorPickConfigColor } from '../state/window/pickerSettings';
import { createColorSelectedSender } from '../sync/colors/colorSelectedSender';
import { syncLegacyColorSnapshot } from '../sync/colors/syncLegacyColorSnapshot';
import { dismissColorPickerGuide } from '../sync/controller/dismissColorPickerGuide';
import { createBallMoveHandler } from '../sync/routing/createBallMoveHandler';
import { isMouseMessage } from '../sync/routing/interactionTarget';
import { centerCoordinates } from './centerCoordinates';
import {
  type ColorWheelLook,
  getLookGeometry,
  isPSHueRing,
  isWheelHovered,
} from './colorWheelLook';
import { createFrameMoveScheduler } from './createFrameMoveScheduler';
import type { PreviewRingHandle } from './PreviewRing';
import { applyCenterBallMove, applyCenterDrag } from './wheelEdits';

/**
 * Changes the colour as the user's hand on the wheel, the controller and the device service say. They
 * all speak through messages, which the router hands to the wheel under the pointer.
 */
export function createWheelInteraction({
  look,
  isPreviewShown,
  getCanvas,
  getHueBar,
  getPreviewRing,
  post,
}: {
  look: ReadonlySignal<ColorWheelLook>;
  isPreviewShown: Signal<boolean>;
  getCanvas: () => Element | null;
  getHueBar: () => Element | null;
  getPreviewRing: () => PreviewRingHandle | null;
  post: ColorPickerMessageListener;
}) {
  let dragging: 'hue' | 'center' | null = null;

  const getGeometry = () => getLookGeometry(look.peek());

  function getCanvasOffset(): { left: number; top: number } {
    const { left, top } = getCanvas()?.getBoundingClientRect() ?? { left: 0, top: 0 };
    return { left, top };
  }

  /** On the canvas; missing beside a hue ring. */
  function getHueBarRect(): MeasuredRect | undefined {
    const rect = getHueBar()?.getBoundingClientRect();
    if (!rect) return undefined;
    const { left, top } = getCanvasOffset();
    const { width, height } = rect;
    return { left: rect.left - left, top: rect.top - top, width, height };
  }

  const getIndicatorPosition = () =>
    getCenterIndicatorPosition(look.peek().mode, getGeometry(), centerCoordinates.peek());

  const report = createColorSelectedSender({
    post,
    getColor: () => currentColor.peek(),
    getIndicatorPosition,
    getCanvasOffset,
    getOriginalValue: () => getWheelColorInfo(look.peek()),
  });

  function showPreviewRing({ x, y }: Point, visible: boolean): void {
    const { left, top } = getCanvasOffset();
    getPreviewRing()?.setPosition(left + x, top + y, visible);
    isPreviewShown.value = visible;
  }

  function getHueAt(point: Point): number | undefined {
    if (look.peek().wheelStyle === 'ring') {
      return getHueFromPoint(point, getGeometry(), isPSHueRing.peek());
    }
    const bar = getHueBarRect();
    return bar && getHueFromBarPoint(point, bar);
  }

  function dragHue(point: Point): void {
    const next = getHueAt(point);
    if (next !== undefined) updateHue(next);
    report('down', { isDraggingHue: true, isDraggingCenter: false, isKnobAdjust: false });
  }

  function dragCenter(point: Point, mouseOption: 'down' | 'move'): void {
    const { mode } = look.peek();
    const geometry = getGeometry();
    applyCenterDrag(point, geometry, mode);
    showPreviewRing(getClampedCenterPoint(point, geometry, mode), true);
    report(mouseOption, { isDraggingHue: false, isDraggingCenter: true, isKnobAdjust: false });
  }

  const moves = createFrameMoveScheduler((point: Point) => {
    if (dragging === 'hue') dragHue(point);
    else if (dragging === 'center') dragCenter(point, 'move');
  });

  function isOnHueBar(point: Point): boolean {
    const bar = getHueBarRect();
    if (!bar) return false;
    const [width, height] = getHueIndicatorDimensions(
      look.peek().size,
      isWheelHovered(look.peek()),
    );
    return isPointInHueBarHitArea(
      point,
      bar,
      getHueBarIndicatorRect(bar, hue.peek(), width, height),
    );
  }

  function press(point: Point): void {
    const area = checkClickArea(point, getGeometry(), look.peek().mode, getIndicatorPosition());
    if (area === 'centerArea') dragging = 'center';
    else if (area === 'hueRing' || isOnHueBar(point)) dragging = 'hue';
    else return;

    dismissColorPickerGuide(post);
    setColorPickerPointerDrag(true);
    if (dragging === 'hue') dragHue(point);
    else dragCenter(point, 'down');
  }

  function release(): void {
    moves.flushPending();
    if (dragging) {
      rememberColorBeforeEdit();
      report('up', {
        isDraggingHue: dragging === 'hue',
        isDraggingCenter: dragging === 'center',
        isKnobAdjust: false,
      });
    }
    if (dragging === 'center') showPreviewRing(getIndicatorPosition(), false);
    dragging = null;
    setColorPickerPointerDrag(false);
  }

  /** The preview ring shows the colour from before a drag, whatever the controller does during it. */
  function rememberColorBeforeControllerEdit(): void {
    if (dragging !== 'center') rememberColorBeforeEdit();
  }

  /** A colour that says nothing of its place in the centre comes with the place. */
  function takeColor(message: ColorPickerMessage): void {
    if (colorPickerLocalDrag.peek()) return;
    syncLegacyColorSnapshot(message);
    const { x, y, colorInfo } = message.payload;
    if (typeof x !== 'number' || typeof y !== 'number') return;
    const info = colorInfoSchema.safeParse(colorInfo).data;
    if (info && sourceFromProtocol(info)) return;
    const { mode } = look.peek();
    const geometry = getGeometry();
    if (checkClickArea({ x, y }, geometry, mode, getIndicatorPosition())) {
      applyCenterDrag({ x, y }, geometry, mode);
    }
  }

  function handleMouse({ payload: { key, x, y } }: ColorPickerMessage): void {
    const { left, top } = getCanvasOffset();
    const point = { x: Number(x) - left, y: Number(y) - top };
    if (key === Key.MouseDown) press(point);
    else if (key === Key.MouseMove && dragging) moves.schedule(point);
    else if (key === Key.MouseUp) release();
  }

  const handleBall = createBallMoveHandler((dx, dy) => {
    applyCenterBallMove(dx, dy, look.peek().mode);
    report('knob', { isDraggingHue: false, isDraggingCenter: true, isKnobAdjust: true });
  });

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
          rememberColorBeforeControllerEdit();
          report('knob', { isDraggingHue: true, isDraggingCenter: false, isKnobAdjust: true });
          break;
        case Key.AdjustmentEnd:
          rememberColorBeforeControllerEdit();
          report('up', { isDraggingHue: false, isDraggingCenter: false, isKnobAdjust: true });
          break;
        case Key.ColorPick:
          try {
            takeColor(message);
          } catch (error) {
            logger.error('[color-pick] ColorWheel ColorPick handler failed:', error);
          }
          break;
      }
    },
    /** The wheel may be gone before the button that drags on it is up. */
    dispose(): void {
      moves.clear();
      if (dragging) setColorPickerPointerDrag(false);
    },
  };
}

function rememberColorBeforeEdit(): void {
  colorPickConfigColor.value = currentColor.peek();
}

/** The colour in the space that the wheel shows, so that its numbers are kept. */
function getWheelColorInfo({ mode }: ColorWheelLook): ColorInfo {
  const color = centerCoordinates.peek();
  const h = hue.peek();
  if (mode === 'hsl') return buildColorInfoFromHslUi(h, color.saturation, color.lightness);
  return mode === 'vhsv'
    ? buildColorInfoFromVhsvUi(h, color.vhsvSaturation, color.vhsvValue)
    : buildColorInfoFromHsvUi(h, color.hsvSaturation, color.hsvValue);
}
