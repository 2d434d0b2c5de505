import type { Point, Size } from '../geometry';
import type {
  ColorPickApplication,
  ColorPickDangerousPanelReport,
  ColorPickMode,
  ColorPickPreference,
  ColorPickTabConfig,
  ColorPickWindowMode,
} from '../protocol/colorPickConfig';
import type { MonitorLocations } from '../protocol/monitorLocations';
import type { SwatchFileFormat } from './swatchFileFormat';

/** What a picker page and the main process tell each other about the page's window. */

export interface ColorPickWindowConfig extends Size {
  /** Hex text of the colour shown when the picker opens. */
  color: string;
  mode: ColorPickMode;
  /** Only on resident windows. */
  residentMode?: ColorPickMode;
  /** Pinned at a remembered place instead of following the cursor. */
  isResident: boolean;
  windowMode?: ColorPickWindowMode;
  application: ColorPickApplication;
  /** Position in the list of open directions. */
  openDirection?: number;
  theme?: 'light' | 'dark';
  preference?: ColorPickPreference | null;
  autoShow?: boolean | null;
  showWheelGuide?: boolean | null;
  showLabGuide?: boolean | null;
  /** Movements of the controller's ball are multiplied by it. */
  trackballSensitivity?: number;
  locations?: MonitorLocations;
  /** The pinned top-left corner, in screen coordinates. */
  residentX?: number;
  residentY?: number;
  /** Where the user is on the page, in the page's own words: for the one that follows, should it be lost. */
  userPlace?: unknown;
}

/** Where the page draws its tab rail. */
export interface ColorPickTabPlacement {
  side: 'left' | 'right';
  verticalAlign: 'top' | 'center' | 'bottom';
  cursorOffsetY: number;
  /** Where the window stood then; its page may learn of that later than of its placement. */
  windowY?: number;
}

export interface ColorPickWindowContext {
  deviceId: string;
  /** -1 for a page that is no picker. */
  windowId: number;
  windowMode?: ColorPickWindowMode;
}

/** One numbered hand-over of a window's configuration to its page. */
export interface ColorPickConfigPayload {
  context: ColorPickWindowContext;
  config: ColorPickWindowConfig;
  tabPlacement: ColorPickTabPlacement;
  /** The window is pinned, but follows the cursor for a while. */
  isHeld: boolean;
  revision: number;
  /** What the pickers of its painting application show, once one of them has told it. */
  fullColorInfo?: unknown;
  tabConfig?: ColorPickTabConfig[] | null;
  dangerousPanelReports?: ColorPickDangerousPanelReport[] | null;
}

export type ColorPickVerticalAnchor = 'top' | 'center' | 'bottom';

/** The room that the page's layout needs. */
export interface ColorPickLayoutMetrics {
  contentWidth: number;
  contentHeight: number;
  layoutMode: 'work' | 'edit';
  minContentHeight?: number;
  /** The point inside the window that a window opening to the centre puts under the cursor. */
  pickerCenterOffset?: Point;
  /** These three only when the window is taller than the panel that shows. */
  visibleContentHeight?: number;
  visibleContentOffsetY?: number;
  visibleContentAnchor?: ColorPickVerticalAnchor;
}

export interface ColorPickApplyLayoutOptions {
  animate?: boolean;
  immediate?: boolean;
  defer?: boolean;
}

export interface ColorPickResidentModeRequest {
  isResident: boolean;
  mode?: ColorPickMode;
  residentX?: number;
  residentY?: number;
}

export interface ColorPickVisiblePanel {
  panelTop: number;
  panelHeight: number;
  shadowMargin: number;
}

// The user drags an edge of the panel.

export interface ColorPickUserResizeRequest {
  edge: 'top' | 'bottom';
  pointerType: 'pen' | 'mouse';
  pointerScreenY: number;
  minHeight: number;
  /** The panel's own height, which the resize never exceeds. Heights include the inset. */
  naturalHeight: number;
  tabId: string;
  /** The transparent margins above and below the panel together. */
  outerVerticalInset: number;
}

/** Where the page draws its panel while the native window stays as it is. */
export interface ColorPickUserResizeGeometry {
  /** Screen y of the visible panel's top. */
  windowY: number;
  visibleWindowHeight: number;
  /** Screen y of the native window's top. */
  physicalWindowY: number;
  panelOffsetTop: number;
}

export interface ColorPickUserResizeStart extends ColorPickUserResizeGeometry {
  /** The window still has to be stretched upwards. */
  carrierExpandPending: boolean;
}

export interface ColorPickUserResizeEnd {
  tabId: string;
  /** Only when the resize is committed; -1 lets the panel size itself. */
  panelHeight?: number;
}

// Keys and pointer

export type ColorPickPointerDevice = 'mouse' | 'pen' | 'unknown';

export interface ColorPickNumericKey {
  action: 'digit' | 'decimal' | 'minus' | 'enter' | 'backspace' | 'escape' | 'up' | 'down';
  /** "0" to "9" for digits. */
  char?: string;
}

export interface ColorPickClientPoint {
  clientX: number;
  clientY: number;
}

// Files

export type SwatchFileContent = Uint8Array | string;

/** The error of a reply when there was no dialog in which the user could have chosen. */
export const NO_FILE_DIALOG = 'no-file-dialog';

/** What came of a file dialog. */
export interface FileChoiceReply {
  canceled: boolean;
  error?: string;
}

export interface SwatchExportRequest {
  defaultName: string;
  exports: Record<SwatchFileFormat, SwatchFileContent>;
}

export interface SwatchExportReply extends FileChoiceReply {
  filePath?: string;
  format?: SwatchFileFormat;
}

export interface SwatchFolderReply extends FileChoiceReply {
  directoryPath?: string;
}

export interface SwatchBatchExportRequest {
  directoryPath: string;
  format: SwatchFileFormat;
  cards: { title: string; data: SwatchFileContent }[];
}

export interface SwatchBatchExportReply {
  canceled: boolean;
  directoryPath?: string;
  succeeded: string[];
  failures: { fileName: string; message: string }[];
  error?: string;
}

export interface SwatchFile {
  fileName: string;
  data: Uint8Array;
}

export interface SwatchFilesReply extends FileChoiceReply {
  files: SwatchFile[];
  /** Names of the chosen files that could not be read. */
  unreadable?: string[];
}

export interface SwatchFileReply extends FileChoiceReply {
  file?: SwatchFile;
}
