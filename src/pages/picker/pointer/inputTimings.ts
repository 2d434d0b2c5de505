/** A window that was just shown takes the mouse this long before the cursor's place decides. */
export const INTERACTION_GRACE_MS = 400;

// Presses that only the main process saw are replayed on the page.

/** A real press this recent makes the replay needless. */
export const REAL_DOWN_GUARD_MS = 400;
export const SYNTHETIC_DISPATCH_DELAY_MS = 48;
/** A replayed press waits this long for its release. */
export const SYNTHETIC_UP_WINDOW_MS = 5000;
