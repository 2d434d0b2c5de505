import type { TranslationKey } from '../../../../common/translations';

/** What a mouse can do, each under a region of the drawn one. */
export type MouseActionId =
  'left' | 'right' | 'left-x2' | 'wheel-up' | 'wheel-press' | 'wheel-down';

export interface MouseAction {
  id: MouseActionId;
  label: TranslationKey;
  /** Its name in shortcuts, as the device service knows it. */
  shortcut: string;
}

const mouseAction = (id: MouseActionId, label: TranslationKey, shortcut: string): MouseAction => ({
  id,
  label,
  shortcut,
});

/** The later ones lie above the others. */
export const virtualMouseActions: readonly MouseAction[] = [
  mouseAction('left', 'VirtualMouse.left', 'MOUSELEFT'),
  mouseAction('left-x2', 'VirtualMouse.leftTwice', 'MOUSELEFTX2'),
  mouseAction('right', 'VirtualMouse.right', 'MOUSERIGHT'),
  mouseAction('wheel-up', 'VirtualMouse.wheelUp', 'MOUSEWHEELUP'),
  mouseAction('wheel-down', 'VirtualMouse.wheelDown', 'MOUSEWHEELDOWN'),
  mouseAction('wheel-press', 'VirtualMouse.wheelPress', 'MOUSEMIDDLE'),
];
