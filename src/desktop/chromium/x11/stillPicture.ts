import x11Package from 'x11';
import type { Point, Rectangle } from '../../../common/geometry';
import { holds } from '../../displayAt';
import type { X11 } from './connectX11';
import { INPUT, NOTHING, type PixelArea } from './windowShape';

const { ButtonPress, ButtonRelease } = x11Package.eventMask;

/** After its last change; a page that does not answer must not stay behind its picture. */
const LIMIT_MS = 3000;
const INCLUDE_INFERIORS = 1;
const AUTOMATIC = 0;
const UNREDIRECT_WINDOW = 3;

/**
 * Keeps a part of the screen as it looks now, while something changes below. The window system gives a
 * window its new size and shape at once, but Chromium paints it some frames later.
 */
export function createStillPicture({ client, root, depth, shape, composite }: X11, below: number) {
  let picture: { id: number; area: Rectangle } | undefined;
  /** Where the picture takes the mouse: a click on what is seen must not go to what lies there now. */
  let taken: { areas: PixelArea[]; corner: Point } | undefined;
  let limit: NodeJS.Timeout | undefined;

  /**
   * Where the window is, and where it will be. One that leaves its place tells what can be seen of it;
   * one that stays takes the mouse itself.
   */
  function hold(before: Rectangle, after: Rectangle, seen?: PixelArea[]): void {
    if (seen) taken ??= { areas: seen, corner: before };
    const area = join(before, after);
    if (!picture || !holds(picture.area, area)) show(area);
    else takeMouse(picture);
    clearTimeout(limit);
    limit = setTimeout(release, LIMIT_MS);
  }

  function takeMouse({ id, area }: NonNullable<typeof picture>): void {
    const { areas, corner } = taken ?? { areas: NOTHING, corner: area };
    shape.Rectangles(0, INPUT, id, corner.x - area.x, corner.y - area.y, areas);
  }

  function show(area: Rectangle): void {
    const last = picture;
    picture = { id: client.AllocID(), area: last ? join(last.area, area) : area };
    const { x, y, width, height } = picture.area;
    const pixels = client.AllocID();
    const copier = client.AllocID();
    client.CreatePixmap(pixels, root, depth, width, height);
    client.CreateGC(copier, root, { subwindowMode: INCLUDE_INFERIORS, graphicsExposures: 0 });
    client.CopyArea(root, pixels, copier, x, y, 0, 0, width, height);
    client.CreateWindow(picture.id, root, x, y, width, height, 0, 0, 0, 0, {
      overrideRedirect: 1,
      backgroundPixmap: pixels,
      // Window managers would take a click for one on the desktop, and the focus from its owner.
      doNotPropagateMask: ButtonPress | ButtonRelease,
    });
    takeMouse(picture);
    client.MapWindow(picture.id);
    client.FreePixmap(pixels);
    client.FreeGC(copier);
    if (last) {
      client.DestroyWindow(last.id);
      return;
    }
    // What is painted below has to be there once the picture goes.
    composite.RedirectWindow(below, AUTOMATIC);
  }

  function release(): void {
    if (!picture) return;
    clearTimeout(limit);
    client.DestroyWindow(picture.id);
    endRedirection();
    picture = undefined;
    taken = undefined;
  }

  /** The package's own request lacks its last bytes, which the server takes amiss. */
  function endRedirection(): void {
    const request = Buffer.alloc(12);
    request.writeUInt8(composite.majorOpcode, 0);
    request.writeUInt8(UNREDIRECT_WINDOW, 1);
    request.writeUInt16LE(request.length / 4, 2);
    request.writeUInt32LE(below, 4);
    client.seq_num += 1;
    client.pack_stream.put(request);
    client.pack_stream.submit(false);
  }

  return {
    hold,
    release,
    isHeld: () => picture !== undefined,
    is: (window: number) => window === picture?.id,
  };
}

function join(a: Rectangle, b: Rectangle): Rectangle {
  const x = Math.min(a.x, b.x);
  const y = Math.min(a.y, b.y);
  return {
    x,
    y,
    width: Math.max(a.x + a.width, b.x + b.width) - x,
    height: Math.max(a.y + a.height, b.y + b.height) - y,
  };
}
