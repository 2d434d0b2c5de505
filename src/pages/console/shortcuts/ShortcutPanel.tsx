/*
 * Lays out the shortcut panel and connects its parts to one panel object, which holds the draft,
 * the search and the records. The field, the list, the on-screen keyboard and the mouse report to
 * that object, and its signals supply what they show. The component itself keeps only which tool
 * is open, the keyboard's layout, and the two inputs that can take the focus.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import { t } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import { createShortcutPanel } from './createShortcutPanel';
import type { KeyboardLayout } from './keyboard/VirtualKeyboard';
import { VirtualKeyboardPopup } from './keyboard/VirtualKeyboardPopup';
import { VirtualMousePopup } from './mouse/VirtualMousePopup';
import { ShortcutField } from './recording/ShortcutField';
import { ShortcutRecordList } from './records/ShortcutRecordList';
import { ShortcutPanelHeader } from './ShortcutPanelHeader';
import { type ShortcutTool, ShortcutToolBar } from './ShortcutToolBar';
import { ShortcutSearchBox } from './search/ShortcutSearchBox';

/** Records shortcuts, names them, and gives them to the selected key. */
export function ShortcutPanel() {
  // Passed as a function, so React creates the panel for the first render and keeps it for later
  // ones.
  const [panel] = useState(createShortcutPanel);
  // One state for both tools, so opening one closes the other.
  const [openTool, setOpenTool] = useState<ShortcutTool | null>(null);
  const [keyboardLayout, setKeyboardLayout] = useState<KeyboardLayout>('half');
  const field = useRef<HTMLInputElement>(null);
  const searchInput = useRef<HTMLInputElement>(null);
  // A layout effect runs before the browser paints, so following begins before the panel is first
  // seen.
  useLayoutEffect(() => panel.followSelectedKey(), [panel]);

  const { draft, search } = panel;
  const isSearching = panel.isSearching.value;

  // The field is disabled during a search and could not take the focus, so the search box gets it
  // then.
  const focusPanel = () => (isSearching ? searchInput : field).current?.focus();
  /** The next keys go where they went before the click. */
  const thenFocus =
    <Args extends unknown[]>(action: (...args: Args) => void) =>
    (...args: Args) => {
      // The action comes first, so that the focus has the last word over whatever the action does
      // to it.
      action(...args);
      focusPanel();
    };
  // Shared by keyboard and mouse, so a click there leaves the focus ready for real keys, and both
  // kinds can make one shortcut.
  const composeShortcut = thenFocus(panel.composeShortcut);

  return (
    <div
      className={cn(
        'flex h-full flex-col gap-3 p-4',
        // In low windows the list makes room for the whole keyboard, which would cover the buttons below.
        openTool === 'keyboard' && keyboardLayout === 'full' && 'pb-[328px]',
      )}
    >
      <ShortcutPanelHeader title={t('ShortcutPanel.title')} onClose={panel.close}>
        <Button
          variant="ghost"
          size="icon-sm"
          aria-label={t('ShortcutPanel.pressKeys')}
          onClick={focusPanel}
        >
          <MvDynamicIcon name="adjust-line" />
        </Button>
      </ShortcutPanelHeader>
      <ShortcutField
        draft={draft}
        disabled={isSearching}
        inputRef={field}
        onRecord={panel.takeShortcut}
      />
      <ShortcutRecordList
        records={panel.shownRecords.value}
        {...panel.marks.value}
        addNameText={t('ShortcutPanel.addName')}
        isResult={isSearching && search.debouncedValue.value.trim() !== ''}
        scrollResetKey={panel.scrollResets.value}
        namedShortcut={panel.namedShortcut.value}
        onOpenNameInput={panel.startNaming}
        onCloseNameInput={panel.endNaming}
        onConfirmName={panel.nameShortcut}
        onSelectShortcut={thenFocus(panel.pickShortcut)}
      />
      <ShortcutToolBar
        hidden={isSearching}
        openTool={openTool}
        onToggleTool={thenFocus(tool => setOpenTool(openTool === tool ? null : tool))}
      >
        <ShortcutSearchBox
          open={isSearching}
          closing={search.phase.value === 'closing'}
          value={search.value.value}
          placeholder={t('ShortcutPanel.searchNames')}
          inputRef={searchInput}
          onChange={panel.searchFor}
          onOpen={() => {
            // The tools write to the field, which is disabled during a search, so none stays open.
            setOpenTool(null);
            search.open();
          }}
          onClose={() => {
            searchInput.current?.blur();
            // Closing takes two steps: this begins it, and the search ends only when the box
            // reports that it has finished closing.
            search.startClosing();
          }}
          onCloseComplete={panel.endSearch}
        />
      </ShortcutToolBar>
      <VirtualKeyboardPopup
        open={openTool === 'keyboard'}
        layout={keyboardLayout}
        selectedShortcut={draft.shownShortcut.value}
        onKeyPress={composeShortcut}
        onToggleLayout={thenFocus(() =>
          setKeyboardLayout(keyboardLayout === 'half' ? 'full' : 'half'),
        )}
      />
      <VirtualMousePopup
        open={openTool === 'mouse'}
        selectedShortcut={draft.shownShortcut.value}
        onShortcutChange={composeShortcut}
      />
    </div>
  );
}
