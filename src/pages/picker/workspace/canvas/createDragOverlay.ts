/*
 * Puts a clone of the dragged element on the page body and returns the controls for it. The caller
 * places it with moveTo, can send it to its landing place with flyTo, and has to call remove
 * itself, because the landing animation leaves the element in the document. Size, corner radius,
 * fade and duration are settled at creation and shared by these controls.
 */
import type { Point, Size } from '../../../../common/geometry';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { getFloatingBackground } from '../../state/looks/floatingSurfaces';
import { COLOR_PICKER_Z_LAYER } from '../../state/looks/layers';
import {
  colorPickerComponentGlassVisual,
  colorPickerPaletteItemGlassVisual,
  getColorPickerComponentFrameVisual,
} from '../../state/looks/surfaces';
import { getColorPickerDragOverlayClipPath } from '../componentDrag/overlayPosition';
import { COMPONENT_DRAG_MS } from './componentDragTimings';

/** A picture of the dragged element that floats over everything else. */
export function createDragOverlay({
  source,
  size,
  theme,
  isNew,
  reduceMotion,
}: {
  source: HTMLElement;
  size: Size;
  theme: ColorPickTheme;
  /** From the library: it gets a surface of its own, and dissolves where it lands. */
  isNew: boolean;
  reduceMotion: boolean;
}) {
  const overlay = cloneWithCanvases(source);
  // Read from the source, because the clone is not in the document yet and has no computed style
  // of its own.
  const { color, font } = getComputedStyle(source);
  const { boxShadow } = getColorPickerComponentFrameVisual('dragging', theme);
  const { borderRadius, backdropFilter } = isNew
    ? colorPickerPaletteItemGlassVisual
    : colorPickerComponentGlassVisual;
  overlay.dataset.colorPickerComponentDragOverlay = 'dragging';
  Object.assign(overlay.style, {
    // What it inherited at its place.
    color,
    font,
    position: 'fixed',
    margin: 0,
    width: `${size.width}px`,
    height: `${size.height}px`,
    zIndex: COLOR_PICKER_Z_LAYER.dragGhost,
    pointerEvents: 'none',
    overflow: 'hidden',
    borderRadius: `${borderRadius}px`,
    backdropFilter,
    boxShadow,
  });
  if (isNew) {
    overlay.querySelector('[data-color-picker-frosted-glass-surface]')?.remove();
    overlay.style.background = getFloatingBackground('draggedItem', theme);
  }
  document.body.append(overlay);

  // With a duration of 0 the fill in flyTo still holds the end state, so the overlay is at its
  // landing place at once.
  const duration = reduceMotion ? 0 : COMPONENT_DRAG_MS;
  const faded = isNew ? { opacity: 0 } : { boxShadow: 'none' };
  // With only a first keyframe, the animation ends at the element's own style: a new component
  // fades in from opacity 0, one of the workspace grows its shadow from none.
  overlay.animate([{ offset: 0, ...faded }], { duration });

  return {
    moveTo(position: Point, panel: DOMRect | null): void {
      overlay.style.left = `${position.x}px`;
      overlay.style.top = `${position.y}px`;
      overlay.style.clipPath = getColorPickerDragOverlayClipPath(
        position,
        size,
        panel,
        borderRadius,
      );
    },
    flyTo({ x, y }: Point): void {
      overlay.dataset.colorPickerComponentDragOverlay = 'settling';
      const landed = { left: `${x}px`, top: `${y}px`, ...faded };
      // With only a last keyframe, it starts from where moveTo left the overlay. Without the
      // forwards fill it would jump back there until it is removed.
      overlay.animate([{ offset: 1, ...landed }], { duration, fill: 'forwards' });
    },
    remove: () => overlay.remove(),
  };
}

/** A clone of a canvas is empty. */
function cloneWithCanvases(source: HTMLElement): HTMLElement {
  const clone = source.cloneNode(true) as HTMLElement;
  const copies = clone.querySelectorAll('canvas');
  // Both trees list their canvases in document order, so the same index gives a canvas and its
  // copy.
  source.querySelectorAll('canvas').forEach((canvas, index) => {
    const copy = copies[index];
    // Nothing can be drawn from a canvas without pixels.
    if (copy && canvas.width && canvas.height) copy.getContext('2d')?.drawImage(canvas, 0, 0);
  });
  return clone;
}
