import { clamp } from '../../../common/color/clamp';
import { getColorChipBorderRadius } from '../state/looks/colorChip';
import { COLOR_PICKER_Z_LAYER } from '../state/looks/layers';
import type { PointerInput } from './dragSession';

const GHOST_MORPH_MS = 160;
/** A dragged chip stays within it. */
const WORKSPACE_SELECTOR = '[data-color-picker-workspace-clip]';

interface ChipGhost {
  element: HTMLElement;
  /** As it looks, scaled. */
  size: number;
  workspace: Element | null;
}
let ghost: ChipGhost | undefined;

interface ChipGhostLook {
  hex: string;
  size: number;
  scale?: number;
  /** The element whose shape the chip has at first. */
  morphFrom?: Element | null;
}

/** Draws the chip under the pointer that is dragged out of `source`. */
export function createChipDragGhost(
  { hex, size, scale = 1, morphFrom }: ChipGhostLook,
  source: Element,
  pointer: PointerInput,
): void {
  removeChipDragGhost();
  const element = document.body.appendChild(document.createElement('div'));
  element.dataset.colorPickerChipGhost = hex;
  Object.assign(element.style, {
    position: 'fixed',
    zIndex: COLOR_PICKER_Z_LAYER.dragGhost,
    pointerEvents: 'none',
    background: hex,
    boxShadow: '0 2px 8px rgba(0,0,0,0.3)',
    // So that it stays centred on the pointer whatever its size.
    translate: '-50% -50%',
    scale,
    width: `${size}px`,
    height: `${size}px`,
    borderRadius: `${getColorChipBorderRadius(size)}px`,
  });
  // Now: a dragged dot may leave the page before the drag is over.
  ghost = { element, size: size * scale, workspace: source.closest(WORKSPACE_SELECTOR) };
  updateChipDragGhost(pointer);
  if (morphFrom && !matchMedia('(prefers-reduced-motion: reduce)').matches) {
    const duration = GHOST_MORPH_MS;
    element.animate([{ offset: 0, ...readShape(morphFrom) }], { duration, easing: 'ease-out' });
  }
}

function readShape(element: Element) {
  const { width, height } = element.getBoundingClientRect();
  const radius = Number.parseFloat(getComputedStyle(element).borderTopLeftRadius) || 0;
  return {
    width: `${width}px`,
    height: `${height}px`,
    borderRadius: `${Math.min(radius, width / 2, height / 2)}px`,
  };
}

export function updateChipDragGhost(pointer: PointerInput): void {
  if (!ghost) return;
  const { element, size, workspace } = ghost;
  const bounds = workspace?.getBoundingClientRect();
  const { clientX, clientY } = bounds
    ? clampColorChipGhostPosition(pointer, size, bounds)
    : pointer;
  element.style.left = `${clientX}px`;
  element.style.top = `${clientY}px`;
}

export function removeChipDragGhost(): void {
  ghost?.element.remove();
  ghost = undefined;
}

/** Keeps the whole chip inside; where there is no room for it, at the left or top edge. */
function clampColorChipGhostPosition(
  { clientX, clientY }: PointerInput,
  chipSize: number,
  { left, top, right, bottom }: Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>,
): PointerInput {
  const half = chipSize / 2;
  return {
    clientX: clamp(clientX, left + half, Math.max(left + half, right - half)),
    clientY: clamp(clientY, top + half, Math.max(top + half, bottom - half)),
  };
}
