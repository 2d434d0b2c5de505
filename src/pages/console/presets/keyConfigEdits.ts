import {
  ActionKind,
  ButtonMode,
  ConfigMode,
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

/** A button takes the shortcut whatever the side; false when the key can't take one. */
export function setKeyConfigShortcut(
  config: KeyConfig,
  shortcut: string,
  side: KeyActionArea,
): boolean {
  const action: KeyAction = { kind: ActionKind.SHORTCUT, id: -1, reverse: false, shortcut };
  if (config.keyType === KeyType.BUTTON) {
    setKeyConfigForwardAction(config, action, ConfigMode.SINGLE);
    return true;
  }
  const { rotate } = config;
  if (config.keyType !== KeyType.ROTATE || !rotate) return false;
  const hasShortcut = [rotate.forward, rotate.reverse].some(
    present => present?.kind === ActionKind.SHORTCUT,
  );
  if (config.configMode !== ConfigMode.ROTATE || !hasShortcut) {
    rotate.forward = createUnsetShortcutAction();
    rotate.reverse = createUnsetShortcutAction();
  }
  config.configMode = ConfigMode.ROTATE;
  rotate[side === KeyActionArea.Reverse ? 'reverse' : 'forward'] = action;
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
