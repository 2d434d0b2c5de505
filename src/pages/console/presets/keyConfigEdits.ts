import {
  ActionKind,
  ButtonMode,
  ConfigMode,
  isOneSided,
  type KeyAction,
  type KeyConfig,
  KeyType,
  Speed,
  Vibration,
} from '../../../common/preset/keyConfig';
import { KeyActionArea } from '../keys/keyModel';

// These change a key's configuration in place: call them on a working copy.

export function createUnsetAction(): KeyAction {
  return { kind: ActionKind.SHORTCUT, id: -1, reverse: false, shortcut: '' };
}

/** The other side of a turning key that gets its first shortcut. */
function createUnsetShortcutAction(): KeyAction {
  return { ...createUnsetAction(), shortcut: null };
}

/** The key then has this action alone. */
function setKeyConfigForwardAction(
  config: KeyConfig,
  forward: KeyAction,
  configMode: ConfigMode,
): void {
  config.configMode = configMode;
  if (config.keyType === KeyType.BUTTON) {
    config.button = { buttonMode: config.button?.buttonMode ?? ButtonMode.STANDARD, forward };
  } else {
    const { speed = Speed.Fast, vib = Vibration.Off } = config.rotate ?? {};
    config.rotate = { speed, vib, forward };
  }
}

export function setKeyConfigBuiltInFunction(config: KeyConfig, functionId: number): void {
  const action: KeyAction = { kind: ActionKind.FUNCTION, id: functionId, reverse: false };
  setKeyConfigForwardAction(config, action, ConfigMode.FUNCTION);
}

export function clearKeyConfigBuiltInFunction(config: KeyConfig): void {
  const group = config.keyType === KeyType.BUTTON ? config.button : config.rotate;
  if (group?.forward.kind === ActionKind.FUNCTION) group.forward = createUnsetAction();
}

/** A key with one side takes the shortcut whatever the side; false when the key can't take one. */
export function setKeyConfigShortcut(
  config: KeyConfig,
  shortcut: string,
  side: KeyActionArea,
): boolean {
  const action: KeyAction = { kind: ActionKind.SHORTCUT, id: -1, reverse: false, shortcut };
  if (isOneSided(config)) {
    setKeyConfigForwardAction(config, action, ConfigMode.SINGLE);
    return true;
  }
  const sides = { [KeyType.BUTTON]: config.button, [KeyType.ROTATE]: config.rotate }[
    config.keyType
  ];
  if (!sides) return false;
  if (config.configMode !== ConfigMode.AB) {
    const isShortcut = (present?: KeyAction) => present?.kind === ActionKind.SHORTCUT;
    const hasShortcut = isShortcut(sides.forward) || isShortcut(sides.reverse);
    if (config.configMode !== ConfigMode.ROTATE || !hasShortcut) {
      sides.forward = createUnsetShortcutAction();
      sides.reverse = createUnsetShortcutAction();
    }
    config.configMode = ConfigMode.ROTATE;
  }
  const isReverse = side === KeyActionArea.Reverse;
  // The reverse switch is the key's, and so that of the other side.
  const { reverse = false } = (isReverse ? sides.forward : sides.reverse) ?? {};
  sides[isReverse ? 'reverse' : 'forward'] = { ...action, reverse };
  return true;
}

export function clearKeyConfig(config: KeyConfig): void {
  if (config.keyType === KeyType.BUTTON) {
    config.configMode = ConfigMode.SINGLE;
    config.button = { buttonMode: ButtonMode.STANDARD, forward: createUnsetAction() };
  } else if (config.keyType === KeyType.ROTATE) {
    config.configMode = ConfigMode.ROTATE;
    const actions = { forward: createUnsetAction(), reverse: createUnsetAction() };
    config.rotate = { speed: Speed.Medium, vib: Vibration.Weak, ...actions };
  }
}
