/*
 * Runs the dialogs in a real page against a fake portal that draws each dialog as a plain box
 * instead of opening a window. A test opens a dialog through a pending signal or
 * `openColorPickerDialog`, waits for the box, clicks in it and then checks the answer, the
 * measured size or the mask. The fake keeps one box and one resolver at a time, so opening a
 * dialog answers the one before it. Opening passes through awaits, which is why the tests poll
 * rather than read at once.
 */
import '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { useRef } from 'react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { type PortalWindows, portalWindowSignal } from '../../../kit/portal/portalWindowSignal';
import { portalWindowMap, portalWindowRootId } from '../../../kit/portal/portalWindowTable';
import { loadPageLanguage, t } from '../../../kit/translations';
import { render } from '../../../testing/render';
import { COLOR_PICKER_Z_LAYER } from '../../state/looks/layers';
import {
  pendingSwatchReplaceConfirm,
  swatchReplaceConfirmDismissed,
} from '../swatchCard/swatchReplaceConfirm';
import { ColorPickerPortalDialogMask } from './ColorPickerPortalDialogMask';
import { COLOR_PICK_DIALOG_WINDOW_KEY, dismissColorPickerDialog } from './dialogWindow';
import { SwatchImportResultDialog } from './SwatchImportResultDialog';
import { SwatchReplaceConfirmDialog } from './SwatchReplaceConfirmDialog';
import { pendingSwatchImportResult, showSwatchImportResult } from './swatchImportResult';
import { openColorPickerDialog, setColorPickerDialogPanelRef } from './useColorPickerDialog';

/** The dialog's window is a box on the page here, as large as it was asked to be. */
let dialogBox: HTMLElement | undefined;
/**
 * Settles the promise of the dialog shown last. It stays set after that dialog has ended, where
 * calling it again does nothing, as a promise settles only once.
 */
let endDialog: ((result: unknown) => void) | undefined;

// Puts the page's own window under the dialog's key, so that `openPortalDialog` gets a window and
// goes on to the fake `showPortalWindow`. The fake ends the former dialog with false before it
// draws the next.
beforeEach(() => {
  const root = document.body.appendChild(document.createElement('div'));
  root.id = portalWindowRootId;
  portalWindowMap.set(COLOR_PICK_DIALOG_WINDOW_KEY, window);
  portalWindowSignal.value = {
    showPortalWindow(_key, { width, height, content } = {}) {
      endDialog?.(false);
      dialogBox = render(<div style={{ width, height }}>{content}</div>);
      return new Promise(resolve => {
        endDialog = resolve;
      });
    },
    endPortalWindow: (_key: string, result: unknown) => endDialog?.(result),
    // Showing or hiding the details changes the height of a dialog that is already open; the box
    // has to follow for the test to measure it.
    async setSize(_key: string, width: number, height: number) {
      if (dialogBox) Object.assign(dialogBox.style, { width: `${width}px`, height: `${height}px` });
      return true;
    },
  } as Partial<PortalWindows> as PortalWindows;
  // A function returned from `beforeEach` runs as cleanup after the test.
  return () => root.remove();
});
// A dialog left open would keep `openDialogCount` above zero for the next test, since the count
// drops only when the promise settles. English is loaded again because later tests find buttons by
// their English names.
afterEach(async () => {
  dismissColorPickerDialog();
  await loadPageLanguage('en');
});

/**
 * Tells only that the latest box is on the page, not which dialog it holds; the language test
 * therefore polls for the expected text first.
 */
const shownDialog = async () => {
  await expect.poll(() => dialogBox?.isConnected).toBe(true);
  return dialogBox as HTMLElement;
};
/**
 * An `aria-label` goes before the text, so a button that shows only an icon is found too. The cast
 * hides a miss, which then fails at the click.
 */
const button = (box: HTMLElement, name: string) =>
  [...box.querySelectorAll('button')].find(
    ({ ariaLabel, textContent }) => (ariaLabel ?? textContent) === name,
  ) as HTMLElement;

