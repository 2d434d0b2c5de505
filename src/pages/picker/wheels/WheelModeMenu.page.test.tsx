/*
 * Runs the mode menu in a real browser and checks where the focus goes after a choice, which
 * presses close the menu, and that all of it can be reached in a low panel. Each test starts with
 * `openMenu`, which resolves once the menu is in the document.
 */
import { testTransport } from '../../../bridge/testTransport';
import '../../kit/kit.css';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../testing/render';
import { WheelModeMenu } from './WheelModeMenu';

/**
 * Looks the menu up anew at each call, so it can be polled; null means closed.
 */
const menu = () => document.querySelector('[role="menu"]');

/**
 * The button sits at the bottom right of a section of `panelHeight` pixels.
 */
async function openMenu(panelHeight = 400) {
  const onModeChange = vi.fn();
  const onWheelStyleChange = vi.fn();
  const picker = render(
    <div data-color-picker-theme="dark">
      <section className="flex w-60 items-end justify-end" style={{ height: panelHeight }}>
        <WheelModeMenu
          mode="hsl"
          wheelStyle="ring"
          size="small"
          theme="dark"
          onModeChange={onModeChange}
          onWheelStyleChange={onWheelStyleChange}
        />
      </section>
    </div>,
  );
  const trigger = picker.querySelector('button') as HTMLElement;
  await userEvent.click(trigger);
  await expect.poll(menu).not.toBeNull();
  return { trigger, onModeChange, onWheelStyleChange };
}

/**
 * Goes by the label first, then by the text. The cast hides a missing item, so a wrong name only
 * fails where the result is used.
 */
const item = (name: string) =>
  [...document.querySelectorAll('[role="menuitemradio"]')].find(
    element => (element.ariaLabel ?? element.textContent) === name,
  ) as HTMLElement;

test('a mode that is chosen by pointer leaves the button without the focus', async () => {
  const { trigger, onModeChange } = await openMenu();
  // `openMenu` renders the menu with `hsl`, so this item is the checked one.
  expect(item('HSL triangle').ariaChecked).toBe('true');
  await userEvent.click(item('V-HSV square'));
  expect(onModeChange).toHaveBeenCalledExactlyOnceWith('vhsv');
  await expect.poll(menu).toBeNull();
  expect(document.activeElement).not.toBe(trigger);
});

test('a style that is chosen by key gives the focus back', async () => {
  const { trigger, onWheelStyleChange } = await openMenu();
  // Enter acts on the focused element, so the item must have the focus first.
  item('Hue bar').focus();
  await userEvent.keyboard('{Enter}');
  expect(onWheelStyleChange).toHaveBeenCalledExactlyOnceWith('bar');
  await expect.poll(() => document.activeElement).toBe(trigger);
});

test('a press in another program closes the menu, one on the menu does not', async () => {
  await openMenu();
  const { left, top } = (menu() as Element).getBoundingClientRect();
  testTransport.emit('ColorPickGlobalMouseDown', { clientX: left, clientY: top });
  // That something does not happen cannot be polled for: the first look would pass before the menu
  // had time to close.
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(menu()?.getAttribute('data-state')).toBe('open');
  // An x of -50 lies left of the page, so it cannot hit the menu.
  testTransport.emit('ColorPickGlobalMouseDown', { clientX: -50, clientY: 10 });
  await expect.poll(menu).toBeNull();
});

test.each([300, 150])('all of the menu can be reached in a panel of %i px', async panelHeight => {
  const { onWheelStyleChange } = await openMenu(panelHeight);
  const panel = document.querySelector('section') as Element;
  // Measures both boxes at each call, because it is polled while the menu still moves or scrolls.
  const isInPanel = (element: Element) =>
    element.getBoundingClientRect().top >= panel.getBoundingClientRect().top &&
    element.getBoundingClientRect().bottom <= panel.getBoundingClientRect().bottom;
  await expect.poll(() => isInPanel(menu() as Element)).toBe(true);
  // Scrolls towards the styles at the end of the menu; the click below then proves that the item
  // is not only in view but can be pressed.
  await userEvent.wheel(menu() as Element, { delta: { y: 200 } });
  await expect.poll(() => isInPanel(item('Hue bar'))).toBe(true);
  await userEvent.click(item('Hue bar'));
  expect(onWheelStyleChange).toHaveBeenCalledExactlyOnceWith('bar');
});
