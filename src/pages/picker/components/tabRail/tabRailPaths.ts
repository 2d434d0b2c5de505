import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';

// Outlines of the rail and of its active tab, for a rail on the left: the panel lies at x = width.
// Whoever draws a rail on the right mirrors them.

/** How far the control points of a Bézier curve that draws a quarter circle lie from its ends. */
const QUARTER_CIRCLE = 0.552285;

const CORNER_RADIUS = 10;
const CORNER_CONTROL = CORNER_RADIUS * QUARTER_CIRCLE;
/** Where the outline widens towards the panel, the circle is hollow. */
const EAR_RADIUS = 8;
const EAR_CONTROL = EAR_RADIUS * QUARTER_CIRCLE;

/** Rounds away what floating point leaves behind the fifth decimal. */
function path(...parts: (string | number)[]): string {
  return parts
    .map(part => (typeof part === 'number' ? Math.round(part * 1e5) / 1e5 : part))
    .join(' ');
}

/** Relative segments from the junction's top, around the outer side, to its bottom. */
export function getRailOuterEdgePath(
  width: number,
  height: number,
  side: ColorPickTabPlacement['side'] = 'left',
): string {
  const out = side === 'left' ? -1 : 1;
  const [ear, earControl] = [EAR_RADIUS, EAR_CONTROL];
  const [corner, control] = [CORNER_RADIUS, CORNER_CONTROL];
  const across = out * (width - ear - corner);
  return [
    path('c', 0, earControl, out * (ear - earControl), ear, out * ear, ear),
    path('h', across),
    path('c', out * control, 0, out * corner, corner - control, out * corner, corner),
    path('v', height - 2 * (ear + corner)),
    path('c', 0, control, out * (control - corner), corner, -out * corner, corner),
    path('h', -across),
    path('c', -out * earControl, 0, -out * ear, ear - earControl, -out * ear, ear),
  ].join(' ');
}

export function getRailBasePath(width: number, height: number): string {
  return `${path('M', width, 0)} ${getRailOuterEdgePath(width, height)} Z`;
}

/** `top` is the top of the tab's box; the tab itself begins below its ear. */
export function getActiveTabPath(width: number, rowHeight: number, top = 0): string {
  const [corner, control] = [CORNER_RADIUS, CORNER_CONTROL];
  const junction = width - EAR_RADIUS;
  const bottom = top + rowHeight;
  const upper = top + EAR_RADIUS;
  const lower = bottom - EAR_RADIUS;
  const earX = junction + EAR_CONTROL;
  return [
    path('M', junction, lower, 'L', corner, lower),
    path('C', corner - control, lower, 0, lower - corner + control, 0, lower - corner),
    path('L', 0, upper + corner),
    path('C', 0, upper + corner - control, corner - control, upper, corner, upper),
    path('L', junction, upper),
    path('C', earX, upper, width, top + EAR_CONTROL, width, top),
    path('L', width, bottom),
    path('C', width, bottom - EAR_CONTROL, earX, lower, junction, lower, 'Z'),
  ].join(' ');
}

/** Painted by the even-odd rule, the active tab leaves a hole unless it is on its way. */
export function getIdleRailPath(
  width: number,
  height: number,
  rowHeight: number,
  activeTop: number,
  transitionActive: boolean,
): string {
  const base = getRailBasePath(width, height);
  return transitionActive ? base : `${base} ${getActiveTabPath(width, rowHeight, activeTop)}`;
}
