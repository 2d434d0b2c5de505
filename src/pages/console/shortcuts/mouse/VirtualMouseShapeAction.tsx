/*
 * Draws one region of the mouse and makes it work like a button for pointer and keyboard. Hover
 * and focus report the region's id to the parent, which sends the state back as props; click,
 * Enter and space all end in the same press.
 */
import type { KeyboardEvent } from 'react';
import { drawIcon } from '../../../kit/icons/drawIcon';
import { t } from '../../../kit/translations';
import type { MouseAction, MouseActionId } from './mouseActions';
import { mouseRegions } from './mouseDrawing';

interface VirtualMouseShapeActionProps {
  action: MouseAction;
  active: boolean;
  hovered: boolean;
  onHoverAction: (id: MouseActionId | null) => void;
  onPressAction: (id: MouseActionId) => void;
}

/**
 * The default fill is transparent, not none: SVG by default sends no pointer events to the inside
 * of a shape without a fill, and the region could not be hovered or clicked there.
 */
const looks = {
  default: { color: '#8e8e93', fill: 'transparent', stroke: 'none' },
  hover: { color: '#4c4c4e', fill: '#fff', stroke: '#376fff' },
  active: { color: '#376fff', fill: '#d7e2ff', stroke: '#376fff' },
};

/** A part of the mouse that can be clicked, as far as it is painted. */
export function VirtualMouseShapeAction({
  action: { id, label },
  active,
  hovered,
  onHoverAction,
  onPressAction,
}: VirtualMouseShapeActionProps) {
  const { outline, mark } = mouseRegions[id];
  // Active beats hover, so a chosen region keeps its look under the pointer.
  const look = active ? 'active' : hovered ? 'hover' : 'default';
  const { color, ...paint } = looks[look];
  // Ids count for the whole document, so each action needs its own. The stroke is 3 wide and
  // centred on the outline; clipped to it, 1.5 remains visible.
  const clipId = `virtual-mouse-${id}`;
  const press = () => onPressAction(id);
  return (
    // biome-ignore lint/a11y/useSemanticElements: a button of HTML has no outline like this
    <g
      role="button"
      tabIndex={0}
      aria-label={t(label)}
      aria-pressed={active}
      data-look={look}
      className="cursor-pointer outline-none"
      style={{ color }}
      onPointerEnter={() => onHoverAction(id)}
      onPointerLeave={() => onHoverAction(null)}
      onFocus={() => onHoverAction(id)}
      onBlur={() => onHoverAction(null)}
      onClick={press}
      onKeyDown={event => handleActionKeyDown(event, press)}
    >
      {/* The inner half of a line along the edge stays in its region. */}
      <clipPath id={clipId}>
        <path d={outline} />
      </clipPath>
      <path d={outline} {...paint} strokeWidth={3} clipPath={`url(#${clipId})`} />
      {drawIcon(mark)}
    </g>
  );
}

function handleActionKeyDown(event: KeyboardEvent, press: () => void): void {
  // An SVG group has no key handling of its own, even with the button role. Other keys, such as
  // Tab, keep their effect; for these two the default is stopped, or space would scroll the page.
  if (event.key !== 'Enter' && event.key !== ' ') return;
  event.preventDefault();
  press();
}
