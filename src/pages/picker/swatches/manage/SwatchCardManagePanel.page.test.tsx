/*
 * Drives the whole panel in a browser page, with testTransport answering its requests and
 * playPortalWindows playing the windows of its dialogs. Before each test the shared state is set
 * back, three cards are put in the store and the panel is rendered with a draggable colour below
 * it. Helpers find elements by their data attributes and act on them with a test pointer. Outcomes
 * are read from the store, the dialogs and the requests sent, and are polled where they follow a
 * render, an animation or a reply.
 */
import { testTransport } from '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { hexToOklch, oklchToHex } from '../../../../common/color/oklch';
import { NO_FILE_DIALOG, type SwatchFilesReply } from '../../../../common/picker/windowRecords';
import { PortalWindowProvider } from '../../../kit/portal/PortalWindowProvider';
import { playPortalWindows } from '../../../kit/portal/testPortalWindows';
import { render } from '../../../testing/render';
import { createTestPointer } from '../../../testPointer';
import { COLOR_PICK_DIALOG_WINDOW_KEY } from '../../components/dialogs/dialogWindow';
import {
  clearSwatchImportResult,
  pendingSwatchImportResult,
} from '../../components/dialogs/swatchImportResult';
import { PickerTooltipProvider } from '../../components/tooltip/PickerTooltipProvider';
import { createColorChipDragData } from '../../drag/colorChipDragData';
import { usePointerDraggable } from '../../drag/usePointerDraggable';
import { swatchCardCollapsedSnapshot } from '../../state/cards/collapsedCards';
import { updateDangerousPanelReports } from '../../state/cards/dangerousPanelReports';
import type { SwatchCardRecord } from '../../state/cards/swatchCard';
import { setSwatchCards, swatchCards } from '../../state/cards/swatchCardStore';
import { ORIGINAL_IMAGE_VIEWER_WINDOW_KEY } from '../originalImage/useOriginalImageViewer';
import { SwatchCardManagePanel } from './SwatchCardManagePanel';

const hand = createTestPointer();
testTransport.answer('ColorPickWindowSetFocusable', () => {});
testTransport.answer('ColorPickWindowReportInputFocus', () => {});

/**
 * A hex that can't be converted is dropped by the empty array, so a card may get fewer colours
 * than strings. With no strings it is an empty card.
 */
const card = (id: number, title: string, ...hexes: string[]): SwatchCardRecord => ({
  id,
  title,
  colors: hexes.flatMap(hex => hexToOklch(hex) ?? []),
});

/** A colour of the history. */
function Chip() {
  // Has just what a drop reads. The kind "history" leads to an insertion, not to a move within or
  // between cards.
  const { setNodeRef, listeners } = usePointerDraggable({
    data: createColorChipDragData({ sourceKind: 'history', hex: '#00ff00' }),
  });
  return <div ref={setNodeRef} {...listeners} data-chip className="size-5 bg-[#00ff00]" />;
}

afterEach(() => void vi.restoreAllMocks());

let portals: ReturnType<typeof playPortalWindows>;
beforeEach(() => {
  portals = playPortalWindows();
  // These signals and records live in modules and would otherwise carry over from one test to the
  // next.
  testTransport.forgetSent();
  testTransport.signals.clear();
  swatchCardCollapsedSnapshot.value = {};
  updateDangerousPanelReports([]);
  clearSwatchImportResult();
  // The ids 10 to 12 are not places in this list, which are 0 to 2, so taking one for the other
  // would show.
  setSwatchCards([
    card(10, 'Skin', '#ff0000', '#0000ff'),
    card(11, 'Sea', '#111111'),
    card(12, 'Stone', '#222222'),
  ]);
  // The fixed height makes the list scroll once there are enough cards. The store is filled
  // before, so the first render has the three cards.
  render(
    <PortalWindowProvider>
      <PickerTooltipProvider>
        <div className="flex w-[248px] flex-col" style={{ height: 360 }}>
          <SwatchCardManagePanel size="small" reduceMotion />
        </div>
        <Chip />
      </PickerTooltipProvider>
    </PortalWindowProvider>,
  );
});

const titles = () => swatchCards.value.map(({ title }) => title);
const hexes = (index: number) => swatchCards.value[index]?.colors.map(oklchToHex);
/**
 * The cast hides that this is null when nothing matches, which the tests use to check that
 * something is gone.
 */
