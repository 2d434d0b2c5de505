/*
 * Follows one adjustment with the controller from its first step to its release. The route through
 * the interaction port decides which target is adjusted, and the shared `active` flag tells a
 * first step from a later one. Messages leave by two ways: those for a target are dispatched
 * through the port, while slider colours go to `postMessage` directly.
 */
import type { ProtocolColorInfo } from '../../../../common/color/colorInfo';
import { isHostAhead } from '../../state/colors/echoGuard';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import {
  ColorPickerMessageKey,
  type ColorPickerMessageListener,
} from '../../state/messages/messageBus';
import { MORVANE_SOURCE } from '../../state/messages/morvaneOperation';
import { getControlledColorInfo } from '../colors/controlledColor';
import { type ColorSelectedMouseOption, postColorSelected } from '../colors/postColorSelected';
import type {
  ColorPickerInteractionPort,
  TargetRouteResult,
} from '../routing/createColorPickerMorvaneTargetRouter';
import type { ColorPickerInteractionTarget } from '../routing/interactionTarget';
import { releaseMorvaneKnobEchoGuard } from './knobEchoGuard';

/** What the home view hands along with each operation of the controller. */
export interface ComponentOperationContext {
  interactionPort: ColorPickerInteractionPort;
  layoutMode: ColorPickerLayoutMode;
  /** One record for the page: the knob or ball is in use. */
  adjustmentSession: { active: boolean };
  postMessage: ColorPickerMessageListener;
}

/** Begins the adjustment or goes on with it; null when there is nothing to adjust. */
export function getAdjustmentTarget({
  interactionPort,
  layoutMode,
  adjustmentSession,
}: ComponentOperationContext): ColorPickerInteractionTarget | null {
  // The session opens only once a target is found. A turn over nothing leaves the flag as it was,
  // so the next turn is again routed as `adjust-start`.
  const kind = adjustmentSession.active ? 'adjust' : 'adjust-start';
  const target = getAdjustedTarget(interactionPort.route({ kind }, layoutMode));
  if (target) adjustmentSession.active = true;
  return target;
}

/** The controller was released: what it adjusted last tells the final colour. */
export function finishAdjustmentSession(context: ComponentOperationContext): void {
  const { interactionPort, layoutMode, adjustmentSession } = context;
  // Remembered before it is cleared. The end is routed even if no adjustment had begun, but then
  // nothing is told about a colour.
  const wasActive = adjustmentSession.active;
  adjustmentSession.active = false;
  const target = getAdjustedTarget(interactionPort.route({ kind: 'adjust-end' }, layoutMode));
  if (wasActive && target) {
    if (target.kind === 'color-value-slider') {
      // A slider has its colour read from the controlled slot and told with `up`. If the host is
      // ahead, nothing is told, since its colour is the one to count.
      if (!isHostAhead()) postSliderColorSelected(context, getControlledColorInfo(), 'up');
    } else {
      postMorvaneMessageToTarget(context, target, ColorPickerMessageKey.AdjustmentEnd);
    }
  }
  // Runs on each release, also without a target, so the guard does not have to wait for its idle
  // time.
  releaseMorvaneKnobEchoGuard();
}

export function postMorvaneMessageToTarget(
  { interactionPort, layoutMode }: ComponentOperationContext,
  target: ColorPickerInteractionTarget,
  key: string,
  fields: Record<string, unknown> = {},
): void {
  // `fields` is spread last, so an entry named `key` or `target` would replace the one given here.
  interactionPort.dispatchMessage(
    {
      type: 'operate',
      sender: 'console',
      payload: { source: MORVANE_SOURCE, key, target, ...fields },
    },
    layoutMode,
  );
}

export function postSliderColorSelected(
  { postMessage }: ComponentOperationContext,
  originalValue: ProtocolColorInfo,
  mouseOption: ColorSelectedMouseOption,
): void {
  // The flags are the same for each channel: even a step on a hue row is not told as a drag of the
  // hue.
  postColorSelected(postMessage, {
    originalValue,
    mouseOption,
    isDraggingHue: false,
    isDraggingCenter: true,
    isKnobAdjust: true,
  });
}

function getAdjustedTarget(route: TargetRouteResult | null): ColorPickerInteractionTarget | null {
  // A missing route and a route of another kind both count as nothing to adjust.
  return route?.kind === 'adjust-component' ? route.target : null;
}
