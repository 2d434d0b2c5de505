/**
 * "operate" from "console" is input of the device service or of the pointer, to be acted on; "sync"
 * from "web" is a change that the page announces.
 */
export interface ColorPickerMessage {
  type: 'operate' | 'sync';
  sender: 'console' | 'web';
  payload: ColorPickerMessagePayload;
}

/** The key names the message; some keys carry their values as further fields. */
export interface ColorPickerMessagePayload {
  key: string;
  source?: string;
  data?: unknown;
  preference?: unknown;
  target?: unknown;
  [field: string]: unknown;
}

export type ColorPickerMessageListener = (message: ColorPickerMessage) => void;

/** The keys that cross the page; their other fields belong to the posters. */
export const ColorPickerMessageKey = {
  WorkspaceMorvaneOperate: 'WorkspaceMorvaneOperate',
  WorkspaceMorvaneTabSwitch: 'WorkspaceMorvaneTabSwitch',
  ColorPickConfig: 'ColorPickConfig',
  ColorPick: 'ColorPick',
  MouseDown: 'MouseDown',
  MouseMove: 'MouseMove',
  MouseUp: 'MouseUp',
  ModeChange: 'ModeChange',
  ResidentModeChange: 'ResidentModeChange',
  ReturnModeChange: 'ReturnModeChange',
  Ball: 'Ball',
  ReportColorSelected: 'ReportColorSelected',
  AdjustmentEnd: 'AdjustmentEnd',
  GuidanceConfirm: 'GuidanceConfirm',
  ColorPickerSwatchCardsUpdate: 'ColorPickerSwatchCardsUpdate',
  ColorPickerLayoutMock: 'ColorPickerLayoutMock',
  HideResidentIcon: 'HideResidentIcon',
  ColorSelected: 'ColorSelected',
  TargetChange: 'TargetChange',
  SettingClick: 'SettingClick',
  Hide: 'Hide',
} as const;

const listeners = new Set<ColorPickerMessageListener>();

/**
 * Hands the message to every listener before it returns, in the order in which they subscribed. A
 * listener that throws ends the delivery and the error reaches the poster.
 */
export function postColorPickerMessage(message: ColorPickerMessage): void {
  for (const listener of listeners) listener(message);
}

/** Returns the function that ends the subscription. */
export function subscribeColorPickerMessages(listener: ColorPickerMessageListener): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

const channel = {
  subscribe: subscribeColorPickerMessages,
  postMessage: postColorPickerMessage,
} as const;

/** The bus for a component; the same object in every render, so effects may depend on it. */
export function useMessageChannel(): typeof channel {
  return channel;
}
