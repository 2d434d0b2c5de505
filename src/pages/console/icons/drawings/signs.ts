/*
 * Supplies the common signs by icon name, as outlines, filled triangles and discs with a mark.
 * iconRegistry spreads this table first, so a drawing of the same name in a later table would
 * replace the one here.
 */
import { line } from '../../../kit/icons/line';
import { badge, dots, type IconDrawings, solid } from './shapes';

/**
 * Both lean 1.5 towards where they point: left spans 16.5 to 28.5, right 19.5 to 31.5.
 */
const [left, right] = [line('M28.5 12l-12 12 12 12'), line('M19.5 12l12 12-12 12')];
/**
 * down serves both arrow-down-line and chevron-down-line, so a change to it shows under two names.
 */
const [up, down] = [line('M12 30l12-12 12 12'), line('M12 18l12 12 12-12')];

/** What stands on buttons everywhere: directions, check marks, a plus. */
export const signs: IconDrawings = {
  'arrow-left-line': [line('M40.5 22.5h-33M21 9 7.5 22.5 21 36')],
  'arrow-down-line': [down],
  'chevron-left-line': [left],
  'chevron-right-line': [right],
  'chevron-up-line': [up],
  'chevron-down-line': [down],
  'chevron-left-filled': [solid('M30 13.5v21L16.5 24z')],
  'chevron-right-filled': [solid('M18 13.5v21L31.5 24z')],
  'chevron-up-filled': [solid('M13.5 30h21L24 16.5z')],
  'chevron-down-filled': [solid('M13.5 18h21L24 31.5z')],
  'cross-line': [line('M12 12l24 24M36 12 12 36')],
  'check-line': [line('M8 25l10.5 10.5L40 13.5')],
  'add-line': [line('M22.5 7.5v30M7.5 22.5h30')],
  'more-line': [dots('M9 24h.01M24 24h.01M39 24h.01')],
  'search-line': [line('M34.5 21a13.5 13.5 0 1 1-27 0 13.5 13.5 0 0 1 27 0zM30.8 30.8l9.7 9.7')],
  'loader-line': [line('M24 6a18 18 0 1 1-18 18')],
  'check-circle-filled': badge('M15 24.5l6.5 6.5L33 18'),
  'cross-circle-filled': badge('M17.5 17.5l13 13M30.5 17.5l-13 13'),
  'info-circle-filled': badge('M24 15v.01M24 22.5V33'),
  'alert-circle-filled': badge('M24 14.5v11M24 33v.01'),
};
