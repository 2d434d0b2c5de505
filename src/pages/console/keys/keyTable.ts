export interface KeyDefinition {
  /** The place in the table; presets and signals of the device name the key by it. */
  id: number;
  /** Translation key of the name, of single controls and double presses. */
  textId?: string;
  /** "KNOB", "KNOB+A", "B X2". */
  name: string;
  /** It turns instead of being pressed. */
  rotate: boolean;
  /** Two controls used together, or a double press. */
  compose: boolean;
  /** The trackball as a whole, alone or with a button. */
  ball: boolean;
}

const withEach = (first: string, ...others: string[]) => others.map(other => `${first}+${other}`);
const twice = (...buttons: string[]) => buttons.map(button => `${button} X2`);
const arrows = ['UP', 'DOWN', 'LEFT', 'RIGHT'];
/** What the parts of the trackball are combined with. */
const besideBall = [
  ...['A', 'B', 'TOP_BAR', 'SIDE', 'SWITCH', ...arrows, 'C1', 'C2'],
  ...['TOP_BAR_R', 'KNOB CLICK', 'WHEEL CLICK', 'BALL CLICK'],
];
const besideBallClick = besideBall.slice(0, -1).filter(name => name !== 'TOP_BAR_R');

/** In the order of their ids. */
const names = [
  ...['A', 'SIDE', 'TOP_BAR', 'B'],
  ...['KNOB', ...withEach('KNOB', 'A', 'B', 'TOP_BAR', 'SIDE')],
  ...['SCROLL', 'SCROLL CLICK', ...withEach('SCROLL', 'A', 'B', 'TOP_BAR', 'SIDE')],
  'WHEEL',
  ...arrows,
  ...arrows.map(arrow => `${arrow}+SIDE`),
  ...['A X2', 'TOP_BAR+A', 'A+B', 'SIDE+A', 'B X2', 'TOP_BAR+B', 'SIDE+B', 'TOP_BAR X2'],
  ...['SIDE+TOP_BAR', 'SIDE X2'],
  ...['C1', 'C2', 'C1+A', 'C2+A'],
  ...arrows.map(arrow => `${arrow}+SCROLL`),
  'SWITCH',
  ...arrows.map(arrow => `${arrow}+TOP_BAR`),
  ...['BALL', 'BALLX', 'BALLY', 'BALL CLICK', 'TOP_BAR_R'],
  ...['DOWN+SIDE+WHEEL', 'LEFT+SIDE+WHEEL', 'RIGHT+SIDE+WHEEL'],
  ...['KNOB CLICK', 'WHEEL CLICK', 'C1+B', 'C2+B'],
  ...withEach('KNOB', 'KNOB CLICK', 'SCROLL CLICK', 'WHEEL CLICK', 'SWITCH', ...arrows, 'C1', 'C2'),
  ...withEach('SCROLL', 'SCROLL CLICK', 'KNOB CLICK', 'WHEEL CLICK', 'SWITCH', 'C1', 'C2'),
  ...withEach(
    'WHEEL',
    'WHEEL CLICK',
    'KNOB CLICK',
    'SCROLL CLICK',
    'SWITCH',
    ...arrows,
    'C1',
    'C2',
  ),
  ...['SCROLL CLICK', 'KNOB CLICK', 'WHEEL CLICK', 'A', 'B', 'SWITCH'].flatMap(button =>
    withEach(button, ...arrows),
  ),
  ...['UP+DOWN', 'UP+LEFT', 'UP+RIGHT', 'DOWN+LEFT', 'DOWN+RIGHT', 'LEFT+RIGHT'],
  ...[...withEach('C1', ...arrows), ...withEach('C2', ...arrows)],
  ...withEach('KNOB CLICK', 'A', 'B', 'TOP_BAR', 'SIDE', 'SWITCH', 'C1', 'C2'),
  ...withEach('KNOB CLICK', 'SCROLL CLICK', 'WHEEL CLICK'),
  ...withEach('SCROLL CLICK', 'A', 'B', 'TOP_BAR', 'SIDE', 'SWITCH', 'C1', 'C2', 'WHEEL CLICK'),
  ...withEach('WHEEL CLICK', 'A', 'B', 'TOP_BAR', 'SIDE', 'SWITCH', 'C1', 'C2'),
  ...withEach('SWITCH', 'A', 'B', 'TOP_BAR', 'SIDE', 'C1', 'C2'),
  ...['C1+TOP_BAR', 'C1+SIDE', 'C2+TOP_BAR', 'C2+SIDE', 'C2+C1'],
  ...twice('SWITCH', 'SCROLL CLICK', 'KNOB CLICK', 'WHEEL CLICK', ...arrows, 'C1', 'C2'),
  ...withEach('WHEEL', 'A', 'B', 'TOP_BAR', 'SIDE'),
  ...withEach('BALL', ...besideBall),
  ...withEach('BALLX', ...besideBall),
  ...withEach('BALLY', ...besideBall),
  ...[...withEach('TOP_BAR_R', ...besideBallClick, 'BALL CLICK'), 'TOP_BAR_R X2'],
  ...[...withEach('BALL CLICK', ...besideBallClick), 'BALL CLICK X2'],
  ...['KNOB+TOP_BAR_R', 'KNOB+BALL CLICK', 'WHEEL+TOP_BAR_R', 'WHEEL+BALL CLICK'],
];

const DOUBLE_PRESS_TEXT_ID = 'id1709';
const textIds: Readonly<Record<string, string>> = {
  KNOB: 'id1701',
  SCROLL: 'id1702',
  'SCROLL CLICK': 'id1703',
  'WHEEL CLICK': 'id1703',
  WHEEL: 'id1704',
  SIDE: 'id1705',
  TOP_BAR: 'id1706',
  A: 'id1707',
  B: 'id1708',
  SWITCH: 'id1710',
  UP: 'id1711',
  DOWN: 'id1712',
  LEFT: 'id1713',
  RIGHT: 'id1714',
  C1: 'id1715',
  C2: 'id1716',
  'KNOB CLICK': 'id1717',
  BALL: 'idBALL',
  BALLX: 'idBALLX',
  BALLY: 'idBALLY',
  'BALL CLICK': 'idBALL_CLICK',
  TOP_BAR_R: 'idTOP_BAR_R',
};
const turningParts = ['KNOB', 'SCROLL', 'WHEEL', 'BALL', 'BALLX', 'BALLY'];

/** Every input that a controller can report. */
export const morvaneKeys: readonly KeyDefinition[] = names.map((name, id) => {
  const parts = name.split('+');
  const isDouble = name.endsWith(' X2');
  const textId = isDouble ? DOUBLE_PRESS_TEXT_ID : textIds[name];
  // The device reports the few inputs of three controls as if they were plain buttons.
  const isPlain = parts.length > 2;
  return {
    id,
    ...(textId && { textId }),
    name,
    rotate: !isPlain && parts.some(part => turningParts.includes(part)),
    compose: !isPlain && (isDouble || parts.length === 2),
    ball: parts[0] === 'BALL',
  };
});
