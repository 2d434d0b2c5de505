/*
 * Leaves the confirm dialog in four ways in a real browser and checks which callbacks ran. Each
 * round writes a new question into the shared signal and waits for the dialog. After leaving, it
 * waits until the dialog is out of the page, so that the next round can't find the old one.
 */
import '../../kit/kit.css';
import { expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';
import { CommonConfirmModalProvider, showingConfirmModalInfo } from './ConfirmModal';

it('tells what was answered; whoever closes it has answered nothing', async () => {
  const answer = vi.fn();
  render(
    <CommonConfirmModalProvider>
      <p>The page</p>
    </CommonConfirmModalProvider>,
  );
  for (const leave of [
    () => page.getByRole('button', { name: 'OK' }).click(),
    () => userEvent.keyboard('{Escape}'),
    () => page.getByRole('button', { name: 'No, thanks' }).click(),
    () => page.getByRole('button', { name: 'Cancel' }).click(),
  ]) {
    showingConfirmModalInfo.value = {
      isOpen: true,
      title: 'Delete the preset?',
      content: close => (
        <button type="button" onClick={close}>
          No, thanks
        </button>
      ),
      onConfirm: () => answer('yes'),
      onCancel: () => answer('no'),
    };
    await expect.element(page.getByRole('dialog', { name: 'Delete the preset?' })).toBeVisible();
    await leave();
    await expect.poll(() => document.querySelector('[role="dialog"]')).toBe(null);
  }
  // Four rounds give two calls: OK answers 'yes' and Cancel 'no', while Escape and the content's
  // own button answer nothing.
  expect(answer.mock.calls).toEqual([['yes'], ['no']]);
});
