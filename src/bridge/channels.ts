/*
 * Holds the contract between pages and the main process as two tables, one for what pages send and
 * one for the events they receive. An entry is a small object with its kind at run time, while its
 * arguments and answer exist only as types. The types at the end read the tables back: they sort
 * the names by kind and look up arguments and answer by name, so that callers are checked against
 * the entry. A new channel is therefore declared in a table first, and then needs a member in the
 * page API.
 */
import type { Lch } from '../common/color/spaces';
import type { Point, Rectangle } from '../common/geometry';
import type { SharedColorTask } from '../common/picker/sharedColor';
import type {
  ColorPickApplyLayoutOptions,
  ColorPickClientPoint,
  ColorPickConfigPayload,
  ColorPickLayoutMetrics,
  ColorPickNumericKey,
  ColorPickPointerDevice,
  ColorPickResidentModeRequest,
  ColorPickUserResizeEnd,
  ColorPickUserResizeGeometry,
  ColorPickUserResizeRequest,
  ColorPickUserResizeStart,
  ColorPickVisiblePanel,
  ColorPickWindowConfig,
  SwatchBatchExportReply,
  SwatchBatchExportRequest,
  SwatchExportReply,
  SwatchExportRequest,
  SwatchFileReply,
  SwatchFilesReply,
  SwatchFolderReply,
} from '../common/picker/windowRecords';
import type {
  PortalHideOptions,
  PortalPositionOptions,
  PortalShowOptions,
} from '../common/portalRecords';
import type { WebSocketMessage } from '../common/protocol/envelope';
import type { ColorPickUpdateColorData } from '../common/protocol/pickerMessages';

/**
 * Every channel between pages and the main process, declared once: its kind, its arguments and its
 * answer. A channel travels under its member name.
 */

interface Channel<Kind extends string, Args extends unknown[], Answer = void> {
  /**
   * A literal such as 'request', by which the names are sorted further down. It is the only part
   * of an entry that exists at run time.
   */
  kind: Kind;
  /** Types only; nothing is stored here. */
  types?: (...args: Args) => Answer;
}

/** The page waits for the answer. */
const request = <Args extends unknown[], Answer = void>(): Channel<'request', Args, Answer> => ({
  kind: 'request',
});
/**
 * Arguments default to none, so a bare oneWay() is a channel without arguments. There is no answer
 * parameter: the answer is void, and a page cannot learn from such a channel whether anything came
 * of its message.
 */
const oneWay = <Args extends unknown[] = []>(): Channel<'oneWay', Args> => ({ kind: 'oneWay' });
/** The page's script stands still until the answer is there. */
const synchronous = <Args extends unknown[], Answer>(): Channel<'sync', Args, Answer> => ({
  kind: 'sync',
});
/**
 * As with oneWay, a bare event() carries nothing. The arguments are those that the page's listener
 * gets.
 */
const event = <Args extends unknown[] = []>(): Channel<'event', Args> => ({ kind: 'event' });

/**
 * What pages send. The table has no type annotation on purpose of its types: declared as
 * ChannelTable, its names would widen to string and the arguments of the single entries would be
 * lost. A request without arguments is written request<[]>, since that maker has no default for
 * them and a bare request() would accept any list; its answer is void unless a second type is
 * given. A key is also the name under which the message travels, so renaming one changes both ends
 * at once.
 */
