/*
 * Builds the pictures of the controls out of svg nodes, on a grid of 48. An entry of
 * keyPartDrawings is a function that takes a look and returns nodes in the order of painting, so
 * the faint ground comes first and the marks last. Small helpers turn a path into a filled, faint
 * or stroked node, and the entries combine them. The colours stand in a table of their own, while
 * the group drawings already have theirs filled in.
 */
import type { IconNode } from '../../../kit/icons/drawIcon';

/** The colours in which a control of the controller is drawn. */
interface KeyPartLook {
  /**
   * Also gives the faint tone of a ground, at a quarter of full opacity.
   */
  color: string;
  /** Of the marks on a coloured ground. */
  mark: string;
}

/**
 * The colours come with the call, so one drawing can be made in several looks.
 */
type Draw = (look: KeyPartLook) => IconNode[];

const ground = (d: string, { color }: KeyPartLook): IconNode => [
  'path',
  { d, fill: color, 'fill-opacity': 0.25 },
];
const body = (d: string, { color }: Pick<KeyPartLook, 'color'>): IconNode => [
  'path',
  { d, fill: color },
];
/**
 * Filled with the mark's colour, because the part beneath it already has the control's own.
 */
const dot = ({ mark }: KeyPartLook) => body(circle(4), { color: mark });
const stroke = (d: string, color: string, width = 3.2): IconNode => [
  'path',
  {
    d,
    fill: 'none',
    stroke: color,
    'stroke-width': width,
    'stroke-linecap': 'round',
    'stroke-linejoin': 'round',
  },
];

/**
 * Goes round in two half circles, since a single arc that ends where it starts draws nothing.
 * circle(4) gives "M28 24a4 4 0 1 1-8 0 4 4 0 0 1 8 0z".
 */
const circle = (radius: number, x = 24, y = 24) =>
  `M${x + radius} ${y}a${radius} ${radius} 0 1 1-${2 * radius} 0 ${radius} ${radius} 0 0 1 ${2 * radius} 0z`;

/**
 * Clockwise about 24,24, the middle of the grid.
 */
const turned = (degrees: number, nodes: IconNode[]): IconNode => [
  'g',
  { transform: `rotate(${degrees} 24 24)` },
  nodes,
];

/**
 * Points up, from the edge at 4 to a tip at 24,22.5. As the tip stops short of the middle, gaps
 * remain between the four arms once they are turned.
 */
const arm = 'M16 7a3 3 0 0 1 3-3h10a3 3 0 0 1 3 3v7.5l-8 8-8-8z';
const quarters = { up: 0, right: 90, down: 180, left: 270 };

/**
 * Draws the whole cross each time: the pressed arm in full colour, the other three as ground.
 */
function drawArm(pressed: keyof typeof quarters): Draw {
  return look =>
    Object.entries(quarters).map(([name, degrees]) =>
      turned(degrees, [name === pressed ? body(arm, look) : ground(arm, look)]),
    );
}

/**
 * The digits of c1 and c2 follow it with an absolute M, so they stay in place whatever the C looks
 * like.
 */
const letterC = 'M21.3 19.4a6 6 0 1 0 0 9.2';
/** What is printed on the buttons. */
const keyMarks = {
  a: 'M19 30l5-12 5 12M20.7 26.5h6.6',
  b: 'M20.5 18v12H25a3.1 3.1 0 0 0 0-6.2h-4.5H24a2.9 2.9 0 0 0 0-5.8z',
  c1: `${letterC}M27.5 20.4l4-2.9v13`,
  c2: `${letterC}M27 20.8a3.4 3.4 0 1 1 6.1 2.2L27 30.4h7`,
  switch: 'M14.5 31V20.4c0-2.4 2.8-3.5 4.5-1.8l5 5.2 5-5.2c1.7-1.7 4.5-.6 4.5 1.8V31',
};
/**
 * An upright capsule, 18 wide and 40 high.
 */
const wheel = 'M24 4a9 9 0 0 1 9 9v22a9 9 0 0 1-18 0V13a9 9 0 0 1 9-9z';
/**
 * Its upper edge lies at 12, which leaves the strip from 4 to 12 for a control on the rim.
 */
const device =
  'M16 12h16a10 10 0 0 1 10 10v10a10 10 0 0 1-10 10H16A10 10 0 0 1 6 32V22a10 10 0 0 1 10-10z';

/**
 * Every control by the name that it has in the names of keys. What turns shows how far it has turned,
 * what is pressed has a dot where the finger goes.
 */
