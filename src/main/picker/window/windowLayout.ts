import type { Point, Size } from '../../../common/geometry';
import type {
  ColorPickWindowEntry,
  EditLayoutExpansion,
  VisibleWorkContent,
  WindowLayout,
} from '../../registry/pickers';

// What the window manager remembers of the page's last layout.

export function keepLayout(entry: ColorPickWindowEntry, layout: WindowLayout): void {
  entry.layout = layout;
}

export function keepLayoutSize(entry: ColorPickWindowEntry, { width, height }: Size): void {
  entry.layout.size = { width, height };
}

/** Nothing when all of the window is in use. */
export function keepVisibleContent(
  entry: ColorPickWindowEntry,
  visibleContent: VisibleWorkContent | undefined,
): void {
  entry.layout.visibleContent = visibleContent;
}

export function keepEditExpansion(
  entry: ColorPickWindowEntry,
  expansion: EditLayoutExpansion | undefined,
): void {
  entry.layout.editExpansion = expansion;
  if (!expansion) entry.layout.workSize = undefined;
}

export function keepPickerCenterOffset(entry: ColorPickWindowEntry, offset: Point): void {
  entry.layout.pickerCenterOffset = offset;
}
