/** The host applications whose functions are built in. The values name their files. */
export const BuildInSceneId = {
  Photoshop: 'photoshop',
  CapCut: 'capcut',
  CaptureOne: 'capture-one',
  ClipStudioPaint: 'clip-studio-paint',
  DaVinciResolve: 'davinci-resolve',
  FinalCutPro: 'final-cut-pro',
  Illustrator: 'illustrator',
  Lightroom: 'lightroom',
  LightroomClassic: 'lightroom-classic',
  MaxMsp: 'max-msp',
  Premiere: 'premiere',
  /** Useful in any application. */
  General: 'general',
  /** Of the operating system. */
  System: 'system',
} as const;
export type BuildInSceneId = (typeof BuildInSceneId)[keyof typeof BuildInSceneId];

/** Where they differ, a later one wins: files are merged in this order. */
export const buildInSceneIds: readonly BuildInSceneId[] = Object.values(BuildInSceneId);

export interface BuildInSceneManifest {
  id: string;
  /** Stands before the names of the application's functions. */
  alias: string;
  aliasTextId?: string;
}

/** The content of one application's file. */
export interface BuildInSceneData {
  tree?: BuiltInTreeNode[];
  functions?: Record<number, BuiltInFunctionConfig>;
}

export const BuildInTreeNodeType = {
  Category: 'Category',
  Function: 'Function',
  Separator: 'Separator',
} as const;
export type BuildInTreeNodeType = (typeof BuildInTreeNodeType)[keyof typeof BuildInTreeNodeType];

export interface BuiltInTreeNode {
  type: BuildInTreeNodeType;
  /** Of a function. */
  id?: number;
  /** Tell categories and separators apart. */
  key?: string;
  name?: string;
  textId?: string;
  // For texts without translation
  textValue?: string;
  text?: string;
  children?: BuiltInTreeNode[];
}

/** For a button or for a turning key. */
export const BuildInKeyType = { Key: 'Key', Rot: 'Rot' } as const;
export type BuildInKeyType = (typeof BuildInKeyType)[keyof typeof BuildInKeyType];

export interface BuiltInFunctionConfig {
  id: number;
  keyType?: BuildInKeyType;
  textId?: string;
  textValue?: string;
  text?: string;
  /** By locale: "zh-CN". A text may hold several lines and alternatives: "Ctrl+[/]". */
  localeShortcuts?: Record<string, string>;
  systemLocaleShortcut?: string;
  shortcut?: { default?: string };
}
