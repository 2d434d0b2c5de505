import type { ReadonlySignal, Signal } from '@preact/signals-react';
import { clamp } from '../../../../common/color/clamp';
import { sourceFromProtocol } from '../../../../common/color/protocolColor';
import type { Point } from '../../../../common/geometry';
import {
  clampToMainCanvas,
  getLabABFromPoint,
  getLabAxisValueFromPointX,
  getLabMouseArea,
  getSelectionCirclePosition,
  isPointInLabMainCanvas,
  type LabPanelGeometry,
} from '../../../../common/lab/labPanel';
import { colorInfoSchema } from '../../../../common/protocol/colorInfoSchema';
import { logger } from '../../../kit/logger';
import { currentColor } from '../../state/colors/activeColor';
import { colorPickerLocalDrag, setColorPickerPointerDrag } from '../../state/colors/echoGuard';
import {
  type ColorPickerMessage,
  type ColorPickerMessageListener,
  ColorPickerMessageKey as Key,
} from '../../state/messages/messageBus';
import { colorPickConfigColor } from '../../state/window/pickerSettings';
import { createColorSelectedSender } from '../../sync/colors/colorSelectedSender';
import { getControlledColorInfo } from '../../sync/colors/controlledColor';
import { syncLegacyColorSnapshot } from '../../sync/colors/syncLegacyColorSnapshot';
import { createBallMoveHandler } from '../../sync/routing/createBallMoveHandler';
import { isMouseMessage } from '../../sync/routing/interactionTarget';
import type { PreviewRingHandle } from '../PreviewRing';
import { chooseLabCoordinates, labCoordinates, labRange } from './labCoordinates';

/** In the units of either space, for each unit of the ball. */
const LAB_BALL_SENSITIVITY = 0.125;

/** Changes the colour as the user's hand on the plane, the controller and the device service say. */
export function createLabInteraction({
  geometry,
  isPreviewShown,
  getPlane,
  getPreviewRing,
  post,
}: {
  geometry: ReadonlySignal<LabPanelGeometry>;
  isPreviewShown: Signal<boolean>;
  getPlane: () => Element | null;
  getPreviewRing: () => PreviewRingHandle | null;
  post: ColorPickerMessageListener;
}) {
  let dragging: 'axis' | 'plane' | null = null;

  function getPlaneOffset(): { left: number; top: number } {
    const { left, top } = getPlane()?.getBoundingClientRect() ?? { left: 0, top: 0 };
    return { left, top };
  }

  const getIndicatorPosition = () =>
    getSelectionCirclePosition(labCoordinates.peek(), labRange.peek(), geometry.peek());

  const sendColorSelected = createColorSelectedSender({
    post,
    getColor: () => currentColor.peek(),
    getIndicatorPosition,
    getCanvasOffset: getPlaneOffset,
    getOriginalValue: getControlledColorInfo,
  });

  /** The axis stands for what the hue is on a wheel. */
  function report(
    mouseOption: Parameters<typeof sendColorSelected>[0],
    changed: 'axis' | 'plane' | null,
    isKnobAdjust = false,
  ): void {
    sendColorSelected(mouseOption, {
      isDraggingHue: changed === 'axis',
      isDraggingCenter: changed === 'plane',
      isKnobAdjust,
    });
  }

  function showPreviewRing({ x, y }: Point, visible: boolean): void {
    const { left, top } = getPlaneOffset();
    getPreviewRing()?.setPosition(left + x, top + y, visible);
    isPreviewShown.value = visible;
  }

  function drag(point: Point): void {
    if (dragging === 'axis') {
      chooseLabCoordinates({
        L: getLabAxisValueFromPointX(point.x, labRange.peek(), geometry.peek()),
      });
    } else {
      chooseLabCoordinates(getLabABFromPoint(point, labRange.peek(), geometry.peek()));
      showPreviewRing(clampToMainCanvas(point, geometry.peek()), true);
    }
  }

  function press(point: Point): void {
    const area = getLabMouseArea(point, geometry.peek(), getIndicatorPosition());
    if (area === 'none') return;
    dragging = area === 'lAxis' ? 'axis' : 'plane';
    setColorPickerPointerDrag(true);
    const payload = { key: Key.GuidanceConfirm, guideType: 'lab' };
    post({ type: 'sync', sender: 'web', payload });
    drag(point);
    report(dragging === 'axis' ? 'down' : 'move', dragging);
  }

  function release(): void {
    if (dragging) {
      rememberColorBeforeEdit();
      report('up', dragging);
    }
    if (dragging === 'plane') showPreviewRing(getIndicatorPosition(), false);
    dragging = null;
    setColorPickerPointerDrag(false);
  }

  function handleMouse({ payload: { key, x, y } }: ColorPickerMessage): void {
    const { left, top } = getPlaneOffset();
    const point = { x: Number(x) - left, y: Number(y) - top };
    if (key === Key.MouseDown) press(point);
    else if (key === Key.MouseUp) release();
    else if (dragging) {
      drag(point);
      report('move', dragging);
    }
  }

  const handleBall = createBallMoveHandler((dx, dy) => {
    const { a, b } = labCoordinates.peek();
    const { aMin, aMax, bMin, bMax } = labRange.peek();
    chooseLabCoordinates({
      a: clamp(a + dx * LAB_BALL_SENSITIVITY, aMin, aMax),
      b: clamp(b + dy * LAB_BALL_SENSITIVITY, bMin, bMax),
    });
    report('knob', 'plane', true);
  });

  /** The preview ring shows the colour from before a drag, whatever the controller does during it. */
  function rememberColorBeforeControllerEdit(): void {
    if (dragging !== 'plane') rememberColorBeforeEdit();
  }

  /** A colour that says nothing of its place on the plane comes with the place. */
  function takeColor(message: ColorPickerMessage): void {
    if (colorPickerLocalDrag.peek()) return;
    syncLegacyColorSnapshot(message);
    const { x, y, colorInfo } = message.payload;
    if (typeof x !== 'number' || typeof y !== 'number' || (x === 0 && y === 0)) return;
    const info = colorInfoSchema.safeParse(colorInfo).data;
    if ((info && sourceFromProtocol(info)) || !isPointInLabMainCanvas({ x, y }, geometry.peek()))
      return;
    chooseLabCoordinates(getLabABFromPoint({ x, y }, labRange.peek(), geometry.peek()));
  }

  function handleMessage(message: ColorPickerMessage): void {
    if (isMouseMessage(message)) {
      handleMouse(message);
      return;
    }
    switch (message.payload.key) {
      case Key.Ball:
        handleBall(message);
        break;
      case Key.ReportColorSelected:
        // The knob has changed the lightness already.
        rememberColorBeforeControllerEdit();
        report('knob', 'axis', true);
        break;
      case Key.AdjustmentEnd:
        rememberColorBeforeControllerEdit();
        report('up', null, true);
        break;
      case Key.ColorPick:
        try {
          takeColor(message);
        } catch (error) {
          logger.error('[color-pick] the Lab plane could not take a colour:', error);
        }
        break;
    }
  }

  return {
    handleMessage,
    /** The panel may be gone before the button that drags on it is up. */
    dispose(): void {
      if (dragging) setColorPickerPointerDrag(false);
    },
  };
}

function rememberColorBeforeEdit(): void {
  colorPickConfigColor.value = currentColor.peek();
}
