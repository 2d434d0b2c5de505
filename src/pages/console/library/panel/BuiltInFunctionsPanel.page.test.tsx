/*
 * Runs the whole panel in a real browser page on sample data and checks what a user sees: open
 * columns, marked rows, search results, scroll position, focus and dragging. The helpers read the
 * DOM anew on each call, so they can be polled while columns are still animating. Selected key,
 * active resource and functions live in shared signals outside the panel, which is why the tests
 * can set them before or after rendering, and why they are reset around each test.
 */
import { testTransport } from '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { useRef } from 'react';
import { Toaster } from 'sonner';
import { afterEach, beforeEach, expect, it, onTestFinished } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import type { BuildInSceneData } from '../../../../common/preset/builtIn';
import { loadPageLanguage } from '../../../kit/translations';
import { render } from '../../../testing/render';
import { usePresetKeyAssignDropTarget } from '../../assign/usePresetKeyAssignDropTarget';
import { setPresetKeyConfigBuiltInFunction } from '../../presets/editKeyConfig';
import { selectedPresetKeyId, setSelectedPresetKey } from '../../presets/selectedKey';
import { currentSelectedPresetKeyBuildInFunctionId } from '../../presets/selectedKeyConfig';
import {
  builtInFunctionAnchorRequestSignal,
  triggerBuiltInFunctionAnchor,
} from '../../resources/builtInFunctionAnchor';
import { activeResourceKey, ResourcesKey, setActiveResourceKey } from '../../resources/resources';
import { guardDoubleClicks } from '../../shell/guardDoubleClicks';
import { showSampleData } from '../../testing/sampleData';
import { BuiltInFunctionsPanel } from './BuiltInFunctionsPanel';

// Of the sample data: Tools > Brushes > Brush tool, Brush size; Tools > Eraser; View > Zoom; Undo
const [BRUSH_BUTTON, ERASER_BUTTON, BRUSH_SIZE_KNOB, FREE_BUTTON] = [0, 3, 4, 18];

beforeEach(() => showSampleData());
// -1 means that no key is selected.
afterEach(() => setSelectedPresetKey(-1));

const showPanel = () =>
  render(
    <div className="flex h-120 bg-white">
      <BuiltInFunctionsPanel />
      <Toaster />
    </div>,
  );
/**
 * Rows carry data-active as "true" or "false", so the bare attribute finds the unmarked ones as
 * well, and those among the search results.
 */
const rows = () => [...document.querySelectorAll<HTMLButtonElement>('[data-active]')];
const textsOf = (list: HTMLElement[]) => list.map(row => row.textContent);
const active = () => textsOf(rows().filter(row => row.dataset.active === 'true'));
/**
 * Takes the first row whose whole text matches. For a result found by its shortcut that text is
 * key and title run together, such as "Ctrl+ZUndo".
 */
const click = (text: string) =>
  userEvent.click(rows().find(row => row.textContent === text) as HTMLElement);
const clickHeaderButton = () =>
  userEvent.click(document.querySelector('header button') as HTMLElement);
const field = () => document.querySelector('input') as HTMLInputElement;

/** One column for each open list. */
const lists = () =>
  [...document.querySelectorAll('[data-built-in-function-scroll]')].map(list =>
    textsOf([...list.querySelectorAll<HTMLElement>('[data-active]')]),
  );

it('goes back as fast as one likes, but not out of the panel with a double-click', async () => {
  setActiveResourceKey(ResourcesKey.Function);
  // The guard returns its own removal, which runs even if the test fails.
  onTestFinished(guardDoubleClicks());
  showPanel();
  await click('Tools');
  await click('Brushes');
  await expect.poll(lists).toHaveLength(3);
  const header = document.querySelector('header button') as HTMLElement;
  // Two steps in one double-click, from level 3 to level 1, on the same button element.
  await userEvent.dblClick(header);
  await expect.poll(lists).toHaveLength(1);
  await click('Tools');
  await expect.poll(lists).toHaveLength(2);
  // From level 2 the first click reaches level 1, where the second one would close the panel. The
  // resource checked at the end shows that it did not.
  await userEvent.dblClick(header);
  await expect.poll(lists).toHaveLength(1);
  expect(activeResourceKey.value).toBe(ResourcesKey.Function);
});

