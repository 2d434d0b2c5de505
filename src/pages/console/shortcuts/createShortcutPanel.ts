import { computed, effect, signal } from '@preact/signals-react';
import { setPresetKeyConfigShortcut } from '../presets/editKeyConfig';
import {
  selectedPresetKeyActionArea,
  selectedPresetKeyId,
  setSelectedPresetKey,
  UNSELECTED_PRESET_KEY_ID,
} from '../presets/selectedKey';
import { currentSelectedPresetKeyShortcut } from '../presets/selectedKeyConfig';
import { currentPresetShortcutRecords, savePresetShortcutRecord } from '../presets/shortcutRecords';
import { setActiveResourceKey } from '../resources/resources';
import { parseShortcutText } from '../shortcutText/shortcutText';
import { createShortcutDraft } from './recording/createShortcutDraft';
import { getShortcutRecordList, searchShortcutRecordList } from './records/recordLists';
import { createShortcutSearch } from './search/createShortcutSearch';
import { getShortcutPanelViewState } from './shortcutPanelViewState';

const isKeySelected = () => selectedPresetKeyId.value !== UNSELECTED_PRESET_KEY_ID;

/** What one open panel remembers, and what it does with shortcuts. */
export function createShortcutPanel() {
  const draft = createShortcutDraft();
  const search = createShortcutSearch();
  const isSearching = computed(() => search.phase.value === 'open');
  const scrollResets = signal(0);
  const scrollToTop = () => {
    scrollResets.value += 1;
  };

  /** Gives it to the selected key, if there is one. */
  function pickShortcut(shortcut: string): void {
    // One without a name stays in the list while it is picked.
    draft.setShortcut(shortcut, { temporaryRecord: shortcut === draft.temporaryRecord.peek() });
    if (isKeySelected()) {
      const side = selectedPresetKeyActionArea.peek();
      setPresetKeyConfigShortcut(selectedPresetKeyId.peek(), shortcut, side);
    }
  }

  function showShortcut(shortcut: string): void {
    draft.setShortcut(shortcut, { temporaryRecord: true });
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

  return {
    draft,
    search,
    isSearching,
    /** Each change scrolls the list to its top. */
    scrollResets,
    shownRecords: computed(() => {
      const records = currentPresetShortcutRecords.value;
      return isSearching.value
        ? searchShortcutRecordList(records, search.debouncedValue.value)
        : getShortcutRecordList(records, draft.temporaryRecord.value);
    }),
    /** Which records the list marks and brings into view. */
    marks: computed(() =>
      getShortcutPanelViewState({
        inputShortcut: draft.inputShortcut.value,
        temporaryRecordShortcut: draft.temporaryRecord.value,
        selectedKeyId: selectedPresetKeyId.value,
        selectedKeyShortcut: currentSelectedPresetKeyShortcut.value,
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

    /** False when there is no name to take. */
    nameShortcut(shortcut: string, name: string): boolean {
      if (!savePresetShortcutRecord({ shortcut, desc: name })) return false;
      draft.clear();
      if (isKeySelected()) pickShortcut(shortcut);
      return true;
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
      const stop = effect(() => {
        const shortcut = currentSelectedPresetKeyShortcut.value;
        if (isKeySelected()) draft.syncFromSelectedKey(shortcut);
      });
      return () => {
        stop();
        search.cancelUpdate();
      };
    },
  };
}
