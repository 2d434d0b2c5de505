/** A press on a colour dot held this long opens its menu and arms its drag. */
export const SWATCH_CARD_DOT_PRESS_DELAY_MS = 500;
/** A pointer that moves farther than this many pixels during the press cancels it. */
export const SWATCH_CARD_DOT_PRESS_CANCEL_DISTANCE = 8;
export const SWATCH_CARD_CHIP_GHOST_SCALE = 1.1;

/** Marks the buttons of a card's title row in the swatch library. */
export const SWATCH_CARD_MANAGE_CARD_ACTIONS_SELECTOR =
  '[data-color-picker-swatch-manage-card-actions]';

/** Returns the handle from `schedule`, with which the caller cancels the press. */
export function scheduleSwatchCardLongPress<Handle>({
  schedule,
  onOpenMenu,
  onArmDrag,
}: {
  schedule: (task: () => void, delayMs: number) => Handle;
  onOpenMenu: () => void;
  onArmDrag: () => void;
}): Handle {
  return schedule(() => {
    onOpenMenu();
    onArmDrag();
  }, SWATCH_CARD_DOT_PRESS_DELAY_MS);
}

export function getSwatchCardDotPresentation({
  interactive,
  dragArmed,
  isDragging,
}: {
  interactive: boolean;
  dragArmed: boolean;
  isDragging: boolean;
}): { interactive: boolean; opacity: number; scale: number } {
  return {
    interactive,
    opacity: isDragging ? 0.8 : 1,
    scale: interactive && (dragArmed || isDragging) ? SWATCH_CARD_CHIP_GHOST_SCALE : 1,
  };
}

/** A pen hardly ever taps without moving, so its presses on the title row's buttons start no drag. */
export function shouldStartManageCardTitleDrag(pointerType: string, inActions: boolean): boolean {
  return !(pointerType === 'pen' && inActions);
}
