import type { Rectangle } from './geometry';

/** Where a portal window stands: inside the reference, or beside one side of it. */
export interface PortalPositionOptions {
  referenceWindow?: 'parent' | 'screen';
  placement?: 'inside' | 'outside';
  side?: 'top' | 'bottom' | 'left' | 'right';
  align?: PortalAlign;
  alignX?: PortalAlign;
  alignY?: PortalAlign;
  offsetX?: number;
  offsetY?: number;
  /** In the client coordinates of the parent's page; replaces the reference. */
  anchorClientRect?: { left: number; top: number } & Pick<Rectangle, 'width' | 'height'>;
  animate?: boolean;
}

type PortalAlign = 'start' | 'center' | 'end';

/**
 * Pages number their shows. Whatever is said about a portal names the show that is meant, since word
 * of an ended one may cross with the next.
 */
export interface PortalShowOptions {
  requestId: number;
  width?: number;
  height?: number;
  position?: PortalPositionOptions;
  /** "parent" makes the asking page's window the native parent, null removes it. */
  parentWindow?: 'parent' | null;
  detachParentOnWindows?: boolean;
  alwaysOnTop?: boolean;
  alwaysOnTopLevel?: string;
  alwaysOnTopRelativeLevel?: number;
  ignoreMouseEvents?: boolean;
  focusable?: boolean;
  hideOnParentMove?: boolean;
  followParentMove?: boolean;
}

export interface PortalHideOptions {
  /** False hides the portal at once, also while its parent is being dragged. */
  deferDuringParentMove?: boolean;
}
