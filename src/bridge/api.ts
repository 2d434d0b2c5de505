/*
 * Builds the object of grouped functions through which a page talks to the main process, on top of
 * a transport that knows only channel names and argument lists. Four small helpers, one for each
 * kind of channel, tie a name to the arguments and answer declared in the channel table; the
 * members are made from these. Most pass their arguments through, while some gather several
 * parameters into the one record that the channel carries, or take an event's record apart for the
 * callback. Nothing is remembered here: listeners and pending answers are the transport's concern.
 */
import type { PageTransport } from '../common/pageTransport';
import type {
  ChannelAnswer,
  ChannelArgs,
  EventChannel,
  OneWayChannel,
  RequestChannel,
  SyncChannel,
} from './channels';

/**
 * Derived from what createApi returns, so a member added or changed there changes the type that
 * pages see, with nothing to keep in step by hand.
 */
export type PageApi = ReturnType<typeof createApi>;

/**
 * It has to be `var`: a global declared with `let` or `const` would not be a property of
 * globalThis. The type does not admit undefined, so the compiler will not remind a page that may
 * run without a desktop to test for it.
 */
declare global {
  /** All that a page can ask of the main process. Absent in a page that no desktop opened. */
  var api: PageApi;
}

type Callback<Args extends unknown[]> = (...args: Args) => void;