const find = (selector: string) => document.querySelector(selector) as HTMLElement;
const row = (id: number) => find(`[data-color-picker-swatch-manage-card-id="${id}"]`);
const titleRow = (id: number) =>
  row(id).querySelector('[data-color-picker-swatch-manage-card-title-row]') as HTMLElement;
/**
 * Works while the title isn't being renamed. During that the title is a field, and the first
 * button in the row is another one.
 */
const titleOf = (id: number) => titleRow(id).querySelector('button') as HTMLElement;
/**
 * Matches a direct child of the actions, not a button wrapped any deeper.
 */
const toggle = (id: number) =>
  titleRow(id).querySelector('[data-color-picker-swatch-manage-card-actions] > button') as Element;
const isFolded = (id: number) => toggle(id).ariaExpanded === 'false';

async function openMenu(id: number): Promise<void> {
  await hand.moveOnto(titleRow(id));
  const button = titleRow(id).querySelector('[aria-haspopup]') as HTMLElement;
  // The button starts with no width and widens in a transition once the card is hovered. A click
  // before it has its full 24 pixels could miss it.
  await expect.poll(() => button.offsetWidth).toBe(24);
  await hand.click(button);
  await expect.poll(() => find('[role=menu]')).not.toBeNull();
}
async function choose(id: number, key: string): Promise<void> {
  await openMenu(id);
  await hand.click(find(`[data-color-picker-swatch-manage-row-menu-item="${key}"]`));
}
/**
 * A function, because the dialog comes and goes during a test.
 */
const dialog = () => portals.contentOf(COLOR_PICK_DIALOG_WINDOW_KEY);
async function answer(name: string): Promise<void> {
  // The empty array lets the poll go on while there is no dialog yet.
  const button = () =>
    [...(dialog()?.querySelectorAll('button') ?? [])].find(({ ariaLabel }) => ariaLabel === name);
  await expect.poll(button).toBeDefined();
  button()?.click();
}

describe('a title', () => {
  // The first title is trimmed. "Skin" already belongs to card 10 and a blank title has nothing
  // left after trimming, so both leave "Sea", just as Escape does.
  test.each([
    ['  Ocean  {Enter}', 'Ocean'],
    ['Ocean{Escape}', 'Sea'],
    ['Skin{Enter}', 'Sea'],
    [' {Enter}', 'Sea'],
  ])('that is overwritten with "%s" is then "%s"', async (typed, title) => {
    await userEvent.dblClick(titleOf(11));
    await expect.poll(() => document.activeElement).toBeInstanceOf(HTMLInputElement);
    // Only then does the field end with the loss of the focus.
    await new Promise(resolve => setTimeout(resolve, 200));
    // The typed text replaces the old title, giving "Ocean" and not "SeaOcean".
    await userEvent.keyboard(typed);
    expect(titles()).toEqual(['Skin', title, 'Stone']);
    // The field closes even when the new title was refused.
    expect(find('[data-color-picker-swatch-card-renaming]')).toBeNull();
  });

  test('is kept when the user goes on elsewhere', async () => {
    await userEvent.dblClick(titleOf(11));
    await userEvent.keyboard('Ocean');
    // The press takes the focus from the field, and that commits the draft with no Enter.
    await hand.click(toggle(10));
    expect(titles()).toEqual(['Skin', 'Ocean', 'Stone']);
  });

  test('can be changed after two taps of a pen', async () => {
    // The same presses could begin a drag of the card, yet two taps have to arrive as a double
    // click.
    await createTestPointer('pen').doubleClick(titleOf(11));
    await expect.poll(() => find('[data-color-picker-swatch-card-renaming]')).not.toBeNull();
  });
});

