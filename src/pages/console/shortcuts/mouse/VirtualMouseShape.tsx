/*
 * Draws the mouse as one SVG: a base that is only painted, and over it one region for each action.
 * The regions get their state by comparing ids, so at most one id is active and one hovered. Both
 * handlers pass through to them unchanged.
 */
import type { MouseAction, MouseActionId } from './mouseActions';
import { mouseBody, mouseParts, mouseSeparator } from './mouseDrawing';
import { VirtualMouseShapeAction } from './VirtualMouseShapeAction';

interface VirtualMouseShapeProps {
  actions: readonly MouseAction[];
  activeActionId: MouseActionId | undefined;
  hoveredActionId: MouseActionId | null;
  onHoverAction: (id: MouseActionId | null) => void;
  onPressAction: (id: MouseActionId) => void;
}

export function VirtualMouseShape({
  actions,
  activeActionId,
  hoveredActionId,
  ...handlers
}: VirtualMouseShapeProps) {
  // SVG paints in document order, so the base has to come first; after the regions it would cover
  // their colours and marks.
  return (
    // biome-ignore lint/a11y/noSvgWithoutTitle: its regions have names of their own
    <svg width={204} height={240} viewBox="0 0 204 240" className="shrink-0">
      <VirtualMouseBaseShape />
      {actions.map(action => (
        <VirtualMouseShapeAction
          key={action.id}
          action={action}
          active={action.id === activeActionId}
          hovered={action.id === hoveredActionId}
          {...handlers}
        />
      ))}
    </svg>
  );
}

function VirtualMouseBaseShape() {
  // Takes no pointer events, so only the regions react. The gradient runs from white at the top to
  // transparent at the bottom. Its id shares the prefix of the regions' clip paths, so no action
  // may have the id body.
  return (
    <g className="pointer-events-none drop-shadow-[0_1px_1px_rgb(0_0_0/10%)]">
      <linearGradient id="virtual-mouse-body" x2="0" y2="1">
        <stop stopColor="#fff" />
        <stop offset="1" stopColor="#fff" stopOpacity="0" />
      </linearGradient>
      <path d={mouseBody} fill="url(#virtual-mouse-body)" />
      {/* One path: between two, a fine line would show at some display scales. */}
      <path d={mouseParts} fill="#fff" />
      <path d={mouseSeparator} stroke="#d1d1d6" strokeLinecap="round" />
    </g>
  );
}
