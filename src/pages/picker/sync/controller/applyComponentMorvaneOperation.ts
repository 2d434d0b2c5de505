/*
 * Carries out one operation of the controller on the target that the adjustment session finds. A
 * release comes before movement, and the ball before the knob. The ball's movement is passed on to
 * the target, whereas a knob step changes the colour state here and then has it told. A step that
 * cannot change a plane or slider ends before the echo guard is raised.
 */
import { clamp } from '../../../../common/color/clamp';
import { adjustColorInfoSliderChannel } from '../../color/sliderChannelEdits';
import {
  hue,
  labLValue,
  updateHueFromKnob,
  updateLabLFromKnob,
} from '../../state/colors/activeColor';
import { activeColorWheelStyle, okModeEnabled } from '../../state/colors/colorModes';
import { ColorPickerMessageKey } from '../../state/messages/messageBus';
import type { MorvaneOperation } from '../../state/messages/morvaneOperation';
import { application } from '../../state/window/pickerSettings';
import { getControlledColorInfo, setControlledColorInfo } from '../colors/controlledColor';
import { notifyRestoredEditableTarget } from '../colors/editableTarget';
import type { ColorPickerInteractionTarget } from '../routing/interactionTarget';
import {
  type ComponentOperationContext,
  finishAdjustmentSession,
  getAdjustmentTarget,
  postMorvaneMessageToTarget,
  postSliderColorSelected,
} from './adjustmentSession';
import { dismissColorPickerGuide } from './dismissColorPickerGuide';
import { getNextKnobHue } from './getNextKnobHue';
import { acquireMorvaneKnobEchoGuard } from './knobEchoGuard';

/**
 * A turn of the knob, a movement of the ball or their release, for whatever lies under the pointer. False
 * when nothing is known to lie there.
 */
export function applyComponentMorvaneOperation(
  operation: MorvaneOperation,
  context: ComponentOperationContext,
): boolean {
  if (operation.up) {
    finishAdjustmentSession(context);
    return true;
  }
  const ballX = operation.ballX ?? 0;
  const ballY = operation.ballY ?? 0;
  const isBallMove = ballX !== 0 || ballY !== 0;
  // An operation without movement counts as handled and must return before the target is asked
  // for, which would open a session.
  if (!isBallMove && !operation.rotate) return true;
  const target = getAdjustmentTarget(context);
  if (!target) return false;

  if (isBallMove) {
    acquireMorvaneKnobEchoGuard();
    // Both axes are sent, with 0 for one that is missing: `ballX` 2 alone arrives as 2 and 0.
    postMorvaneMessageToTarget(context, target, ColorPickerMessageKey.Ball, { ballX, ballY });
  } else {
    turnKnob(target, operation.step ?? 1, operation.reverse ?? false, context);
  }
  return true;
}

function turnKnob(
  target: ColorPickerInteractionTarget,
  step: number,
  reverse: boolean,
  context: ComponentOperationContext,
): void {
  // Target kinds without a case change nothing, yet the operation still counts as handled.
  switch (target.kind) {
    case 'color-wheel': {
      beginStep(context);
      const direction = {
        application: application.peek(),
        layoutStyle: activeColorWheelStyle.peek(),
      };
      // One step forward from hue 10 gives 11, but 9 on the ring of "PS". The state has to be new
      // before the target is asked to report it.
      updateHueFromKnob(getNextKnobHue(hue.peek(), step, reverse, direction));
      postMorvaneMessageToTarget(context, target, ColorPickerMessageKey.ReportColorSelected);
      break;
    }
    case 'hidden-color-panel': {
      // Clamped before the comparison too, so a value outside 0 to 100 is not taken for a change.
      // From 98, five steps up end at 100; the next step up returns without a message.
      const lightness = clamp(labLValue.peek(), 0, 100);
      const next = clamp(lightness + (reverse ? -step : step), 0, 100);
      if (next === lightness) return;
      beginStep(context);
      updateLabLFromKnob(next);
      postMorvaneMessageToTarget(context, target, ColorPickerMessageKey.ReportColorSelected);
      break;
    }
    case 'color-value-slider': {
      const next = adjustColorInfoSliderChannel(
        getControlledColorInfo(),
        target.mode,
        target.channel,
        reverse ? -step : step,
        application.peek(),
        okModeEnabled.peek(),
      );
      // Without a new colour there must be no guard, no guide message and no `ColorSelected`, so
      // this comes before `beginStep`.
      if (!next) return;
      beginStep(context);
      notifyRestoredEditableTarget(context.postMessage);
      setControlledColorInfo(next);
      postSliderColorSelected(context, next, 'knob');
      break;
    }
  }
}

function beginStep({ postMessage }: ComponentOperationContext): void {
  // Up before the colour changes, so that an echo of this step already meets the guard.
  acquireMorvaneKnobEchoGuard();
  dismissColorPickerGuide(postMessage);
}