describe('cards in another order', () => {
  // Moves 8 pixels first and then the rest, so the whole way is y + 8. The pointer is still
  // pressed at the end, which lets a test look at the list before it calls release.
  async function drag(id: number, y: number): Promise<void> {
    await hand.moveOnto(titleOf(id), { x: 40, y: 8 });
    await hand.press();
    await hand.moveBy(0, 8);
    await hand.moveBy(0, y);
  }

  test('stay folded, and a gap shows where the dragged one lands', async () => {
    await hand.click(toggle(10));
    await expect.poll(() => isFolded(10)).toBe(true);
    await drag(10, 130);
    // An absent element counts as 0, so the comparison below fails while there is no gap.
    const topOf = (element: Element | null) => element?.getBoundingClientRect().top ?? 0;
    const gap = () => find('[data-color-picker-swatch-manage-drop-placeholder]');
    // Card 12 is the last of those that remain, so a gap below it is the end of the list.
    await expect.poll(() => topOf(gap())).toBeGreaterThan(topOf(row(12)));
    expect(row(10)).toBeNull();
    await hand.release();
    await expect.poll(titles).toEqual(['Sea', 'Stone', 'Skin']);
    // Folding is kept by place but has to follow the card: Skin went from place 0 to 2, and so 2
    // is what the snapshot holds next.
    expect([10, 11, 12].map(isFolded)).toEqual([true, false, false]);
    await expect.poll(() => swatchCardCollapsedSnapshot.value).toEqual({ unknown: [2] });
  });

  test('are as they were when one is dropped beside the list', async () => {
    await drag(10, 100);
    await expect.poll(() => row(10)).toBeNull();
    // This point is to lie beside the panel, which is 248 pixels wide and 360 high. The card is
    // back in the list even before the release.
    await hand.moveTo(400, 500);
    await expect.poll(() => row(10)).not.toBeNull();
    await hand.release();
    expect(titles()).toEqual(['Skin', 'Sea', 'Stone']);
  });
});

test('a colour is dropped between others, and not twice', async () => {
  // Looked up anew at each call, as a drop adds a dot.
  const dots = () => row(10).querySelectorAll('[data-color-picker-swatch-card-dot]');
  const drop = async () => {
    await hand.moveOnto(find('[data-chip]'));
    await hand.press();
    await hand.moveBy(0, -8);
    // The second dot is at index 1, so the new colour goes between red and blue.
    await hand.moveOnto(dots()[1] as Element);
    await hand.release();
  };
  await drop();
  await expect.poll(() => hexes(0)).toEqual(['#ff0000', '#00ff00', '#0000ff']);
  // The card has this green by now, so it keeps three colours and the dot at index 1 flashes.
  await drop();
  expect(hexes(0)).toHaveLength(3);
  const isFlashing = (dot?: Element) =>
    dot?.querySelector('[data-color-picker-swatch-card-dot-flash]') !== null;
  await expect.poll(() => [...dots()].map(isFlashing)).toEqual([false, true, false]);
});

describe('a card is deleted', () => {
  test('once the user has agreed', async () => {
    await choose(11, 'delete');
    await answer('Cancel');
    // The first dialog has to be gone before the menu is used again, or the next answer could go
    // to it.
    await expect.poll(() => portals.shown.has(COLOR_PICK_DIALOG_WINDOW_KEY)).toBe(false);
    expect(titles()).toHaveLength(3);
    await choose(11, 'delete');
    await answer('Delete');
    await expect.poll(titles).toEqual(['Skin', 'Stone']);
  });

  test('and no other, when the list has changed meanwhile', async () => {
    await choose(11, 'delete');
    await expect.poll(() => dialog()?.textContent).toContain('Delete');
    // Changed while the dialog waits: Sea goes from place 1 to 2, and Sun is now at 1. Deleting by
    // the old place would take Sun.
    setSwatchCards([card(12, 'Stone'), card(13, 'Sun'), card(11, 'Sea')]);
    await answer('Delete');
    await expect.poll(titles).toEqual(['Stone', 'Sun']);
  });

  test('after the presets were named that have no other', async () => {
    // Watercolour uses card 11 alone and would be left with none. Ink still has card 12, so it
    // isn't named.
    const report = { presetId: 1, swatchCardIds: [11], isCurrentPreset: false };
    updateDangerousPanelReports([
      { ...report, presetName: 'Watercolour' },
      { ...report, presetName: 'Ink', swatchCardIds: [11, 12] },
    ]);
    await choose(11, 'delete');
    await expect.poll(() => dialog()?.textContent).toContain('Watercolour');
    expect(dialog().textContent).not.toContain('Ink');
  });
});

