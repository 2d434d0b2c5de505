/** The part of the package "x11" that this program uses. */
declare module 'x11' {
  // Returning true marks an error as dealt with; otherwise the package also emits it as 'error' on
  // the client. So callbacks for windows that may vanish return true.
  type Callback<Answer = void> = (error: Error | null | undefined, answer: Answer) => unknown;

  export interface XEvent {
    /** "MapNotify", "ConfigureNotify" … */
    name: string;
    type: number;
    seq: number;
    wid: number;
    /** Of a ConfigureNotify: the window that has changed. */
    wid1: number;
    /**
     * In a ReparentNotify, the new parent: the window manager's frame, or the root once there is
     * no frame.
     */
    parent: number;
    atom: number;
    x: number;
    y: number;
    width: number;
    height: number;
    overrideRedirect: boolean | number;
    /**
     * In button events this is the number of the button, so 1 is the primary one.
     */
    keycode: number;
    /** Of a ShapeNotify. */
    window: number;
    kind: number;
    /**
     * Zero once the window is back to its plain rectangle, which makes `createX11Window` apply its
     * shape again.
     */
    shaped: number;
    /** Of a change of focus. */
    mode: number;
    detail: number;
    buttons: number;
    /** The 32 bytes as they came. */
    rawData: Buffer;
  }

  export interface XPointer {
    /** The window right below the root that the pointer is in. */
    child: number;
    rootX: number;
    rootY: number;
    /**
     * Buttons and modifier keys as bits: 0x110 & 0x100 is not zero, so the primary button is down;
     * with 0x10 it is up.
     */
    keyMask: number;
  }

