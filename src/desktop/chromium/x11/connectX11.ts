import x11, { type XClient, type XEvent } from 'x11';
import type { Unsubscribe } from '../../desktop';

const ATOMS = [
  'WM_CHANGE_STATE',
  '_MOTIF_WM_HINTS',
  '_NET_ACTIVE_WINDOW',
  '_NET_CLIENT_LIST_STACKING',
  '_NET_CURRENT_DESKTOP',
  '_NET_FRAME_EXTENTS',
  '_NET_REQUEST_FRAME_EXTENTS',
  '_NET_SUPPORTED',
  '_NET_WM_DESKTOP',
  '_NET_WM_PID',
  '_NET_WM_STATE',
  '_NET_WM_STATE_ABOVE',
  '_NET_WM_STATE_FULLSCREEN',
  '_NET_WM_STATE_HIDDEN',
  '_NET_WM_STATE_MAXIMIZED_HORZ',
  '_NET_WM_STATE_MAXIMIZED_VERT',
  '_NET_WM_STATE_SKIP_PAGER',
  '_NET_WM_STATE_SKIP_TASKBAR',
  '_NET_WM_USER_TIME',
  '_NET_WM_WINDOW_OPACITY',
  '_NET_WORKAREA',
] as const;

/** Some are the same on every server. */
export type AtomName =
  | (typeof ATOMS)[number]
  | 'ATOM'
  | 'CARDINAL'
  | 'RESOURCE_MANAGER'
  | 'WINDOW'
  | 'WM_HINTS'
  | 'WM_NORMAL_HINTS'
  | 'WM_SIZE_HINTS'
  | 'WM_TRANSIENT_FOR';

interface Extensions {
  shape: {
    /** Operation 0 sets; kind 0 is what is seen, 2 what takes the mouse. */
    Rectangles(
      operation: 0,
      kind: 0 | 2,
      id: number,
      x: number,
      y: number,
      areas: number[][],
    ): void;
    /** Without a bitmap the whole window counts again. */
    SelectInput(id: number, enable: 1): void;
    Mask(operation: 0, kind: 0 | 2, id: number, x: 0, y: 0, bitmap: 0): void;
  };
  composite: {
    majorOpcode: number;
    /** Keeps all that is painted in the window; with 0 the server itself puts that on the screen. */
    RedirectWindow(id: number, update: 0): void;
  };
  xtest: {
    FakeInput(type: number, detail: number, time: 0, root: number, x: number, y: number): void;
  };
  xinput: { XISelectEvents(id: number, masks: { deviceId: number; mask: string[] }): void };
  res: {
    QueryClientIds(specs: { client: number; mask: 2 }[], reply: Reply<{ value: number[] }[]>): void;
  };
  randr: RandR;
}

type Reply<Answer> = (error: Error | null | undefined, answer: Answer) => boolean;

export interface ScreenMode {
  id: number;
  dot_clock: number;
  h_total: number;
  v_total: number;
}

export interface RandR {
  majorOpcode: number;
  SelectInput(id: number, mask: number): void;
  GetScreenResourcesCurrent(
    id: number,
    reply: Reply<{ modeinfos: ScreenMode[]; outputs: number[] }>,
  ): void;
  GetOutputInfo(id: number, time: 0, reply: Reply<{ crtc: number }>): void;
  GetCrtcInfo(id: number, time: 0, reply: Reply<{ mode: number; rotation: number }>): void;
}

/** A connection to the X server, with all that it takes to speak to the window manager. */
export interface X11 extends Extensions {
  readonly client: XClient;
  readonly root: number;
  /** Bits of a pixel on the screen. */
  readonly depth: number;
  readonly keycodes: { first: number; last: number };
  /** The part of a resource's number that tells its owner. */
  ownerOf(id: number): number;
  /** Made by this connection. Its windows are helpers that no user and no window manager knows. */
  isOwn(id: number): boolean;
  atom(name: AtomName): number;
  onEvent(listener: (event: XEvent) => void): Unsubscribe;
  getProperty(id: number, name: number): Promise<{ type: number; data: Buffer } | undefined>;
  getNumbers(id: number, name: AtomName): Promise<number[]>;
  close(): void;
}

export async function connectX11(display: string, lost = () => {}): Promise<X11> {
  const { client, screen, ...setup } = await answer<import('x11').XDisplay>(callback => {
    x11.createClient({ display }, callback);
  }).catch(({ message }) => {
    throw new Error(`DISPLAY is "${display}", but no X server answers there (${message})`);
  });
  // Windows may close while a request about them is on its way.
  client.on('error', () => {});
  client.on('end', lost);
  // The package has one list for all connections, but each server numbers its atoms anew.
  client.atoms = { ...client.atoms };

  const { root = 0, root_depth: depth = 24 } = screen[0] ?? {};
  const { PropertyChange, StructureNotify, SubstructureNotify } = x11.eventMask;
  client.ChangeWindowAttributes(root, {
    eventMask: PropertyChange | StructureNotify | SubstructureNotify,
  });
  const listeners = new Set<(event: XEvent) => void>();
  client.on('event', event => {
    // Here the package calls the window that the event is about by another name.
    if (event.name === 'ConfigureNotify') event.wid = event.wid1;
    for (const listener of [...listeners]) listener(event);
  });

  const extension = <Name extends keyof Extensions>(name: Name) =>
    answer<Extensions[Name]>(callback => client.require(name, callback as never));
  const [shape, composite, xtest, xinput, res, randr] = await Promise.all([
    extension('shape'),
    extension('composite'),
    extension('xtest'),
    extension('xinput'),
    extension('res'),
    extension('randr'),
    ...ATOMS.map(name => answer<number>(done => client.InternAtom(false, name, done))),
  ]);

  // The package remembers the atoms that it was asked for.
  const atom = (name: AtomName) => client.atoms[name] as number;
  const getProperty = (id: number, name: number) =>
    answer<{ type: number; data: Buffer }>(callback => {
      client.GetProperty(0, id, name, 0, 0, 4096, callback);
    }).catch(() => undefined);

  const ownerOf = (id: number) => (id & ~setup.resource_mask) >>> 0;
  return {
    client,
    root,
    depth,
    keycodes: { first: setup.min_keycode, last: setup.max_keycode },
    shape,
    composite,
    xtest,
    xinput,
    res,
    randr,
    ownerOf,
    isOwn: id => ownerOf(id) === setup.resource_base,
    atom,
    onEvent(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    getProperty,
    async getNumbers(id, name) {
      const data = (await getProperty(id, atom(name)))?.data ?? Buffer.alloc(0);
      return Array.from({ length: data.length >> 2 }, (_, index) => data.readUInt32LE(index * 4));
    },
    close() {
      client.off('end', lost);
      client.terminate();
    },
  };
}

/** A request of the package as a promise. A true result tells it that the failure was seen. */
export function answer<Answer>(ask: (reply: Reply<Answer>) => void): Promise<Answer> {
  return new Promise((resolve, reject) => {
    ask((error, value) => {
      if (error) reject(error);
      else resolve(value);
      return true;
    });
  });
}
