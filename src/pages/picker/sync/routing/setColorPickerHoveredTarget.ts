import { updateComponentHover } from '../../state/window/windowState';
import type { ColorPickerInteractionPort } from './createColorPickerMorvaneTargetRouter';
import type { ColorPickerInteractionTarget } from './interactionTarget';

/** These draw their indicators larger while the pointer is over them. */
const MAGNIFIABLE_COMPONENT_KINDS: readonly ColorPickerInteractionTarget['kind'][] = [
  'color-wheel',
  'hidden-color-panel',
];

/** Every component calls this as the pointer enters, moves, presses and leaves. */
export function setColorPickerHoveredTarget(
  port: ColorPickerInteractionPort,
  target: ColorPickerInteractionTarget | null,
): void {
  port.setHoveredTarget(target);
  const isMagnified = target && MAGNIFIABLE_COMPONENT_KINDS.includes(target.kind);
  updateComponentHover(isMagnified ? target.scope.instanceId : null);
}
