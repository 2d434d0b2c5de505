/*
 * Lays out the three blocks of the whole keyboard as data that FullKeyboard draws. The rows are
 * built once, when the module loads, and the platform decides the bottom row.
 */
import { isMac } from '../../../kit/platform';
import {
  blank,
  GAP,
  iconKey,
  type KeyRow,
  type KeyWidth,
  key,
  num,
  range,
  row,
  tall,
  wide,
} from './keyboardKeys';

/**
 * Must stand above the rows, which call it while the module loads. Without an id, key() makes one
 * from the label, so both keys of a pair need their own. With gaps of 4px each main row comes to
 * 696px: the first is 72 + 13 × 44 + 13 × 4, the one with caps lock 2 × 82 + 11 × 44 + 12 × 4.
 */
const sized = (label: string, width: KeyWidth, id?: string) => key(label, { width, id });

// Each row is as wide as the others.
export const fullMainKeyboardRows: readonly KeyRow[] = [
  row(sized('esc', 'w72'), ...range('F', 1, 12), blank('full-function-blank')),
  row(...'`1234567890-=', sized('backspace', 'w72')),
  row(sized('tab', 'w72'), ...'QWERTYUIOP[]\\'),
  row(sized('caps lock', 'w82'), ..."ASDFGHJKL;'", sized('enter', 'w82')),
  row(sized('shift', 'w106', 'shift-left'), ...'ZXCVBNM,./', sized('shift', 'w106', 'shift-right')),
  getFullModifierRow(),
];

/**
 * Three cells to a row: the grid flattens the rows, so each GAP is needed to keep the arrows in
 * their columns.
 */
export const fullNavigationRows: readonly KeyRow[] = [
  range('F', 13, 15),
  row(blank('full-nav-blank'), 'home', 'page up'),
  row('delete', 'end', 'page down'),
  row(GAP, GAP, GAP),
  row(GAP, iconKey('up', 'arrowUp'), GAP),
  row(iconKey('left', 'arrowLeft'), iconKey('down', 'arrowDown'), iconKey('right', 'arrowRight')),
];

/**
 * Four columns. The tall enter reaches into the last row, where the wide 0 and the point fill the
 * other three.
 */
export const fullNumpadRows: readonly KeyRow[] = [
  range('F', 16, 19),
  row(blank('full-num-blank'), num('='), num('/'), num('*')),
  row(num('7'), num('8'), num('9'), num('-')),
  row(num('4'), num('5'), num('6'), num('+')),
  row(num('1'), num('2'), num('3'), tall(num('enter'))),
  row(wide(num('0')), num('.')),
];

/**
 * Both forms have five keys of 72px and the space bar, 5 × 72 + 316 + 5 × 4 = 696, so the row fits
 * the block on either platform.
 */
export function getFullModifierRow(): KeyRow {
  return isMac
    ? row(
        sized('control', 'w72'),
        sized('option', 'w72', 'option-left'),
        sized('command', 'w72', 'command-left'),
        sized('space', 'space'),
        sized('command', 'w72', 'command-right'),
        sized('option', 'w72', 'option-right'),
      )
    : row(
        sized('ctrl', 'w72', 'ctrl-left'),
        sized('win', 'w72'),
        sized('alt', 'w72', 'alt-left'),
        sized('space', 'space'),
        sized('alt', 'w72', 'alt-right'),
        sized('ctrl', 'w72', 'ctrl-right'),
      );
}
