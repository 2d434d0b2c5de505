/*
 * Runs guardDoubleClicks in a real browser on buttons that vanish, toggle or move when they are
 * pressed. The first test presses twice in a row and checks what the second press may still do.
 * The second one moves rows below the hand, announces that through keepAim, and checks which
 * presses reach a handler. Both hold the clocks still, so that a slow machine cannot turn a quick
 * press into a slow one.
 */
import { signal } from '@preact/signals-react';
import { useState } from 'react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '../../kit/menu/DropdownMenu';
import { keepAim } from '../../kit/steadyAim';
import { render } from '../../testing/render';
import { guardDoubleClicks } from './guardDoubleClicks';

/** Rows go when they are clicked, and the next one takes their place. */
function Buttons({ hear }: { hear: (name: string) => void }) {
  const [rows, setRows] = useState(['row 1', 'row 2', 'row 3']);
  const [isOn, setOn] = useState(false);
  // Undo is exempt from the guard through data-step, while the switch is not. The menus come in
  // both kinds, modal and not.
  return (
    <div>
      {rows.map(row => (
        <button
          key={row}
          type="button"
          className="block"
          onClick={() => setRows(rows.filter(other => other !== row))}
        >
          {row}
        </button>
      ))}
      <button type="button" role="switch" aria-checked={isOn} onClick={() => setOn(!isOn)}>
        Switch
      </button>
      <button type="button" data-step onClick={() => hear('Undo')}>
        Undo
      </button>
      {[true, false].map(modal => (
        <DropdownMenu key={String(modal)} modal={modal}>
          <DropdownMenuTrigger>{modal ? 'Menu' : 'Side menu'}</DropdownMenuTrigger>
          <DropdownMenuContent>
            <DropdownMenuItem>Entry</DropdownMenuItem>
          </DropdownMenuContent>
        </DropdownMenu>
      ))}
    </div>
  );
}

it('lets a double-click do what one click does, but buttons made for it be pressed fast', async () => {
  // What the guard returns takes its listeners away again, so that the next test starts without
  // them.
  onTestFinished(guardDoubleClicks());
  // However busy the machine is, the hand is quick.
  const time = vi.spyOn(Event.prototype, 'timeStamp', 'get').mockReturnValue(1);
  onTestFinished(() => time.mockRestore());
  const heard: string[] = [];
  const view = render(<Buttons hear={name => heard.push(name)} />);
  // By the second click row 2 may stand where row 1 was. Only row 1 may go.
  await page.getByText('row 1').dblClick();
  await expect.poll(() => view.textContent).toBe('row 2row 3SwitchUndoMenuSide menu');
  await page.getByRole('switch').dblClick();
  // Two clicks that both counted would have brought it back to false.
  expect(view.querySelector('[role=switch]')?.ariaChecked).toBe('true');
  // Browsers count two clicks of a pen that trembles as one each.
  for (const x of [2, 8]) await page.getByRole('switch').click({ position: { x, y: 5 } });
  // The clicks were 6 px apart with no time between them, within the limits of 8 px and 500 ms. So
  // only the first one counts, and the switch goes from true to false and stays there.
  expect(view.querySelector('[role=switch]')?.ariaChecked).toBe('false');
  await page.getByRole('button', { name: 'Undo' }).dblClick();
  expect(heard).toEqual(['Undo', 'Undo']);
  await page.getByText('row 2').click();
  await expect.poll(() => view.textContent).toBe('row 3SwitchUndoMenuSide menu');
  for (const name of ['Menu', 'Side menu']) {
    // Without exact, "Menu" would match "Side menu" as well. The menu opens with the press itself,
    // so a second press that came through would close it again, and the entry would not stay
    // visible.
    await page.getByRole('button', { name, exact: true }).dblClick();
    await expect.element(page.getByText('Entry')).toBeVisible();
    await userEvent.keyboard('{Escape}');
    await expect.poll(() => document.querySelector('[role=menu]')).toBe(null);
  }
});

/**
 * Outside the component, so that the test can move rows without pressing anything.
 */
const movedRows = signal<string[]>([]);

/**
 * The steady button stands above the rows and keeps its place whatever they do. All rows are
 * equally high, so one that moves lands exactly where another was. The attribute is undefined and
 * not false, since React would write false out as text.
 */