  // Requests go out without waiting, and the server handles them in order. Replies therefore come
  // in that order too: `checkPlace` relies on having the answer of `GetGeometry` before that of
  // `TranslateCoordinates`.
  export interface XClient {
    on(event: 'event', listener: (event: XEvent) => void): void;
    on(event: 'error', listener: (error: Error & { error?: number }) => void): void;
    on(event: 'end', listener: () => void): void;
    off(event: 'end', listener: () => void): void;
    seq_num: number;
    atoms: Record<string, number>;
    AllocID(): number;
    terminate(): void;
    require(extension: string, callback: Callback<never>): void;
    /**
     * With `onlyIfExists`, a name that the server does not know yet answers 0 instead of getting a
     * new atom.
     */
    InternAtom(onlyIfExists: boolean, name: string, callback: Callback<number>): void;
    CreateWindow(
      id: number,
      parent: number,
      x: number,
      y: number,
      width: number,
      height: number,
      borderWidth: number,
      depth: number,
      windowClass: number,
      visual: number,
      values: {
        overrideRedirect?: number;
        eventMask?: number;
        backgroundPixel?: number;
        backgroundPixmap?: number;
        doNotPropagateMask?: number;
      },
    ): void;
    DestroyWindow(id: number): void;
    CreatePixmap(id: number, like: number, depth: number, width: number, height: number): void;
    FreePixmap(id: number): void;
    CreateGC(
      id: number,
      like: number,
      values: { subwindowMode: number; graphicsExposures: number },
    ): void;
    FreeGC(id: number): void;
    CopyArea(
      from: number,
      to: number,
      gc: number,
      fromX: number,
      fromY: number,
      toX: number,
      toY: number,
      width: number,
      height: number,
    ): void;
    /**
     * The event mask replaces the one that this client had set on the window before, so pass all
     * wanted events together. Masks of other clients stay as they are.
     */
    ChangeWindowAttributes(
      id: number,
      values: { eventMask: number; backgroundPixmap?: number },
    ): void;
    ReparentWindow(id: number, parent: number, x: number, y: number): void;
    /**
     * With a window manager running, this is only a request for ordinary windows. MapNotify tells
     * when it has happened.
     */
    MapWindow(id: number): void;
    UnmapWindow(id: number): void;
    /**
     * Values left out stay unchanged. `stackMode` 0 puts the window above its siblings.
     */
    ConfigureWindow(
      id: number,
      values: { x?: number; y?: number; width?: number; height?: number; stackMode?: number },
    ): void;
    ChangeProperty(
      mode: 0,
      id: number,
      name: number,
      type: number,
      format: 8 | 32,
      data: number[] | string,
    ): void;
    DeleteProperty(id: number, name: number): void;
    /**
     * `offset` and `length` count units of four bytes, whatever the format of the property.
     */
    GetProperty(
      deleteIt: 0,
      id: number,
      name: number,
      type: number,
      offset: number,
      length: number,
      callback: Callback<{ type: number; format: number; data: Buffer }>,
    ): void;
    /**
     * With mask 0, the event goes to the client that created the destination window, which is how
     * `hide` reaches Chromium. The receiver sees the top bit of the first byte set.
     */
    SendEvent(destination: number, propagate: 0, mask: number, event: object): void;
    SendClientMessage(
      destination: number,
      id: number,
      messageType: number,
      format: 32,
      data: number[],
    ): void;
    /**
     * The point (0, 0) of a window gives its place on the screen when `to` is the root: a frame at
     * (100, 50) with the window at (4, 24) inside it answers (104, 74).
     */
    TranslateCoordinates(
      from: number,
      to: number,
      x: number,
      y: number,
      callback: Callback<{ destX: number; destY: number }>,
    ): void;
    GetWindowAttributes(id: number, callback: Callback<{ mapState: number }>): void;
    /**
     * The children come in stacking order, the lowest first.
     */
    QueryTree(id: number, callback: Callback<{ children: number[] }>): void;
    GetGeometry(id: number, callback: Callback<{ width: number; height: number }>): void;
    GetImage(
      format: 2,
      id: number,
      x: number,
      y: number,
      width: number,
      height: number,
      planes: number,
      callback: Callback<{ data: Buffer }>,
    ): void;
    /**
     * Also serves as a marker: its answer proves that the server has handled the requests sent
     * before it, as `apply` needs before it reports a window shown or hidden.
     */
    GetInputFocus(callback: Callback<unknown>): void;
    QueryPointer(id: number, callback: Callback<XPointer>): void;
    /** Answers 0 when no other program holds the pointer. */
    GrabPointer(
      id: number,
      ownerEvents: 0 | 1,
      eventMask: number,
      pointerMode: 0 | 1,
      keyboardMode: 1,
      confineTo: 0,
      cursor: 0,
      time: 0,
      callback: Callback<number>,
    ): void;
    UngrabPointer(time: 0): void;
    /** Lets a pointer go on that a grab with `pointerMode` 0 has halted. */
    AllowEvents(mode: number, time: 0): void;
    WarpPointer(
      from: 0,
      to: number,
      fromX: 0,
      fromY: 0,
      fromWidth: 0,
      fromHeight: 0,
      x: number,
      y: number,
    ): void;
    /**
     * Fails when another client has grabbed the same key and modifiers on that window. Modifiers
     * must match exactly, so Caps Lock or Num Lock make a different combination.
     */
    GrabKey(
      id: number,
      ownerEvents: 0,
      modifiers: number,
      keycode: number,
      pointerMode: 1,
      keyboardMode: 1,
      callback: Callback,
    ): void;
    UngrabKey(id: number, keycode: number, modifiers: number): void;
    GetKeyboardMapping(first: number, count: number, callback: Callback<number[][]>): void;
    /** What the package's own extensions write requests with. */
    pack_stream: { put(packet: Buffer): void; submit(expectsReply: boolean): void };
    /**
     * Keyed by the sequence number of the request: first the function that unpacks the reply, then
     * the callback that gets the result.
     */
    replies: Record<number, [(body: Buffer) => unknown, Callback<never>]>;
  }

  export interface XDisplay {
    client: XClient;
    screen: { root: number; root_depth: number }[];
    min_keycode: number;
    max_keycode: number;
    resource_base: number;
    /**
     * The bits that this client may vary in its own IDs; the remaining bits equal `resource_base`.
     */
    resource_mask: number;
  }

  const x11: {
    createClient(options: { display: string }, callback: Callback<XDisplay>): XClient;
    /**
     * Bits to be joined with |: ButtonPress 4 and ButtonRelease 8 give 12.
     */
    eventMask: Record<
      | 'ButtonPress'
      | 'ButtonRelease'
      | 'EnterWindow'
      | 'FocusChange'
      | 'KeyPress'
      | 'LeaveWindow'
      | 'PropertyChange'
      | 'StructureNotify'
      | 'SubstructureNotify'
      | 'SubstructureRedirect'
      | 'VisibilityChange',
      number
    >;
    keySyms: Record<string, { code: number } | undefined>;
  };
  export default x11;
}
