/*
 * Runs keepFocus in a real browser and checks where the focus is once the element that had it has
 * been removed, disabled or replaced. Rows covers lists and a menu, Naming a field inside a row
 * that can have the focus itself. Keys are sent as real input, since the result depends on whether
 * the user works by keyboard.
 */
import { useState } from 'react';
import { createPortal } from 'react-dom';
import { expect, it, onTestFinished } from 'vitest';
import { page, userEvent } from 'vitest/browser';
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
  // The menu's button hangs directly in the body, so it has no place of its own, and keepFocus
  // must go by what was visited before it.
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
  // Each step builds on the one before. Without row 2, row 3 stands at its index. A disabled Undo
  // passes the focus to Redo beside it. The menu takes row 1 with it, so the place of "Menu 1"
  // leads to row 3. After the last row the paragraph stands there, where only Redo can be reached.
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

function Naming() {
  const [isNaming, setNaming] = useState(false);
  // The inner button has tabIndex -1 and is passed over, so the focus can only go to the row
  // around it.
  return (
    <div>
      <button type="button">Other</button>
      {/* biome-ignore lint/a11y/useSemanticElements: it holds a field */}
      <div role="button" tabIndex={0}>
        {isNaming ? (
          <input onKeyDown={({ key }) => key === 'Enter' && setNaming(false)} />
        ) : (
          <button type="button" tabIndex={-1} onClick={() => setNaming(true)}>
            Name
          </button>
        )}
      </div>
      <button type="button">Next</button>
    </div>
  );
}

it.each([
  ['nowhere when it was opened by mouse', '{Enter}', 'BODY'],
  ['nowhere while Enter is still held', '{Enter>3/}', 'BODY'],
  ['at its row when the keyboard has led through it', '{Tab}{Shift>}{Tab}{/Shift}{Enter}', 'DIV'],
])('leaves the focus after a name %s', async (_, keys, expected) => {
  onTestFinished(keepFocus());
  render(<Naming />);
  await page.getByText('Other').click();
  await page.getByText('Name').click();
  await userEvent.click(page.getByRole('textbox'));
  await userEvent.keyboard(`a${keys}`);
  await expect.poll(() => document.querySelector('input')).toBe(null);
  // The body has the focus as soon as the field is gone, so a poll would pass before the timer of
  // keepFocus has run.
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(document.activeElement?.tagName).toBe(expected);
});

it('lets a held key press only what it went down on', async () => {
  onTestFinished(keepFocus());
  render(<Rows />);
  await expect.poll(() => document.querySelector('button')).not.toBe(null);
  document.querySelector('button')?.focus();
  await userEvent.keyboard('{Enter>40/}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Remove 2');
  // Two rows with two buttons each, and Undo and Redo: the held key has removed one row only.
  expect(document.querySelectorAll('button')).toHaveLength(6);
});
