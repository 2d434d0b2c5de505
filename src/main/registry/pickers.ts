import type { Point, Rectangle, Size } from '../../common/geometry';
import { DEFAULT_COLOR_PICK_TAB_PLACEMENT } from '../../common/picker/openDirection';
import type {
  ColorPickTabPlacement,
  ColorPickVerticalAnchor,
  ColorPickWindowConfig,
} from '../../common/picker/windowRecords';
import type {
  ColorPickApplication,
  ColorPickDangerousPanelReport,
  ColorPickTabConfig,
  ColorPickWindowMode,
} from '../../common/protocol/colorPickConfig';
import type { ColorPickUpdateColorData } from '../../common/protocol/pickerMessages';
import { perDesktop } from '../../desktop/current';
import type { DesktopWindow, Timer } from '../../desktop/desktop';

/** All that the main process keeps about one picker window; it goes when the window closes. */
export interface ColorPickWindowEntry {
  readonly windowId: number;
  readonly window: DesktopWindow;
  readonly tracker: WindowTracker;
  /** `life/createWindow` alone sets it. */
  application?: ColorPickApplication;
  /** The device the window serves; a show from another device changes it (`life/showWindow`). */
  deviceId: string;
  /** Once set by `life/showData` it never changes. */
  windowMode?: ColorPickWindowMode;

  // What its page is told
  /** Shows and the page replace it (`life`); its places belong to `pin`. */
  config: ColorPickWindowConfig;
  /** `places/tabRail` alone changes it. */
  tabPlacement: ColorPickTabPlacement;
  /** `page/rememberEdits` alone changes it. */
  tabConfig?: ColorPickTabConfig[] | null;
  /** Its page was laid out like another picker's; `life/waitingPicker` alone changes it. */
  hasBorrowedTabs?: boolean;
  /** `life/showData` alone changes it. */
  dangerousPanelReports?: ColorPickDangerousPanelReport[] | null;
  readonly handOver: HandOver;
  readonly colors: ColorHandOver;
  /** Of a window that is shown already although its page has not applied its configuration. */
  earlyShow?: EarlyShow;
  /** Its page keeps crashing, so the window was closed (`life/revivePage`). */
  hasFailed?: boolean;

  // Who moves the window
  readonly drag: UserDrag;
  readonly dragSample: DragSample;
  /** During a drag; `moves/dragPlacement` alone changes it. */
  dragSize?: Size;
  readonly ownMoves: OwnMoves;
  /**
   * Stretched while the user resizes its panel, until it has collapsed: nothing else may move it.
   * `resize/userResize` alone changes it.
   */
  isResizeCarrier?: boolean;

  // Where it belongs
  readonly pin: Pin;
  /** The cursor beside which the window was placed last; `places/placement` alone changes it. */
  followedCursor?: Point;

  // Its layout
  layout: WindowLayout;
  workAnchors: WorkAnchors;
  /** What the page is drawing for; `moves/ownMoves` alone changes it. */
  pendingLayout?: PendingLayout;
  readonly deferredLayout: DeferredLayout;
  /**
   * Ends the animation that moves the window. The page is drawn for the bounds at its end, so the window
   * gets them at once, except for what `stay` names. `moves/animatedMove` alone changes it.
   */
  cancelLayoutAnimation?: (stay?: Partial<Rectangle>) => void;
  /** The page knows that its panel touches the top; `layout/collapse` alone changes it. */
  pinnedPanelTopSnapped?: boolean;
}

/** Follows the window's moves, and the pointer in and out of it. What it is to know, it is told here. */
export interface WindowTracker {
  /** The window does not move any more; its page hears of it. */
  cancelMoving(): void;
  dragBegun(entry: ColorPickWindowEntry): void;
  /** The user has let go: the window settles. `force` also when no move was seen. */
  finishMoving(force?: boolean): void;
  /** The user has dropped the window; macOS may move it once more. */
  expectSnap(): void;
  markMoving(bounds?: Rectangle): void;
  setPointerHoverReported(hovered: boolean): void;
  refreshHover(): void;
  /** The device of the window hears that the pointer has left; the next refresh looks anew. */
  announceLeave(): void;
  forceMouseOut(): void;
}

/** Numbers the configurations of the page; `page/configHandOver` alone changes it. */
interface HandOver {
  /** The last one that was sent; 0 at creation. */
  revision: number;
  /** Ends the waits for the page to apply a revision. */
  readonly waits: Map<number, () => void>;
  /** Raised by every hide and destroy, so that a waiting show knows it was overtaken. */
  showToken: number;
}