export const IpcChannelRendererToMain = {
  WindowMinimize: oneWay(),
  WindowMaximize: oneWay(),
  WindowClose: oneWay(),
  WindowOpenDevTools: oneWay<[windowId: number]>(),

  ColorPickWindowShow: oneWay<[config: Partial<ColorPickWindowConfig>]>(),
  ColorPickWindowClose: oneWay<[isResident: boolean]>(),
  ColorPickWindowGetConfig: request<[], ColorPickConfigPayload>(),
  ColorPickWindowGetBounds: request<[], Rectangle | null>(),
  ColorPickWindowSetPosition: oneWay<[position: Point & { dragging?: boolean }]>(),
  ColorPickWindowSetPositionByMouse: request<[centerOffset?: Point]>(),
  ColorPickWindowStartMove: oneWay(),
  ColorPickWindowRaiseToFront: oneWay(),
  ColorPickWindowCollapseVisiblePanel: synchronous<[panel: ColorPickVisiblePanel], boolean>(),
  ColorPickWindowFinishMove: oneWay(),
  ColorPickWindowBeginBandedPenDrag: synchronous<[], boolean>(),
  ColorPickWindowSetResidentMode: request<[mode: ColorPickResidentModeRequest]>(),
  ColorPickWindowUpdateConfig:
    request<
      [patch: Partial<ColorPickWindowConfig>, options?: { publishPinnedLocation?: boolean }]
    >(),
  ColorPickWindowSetLayoutMetrics: request<
    [metrics: ColorPickLayoutMetrics, options?: { applyBounds?: boolean }],
    Rectangle | null
  >(),
  ColorPickWindowApplyLayoutBounds:
    request<[bounds: Rectangle, options?: ColorPickApplyLayoutOptions]>(),
  ColorPickWindowUserResizeBegin: synchronous<
    [start: ColorPickUserResizeRequest],
    ColorPickUserResizeStart | null
  >(),
  ColorPickWindowUserResizeExpandCarrier: synchronous<[], ColorPickUserResizeGeometry | null>(),
  ColorPickWindowUserResizeCollapseReady: oneWay<[token: number]>(),
  ColorPickWindowUserResizeEnd: oneWay<[pointerScreenY?: number]>(),
  ColorPickConfigApplied: oneWay<[revision: number]>(),
  ColorPickColorUpdateReady: oneWay(),
  ColorPickWindowGetMouseHover: request<[], boolean>(),
  ColorPickWindowReportPointerHover: oneWay<[hovered: boolean]>(),
  ColorPickWindowReportPointerPressed: oneWay<[pressed: boolean]>(),
  ColorPickWindowReportInputFocus: oneWay<[focused: boolean]>(),
  ColorPickWindowGetSpacePanState: request<[], boolean>(),
  ColorPickWindowSetNumericEditing: oneWay<[editing: boolean]>(),
  ColorPickWindowSetIgnoreMouseEvents: oneWay<[ignore: boolean, options?: { forward?: boolean }]>(),
  ColorPickWindowSetFocusable: oneWay<[focusable: boolean]>(),
  ColorPickWindowGetCursorClientPoint: request<
    [],
    (Point & { device: ColorPickPointerDevice }) | null
  >(),
  ColorPickWindowReportSolidClientRects:
    oneWay<[rectangles: Rectangle[], viewportHeight: number]>(),
  ColorPickWindowOpenDevTools: oneWay<[isResident: boolean]>(),
  ColorPickUsageColorChanged:
    oneWay<
      [
        change: {
          source: 'host' | 'panel';
          deviceId: string;
          color: Lch;
          application?: string;
        },
      ]
    >(),
  ColorPickSwatchExportSave: request<[request: SwatchExportRequest], SwatchExportReply>(),
  ColorPickSwatchBatchExportChooseDirectory: request<[], SwatchFolderReply>(),
  ColorPickSwatchBatchExportSave: request<
    [request: SwatchBatchExportRequest],
    SwatchBatchExportReply
  >(),
  ColorPickSwatchExportOpenFolder: request<[directoryPath: string], boolean>(),
  ColorPickSwatchImportOpen: request<[], SwatchFilesReply>(),
  ColorPickSwatchImageImportOpen: request<[], SwatchFileReply>(),
  ColorPickSwatchClipboardImageRead: request<[], SwatchFileReply>(),
  ColorPickSharedColorTaskPush: request<[task: SharedColorTask], boolean>(),

  PortalWindowShow: request<[key: string, options: PortalShowOptions], boolean>(),
  PortalWindowHide: oneWay<[key: string, options: PortalHideOptions & { requestId: number }]>(),
  PortalWindowSendAction: oneWay<[key: string, action: unknown, requestId: number]>(),
  PortalWindowSetAlwaysOnTop: request<[key: string, options: { alwaysOnTop: boolean }], boolean>(),
  PortalWindowSetParentWindow: request<[key: string, parent: 'parent' | null], boolean>(),
  PortalWindowSetSize: request<
    [key: string, size: { width: number; height: number; animate?: boolean }],
    boolean
  >(),
  PortalWindowSetPosition: request<[key: string, position: PortalPositionOptions], boolean>(),

  I18nListLanguages: request<[], string[]>(),
  I18nLoadTranslations: request<[code: string], Record<string, string>>(),
  I18nGetSystemLanguage: request<[], string>(),
  I18nSetMainLanguage: request<[code: string], true>(),

  IpcSignalGet: request<[key: string], unknown>(),
  /** `before` is the value in which the page has changed something, when others may change it, too. */
  IpcSignalSet: request<[key: string, value: unknown, before?: unknown], unknown>(),
  IpcSignalSubscribe: request<[key: string], true>(),
  IpcSignalUnsubscribe: oneWay<[key: string]>(),
  IpcSignalCleanup: oneWay(),

  PresetUpdateData: request<[]>(),
  BuildInUpdateData: request<[]>(),

  WebSocketSubscribe: request<[]>(),
  WebSocketUnsubscribe: oneWay(),
  WebSocketSend: oneWay<[message: string]>(),
} as const;

