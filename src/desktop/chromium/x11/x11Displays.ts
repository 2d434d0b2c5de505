/*
 * Keeps a list of the monitors and tells listeners which were added, removed or changed. Messages
 * from the X server only restart a timer; when it runs out, everything is read anew and compared
 * with the stored list by monitor id. The first reading is awaited before the object is handed
 * out. Callers get copies in logical units, while the pixels of the screen stay in the stored
 * list.
 */
import type { Rectangle } from '../../../common/geometry';
import type { Display, DisplayEvents, DisplayMetric } from '../../desktop';
import { holds } from '../../displayAt';
import { createListeners, type Listeners } from '../../listeners';
import { roundScaleFactor, toLogical } from '../screenPixels';
import { answer, type ScreenMode, type X11 } from './connectX11';

interface X11Displays extends Pick<Listeners<DisplayEvents>, 'on'> {
  all(): Display[];
  primary(): Display;
  /** Whether a window with these pixels of the screen covers a whole display, or more. */
  areCoveredBy(pixels: Rectangle): boolean;
}

/**
 * `pixels` is the area as the X server counts it, and `bounds` the same area in logical units.
 * `toDisplay` drops the three fields added here.
 */
interface Monitor extends Display {
  pixels: Rectangle;
  isPrimary: boolean;
  rotation: number;
}

/** Several messages tell of one change; the last is the one to believe. */
const SETTLE_MS = 50;
/** The user may drag a slider through many scales, and each starts Chromium anew. */
const SCALE_SETTLE_MS = 500;

export async function watchDisplays(x11: X11): Promise<X11Displays> {
  const { on, emit } = createListeners<DisplayEvents>();
  let monitors: Monitor[] = [];
  let timer: NodeJS.Timeout | undefined;

  // The wait before the next reading. A change of the settings lengthens it, and the reading
  // itself sets it back.
  let settleMs = SETTLE_MS;

  const [workArea, settings] = [x11.atom('_NET_WORKAREA'), x11.atom('RESOURCE_MANAGER')];
  x11.randr.SelectInput(x11.root, 1);
  x11.onEvent(({ name, wid, atom }) => {
    const isChange =
      name === 'RRScreenChangeNotify' ||
      (wid === x11.root && name === 'ConfigureNotify') ||
      (wid === x11.root && name === 'PropertyNotify' && [workArea, settings].includes(atom));
    if (!isChange) return;
    // Messages that follow must not cut the long wait short: one that comes 20 ms after a new
    // scale starts another 500 ms, not 50.
    if (name === 'PropertyNotify' && atom === settings) settleMs = SCALE_SETTLE_MS;
    clearTimeout(timer);
    // A failed reading leaves the list as it was; the next message leads to another attempt.
    timer = setTimeout(() => void update().catch(() => {}), settleMs);
  });

  async function update(): Promise<void> {
    settleMs = SETTLE_MS;
    const now = await readMonitors(x11);
    // Without any monitor, as while one is being replaced, the old picture is the better one.
    if (now.length === 0) return;
    const before = monitors;
    // Before the events go out, so that a listener that asks for all displays already gets the new
    // ones.
    monitors = now;
    for (const monitor of before) {
      if (!now.some(({ id }) => id === monitor.id)) emit('removed', toDisplay(monitor));
    }
    for (const monitor of now) {
      const old = before.find(({ id }) => id === monitor.id);
      if (!old) emit('added', toDisplay(monitor));
      const metrics = old ? changedMetrics(old, monitor) : [];
      if (metrics.length > 0) emit('changed', toDisplay(monitor), metrics);
    }
  }

  // Only now, so that no change is missed that comes meanwhile.
  await update();
  return {
    on,
    all: () => monitors.map(toDisplay),
    // Where no monitor is marked as primary, the first of the list counts as such.
    primary: () =>
      toDisplay(monitors.find(monitor => monitor.isPrimary) ?? (monitors[0] as Monitor)),
    areCoveredBy: area => monitors.some(({ pixels }) => holds(area, pixels)),
  };
}

function toDisplay({ id, bounds, workArea, scaleFactor, refreshRate }: Monitor): Display {
  return { id, bounds: { ...bounds }, workArea: { ...workArea }, scaleFactor, refreshRate };
}

/**
 * Compared as text, since `bounds` and `workArea` are new objects after each reading. A new
 * refresh rate alone is stored, but raises no event.
 */
function changedMetrics(before: Monitor, now: Monitor): DisplayMetric[] {
  const metrics = ['bounds', 'workArea', 'scaleFactor', 'rotation'] as const;
  return metrics.filter(name => JSON.stringify(before[name]) !== JSON.stringify(now[name]));
}

interface RawMonitor extends Rectangle {
  name: number;
  isPrimary: boolean;
  output: number;
}

