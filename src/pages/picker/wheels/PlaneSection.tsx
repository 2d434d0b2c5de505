/*
 * Frames a plane of the picker and ties it to the router. While mounted it keeps
 * `interaction.handleMessage` registered for `target`, and it reports the target as hovered as the
 * pointer enters, stays and leaves. It also owns the end of the interaction's life, and lays the
 * preview ring over the children.
 */
import { type ReactNode, type Ref, useEffect } from 'react';
import { hoverListeners } from '../../kit/hoverListeners';
import { currentColor } from '../state/colors/activeColor';
import { colorPickConfigColor } from '../state/window/pickerSettings';
import type { ColorPickerInteractionPort } from '../sync/routing/createColorPickerMorvaneTargetRouter';
import type { ColorPickerInteractionTarget } from '../sync/routing/interactionTarget';
import { setColorPickerHoveredTarget } from '../sync/routing/setColorPickerHoveredTarget';
import type { createPlaneInteraction } from './createPlaneInteraction';
import { PreviewRing, type PreviewRingHandle } from './PreviewRing';

/** The box of a wheel or the Lab plane, through which messages find the way to its `interaction`. */
export function PlaneSection({
  target,
  interactionPort,
  interaction,
  width,
  height,
  previewRingRef,
  disabled,
  onPointerEnter,
  children,
}: {
  /** The same record as long as nothing in it changes. */
  target: ColorPickerInteractionTarget;
  interactionPort: ColorPickerInteractionPort;
  /**
   * `handleMessage` and `dispose` are passed on as bare functions, so neither may rely on `this`.
   */
  interaction: ReturnType<typeof createPlaneInteraction>;
  width: number;
  height: number;
  previewRingRef: Ref<PreviewRingHandle>;
  disabled: boolean;
  /**
   * Called on entering only, not while the pointer stays.
   */
  onPointerEnter: () => void;
  children: ReactNode;
}) {
  // The return value of `registerTarget` becomes the cleanup, so a changed target or interaction
  // ends the old registration before the new one starts.
  useEffect(
    () => interactionPort.registerTarget(target, interaction.handleMessage),
    [interactionPort, target, interaction],
  );
  // Hands `dispose` to React without calling it; it runs when the interaction is replaced or the
  // section unmounts.
  useEffect(() => interaction.dispose, [interaction]);

  const hover = () => setColorPickerHoveredTarget(interactionPort, target);
  const { kind, scope } = target;
  return (
    <section
      className="relative"
      style={{ width, height }}
      data-control={kind}
      data-color-picker-block={kind}
      data-color-picker-instance={scope.instanceId}
      data-color-picker-tab={scope.tabId}
      data-color-picker-window={scope.windowMode}
      aria-disabled={disabled || undefined}
      {...hoverListeners({
        // The wheel makes itself the active one before the router learns of the hover.
        onEnter() {
          onPointerEnter();
          hover();
        },
        onStay: hover,
        onLeave: () => setColorPickerHoveredTarget(interactionPort, null),
      })}
    >
      {children}
      <PreviewRing
        ref={previewRingRef}
        afterColor={currentColor}
        beforeColor={colorPickConfigColor}
      />
    </section>
  );
}
