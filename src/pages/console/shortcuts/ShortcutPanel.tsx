import { useSignalEffect } from '@preact/signals-react';
import { motion } from 'motion/react';
import { useReducer, useRef, useState } from 'react';
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import { t } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import {
  currentSelectedPresetKeyShortcut,
  setPresetKeyConfigShortcut,
} from '../presets/editKeyConfig';
import {
  selectedPresetKeyActionArea,
  selectedPresetKeyId,
  setSelectedPresetKey,
  UNSELECTED_PRESET_KEY_ID,
} from '../presets/selectedKey';
import { currentPresetShortcutRecords, savePresetShortcutRecord } from '../presets/shortcutRecords';
import { setActiveResourceKey } from '../resources/resources';
import { normalizeShortcutText, parseShortcutText } from '../shortcutText/shortcutText';
import { Search } from '../ui/Search';
import { VirtualKeyboardPopup } from './keyboard/VirtualKeyboardPopup';
import { VirtualMousePopup } from './mouse/VirtualMousePopup';
import { createShortcutDraft } from './recording/createShortcutDraft';
import { getShortcutRecordList, searchShortcutRecordList } from './records/recordLists';
import { ShortcutRecordList } from './records/ShortcutRecordList';
import { ShortcutPanelHeader } from './ShortcutPanelHeader';
import { ShortcutToolButton } from './ShortcutToolButton';
import { ShortcutSearchBox } from './search/ShortcutSearchBox';
import { useShortcutSearch } from './search/useShortcutSearch';
import { getShortcutPanelViewState } from './shortcutPanelViewState';

type Tool = 'keyboard' | 'mouse';
const isKeySelected = () => selectedPresetKeyId.peek() !== UNSELECTED_PRESET_KEY_ID;

