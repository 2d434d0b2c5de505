export type ColorPickTheme = 'dark' | 'light';

export const DEFAULT_THEME: ColorPickTheme = 'dark';
