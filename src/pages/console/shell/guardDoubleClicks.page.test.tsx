import { useState } from 'react';
import { expect, it, onTestFinished } from 'vitest';
import { page } from 'vitest/browser';
import { render } from '../../testing/render';
import { guardDoubleClicks } from './guardDoubleClicks';

/** Rows go when they are clicked, and the next one takes their place. */
function Buttons({ hear }: { hear: (name: string) => void }) {
  const [rows, setRows] = useState(['row 1', 'row 2', 'row 3']);
  const [isOn, setOn] = useState(false);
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
      <button type="button" aria-pressed={isOn} onClick={() => setOn(!isOn)}>
        Switch
      </button>
      <button type="button" onClick={() => hear('Undo')}>
        Undo
      </button>
    </div>
  );
}

it('lets a double-click do what one click does, but buttons that stay be pressed fast', async () => {
  onTestFinished(guardDoubleClicks());
  const heard: string[] = [];
  const view = render(<Buttons hear={name => heard.push(name)} />);
  await page.getByText('row 1').dblClick();
  await expect.poll(() => view.textContent).toBe('row 2row 3SwitchUndo');
  await page.getByRole('button', { name: 'Switch' }).dblClick();
  expect(view.querySelector('[aria-pressed]')?.ariaPressed).toBe('true');
  await page.getByRole('button', { name: 'Undo' }).dblClick();
  expect(heard).toEqual(['Undo', 'Undo']);
  await page.getByText('row 2').click();
  await expect.poll(() => view.textContent).toBe('row 3SwitchUndo');
});
