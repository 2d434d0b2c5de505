/** Every movement around a component drag: lifting, making room and landing. */
export const COMPONENT_DRAG_MS = 100;
