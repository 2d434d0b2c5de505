/** The colour that the picker windows of one host application share, as the main process tells it. */
export const SHARED_COLOR_SIGNAL_KEY = 'store.color-pick-shared-color';

export interface SharedColor {
  /** The full colour record of the last picker that changed it. */
  fullColorInfo: unknown;
  /** Grows by one with each publication. */
  revision: number;
  /** The host application of the picker that sent the last task. */
  application: string | null;
  /** How that picker came by the colour. */
  type: SharedColorUpdateType | null;
  /** Of that picker. */
  windowId?: number;
}

/** Chosen in the picker, or told to it. Tasks of any other type only name the application. */
export const SHARED_COLOR_UPDATE_TYPES = ['local-color-update', 'host-color-update'] as const;
export type SharedColorUpdateType = (typeof SHARED_COLOR_UPDATE_TYPES)[number];

export interface SharedColorTask {
  type: string;
  application?: string | null;
  fullColorInfo?: unknown;
  windowId?: number;
}
