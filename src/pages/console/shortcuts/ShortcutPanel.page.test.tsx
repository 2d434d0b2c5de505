/*
 * Runs the shortcut panel in a browser page and checks recording, picking, naming, searching,
 * dragging and the on-screen tools from the outside. Each test starts with five records, no
 * selected key and a newly rendered panel. It then acts through keys, clicks or dispatched events,
 * and reads the field, the rows as text, and the shortcuts stored for the keys. Rendering follows
 * a change of state with a delay, so checks of the page mostly poll.
 */
import { testTransport } from '../../../bridge/testTransport';
import {
  type ConnectedDevice,
  connectedDevicesSignalKey,
} from '../../../common/protocol/webSocketServers';
import '../../kit/kit.css';
import { monitorForElements } from '@atlaskit/pragmatic-drag-and-drop/element/adapter';
import { createRoot, type Root } from 'react-dom/client';
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { loadPageLanguage } from '../../kit/translations';
import { currentPreset } from '../presets/currentPreset';
import { getPresetKeyConfigShortcutByKeyId } from '../presets/keyConfigReads';
import { setSelectedPresetKey, UNSELECTED_PRESET_KEY_ID } from '../presets/selectedKey';
import { currentPresetShortcutRecords } from '../presets/shortcutRecords';
import { createSamplePreset, showSampleData } from '../testing/sampleData';
import { ShortcutPanel } from './ShortcutPanel';

/** A button that has the shortcut "X". */
const KEY = 16;
/** It has one for each direction. */
const WHEEL = 9;
/**
 * Reads the preset and not the panel, so it tells what has really been given to the key.
 */
const shortcutOfKey = () => getPresetKeyConfigShortcutByKeyId(KEY);
/** A button that has none. */
const OTHER_KEY = 18;
const shortcutOfOther = () => getPresetKeyConfigShortcutByKeyId(OTHER_KEY);

let root: Root;
beforeEach(async () => {
  // Set before each test, since one of them makes the window smaller.
  await page.viewport(1440, 900);
  showSampleData({
    ...createSamplePreset(),
    tags: [
      { shortcut: 'X', desc: 'Swap colours' },
      { shortcut: 'CTRL', desc: 'Move' },
      { shortcut: 'CTRL+S', desc: 'Save as' },
      { shortcut: 'CTRL+ALT+S', desc: 'Save' },
      { shortcut: 'F5', desc: '' },
    ],
  });
  // The selection lives outside the component and would otherwise last into the next test.
  setSelectedPresetKey(UNSELECTED_PRESET_KEY_ID);
  root = createRoot(document.body.appendChild(document.createElement('div')));
  root.render(
    <div className="fixed top-14 right-0 bottom-0 w-[452px]">
      <ShortcutPanel />
    </div>,
  );
  // Tests look up rows at once, so they must not start before the records are shown.
  await expect.poll(rows).toHaveLength(5);
});
afterEach(() => {
  // Unmounting comes first, so that components clean up while their elements are still in the
  // page.
  root.unmount();
  document.body.replaceChildren();
});

/**
 * Queries the page anew at each call, so a test does not hold on to an element that a render has
 * replaced.
 */
const all = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)];
const named = (name: string) => all(`[aria-label="${name}"]`)[0] as HTMLElement;
/**
 * The first input of the page. While the search is open, its box is the second one, unless a name
 * is being typed in the list.
 */
const field = () => all('input')[0] as HTMLInputElement;
const rowElements = () => all('[role="button"][aria-pressed].grid');
/**
 * Gives a row as "CTRL+S: Save as"; a shortcut without a name reads "F5: Add name".
 */
const rows = () =>
  rowElements().map(row => [...row.children].map(part => part.textContent).join(': '));
/**
 * Takes the first row that begins with the text, so a short text such as "CTRL" may find a longer
 * shortcut. The result is undefined when no row matches.
 */
const row = (text: string) =>
  rowElements()[rows().findIndex(shown => shown.startsWith(text))] as HTMLElement;
const press = (keys: string) => userEvent.keyboard(keys);
/**
 * For events that a simulated keyboard would not send, such as modifier flags that do not fit the
 * keys pressed so far. They must bubble, because React listens at the root.
 */
