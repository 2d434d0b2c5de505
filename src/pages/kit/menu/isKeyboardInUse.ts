let isInUse = false;

/** Escape and modifiers also serve a hand that works with the pointer. */
const pointerKeys = new Set(['Escape', 'Shift', 'Control', 'Alt', 'Meta']);

addEventListener(
  'keydown',
  ({ key, repeat, target }) => {
    // Who types a name need not find the way by keyboard, nor who still holds the Enter that has ended it.
    const isTyped = target instanceof Element && target.matches('input, textarea') && key !== 'Tab';
    if (!isTyped && !repeat && !pointerKeys.has(key)) isInUse = true;
  },
  true,
);
addEventListener(
  'pointerdown',
  () => {
    isInUse = false;
  },
  true,
);

/** Whether the user finds the way by keyboard, and so needs to see where the focus is. */
export const isKeyboardInUse = (): boolean => isInUse;