async function readMonitors(x11: X11): Promise<Monitor[]> {
  const { randr, root } = x11;
  const [scaleFactor, raw, modes, desktopArea] = await Promise.all([
    readScaleFactor(x11),
    queryMonitors(x11),
    answer<{ modeinfos: ScreenMode[] }>(done => randr.GetScreenResourcesCurrent(root, done)),
    x11.getNumbers(root, '_NET_WORKAREA'),
  ]);
  return Promise.all(
    raw.map(async ({ name, isPrimary, output, ...pixels }) => {
      const { mode, rotation } = await readCrtc(x11, output);
      const bounds = toLogical(pixels, scaleFactor);
      // The property has four numbers for each virtual desktop; those of the first one are taken.
      const [x = 0, y = 0, width = 0, height = 0] = desktopArea;
      // The window manager tells one area for all monitors together.
      const workArea = intersect(bounds, toLogical({ x, y, width, height }, scaleFactor));
      const {
        dot_clock = 0,
        h_total = 1,
        v_total = 1,
      } = modes.modeinfos.find(({ id }) => id === mode) ?? {};
      // Pixels per second divided by pixels per frame, blanking included: 148500000 / (2200 *
      // 1125) = 60. A monitor without a known mode gets 0.
      const refreshRate = Math.round(dot_clock / (h_total * v_total || 1));
      return { id: name, pixels, bounds, workArea, scaleFactor, refreshRate, isPrimary, rotation };
    }),
  );
}

async function readCrtc(
  { randr }: X11,
  output: number,
): Promise<{ mode: number; rotation: number }> {
  // For a monitor without an output or a CRTC: no mode has the number 0, and a rotation of 1 means
  // upright.
  const none = { mode: 0, rotation: 1 };
  if (!output) return none;
  const { crtc } = await answer<{ crtc: number }>(done => randr.GetOutputInfo(output, 0, done));
  if (!crtc) return none;
  return answer<typeof none>(done => randr.GetCrtcInfo(crtc, 0, done));
}

/** GetMonitors of RandR 1.5, which the package does not have: monitors as the user sees them. */
function queryMonitors({ client, randr, root }: X11): Promise<RawMonitor[]> {
  return answer(callback => {
    const request = Buffer.alloc(12);
    request.writeUInt8(randr.majorOpcode, 0);
    request.writeUInt8(42, 1);
    // The length counts in units of four bytes: 12 / 4.
    request.writeUInt16LE(3, 2);
    request.writeUInt32LE(root, 4);
    request.writeUInt8(1, 8);
    // The X server numbers requests by counting them, so this one, put together by hand, has to be
    // counted too. The reply is found by that number, so its reader is entered before the request
    // is sent.
    client.seq_num += 1;
    client.replies[client.seq_num] = [readMonitorList, callback];
    client.pack_stream.put(request);
    client.pack_stream.submit(true);
  });
}

function readMonitorList(reply: Buffer): RawMonitor[] {
  const monitors: RawMonitor[] = [];
  // Offsets lack the first 8 bytes of the reply, which the package has read by then: the list
  // begins at 32 - 8 = 24, and the number of monitors is at 12 - 8 = 4.
  let offset = 24;
  for (let count = reply.readUInt32LE(4); count > 0; count -= 1) {
    const outputs = reply.readUInt16LE(offset + 6);
    monitors.push({
      name: reply.readUInt32LE(offset),
      isPrimary: reply.readUInt8(offset + 4) === 1,
      x: reply.readInt16LE(offset + 8),
      y: reply.readInt16LE(offset + 10),
      width: reply.readUInt16LE(offset + 12),
      height: reply.readUInt16LE(offset + 14),
      output: outputs > 0 ? reply.readUInt32LE(offset + 24) : 0,
    });
    // The numbers of the outputs follow each entry, four bytes each: with two outputs the next
    // monitor begins 32 bytes on. Mode and rotation are later read from the first output alone.
    offset += 24 + outputs * 4;
  }
  return monitors;
}

/** One factor for all displays: X11 has no other. Text follows all three settings in other programs, too. */
async function readScaleFactor(x11: X11): Promise<number> {
  const resources = await x11.getProperty(x11.root, x11.atom('RESOURCE_MANAGER'));
  // A missing entry counts as 96 dpi, and an unset or empty variable as 1. With 144 dpi and a
  // `GDK_SCALE` of 2, the factor is 1.5 * 2 = 3 before rounding.
  const dpi = /^Xft\.dpi:\s*([\d.]+)/m.exec(resources?.data.toString('latin1') ?? '')?.[1];
  const { GDK_SCALE, GDK_DPI_SCALE } = process.env;
  return roundScaleFactor(
    (Number(dpi || 96) / 96) * Number(GDK_SCALE || 1) * Number(GDK_DPI_SCALE || 1),
  );
}

function intersect(bounds: Rectangle, area: Rectangle): Rectangle {
  const x = Math.max(bounds.x, area.x);
  const y = Math.max(bounds.y, area.y);
  const width = Math.min(bounds.x + bounds.width, area.x + area.width) - x;
  const height = Math.min(bounds.y + bounds.height, area.y + area.height) - y;
  // Areas that do not overlap leave the whole monitor as its work area: with bounds from x = 1920
  // and an area that ends there, the width is 0.
  return width > 0 && height > 0 ? { x, y, width, height } : bounds;
}
