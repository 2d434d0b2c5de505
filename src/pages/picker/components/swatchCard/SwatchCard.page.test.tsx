/*
 * Tests the swatch card in a browser page with a simulated mouse and pen. Each test renders a card
 * beside a chip of the history, moves the pointer and compares the calls of the mocked actions.
 * The helpers look up elements anew at each call, since the card renders again during drags and
 * menus. Where time matters it is controlled: takeTapsForTaps keeps the hold from firing, and the
 * menu tests stop the clock.
 */
import { testTransport } from '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { loadPageLanguage, t } from '../../../kit/translations';
import { render } from '../../../testing/render';
import { createTestPointer } from '../../../testPointer';
import { createColorChipDragData } from '../../drag/colorChipDragData';
import { usePointerDraggable } from '../../drag/usePointerDraggable';
import { isNativePointerAtPoint } from '../../pointer/pickerElements';
import { PickerTooltipProvider } from '../tooltip/PickerTooltipProvider';
import { SwatchCard, type SwatchCardProps } from './SwatchCard';
import { SWATCH_CARD_DOT_MENU_GUARD_MS } from './SwatchColorMenu';
import { SWATCH_CARD_DOT_PRESS_DELAY_MS } from './swatchCardPress';

/**
 * From #004080 to #804080, all different, as the card needs them. The one at index 1 has the
 * channels 16, 64 and 128, on which a rename test relies.
 */
const COLORS = Array.from({ length: 9 }, (_, index) => `#${index}04080`);
const CARD_INDEX = 3;
/**
 * Side in pixels of a grid square at the size "small". Drags and placeOf count in it, so it has to
 * agree with the card's hotZone for that size.
 */
const CELL = 22;

// Answers the request without doing anything, so that code which sends it gets a reply.
testTransport.answer('ColorPickWindowSetFocusable', () => {});
const actions = {
  onSelect: vi.fn(),
  onAppendCurrentColor: vi.fn(),
  onDropExternalColor: vi.fn(),
  onReorderColors: vi.fn(),
  onTransferColor: vi.fn(),
  onRemoveColor: vi.fn(),
  onRenameColor: vi.fn(),
  onReplaceColor: vi.fn(),
};
// The tests share these mocks, and calls left from one would count in the next.
beforeEach(() => vi.clearAllMocks());

/** Something else to drag: a colour of the history. */
function HistoryChip() {
  // Its source is not a swatch card, so a drop on the card arrives at onDropExternalColor.
  const { setNodeRef, listeners } = usePointerDraggable({
    data: createColorChipDragData({ sourceKind: 'history', hex: '#abcdef' }),
  });
  return <div ref={setNodeRef} {...listeners} data-chip="" className="size-5 bg-[#abcdef]" />;
}

/**
 * The changes are spread last and win over the defaults and the mocked actions.
 */
function show(changes: Partial<SwatchCardProps> = {}) {
  render(
    <PickerTooltipProvider>
      <div style={{ width: 248 }}>
        <SwatchCard
          size="small"
          layoutMode="work"
          title="Forest"
          colors={COLORS}
          colorNames={[undefined, 'Moss']}
          selectedIndex={-1}
          boundCardIndex={CARD_INDEX}
          {...actions}
          {...changes}
        />
        <HistoryChip />
      </div>
    </PickerTooltipProvider>,
  );
}
const find = (selector: string) => document.querySelector(selector) as HTMLElement;
const dots = () => [
  ...document.querySelectorAll<HTMLElement>('[data-color-picker-swatch-card-dot]'),
];
const dot = (index: number) => dots()[index] as HTMLElement;
const menu = () => find('[data-color-picker-swatch-color-menu]');
const menuItem = (name: string) =>
  [...menu().querySelectorAll('[role=menuitem]')].find(
    item => item.textContent === name,
  ) as Element;