describe('palette files', () => {
  // Writes the text of a GIMP palette whatever the extension says. With no lines given there is a
  // header and no colour.
  const gpl = (fileName: string, ...lines: string[]) => ({
    fileName,
    data: new TextEncoder().encode(['GIMP Palette', ...lines].join('\n')),
  });
  const add = (...files: ReturnType<typeof gpl>[]) => addFrom({ canceled: false, files });
  async function addFrom(reply: SwatchFilesReply): Promise<void> {
    // Has to be in place before the entry is clicked, since that click sends the request.
    testTransport.answer('ColorPickSwatchImportOpen', () => reply);
    await hand.click(find('[data-color-picker-swatch-manage-add-new]'));
    await expect.poll(() => find('[role=menu]')).not.toBeNull();
    await hand.click(find('[data-color-picker-swatch-manage-add-menu-item=file]'));
  }

  test('go in front in their order, and folded cards stay folded', async () => {
    await hand.click(toggle(11));
    // One file of each outcome: added, added under another title because "Sea" is taken, and
    // refused for its extension. The refused one doesn't stop the others.
    await add(gpl('Sun.gpl', '255 255 0'), gpl('Sea.gpl', '1 2 3'), gpl('Odd.txt'));
    await expect.poll(titles).toEqual(['Sun', 'Sea 1', 'Skin', 'Sea', 'Stone']);
    // Two cards went in front of it, so its place changed from 1 to 3 and the folding had to move
    // along.
    expect(isFolded(11)).toBe(true);
    expect(pendingSwatchImportResult.value?.rows).toEqual([
      { fileName: 'Sun.gpl' },
      { fileName: 'Sea.gpl', reason: 'renamed', renamedTitle: 'Sea 1' },
      { fileName: 'Odd.txt', reason: 'unsupported' },
    ]);
  });

  // 17 17 17 is #111111, so the first file matches the title and colour of the card Sea. In the
  // second, 300 is more than the 255 a channel can hold. The third has a known extension but
  // yields no colour, and the last an extension that isn't supported.
  test.each([
    [gpl('Sea.gpl', '17 17 17'), 'You have this swatch card already'],
    [gpl('Sea.gpl', '300 0 0'), 'The file could not be read'],
    [gpl('Sea.aco'), 'The file contains no colors'],
    [gpl('Sea.doc'), 'This file format is not supported'],
  ])('a single one that adds nothing says why (%#)', async (file, message) => {
    await add(file);
    await expect.poll(() => dialog()?.textContent).toContain(message);
    expect(titles()).toHaveLength(3);
  });

  // The second reply is canceled as well, but its error tells that no dialog could be shown, so
  // the user is told.
  test.each([
    [{ canceled: false, files: [], unreadable: ['Sea.gpl'] }, 'The file could not be read'],
    [{ canceled: true, files: [], error: NO_FILE_DIALOG }, 'install “zenity” or “kdialog”'],
  ])('that never come say why (%#)', async (reply, message) => {
    await addFrom(reply);
    await expect.poll(() => dialog()?.textContent).toContain(message);
    expect(titles()).toHaveLength(3);
  });

  test('that the user does not choose after all change nothing', async () => {
    // Canceled with no error means that the user changed their mind, which needs no notice.
    await addFrom({ canceled: true, files: [] });
    await expect.poll(() => find('[role=menu]')).toBeNull();
    expect(titles()).toHaveLength(3);
    expect(portals.shown.size).toBe(0);
  });
});

