/*
 * Sends synthetic key presses through a text field to the listeners on the window, and checks
 * which ones are cancelled and which are passed on as shortcuts.
 */
import { expect, it, vi } from 'vitest';
import { dropBrowserHabits } from './dropBrowserHabits';

it('keeps shortcuts from Chromium, also those that a page stops, and leaves text fields theirs', () => {
  const send = vi.fn();
  dropBrowserHabits({ send } as never);
  const field = document.body.appendChild(document.createElement('input'));
  const pressed = vi.fn((event: Event) => event.stopPropagation());
  field.addEventListener('keydown', pressed);
  const isLeftToChromium = (text: string) => {
    const [key, ...held] = text.split('+').reverse();
    // dispatchEvent answers false once a listener has called preventDefault.
    return field.dispatchEvent(
      new KeyboardEvent('keydown', {
        key,
        ctrlKey: held.includes('Ctrl'),
        shiftKey: held.includes('Shift'),
        altKey: held.includes('Alt'),
        bubbles: true,
        cancelable: true,
      }),
    );
  };
  const ofChromium =
    'Ctrl+Shift+I Ctrl+Shift+C Ctrl+w Ctrl+r Ctrl+p Ctrl+= Ctrl+- F5 F11 F12 Alt+ArrowLeft Shift+Escape';
  const ofTexts =
    'Ctrl+a Ctrl+c Ctrl+v Ctrl+x Ctrl+z Ctrl+Shift+Z Ctrl+ArrowLeft Shift+Home Backspace Escape F';
  expect(ofChromium.split(' ').filter(isLeftToChromium)).toEqual([]);
  expect(ofTexts.split(' ').filter(isLeftToChromium)).toEqual(ofTexts.split(' '));
  // 12 presses of the first list and 11 of the second: cancelling does not hide them from the
  // page.
  expect(pressed).toHaveBeenCalledTimes(23);
  expect(send).not.toHaveBeenCalled();

  // Nothing stops the press at the field any more, so it bubbles up to the listener that sends
  // shortcuts.
  field.removeEventListener('keydown', pressed);
  isLeftToChromium('Ctrl+Shift+I');
  expect(send.mock.calls).toEqual([['desktop:shortcut', ['Shift+I']]]);
  field.remove();
});