/** On a busy machine a tap may take as long as a hold. */
function takeTapsForTaps() {
  // Taken before the spy is in place, as the mock would otherwise call itself.
  const { setTimeout } = globalThis;
  // Timers with the delay of a held press never run, so however slow the tap, no menu opens. All
  // other timers work as usual.
  vi.spyOn(globalThis, 'setTimeout').mockImplementation(((task: () => void, delay?: number) =>
    delay === SWATCH_CARD_DOT_PRESS_DELAY_MS ? 0 : setTimeout(task, delay)) as never);
  onTestFinished(() => {
    vi.restoreAllMocks();
  });
}

/** The column at which the element stands in the grid. */
function placeOf(element: Element): number {
  const grid = find('[data-color-picker-swatch-card-grid]').getBoundingClientRect();
  // Only x counts, so the row is left out: an element 160 pixels from the grid's left edge is in
  // column 7, as 160 / 22 is 7.27.
  return Math.floor((element.getBoundingClientRect().x - grid.x) / CELL);
}

describe.each(['mouse', 'pen'] as const)('with a %s', pointerType => {
  const hand = createTestPointer(pointerType);

  test('a tap selects a colour, also when the hand trembles', async () => {
    takeTapsForTaps();
    show();
    await hand.moveOnto(dot(4));
    await hand.press();
    // Six pixels are still a tap and begin no drag.
    await hand.moveBy(6, 0);
    expect(dots()).toHaveLength(9);
    await hand.release();
    expect(actions.onSelect.mock.calls).toEqual([[4]]);
  });

  test('a colour is dragged within its card to the place that the gap shows', async () => {
    show();
    await hand.moveOnto(dot(4));
    await hand.press();
    // The first move gets the drag going, the second brings the colour to its place: three squares
    // on from 4 is 7.
    await hand.moveBy(CELL, 0);
    await hand.moveBy(2 * CELL, 0);
    await expect.poll(() => placeOf(find('[data-color-picker-chip-placeholder]'))).toBe(7);
    await hand.release();
    // The gap is at place 7 among the other eight colours, but the target counts the dragged one
    // as still in its place, which makes it 8.
    expect(actions.onReorderColors.mock.calls).toEqual([[4, 8]]);
    expect(actions.onSelect).not.toHaveBeenCalled();
  });

  test('a colour from elsewhere goes between two colours, or to the end by the add tile', async () => {
    show();
    await hand.moveOnto(find('[data-chip]'));
    await hand.press();
    // Moves off a little first, so that the drag has begun before the card is reached.
    await hand.moveBy(0, -8);
    await hand.moveOnto(dot(2));
    // The gap is no dot, and a chip from elsewhere takes none away, so there are still nine.
    expect(dots()).toHaveLength(9);
    await expect.poll(() => placeOf(find('[data-color-picker-chip-placeholder]'))).toBe(2);
    await hand.release();
    expect(actions.onDropExternalColor.mock.calls).toEqual([
      ['#abcdef', { kind: 'insert', index: 2 }],
    ]);

    await hand.moveOnto(find('[data-chip]'));
    await hand.press();
    await hand.moveBy(0, -8);
    await hand.moveOnto(find('[data-color-picker-swatch-card-add]'));
    // Over the add tile no gap opens. The drop is an append, with the number of colours as its
    // index.
    expect(find('[data-color-picker-chip-placeholder]')).toBeNull();
    await hand.release();
    expect(actions.onDropExternalColor).toHaveBeenLastCalledWith('#abcdef', {
      kind: 'append',
      index: 9,
    });
  });

  test('colours over which another one is dragged feel the pointer only as long as it is there', async () => {
    show();
    await hand.moveOnto(find('[data-chip]'));
    await hand.press();
    await hand.moveBy(0, -8);
    for (const index of [7, 2]) await hand.moveOnto(dot(index));
    await hand.moveOnto(find('[data-chip]'));
    await hand.release();
    // Computed styles are live, so each poll below reads the present width, until a transition has
    // come to its end.
    const widths = dots().map(({ firstElementChild }) =>
      getComputedStyle(firstElementChild as Element),
    );
    await expect
      .poll(() => widths.map(style => style.borderTopWidth))
      .toEqual(COLORS.map(() => '1px'));
  });

  test('a held press opens the menu, from which moving on still drags', async () => {
    show();
    await hand.moveOnto(dot(1));
    await hand.press();
    // A hand that is held still trembles, also after the menu has opened.
    await hand.moveBy(4, 0);
    // The timer of the hold is real here, unlike in the tests of taps.
    await expect.poll(menu).not.toBeNull();
    expect(menu().textContent).toContain('Moss');
    await hand.moveBy(2, 0);
    // Gives a close caused by the trembling a frame to show, before the menu is looked for.
    await new Promise(requestAnimationFrame);
    expect(menu()).not.toBeNull();
    // A whole square is far enough for a drag, which closes the menu of the card.
    await hand.moveBy(CELL, 0);
    await expect.poll(menu).toBeNull();
    await hand.release();
    expect(actions.onSelect).not.toHaveBeenCalled();
  });

  test('a press that closes the menu selects nothing', async () => {
    takeTapsForTaps();
    show();
    await hand.moveOnto(dot(1));
    // The right button opens the menu without the hold, whose timer does not run here.
    await hand.press('right');
    await hand.release('right');
    await expect.poll(menu).not.toBeNull();
    await hand.click(dot(7));
    await expect.poll(menu).toBeNull();
    expect(actions.onSelect).not.toHaveBeenCalled();
  });
});

