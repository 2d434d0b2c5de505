// The numbers stand in preset files and keep their meaning.

export const KeyType = { BUTTON: 1, ROTATE: 2 } as const;
export type KeyType = (typeof KeyType)[keyof typeof KeyType];

export const ConfigMode = {
  /** A built-in function. */
  FUNCTION: 1,
  /** A button with one action. */
  SINGLE: 2,
  /** A button whose presses take turns. */
  AB: 3,
  /** A turning key with an action for each direction. */
  ROTATE: 4,
} as const;
export type ConfigMode = (typeof ConfigMode)[keyof typeof ConfigMode];

export const ActionKind = { SHORTCUT: 1, MACRO: 2, MORV_MENU: 3, FUNCTION: 4 } as const;
export type ActionKind = (typeof ActionKind)[keyof typeof ActionKind];

/** How a button fires. */
export const ButtonMode = {
  STANDARD: 1,
  /** When it is let go. */
  UP: 2,
  /** Again and again while it is held. */
  REPEAT: 3,
  /** Two actions in turn. */
  AB: 4,
} as const;
export type ButtonMode = (typeof ButtonMode)[keyof typeof ButtonMode];

/** The console shows level 0 as slow and level 2 as fast, whatever the names say. */
export const Speed = { Fast: 0, Medium: 1, Slow: 2 } as const;
export type Speed = (typeof Speed)[keyof typeof Speed];

export const Vibration = { Off: 0, Weak: 1, Strong: 2 } as const;
export type Vibration = (typeof Vibration)[keyof typeof Vibration];

export interface KeyAction {
  kind: ActionKind;
  /** Of the function, macro or menu; -1 for a shortcut. */
  id: number;
  /** The key's reverse switch, which each of its actions carries. */
  reverse: boolean;
  /** Of a shortcut action; empty or null for none. */
  shortcut?: string | null;
}

interface KeySides {
  forward: KeyAction;
  reverse?: KeyAction;
}

/** What one key of the controller does. Its type tells which of the two groups counts. */
export interface KeyConfig {
  keyType: KeyType;
  configMode: ConfigMode;
  button?: KeySides & { buttonMode?: ButtonMode };
  rotate?: KeySides & { speed?: Speed; vib?: Vibration };
}

/** A button does one thing, unless its presses take turns. */
export function isOneSided({ keyType, configMode, button }: KeyConfig): boolean {
  return keyType === KeyType.BUTTON && !(configMode === ConfigMode.AB && button);
}
