/*
 * Runs the workbench in a real browser page on sample data and checks it from clicks to the stored
 * preset. Each test opens a new view through the same helper, then compares the signals and the
 * serialised cards with what the view shows. Those signals live in modules and outlast a view, so
 * a test that enters edit mode also leaves it before it ends. Rendering follows a signal with a
 * delay, hence the polling before elements are used.
 */
import { testTransport } from '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { beforeAll, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { connectedDevicesSignalKey } from '../../../../common/protocol/webSocketServers';
import { elementDrag } from '../../../testing/elementDrag';
import { render } from '../../../testing/render';
import { currentPresetDezuder, reloadPreset } from '../../presets/currentPreset';
import { setPresetDezuder } from '../../presets/moduleCards';
import { presetHistory } from '../../presets/presetHistory';
import {
  selectedPresetKeyActionArea,
  selectedPresetKeyId,
  setSelectedPresetKey,
  UNSELECTED_PRESET_KEY_ID,
} from '../../presets/selectedKey';
import { activeResourceKey, mappingModulesEditModeEnabled } from '../../resources/resources';
import { showSampleData } from '../../testing/sampleData';
import { TooltipProvider } from '../../ui/Tooltip';
import { boardLayouts, resolveSlotClassName } from './boardLayout';
import { MappingModulesWorkbench } from './MappingModulesWorkbench';

// A height of 900 keeps the styles for windows of at most 719 pixels out of play.
beforeAll(() => page.viewport(1440, 900));

/**
 * The sample data comes first, so that the first rendering already finds a preset.
 */
function open() {
  showSampleData();
  const view = render(
    <TooltipProvider>
      <div style={{ width: 1440, height: 800 }}>
        <MappingModulesWorkbench />
      </div>
    </TooltipProvider>,
  );
  // Looks the card up anew at each call, as cards come and go. Despite the cast it gives undefined
  // for a card that is not drawn, which the polls rely on.
  const card = (type: number) =>
    view.querySelector(`[data-snap-swap-content="${type}"]`)?.firstElementChild as HTMLElement;
  // Icon buttons are found by their accessible name, the others by their whole text; undefined
  // when there is none.
  const button = (name: string) =>
    [...view.querySelectorAll('button')].find(
      ({ ariaLabel, textContent }) => ariaLabel === name || textContent === name,
    ) as HTMLElement;
  return { view, card, button };
}
/**
 * The stored preset as text, such as "5:3,26,0" for card 5 with three keys. It does not see the
 * draft, so it tells whether an edit has reached the preset.
 */
const cards = () =>
  currentPresetDezuder.value.map(({ type, items }) => `${type}:${items.join()}`).join(' ');

it('selects a side of a key and opens the panel of what it does', async () => {
  const { card, button } = open();
  // The second area of the card is the reverse side of its key, here key 9.
  const [, reverse] = card(1).querySelectorAll<HTMLElement>('[data-key-action-area]');
  reverse?.click();
  expect([
    selectedPresetKeyId.value,
    selectedPresetKeyActionArea.value,
    activeResourceKey.value,
  ]).toEqual([9, 'Reverse', 'Shortcut']);
  card(5).querySelector<HTMLElement>('[data-key-action-area]')?.click();
  expect([selectedPresetKeyId.value, activeResourceKey.value]).toEqual([0, 'Function']);

  // Beside an open panel the cards have the buttons that take changes back.
  const before = cards();
  // Makes a change that undo can take back; the result must equal the text noted before it.
  setPresetDezuder([]);
  await expect.poll(() => button('Undo')).toHaveProperty('disabled', false);
  button('Undo').click();
  expect(cards()).toBe(before);
});

it('edits a draft, saves it as one change, and drops it with its preset', async () => {
  const { view, card, button } = open();
  const before = cards();
  const { setActiveResourceKey } = await import('../../resources/resources');
  // With a panel open, undo and redo stand where the edit button would be, so the panel is closed
  // first.
  setActiveResourceKey(null);
  await expect.poll(() => button('Edit cards')).toBeTruthy();
  button('Edit cards').click();
  // Edit mode draws cards without keys too; the wait lets the new board appear before a row is
  // clicked.
  await expect.poll(() => card(2)).toBeTruthy();

  // Takes the first key off the card and opens its list.
  card(5).querySelector<HTMLElement>('[aria-label="Remove from card"]')?.click();
  await expect.poll(() => card(5).querySelectorAll('[data-key-action-area]').length).toBe(2);
  card(5).querySelector<HTMLElement>('[aria-label^="Keys of the card: "]')?.focus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => view.querySelectorAll('[role=checkbox]').length).toBeGreaterThan(10);
  view.querySelector<HTMLElement>('[role=checkbox]')?.click();
  // Both edits have touched the draft alone, so the preset still reads as before.
  expect(cards()).toBe(before);
  await expect.poll(() => card(5).querySelectorAll('[data-key-action-area]').length).toBe(3);
  button('Save').click();
  // Key 0 was first on the card. Taken off and ticked again, it comes back at the end.
  expect(cards()).toContain('5:3,26,0');
  expect(mappingModulesEditModeEnabled.value).toBe(false);
  // One undo reverts the removal and the addition together, since saving wrote the draft once.
  presetHistory.undo();
  expect(cards()).toBe(before);

  // The preset is read again, or left for another.
  for (const fileName of [undefined, '20']) {
    // Without a name the same preset is read again, with '20' another one; either must end the
    // editing, although a key has just been taken off in the draft.
    await expect.poll(() => button('Edit cards')).toBeTruthy();
    button('Edit cards').click();
    await expect.poll(() => card(5)).toBeTruthy();
    card(5).querySelector<HTMLElement>('[aria-label="Remove from card"]')?.click();
    reloadPreset(fileName);
    await expect.poll(() => mappingModulesEditModeEnabled.value).toBe(false);
  }
});

