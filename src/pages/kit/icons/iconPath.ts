/** One command of a path and its values, all absolute. "Z" has those of the point where it ends. */
export type PathSegment = [command: string, ...values: number[]];

/** How many values each command takes; of an arc, the first five are no coordinates. */
const VALUE_COUNTS: Readonly<Record<string, number>> = { M: 2, L: 2, H: 1, V: 1, C: 6, A: 7, Z: 0 };
const ARC_SETTINGS = 5;

/** Level and upright lines become common ones. Nothing for a path with other commands than these. */
export function parseIconPath(d: string): PathSegment[] | undefined {
  const segments: PathSegment[] = [];
  let point = [0, 0];
  let start = point;
  for (const [, letter = '', text = ''] of d.matchAll(/([a-z])([^a-z]*)/gi)) {
    let command = letter.toUpperCase();
    const count = VALUE_COUNTS[command];
    const values = (text.match(/-?(?:\d+\.?\d*|\.\d+)/g) ?? []).map(Number);
    if (count === undefined || values.length % (count || 1) > 0) return undefined;
    const isRelative = letter !== command;
    do {
      const own = values.splice(0, count);
      const add = (value: number, axis: number) => value + (isRelative ? (point[axis] ?? 0) : 0);
      const [value = 0] = own;
      const [x = 0, y = 0] = point;
      if (command === 'H') segments.push(['L', add(value, 0), y]);
      else if (command === 'V') segments.push(['L', x, add(value, 1)]);
      else if (command === 'Z') segments.push(['Z', ...start]);
      else if (command === 'A') {
        const settings = own.slice(0, ARC_SETTINGS);
        const end = own.slice(ARC_SETTINGS).map(add);
        segments.push(['A', ...settings, ...end]);
      } else segments.push([command, ...own.map((each, index) => add(each, index % 2))]);
      point = segments.at(-1)?.slice(-2) as number[];
      if (command === 'M') {
        start = point;
        // Further points after a move are lines.
        command = 'L';
      }
    } while (values.length > 0);
  }
  return segments;
}
