/*
 * Mounts the side panel in a real page and checks what depends on layout: heights, visibility and
 * cut text. `Panel` plays the parent by keeping the active tab in a signal, and the small helpers
 * look up elements afresh on each call. Signals and the card store live at module level and
 * outlast a test, so `beforeEach` sets the tab and the cards before it renders.
 */
import { swatchImageImportOpen } from '../../state/cards/libraryView';
import '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { signal } from '@preact/signals-react';
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { loadPageLanguage } from '../../../kit/translations';
import { render } from '../../../testing/render';
import { PickerTooltipProvider } from '../../components/tooltip/PickerTooltipProvider';
import { DEFAULT_SWATCH_CARDS } from '../../state/cards/defaultSwatchCards';
import { setSwatchCards } from '../../state/cards/swatchCardStore';
import { EditSidePanel } from './EditSidePanel';
import type { EditSidePanelTab } from './sidePanelTabs';

const tab = signal<EditSidePanelTab>('component');
const onSave = vi.fn();

function Panel() {
  return (
    <EditSidePanel
      activeTab={tab.value}
      onTabChange={chosen => {
        tab.value = chosen;
      }}
      activeComponentCounts={new Map()}
      workspaceContentHeight={200}
      size="small"
      reduceMotion
      onCancel={() => {}}
      onSave={onSave}
    />
  );
}

beforeEach(() => {
  tab.value = 'component';
  // A single card keeps the panel low and still not empty; without any card it would take its
  // filled height.
  setSwatchCards(DEFAULT_SWATCH_CARDS.slice(0, 1));
  render(
    <PickerTooltipProvider>
      <section className="relative h-[600px] w-[488px]">
        <Panel />
      </section>
    </PickerTooltipProvider>,
  );
});

/**
 * The cast hides that nothing may be found, so tests can compare the result with null or read it
 * directly.
 */
const find = (selector: string) => document.querySelector(selector) as HTMLElement;
const height = () => find('[data-color-picker-edit-side-panel]').offsetHeight;
const cards = () => find('[data-color-picker-swatch-manage-panel]');
const show = (key: EditSidePanelTab) =>
  userEvent.click(find(`[data-color-picker-edit-side-panel-tab-item=${key}]`));

test('the cards come with their tab, and are as they were when it comes back', async () => {
  expect(cards()).toBeNull();
  await show('swatch');
  await userEvent.click(find('[data-color-picker-swatch-manage-card-actions] > button'));
  // A folded card draws no colour dots, so the absence of any dot stands for folded. This works
  // because there is only one card.
  const isFolded = () => find('[data-color-picker-swatch-card-dot]') === null;
  await expect.poll(isFolded).toBe(true);
  await show('component');
  // The element must still exist here: hidden and not unmounted, or the fold would be lost.
  expect(cards().checkVisibility()).toBe(false);
  await show('swatch');
  expect(cards().checkVisibility()).toBe(true);
  expect(isFolded()).toBe(true);
});

test('it is as high as its cards, and without any as the workspace', async () => {
  await show('swatch');
  const few = height();
  expect(few).toBeLessThan(300);
  setSwatchCards(DEFAULT_SWATCH_CARDS);
  // The full set of cards is higher than the room there is, so the panel stops at its maximum, 552
  // px within the 600 px section.
  await expect.poll(height).toBe(600 - 40 - 8);
  setSwatchCards([]);
  // Without cards the height follows from `workspaceContentHeight` 200 and size small, not from
  // the content.
  await expect.poll(height).toBe(438);
});

test('a picture has the whole panel for itself', async () => {
  await show('swatch');
  swatchImageImportOpen.value = true;
  await expect.poll(() => find('[data-color-picker-swatch-image-import]')).not.toBeNull();
  // One card is in the list, yet the height is the one of the empty list: an open import fills the
  // panel too.
  expect(height()).toBe(438);
  expect(find('[role=tablist]')).toBeNull();
  expect(find('[aria-label="Save layout"]')).toBeNull();
  await userEvent.click(find('[data-color-picker-swatch-image-import-back]'));
  await userEvent.click(find('[aria-label="Save layout"]'));
  expect(onSave).toHaveBeenCalledOnce();
});

test.each(['de', 'fr', 'ru', 'ja'])('no text is cut in "%s"', async language => {
  await loadPageLanguage(language);
  await show('swatch');
  const texts = () => [
    ...find('[data-color-picker-edit-side-panel]').querySelectorAll<HTMLElement>('.truncate'),
  ];
  // Text that is wider than its box is what `truncate` would shorten with an ellipsis.
  const cut = texts().filter(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth);
  // Comparing the texts instead of a count makes a failure name the words that do not fit.
  expect(cut.map(({ textContent }) => textContent)).toEqual([]);
  await loadPageLanguage('en');
});
