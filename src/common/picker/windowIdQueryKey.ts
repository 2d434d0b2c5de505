/** A picker page finds the id of its window under this key of its address. */
export const colorPickWindowIdQueryKey = 'color-pick-window-id';
