/*
 * Tests the menu parts together: the ways to close, items that run once per press, typing into a
 * field, and arrow keys. Most tests share one menu whose open state is a signal outside the
 * component, so they can open it before rendering and see whether a close handler has reset it.
 */
import { signal } from '@preact/signals-react';
import { afterEach, describe, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { testTransport } from '../../../../bridge/testTransport';
import { render } from '../../../testing/render';
import {
  dismissPickerMenus,
  usePickerMenuGlobalOutsideClose,
  usePickerMenuScrollClose,
} from './closeMenus';
import { PickerMenuAnchor, PickerMenuContent, PickerMenuRoot } from './PickerMenu';
import { getPickerMenuItemPointerHandlers } from './penSafeItem';

const isOpen = signal(false);
const close = () => {
  isOpen.value = false;
};
const action = vi.fn();
// The mock is shared, so calls left over from one test would spoil the counts of the next.
afterEach(() => action.mockClear());

/**
 * The section stands for the panel: it matches the selector of solid areas and is only 20 px high,
 * so a press at y = 9 hits it and one at y = 300 falls on clear ground.
 */
function Menu() {
  usePickerMenuGlobalOutsideClose(isOpen.value, close);
  usePickerMenuScrollClose(isOpen.value, close);
  return (
    <PickerMenuRoot open={isOpen.value} onOpenChange={close}>
      <section className="h-5">
        <PickerMenuAnchor>Anchor</PickerMenuAnchor>
      </section>
      <PickerMenuContent>
        <button type="button" {...getPickerMenuItemPointerHandlers(action)}>
          Delete
        </button>
        <input aria-label="Name" />
      </PickerMenuContent>
    </PickerMenuRoot>
  );
}

/**
 * Searches the whole document, because the content is rendered through a portal and not inside its
 * root.
 */
const menu = () => document.querySelector('[role="menu"]');

async function openMenu(): Promise<HTMLElement> {
  isOpen.value = true;
  render(<Menu />);
  await expect.poll(menu).not.toBeNull();
  return menu()?.querySelector('button') as HTMLElement;
}

describe('a menu closes', () => {
  test.each<[string, () => void]>([
    [
      'by a press outside the window',
      () => testTransport.emit('ColorPickGlobalMouseDown', { clientX: -5, clientY: 9 }),
    ],
    [
      'by a press where the window is clear',
      () => testTransport.emit('ColorPickGlobalMouseDown', { clientX: 5, clientY: 300 }),
    ],
    ['with all menus', dismissPickerMenus],
    ['when the page scrolls', () => document.dispatchEvent(new Event('scroll'))],
    ['when the window changes its size', () => window.dispatchEvent(new Event('resize'))],
  ])('%s', async (_, act) => {
    await openMenu();
    act();
    await expect.poll(menu).toBeNull();
  });

  test('but not by a press on the picker, nor by what scrolls in itself', async () => {
    await openMenu();
    testTransport.emit('ColorPickGlobalMouseDown', { clientX: 5, clientY: 9 });
    // A scroll event doesn't bubble, but the window listens in the capture phase and so sees this
    // one. Its target lies inside the menu, which keeps the menu open.
    menu()?.querySelector('input')?.dispatchEvent(new Event('scroll'));
    expect(isOpen.value).toBe(true);
  });
});

describe('an item runs once', () => {
  const pen = (type: string, clientX: number, clientY: number) =>
    new PointerEvent(type, { bubbles: true, pointerType: 'pen', button: 0, clientX, clientY });

  test('by a pen, whose release is followed by a click', async () => {
    const item = await openMenu();
    const { left, top, right } = item.getBoundingClientRect();
    item.dispatchEvent(pen('pointerdown', left, top));
    // The right edge still counts as inside, so this release runs the action.
    item.dispatchEvent(pen('pointerup', right, top));
    // Stands for the click that a browser sends after the release. It follows without a pause,
    // before the zero timeout takes the item's mark away, and is therefore swallowed.
    item.click();
    expect(action).toHaveBeenCalledOnce();

    item.dispatchEvent(pen('pointerdown', left, top));
    // One pixel past the edge the release is a way to cancel, and the count stays at one.
    item.dispatchEvent(pen('pointerup', right + 1, top));
    expect(action).toHaveBeenCalledOnce();
  });

  test('by a mouse', async () => {
    await userEvent.click(await openMenu());
    expect(action).toHaveBeenCalledOnce();
  });
});

test('a name can be typed into a menu', async () => {
  await openMenu();
  const field = menu()?.querySelector('input') as HTMLInputElement;
  // The text has a space and a "d", the first letter of the Delete item: a menu that searches its
  // items by letter would take them from the field.
  await userEvent.type(field, 'Dusk d');
  expect(field.value).toBe('Dusk d');
});

test('arrow keys go round the items, wherever the focus was', async () => {
  render(
    <PickerMenuRoot open={true}>
      <PickerMenuAnchor>Anchor</PickerMenuAnchor>
      <PickerMenuContent onOpenAutoFocus={event => event.preventDefault()}>
        {['Replace', 'Rename', 'Delete'].map(name => (
          <button key={name} type="button" role="menuitem" disabled={name === 'Rename'}>
            {name}
          </button>
        ))}
      </PickerMenuContent>
    </PickerMenuRoot>,
  );
  await expect.poll(menu).not.toBeNull();
  const reached = [];
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowUp', 'Home', 'End']) {
    await userEvent.keyboard(`{${key}}`);
    reached.push(document.activeElement?.textContent);
  }
  // The disabled Rename is skipped, which leaves two items. The first ArrowDown goes from no item
  // (-1) to 0, the third from 1 to 2 % 2 = 0, and ArrowUp from 0 to -1, which is the last item.
  expect(reached).toEqual(['Replace', 'Delete', 'Replace', 'Delete', 'Replace', 'Delete']);
});
