// Every text that the device service must know too. A change here is a change of the protocol.

export const WEB_SOCKET_PORT_LINE_START = 'wsPort=';
export const WEB_SOCKET_AUTH_LINE_START = 'wsAuth=';

export const WebSocketRequestMethod = {
  HandshakeInit: 'handshake/init',
  DeviceUpdateInfo: 'device/update-info',
  HeartbeatPing: 'heartbeat/ping',
  WindowCreate: 'window/create',
  WindowShow: 'window/show',
  WindowHide: 'window/hide',
  WindowDestroy: 'window/destroy',
  WindowJavaRequest: 'window/java-request',
  WindowElectronRequest: 'window/electron-request',
  SignalSubscribe: 'signal/subscribe',
  SignalUnsubscribe: 'signal/unsubscribe',
} as const;
export type WebSocketRequestMethod =
  (typeof WebSocketRequestMethod)[keyof typeof WebSocketRequestMethod];

export const WebSocketNotificationMethod = {
  AppJavaNotification: 'app/java-notification',
  WindowJavaNotification: 'window/java-notification',
  SignalData: 'signal/data',
  SignalOriginalData: 'signal/original-data',
  WindowElectronNotification: 'window/electron-notification',
} as const;
export type WebSocketNotificationMethod =
  (typeof WebSocketNotificationMethod)[keyof typeof WebSocketNotificationMethod];

// Types of the messages that window and application methods carry. "color-pick/mode-change" and
// "color-pick/temp-window-resident" travel both ways, with other data in each direction.
export const colorPickConfigType = 'color-pick/config';
export const colorPickTempWindowFollowsJavaRequestType = 'color-pick/temp-window-follows';
export const colorPickTempWindowResidentJavaRequestType = 'color-pick/temp-window-resident';
export const colorPickMorvaneOperateType = 'color-pick/morvane-operate';
export const colorPickModeChangeJavaNotificationType = 'color-pick/mode-change';
export const colorPickUpdateColorType = 'color-pick/update-color';
export const appLanguageChangeType = 'color-pick/language-change';
export const colorPickColorSelectedType = 'color-pick/color-selected';
export const colorPickTargetChangeType = 'color-pick/target-change';
export const colorPickModeChangeType = 'color-pick/mode-change';
export const colorPickGuidanceConfirmType = 'color-pick/guidance-confirm';
export const colorPickLayoutEditSaveType = 'color-pick/layout-edit-save';
export const colorPickUpdateSwatchCardsConfigType = 'color-pick/update-swatch-cards-config';
export const colorPickHideType = 'color-pick/hide';
export const colorPickSettingClickType = 'color-pick/setting-click';
export const colorPickTempWindowResidentElectronType = 'color-pick/temp-window-resident';
export const colorPickResidentMoveType = 'color-pick/resident-move';
export const colorPickMouseInType = 'color-pick/mouse-in';
export const colorPickMouseOutType = 'color-pick/mouse-out';
export const colorPickDragOutsideType = 'color-pick/drag-outside';
export const colorPickGetDefaultTabsConfigType = 'color-pick/get-default-tabs-config';

export const HSL_BAR_COLOR_WHEEL = 'hsl-bar-color-wheel';
export const HSV_BAR_COLOR_WHEEL = 'hsv-bar-color-wheel';
export const VHSV_BAR_COLOR_WHEEL = 'vhsv-bar-color-wheel';
export const HSL_RING_COLOR_WHEEL = 'hsl-ring-color-wheel';
export const HSV_RING_COLOR_WHEEL = 'hsv-ring-color-wheel';
export const VHSV_RING_COLOR_WHEEL = 'vhsv-ring-color-wheel';
export const CMYK_HIDDEN_COLOR_PANEL = 'cmyk-hidden-color-panel';
export const FULL_HIDDEN_COLOR_PANEL = 'full-hidden-color-panel';

export const colorWheelTypes = [
  HSL_BAR_COLOR_WHEEL,
  HSV_BAR_COLOR_WHEEL,
  VHSV_BAR_COLOR_WHEEL,
  HSL_RING_COLOR_WHEEL,
  HSV_RING_COLOR_WHEEL,
  VHSV_RING_COLOR_WHEEL,
] as const;
export const hiddenColorPanelTypes = [CMYK_HIDDEN_COLOR_PANEL, FULL_HIDDEN_COLOR_PANEL] as const;
/** Of the texts in one list, the user chooses one for a component. */
export const componentModes: readonly (readonly string[])[] = [
  colorWheelTypes,
  hiddenColorPanelTypes,
];
/** A swatch card without the id of a card: card 0, or in a whole tab the first card left free. */
export const SWATCH_CARD = 'swatch-card';
export const SWATCH_CARD_WITH_ID_PATTERN = /^swatch-card:([1-9]\d*)$/;

/** The painting applications that a picker can serve. */
export const colorPickApplications = ['CSP', 'PS', 'SAI', 'SAI2', 'UDM'] as const;
