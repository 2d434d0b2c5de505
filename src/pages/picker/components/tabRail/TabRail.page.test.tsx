/*
 * Checks the tab rail in a real page: its geometry, the slide of the active shape, the spoken
 * status and the menu for clearing a tab. `Rail` plays the parent that holds the active tab, and
 * single tests override its props. Since slides, menus and signal updates take effect later, most
 * results are polled for. The mocks and signals are shared by the whole module, so the calls are
 * cleared before each test.
 */
import '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { signal } from '@preact/signals-react';
import { useState } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { loadPageLanguage, t } from '../../../kit/translations';
import { render } from '../../../testing/render';
import { createTestPointer } from '../../../testPointer';
import { dismissPickerMenus } from '../menus/closeMenus';
import { TabRail, type TabRailProps } from './TabRail';

const tabs = ['a', 'b', 'c'].map(tabId => ({ tabId, title: tabId.toUpperCase() }));
const hand = createTestPointer();
const onTabChange = vi.fn();
const onClearTab = vi.fn();
beforeEach(() => vi.clearAllMocks());

/**
 * Keeps the chosen tab as a real parent would. `changes` is spread last, so an `activeTabId` given
 * there wins over the state and clicks no longer move the tab.
 */
function Rail(changes: Partial<TabRailProps>) {
  const [activeTabId, setActiveTabId] = useState('a');
  return (
    <TabRail
      tabs={tabs}
      activeTabId={activeTabId}
      placement={{ side: 'right', verticalAlign: 'top', cursorOffsetY: 0 }}
      panelVisualWidth={100}
      editModeEnabled={false}
      resident={false}
      reduceMotion={false}
      onTabChange={tabId => {
        onTabChange(tabId);
        setActiveTabId(tabId);
      }}
      onClearTab={onClearTab}
      {...changes}
    />
  );
}
const buttonOf = (rail: HTMLElement, title: string) =>
  [...rail.querySelectorAll('button')].find(
    ({ textContent }) => textContent === title,
  ) as HTMLButtonElement;
const surfaceOf = (rail: HTMLElement, kind: string) =>
  rail.querySelector(`[data-color-picker-tab-surface=${kind}]`) as SVGGElement;
/**
 * Searched in the whole document, not just inside the rail's own element.
 */
const menu = () => document.querySelector('[role=menu]');

test('the active shape slides to the chosen tab and only then leaves its hole in the rail', async () => {
  const rail = render(<Rail />);
  const holes = () => surfaceOf(rail, 'idle').dataset.idleTabIndexes;
  // 116 is the shadow margin of 16 plus the panel's 100; 124 is two pitches of 36 plus one row of
  // 52.
  expect([rail.offsetLeft, rail.offsetWidth, rail.offsetHeight]).toEqual([116, 36, 124]);
  expect(holes()).toBe('1,2');

  buttonOf(rail, 'B').click();
  // The second choice comes before the first slide can have ended, so the shape is redirected on
  // its way.
  buttonOf(rail, 'C').click();
  await expect.poll(() => buttonOf(rail, 'C').ariaPressed).toBe('true');
  // While sliding, the idle surface covers all three tabs; the index 2 drops out once the
  // transition has ended.
  await expect.poll(holes).toBe('0,1');
  const { top } = surfaceOf(rail, 'active').getBoundingClientRect();
  expect(top - rail.getBoundingClientRect().top).toBe(2 * 36);

  buttonOf(rail, 'C').click();
  // The last click hit the tab already active and must add no third call.
  expect(onTabChange.mock.calls).toEqual([['b'], ['c']]);
});

test('each tab takes the presses on its own part of the rail', async () => {
  const rail = render(<Rail />);
  const { x, y } = rail.getBoundingClientRect();
  // The ears above the first and below the last tab belong to them.
  const titles = [2, 43, 45, 79, 81, 122].map(
    offset => document.elementFromPoint(x + 18, y + offset)?.textContent,
  );
  expect(titles).toEqual(['A', 'A', 'B', 'B', 'C', 'C']);
});

