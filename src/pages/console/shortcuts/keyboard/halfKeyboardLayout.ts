/*
 * Lays out the small keyboard as data for HalfKeyboard. A tall key takes a cell of the row below,
 * which is why the rows under + and Enter are one column short.
 */
import { isMac } from '../../../kit/platform';
import { blank, type KeyDescriptor, key, num, range, row, tall, wide } from './keyboardKeys';

/** What many keyboards lack, and the modifiers that go with it. */
export const halfKeyboardLayout = {
  modifiers: getHalfModifierKeys().map(modifier => [modifier]),
  functions: [
    range('F', 1, 4),
    range('F', 5, 8),
    range('F', 9, 12),
    row('Insert', 'Home', wide(key('Page Up'))),
    row('Delete', 'End', wide(key('Page Down'))),
  ],
  numpad: [
    row(blank('half-num-blank'), num('/'), num('*'), num('-')),
    row(num('7'), num('8'), num('9'), tall(num('+'))),
    row(num('4'), num('5'), num('6')),
    row(num('1'), num('2'), num('3'), tall(num('Enter'))),
    row(wide(num('0')), num('.')),
  ],
};

/**
 * Names and order depend on the platform. The ids come from the labels, and VirtualMouse uses them
 * as React keys, so no label may occur twice.
 */
export function getHalfModifierKeys(): KeyDescriptor[] {
  const labels = isMac
    ? ['Shift', 'Control', 'Option', 'Command']
    : ['Shift', 'Ctrl', 'Alt', 'Win'];
  return labels.map(label => key(label, { width: 'halfModifier' }));
}