export const keyPartDrawings: Readonly<Record<string, Draw>> = {
  up: drawArm('up'),
  left: drawArm('left'),
  down: drawArm('down'),
  right: drawArm('right'),
  c1: look => [body(circle(18), look), stroke(keyMarks.c1, look.mark)],
  c2: look => [body(circle(18), look), stroke(keyMarks.c2, look.mark)],
  a: look => [
    body('M24 4a10 10 0 0 1 10 10v20a10 10 0 0 1-20 0V14A10 10 0 0 1 24 4z', look),
    stroke(keyMarks.a, look.mark),
  ],
  b: look => [
    body(
      'M22 12h4a10 10 0 0 1 10 10v4a10 10 0 0 1-10 10h-4a10 10 0 0 1-10-10v-4a10 10 0 0 1 10-10z',
      look,
    ),
    stroke(keyMarks.b, look.mark),
  ],
  // The picture of top_bar turned by a quarter, which brings the bar from the top to the right.
  side: look => [
    turned(90, [ground(device, look), body('M14 4h20a4 4 0 0 1 0 8H14a4 4 0 0 1 0-8z', look)]),
  ],
  top_bar: look => [ground(device, look), body('M14 4h20a4 4 0 0 1 0 8H14a4 4 0 0 1 0-8z', look)],
  // The left half ends at 23 and the right one starts at 25, so a gap shows where they meet.
  top_bar_l: look => [ground(device, look), body('M14 4h9v8h-9a4 4 0 0 1 0-8z', look)],
  top_bar_r: look => [ground(device, look), body('M25 4h9a4 4 0 0 1 0 8h-9z', look)],
  switch: look => [
    body(
      'M18 6h12a12 12 0 0 1 12 12v12a12 12 0 0 1-12 12H18A12 12 0 0 1 6 30V18A12 12 0 0 1 18 6z',
      look,
    ),
    stroke(keyMarks.switch, look.mark, 3.6),
  ],
  scroll: look => [
    ground(wheel, look),
    stroke('M20 12h8M19 18h10M19 24h10M19 30h10M20 36h8', look.color),
  ],
  scroll_click: look => [body(wheel, look), dot(look)],
  knob: look => [
    ground(circle(20), look),
    body(circle(15), look),
    stroke('M28 20l5-5', look.mark, 4),
  ],
  knob_click: look => [ground(circle(20), look), body(circle(15), look), dot(look)],
  // A stroke of 8 on a radius of 15 makes a ring from 11 to 19, just inside the ground of 20.
  wheel: look => [
    ground(circle(20), look),
    stroke(circle(15), look.color, 8),
    stroke('M34 14l1-1', look.mark, 4),
  ],
  // Here the ring runs from 14 to 19, and the ground shows between it and the inner disc of 7.
  wheel_click: look => [
    ground(circle(20), look),
    stroke(circle(16.5), look.color, 5),
    body(circle(7), look),
  ],
  ball: look => [
    ground(circle(20), look),
    body(circle(15), look),
    stroke('M15.5 22a9 9 0 0 1 6.5-6.5', look.mark),
  ],
  ballx: look => [body(circle(15), look), stroke('M18.5 20l-4 4 4 4M29.5 20l4 4-4 4', look.mark)],
  bally: look => [body(circle(15), look), stroke('M20 18.5l4-4 4 4M20 29.5l4 4 4-4', look.mark)],
  ball_click: look => [body(circle(15), look), dot(look)],
  // Written out as a node because stroke has no dashes. The plus takes the control's colour, as
  // there is no filled ground under it.
  noset: look => [
    [
      'path',
      {
        d: 'M16 7h16a9 9 0 0 1 9 9v16a9 9 0 0 1-9 9H16a9 9 0 0 1-9-9V16a9 9 0 0 1 9-9z',
        fill: 'none',
        stroke: look.color,
        'stroke-width': 3,
        'stroke-dasharray': '6 5',
      },
    ],
    stroke('M24 18v12M18 24h12', look.color),
  ],
};

/**
 * Names and values are matched by position, so both lists must keep the same order.
 */
const [green, pink, blue, violet, cyan, orange] = [
  '#4bc49e',
  '#f2668b',
  '#5590ff',
  '#8a6cf2',
  '#2bb5d8',
  '#ff9730',
];

/** Neighbours that are easily mixed up differ in colour. */
export const keyPartColors: Readonly<Record<string, string>> = {
  up: green,
  right: green,
  c1: green,
  switch: green,
  left: pink,
  down: pink,
  c2: pink,
  side: blue,
  b: blue,
  a: blue,
  top_bar: violet,
  top_bar_l: violet,
  top_bar_r: violet,
  scroll: cyan,
  scroll_click: cyan,
  knob_click: cyan,
  ball_click: cyan,
  knob: orange,
  wheel: orange,
  wheel_click: orange,
  ball: orange,
  ballx: orange,
  bally: orange,
};

/** Of controls that belong together. */
export const keyGroupDrawings: Readonly<Record<string, IconNode[]>> = {
  'd-pad': Object.entries(quarters).map(([name, degrees]) =>
    turned(degrees, [body(arm, { color: keyPartColors[name] ?? green })]),
  ),
  'c1-c2': [
    body(circle(11, 13), { color: green }),
    body(circle(11, 35), { color: pink }),
    stroke('M11.5 20.4l3-2.4v12', '#fff'),
    stroke('M32 21a3.2 3.2 0 1 1 5.8 2.2L32 30h6.5', '#fff'),
  ],
};
