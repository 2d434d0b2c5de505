import type { Transition } from 'motion/react';

const ease: Transition['ease'] = [0.22, 1, 0.36, 1];

/** The columns' widths and the track on which they slide. */
export const drawerMotionTransition: Transition = { duration: 0.24, ease };
/** A column's content gives way to that for another kind of key. */
export const listContentMotionTransition: Transition = { duration: 0.16, ease };
export const searchOverlayTransition: Transition = { duration: 0.16, ease };
