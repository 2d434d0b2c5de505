/** How the cards of the library make room for each other. */
const manageRowDragTransition = { duration: 0.1, ease: [0, 0, 0.58, 1] } as const;

export function getManageRowTransition(reduceMotion: boolean) {
  return reduceMotion ? { duration: 0 } : manageRowDragTransition;
}