describe('the menu of a colour', () => {
  const hand = createTestPointer();
  // The time that Date.now gives. It stands still unless pastGuard moves it on, so the guard
  // cannot run out on a slow machine.
  let now = 0;
  beforeEach(() => {
    vi.spyOn(Date, 'now').mockImplementation(() => now);
    // Vitest runs the returned function after each test.
    return () => vi.restoreAllMocks();
  });
  async function openMenu(index: number, changes?: Partial<SwatchCardProps>) {
    show(changes);
    await hand.moveOnto(dot(index));
    await hand.press('right');
    await hand.release('right');
    await expect.poll(menu).not.toBeNull();
  }
  const pastGuard = () => {
    now += SWATCH_CARD_DOT_MENU_GUARD_MS;
  };
  const pressElsewhere = async () => {
    // The top right corner of the page, away from the card and its menu.
    await hand.moveTo(innerWidth - 5, 5);
    await hand.press();
    await hand.release();
  };
  const field = () => find('[data-color-picker-swatch-card-rename-input]') as HTMLInputElement;
  const startRename = async () => {
    // The first button of the menu starts the rename, and it is pressed only once the guard is
    // over. The keys of the tests go to the focused element, so the field must have the focus
    // first.
    pastGuard();
    find('[data-color-picker-swatch-color-menu] button').click();
    await expect.poll(() => field() === document.activeElement).toBe(true);
  };

  test('stands below its colour, and keeps presses from what it covers', async () => {
    await openMenu(8);
    const { right, bottom } = dot(8).getBoundingClientRect();
    // Polled and rounded, as the menu may take a moment to settle and stand at fractions of a
    // pixel.
    await expect.poll(() => Math.round(menu().getBoundingClientRect().top)).toBe(bottom + 4);
    expect(Math.round(menu().getBoundingClientRect().right)).toBe(right);
    expect(isNativePointerAtPoint(right - 5, bottom + 20)).toBe(true);
  });

  test('deletes its colour, but not by the press that has opened it', async () => {
    await openMenu(5);
    // The clock has not moved since the menu opened, so this click falls within the guard and is
    // ignored.
    menuItem('Delete color').dispatchEvent(new MouseEvent('click', { bubbles: true }));
    expect(actions.onRemoveColor).not.toHaveBeenCalled();
    pastGuard();
    await hand.click(menuItem('Delete color'));
    expect(actions.onRemoveColor.mock.calls).toEqual([[5]]);
    expect(menu()).toBeNull();
  });

  test.each([
    ['Enter keeps a new name', 'Fern{Enter}', [[1, 'Fern']]],
    ['blanks take the name away', '   {Enter}', [[1, '']]],
    ['the name of its channels is no name', 'RGB 16, 64, 128{Enter}', [[1, '']]],
    ['Escape keeps the old one', 'Fern{Escape}', []],
  ])('renames: %s', async (_, keys, renamed) => {
    // The colour at index 1 is #104080. Its channels typed as a name, "RGB 16, 64, 128", count as
    // no name, and the action gets the empty text.
    await openMenu(1);
    await startRename();
    expect(field().value).toBe('Moss');
    await userEvent.keyboard(keys);
    await expect.poll(field).toBeNull();
    // Enter and Escape end only the field. The calls are compared after the menu has closed too,
    // so a second rename on closing would be noticed.
    expect(menu()).not.toBeNull();
    await pressElsewhere();
    await expect.poll(menu).toBeNull();
    expect(actions.onRenameColor.mock.calls).toEqual(renamed);
  });

  test('has room for its texts in every language', async () => {
    // The colour at index 1 has no name and three digits in each channel, 200, 200 and 200, so a
    // label made of them is as long as it gets.
    await openMenu(1, { colors: ['#000000', '#c8c8c8'], colorNames: [] });
    for (const language of await api.i18n.listLanguages()) {
      await loadPageLanguage(language);
      // Waits until the menu shows the new language; measured earlier, it would still have the
      // texts of the one before.
      await expect.poll(() => menuItem(t('ColorPick.swatchCardReplaceColor'))).toBeDefined();
      for (const item of menu().querySelectorAll('button')) {
        const text = `${language}: ${item.textContent}`;
        // A text wider than its button makes scrollWidth exceed clientWidth. A soft check goes on
        // after a failure, so one run reports all languages.
        expect.soft(item.scrollWidth, text).toBeLessThanOrEqual(item.clientWidth);
      }
    }
    // Other tests find menu items by their English texts.
    await loadPageLanguage('en');
  });

  test('a press elsewhere keeps the new name, once', async () => {
    await openMenu(1);
    await startRename();
    await userEvent.keyboard('Fern');
    // One press ends both the field and the menu, yet the name may be reported only once.
    await pressElsewhere();
    expect(actions.onRenameColor.mock.calls).toEqual([[1, 'Fern']]);
    await expect.poll(menu).toBeNull();
  });
});