/** Texts that reach out of their button, or out of the padding of the dialog. */
function findCutTexts(box: HTMLElement): string[] {
  const outer = box.getBoundingClientRect();
  // A text node has no box of its own; a range around its contents gives one.
  const range = document.createRange();
  const texts = document.createNodeIterator(box, NodeFilter.SHOW_TEXT);
  const cut: string[] = [];
  for (let text = texts.nextNode(); text; text = texts.nextNode()) {
    range.selectNodeContents(text);
    const { left, right, bottom } = range.getBoundingClientRect();
    // A text in a button is measured against that button, any other text against the whole dialog.
    const around = text.parentElement?.closest('button')?.getBoundingClientRect() ?? outer;
    // Half a pixel is allowed for fractional layout: in a button from 20 to 100 with a padding of
    // 8, a text may reach from 27.5 to 92.5.
    const isIn = (area: DOMRect, padding: number) =>
      left >= area.left + padding - 0.5 && right <= area.right - padding + 0.5;
    // In a box that starts at 0 and is 134 high, a text may reach down to 122.
    const isOver = bottom > outer.bottom - 12;
    if (!isIn(around, 8) || !isIn(outer, 12) || isOver) cut.push(text.textContent ?? '');
  }
  return cut;
}

/** The panel, 100 px from the left, with its tab rail; dialogs stand over it. */
function Picker() {
  const panel = useRef<HTMLElement>(null);
  // From here on a dialog takes its width from this panel. React empties the ref when the panel
  // unmounts, and the width then comes from the size level again.
  setColorPickerDialogPanelRef(panel);
  return (
    <div data-color-picker-theme="dark" className="relative h-80 w-96">
      <nav className="absolute top-10 left-[348px] h-40 w-8" />
      <div className="absolute left-[100px] h-80 w-[248px]">
        <section ref={panel} className="size-full" />
      </div>
      <ColorPickerPortalDialogMask anchor={panel} />
    </div>
  );
}

/**
 * The tests spread this into a new object each time, because a signal given the very object it
 * already holds tells nobody.
 */
const replaceRequest = {
  cardId: 1,
  replaced: { l: 0, c: 0, h: 0 },
  color: { l: 1, c: 0, h: 0 },
};

test('no dialog cuts its texts in any language', async () => {
  const languages = await api.i18n.listLanguages();
  // Without this an empty list would let the loop pass with nothing checked. A new language has to
  // be counted here.
  expect(languages).toHaveLength(10);
  render(
    <>
      <SwatchReplaceConfirmDialog size="small" />
      <SwatchImportResultDialog size="small" />
    </>,
  );
  for (const language of languages) {
    // The language comes before the dialog, whose height is measured from its text once, on
    // opening.
    await loadPageLanguage(language);
    pendingSwatchReplaceConfirm.value = { ...replaceRequest };
    await expect.poll(() => dialogBox?.textContent).toContain(t('ColorPick.swatchReplaceQuestion'));
    // A soft expectation lets the loop go on, so one run names each language that fails.
    expect.soft(findCutTexts(await shownDialog()), language).toEqual([]);

    // By the rules of `swatchImportResult` these are two successes, the renamed card among them,
    // and one failure, which calls for the mixed summary. Showing them also ends the question that
    // is still open.
    showSwatchImportResult([
      { fileName: 'a.gpl' },
      { fileName: 'b.ase', reason: 'renamed', renamedTitle: 'B 1' },
      { fileName: 'c.txt', reason: 'unsupported' },
    ]);
    await expect.poll(() => dialogBox?.textContent).toContain(t('ColorPick.id4976'));
    expect.soft(findCutTexts(await shownDialog()), language).toEqual([]);
    // The details bring in the file names and their messages, so the texts are measured once more
    // with them.
    button(await shownDialog(), t('ColorPick.id4976')).click();
    await expect.poll(() => dialogBox?.textContent).toContain('c.txt');
    expect.soft(findCutTexts(await shownDialog()), language).toEqual([]);
  }
});

