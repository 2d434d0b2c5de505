import { type ReactNode, useEffect, useMemo } from 'react';
import { hoverListeners } from '../../../kit/hoverListeners';
import type { ColorPickerInteractionPort } from '../../sync/routing/createColorPickerMorvaneTargetRouter';
import type { ColorPickerInteractionScope } from '../../sync/routing/interactionTarget';
import { setColorPickerHoveredTarget } from '../../sync/routing/setColorPickerHoveredTarget';

/**
 * A component that the controller does not adjust. It says all the same that the pointer is on it, or the
 * controller would go on with another one.
 */
export function RestingPlace({
  kind,
  scope,
  interactionPort,
  children,
}: {
  kind: 'color-slot' | 'history' | 'swatch-card';
  scope: ColorPickerInteractionScope;
  interactionPort: ColorPickerInteractionPort;
  children: ReactNode;
}) {
  const target = useMemo(() => ({ scope, kind }), [scope, kind]);
  // By the end of this, the port learns that the component has gone.
  useEffect(() => interactionPort.registerTarget(target, () => {}), [interactionPort, target]);
  const hover = () => setColorPickerHoveredTarget(interactionPort, target);
  return (
    <div
      className="contents"
      {...hoverListeners({
        onEnter: hover,
        onStay: hover,
        onLeave: () => setColorPickerHoveredTarget(interactionPort, null),
      })}
    >
      {children}
    </div>
  );
}
