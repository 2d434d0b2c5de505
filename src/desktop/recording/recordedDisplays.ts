/*
 * Keeps a list of displays and a cursor that a test can rearrange, and answers the desktop's
 * questions from them. Adding, removing or changing a display replaces the list at once, hands the
 * event to `late` and then calls `rearranged`, which thus finds the new arrangement in place.
 * Positions are stored in logical pixels. On Windows the two conversions go through
 * `physicalOrigins`; elsewhere they return the point as it is.
 */
import type { Point, Rectangle } from '../../common/geometry';
import type {
  DesktopDisplays,
  Display,
  DisplayEvents,
  DisplayMetric,
  OperatingSystem,
} from '../desktop';
import { displayMatching, displayNearestTo } from '../displayAt';
import { createListeners } from '../listeners';
import { physicalOrigins } from './physicalOrigins';

export type DisplayOptions = Partial<Display> & { bounds: Rectangle };

export interface RecordedDisplays extends DesktopDisplays {
  add(options: DisplayOptions): Display;
  remove(id: number): void;
  /** The metrics of the `changed` event are those that differ. */
  change(id: number, changes: Partial<Omit<Display, 'id'>>): void;
  setCursor(point: Point): void;
  logicalToPhysical(point: Point): Point;
  /** Where it is on the screen, which `cursor` tells only in whole logical pixels. */
  physicalCursor(): Point;
}

interface DisplayContext {
  os: OperatingSystem;
  late(action: () => void): void;
  /** Tells the window system to look after its windows. */
  rearranged(): void;
}

export function createRecordedDisplays(
  { os, late, rearranged }: DisplayContext,
  initial: DisplayOptions[],
): RecordedDisplays {
  const { on, emit } = createListeners<DisplayEvents>();
  let nextId = 1;
  // The options are spread last, so they win over the defaults, even over the id. Without a work
  // area of its own, a display offers its whole bounds.
  const complete = (options: DisplayOptions): Display => ({
    id: nextId++,
    workArea: options.bounds,
    scaleFactor: 1,
    refreshRate: 60,
    ...options,
  });
  let displays = initial.map(complete);
  let cursor: Point = { x: 0, y: 0 };

  const byId = (id: number): Display => {
    const display = displays.find(candidate => candidate.id === id);
    if (!display) throw new Error(`No display ${id}`);
    return display;
  };

  const change: RecordedDisplays['change'] = (id, changes) => {
    const before = byId(id);
    // A new object takes the old one's place, so a display handed out earlier keeps its old
    // values.
    const after = { ...before, ...changes };
    displays = displays.map(display => (display === before ? after : display));
    // Bounds and work area are objects, so they are compared by content. A new refresh rate alone
    // gives an empty list, and the event is still sent.
    const metrics = (['bounds', 'workArea', 'scaleFactor'] satisfies DisplayMetric[]).filter(
      metric => JSON.stringify(before[metric]) !== JSON.stringify(after[metric]),
    );
    late(() => emit('changed', after, metrics));
    rearranged();
  };

  const recorded: RecordedDisplays = {
    all: () => [...displays],
    primary: () => displayNearestTo(displays, { x: 0, y: 0 }),
    nearestTo: point => displayNearestTo(displays, point),
    matching: rectangle => displayMatching(displays, rectangle),
    // Rounds down, not towards zero: -0.5 becomes -1.
    cursor: () => ({ x: Math.floor(cursor.x), y: Math.floor(cursor.y) }),
    updateCursor: async () => {},
    // Looks for the display among rectangles in device pixels, then measures from its corner. With
    // a display 1000 wide at scale 2 and one at scale 1 to its right, the second begins at device
    // pixel 2000, so x 2100 becomes 1000 + 100 / 1 = 1100.
    physicalToLogical(point) {
      if (os !== 'win32') return point;
      const origins = physicalOrigins(displays);
      const physical = displays.map((display, index) => ({
        ...display,
        bounds: {
          ...(origins[index] as Point),
          width: display.bounds.width * display.scaleFactor,
          height: display.bounds.height * display.scaleFactor,
        },
      }));
      const { id, bounds: from, scaleFactor } = displayNearestTo(physical, point);
      // The display found above carries physical bounds, so the logical ones are fetched again by
      // id.
      const to = byId(id).bounds;
      return {
        x: to.x + (point.x - from.x) / scaleFactor,
        y: to.y + (point.y - from.y) / scaleFactor,
      };
    },
    logicalToPhysical(point) {
      if (os !== 'win32') return point;
      const display = displayNearestTo(displays, point);
      // `indexOf` compares by identity, so the display must be the very object in the list; the
      // origins come in the same order.
      const to = physicalOrigins(displays)[displays.indexOf(display)] as Point;
      return {
        x: to.x + (point.x - display.bounds.x) * display.scaleFactor,
        y: to.y + (point.y - display.bounds.y) * display.scaleFactor,
      };
    },
    on,

    add(options) {
      const display = complete(options);
      displays = [...displays, display];
      late(() => emit('added', display));
      rearranged();
      return display;
    },
    remove(id) {
      const removed = byId(id);
      displays = displays.filter(display => display !== removed);
      late(() => emit('removed', removed));
      rearranged();
    },
    change,
    setCursor(point) {
      cursor = { ...point };
    },
    physicalCursor: () => recorded.logicalToPhysical(cursor),
  };
  return recorded;
}