const tellKeyDown = (key: string, details: KeyboardEventInit) =>
  field().dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, ...details }));

it('records modifiers in the order in which they are pressed, and keeps the text', async () => {
  await userEvent.click(field());
  // "{Shift>}" holds the key down and "{/Shift}" lets it go.
  await press('{Shift>}{Control>}a{/Control}{/Shift}');
  await expect.poll(() => field().value).toBe('SHIFT+CTRL+A');
  expect(rows()[0]).toBe('SHIFT+CTRL+A: Add name');
  // Also Tab and Escape are shortcuts.
  await press('{Tab}');
  // Five records and one unnamed shortcut: TAB has taken the place of SHIFT+CTRL+A and was not
  // added to it.
  await expect.poll(rows).toHaveLength(6);
  await expect.poll(() => field().value).toBe('TAB');
  // Tab is recorded, so it must not move the focus as it normally would.
  expect(document.activeElement).toBe(field());
});

it('puts modifiers that it has not seen pressed last', async () => {
  // The field has no focus yet and misses this press; it learns of Shift only from the flags of
  // later events.
  await press('{Shift>}');
  field().focus();
  await press('{Control>}a{/Control}{/Shift}');
  await expect.poll(() => field().value).toBe('CTRL+SHIFT+A');
});

it('keeps a shortcut whose modifier is let go first, while the key repeats', async () => {
  await userEvent.click(field());
  await press('{Control>}x{/Control}');
  // This event carries no ctrlKey, since Control is up by now. Read as a new press, it would turn
  // CTRL+X into X.
  tellKeyDown('x', { repeat: true });
  await expect.poll(() => field().value).toBe('CTRL+X');
});

it('gives a named shortcut to the selected key, one of modifiers alone once they are let go', async () => {
  setSelectedPresetKey(KEY);
  await expect.poll(() => field().value).toBe('X');
  await userEvent.click(field());
  await press('{Control>}');
  // CTRL has a record of its own, but a longer shortcut may still follow, so it is shown and not
  // yet given to the key.
  await expect.poll(() => field().value).toBe('CTRL');
  expect(shortcutOfKey()).toBe('X');
  await press('s');
  expect(shortcutOfKey()).toBe('CTRL+S');
  await press('{/Control}');
  // The release of Control must not replace CTRL+S with CTRL, as that press has already become
  // part of a shortcut.
  expect(shortcutOfKey()).toBe('CTRL+S');
  await press('{Control>}{/Control}');
  expect(shortcutOfKey()).toBe('CTRL');
  await press('q');
  // Q has no name, so it is only shown, and the key keeps what it had.
  expect(shortcutOfKey()).toBe('CTRL');
  await expect.poll(() => rows()[0]).toBe('Q: Add name');
});

it('forgets modifiers whose release has gone elsewhere', async () => {
  setSelectedPresetKey(KEY);
  await userEvent.click(field());
  await press('{Control>}');
  field().blur();
  await press('{/Control}');
  // With the focus gone, the unfinished CTRL is dropped and the field shows the shortcut of the
  // key again.
  await expect.poll(() => field().value).toBe('X');
  field().focus();
  // The page never hears of the release of Control.
  tellKeyDown('Control', { ctrlKey: true });
  // The event of Shift has no ctrlKey, which tells that Control is up. If the old press still
  // counted, the result would be CTRL+SHIFT+B.
  tellKeyDown('Shift', { shiftKey: true });
  tellKeyDown('Control', { shiftKey: true, ctrlKey: true });
  tellKeyDown('b', { shiftKey: true, ctrlKey: true });
  await expect.poll(() => field().value).toBe('SHIFT+CTRL+B');
  expect(shortcutOfKey()).toBe('X');
});