it('leaves out keys that the controller lacks, until the cards are edited, and selects none of them', async () => {
  // Emits the update of the connected devices that the app would get from its bridge; the value
  // replaces the whole map.
  const connect = (devices: Record<string, { model: string }>) =>
    testTransport.emit('IpcSignalUpdated', { key: connectedDevicesSignalKey, value: devices });
  const { card, button } = open();
  await expect.poll(() => card(8)).toBeTruthy();
  // Selected while it can still be used, so that the loss of the key has a selection to clear.
  setSelectedPresetKey(16);
  connect({ small: { model: '201' } });
  // Its arrows
  await expect.poll(() => card(8)).toBeFalsy();
  expect(selectedPresetKeyId.value).toBe(UNSELECTED_PRESET_KEY_ID);
  expect(card(7)).toBeTruthy();
  button('Edit cards').click();
  // Edit mode shows the draft unfiltered, so all four keys of the card are back, though the
  // controller lacks them.
  await expect.poll(() => card(8)?.querySelectorAll('[data-key-action-area]').length).toBe(4);
  button('Cancel').click();
  // With no device connected nothing is filtered out, and the card returns outside edit mode as
  // well.
  connect({});
  await expect.poll(() => card(8)).toBeTruthy();
});

it('drops the draft of the cards when that is cancelled', async () => {
  const { card, button } = open();
  const before = cards();
  await expect.poll(() => button('Edit cards')).toBeTruthy();
  button('Edit cards').click();
  await expect.poll(() => card(2)).toBeTruthy();
  card(5).querySelector<HTMLElement>('[aria-label="Remove from card"]')?.click();
  button('Cancel').click();
  expect([mappingModulesEditModeEnabled.value, cards()]).toEqual([false, before]);
});

it('keeps the bar beside a row clear of the panels at the right', async () => {
  const { view, card } = open();
  const workbench = view.querySelector('[data-row-bar-margin]') as HTMLElement;
  // Too narrow for the default layout, which needs 400 + 2 × (296 + 16) = 1024 pixels;
  // getBoardScale gives 700 / 1024 for this width, about 0.68.
  (workbench.parentElement as HTMLElement).style.width = '700px';
  const row = card(7).querySelector('[data-preset-key-config-row]') as HTMLElement;
  await expect
    .poll(() => getComputedStyle(row.closest('[style*="scale"]') as Element).scale)
    .not.toBe('1');
  await userEvent.hover(row);
  const bar = row.querySelector('[data-compact-action-bar]') as HTMLElement;
  // The gap between the bar and the right edge as seen on screen. It is rounded because scaling
  // yields fractions of pixels.
  const room = () =>
    Math.round(workbench.getBoundingClientRect().right - bar.getBoundingClientRect().right);
  // The margin that the workbench sets in data-row-bar-margin outside the mini layout; it must
  // hold in screen pixels, whatever the scale.
  await expect.poll(room).toBe(56);
});

it('exchanges two cards by dragging', async () => {
  const { card, button } = open();
  await expect.poll(() => button('Edit cards')).toBeTruthy();
  button('Edit cards').click();
  // The switch is not rendered until edit mode is on.
  await expect.poll(() => document.getElementById('mapping-modules-drag')).toBeTruthy();
  document.getElementById('mapping-modules-drag')?.click();
  await expect.poll(() => card(1).parentElement?.className).toContain('cursor-grab');
  // All cards grow to the same size.
  const sizeOf = (type: number) => [card(type).offsetWidth, card(type).offsetHeight];
  const fullSize = [boardLayouts.default.cardWidth, 160];
  await expect.poll(() => [1, 7].map(sizeOf)).toEqual([fullSize, fullSize]);
  // A point 4 pixels inside the corner, so that the pointer surely lies on the card.
  const cornerOf = (type: number) => {
    const { left, top } = card(type).getBoundingClientRect();
    return { x: left + 4, y: top + 4 };
  };
  // Both points are taken before the drag, since the cards move once it has begun.
  const [from, to] = [cornerOf(1), cornerOf(7)];
  await elementDrag.start(card(1).closest('[draggable]') as Element, from, to);
  // The other card makes way. Both were noted while they wiggled.
  await expect.poll(() => Math.abs(cornerOf(7).x - from.x)).toBeLessThan(3);
  await elementDrag.drop(to);
  const classesOf = (type: number) => card(type).closest('[draggable]')?.classList ?? [];
  const slot = resolveSlotClassName('top-right').split(' ');
  // Card 1 now carries the classes of the slot that card 7 left.
  await expect.poll(() => [...classesOf(1)]).toEqual(expect.arrayContaining(slot));
  button('Save').click();
  // The order of the stored cards is the order of the slots: 7 has come first, 1 stands further
  // back, and both have kept their keys.
  expect(cards()).toMatch(/^7:4,5 5:.* 1:9 /);
});