test('a ticked box keeps further questions away, but only with a yes', async () => {
  render(<SwatchReplaceConfirmDialog size="small" />);
  // "Cancel" has to come first: nothing resets the dismissal between the rounds, so a "Confirm"
  // before it would leave true behind.
  for (const [name, isDismissed] of [
    ['Cancel', false],
    ['Confirm', true],
  ] as const) {
    pendingSwatchReplaceConfirm.value = { ...replaceRequest };
    const box = await shownDialog();
    box.querySelector<HTMLElement>('[role=checkbox]')?.click();
    button(box, name).click();
    // The answer arrives some time after the click; the emptied signal shows that it has been
    // dealt with.
    await expect.poll(() => pendingSwatchReplaceConfirm.value).toBeNull();
    expect(swatchReplaceConfirmDismissed.value).toBe(isDismissed);
  }
});

test('the details of an import make its dialog higher, and it ends with any answer', async () => {
  render(<SwatchImportResultDialog size="small" />);
  showSwatchImportResult(Array.from({ length: 10 }, (_, i) => ({ fileName: `${i}.gpl` })));
  const box = await shownDialog();
  // With no failures, "{6}" falls back to the number of successes.
  expect(box.textContent).toContain('Files imported: 10');
  button(box, 'Show details').click();
  // 134 is the height of a small dialog with one line of text, and the details add 178.
  await expect.poll(() => box.offsetHeight).toBe(134 + 178);
  button(box, 'Hide details').click();
  await expect.poll(() => box.offsetHeight).toBe(134);
  dismissColorPickerDialog();
  await expect.poll(() => pendingSwatchImportResult.value).toBeNull();
});

test('a second dialog answers the first with no, and the picker stays dark until the last one ends', async () => {
  render(<Picker />);
  // As what floats over the picker is: above its panel, and not in it.
  const floating = document.body.appendChild(document.createElement('button'));
  // The button covers the whole page on the layer of the preview ring, so the mask is hit below
  // only if it lies higher.
  const { previewRing: zIndex } = COLOR_PICKER_Z_LAYER;
  floating.style.cssText = `position: fixed; inset: 0; z-index: ${zIndex}`;
  const mask = () => document.querySelector('[data-color-picker-dialog-mask]');
  const ask = (content: string) =>
    openColorPickerDialog({
      theme: 'dark',
      size: 'small',
      title: '',
      content,
      buttons: [{ label: 'Yes', kind: 'primary' }],
    });

  // Neither call is awaited, so both dialogs are under way together. The open count goes from 1 to
  // 2, back to 1 when the second displaces the first, and to 0 at the end.
  const first = ask('One');
  const second = ask('Two\n\nthree');
  expect(await first).toEqual({ confirmed: false, checkboxChecked: false });
  expect(dialogBox?.offsetWidth).toBe(200);
  // The empty line counts, as `whitespace-pre-line` keeps line breaks: three lines are two more
  // than the one within 134, which makes 170.
  expect(dialogBox?.offsetHeight).toBe(134 + 2 * 18);

  const [panelMask, railMask] = [...(mask()?.children ?? [])].map(part =>
    part.getBoundingClientRect(),
  );
  expect(panelMask).toMatchObject({ width: 248, height: 320 });
  // The rail starts at 348, just where the panel ends (100 + 248), so its full 32 px stand out and
  // get a mask.
  expect(railMask).toMatchObject({ x: panelMask?.right, width: 32, height: 160 });
  expect(mask()?.contains(document.elementFromPoint(200, 100))).toBe(true);
  floating.remove();

  button(await shownDialog(), 'Yes').click();
  expect(await second).toMatchObject({ confirmed: true });
  await expect.poll(mask).toBeNull();
});
