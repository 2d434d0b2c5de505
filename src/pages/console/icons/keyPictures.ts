import { getNameToIconUrlMapFromModules } from '../../kit/getNameToIconUrlMapFromModules';

// All by picture name: the part of a key's name and the look, as in "knob_click_colorful".

export const morvaneKeyNameToIconUrlMap: Readonly<Record<string, string>> =
  getNameToIconUrlMapFromModules(
    import.meta.glob<{ default: string }>('../../../assets/icons/key/*.png', { eager: true }),
  );

/** Icons that are drawn in place of the picture. */
export const morvaneKeyNameToDynamicIconNameMap: Readonly<Record<string, string>> = {
  up_colorful: 'd-pad-up',
  left_colorful: 'd-pad-left',
  down_colorful: 'd-pad-down',
  right_colorful: 'd-pad-right',
  c1_colorful: 'c1',
  c2_colorful: 'c2',
  side_colorful: 'side',
  top_bar_colorful: 'top',
  b_colorful: 'short',
  a_colorful: 'tall',
  switch_colorful: 'morv',
  scroll_colorful: 'scroll',
  scroll_click_colorful: 'scroll-press',
  knob_colorful: 'knob',
  knob_click_colorful: 'knob-press',
  wheel_colorful: 'dial',
  wheel_click_colorful: 'dial-press',
};

/** The colour of the mark that follows a key that is pressed twice. */
export const morvaneKeyNameToSecDoubleColorMap: Readonly<Record<string, string>> = {
  up_colorful: '#4bc49e',
  right_colorful: '#4bc49e',
  c1_colorful: '#4bc49e',
  switch_colorful: '#4bc49e',
  left_colorful: '#f2668b',
  down_colorful: '#f2668b',
  c2_colorful: '#f2668b',
  side_colorful: '#5590ff',
  b_colorful: '#5590ff',
  a_colorful: '#5590ff',
  top_bar_colorful: '#8a6cf2',
  scroll_colorful: '#2bb5d8',
  scroll_click_colorful: '#2bb5d8',
  knob_click_colorful: '#2bb5d8',
  knob_colorful: '#ff9730',
  wheel_colorful: '#ff9730',
  wheel_click_colorful: '#ff9730',
};