test('while the layout is edited, the card only shows its colours', async () => {
  show({ layoutMode: 'edit' });
  const hand = createTestPointer();
  expect(find('[data-color-picker-swatch-card-add]')).toBeNull();
  await hand.click(dot(2));
  await hand.press('right');
  await hand.release('right');
  expect(menu()).toBeNull();
  expect(actions.onSelect).not.toHaveBeenCalled();
});

test('the row of a tenth colour is there before it, for the add tile', () => {
  // Ten colours and the add tile need two rows.
  show({ colors: [...COLORS, '#ffffff'] });
  const grid = find('[data-color-picker-swatch-card-grid]');
  expect(grid.offsetHeight).toBe(2 * CELL);
});

test('a large card has only the colours around what can be seen in the page', async () => {
  // Each number as six hex digits, so no two are alike: the last, 4999, gives #001387.
  const colors = Array.from({ length: 5000 }, (_, n) => `#${n.toString(16).padStart(6, '0')}`);
  show({ colors });
  const grid = find('[data-color-picker-swatch-card-grid]');
  const lastDot = () => find(`[aria-label="${colors.at(-1)}"]`);
  expect(dots().length).toBeLessThan(1000);
  expect(lastDot()).toBeNull();
  grid.scrollIntoView({ block: 'end' });
  await expect.poll(lastDot).not.toBeNull();
  const { bottom } = lastDot().getBoundingClientRect();
  // The grid has its full height though few dots are rendered. Its last row holds no colour, so
  // the last dot ends one square above the bottom.
  expect(bottom).toBe(grid.getBoundingClientRect().bottom - CELL);
  // The dots at the top have to go again once the end is in view.
  await expect.poll(() => dots().length).toBeLessThan(1000);
});
