/** How the last press of the left mouse button has ended; nothing while it lasts. */
export type DragEnd = 'released' | 'cancelled' | undefined;

export const DRAG_END_SIGNAL_KEY = 'store.drag-end';
