import '../kit.css';
import { createRoot } from 'react-dom/client';
import { afterEach, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuRadioGroup,
  DropdownMenuRadioItem,
  DropdownMenuTrigger,
} from './DropdownMenu';

afterEach(() => document.body.replaceChildren());

it('opens 4 px below its trigger, lets the classes of the page win, and answers a choice', async () => {
  const choose = vi.fn();
  createRoot(document.body.appendChild(document.createElement('div'))).render(
    <DropdownMenu modal={false}>
      <DropdownMenuTrigger>Open</DropdownMenuTrigger>
      <DropdownMenuContent>
        <DropdownMenuItem className="h-12 px-0">Tall</DropdownMenuItem>
        <DropdownMenuItem inset>Inset</DropdownMenuItem>
        <DropdownMenuRadioGroup value="a" onValueChange={choose}>
          <DropdownMenuRadioItem value="a">A</DropdownMenuRadioItem>
          <DropdownMenuRadioItem value="b">B</DropdownMenuRadioItem>
        </DropdownMenuRadioGroup>
      </DropdownMenuContent>
    </DropdownMenu>,
  );
  const slots = (name: string) => [
    ...document.querySelectorAll<HTMLElement>(`[data-slot="dropdown-menu-${name}"]`),
  ];
  await expect.poll(() => slots('trigger')).toHaveLength(1);
  const [trigger] = slots('trigger') as [HTMLElement];
  await userEvent.click(trigger);
  const below = () =>
    (slots('content')[0]?.getBoundingClientRect().top ?? 0) -
    trigger.getBoundingClientRect().bottom;
  await expect.poll(() => Math.round(below())).toBe(4);
  expect(
    slots('item').map(item => {
      const { height, paddingLeft } = getComputedStyle(item);
      return [item.dataset.variant, height, paddingLeft];
    }),
  ).toEqual([
    ['default', '48px', '0px'],
    ['default', '32px', '32px'],
  ]);
  expect(slots('radio-item').map(item => item.querySelectorAll('svg').length)).toEqual([1, 0]);

  await userEvent.click(slots('radio-item')[1] as HTMLElement);
  expect(choose).toHaveBeenCalledWith('b');
  await expect.poll(() => slots('content')).toEqual([]);
});
