import { PresetListArea } from '../../presets/categories';

export const presetListAreaToPointClassNameMap: Readonly<Record<string, string>> = {
  [PresetListArea.Rotation]: 'bg-[#FF9933]',
  [PresetListArea.Control]: 'bg-[#2AA1FF]',
  [PresetListArea.Tool]: 'bg-[#12BA92]',
  [PresetListArea.Custom]: 'bg-[#8E8E93]',
};

/** Gives a box of keys its tint, and its rows the colours of a marked one (list.css). */
export const presetListAreaToThemeClassNameMap: Readonly<Record<string, string>> = {
  [PresetListArea.Rotation]: 'list-theme-orange',
  [PresetListArea.Control]: 'list-theme-blue',
  [PresetListArea.Tool]: 'list-theme-green',
  [PresetListArea.Custom]: 'list-theme-gray',
};