it('opens and closes categories, and hints at keys while none is selected', async () => {
  showPanel();
  const top = ['Tools', 'View', 'Undo'];
  await expect.poll(lists).toEqual([top]);
  await click('Tools');
  await expect.poll(lists).toEqual([top, ['Brushes', 'Eraser']]);
  await click('Brushes');
  await expect.poll(lists).toEqual([top, ['Brushes', 'Eraser'], ['Brush tool', 'Brush size']]);
  await click('Brush size');
  await click('Brush tool');
  // Two clicks on functions without a selected key leave a single hint on the screen, not two.
  await expect.poll(() => document.querySelectorAll('[data-sonner-toast]').length).toBe(1);
  // Only the open categories are marked; the clicked functions are not.
  expect(active()).toEqual(['Tools', 'Brushes']);

  // The open category closes, another one takes its place.
  await click('Brushes');
  await expect.poll(lists).toHaveLength(2);
  await clickHeaderButton();
  await expect.poll(lists).toEqual([top]);
  await click('Tools');
  await expect.poll(lists).toHaveLength(2);
  await click('View');
  await expect.poll(lists).toEqual([top, ['Zoom']]);
});

it('assigns a function with one click and removes it with the next', async () => {
  setSelectedPresetKey(FREE_BUTTON);
  showPanel();
  // Nothing for turning keys
  await expect.poll(lists).toEqual([['Tools', 'Undo']]);
  await click('Tools');
  await expect.poll(lists).toHaveLength(2);
  await click('Eraser');
  // 2 is the Eraser's id in the sample data.
  expect(currentSelectedPresetKeyBuildInFunctionId.value).toBe(2);
  await expect.poll(active).toEqual(['Tools', 'Eraser']);
  await click('Eraser');
  expect(currentSelectedPresetKeyBuildInFunctionId.value).toBe(null);
  // Removing the function also closes Tools, as no selected function keeps it open.
  await expect.poll(lists).toEqual([['Tools', 'Undo']]);
  expect(active()).toEqual([]);
});

it('opens where the function of the selected key stands, and closes from the first level', async () => {
  setSelectedPresetKey(BRUSH_BUTTON);
  setActiveResourceKey('Function');
  showPanel();
  // Read without polling: the path must be open in the first picture already.
  expect(active()).toEqual(['Tools', 'Brushes', 'Brush tool']);
  setSelectedPresetKey(BRUSH_SIZE_KNOB);
  await expect.poll(active).toEqual(['Tools', 'Brushes', 'Brush size']);
  // For a knob, Undo, Eraser and Brush tool are gone, and Brush size remains.
  await expect.poll(lists).toEqual([['Tools', 'View'], ['Brushes'], ['Brush size']]);
  setSelectedPresetKey(ERASER_BUTTON);
  await expect.poll(active).toEqual(['Tools', 'Eraser']);

  await clickHeaderButton();
  // The first click just leaves Tools, from level 2 to level 1; panel and key stay as they are.
  expect([activeResourceKey.value, selectedPresetKeyId.value]).toEqual(['Function', ERASER_BUTTON]);
  await clickHeaderButton();
  // At level 1 the same button closes the panel and deselects the key.
  expect([activeResourceKey.value, selectedPresetKeyId.value]).toEqual([null, -1]);
});

/**
 * Replaces the sample functions by sending a new file value over the test transport, as an update
 * from outside the page.
 */
function showFunctions(content: BuildInSceneData): void {
  const file = { saveFileName: 'photoshop', saveFilePath: 'build-in', content, isLoaded: true };
  testTransport.emit('IpcSignalUpdated', { key: 'file.build-in-functions.photoshop', value: file });
}

/**
 * Sixty rows of 36 px need at least 2160 px, while the panel is 480 px high, so a function in the
 * middle of the list can only be centred by scrolling.
 */
function showLongCategory(): void {
  const ids = Array.from({ length: 60 }, (_, index) => index + 1);
  const children = ids.map(id => ({ type: 'Function' as const, id }));
  showFunctions({
    functions: Object.fromEntries(ids.map(id => [id, { id, text: `Function ${id}` }])),
    tree: [{ type: 'Category', key: 'all', text: 'All', children }],
  });
}