describe('an export', () => {
  const directoryPath = '/home/mia/palettes';
  const feedback = () => find('[data-color-picker-swatch-export-feedback]');
  async function exportAll(format: string): Promise<void> {
    // Answers just the choice of the folder. How saving goes is up to the test, which sets that
    // answer before it calls this.
    testTransport.answer('ColorPickSwatchBatchExportChooseDirectory', () => ({
      canceled: false,
      directoryPath,
    }));
    await hand.click(find('[data-color-picker-swatch-batch-export]'));
    await expect.poll(() => find('[role=menu]')).not.toBeNull();
    await hand.click(find(`[data-color-picker-swatch-batch-export-format=${format}]`));
  }

  test('of all cards ends with a way to the folder', async () => {
    // Returns the titles it was asked to save, so the 3 in the notice comes from the request.
    testTransport.answer('ColorPickSwatchBatchExportSave', ({ cards }) => ({
      canceled: false,
      directoryPath,
      succeeded: cards.map(({ title }) => title),
      failures: [],
    }));
    await exportAll('gpl');
    await expect.poll(() => feedback()?.textContent).toContain('Files exported: 3');
    // There is one array of arguments per request sent. The defaults let an absent request fail in
    // the expectations below instead of throwing here.
    const [[request] = []] = testTransport.sentOn('ColorPickSwatchBatchExportSave');
    const [skin] = request?.cards ?? [];
    expect(new TextDecoder().decode(skin?.data as Uint8Array)).toContain('Name: Skin');
    expect(request).toMatchObject({ directoryPath, format: 'gpl' });

    testTransport.answer('ColorPickSwatchExportOpenFolder', () => true);
    // The button has to send the folder that the files were saved to.
    await hand.click(feedback().querySelector('button') as Element);
    expect(testTransport.sentOn('ColorPickSwatchExportOpenFolder')).toEqual([[directoryPath]]);
  });

  test('of all cards names the files that failed', async () => {
    // With two files saved and one failed, a dialog gives both counts, and the notice with the way
    // to the folder doesn't come.
    testTransport.answer('ColorPickSwatchBatchExportSave', () => ({
      canceled: false,
      directoryPath,
      succeeded: ['Skin.ase', 'Stone.ase'],
      failures: [{ fileName: 'Sea.ase', message: 'No room' }],
    }));
    await exportAll('ase');
    await expect.poll(() => dialog()?.textContent).toContain('Sea.ase');
    expect(dialog().textContent).toContain('Files exported: 2, not exported: 1');
    expect(feedback()).toBeNull();
  });

  test.each([
    [{ canceled: false, error: 'write-failed' }, 'The export failed'],
    [{ canceled: false, format: 'ase' as const }, 'Exported'],
  ])('of one card tells how it went (%#)', async (reply, message) => {
    testTransport.answer('ColorPickSwatchExportSave', () => reply);
    await choose(11, 'export');
    // A failure is told in a dialog and a success in the notice, so both texts are joined. The one
    // that is absent reads "undefined", which matches neither message.
    await expect
      .poll(() => `${dialog()?.textContent} ${feedback()?.textContent}`)
      .toContain(message);
    const [[request] = []] = testTransport.sentOn('ColorPickSwatchExportSave');
    expect(request?.defaultName).toBe('Sea.ase');
    // The card goes out in five formats within one request, with "ase" first, as in the default
    // name.
    expect(Object.keys(request?.exports ?? {})).toEqual(['ase', 'aco', 'cls', 'swatches', 'gpl']);
  });

  test('leaves the buttons below its notice to the user', async () => {
    testTransport.answer('ColorPickSwatchExportSave', () => ({ canceled: false }));
    await choose(11, 'export');
    await expect.poll(feedback).not.toBeNull();
    // A pointer click lands on whatever is on top, so the menu opens just if the notice lets it
    // through.
    await hand.click(find('[data-color-picker-swatch-manage-add-new]'));
    await expect.poll(() => find('[data-color-picker-swatch-manage-add-menu]')).not.toBeNull();
  });
});

test('the menu of a card closes when the card scrolls away', async () => {
  // Twenty cards are more than the panel's height holds, so the list can scroll. Here ids and
  // places are the same, 0 to 19.
  setSwatchCards(Array.from({ length: 20 }, (_, id) => card(id, `Card ${id}`, '#ff0000')));
  await expect.poll(() => row(19)).not.toBeNull();
  await openMenu(1);
  // Takes card 1 out of view, and its menu would otherwise be left with nothing to belong to.
  row(19).scrollIntoView();
  await expect.poll(() => find('[role=menu]')).toBeNull();
});

test('a card that still glides to its place gives the list nothing to scroll to', () => {
  const list = find('[data-color-picker-swatch-manage-list]');
  const glidingRow = row(12).parentElement as HTMLElement;
  // Plays a glide, as motion moves rows with a transform. Transformed content counts as something
  // to scroll to unless the list around it clips, so both heights have to stay equal.
  glidingRow.style.transform = 'translateY(200px)';
  expect(list.scrollHeight).toBe(list.clientHeight);
});

test('a card that was made from a built-in picture shows it', async () => {
  // The image gives the card a picture to view. Without one its menu has no such entry to choose.
  setSwatchCards([{ ...card(10, 'Skin'), image: 'x/Skin.png' }, card(11, 'Sea')]);
  await choose(10, 'viewOriginal');
  const viewer = () => portals.contentOf(ORIGINAL_IMAGE_VIEWER_WINDOW_KEY)?.querySelector('img');
  await expect.poll(viewer).toBeTruthy();
  const shown = portals.shown.get(ORIGINAL_IMAGE_VIEWER_WINDOW_KEY);
  // The window leaves 16 pixels besides the picture: for one that is 300 wide it has to be 316.
  expect(shown?.width).toBe((viewer()?.width ?? 0) + 16);
});
