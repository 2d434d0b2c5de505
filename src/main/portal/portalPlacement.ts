import {
  isSamePoint,
  isSameRectangle,
  type Point,
  type Rectangle,
  type Size,
} from '../../common/geometry';
import type { PortalPositionOptions } from '../../common/portalRecords';
import { desktop } from '../../desktop/current';
import type { DesktopWindow } from '../../desktop/desktop';
import { logger } from '../shell/logger';
import { DEFAULT_PORTAL_WINDOW_HEIGHT, DEFAULT_PORTAL_WINDOW_WIDTH } from './portalWindowOptions';

// What pages ask for is not checked before; a place that makes no sense comes out as NaN and is skipped.

function sanitizePortalWindowSize(width: unknown, height: unknown): Size {
  const side = (value: unknown, fallback: number) =>
    Number.isFinite(value) ? Math.max(1, Math.round(value as number)) : fallback;
  return {
    width: side(width, DEFAULT_PORTAL_WINDOW_WIDTH),
    height: side(height, DEFAULT_PORTAL_WINDOW_HEIGHT),
  };
}

/** Nobody can change the size by hand. Answers the size. */
export function applyPortalWindowFixedSize(
  window: DesktopWindow,
  width: unknown,
  height: unknown,
): Size {
  const size = sanitizePortalWindowSize(width, height);
  // The limits of the last size would hold for this one too.
  window.setMinimumSize({ width: 1, height: 1 });
  if (desktop.os === 'win32') window.setMaximumSize({ width: 0, height: 0 });
  window.setBounds({ ...window.getBounds(), ...size });
  window.setMinimumSize(size);
  if (desktop.os === 'win32') window.setMaximumSize(size);
  return size;
}

export function applyPortalWindowBounds(
  window: DesktopWindow,
  bounds: Rectangle,
  animate = false,
): void {
  if (!hasFiniteSides(bounds)) {
    const text = JSON.stringify(bounds);
    logger.warn(`[portal] 跳过无效窗口坐标: key=${window.id} bounds=${text}`);
    return;
  }
  const current = window.getBounds();
  if (desktop.os === 'win32') {
    if (!isSameRectangle(current, bounds)) window.setBounds(bounds);
  } else if (!isSamePoint(current, bounds)) {
    window.setBounds({ ...current, x: bounds.x, y: bounds.y }, animate);
  }
}

/** Where the window belongs; nothing for a place beside the reference without a side. */
export function computePortalWindowPosition(
  window: DesktopWindow,
  parent: DesktopWindow,
  options: PortalPositionOptions,
  { parentBounds, size = window.getBounds() }: { parentBounds?: Rectangle; size?: Size } = {},
): Point | undefined {
  const reference = getReferenceBounds(window, parent, options, parentBounds);
  const { placement = 'inside', alignX = 'center', alignY = 'center' } = options;
  const isInside = placement === 'inside' || isPlacedByScreen(options);
  const corner = isInside
    ? {
        x: alignAlongEdge(alignX, reference.x, reference.width, size.width),
        y: alignAlongEdge(alignY, reference.y, reference.height, size.height),
      }
    : placeBeside(reference, size, options);
  return (
    corner && {
      x: Math.round(corner.x + finiteOr0(options.offsetX)),
      y: Math.round(corner.y + finiteOr0(options.offsetY)),
    }
  );
}

/** Also what names no reference at all. */
export function isPlacedByScreen(options: PortalPositionOptions): boolean {
  const { referenceWindow = options.anchorClientRect ? 'parent' : 'screen' } = options;
  return referenceWindow === 'screen';
}

function placeBeside(
  reference: Rectangle,
  { width, height }: Size,
  { side, align = 'center' }: PortalPositionOptions,
): Point | undefined {
  const x = () => alignAlongEdge(align, reference.x, reference.width, width);
  const y = () => alignAlongEdge(align, reference.y, reference.height, height);
  switch (side) {
    case 'right':
      return { x: reference.x + reference.width, y: y() };
    case 'left':
      return { x: reference.x - width, y: y() };
    case 'bottom':
      return { x: x(), y: reference.y + reference.height };
    case 'top':
      return { x: x(), y: reference.y - height };
    default:
      return undefined;
  }
}

function alignAlongEdge(align: string, start: number, length: number, size: number): number {
  if (align === 'start') return start;
  if (align === 'center') return start + Math.round((length - size) / 2);
  return align === 'end' ? start + length - size : Number.NaN;
}

/** A part of the parent's page, the parent, or what system bars leave of the screen. */
function getReferenceBounds(
  window: DesktopWindow,
  parent: DesktopWindow,
  { referenceWindow, anchorClientRect: anchor }: PortalPositionOptions,
  parentBounds?: Rectangle,
): Rectangle {
  if (anchor) {
    const { x, y } = parent.getBounds();
    const { width, height } = anchor;
    return { x: x + Math.round(anchor.left), y: y + Math.round(anchor.top), width, height };
  }
  if (referenceWindow === 'parent') {
    return parentBounds && hasFiniteSides(parentBounds) ? parentBounds : parent.getBounds();
  }
  const { x, y, width, height } = (window.isVisible() ? window : parent).getBounds();
  const center = { x: x + Math.floor(width / 2), y: y + Math.floor(height / 2) };
  return desktop.displays.nearestTo(center).workArea;
}

function hasFiniteSides({ x, y, width, height }: Rectangle): boolean {
  return [x, y, width, height].every(Number.isFinite);
}

function finiteOr0(value: number | undefined): number {
  return Number.isFinite(value) ? Number(value) : 0;
}
