import { computed, signal } from '@preact/signals-react';
import { getShortcutModifierTokenFromKey } from '../../shortcutText/keyEventToken';
import { normalizeShortcutText, parseShortcutText } from '../../shortcutText/shortcutText';
import {
  getShortcutFromKeyboardEvent,
  isModifierKeyActive,
  type RecordedKeyEvent,
} from './shortcutFromKeyEvent';

/** A shortcut on its way: recorded or put together, but neither named nor given to a key. */
export function createShortcutDraft() {
  const inputShortcut = signal('');
  const temporaryRecord = signal('');
  /** Modifiers alone: a shortcut once they are let go, unless another key makes them part of its own. */
  const heldModifiers = signal('');
  let pressedModifiers: readonly string[] = [];

  const resetModifierOrder = () => {
    pressedModifiers = [];
    heldModifiers.value = '';
  };

  return {
    inputShortcut,
    /** Also listed, above the named ones. */
    temporaryRecord,
    shownShortcut: computed(() => heldModifiers.value || inputShortcut.value),

    setShortcut(shortcut: string, options: { temporaryRecord?: boolean } = {}): void {
      heldModifiers.value = '';
      inputShortcut.value = shortcut;
      temporaryRecord.value = options.temporaryRecord ? shortcut : '';
    },

    clear(): void {
      resetModifierOrder();
      inputShortcut.value = '';
      temporaryRecord.value = '';
    },

    /** Shows what the selected key has. */
    syncFromSelectedKey(shortcut: string): void {
      resetModifierOrder();
      inputShortcut.value = shortcut;
      if (normalizeShortcutText(temporaryRecord.peek()) !== shortcut) temporaryRecord.value = '';
    },

    /** Takes the key from the page; answers the shortcut that it completes. */
    recordFromKeyboard(
      event: RecordedKeyEvent &
        Pick<KeyboardEvent, 'repeat' | 'preventDefault' | 'stopPropagation'>,
    ): string | undefined {
      event.preventDefault();
      event.stopPropagation();
      // A held key goes on while its modifiers are let go: it is still the same shortcut.
      if (event.repeat) return undefined;
      // Some releases go to another window, or nowhere.
      pressedModifiers = pressedModifiers.filter(token => isModifierKeyActive(event, token));
      const modifier = getShortcutModifierTokenFromKey(event.key);
      if (modifier && !pressedModifiers.includes(modifier)) {
        pressedModifiers = [...pressedModifiers, modifier];
      }
      const shortcut = getShortcutFromKeyboardEvent(event, pressedModifiers);
      const isComplete = parseShortcutText(shortcut).mainKey !== undefined;
      heldModifiers.value = isComplete ? '' : shortcut;
      return isComplete ? shortcut : undefined;
    },

    /** Answers the shortcut if it was of modifiers alone. */
    releaseModifier({ key }: Pick<KeyboardEvent, 'key'>): string | undefined {
      const modifier = getShortcutModifierTokenFromKey(key);
      if (!modifier) return undefined;
      pressedModifiers = pressedModifiers.filter(token => token !== modifier);
      const shortcut = heldModifiers.peek();
      heldModifiers.value = '';
      return shortcut || undefined;
    },

    resetModifierOrder,
  };
}
