import { computed, signal } from '@preact/signals-react';
import type { ColorPickUserResizeGeometry } from '../../../../common/picker/windowRecords';

/** A pinned window follows the cursor for now, because the device service asked for it. */
export const residentHold = signal(false);
/** The header shows no pin. */
export const isHideResidentIcon = signal(false);
/** The main process moves the window. */
export const windowMoving = signal(false);
/** The pointer is over the window. */
export const mouseHover = signal(false);
/** The colour wheel or hidden colour panel under the pointer. */
export const componentHoverInstanceId = signal<string | null>(null);

/** The user drags the top or bottom edge of the panel. */
export const colorPickerUserResizing = signal(false);
export const colorPickerEdgeResizeHover = signal<'top' | 'bottom' | null>(null);
export const colorPickerEdgeResizeDraggingEdge = signal<'top' | 'bottom' | null>(null);
/** Where the panel is drawn while an edge is dragged. */
export const colorPickerEdgeResizePinnedWindow = signal<ColorPickUserResizeGeometry | null>(null);
/** Until the window has its new size, which is a little after the user has let go. */
export const colorPickerResizeSurfaceActive = computed(
  () => colorPickerUserResizing.value || colorPickerEdgeResizePinnedWindow.value !== null,
);

export function updateResidentHold(value: boolean): void {
  residentHold.value = value;
}

export function updateHideResidentIcon(value: boolean): void {
  isHideResidentIcon.value = value;
}

export function updateComponentHover(instanceId: string | null): void {
  componentHoverInstanceId.value = instanceId;
}

export function setColorPickerEdgeResizePinnedWindow(
  geometry: ColorPickUserResizeGeometry | null,
): void {
  colorPickerEdgeResizePinnedWindow.value = geometry;
}
