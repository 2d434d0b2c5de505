import { box, circle, pebble, roundEdge, union } from './shapes.mjs';

/**
 * The controller as it lies on the table: how high it is at each point, and what is there. Heights are in
 * pixels of the picture, too; the middle of the picture is at 0, 0.
 */

const shell = { albedo: [0.022, 0.023, 0.026], roughness: 0.44 };
const keycap = { albedo: [0.01, 0.01, 0.012], roughness: 0.42 };
const rubber = { albedo: [0.008, 0.008, 0.009], roughness: 0.6 };
const steel = { metal: [0.2, 0.2, 0.215], roughness: 0.5 };
const aluminium = { metal: [0.62, 0.63, 0.65], roughness: 0.32 };
const paintedBlue = { metal: [0.05, 0.2, 0.75], roughness: 0.45 };
const paintedViolet = { metal: [0.2, 0.11, 0.68], roughness: 0.45 };
const table = { albedo: [0.8, 0.8, 0.8], isTable: true };

const body = pebble(290, 290, 4.4);
const bodyHeight = (x, y) => {
  const bulge = 14 * (1 - (x / 145) ** 2) * (1 - (y / 145) ** 2);
  return 8 + roundEdge(-body(x, y), 24) + Math.max(bulge, 0);
};

/**
 * Where the controls are; what is printed on them needs the same places. Clockwise from the top left they
 * come in the order in which the console's cards stand around the picture.
 */
export const places = {
  scroll: [-86, -82],
  c1: [42, -94],
  c2: [88, -70],
  a: [96, 14],
  b: [96, 86],
  switch: [9, 88],
  wheel: [9, -6],
  knob: [-84, 80],
  pad: [-86, -1],
};

/** Cuts a gap around a control and puts the control into it. */
function setInto(shape, { gap = 1.5, sunk = 8, height, material }) {
  return (x, y, below) => {
    const distance = shape(x, y);
    if (distance > gap) return below;
    if (distance > 0) return { z: below.z - sunk, material: rubber };
    return { z: below.z + height(-distance, x, y), material };
  };
}

/** A key whose top is hollow for the fingertip, `reach` from its edge to its middle. */
const key = (shape, reach) =>
  setInto(shape, {
    height: depth => {
      const inwards = Math.min(depth / reach, 1);
      return 1 + roundEdge(depth, 4) - 2.4 * inwards * (2 - inwards);
    },
    material: keycap,
  });

function turnKnob(x, y, below) {
  const [dx, dy] = [x - places.knob[0], y - places.knob[1]];
  const radius = Math.hypot(dx, dy);
  if (radius > 43) return below;
  if (radius > 36) return { z: below.z - roundEdge(43 - radius, 4), material: shell };
  const base = bodyHeight(...places.knob) + 9;
  const material = { ...aluminium, turnedAround: places.knob };
  if (radius > 30) {
    const grip = Math.abs(Math.sin(30 * Math.atan2(dy, dx)));
    return { z: base + (36 - radius) * 1.1 - 1.6 * grip, material };
  }
  const polishedEdge = Math.min(30 - radius, 2);
  return { z: base + 8 + polishedEdge - 2 * (1 - (radius / 30) ** 2), material };
}

const scroll = setInto(box(...places.scroll, 32, 74), {
  sunk: 10,
  height(_, x, y) {
    const turn = (y - places.scroll[1]) / 42;
    const across = Math.abs(x - places.scroll[0]) / 16;
    const grip = 0.9 * Math.min(1, 2.4 * Math.abs(Math.cos(Math.asin(turn) * 15)));
    return 20 * Math.sqrt(1 - turn * turn) - 14 + grip - 4 * across ** 8;
  },
  material: steel,
});

const wheel = setInto(circle(...places.wheel, 48), {
  height(depth, x, y) {
    const fromDimple = Math.hypot(x - places.wheel[0] - 16, y - places.wheel[1] + 16);
    return 2 + roundEdge(depth, 3) - 4 * (1 - Math.min(fromDimple / 11, 1) ** 2);
  },
  material: { ...aluminium, turnedAround: places.wheel },
});

const controls = [
  turnKnob,
  scroll,
  wheel,
  key(union(box(...places.pad, 68, 25, 6), box(...places.pad, 25, 68, 6)), 6),
  key(circle(...places.c1, 18), 18),
  key(circle(...places.c2, 18), 18),
  key(box(...places.a, 30, 84), 15),
  key(box(...places.b, 30, 40), 15),
  key(circle(...places.switch, 14), 14),
];

const sideKey = box(141, -20, 22, 92, 9);
const topBar = box(0, -141, 150, 22, 9);

export function lookAt(x, y) {
  if (body(x, y) <= 0) {
    const shellHere = { z: bodyHeight(x, y), material: shell };
    return controls.reduce((below, place) => place(x, y, below), shellHere);
  }
  if (sideKey(x, y) < 0) return { z: 8 + roundEdge(-sideKey(x, y), 6), material: paintedBlue };
  if (topBar(x, y) < 0) return { z: 8 + roundEdge(-topBar(x, y), 6), material: paintedViolet };
  return { z: 0, material: table };
}