/** How far the row's middle lies from that of its list. */
function getDistanceFromMiddle(text: string): number {
  const row = rows().find(({ textContent }) => textContent === text);
  const list = row?.closest('[data-built-in-function-scroll]');
  // NaN fails every closeness check, so a poll goes on until the row exists.
  if (!row || !list) return Number.NaN;
  const [a, b] = [row.getBoundingClientRect(), list.getBoundingClientRect()];
  // Positive when the row lies too low. A row at y 300 with height 36 in a list at y 100 with
  // height 436 gives 300 + 18 - 100 - 218 = 0.
  return Math.round(a.y + a.height / 2 - b.y - b.height / 2);
}

it('scrolls to the function that was asked for, also before the panel was there', async () => {
  showLongCategory();
  setPresetKeyConfigBuiltInFunction(FREE_BUTTON, 30);
  triggerBuiltInFunctionAnchor(FREE_BUTTON);
  showPanel();
  // No poll here, since the first picture must already be scrolled. Rounding can give -0, which
  // toBeCloseTo accepts and toBe(0) would not.
  expect(getDistanceFromMiddle('Function 30')).toBeCloseTo(0, 0);
  // A handled request is cleared, so it cannot scroll the list a second time.
  expect(builtInFunctionAnchorRequestSignal.value).toBe(null);

  // A request waits for its key, whose functions then take the place of those for all keys.
  setPresetKeyConfigBuiltInFunction(BRUSH_BUTTON, 40);
  setSelectedPresetKey(-1);
  triggerBuiltInFunctionAnchor(BRUSH_BUTTON);
  await expect.poll(active).toEqual([]);
  // The request is still pending, because its key is not the selected one.
  expect(builtInFunctionAnchorRequestSignal.value?.keyId).toBe(BRUSH_BUTTON);
  setSelectedPresetKey(BRUSH_BUTTON);
  await expect.poll(() => getDistanceFromMiddle('Function 40')).toBeCloseTo(0, 0);
});

it('brings the function back into the middle once the search is over', async () => {
  showLongCategory();
  // No anchor is requested in this test; the selected function alone has to bring the list to its
  // place.
  setPresetKeyConfigBuiltInFunction(FREE_BUTTON, 30);
  showPanel();
  await userEvent.type(field(), 'nothing');
  await expect.poll(() => document.querySelector('p')?.textContent).toBe('No results');
  await userEvent.click(document.querySelector('[aria-label="Clear"]') as HTMLElement);
  await expect.poll(() => document.querySelector('p')).toBe(null);
  // Checked without polling: the row is back in the middle as soon as the message is gone.
  expect(getDistanceFromMiddle('Function 30')).toBeCloseTo(0, 0);
});

it('searches for the pressed key and the typed name at once', async () => {
  showPanel();
  // The drawer stays in the DOM under the results and comes first, so index 1 is the result list
  // as long as no category is open.
  const results = () => lists()[1];
  await userEvent.type(field(), 'z');
  // The pressed Z finds Undo by its shortcut, while the text "z" finds the two names that contain
  // it.
  await expect.poll(results).toEqual(['Ctrl+ZUndo', 'Brush size', 'Zoom']);
  await userEvent.type(field(), 'o');
  // The latest key replaces the one before: after "o" the shortcut match for Z is gone, and the
  // text is now "zo".
  await expect.poll(results).toEqual(['Zoom']);

  // Keys without a character find functions, too.
  await userEvent.clear(field());
  await userEvent.type(field(), '{Control}');
  await expect.poll(results).toEqual(['Ctrl++/-Zoom']);
  expect(field().value).toBe('');

  setSelectedPresetKey(FREE_BUTTON);
  // The same search gives another result once a button is selected, as Zoom is not offered for
  // buttons.
  await expect.poll(results).toEqual(['Ctrl+ZUndo']);
  await click('Ctrl+ZUndo');
  expect(currentSelectedPresetKeyBuildInFunctionId.value).toBe(3);
  // Assigning leaves the search and its results open.
  expect(results()).toEqual(['Ctrl+ZUndo']);
});

