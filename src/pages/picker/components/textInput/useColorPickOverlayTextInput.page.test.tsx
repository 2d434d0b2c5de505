/*
 * Runs the text input hook on a real field and watches both of its outlets: the messages that the
 * window sends, and the draft with its submit callback. The signals and the mock are shared by the
 * tests, so `startEdit` sets the key anew and `beforeEach` clears the calls and messages. Time is
 * faked, which lets a test stand on either side of the 150 ms grace.
 */
import { type Signal, signal } from '@preact/signals-react';
import { useRef } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { testTransport } from '../../../../bridge/testTransport';
import { render } from '../../../testing/render';
import { useColorPickOverlayTextInput } from './useColorPickOverlayTextInput';

const activeKey = signal(-1);
const draft = signal('');
const onSubmit = vi.fn();

function RenameField({ editedKey }: { editedKey: Signal<number> }) {
  const inputRef = useRef<HTMLInputElement>(null);
  useColorPickOverlayTextInput({ activeKey: editedKey.value, inputRef, draft, onSubmit });
  return <input ref={inputRef} defaultValue="Skin" />;
}

const press = (target: Element) =>
  target.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
const focusableSent = () => testTransport.sentOn('ColorPickWindowSetFocusable').flat();

// Vitest runs the returned function after each test, which brings the real timers back.
beforeEach(() => {
  vi.useFakeTimers();
  onSubmit.mockClear();
  testTransport.forgetSent();
  return () => vi.useRealTimers();
});

/**
 * Hands back the field while the grace still runs; a test that needs a blur to count must advance
 * the clock by 150 ms itself.
 */
function startEdit(): HTMLInputElement {
  activeKey.value = 0;
  const field = render(<RenameField editedKey={activeKey} />) as HTMLInputElement;
  vi.advanceTimersByTime(0);
  return field;
}

test('the window takes the focus as long as the field is edited', async () => {
  const field = startEdit();
  await expect.poll(() => document.activeElement).toBe(field);
  expect(field.selectionEnd).toBe(4);
  expect(focusableSent()).toEqual([true]);

  activeKey.value = 1;
  // Another key ends the first edit before it starts the next, hence false and then true. A key
  // below 0 ends it without a new start.
  await expect.poll(focusableSent).toEqual([true, false, true]);
  activeKey.value = -1;
  await expect.poll(focusableSent).toEqual([true, false, true, false]);
  expect(testTransport.sentOn('ColorPickWindowReportInputFocus').at(-1)).toEqual([false]);
});

test('a press elsewhere submits what the field holds, one inside it does not', () => {
  const field = startEdit();
  field.value = 'Stone';
  press(field);
  expect(onSubmit).not.toHaveBeenCalled();
  // The grace holds back blurs but not presses, so this submits at once.
  press(document.body);
  expect([draft.value, onSubmit.mock.calls.length]).toEqual(['Stone', 1]);
});

test('a lost focus submits, but not while the window is still getting its own', () => {
  const field = startEdit();
  field.blur();
  expect(onSubmit).not.toHaveBeenCalled();
  field.focus();
  vi.advanceTimersByTime(150);
  // A dispatched event leaves `activeElement` as it is, just as when the whole window loses the
  // focus, so it must not submit.
  field.dispatchEvent(new FocusEvent('blur'));
  expect(onSubmit).not.toHaveBeenCalled();
  field.blur();
  expect(onSubmit).toHaveBeenCalledOnce();
});

test('nothing submits a word that is still being composed', () => {
  const field = startEdit();
  // Past the grace, it is the composition alone that holds the blur back.
  vi.advanceTimersByTime(150);
  field.dispatchEvent(new CompositionEvent('compositionstart'));
  press(document.body);
  field.blur();
  expect(onSubmit).not.toHaveBeenCalled();
  field.value = '石';
  field.dispatchEvent(new CompositionEvent('compositionend'));
  // The end of a composition updates the draft but does not make up for the submit that was held
  // back.
  expect([draft.value, onSubmit.mock.calls.length]).toEqual(['石', 0]);
});
