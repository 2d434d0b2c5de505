import { type KeyDefinition, morvaneKeys } from './keyTable';

/** The side of a turning key that is being edited. */
export const KeyActionArea = { Forward: 'Forward', Reverse: 'Reverse' } as const;
export type KeyActionArea = (typeof KeyActionArea)[keyof typeof KeyActionArea];

/** Groups of keys that stand on one card beside the picture of the controller. Stored as numbers. */
export const DezuderType = {
  ScrollOrBall: 1,
  TopBar: 2,
  C1OrC2: 3,
  Horizontal: 4,
  AOrB: 5,
  MorvOrWheel: 6,
  Knob: 7,
  Cross: 8,
} as const;
export type DezuderType = (typeof DezuderType)[keyof typeof DezuderType];

/** The keys that a group is named after. */
export const morvaneDezuderTypeToBasicKeysMap: ReadonlyMap<number, readonly number[]> = new Map([
  [DezuderType.ScrollOrBall, [9, 47]],
  [DezuderType.TopBar, [2]],
  [DezuderType.C1OrC2, [34, 35]],
  [DezuderType.Horizontal, [1]],
  [DezuderType.AOrB, [0, 3]],
  [DezuderType.MorvOrWheel, [42, 15]],
  [DezuderType.Knob, [4]],
  [DezuderType.Cross, [16, 17, 18, 19]],
]);

/** Of the two parts of a name, that with the lower rank is shown first. */
const MorvaneKeyOrder: readonly string[] = [
  ...['SIDE', 'TOP_BAR', 'A', 'B', 'KNOB_CLICK', 'SCROLL_CLICK', 'WHEEL_CLICK', 'SWITCH'],
  ...['C1', 'C2', 'UP', 'DOWN', 'LEFT', 'RIGHT', 'KNOB', 'SCROLL', 'WHEEL'],
  ...['BALL', 'BALLX', 'BALLY', 'BALL_CLICK', 'TOP_BAR_R'],
];

export interface KeyNamePart {
  /** "knob_click"; "x2" for a double press of the part before it. */
  name: string;
  textId?: string;
}

export interface KeyDetails extends KeyDefinition {
  /** In the order in which they are shown. */
  nameTextIds: readonly KeyNamePart[];
}

const DOUBLE_PRESS = 'x2';
const DOUBLE_PRESS_END = /_x2$/;

const normalizeName = (name: string) => name.toLowerCase().replaceAll(' ', '_');

const morvaneKeyNameToTextIdMap = new Map(
  morvaneKeys.flatMap(({ name, textId }) => {
    const normalized = normalizeName(name);
    if (!textId) return [];
    return [[normalized.includes(DOUBLE_PRESS) ? DOUBLE_PRESS : normalized, textId] as const];
  }),
);

export const morvaneKeyIdToDetailsMap: ReadonlyMap<number, KeyDetails> = new Map(
  morvaneKeys.map(key => [key.id, { ...key, nameTextIds: getNameParts(key.name) }]),
);

/** The keys that involve one of a group's basic keys, by id. */
export const morvaneDezuderTypeToKeysMap: ReadonlyMap<number, readonly number[]> = new Map(
  [...morvaneDezuderTypeToBasicKeysMap].map(([type, basicKeys]) => {
    const parts = new Set(basicKeys.flatMap(getPartNames));
    const keys = morvaneKeys.map(({ id }) => id);
    return [type, keys.filter(id => getPartNames(id).some(part => parts.has(part)))];
  }),
);

function getNameParts(keyName: string): KeyNamePart[] {
  const parts = normalizeName(keyName).split('+');
  if (parts.length === 2) parts.sort((a, b) => getRank(a) - getRank(b));
  return parts
    .flatMap(part =>
      DOUBLE_PRESS_END.test(part) ? [part.replace(DOUBLE_PRESS_END, ''), DOUBLE_PRESS] : [part],
    )
    .map(name => ({ name, textId: morvaneKeyNameToTextIdMap.get(name) }));
}

function getRank(part: string): number {
  return MorvaneKeyOrder.indexOf(part.toUpperCase());
}

function getPartNames(id: number): string[] {
  return (morvaneKeyIdToDetailsMap.get(id)?.nameTextIds ?? []).map(({ name }) => name);
}
