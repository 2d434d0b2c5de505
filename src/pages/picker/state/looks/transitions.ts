/** Changes of layout: the tab rail, the edit side panel, the panel itself. Durations in seconds. */
export const colorPickerLayoutTransition = { duration: 0.24, ease: [0.2, 0, 0, 1] } as const;

/** Quick feedback of tabs and component frames. */
export const COLOR_PICKER_PUBLIC_INTERACTION = { duration: 0.1, ease: [0, 0, 0.2, 1] } as const;
