import { batch, computed, effect, signal } from '@preact/signals-react';
import { currentSupportedKeyMap } from '../keys/devices';
import type { KeyActionArea } from '../keys/keyModel';
import { setPresetKeyConfigShortcut } from '../presets/editKeyConfig';
import { getPresetKeyConfigShortcutByKeyId } from '../presets/keyConfigReads';
import {
  selectedPresetKeyActionArea,
  selectedPresetKeyId,
  setSelectedPresetKey,
  UNSELECTED_PRESET_KEY_ID,
} from '../presets/selectedKey';
import { currentPresetShortcutRecords, savePresetShortcutRecord } from '../presets/shortcutRecords';
import { setActiveResourceKey } from '../resources/resources';
import { parseShortcutText } from '../shortcutText/shortcutText';
import { createShortcutDraft } from './recording/createShortcutDraft';
import { getShortcutRecordList, searchShortcutRecordList } from './records/recordLists';
import { createShortcutSearch } from './search/createShortcutSearch';
import { getShortcutPanelViewState } from './shortcutPanelViewState';

interface Naming {
  shortcut: string;
  keyId: number;
  side: KeyActionArea;
}

/** What one open panel remembers, and what it does with shortcuts. */
export function createShortcutPanel() {
  const draft = createShortcutDraft();
  const search = createShortcutSearch();
  const isSearching = computed(() => search.phase.value === 'open');
  /** The shortcut whose name is being typed. That is for the key of the beginning, whatever is selected since. */
  const naming = signal<Naming | null>(null);
  const keyId = computed(() => naming.value?.keyId ?? selectedPresetKeyId.value);
  const side = computed(() => naming.value?.side ?? selectedPresetKeyActionArea.value);
  const keyShortcut = computed(() => getPresetKeyConfigShortcutByKeyId(keyId.value, side.value));
  /** Follows the selection only: what is being typed stays when the controller goes or is exchanged. */
  const hasKey = () => currentSupportedKeyMap.peek()[keyId.value] === true;
  const scrollResets = signal(0);
  const scrollToTop = () => {
    scrollResets.value += 1;
  };

  function setShortcut(shortcut: string, temporaryRecord: boolean): void {
    if (naming.peek()?.shortcut !== shortcut) naming.value = null;
    draft.setShortcut(shortcut, { temporaryRecord });
  }

  function startNaming(shortcut: string): void {
    const keyId = selectedPresetKeyId.peek();
    naming.value = { shortcut, keyId, side: selectedPresetKeyActionArea.peek() };
  }

  function giveToKey(shortcut: string): void {
    // One without a name stays in the list while it is picked.
    setShortcut(shortcut, shortcut === draft.temporaryRecord.peek());
    if (hasKey()) setPresetKeyConfigShortcut(keyId.peek(), shortcut, side.peek());
  }

  /** Gives it to the selected key, if there is one. From then on a name that is being typed is for that, too. */
  function pickShortcut(shortcut: string): void {
    const named = naming.peek()?.shortcut;
    batch(() => {
      if (named) startNaming(named);
      giveToKey(shortcut);
    });
  }

  function showShortcut(shortcut: string): void {
    setShortcut(shortcut, true);
    scrollToTop();
  }

  /** A recorded shortcut is picked if it has a name already. */
  function takeShortcut(text: string): void {
    const isNamed = currentPresetShortcutRecords
      .peek()
      .some(({ shortcut, desc }) => shortcut === text && desc.trim());
    if (isNamed) pickShortcut(text);
    else showShortcut(text);
  }

  const shownRecords = computed(() => {
    const records = currentPresetShortcutRecords.value;
    return isSearching.value
      ? searchShortcutRecordList(records, search.debouncedValue.value)
      : getShortcutRecordList(records, draft.temporaryRecord.value);
  });

  return {
    draft,
    search,
    isSearching,
    /** Each change scrolls the list to its top. */
    scrollResets,
    shownRecords,
    /** Which records the list marks and brings into view. */
    marks: computed(() =>
      getShortcutPanelViewState({
        inputShortcut: draft.inputShortcut.value,
        temporaryRecordShortcut: draft.temporaryRecord.value,
        selectedKeyId: keyId.value,
        selectedKeyShortcut: keyShortcut.value,
      }),
    ),
    pickShortcut,
    takeShortcut,

    /** What the drawn keyboard and mouse make, click by click. */
    composeShortcut(shortcut: string): void {
      // Modifiers alone are on their way to a longer shortcut, and no key is to get them before.
      if (parseShortcutText(shortcut).mainKey) takeShortcut(shortcut);
      else showShortcut(shortcut);
    },

    namedShortcut: computed(() => naming.value?.shortcut),
    startNaming,
    endNaming(): void {
      naming.value = null;
    },

    /** False when there is no name to take. */
    nameShortcut(shortcut: string, name: string): boolean {
      // In one step: with its new name the record may leave what a search has found, which ends the naming.
      return batch(() => {
        if (!savePresetShortcutRecord({ shortcut, desc: name })) return false;
        draft.clear();
        if (hasKey()) giveToKey(shortcut);
        return true;
      });
    },

    searchFor(text: string): void {
      search.updateValue(text);
      if (!text.trim()) scrollToTop();
    },

    endSearch(): void {
      search.completeClose();
      scrollToTop();
    },

    close(): void {
      setSelectedPresetKey(UNSELECTED_PRESET_KEY_ID);
      setActiveResourceKey(null);
    },

    /** Shows the shortcut of the key that is selected, until the returned function is called. */
    followSelectedKey(): () => void {
      const stops = [
        effect(() => {
          const shortcut = keyShortcut.value;
          if (hasKey()) draft.syncFromSelectedKey(shortcut);
        }),
        effect(() => {
          const isShown = shownRecords.value.some(
            ({ shortcut }) => shortcut === naming.value?.shortcut,
          );
          if (!isShown) naming.value = null;
        }),
      ];
      return () => {
        for (const stop of stops) stop();
        search.cancelUpdate();
      };
    },
  };
}