it('picks a record by click or key: for the selected key, or to look at', async () => {
  // Clicks the text of the shortcut, since the button in the row opens the input for the name.
  await userEvent.click(row('CTRL+S').firstElementChild as HTMLElement);
  await expect.poll(() => field().value).toBe('CTRL+S');
  // No key is selected, so the pick changes the field alone.
  expect(shortcutOfKey()).toBe('X');
  expect(getComputedStyle(row('X')).cursor).toBe('grab');

  setSelectedPresetKey(KEY);
  await expect.poll(() => field().value).toBe('X');
  row('CTRL+S').focus();
  await press(' ');
  await expect.poll(shortcutOfKey).toBe('CTRL+S');
  // Picking moves the focus from the row back to the field, so the next keys are recorded.
  expect(document.activeElement).toBe(field());

  // The wheel holds a shortcut for each direction, so the pick must reach the selected direction.
  setSelectedPresetKey(WHEEL, 'Reverse');
  row('CTRL+S').click();
  expect(getPresetKeyConfigShortcutByKeyId(WHEEL, 'Reverse')).toBe('CTRL+S');
});

it('brings the record of the selected key into view', async () => {
  // Twelve records stand before X, enough to push it below the visible part of the list.
  const others = Array.from({ length: 12 }, (_, index) => ({ shortcut: `F${index}`, desc: '' }));
  showSampleData({ ...createSamplePreset(), tags: [...others, { shortcut: 'X', desc: 'Swap' }] });
  await expect.poll(rows).toHaveLength(13);
  // The box that cuts off the rows is two levels above a row.
  const list = () => row('X').parentElement?.parentElement?.getBoundingClientRect();
  const isVisible = () => row('X').getBoundingClientRect().bottom <= (list()?.bottom ?? 0);
  expect(isVisible()).toBe(false);
  setSelectedPresetKey(KEY);
  await expect.poll(isVisible).toBe(true);
  expect(row('X').ariaPressed).toBe('true');
});

it('drags a record, and leaves out the click that may follow the drop', async () => {
  const dropped = vi.fn();
  // Listens as a drop target elsewhere in the page could, and keeps the data that the row hands
  // over.
  const stop = monitorForElements({ onDrop: ({ source }) => dropped(source.data) });
  const dataTransfer = new DataTransfer();
  const tell = (type: string) =>
    row('CTRL+S').dispatchEvent(new DragEvent(type, { bubbles: true, dataTransfer }));
  // The drag library makes the element draggable after it is rendered, so this waits for it.
  await expect.poll(() => row('CTRL+S').draggable).toBe(true);
  tell('dragstart');
  // Gives the drag a frame to begin before it is dropped.
  await new Promise(requestAnimationFrame);
  tell('drop');
  row('CTRL+S').click();
  await expect
    .poll(() => dropped.mock.lastCall?.[0])
    .toMatchObject({
      shortcut: 'CTRL+S',
      desc: 'Save as',
    });
  // Still empty: the click right after the drop has not picked the record.
  expect(field().value).toBe('');
  stop();
});

it('names a shortcut without giving keys of the name to anything else', async () => {
  setSelectedPresetKey(KEY);
  await userEvent.click(field());
  await press('{Alt>}k{/Alt}');
  await expect.poll(() => rows()[0]).toBe('ALT+K: Add name');
  await userEvent.click(row('ALT+K').querySelector('button') as HTMLElement);
  const editor = () => row('ALT+K').querySelector('input');
  await expect.poll(editor).toBe(document.activeElement);
  await press('{Enter}');
  // An empty name is not accepted, and the input stays open.
  expect(editor()).not.toBe(null);
  await press('New  layer ');
  // The letters went into the name only; recorded as shortcuts, they would have replaced ALT+K.
  expect(shortcutOfKey()).toBe('X');
  await press('{Enter}');
  await expect.poll(shortcutOfKey).toBe('ALT+K');
  // Blanks at the end are cut off, those inside the name stay.
  expect(currentPresetShortcutRecords.value).toContainEqual({
    shortcut: 'ALT+K',
    desc: 'New  layer',
  });
  // The count is the same as with the unnamed shortcut, which has become a record and is not
  // listed twice.
  await expect.poll(rows).toHaveLength(6);

  await userEvent.click(row('ALT+K').querySelector('button') as HTMLElement);
  // Escape gives up the new text and leaves the old name.
  await press('Other{Escape}');
  await expect.poll(() => rows().at(-1)).toBe('ALT+K: New  layer');
});

