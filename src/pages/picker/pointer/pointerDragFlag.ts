/** Stands on the page's body. */
const POINTER_DRAG_ATTRIBUTE = 'data-color-picker-pointer-drag';

/** Something on the page is dragged: the window then keeps the mouse, and stays where it is. */
export function isPointerDragActive(): boolean {
  return document.body.hasAttribute(POINTER_DRAG_ATTRIBUTE);
}

export function setPointerDragActive(active: boolean): void {
  document.body.toggleAttribute(POINTER_DRAG_ATTRIBUTE, active);
}
