import type { Layout } from './layout';

/**
 * Layouts are made for the common controller. Compact ones have no side key, dial or arrows, those with a
 * trackball no press of knob and dial: there, these keys do what the missing ones would.
 */
const standIns: Readonly<Record<string, string>> = {
  'KNOB+SWITCH': 'KNOB+SIDE',
  'SCROLL+SWITCH': 'WHEEL',
  'SCROLL+C1': 'WHEEL+SIDE',
  'SCROLL+C2': 'WHEEL+TOP_BAR',
  'SWITCH+TOP_BAR': 'SIDE',
  'SWITCH+C1': 'UP',
  'SWITCH+B': 'DOWN',
  'SWITCH+C2': 'LEFT',
  'SWITCH+A': 'RIGHT',
  'SCROLL CLICK+SWITCH': 'WHEEL CLICK',
  'SCROLL CLICK+TOP_BAR': 'KNOB CLICK',
  'BALL CLICK': 'KNOB CLICK',
};

const trackball: Layout['keys'] = {
  BALLX: 'idScrollHorizontally',
  BALLY: 'idScrollVertically',
  TOP_BAR_R: 'idHoldShift',
};

/** For the keys that the layout itself leaves free. */
export function getKeysForOtherModels({ keys }: Layout): Layout['keys'] {
  const copies = Object.entries(standIns).flatMap(([name, original]) => {
    const assigned = keys[original];
    return assigned === undefined ? [] : [[name, assigned] as const];
  });
  return { ...trackball, ...Object.fromEntries(copies) };
}