function MovedRows({ hear }: { hear: (name: string) => void }) {
  return (
    <div>
      <button type="button" className="block" onClick={() => hear('steady')}>
        steady
      </button>
      <aside>
        {movedRows.value.map(name => (
          <button
            key={name}
            type="button"
            className="block h-10"
            data-harmless={name.startsWith('key') || undefined}
            onClick={() => hear(name)}
          >
            {name}
          </button>
        ))}
      </aside>
    </div>
  );
}

it('lets a hand that is on its way press only what it has set out for', async () => {
  onTestFinished(guardDoubleClicks());
  // However busy the machine is, the hand is quick.
  vi.spyOn(performance, 'now').mockReturnValue(1000);
  // Events and performance.now tell the same time, so that a move and the press after it seem to
  // happen at once.
  vi.spyOn(Event.prototype, 'timeStamp', 'get').mockReturnValue(1000);
  onTestFinished(() => void vi.restoreAllMocks());
  const heard: string[] = [];
  movedRows.value = ['old 1', 'old 2', 'old 3'];
  const view = render(<MovedRows hear={name => heard.push(name)} />);
  // Gives what was heard since the last call and empties the list; an empty string means that the
  // press was swallowed.
  const press = async (name: string) => {
    await page.getByRole('button', { name }).click();
    return heard.splice(0).join();
  };
  // Aim is kept before the rows change, while the old ones still stand. The poll then waits for
  // the new order to be drawn, or a press could come too early.
  const show = (names: string[], area?: Element | null) => {
    keepAim(area);
    movedRows.value = names;
    return expect.poll(() => view.querySelector('aside')?.textContent).toBe(names.join(''));
  };
  await show(['old 2', 'old 1', 'new', 'old 3']);
  // The order matters: "new" has just come and "old 1" went from first to second, so both are
  // swallowed. "steady" has not moved, and its press, which counts, has to come last.
  expect([await press('new'), await press('old 1'), await press('steady')]).toEqual([
    '',
    '',
    'steady',
  ]);
  // With a press that counts, it has seen what has moved.
  expect(await press('old 1')).toBe('old 1');
  // "new" moves from third to second. "old 3" moves as well, from fourth to first, but is pressed
  // only after "key" has counted.
  await show(['old 3', 'new', 'key', 'old 1']);
  // What changes no work counts at once.
  expect([await press('new'), await press('key'), await press('old 3')]).toEqual([
    '',
    'key',
    'old 3',
  ]);
  // Who scrolls has moved things by hand, also with a finger.
  await show(['old 1', 'old 3', 'old 2']);
  await userEvent.wheel(view, { delta: { y: 10 } });
  expect(await press('old 3')).toBe('old 3');
  await show(['old 3', 'old 1', 'old 2']);
  // Browsers send this when they take over a touch, for example to scroll.
  dispatchEvent(new PointerEvent('pointercancel'));
  expect(await press('old 3')).toBe('old 3');
  await show(['old 1', 'old 3', 'old 2'], view.querySelector('aside'));
  expect(await press('old 2')).toBe('old 2');
  // The second press of a double-click has seen nothing of what the first one has moved.
  let shown: Promise<void> | undefined;
  // Runs within the first click of the double-click, so the rows move between its two presses. The
  // promise is kept to be awaited afterwards.
  const showOthers = () => {
    shown = show(['old 3', 'old 2', 'old 1']);
  };
  view.querySelector('button')?.addEventListener('click', showOthers, { once: true });
  await page.getByRole('button', { name: 'steady' }).dblClick();
  await shown;
  expect(heard.splice(0)).toEqual(['steady']);
  // "old 1" went from first to third. The guard does not ask isAimed about a repeated press, so
  // the second one on "steady" has not settled this move.
  expect(await press('old 1')).toBe('');
  await show(['old 2', 'old 1', 'old 3']);
  expect(await press('old 2')).toBe('');
  // From here the clocks run again, and with them the time since the move; the poll presses until
  // one press is heard.
  vi.restoreAllMocks();
  // Longer than between the presses of a double-click.
  await expect.poll(() => press('old 2'), { interval: 600 }).toBe('old 2');
});
