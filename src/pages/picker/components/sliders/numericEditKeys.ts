import type { ColorPickNumericKey } from '../../../../common/picker/windowRecords';
import { BACKSPACE_KEY } from '../../../kit/numberKeyboard/numberKeyboardKeys';

/** Keys that reach the page without the focus, as the number keyboard names them. */
export function mapNumericEditKeyToNumberKeyboardKey({
  action,
  char,
}: ColorPickNumericKey): string | null {
  switch (action) {
    case 'decimal':
      return '.';
    case 'minus':
      return '-';
    case 'backspace':
      return BACKSPACE_KEY;
    case 'digit':
      return char && /^\d$/.test(char) ? char : null;
    default:
      return null;
  }
}

/** Up or down, from a key of the page or one that comes without the focus. */
export function getStepDirection(key: string): 1 | -1 | null {
  if (key === 'ArrowUp' || key === 'up') return 1;
  return key === 'ArrowDown' || key === 'down' ? -1 : null;
}
