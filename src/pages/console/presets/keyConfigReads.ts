/*
 * Reads key configurations and changes none. Functions that take a key id look it up in the open
 * preset's map, while the others judge a configuration or action handed to them. Wherever the two
 * sides matter, getActions picks the button or the rotate part first.
 */
import {
  ActionKind,
  ConfigMode,
  isOneSided,
  type KeyAction,
  type KeyConfig,
  KeyType,
} from '../../../common/preset/keyConfig';
import { KeyActionArea, type KeyDetails, morvaneKeyIdToDetailsMap } from '../keys/keyModel';
import { normalizeShortcutText } from '../shortcutText/shortcutText';
import { currentPresetKeyConfigMap } from './currentPreset';

/** What a built-in function is meant for: a button or a turning key. */
export type BuiltInKeyType = 'key' | 'rot';

export function getPresetKeyConfigByKeyId(keyId: number): KeyConfig | undefined {
  return currentPresetKeyConfigMap.value?.[keyId];
}

export function getPresetKeyConfigForwardByKeyId(keyId: number): KeyAction | undefined {
  return getActions(getPresetKeyConfigByKeyId(keyId))?.forward;
}

export function getPresetKeyConfigReverseByKeyId(keyId: number): KeyAction | undefined {
  return getActions(getPresetKeyConfigByKeyId(keyId))?.reverse;
}

/** The shortcut of that side, whichever it is for a key with one. Empty when it does something else. */
export function getPresetKeyConfigShortcutByKeyId(
  keyId: number,
  side: KeyActionArea = KeyActionArea.Forward,
): string {
  const config = getPresetKeyConfigByKeyId(keyId);
  // A one-sided key answers with its forward shortcut even when the reverse side is asked for.
  const isReverse = side === KeyActionArea.Reverse && !(config && isOneSided(config));
  const action = getActions(config)?.[isReverse ? 'reverse' : 'forward'];
  return action?.kind === ActionKind.SHORTCUT ? normalizeShortcutText(action.shortcut ?? '') : '';
}

/** Whether the key has a second side to show and edit. */
export function getPresetKeyShouldShowReverseByKeyId(keyId: number): boolean {
  const { configMode } = getPresetKeyConfigByKeyId(keyId) ?? {};
  const hasTwoSides =
    morvaneKeyIdToDetailsMap.get(keyId)?.rotate ||
    configMode === ConfigMode.ROTATE ||
    configMode === ConfigMode.AB;
  // One action for the whole key hides the second side, even on a key that turns.
  const kind = getPresetKeyConfigForwardByKeyId(keyId)?.kind;
  const hasOneAction =
    configMode === ConfigMode.FUNCTION ||
    kind === ActionKind.FUNCTION ||
    kind === ActionKind.MORV_MENU;
  return Boolean(hasTwoSides) && !hasOneAction;
}

/** Without a configuration the controller's own table tells; null when it does not know the key. */
export function getPresetKeyBuildInFunctionKeyType(
  config: KeyConfig | undefined,
  key: Pick<KeyDetails, 'rotate' | 'ball'> | undefined,
): BuiltInKeyType | null {
  // A type that is neither of these falls through to the table, just as a missing configuration
  // does.
  if (config?.keyType === KeyType.BUTTON) return 'key';
  if (config?.keyType === KeyType.ROTATE) return 'rot';
  if (!key) return null;
  return key.rotate || key.ball ? 'rot' : 'key';
}

export function getPresetKeyBuildInFunctionId(config: KeyConfig | undefined): number | null {
  const forward = getActions(config)?.forward;
  // Id 0 is returned as an id, and a negative one such as -1 gives null.
  return forward?.kind === ActionKind.FUNCTION && forward.id >= 0 ? forward.id : null;
}

export function isActionUnset(action: KeyAction | undefined): boolean {
  switch (action?.kind) {
    case ActionKind.SHORTCUT:
      return !action.shortcut;
    case ActionKind.FUNCTION:
    case ActionKind.MACRO:
    case ActionKind.MORV_MENU:
      // Written as a negation so that a missing id counts as unset too, as do 0 and -1.
      return !(action.id > 0);
    default:
      return true;
  }
}

export function isKeyConfigAllActionsUnset(config: KeyConfig | undefined): boolean {
  // getActions would read rotate for an unknown type, so such a configuration is sorted out first
  // and counts as unset.
  const isKnown = config?.keyType === KeyType.BUTTON || config?.keyType === KeyType.ROTATE;
  const actions = isKnown ? getActions(config) : undefined;
  return isActionUnset(actions?.forward) && isActionUnset(actions?.reverse);
}

/**
 * Every type but BUTTON reads rotate, and without a configuration the result is undefined.
 */
function getActions(config: KeyConfig | undefined) {
  return config?.keyType === KeyType.BUTTON ? config.button : config?.rotate;
}
