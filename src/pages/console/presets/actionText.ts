import { ActionKind, type KeyAction } from '../../../common/preset/keyConfig';
import { t, translateName } from '../../kit/translations';
import { morvaneKeyIdToDetailsMap } from '../keys/keyModel';
import { normalizeShortcutText } from '../shortcutText/shortcutText';
import { buildInFunctionIdToConfigMap } from './builtInData';
import { currentPresetMacroIdToMacroMap, currentPresetTagShortcutToDescMap } from './currentPreset';
import {
  getPresetKeyConfigForwardByKeyId,
  getPresetKeyConfigReverseByKeyId,
} from './keyConfigReads';
import { getMorvMenuById, getMorvMenuShortCategoryName } from './morvMenus';

/** What a view shows for an action; of two fields the translated one comes first. */
export interface ActionText {
  text: string;
  textId: string;
  /** Stands in brackets before it. */
  prefixText: string;
  prefixTextId: string;
  toolTipText: string;
}

const NO_TEXT: ActionText = {
  text: '',
  textId: '',
  prefixText: '',
  prefixTextId: '',
  toolTipText: '',
};
const CAPITAL = /^[A-Z]$/;

export function getPresetKeyConfigActionTextOrId(action: KeyAction | undefined): ActionText {
  if (action?.kind === ActionKind.SHORTCUT) {
    return action.shortcut ? describeShortcut(action.shortcut) : NO_TEXT;
  }
  if (!action || !(action.id >= 0)) return NO_TEXT;
  const { kind, id } = action;
  if (kind === ActionKind.FUNCTION) {
    const { text, textId, sceneAlias, sceneAliasTextId } =
      buildInFunctionIdToConfigMap.value.get(id) ?? {};
    return {
      ...NO_TEXT,
      text: text ?? '',
      textId: textId ?? '',
      prefixText: sceneAlias ?? '',
      prefixTextId: sceneAliasTextId ?? '',
    };
  }
  if (kind === ActionKind.MORV_MENU) {
    const menu = getMorvMenuById(id);
    return { ...NO_TEXT, text: menu ? `${getMorvMenuShortCategoryName(id)} ${menu.name}` : '' };
  }
  if (kind === ActionKind.MACRO) {
    const text = currentPresetMacroIdToMacroMap.value.get(id)?.name ?? '';
    return { ...NO_TEXT, text, prefixTextId: 'PresetKeyConfig.macro' };
  }
  return NO_TEXT;
}

function describeShortcut(shortcut: string): ActionText {
  const toolTipText = normalizeShortcutText(shortcut);
  const desc = currentPresetTagShortcutToDescMap.value.get(shortcut);
  if (!desc) return { ...NO_TEXT, text: `[${toolTipText}]`, toolTipText };
  return {
    ...NO_TEXT,
    text: desc,
    prefixText: CAPITAL.test(shortcut) ? shortcut : '',
    toolTipText,
  };
}

/** "[Knob+A] [Ps] Brush size | Undo": what the notices of undo and redo call a key. */
export function getPresetKeyConfigFullTextByKeyId(keyId: number): string {
  const reverse = getPresetKeyConfigReverseByKeyId(keyId);
  const labels = [getActionLabel(getPresetKeyConfigForwardByKeyId(keyId))];
  if (reverse) labels.push(getActionLabel(reverse));
  const actions = labels.filter(Boolean).join(' | ');
  const name = getKeyNameText(keyId);
  return name ? `[${name}] ${actions}`.trim() : actions.trim();
}

/** "Knob+A"; a double press follows its key without "+". */
export function getKeyNameText(keyId: number): string {
  const parts = morvaneKeyIdToDetailsMap.get(keyId)?.nameTextIds ?? [];
  return parts
    .map(({ name, textId = '' }, index) => {
      const text = translateName(textId);
      return index > 0 && name !== 'x2' ? `+${text}` : text;
    })
    .join('');
}

/** In the page's language; both may be empty. */
export function translateActionText({ text, textId, prefixText, prefixTextId }: ActionText) {
  return {
    prefix: prefixTextId ? translateName(prefixTextId) : prefixText,
    name: textId ? translateName(textId) : text,
  };
}

function getActionLabel(action: KeyAction | undefined): string {
  const { prefix, name } = translateActionText(getPresetKeyConfigActionTextOrId(action));
  const shown = name || t('PresetKeyConfig.notSet');
  return (prefix ? `[${prefix}] ${shown}` : shown).trim();
}