it('leads the keyboard to what can be seen only', async () => {
  setSelectedPresetKey(BRUSH_BUTTON);
  showPanel();
  await expect.poll(lists).toHaveLength(3);
  // Clicking the field first gives each walk the same starting point, so steps counts the Tab
  // presses from there.
  const walk = async (steps: number) => {
    await userEvent.click(field());
    await userEvent.keyboard('{Tab}'.repeat(steps));
    return document.activeElement?.textContent;
  };
  // Past the first column, which is pushed out.
  expect(await walk(1)).toBe('Brushes');
  await userEvent.type(field(), 'eraser');
  // Past the button that clears the text, and the function of the key that was pressed last.
  expect(await walk(3)).toBe('Eraser');
});

it('knows the names in the language of the interface', async () => {
  // The function has a textId instead of a text, so its name depends on the loaded language.
  showFunctions({
    functions: { 1: { id: 1, textId: 'PresetKeyConfig.macro' } },
    tree: [{ type: 'Function', id: 1 }],
  });
  showPanel();
  await userEvent.type(field(), 'makro');
  await expect.poll(() => document.querySelector('p')?.textContent).toBe('No results');
  await loadPageLanguage('de');
  onTestFinished(() => loadPageLanguage('en'));
  // The search runs again when the language changes, without any new typing.
  await expect.poll(() => lists()[1]).toEqual(['Makro']);
});

function Key({ keyId }: { keyId: number }) {
  const elementRef = useRef<HTMLDivElement>(null);
  // Never attached to an element, so it stays null: this key has no separate targets for the two
  // directions.
  const none = useRef<HTMLDivElement>(null);
  usePresetKeyAssignDropTarget({
    keyId,
    elementRef,
    forwardElementRef: none,
    reverseElementRef: none,
    // Writes the function to the key and then asks the panel to scroll to it.
    onAssignBuiltInFunction(_, functionId) {
      setPresetKeyConfigBuiltInFunction(keyId, functionId);
      triggerBuiltInFunctionAnchor(keyId);
    },
  });
  return <div ref={elementRef} data-key={keyId} className="h-20 w-20 bg-black" />;
}

it('lets functions be dragged onto keys that can take them', async () => {
  render(
    <div className="flex h-120 bg-white">
      <BuiltInFunctionsPanel />
      <Key keyId={FREE_BUTTON} />
      <Key keyId={BRUSH_SIZE_KNOB} />
    </div>,
  );
  const dragUndoTo = (keyId: number) => {
    const undo = rows().find(row => row.textContent === 'Undo') as HTMLElement;
    return userEvent.dragAndDrop(undo, document.querySelector(`[data-key="${keyId}"]`) as Element);
  };
  await dragUndoTo(BRUSH_SIZE_KNOB);
  // Undo does not suit a knob, so the drop changes nothing, not even the selection.
  expect(selectedPresetKeyId.value).toBe(-1);
  await dragUndoTo(FREE_BUTTON);
  await expect.poll(() => currentSelectedPresetKeyBuildInFunctionId.value).toBe(3);
  // An accepted drop selects the key as well, and the panel then marks Undo.
  expect(selectedPresetKeyId.value).toBe(FREE_BUTTON);
  await expect.poll(active).toEqual(['Undo']);
});

it('moves at once when the system asks for less motion', async () => {
  const askFor = async (value: string) => {
    // Listens before the command is sent, so that the change cannot be missed. If the setting
    // already had this value, no event would come and the wait would not end.
    const heard = new Promise(resolve => {
      matchMedia('(prefers-reduced-motion)').addEventListener('change', resolve, { once: true });
    });
    const features = [{ name: 'prefers-reduced-motion', value }];
    await cdp().send('Emulation.setEmulatedMedia', { features });
    await heard;
  };
  await askFor('reduce');
  try {
    showPanel();
    const column = document.querySelector('[data-built-in-function-scroll]') as HTMLElement;
    const widths: number[] = [];
    // An observer also reports once when it starts, which gives the first 420.
    new ResizeObserver(() => widths.push(column.offsetWidth)).observe(column);
    await expect.poll(() => widths).toEqual([420]);
    await click('Tools');
    await expect.poll(() => widths.at(-1)).toBe(171);
    // Exactly two widths: an animation would have added others between 420 and 171.
    expect(widths).toEqual([420, 171]);
  } finally {
    // The emulated setting belongs to the page and would otherwise reach later tests, also after a
    // failed expectation.
    await askFor('');
  }
});
