import { getNameToIconUrlMapFromModules } from '../../kit/getNameToIconUrlMapFromModules';
import { keyPartIconNames } from './drawings/keyIcons';
import { keyPartColors } from './drawings/keyParts';

// All by picture name: the part of a key's name and the look, as in "knob_click_colorful".

export const morvaneKeyNameToIconUrlMap: Readonly<Record<string, string>> =
  getNameToIconUrlMapFromModules(
    import.meta.glob<{ default: string }>('../../../assets/icons/key/*.png', {
      eager: true,
      // Most keys are drawn instead: only their addresses are part of the page.
      query: '?no-inline',
    }),
  );

/** Icons that are drawn in place of the picture. */
export const morvaneKeyNameToDynamicIconNameMap = ofColorfulPictures(keyPartIconNames);

/** The colour of the mark that follows a key that is pressed twice. */
export const morvaneKeyNameToSecDoubleColorMap = ofColorfulPictures(
  Object.fromEntries(Object.keys(keyPartIconNames).map(part => [part, keyPartColors[part] ?? ''])),
);

function ofColorfulPictures(
  values: Readonly<Record<string, string>>,
): Readonly<Record<string, string>> {
  return Object.fromEntries(
    Object.entries(values).map(([part, value]) => [`${part}_colorful`, value]),
  );
}