/** Records shortcuts, names them, and gives them to the selected key. */
export function ShortcutPanel() {
  const [draft] = useState(createShortcutDraft);
  const search = useShortcutSearch();
  const [openTool, setOpenTool] = useState<Tool | null>(null);
  const [keyboardLayout, setKeyboardLayout] = useState<'half' | 'full'>('half');
  const [scrollResetKey, scrollToTop] = useReducer((count: number) => count + 1, 0);
  const field = useRef<HTMLInputElement>(null);
  const searchInput = useRef<HTMLInputElement>(null);

  const isSearching = search.phase.value === 'open';
  const records = currentPresetShortcutRecords.value;
  const view = getShortcutPanelViewState({
    inputShortcut: draft.inputShortcut.value,
    temporaryRecordShortcut: draft.temporaryRecord.value,
    selectedKeyId: selectedPresetKeyId.value,
    selectedKeyShortcut: currentSelectedPresetKeyShortcut.value,
  });

  useSignalEffect(() => {
    const shortcut = currentSelectedPresetKeyShortcut.value;
    if (selectedPresetKeyId.value !== UNSELECTED_PRESET_KEY_ID) draft.syncFromSelectedKey(shortcut);
  });

  const focusPanel = () => (isSearching ? searchInput : field).current?.focus();

  const pickShortcut = (shortcut: string) => {
    // A shortcut without a name stays in the list while it is the picked one.
    draft.setShortcut(shortcut, { temporaryRecord: shortcut === draft.temporaryRecord.peek() });
    if (isKeySelected()) {
      setPresetKeyConfigShortcut(
        selectedPresetKeyId.peek(),
        shortcut,
        selectedPresetKeyActionArea.peek(),
      );
    }
  };
  const takeShortcut = (shortcut: string) => {
    const isNamed = records.some(record => record.shortcut === shortcut && record.desc.trim());
    if (isNamed) pickShortcut(shortcut);
    else showShortcut(shortcut);
  };
  const showShortcut = (shortcut: string) => {
    draft.setShortcut(shortcut, { temporaryRecord: true });
    scrollToTop();
  };
  const composeShortcut = (shortcut: string) => {
    // Modifiers alone are on their way to a longer shortcut, and no key is to get them before.
    if (parseShortcutText(shortcut).mainKey) takeShortcut(shortcut);
    else showShortcut(shortcut);
    focusPanel();
  };
  const confirmName = (shortcut: string, name: string) => {
    if (!savePresetShortcutRecord({ shortcut, desc: name })) return false;
    draft.clear();
    if (isKeySelected()) pickShortcut(shortcut);
    return true;
  };

  const openSearch = () => {
    setOpenTool(null);
    search.open();
  };
  const changeSearch = (text: string) => {
    search.updateValue(text);
    if (!text.trim()) scrollToTop();
  };
  const closeSearch = () => {
    searchInput.current?.blur();
    search.startClosing();
  };
  const finishClosingSearch = () => {
    search.completeClose();
    scrollToTop();
  };
  const toggleTool = (tool: Tool) => {
    setOpenTool(openTool === tool ? null : tool);
    focusPanel();
  };
  const close = () => {
    setSelectedPresetKey(UNSELECTED_PRESET_KEY_ID);
    setActiveResourceKey(null);
  };

  return (
    <div className="flex h-full flex-col gap-3 p-4">
      <ShortcutPanelHeader title={t('ShortcutPanel.title')} onClose={close}>
        <Button
          variant="ghost"
          size="icon-sm"
          aria-label={t('ShortcutPanel.pressKeys')}
          onClick={focusPanel}
        >
          <MvDynamicIcon name="adjust-line" />
        </Button>
      </ShortcutPanelHeader>
      <Search
        variant="shortcutPanel"
        // No input method may begin a text here.
        readOnly
        value={normalizeShortcutText(draft.shownShortcut.value)}
        placeholder={t('ShortcutPanel.pressKeys')}
        inputRef={field}
        disabled={isSearching}
        classNames={{
          root: cn('shrink-0', isSearching && 'bg-[#f5f5f7]'),
          input: 'h-full caret-transparent',
        }}
        onValueChange={() => {}}
        onClear={draft.clear}
        onMouseDown={focusPanel}
        onKeyDown={event => {
          const shortcut = draft.recordFromKeyboard(event);
          if (shortcut) takeShortcut(shortcut);
        }}
        onKeyUp={event => {
          const shortcut = draft.releaseModifier(event);
          if (shortcut) takeShortcut(shortcut);
        }}
        onBlur={draft.resetModifierOrder}
      />
      <ShortcutRecordList
        records={
          isSearching
            ? searchShortcutRecordList(records, search.debouncedValue.value)
            : getShortcutRecordList(records, draft.temporaryRecord.value)
        }
        {...view}
        addNameText={t('ShortcutPanel.addName')}
        scrollResetKey={scrollResetKey}
        onConfirmName={confirmName}
        onSelectShortcut={shortcut => {
          pickShortcut(shortcut);
          focusPanel();
        }}
      />
      <div className="flex shrink-0 justify-end">
        <motion.div
          className="flex w-0 grow gap-2"
          inert={isSearching}
          initial={false}
          animate={{ opacity: isSearching ? 0 : 1 }}
          transition={
            isSearching ? { duration: 0.1, ease: 'easeOut' } : { duration: 0.1, delay: 0.2 }
          }
        >
          <ShortcutToolButton
            active={openTool === 'keyboard'}
            iconName="keyboard-line"
            label={t('ShortcutPanel.keyboard')}
            onClick={() => toggleTool('keyboard')}
          />
          <ShortcutToolButton
            active={openTool === 'mouse'}
            iconName="mouse-line"
            label={t('ShortcutPanel.mouse')}
            onClick={() => toggleTool('mouse')}
          />
        </motion.div>
        <ShortcutSearchBox
          open={isSearching}
          closing={search.phase.value === 'closing'}
          value={search.value.value}
          placeholder={t('ShortcutPanel.searchNames')}
          inputRef={searchInput}
          onChange={changeSearch}
          onOpen={openSearch}
          onClose={closeSearch}
          onCloseComplete={finishClosingSearch}
        />
      </div>
      <VirtualKeyboardPopup
        open={openTool === 'keyboard'}
        layout={keyboardLayout}
        selectedShortcut={draft.shownShortcut.value}
        onKeyPress={composeShortcut}
        onToggleLayout={() => {
          setKeyboardLayout(keyboardLayout === 'half' ? 'full' : 'half');
          focusPanel();
        }}
      />
      <VirtualMousePopup
        open={openTool === 'mouse'}
        selectedShortcut={draft.shownShortcut.value}
        onShortcutChange={composeShortcut}
      />
    </div>
  );
}
