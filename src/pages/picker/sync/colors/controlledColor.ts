import { dequal } from 'dequal';
import type { ProtocolColorInfo } from '../../../../common/color/colorInfo';
import type { SharedColorUpdateType } from '../../../../common/picker/sharedColor';
import { colorInfoToHex, hexToColorInfo } from '../../color/colorInfoConversions';
import { createInitialColorState, toFullColorInfo } from '../../color/colorState';
import type { FullColorInfo } from '../../color/fullColorInfo';
import { activeCompleteColorInfo, completeFullColorInfo } from '../../state/colors/activeColor';
import {
  getColorStateSnapshot,
  replaceColorStateFromHostUpdate,
  replaceColorStateFromProtocol,
  setActiveColorFromHostUpdate,
  setActiveColorFromProtocol,
} from '../../state/colors/colorState';
import { awaitHostEcho, colorPickerLocalDrag, forgetHostEcho } from '../../state/colors/echoGuard';
import { publishColorPickerCurrentTarget } from './currentTarget';
import { pushSharedFullColorInfo } from './pushSharedColor';

// The one way in which components, device service and other windows change the picker's colours.

/** The colour under edit. */
export const controlledColorInfo = activeCompleteColorInfo;
export const controlledFullColorInfo = completeFullColorInfo;
// For event handlers and effects that must not follow the colour.
export const getControlledColorInfo = () => controlledColorInfo.peek();
export const getControlledFullColorInfo = () => controlledFullColorInfo.peek();

/** The picker shows more than its initial colour, which any configuration may replace. */
let authoritativeColorReady = false;
export const hasAuthoritativeColorSnapshot = () => authoritativeColorReady;

function commit(write: () => void, type: SharedColorUpdateType): void {
  // A preview that still waits, in a hidden page for ever, is older than this colour.
  pendingPreviewColor = null;
  write();
  publishColorPickerCurrentTarget(getColorStateSnapshot().currentTarget);
  pushSharedFullColorInfo(type);
}

function commitChosen(write: () => void): void {
  awaitHostEcho();
  commit(write, 'local-color-update');
  authoritativeColorReady = true;
}

function commitFromHost(write: () => void): void {
  commit(write, 'host-color-update');
  authoritativeColorReady = true;
}

/**
 * The picker begins to serve a painting application: what it has shown was of another, or of none. Where
 * no picker has told its colours yet, it starts like the very first one.
 */
export function showColorsOfApplication(known: FullColorInfo | undefined): void {
  forgetHostEcho();
  pendingPreviewColor = null;
  replaceColorStateFromHostUpdate(known ?? toFullColorInfo(createInitialColorState()));
  authoritativeColorReady = known !== undefined;
}

export function setControlledColorInfo(color: ProtocolColorInfo): void {
  commitChosen(() => setActiveColorFromProtocol(color));
}

/** Keeps the host application's own numbers. */
export function setControlledColorInfoFromHost(color: ProtocolColorInfo): void {
  commitFromHost(() => setActiveColorFromHostUpdate(color));
}

export function setControlledFullColorInfo(full: FullColorInfo): void {
  commitChosen(() => replaceColorStateFromProtocol(full));
}

/** Keeps the host application's own numbers. Most reports only repeat what the picker shows. */
export function setControlledFullColorInfoFromHost(full: FullColorInfo): void {
  if (dequal(full, getControlledFullColorInfo())) {
    authoritativeColorReady = true;
    return;
  }
  commitFromHost(() => replaceColorStateFromHostUpdate(full));
}

/** A colour that looks the same keeps the numbers in which it was chosen here. */
export function setControlledFullColorInfoFromConfigIfChanged(full: FullColorInfo): void {
  const slot = full.currentTarget === 'BACK' ? 'backColor' : 'foreColor';
  const current = getControlledFullColorInfo()[slot];
  const hex = colorInfoToHex(full[slot]);
  const isSame = full.currentTarget !== 'TRANSPARENT' && !!hex && hex === colorInfoToHex(current);
  const kept = isSame ? { ...full, [slot]: current } : full;
  commitFromHost(() => replaceColorStateFromProtocol(kept));
}

/** Takes six digits with or without "#". */
export function setControlledColorFromHexIfChanged(text: string): void {
  const digits = /^#?([0-9a-f]{6})$/i.exec(text)?.[1];
  if (!digits) return;
  const hex = `#${digits.toLowerCase()}`;
  if (hex === colorInfoToHex(getControlledColorInfo())) return;
  commit(() => setActiveColorFromProtocol(hexToColorInfo(hex)), 'host-color-update');
}

let pendingPreviewColor: ProtocolColorInfo | null = null;
let isPreviewFrameBooked = false;
let previewFrameCounter = 0;

/** Writes the newest colour once a frame, and while the user drags only once in two frames. */
export function setControlledColorInfoPreview(color: ProtocolColorInfo): void {
  pendingPreviewColor = color;
  if (!isPreviewFrameBooked) bookPreviewFrame();
}

function bookPreviewFrame(): void {
  isPreviewFrameBooked = true;
  requestAnimationFrame(commitPreview);
}

function commitPreview(): void {
  isPreviewFrameBooked = false;
  if (!pendingPreviewColor) return;
  if (colorPickerLocalDrag.peek()) {
    previewFrameCounter += 1;
    if (previewFrameCounter % 2 === 1) {
      bookPreviewFrame();
      return;
    }
  }
  setControlledColorInfo(pendingPreviewColor);
}
