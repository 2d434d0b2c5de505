/*
 * Keeps the panning state in step with the Space key, wherever the keyboard is, and shows a grab
 * cursor meanwhile. Key events of this page set the state directly; what the main process tells
 * goes through recompute, which holds it off while a text field has focus. Focus changes are also
 * reported to pickerWindow. Unmounting ends all of this and clears the state.
 */
import { effect } from '@preact/signals-react';
import { useEffect } from 'react';
import { logger } from '../../../kit/logger';
import { pickerWindow } from '../../sync/pickerWindow';
import { setSpacePanActive, spacePanActive, spacePanDragging } from './spacePanState';

const NON_TEXT_INPUTS = ['button', 'checkbox', 'color', 'file', 'image', 'radio', 'range', 'reset'];

function isTextEntry(target: EventTarget | null): boolean {
  if (!(target instanceof HTMLElement)) return false;
  if (target instanceof HTMLInputElement) return !NON_TEXT_INPUTS.includes(target.type);
  return target instanceof HTMLTextAreaElement || target.isContentEditable;
}

/** The window seldom has the keyboard; the main process tells of Space then. */
export function useSpacePan(): void {
  useEffect(() => {
    const stops = [followSpaceKey(), effect(showPanCursor)];
    return () => {
      for (const stop of stops) stop();
      setSpacePanActive(false);
      // The cursor effect has stopped by now, so clearing the state alone would leave the grab
      // hand on the body.
      document.body.style.cursor = '';
    };
  }, []);
}

function showPanCursor(): void {
  const cursor = spacePanDragging.value ? 'grabbing' : 'grab';
  document.body.style.cursor = spacePanActive.value ? cursor : '';
}

function followSpaceKey(): () => void {
  let isHeldOutside = false;
  let isTyping = false;
  const recompute = () => setSpacePanActive(isHeldOutside && !isTyping);
  const takeOutsideState = (held: boolean) => {
    isHeldOutside = held;
    recompute();
  };
  const takeFocus = (typing: boolean) => {
    isTyping = typing;
    pickerWindow().reportInputFocus(typing);
    recompute();
  };

  // One signal ends the five listeners and also keeps a late getSpacePanState answer from changing
  // anything.
  const listeners = new AbortController();
  const { signal } = listeners;
  addEventListener(
    'keydown',
    event => {
      if (event.code !== 'Space' || event.repeat || event.isComposing) return;
      if (isTextEntry(event.target)) return;
      event.preventDefault();
      setSpacePanActive(true);
    },
    { signal },
  );
  addEventListener('keyup', ({ code }) => code === 'Space' && setSpacePanActive(false), { signal });
  addEventListener('focusin', ({ target }) => takeFocus(isTextEntry(target)), { signal });
  // Between two text fields this reports false first, and focusin then reports true.
  addEventListener('focusout', ({ target }) => isTextEntry(target) && takeFocus(false), { signal });
  // The key may be released where nobody tells this page.
  addEventListener('blur', () => takeOutsideState(false), { signal });

  // Subscribed before the state is asked for, so a change in between is not missed.
  const stopNotices = pickerWindow().onSpacePanChange(takeOutsideState);
  pickerWindow()
    .getSpacePanState()
    .then(held => !signal.aborted && takeOutsideState(held))
    .catch(error => logger.warn('[color-pick] state of the Space key unknown:', error));
  return () => {
    listeners.abort();
    stopNotices();
  };
}
