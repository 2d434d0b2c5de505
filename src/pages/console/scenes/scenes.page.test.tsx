/*
 * Tests the strip and the current preset's buttons in a browser page. Scene lists arrive through a
 * test transport as signal updates, one scene before each test and a longer or different list
 * where a test emits its own. The tests then click, type and scroll, and check the page as well as
 * the signals behind it.
 */
import '../../kit/kit.css';
import { beforeEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { testTransport } from '../../../bridge/testTransport';
import type { SceneListEntry, ScenePresetEntry } from '../../../common/preset/sceneList';
import { render } from '../../testing/render';
import { currentSceneSelectedTableId, sceneList } from '../presets/sceneList';
import { selectedPresetKeyId, setSelectedPresetKey } from '../presets/selectedKey';
import { activeResourceKey, setActiveResourceKey } from '../resources/resources';
import { TooltipProvider } from '../ui/Tooltip';
import { CurrentScenePreset } from './CurrentScenePreset';
import { SceneList } from './SceneList';

/**
 * Spreading false adds nothing, so a preset without sub-presets has no such field.
 */
const preset = (tableId: number, name: string, ...subPresets: ScenePresetEntry[]) => ({
  tableId,
  name,
  pluginId: 1,
  ...(subPresets.length > 0 && { subPresets }),
});

const presets = [
  preset(1, 'Painting'),
  preset(2, 'Photos', preset(20401, 'Retouching'), preset(20402, 'Selection')),
];

/**
 * Scene 1 is the selected one wherever it stands. The friendly name is empty, so buttons are
 * labelled with the process name.
 */
const scene = (sceneId: number, processName: string, ownPresets = presets): SceneListEntry => ({
  sceneId,
  selectedTableId: 1,
  selected: sceneId === 1,
  processName,
  processFullPath: '',
  processFriendlyName: '',
  presets: ownPresets,
});

/**
 * Replaces the whole list, as an update from outside would.
 */
function show(scenes: SceneListEntry[]): void {
  testTransport.emit('IpcSignalUpdated', {
    key: 'file.scene-list',
    value: {
      saveFileName: 'scene-list',
      saveFilePath: 'presets',
      content: scenes,
      isLoaded: true,
    },
  });
}

// Signals live as long as their modules, so a name or selection changed by one test would
// otherwise reach the next.
beforeEach(() => show([scene(1, 'Adobe Photoshop')]));

/** Eleven applications in their strip, and which of them are seen. */
function showStrip() {
  const others = Array.from({ length: 9 }, (_, index) => scene(10 + index, `Other ${index}`));
  // Stored order differs from shown order: Photoshop comes last here but ranks first. "Empty" has
  // no presets and drops out, which leaves 9 + 2 = 11.
  show([...others, scene(30, 'Empty', []), scene(2, 'Capture One'), scene(1, 'Adobe Photoshop')]);
  const strip = render(
    <TooltipProvider>
      <SceneList />
    </TooltipProvider>,
  );
  const { left, right } = (
    strip.querySelector('[data-slot="carousel-content"]') as Element
  ).getBoundingClientRect();
  const seen = () =>
    [...strip.querySelectorAll('[data-slot="carousel-item"] button')]
      .filter(button => {
        const { x, width } = button.getBoundingClientRect();
        // An icon counts as seen when its centre is inside the strip, so a shift of a few pixels
        // does not change the result.
        return x + width / 2 > left && x + width / 2 < right;
      })
      .map(button => button.getAttribute('aria-label'))
      .join();
  return { strip, seen };
}

it('shows five applications at a time, in their order, and turns four of them on', async () => {
  const { seen } = showStrip();
  expect(seen()).toBe('Adobe Photoshop,Capture One,Other 0,Other 1,Other 2');
  const next = page.getByRole('button', { name: 'Next applications' });
  await next.click();
  // The strip is now at stop 4. Other 2 was the last icon in view and is now the first.
  await expect.poll(seen).toBe('Other 2,Other 3,Other 4,Other 5,Other 6');
  await next.click();
  // Stop 8 does not exist, so this press ends at 6 and moves two icons, not four.
  await expect.poll(seen).toBe('Other 4,Other 5,Other 6,Other 7,Other 8');
  await expect.element(next).toBeDisabled();
});

it('turns to the chosen application, and as far as the wheel does', async () => {
  const { strip, seen } = showStrip();
  // Other 7 is at index 9, out of view, so the strip must go to its last stop.
  show(sceneList.value.map(entry => ({ ...entry, selected: entry.processName === 'Other 7' })));
  await expect.poll(seen).toBe('Other 4,Other 5,Other 6,Other 7,Other 8');
  const content = strip.querySelector('[data-slot="carousel-content"]');
  for (let notch = 0; notch < 9; notch++) {
    // A negative deltaY turns the strip back; the run of notches has to carry it over all stops to
    // the first.
    content?.dispatchEvent(new WheelEvent('wheel', { deltaY: -100, bubbles: true }));
  }
  await expect.poll(seen).toMatch(/^Adobe Photoshop,/);
});

it('opens the first sub-preset of a chosen preset, and closes what belonged to the old one', async () => {
  render(<CurrentScenePreset />);
  // Key and panel are set beforehand, so that the switch has something to clear.
  setSelectedPresetKey(4);
  setActiveResourceKey('Function');
  await page.getByRole('button').first().click();
  await page.getByRole('menuitem', { name: 'Photos' }).click();
  // Photos itself has id 2, but its first sub-preset is what opens.
  expect(currentSceneSelectedTableId.value).toBe(20401);
  expect([selectedPresetKeyId.value, activeResourceKey.value]).toEqual([-1, null]);
  // The first button still says Photos, since the parent gives the title.
  await expect.element(page.getByRole('button', { name: 'Photos' })).toBeVisible();
});

it('renames a preset from its own menu, which chooses nothing', async () => {
  render(<CurrentScenePreset />);
  await page.getByRole('button').first().click();
  await page.getByRole('menuitem', { name: 'Photos' }).hover();
  // nth counts from 0, and the buttons of rows that are not hovered are transparent but present,
  // so 1 is the one of Photos.
  await page.getByRole('button', { name: 'More' }).nth(1).click();
  await page.getByRole('menuitem', { name: 'Rename' }).click();
  await expect.element(page.getByRole('dialog', { name: 'Rename' })).toBeVisible();
  await expect.element(page.getByLabelText('New name')).toHaveFocus();
  // The field selects its text on focus, so typing replaces the old name; the blanks must be
  // trimmed away.
  await userEvent.keyboard('  Landscapes {Enter}');
  await expect.poll(() => sceneList.value[0]?.presets?.[1]?.name).toBe('Landscapes');
  // Painting is still current, so neither the hover nor the rename has chosen Photos.
  expect(currentSceneSelectedTableId.value).toBe(1);
  await expect.element(page.getByRole('menuitem', { name: 'Landscapes' })).toBeVisible();
});

it('keeps the field for a new name as wide as it is, however long the old one', async () => {
  // 13 characters 25 times make a name of 325, far wider than the popover.
  show([scene(1, 'Adobe Photoshop', [preset(1, 'Watercolours '.repeat(25))])]);
  render(<CurrentScenePreset />);
  await page.getByRole('button').first().click();
  await page.getByRole('menuitem', { name: 'Watercolours' }).hover();
  await page.getByRole('button', { name: 'More' }).click();
  await page.getByRole('menuitem', { name: 'Rename' }).click();
  const dialog = page.getByRole('dialog', { name: 'Rename' });
  await expect.element(dialog).toBeVisible();
  // offsetWidth leaves transforms out of account, so a scaling effect could not alter the number.
  expect((dialog.element() as HTMLElement).offsetWidth).toBe(280);
});

it('renames a preset by the keyboard alone', async () => {
  render(<CurrentScenePreset />);
  (page.getByRole('button').first().element() as HTMLElement).focus();
  // Each pair is a key and the text of the element that must have focus after it. Escape closes
  // the actions and has to lead back to the row, or the second ArrowRight would open nothing.
  for (const [key, reached] of [
    ['{Enter}', 'Painting'],
    ['{ArrowDown}', 'Photos'],
    ['{ArrowRight}', 'Rename'],
    ['{Escape}', 'Photos'],
    ['{ArrowRight}', 'Rename'],
  ] as const) {
    await userEvent.keyboard(key);
    await expect.poll(() => document.activeElement?.textContent).toBe(reached);
  }
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByLabelText('New name')).toHaveFocus();
  await userEvent.keyboard('Landscapes{Enter}');
  // Focus has returned to the row, which by now carries the new name.
  await expect.poll(() => document.activeElement?.textContent).toBe('Landscapes');
});