/** Each member is one channel; the main process checks what it is sent. */
export function createApi(transport: PageTransport) {
  // The generic C is the literal channel name, from which both the argument tuple and the answer
  // follow. The cast is a promise to the compiler only; the answer is not checked when it arrives.
  const request = <C extends RequestChannel>(channel: C, ...args: ChannelArgs<C>) =>
    transport.request(channel, args) as Promise<ChannelAnswer<C>>;
  const send = <C extends OneWayChannel>(channel: C, ...args: ChannelArgs<C>): void =>
    transport.send(channel, args);
  // Returns the answer itself, not a promise, so a caller can act on it within the same event
  // handler.
  const sendSync = <C extends SyncChannel>(channel: C, ...args: ChannelArgs<C>) =>
    transport.sendSync(channel, args) as ChannelAnswer<C>;
  // Hands back what the transport's `on` returns, the function that removes this listener. Each
  // call wraps the callback anew, so registering one callback twice gives two listeners that are
  // removed separately.
  const listen = <C extends EventChannel>(channel: C, callback: Callback<ChannelArgs<C>>) =>
    transport.on(channel, (...args) => callback(...(args as ChannelArgs<C>)));

  // Members that pass their arguments on as they are. Members without arguments are written out,
  // so that a click handler does not send its event along.
  const requestWith =
    <C extends RequestChannel>(channel: C) =>
    (...args: ChannelArgs<C>) =>
      request(channel, ...args);
  // The types do not limit what is passed at run time: whatever a caller hands over goes along,
  // surplus arguments included. Use it only for members that take arguments.
  const sendWith =
    <C extends OneWayChannel>(channel: C) =>
    (...args: ChannelArgs<C>) =>
      send(channel, ...args);
  // Fits events whose arguments pages take just as they are sent; where the form differs or has to
  // be tidied, the member calls `listen` with a callback of its own.
  const listenTo =
    <C extends EventChannel>(channel: C) =>
    (callback: Callback<ChannelArgs<C>>) =>
      listen(channel, callback);

  // These three are read once, when the API is made. A later change in the transport would not
  // show here.
  return {
    platform: transport.platform,
    systemVersion: transport.systemVersion,
    windowsAreCut: transport.windowsAreCut,

    windowControl: {
      minimize: () => send('WindowMinimize'),
      maximize: () => send('WindowMaximize'),
      close: () => send('WindowClose'),
      openDevTools: sendWith('WindowOpenDevTools'),
    },

    colorPick: {
      show: sendWith('ColorPickWindowShow'),
      close: sendWith('ColorPickWindowClose'),
      getConfig: () => request('ColorPickWindowGetConfig'),
      getBounds: () => request('ColorPickWindowGetBounds'),
      // Packs the coordinates into the one record of the channel: setPosition(1, 2, { dragging:
      // true }) sends { x: 1, y: 2, dragging: true }. Without options, `dragging` is undefined.
      setPosition: (x: number, y: number, options?: { dragging?: boolean }) =>
        send('ColorPickWindowSetPosition', { x, y, dragging: options?.dragging }),
      // The index [0] takes the type of the first argument out of the channel's tuple, so the
      // table remains the only place that declares it.
      collapseVisiblePanel: (panel: ChannelArgs<'ColorPickWindowCollapseVisiblePanel'>[0]) =>
        sendSync('ColorPickWindowCollapseVisiblePanel', panel),
      startMove: () => send('ColorPickWindowStartMove'),
      raiseToFront: () => send('ColorPickWindowRaiseToFront'),
      finishMove: () => send('ColorPickWindowFinishMove'),
      beginBandedPenDrag: () => sendSync('ColorPickWindowBeginBandedPenDrag'),
      updateConfig: requestWith('ColorPickWindowUpdateConfig'),
      setLayoutMetrics: requestWith('ColorPickWindowSetLayoutMetrics'),
      applyLayoutBounds: requestWith('ColorPickWindowApplyLayoutBounds'),
      beginUserResize: (start: ChannelArgs<'ColorPickWindowUserResizeBegin'>[0]) =>
        sendSync('ColorPickWindowUserResizeBegin', start),
      expandUserResizeCarrier: () => sendSync('ColorPickWindowUserResizeExpandCarrier'),
      endUserResize: sendWith('ColorPickWindowUserResizeEnd'),
      onUserResizeTick: listenTo('ColorPickWindowUserResizeTick'),
      onUserResizeCollapsePrepare: listenTo('ColorPickWindowUserResizeCollapsePrepare'),
      reportUserResizeCollapseReady: sendWith('ColorPickWindowUserResizeCollapseReady'),
      onUserResizeEnd: listenTo('ColorPickWindowUserResizeEnded'),
      setPositionByMouse: requestWith('ColorPickWindowSetPositionByMouse'),
      // The position is flattened into the record: { x: 3, y: 4 } becomes residentX 3 and
      // residentY 4, and without a position both are undefined.
      setResidentMode: (
        isResident: boolean,
        mode: ChannelArgs<'ColorPickWindowSetResidentMode'>[0]['mode'],
        position?: { x: number; y: number },
      ) =>
        request('ColorPickWindowSetResidentMode', {
          isResident,
          mode,
          residentX: position?.x,
          residentY: position?.y,
        }),
      configApplied: sendWith('ColorPickConfigApplied'),
      colorUpdateReady: () => send('ColorPickColorUpdateReady'),
      getMouseHover: () => request('ColorPickWindowGetMouseHover'),
      reportPointerHover: sendWith('ColorPickWindowReportPointerHover'),
      reportPointerPressed: sendWith('ColorPickWindowReportPointerPressed'),
      setIgnoreMouseEvents: sendWith('ColorPickWindowSetIgnoreMouseEvents'),
      setFocusable: sendWith('ColorPickWindowSetFocusable'),
      getCursorClientPoint: () => request('ColorPickWindowGetCursorClientPoint'),
      reportSolidClientRects: sendWith('ColorPickWindowReportSolidClientRects'),
      openDevTools: sendWith('ColorPickWindowOpenDevTools'),
      exportSwatchCard: requestWith('ColorPickSwatchExportSave'),
      exportSwatchCards: requestWith('ColorPickSwatchBatchExportSave'),
      chooseSwatchExportDirectory: () => request('ColorPickSwatchBatchExportChooseDirectory'),
      openSwatchExportFolder: requestWith('ColorPickSwatchExportOpenFolder'),
      importSwatchCards: () => request('ColorPickSwatchImportOpen'),
      importSwatchImage: () => request('ColorPickSwatchImageImportOpen'),
      readSwatchClipboardImage: () => request('ColorPickSwatchClipboardImageRead'),
      onConfigChange: listenTo('ColorPickConfigChanged'),
      onColorUpdate: listenTo('ColorPickColorUpdated'),
      onMouseHoverChange: listenTo('ColorPickMouseHoverChanged'),
      onGlobalMouseDown: listenTo('ColorPickGlobalMouseDown'),
      onPenActivityChange: listenTo('ColorPickPenActivityChanged'),
      onSyntheticPointerDown: listenTo('ColorPickSyntheticPointerDown'),
      onSyntheticPointerUp: listenTo('ColorPickSyntheticPointerUp'),
      onSpacePanChange: listenTo('ColorPickSpacePanChanged'),
      getSpacePanState: () => request('ColorPickWindowGetSpacePanState'),
      setNumericEditing: sendWith('ColorPickWindowSetNumericEditing'),
      onNumericKey: listenTo('ColorPickNumericKey'),
      reportInputFocus: sendWith('ColorPickWindowReportInputFocus'),
      onWindowMovingChange: listenTo('ColorPickWindowMovingChanged'),
      // Pages get a proper boolean whatever arrives: a missing snap, or a `relayout` such as
      // 'yes', becomes { relayout: false }.
      onPinnedPanelTopSnap: (callback: Callback<[snap: { relayout: boolean }]>) =>
        listen('ColorPickPinnedPanelTopSnap', snap =>
          callback({ relayout: snap?.relayout === true }),
        ),
      // The callback is called with nothing, even if the event carries something. The same holds
      // for the two members that follow.
      onWindowWillHide: (callback: Callback<[]>) =>
        listen('ColorPickWindowWillHide', () => callback()),
      onWindowDidShow: (callback: Callback<[]>) =>
        listen('ColorPickWindowDidShow', () => callback()),
      onMorvaneHoverSync: (callback: Callback<[]>) =>
        listen('ColorPickMorvaneHoverSync', () => callback()),
      notifyUsageColorChanged: sendWith('ColorPickUsageColorChanged'),
      pushSharedColorTask: requestWith('ColorPickSharedColorTaskPush'),
      onUsageOccurred: listenTo('ColorPickUsageOccurred'),
    },

    portal: {
      show: requestWith('PortalWindowShow'),
      hide: sendWith('PortalWindowHide'),
      sendAction: sendWith('PortalWindowSendAction'),
      // The key stays an argument of its own and only the flag goes into a record, since the
      // channel takes a key and options.
      setAlwaysOnTop: (key: string, alwaysOnTop: boolean) =>
        request('PortalWindowSetAlwaysOnTop', key, { alwaysOnTop }),
      setParentWindow: requestWith('PortalWindowSetParentWindow'),
      // setSize('menu', 5, 6) sends 'menu' and { width: 5, height: 6 }, with `animate` undefined
      // unless it is given.
      setSize: (key: string, width: number, height: number, animate?: boolean) =>
        request('PortalWindowSetSize', key, { width, height, animate }),
      setPosition: requestWith('PortalWindowSetPosition'),
      onPortalResult: listenTo('PortalWindowResult'),
    },

    i18n: {
      listLanguages: () => request('I18nListLanguages'),
      // The default stands in only for a missing or undefined code. This member does pass on its
      // first argument, so as a bare click handler it would send the event as the code.
      loadTranslations: (code = 'en') => request('I18nLoadTranslations', code),
      getSystemLanguage: () => request('I18nGetSystemLanguage'),
      setMainLanguage: requestWith('I18nSetMainLanguage'),
    },

    ipcSignal: {
      get: requestWith('IpcSignalGet'),
      set: requestWith('IpcSignalSet'),
      subscribe: requestWith('IpcSignalSubscribe'),
      unsubscribe: sendWith('IpcSignalUnsubscribe'),
      cleanup: () => send('IpcSignalCleanup'),
      // The channel carries one record, but the callback gets two arguments: { key: 'store.port',
      // value: 1 } arrives as ('store.port', 1).
      onUpdate: (callback: Callback<[key: string, value: unknown]>) =>
        listen('IpcSignalUpdated', ({ key, value }) => callback(key, value)),
    },

    preset: { updatePresetData: () => request('PresetUpdateData') },
    buildIn: { updateBuildInData: () => request('BuildInUpdateData') },

    webSocket: {
      subscribe: () => request('WebSocketSubscribe'),
      unsubscribe: () => send('WebSocketUnsubscribe'),
      send: sendWith('WebSocketSend'),
      onMessage: listenTo('WebSocketMessage'),
    },
  };
}
