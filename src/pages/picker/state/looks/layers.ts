/** Stacking order of what is drawn over the workspace. */
export const COLOR_PICKER_Z_LAYER = {
  /** Controls over a hovered component. */
  hoverControl: 120,
  /** Tooltips and name bubbles. */
  tip: 300,
  /** The picture of a colour chip or component that is dragged. */
  dragGhost: 400,
  notice: 500,
  /** The colours before and after an edit, around the pointer. */
  previewRing: 600,
  /** An open dialog keeps the pointer from all of these. */
  dialogMask: 700,
} as const;
