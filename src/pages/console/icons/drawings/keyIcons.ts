/*
 * Turns the drawings of controls into coloured icons, filed by icon name. The table of names is
 * also read by keyPictures, so a name changed here changes on both sides.
 */
import { keyGroupDrawings, keyPartColors, keyPartDrawings } from './keyParts';
import type { IconDrawings } from './shapes';

/** The icons of controls, by the control's name in the names of keys. */
export const keyPartIconNames = {
  up: 'd-pad-up',
  left: 'd-pad-left',
  down: 'd-pad-down',
  right: 'd-pad-right',
  c1: 'c1',
  c2: 'c2',
  side: 'side',
  top_bar: 'top',
  b: 'short',
  a: 'tall',
  switch: 'morv',
  scroll: 'scroll',
  scroll_click: 'scroll-press',
  knob: 'knob',
  knob_click: 'knob-press',
  wheel: 'dial',
  wheel_click: 'dial-press',
} as const;

export const keyIcons: IconDrawings = {
  ...Object.fromEntries(
    Object.entries(keyPartIconNames).map(([part, icon]) => [icon, drawColorfully(part)]),
  ),
  ...keyGroupDrawings,
};

/**
 * A part without a drawing gives an empty icon, one without a colour takes that of the text.
 */
function drawColorfully(part: string) {
  return (
    keyPartDrawings[part]?.({ color: keyPartColors[part] ?? 'currentColor', mark: '#fff' }) ?? []
  );
}
