import type { KeyDefinition } from '../../src/pages/console/keys/keyTable';

/** The order of keys in lists and on cards, with a key's combinations behind it. */
const controls = [
  ...['KNOB', 'SCROLL', 'WHEEL', 'BALL', 'BALLX', 'BALLY'],
  ...['SIDE', 'TOP_BAR', 'A', 'B', 'C1', 'C2', 'SWITCH', 'UP', 'DOWN', 'LEFT', 'RIGHT'],
  ...['KNOB CLICK', 'SCROLL CLICK', 'WHEEL CLICK', 'BALL CLICK', 'TOP_BAR_R'],
];

/** "KNOB+A" has two parts; a double press has the one that is pressed. */
export function getParts({ name }: KeyDefinition): string[] {
  return name.replace(' X2', '').split('+');
}

export function compareKeys(a: KeyDefinition, b: KeyDefinition): number {
  const [firstOfA = 0, secondOfA = -1] = getParts(a).map(part => controls.indexOf(part));
  const [firstOfB = 0, secondOfB = -1] = getParts(b).map(part => controls.indexOf(part));
  return firstOfA - firstOfB || secondOfA - secondOfB;
}