/** Colours from outside on their way to the page; `page/colorUpdates` alone changes it. */
interface ColorHandOver {
  areHeard: boolean;
  pending?: ColorPickUpdateColorData;
}

/** `moves/userDrag` alone changes it. */
interface UserDrag {
  isActive: boolean;
  lastStepAt: number;
}

/** What the user's last drag has really reached; `moves/dragSample` alone changes it. */
interface DragSample {
  isOpen: boolean;
  place?: Point;
  /** The pinned place when the drag began. */
  origin?: Point;
}

/** Tells the system's own moves from those of the user; `moves/ownMoves` alone changes it. */
interface OwnMoves {
  underWay: number;
  /** Window systems report moves late. */
  reportedUntil: number;
  /** To where the last one has led. */
  place?: Point;
}

/**
 * How the window is pinned. The place itself is `config.residentX` and `config.residentY`.
 * `window/pinnedPlace` alone changes all of it.
 */
interface Pin {
  /** The window is pinned but follows the cursor for now. */
  isHeld: boolean;
  state?: PinState;
  /** The number of displays for which the place was chosen. */
  monitorCount?: number;
}

/**
 * How a pinned place has come through display changes. Absent: the user has chosen it with the present
 * displays.
 */
type PinState =
  /** No display shows it any more: the window waits elsewhere for its return. */
  | 'displaced'
  /** The window was put back there, and the device service remembers the place already. */
  | 'restored';

/** What the window was laid out for last; `window/windowLayout` alone changes it. */
export interface WindowLayout {
  size?: Size;
  workAreaSize?: Size;
  visibleContent?: VisibleWorkContent;
  editExpansion?: EditLayoutExpansion;
  /** Its size before its layout was edited, as long as that goes on. */
  workSize?: Size;
  /** Which of its points lies under the cursor when it opens there. */
  pickerCenterOffset?: Point;
}

/** What stays put when a layout changes the height: one of the two. `window/workAnchors` alone changes it. */
export interface WorkAnchors {
  edges?: { top: number; bottom: number };
  centerY?: number;
}

export interface PendingLayout {
  readonly bounds: Rectangle;
  /** Once there, the window keeps its top edge for the layouts to come. */
  readonly commitsTopAnchor: boolean;
}

/** Waits for the end of a drag; `layout/applyLayout` alone changes it. */
interface DeferredLayout {
  /** Without a place while the user drags the window. */
  bounds?: Size & Partial<Point>;
  dragStepAt?: number;
  timer?: Timer;
}

/** What the window was placed for with a size that it does not keep; `life/showWindow` alone changes it. */
export interface EarlyShow {
  /** The configuration that the page has yet to apply. */
  revision: number;
  /** Of a pinned window, and what had to be made of it for the window to fit there. */
  pinnedPlace: Point | null;
  correctedPlace: Point | undefined;
}

/** The panel that shows inside a taller, otherwise transparent window. */
export interface VisibleWorkContent {
  height: number;
  offsetY: number;
  anchor: ColorPickVerticalAnchor;
}

/** Where the window stood for work, and where editing has put it. */
export interface EditLayoutExpansion {
  workX: number;
  workY: number;
  expandedX: number;
  expandedY: number;
}

/** Every picker window by its id, in the order of creation. */
export const colorPickWindows = perDesktop(() => new Map<number, ColorPickWindowEntry>());

/** The window is a picker's from now until it has closed. */
export function registerPicker(
  known: Pick<
    ColorPickWindowEntry,
    'window' | 'tracker' | 'deviceId' | 'config' | 'windowMode' | 'application'
  >,
): ColorPickWindowEntry {
  const { window } = known;
  const entry: ColorPickWindowEntry = {
    ...known,
    windowId: window.id,
    tabPlacement: { ...DEFAULT_COLOR_PICK_TAB_PLACEMENT },
    handOver: { revision: 0, waits: new Map(), showToken: 0 },
    colors: { areHeard: false },
    drag: { isActive: false, lastStepAt: 0 },
    dragSample: { isOpen: false },
    ownMoves: { underWay: 0, reportedUntil: 0 },
    pin: { isHeld: false },
    layout: {},
    workAnchors: {},
    deferredLayout: {},
  };
  colorPickWindows.set(window.id, entry);
  window.on('closed', () => colorPickWindows.delete(window.id));
  return entry;
}