it('lets a shipped name be changed without what tells where its line may end', async () => {
  showSampleData({ ...createSamplePreset(), tags: [{ shortcut: 'F', desc: 'idScreenMode' }] });
  // Registered before the language changes, so later tests get English back even if this one
  // fails.
  onTestFinished(() => loadPageLanguage('en'));
  await loadPageLanguage('de');
  // The record holds an id that is shown translated. Enter without a change must keep the id; once
  // the name is edited, the text itself is stored.
  for (const [keys, name] of [
    ['{Enter}', 'idScreenMode'],
    ['{End} 2{Enter}', 'Bildschirmmodus 2'],
  ]) {
    await expect.poll(() => row('F')).toBeTruthy();
    await userEvent.click(row('F').querySelector('button') as HTMLElement);
    await press(keys as string);
    await expect.poll(() => row('F').querySelector('input')).toBe(null);
    expect(currentPreset.value.tags).toEqual([{ shortcut: 'F', desc: name }]);
  }
});

it('names a shortcut for the key of the beginning, also while another one is used', async () => {
  setSelectedPresetKey(KEY);
  await userEvent.click(field());
  await press('{Alt>}k{/Alt}');
  await expect.poll(() => rows()[0]).toBe('ALT+K: Add name');
  await userEvent.click(row('ALT+K').querySelector('button') as HTMLElement);
  await press('New ');
  // The selection moves in the middle of the name, but ALT+K still goes to the key that was
  // selected when the input opened.
  setSelectedPresetKey(OTHER_KEY);
  await press('layer{Enter}');
  await expect.poll(shortcutOfKey).toBe('ALT+K');
  await expect.poll(() => rows().at(-1)).toBe('ALT+K: New layer');
  // The other key got nothing, and the field follows the selection, so both are empty.
  expect([shortcutOfOther(), field().value]).toEqual(['', '']);

  // The next name is for the key that is selected by then.
  await userEvent.click(row('X').querySelector('button') as HTMLElement);
  setSelectedPresetKey(KEY);
  await userEvent.click(row('CTRL+S').querySelector('button') as HTMLElement);
  await press('{Enter}');
  await expect.poll(shortcutOfKey).toBe('CTRL+S');
  expect(shortcutOfOther()).toBe('');
});

it('keeps a name that is being typed while the controller goes away', async () => {
  // Each message replaces the whole set of connected devices, so an empty object means that none
  // is left.
  const tellDevices = (value: Record<string, ConnectedDevice>) =>
    testTransport.emit('IpcSignalUpdated', { key: connectedDevicesSignalKey, value });
  tellDevices({ knob: { deviceId: 'knob', model: '501' } });
  setSelectedPresetKey(KEY);
  await userEvent.click(field());
  await press('{Alt>}k{/Alt}');
  await expect.poll(() => rows()[0]).toBe('ALT+K: Add name');
  await userEvent.click(row('ALT+K').querySelector('button') as HTMLElement);
  await press('New ');
  tellDevices({});
  await press('layer{Enter}');
  await expect.poll(() => rows().at(-1)).toBe('ALT+K: New layer');
  expect(shortcutOfKey()).toBe('ALT+K');
});

it('gives a record that is clicked to the selected key, whatever key its name is being typed for', async () => {
  setSelectedPresetKey(KEY);
  await userEvent.click(row('CTRL+S').querySelector('button') as HTMLElement);
  setSelectedPresetKey(OTHER_KEY);
  await userEvent.click(row('CTRL+S').firstElementChild as HTMLElement);
  // The click goes by the current selection, while the naming that was begun for the first key
  // gives it nothing.
  expect([shortcutOfKey(), shortcutOfOther()]).toEqual(['X', 'CTRL+S']);
  await userEvent.click(row('CTRL+S').querySelector('input') as HTMLElement);
  await press('{Enter}');
  await expect.poll(() => row('CTRL+S').querySelector('input')).toBe(null);
  // Confirming the unchanged name afterwards must not give CTRL+S to the first key either.
  expect([shortcutOfKey(), shortcutOfOther()]).toEqual(['X', 'CTRL+S']);
});

