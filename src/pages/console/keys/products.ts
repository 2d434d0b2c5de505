/**
 * Builds, once at import, a map from product id to a description of the model. The key lists are
 * written as range strings, which idsOf expands to numbers; it is a hoisted function declaration,
 * so the constants above it can already call it. The groups of models are then flattened to one
 * entry per id and sorted by id.
 */
export interface SupportedKeyInfo {
  vibrate: boolean;
  kavo: boolean;
  /** It has a trackball. */
  ball: boolean;
  /** Key ids, ascending. */
  supportedKeys: readonly number[];
}

const plainKeys = idsOf('0-46 52-171');
const ballKeys = idsOf(
  '0-51 57-58 60 62-69 72-74 77-88 97-122 132-138 147-159 162-183 186-198 201-213 216-227 230-242 245-249',
);
const kavoKeys = idsOf(
  '0 2-7 9-13 24-26 28-29 31 34-37 42 55 57-60 62 67-70 72-74 123-125 127-130 132-134 136-138 147-149 151-153 155 157-160 166-167',
);
const allKeys = idsOf('0-249');

/**
 * All ids of a group share one info object, so changing it for one model would change it for the
 * others. A single space parts the ids, since split(' ') would turn a double one into an empty id.
 */
const models: [ids: string, info: SupportedKeyInfo][] = [
  [
    '002 003 006 007 00B 00C 00D 00E 601 602',
    { vibrate: false, kavo: false, ball: false, supportedKeys: plainKeys },
  ],
  [
    '008 009 00A 101 102 103 104 105 111 112 113 114 115 121 123 124 125 131 141 152 162 163 172 182 183 192 1A2 1B3 1C3 1D3 312 331 332 362 372 3B2 3F2',
    { vibrate: true, kavo: false, ball: false, supportedKeys: plainKeys },
  ],
  ['004 005', { vibrate: false, kavo: false, ball: false, supportedKeys: ballKeys }],
  [
    '201 202 203 204 205 206 207 401 402 481 482 4A1 4A2 4E1 4E2',
    { vibrate: false, kavo: true, ball: false, supportedKeys: kavoKeys },
  ],
  ['501', { vibrate: true, kavo: false, ball: true, supportedKeys: allKeys }],
];

/** The keys of every model, by the product id that the device service reports with a controller. */
export const morvaneProductIdToSupportedKeyInfoMap: ReadonlyMap<string, SupportedKeyInfo> = new Map(
  models
    .flatMap(([ids, info]) => ids.split(' ').map(id => [id, info] as const))
    .sort(([a], [b]) => (a < b ? -1 : 1)),
);

/** "0-2 5" names the ids 0, 1, 2 and 5. */
function idsOf(ranges: string): number[] {
  return ranges.split(' ').flatMap(range => {
    // "5" splits into one number, so last falls back to first and the length is 1; "0-46" gives 46
    // - 0 + 1 = 47 ids. Nothing sorts the result, so the ranges themselves must ascend.
    const [first = 0, last = first] = range.split('-').map(Number);
    return Array.from({ length: last - first + 1 }, (_, index) => first + index);
  });
}