/**
 * What pages receive. The entries are events throughout, and EventChannel relies on that: it takes
 * all keys without looking at their kind. The names must differ from those in the other table,
 * because the two are joined below for looking up types.
 */
export const IpcChannelMainToRenderer = {
  ColorPickConfigChanged: event<[payload: ColorPickConfigPayload]>(),
  ColorPickColorUpdated: event<[update: ColorPickUpdateColorData]>(),
  ColorPickMouseHoverChanged: event<[hovered: boolean]>(),
  ColorPickPenActivityChanged: event<[active: boolean]>(),
  ColorPickSyntheticPointerDown: event<[point: ColorPickClientPoint]>(),
  ColorPickSyntheticPointerUp: event<[point: ColorPickClientPoint]>(),
  ColorPickGlobalMouseDown: event<[point: ColorPickClientPoint]>(),
  ColorPickSpacePanChanged: event<[active: boolean]>(),
  ColorPickNumericKey: event<[key: ColorPickNumericKey]>(),
  ColorPickWindowMovingChanged:
    event<[moving: boolean, bounds?: Rectangle, workAreaChanged?: boolean]>(),
  ColorPickPinnedPanelTopSnap: event<[snap: { relayout: boolean }]>(),
  ColorPickWindowUserResizeTick: event<[geometry: ColorPickUserResizeGeometry]>(),
  ColorPickWindowUserResizeEnded: event<[end: ColorPickUserResizeEnd]>(),
  ColorPickWindowUserResizeCollapsePrepare: event<[token: number]>(),
  ColorPickWindowWillHide: event(),
  ColorPickWindowDidShow: event(),
  ColorPickMorvaneHoverSync: event(),
  ColorPickUsageOccurred: event<[usage: { color: Lch }]>(),
  PortalWindowResult: event<[key: string, result: unknown, requestId: number]>(),
  IpcSignalUpdated: event<[update: { key: string; value: unknown }]>(),
  WebSocketMessage: event<[message: WebSocketMessage]>(),
} as const;

/**
 * The loosest form that a table of channels fits. The arguments are never[] because parameters are
 * compared the other way round: a function that takes [key: string] can stand for one that takes
 * never[], but not for one that takes unknown[].
 */
type ChannelTable = Record<string, Channel<string, never[], unknown>>;

/**
 * Gives the names of one kind as a union, in two steps: the mapped type replaces each entry by its
 * own name or by never, and indexing with keyof Table collects these values, where never vanishes.
 * For 'request', WindowClose becomes never and PresetUpdateData becomes 'PresetUpdateData', so
 * only the latter remains.
 */
type ChannelsOfKind<Table extends ChannelTable, Kind extends string> = {
  /**
   * The test looks at `kind` alone, so differing arguments and answers do not matter.
   */
  [Name in keyof Table]: Table[Name] extends { kind: Kind } ? Name : never;
}[keyof Table] &
  string;

/**
 * These three split the first table by kind, and each is what one helper of the page API accepts.
 * Giving a channel another kind moves its name to another union, so calls through the former
 * helper no longer compile.
 */
export type RequestChannel = ChannelsOfKind<typeof IpcChannelRendererToMain, 'request'>;
export type OneWayChannel = ChannelsOfKind<typeof IpcChannelRendererToMain, 'oneWay'>;
export type SyncChannel = ChannelsOfKind<typeof IpcChannelRendererToMain, 'sync'>;
/**
 * No filter by kind is needed, as this table holds only events.
 */
export type EventChannel = keyof typeof IpcChannelMainToRenderer;

/**
 * Reads arguments and answer back out of an entry's type, by way of the optional `types` member;
 * without that member there would be nothing to infer them from. The entry of
 * ColorPickWindowGetBounds gives { args: []; answer: Rectangle | null }.
 */
type Signature<C> =
  C extends Channel<string, infer Args, infer Answer> ? { args: Args; answer: Answer } : never;

/**
 * An intersection, not a union: keyof then yields the names of both tables, whereas on a union it
 * would yield only names that they share, and there are none.
 */
type AllChannels = typeof IpcChannelRendererToMain & typeof IpcChannelMainToRenderer;
/**
 * The tuple to spread into a call. For PortalWindowSetSize it is a key and a record of width,
 * height and an optional `animate`; for WindowClose it is empty.
 */
export type ChannelArgs<Name extends keyof AllChannels> = Signature<AllChannels[Name]>['args'];
/**
 * For one-way channels and events this is void. For requests it is the type before it is wrapped
 * in a promise, so ColorPickWindowGetMouseHover gives boolean.
 */
export type ChannelAnswer<Name extends keyof AllChannels> = Signature<AllChannels[Name]>['answer'];