it('names a record for the key of the beginning also when the name takes it out of a search', async () => {
  setSelectedPresetKey(KEY);
  await userEvent.click(named('Search names'));
  await expect.poll(() => document.activeElement).toBe(all('input')[1]);
  await press('SAVE AS');
  // Upper-case input finds "Save as", so the search ignores case.
  await expect.poll(rows).toEqual(['CTRL+S: Save as']);
  await userEvent.click(row('CTRL+S').querySelector('button') as HTMLElement);
  setSelectedPresetKey(OTHER_KEY);
  await press('Keep{Enter}');
  // "Keep" does not match the search, so the row disappears while it is being confirmed; the
  // shortcut must reach its key all the same.
  await expect.poll(rows).toEqual([]);
  expect([shortcutOfKey(), shortcutOfOther(), field().value]).toEqual(['CTRL+S', '', '']);
});

it('searches names while the box is open, and then goes back to recording', async () => {
  await userEvent.click(field());
  await press('q');
  // The five records and the unnamed Q.
  await expect.poll(rows).toHaveLength(6);
  await userEvent.click(named('Search names'));
  const box = () => all('input')[1];
  await expect.poll(() => box() !== undefined && document.activeElement === box()).toBe(true);
  expect(field().disabled).toBe(true);
  // The unnamed shortcut has no name to search for and leaves the list until the search ends.
  await expect.poll(rows).toHaveLength(5);
  await press('SAVE');
  // The exact name comes first, although the preset lists "Save as" before "Save".
  await expect.poll(rows).toEqual(['CTRL+ALT+S: Save', 'CTRL+S: Save as']);
  await press('Q');
  await expect.element(page.getByText('No results')).toBeVisible();

  await userEvent.click(named('Clear'));
  await expect.poll(rows).toHaveLength(6);
  expect(field().disabled).toBe(false);
  await expect.poll(box).toBe(undefined);
  expect(named('Search names').parentElement?.offsetWidth).toBe(32);
});

it('composes a shortcut on the drawn keyboard and mouse', async () => {
  // In the smallest window the whole keyboard leaves the buttons free that close it.
  await page.viewport(1080, 680);
  setSelectedPresetKey(KEY);
  await userEvent.click(named('On-screen keyboard'));
  await userEvent.click(named('Show the whole keyboard'));
  const key = (id: string) => all(`[data-key="${id}"]`)[0] as HTMLElement;
  await expect.poll(() => key('ctrl-left')).toBeTruthy();
  const keyboard = all('[data-slot="virtual-keyboard-popup"]')[0] as HTMLElement;
  expect([keyboard.offsetWidth, keyboard.offsetHeight]).toEqual([1088, 308]);
  const lastOfRows = ['full-function-blank', 'backspace', 'backslash', 'enter', 'shift-right'];
  const rightEdges = lastOfRows.map(id => key(id).getBoundingClientRect().right);
  // Sets of rounded-off duplicates would hide nothing here: both sides hold one value only if all
  // these keys end at the same right edge.
  expect(new Set(rightEdges)).toEqual(new Set([key('ctrl-right').getBoundingClientRect().right]));

  await userEvent.click(key('x'));
  await userEvent.click(key('ctrl-left'));
  // Named, but on the way to something longer.
  await expect.poll(() => field().value).toBe('CTRL');
  expect(shortcutOfKey()).toBe('X');
  // The text of a shortcut does not tell left from right, so a click on one Ctrl key marks both.
  expect(key('ctrl-right').ariaPressed).toBe('true');
  await userEvent.click(key('s'));
  await expect.poll(shortcutOfKey).toBe('CTRL+S');
  // A key that is held and one that is clicked make one shortcut.
  await press('{Shift>}');
  await userEvent.click(key('f5'));
  await press('{/Shift}');
  await expect.poll(() => field().value).toBe('SHIFT+F5');

  await userEvent.click(named('On-screen mouse'));
  // Only one tool is open at a time, so the mouse takes the place of the keyboard.
  await expect.poll(() => key('s')).toBe(undefined);
  await userEvent.click(named('Wheel press'));
  // The shown shortcut is composed further: SHIFT stays, and the wheel takes the place of F5.
  await expect.poll(() => field().value).toBe('SHIFT+MOUSEMIDDLE');
  expect(named('Wheel press').ariaPressed).toBe('true');
  // Neither SHIFT+F5 nor the one with the wheel has a name, so the key keeps its last named
  // shortcut.
  expect(shortcutOfKey()).toBe('CTRL+S');
});
