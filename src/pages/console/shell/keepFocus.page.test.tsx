import { useState } from 'react';
import { createPortal } from 'react-dom';
import { expect, it, onTestFinished } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../testing/render';
import { keepFocus } from './keepFocus';

function Rows() {
  const [rows, setRows] = useState(['1', '2', '3']);
  const [changes, setChanges] = useState(1);
  const [menuRow, setMenuRow] = useState('');
  const remove = (row: string) => {
    setRows(rows.filter(other => other !== row));
    setMenuRow('');
  };
  return (
    <div>
      {rows.map(row => (
        <div key={row}>
          <button type="button" onClick={() => remove(row)}>{`Remove ${row}`}</button>
          <button type="button" onClick={() => setMenuRow(row)}>{`Menu ${row}`}</button>
        </div>
      ))}
      <p>
        <button type="button" disabled={changes === 0} onClick={() => setChanges(0)}>
          Undo
        </button>
        <button type="button">Redo</button>
      </p>
      {menuRow &&
        createPortal(
          <button type="button" onClick={() => remove(menuRow)}>
            Remove from the menu
          </button>,
          document.body,
        )}
    </div>
  );
}

it('moves the focus on when its button goes, for who works by keyboard', async () => {
  onTestFinished(keepFocus());
  render(<Rows />);
  const focus = (name: string) =>
    [...document.querySelectorAll('button')]
      .find(({ textContent }) => textContent === name)
      ?.focus();
  for (const [pressed, next] of [
    ['Remove 2', 'Remove 3'],
    ['Undo', 'Redo'],
    ['Menu 1', 'Menu 1'],
    ['Remove from the menu', 'Remove 3'],
    ['Remove 3', 'Redo'],
  ] as const) {
    focus(pressed);
    await userEvent.keyboard('{Enter}');
    await expect.poll(() => document.activeElement?.textContent).toBe(next);
  }
});
