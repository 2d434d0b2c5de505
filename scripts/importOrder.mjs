/**
 * What may import what: a folder in `src`, then its rooms from the ground up. Each room uses only
 * those before it in a line. Files beside the rooms join them and may use all; no room uses these.
 */
export const importOrder = [
  'src: common desktop main',
  'src: common bridge main',
  'src: common bridge pages',
  'src: common workers pages',
  'src: assets pages',
  'src/main: shell hub portal console registry input picker service',
  'src/main/input: native pen pointer clickThrough mouse keys usage',
  'src/main/picker: window moves page layout places drag resize focus hover life files',
  'src/pages: kit picker workbench',
  'src/pages: kit console workbench',
  'src/pages: kit portal',
  'src/pages/picker: color state pointer drag sync components wheels workspace swatches home',
  'src/pages/console: icons ui keys shortcutText presets resources assign editor library shortcuts scenes shell',
  'src/pages/console/editor: keyRow list workbench',
];

/** Packages that a folder has to do without, since its code also runs where they are not. */
export const missingPackages = [
  { folder: 'src/common', packages: ['node:', 'react', '@preact/'] },
  { folder: 'src/bridge', packages: ['node:'] },
  { folder: 'src/workers', packages: ['node:'] },
  { folder: 'src/pages', packages: ['node:'] },
];

/** Tests and what serves them alone may look anywhere. */
export const isForTests = path =>
  /\.(test|specimen)\.|[Ff]ixtures?\.tsx?$|\/test[A-Z]|\/testing\/|desktop\/recording\//.test(path);
