import type { IconNode } from './drawIcon';
import { type PathSegment, parseIconPath } from './iconPath';

const GRID_SIZE = 48;
const MIDDLE = GRID_SIZE / 2;

/**
 * Icons are drawn on a grid of 48, so in most sizes their level and upright lines fall between two
 * pixels and blur. This moves those lines onto whole pixels, and what lies between them along.
 */
export function fitToPixels(nodes: IconNode[], pixels: number): IconNode[] {
  const paths = nodes.map(([tag, { d, stroke }]) =>
    tag === 'path' && stroke ? parseIconPath(String(d)) : undefined,
  );
  const known = paths.filter(path => path !== undefined);
  const scale = pixels / GRID_SIZE;
  const lineWidth =
    scale * Math.max(0, ...nodes.map(([, node]) => Number(node['stroke-width'] ?? 0)));
  const moveX = createMove(findStraightLines(known, 0), scale, lineWidth);
  const moveY = createMove(findStraightLines(known, 1), scale, lineWidth);
  return nodes.map((node, index) => {
    const path = paths[index];
    const [tag, attributes] = node;
    return path ? [tag, { ...attributes, d: movePath(path, moveX, moveY) }] : node;
  });
}

/** Where upright lines stand on the x axis (0), or level ones on the y axis (1). */
function findStraightLines(paths: PathSegment[][], axis: 0 | 1): number[] {
  return paths.flatMap(path =>
    path.flatMap((segment, index) => {
      const before = path[index - 1];
      if (!before || !'LZ'.includes(segment[0])) return [];
      const [from, to] = [getEnd(before), getEnd(segment)];
      return from[axis] === to[axis] && from[1 - axis] !== to[1 - axis] ? [to[axis]] : [];
    }),
  );
}

function getEnd(segment: PathSegment): [x: number, y: number] {
  return segment.slice(-2) as [number, number];
}

type Move = (place: number) => number;

/** Symmetrical drawings stay so: pixels are counted from the middle. */
function createMove(lines: number[], scale: number, lineWidth: number): Move {
  // A line of one pixel fills it when drawn along its middle, one of two along the edge between them.
  const offset = Math.floor(lineWidth + 0.25) === 2 ? 0 : 0.5;
  const pixels = Math.round(GRID_SIZE * scale);
  const middle = lines.includes(MIDDLE) ? Math.floor(pixels / 2 - offset) + offset : pixels / 2;
  const firstDistance = Math.abs((middle - offset) % 1);
  const stops = [...new Set(lines)]
    .sort((a, b) => a - b)
    .map(line => {
      const distance = (line - MIDDLE) * scale;
      const whole = Math.round(Math.abs(distance) - firstDistance) + firstDistance;
      return { line, shift: (middle + Math.sign(distance) * whole) / scale - line };
    });

  return place => {
    const next = stops.find(({ line }) => line >= place) ?? stops.at(-1);
    const previous = stops.findLast(({ line }) => line <= place) ?? next;
    if (!next || !previous) return place;
    const way = next.line - previous.line;
    const share = way > 0 ? (place - previous.line) / way : 0;
    return place + previous.shift + share * (next.shift - previous.shift);
  };
}

function movePath(path: PathSegment[], moveX: Move, moveY: Move): string {
  let [x, y] = [0, 0];
  return path
    .map(segment => {
      const [command, ...values] = segment;
      const [fromX, fromY] = [x, y];
      [x, y] = getEnd(segment);
      if (command === 'Z') return command;
      if (command !== 'A') {
        return command + values.map((value, index) => (index % 2 ? moveY : moveX)(value)).join(' ');
      }
      const [radiusX = 0, radiusY = 0, ...settings] = values;
      const stretchX = (moveX(x) - moveX(fromX)) / (x - fromX);
      const stretchY = (moveY(y) - moveY(fromY)) / (y - fromY);
      // Half a circle has its ends on one line.
      const radii = [radiusX * (stretchX || stretchY), radiusY * (stretchY || stretchX)];
      return command + [...radii, ...settings.slice(0, 3), moveX(x), moveY(y)].join(' ');
    })
    .join('');
}
