import { signal } from '@preact/signals-react';
import type { ColorInfo, ColorSource, ProtocolColorInfo } from '../../../../common/color/colorInfo';
import {
  type ColorState,
  createInitialColorState,
  editableTarget,
  withColorStateTarget,
  withEditedColor,
  withFullColor,
} from '../../color/colorState';
import { createCompleteColorInfo } from '../../color/createCompleteColorInfo';
import type { ColorPickCurrentTarget, FullColorInfo } from '../../color/fullColorInfo';
import { colorInfoFromHostUpdate, colorInfoFromProtocol } from '../../color/protocolColor';

export const colorStateSignal = signal<ColorState>(createInitialColorState());

/** An edit has left "TRANSPARENT" for an editable target, and the device service does not know yet. */
let pendingEditableTargetRestore = false;

export function consumePendingEditableTargetRestore(): boolean {
  const pending = pendingEditableTargetRestore;
  pendingEditableTargetRestore = false;
  return pending;
}

// The writers peek, so that an effect which edits the colour does not run again because of its own
// edit.

export function getColorStateSnapshot(): ColorState {
  return colorStateSignal.peek();
}

/** The colour that edits change. */
export function getEditedColor(): ColorInfo {
  const state = getColorStateSnapshot();
  return state[editableTarget(state)];
}

/** Writes a finished colour to the editable target. */
function writeActiveColor(color: ColorInfo): ColorInfo {
  const state = getColorStateSnapshot();
  if (state.currentTarget === 'TRANSPARENT') pendingEditableTargetRestore = true;
  colorStateSignal.value = withEditedColor(state, color);
  return color;
}

/** Every edit on the page comes through here; a grey keeps the hue of the colour it replaces. */
export function setActiveColorSource(source: ColorSource): ColorInfo {
  return writeActiveColor(createCompleteColorInfo(source, getEditedColor()));
}

export function setActiveColorFromProtocol(color: ProtocolColorInfo): ColorInfo {
  return writeActiveColor(colorInfoFromProtocol(color, getEditedColor()));
}

/** Keeps the host application's own numbers. */
export function setActiveColorFromHostUpdate(color: ProtocolColorInfo): ColorInfo {
  return writeActiveColor(colorInfoFromHostUpdate(color));
}

export function setColorStateTarget(target: ColorPickCurrentTarget): void {
  const state = getColorStateSnapshot();
  if (state.currentTarget === target) return;
  pendingEditableTargetRestore = false;
  colorStateSignal.value = withColorStateTarget(state, target);
}

function writeFullColor(
  full: FullColorInfo,
  convert: (color: ProtocolColorInfo, previous: ColorInfo) => ColorInfo,
): void {
  pendingEditableTargetRestore = false;
  colorStateSignal.value = withFullColor(getColorStateSnapshot(), full, convert);
}

export function replaceColorStateFromProtocol(full: FullColorInfo): void {
  writeFullColor(full, colorInfoFromProtocol);
}

/** Keeps the host application's own numbers. */
export function replaceColorStateFromHostUpdate(full: FullColorInfo): void {
  writeFullColor(full, colorInfoFromHostUpdate);
}