test('a switch from outside moves at once when the user wants no motion', () => {
  const rail = render(<Rail activeTabId="c" reduceMotion={true} />);
  expect(surfaceOf(rail, 'idle').dataset.idleTabIndexes).toBe('0,1');
  expect(getComputedStyle(surfaceOf(rail, 'active')).transitionDuration).toBe('0s');
});

/**
 * Lets a test switch the tab from outside, without a click.
 */
const chosenTab = signal('a');
const SwitchedRail = () => <Rail activeTabId={chosenTab.value} reduceMotion={true} />;

test('screen readers hear of a switch, also without motion', async () => {
  const rail = render(<SwitchedRail />);
  const heard = () => rail.querySelector('[role=status]')?.textContent;
  // Empty at first, because only a change of tab is announced, not the tab shown at the start.
  expect(heard()).toBe('');
  for (const [tabId, title] of [
    ['c', 'C'],
    ['a', 'A'],
  ] as const) {
    chosenTab.value = tabId;
    await expect.poll(heard).toBe(t('ColorPick.tabSwitched', { title }));
  }
});

test('an unknown active tab marks none', () => {
  const rail = render(<Rail activeTabId="gone" />);
  expect(rail.querySelector('[aria-pressed=true]')).toBeNull();
  // The search yields -1, which is raised to 0, so the hole is at the first tab although no button
  // is pressed.
  expect(surfaceOf(rail, 'idle').dataset.idleTabIndexes).toBe('1,2');
});

test('while the layout is edited, a secondary click offers to clear the tab', async () => {
  const rail = render(<Rail editModeEnabled={true} />);
  const openMenu = async () => {
    await hand.moveOnto(buttonOf(rail, 'B'));
    await hand.press('right');
    await hand.release('right');
    await expect.poll(menu).not.toBeNull();
  };
  await openMenu();
  // Closes the first menu from outside the component; the second one is closed by choosing its
  // item.
  dismissPickerMenus();
  await expect.poll(menu).toBeNull();
  await openMenu();
  await hand.click(menu()?.querySelector('[role=menuitem]') as Element);
  expect(onClearTab.mock.calls).toEqual([['b']]);
  await expect.poll(menu).toBeNull();
});

const isEditing = signal(false);
const EditedRail = () => <Rail editModeEnabled={isEditing.value} />;

test('the menu ends with the edit during which it was opened', async () => {
  isEditing.value = true;
  const rail = render(<EditedRail />);
  // It has to bubble, since React listens at the root and not on the button.
  buttonOf(rail, 'B').dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }));
  await expect.poll(menu).not.toBeNull();
  isEditing.value = false;
  await expect.poll(menu).toBeNull();
  isEditing.value = true;
  // Gives a menu that wrongly came back a frame in which to appear. Hiding it without resetting
  // its state would fail here.
  await new Promise(requestAnimationFrame);
  expect(menu()).toBeNull();
});

test.each([{ editModeEnabled: false }, { editModeEnabled: true, interactionsDisabled: true }])(
  'no tab can be cleared with %o',
  async state => {
    const rail = render(<Rail {...state} />);
    await hand.moveOnto(buttonOf(rail, 'B'));
    await hand.press('right');
    await hand.release('right');
    // An absence can't be polled for, as it would hold at once; a frame is waited instead.
    await new Promise(requestAnimationFrame);
    expect(menu()).toBeNull();
  },
);

test('the menu has room for its text in every language', async () => {
  const rail = render(<Rail editModeEnabled={true} />);
  const languages = await api.i18n.listLanguages();
  buttonOf(rail, 'A').dispatchEvent(new MouseEvent('contextmenu', { bubbles: true }));
  await expect.poll(menu).not.toBeNull();
  for (const language of languages) {
    await loadPageLanguage(language);
    // Waits until the open menu shows the new language, or the old text would be measured.
    await expect.poll(() => menu()?.textContent).toBe(t('ColorPick.id4192'));
    const item = menu()?.querySelector('[role=menuitem]') as HTMLElement;
    // A soft check goes on after a failure, so one run names each language whose text is too wide.
    expect.soft(item.scrollWidth, language).toBeLessThanOrEqual(item.clientWidth);
  }
  // The language is shared by the page, so the tests that follow get English back.
  await loadPageLanguage('en');
});
