/*
 * Runs the edit of a slider's numeric field from begin to finish. The signal holds the draft to
 * show, while a ref holds the input and the way to stop listening; that the ref is set is what
 * marks an edit as running. Keys of all sources end in changeDraft or step, which put the new
 * draft into the signal and pass the colour on to onCommitColor. Every way of ending goes through
 * finish, which undoes what begin has set up.
 */
import { type Signal, useSignal } from '@preact/signals-react';
import { type RefObject, useEffectEvent, useLayoutEffect, useRef } from 'react';
import type { ColorInfo } from '../../../../common/color/colorInfo';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickNumericKey } from '../../../../common/picker/windowRecords';
import { applyNumberKeyboardKeyToDraft } from '../../../kit/numberKeyboard/applyNumberKeyboardKeyToDraft';
import { useNumberKeyboard } from '../../../kit/numberKeyboard/NumberKeyboardProvider';
import { isNumberKeyboardCloseKey } from '../../../kit/numberKeyboard/numberKeyboardKeys';
import { shouldDismissColorPickerNumberKeyboard } from '../../pointer/pickerElements';
import { getFloatingBackground } from '../../state/looks/floatingSurfaces';
import { pickerWindow } from '../../sync/pickerWindow';
import {
  type ColorValueInputEvent,
  type ColorValueInputState,
  reduceColorValueInputState,
} from './colorValueInputState';
import { getStepDirection, mapNumericEditKeyToNumberKeyboardKey } from './numericEditKeys';
import type { SliderChannel } from './sliderChannel';
import {
  formatColorValueDraft,
  normalizeColorValueDraft,
  parseColorValueDraft,
} from './sliderValueText';

export interface ColorValueEdit {
  state: Signal<ColorValueInputState>;
  /**
   * Does nothing while an edit runs, while the field is disabled or before its input is there.
   */
  begin: () => void;
  /** Takes the text of the field as the user left it. */
  typeDraft: (text: string) => void;
}

/**
 * Typing a channel's value. Keys come from the number keyboard, from the main process, which catches
 * them as the window has no focus, and from the field itself. Each accepted one changes the colour.
 */
export function useColorValueEdit({
  inputRef,
  slider,
  theme,
  disabled,
  onBegin,
  onFinish,
  onCommitColor,
}: {
  inputRef: RefObject<HTMLInputElement | null>;
  slider: SliderChannel;
  theme: ColorPickTheme;
  disabled: boolean;
  onBegin: () => void;
  onFinish: () => void;
  onCommitColor: (color: ColorInfo) => void;
}): ColorValueEdit {
  const state = useSignal<ColorValueInputState>({ status: 'display' });
  const running = useRef<{ input: HTMLInputElement; stopListening: () => void }>(undefined);
  const keyboard = useNumberKeyboard();
  const { channel } = slider;

  const send = (event: ColorValueInputEvent) => {
    state.value = reduceColorValueInputState(state.peek(), event);
  };
  const getDraft = () => {
    // Outside an edit the draft reads as the empty text.
    const edit = state.peek();
    return edit.status === 'editing' ? edit.draft : '';
  };

  function begin(): void {
    const input = inputRef.current;
    if (!input || disabled || running.current) return;
    const draft = formatColorValueDraft(slider.value.peek(), channel);
    // Set before the focus below, so that a begin called from a focus handler returns at the check
    // above.
    running.current = { input, stopListening: listenForKeys() };
    send({ type: 'begin', draft });
    onBegin();
    // Both ways in which the keyboard can end lead to finish, and its keys take the same path as
    // those of the main process. The minus key is off for a channel that has no values below zero.
    keyboard.showNumberKeyboard({
      anchor: input,
      theme,
      background: getFloatingBackground('numberKeyboard', theme),
      disabledKeys: channel.min < 0 ? [] : ['-'],
      shouldDismissOnPointerDown: shouldDismissColorPickerNumberKeyboard,
      onKeyPress: pressKey,
      onDismiss: finish,
      onClose: finish,
    });
    // Only now: the keyboard has ended the edit of another field, which turned this off.
    pickerWindow().setNumericEditing(true);
    input.focus();
    // The press that began the edit puts the caret where it was.
    requestAnimationFrame(() => {
      // By this frame the edit may be over or a key typed. Selecting then would let the next key
      // replace what was typed.
      if (running.current && getDraft() === draft) input.select();
    });
  }

  function finish(): void {
    const edit = running.current;
    if (!edit) return;
    // Cleared before the rest: hiding the keyboard or the blur may call finish again, which then
    // returns at once, so onFinish runs once for each edit.
    running.current = undefined;
    edit.stopListening();
    send({ type: 'finish' });
    keyboard.hideNumberKeyboard(edit.input);
    pickerWindow().setNumericEditing(false);
    // Also that of a field which has lost the focus already.
    getSelection()?.empty();
    edit.input.blur();
    onFinish();
  }

  function listenForKeys(): () => void {
    const stopNumericKeys = pickerWindow().onNumericKey(pressNumericKey);
    const onKeyDown = (event: KeyboardEvent) => {
      // While an input method composes text, its keys do not step the value.
      const direction = event.isComposing ? null : getStepDirection(event.key);
      if (!direction) return;
      event.preventDefault();
      step(direction);
    };
    window.addEventListener('keydown', onKeyDown);
    return () => {
      stopNumericKeys();
      window.removeEventListener('keydown', onKeyDown);
    };
  }

  function pressNumericKey(key: ColorPickNumericKey): void {
    // A key that steps is never typed, and one that neither steps nor maps to the keyboard is
    // dropped.
    const direction = getStepDirection(key.action);
    const keyboardKey = mapNumericEditKeyToNumberKeyboardKey(key);
    if (direction) step(direction);
    else if (keyboardKey) pressKey(keyboardKey);
  }

  function pressKey(key: string): void {
    const input = running.current?.input;
    if (!input) return;
    if (isNumberKeyboardCloseKey(key)) {
      finish();
      return;
    }
    const draft = getDraft();
    const { selectionStart, selectionEnd } = input;
    // An input that reports no selection takes the key at the end of the draft.
    const selection = { start: selectionStart ?? draft.length, end: selectionEnd ?? draft.length };
    const typed = applyNumberKeyboardKeyToDraft(draft, selection, key);
    if (typed) changeDraft(typed.draft, typed.selection.start);
  }

  function typeDraft(text: string): void {
    const { input } = running.current ?? {};
    if (!input) return;
    const draft = getDraft();
    const caret = input.selectionStart ?? text.length;
    if (changeDraft(text, caret)) return;
    // Refused: the field shows again what it held, with the caret where it was.
    input.value = draft;
    // The caret goes back by as many characters as the refused text is longer. With the draft
    // "12", an "x" typed at the end gives length 3 and caret 3, so the caret returns to 2. A text
    // that is not longer leaves it in place.
    const previousCaret = Math.max(0, caret - Math.max(0, text.length - draft.length));
    input.setSelectionRange(previousCaret, previousCaret);
  }

  // Tells whether the text was accepted. An accepted draft may still have no value: it is shown,
  // but the colour stays as it is.
  function changeDraft(text: string, caret: number): boolean {
    const accepted = normalizeColorValueDraft(text, channel);
    if (!accepted) return false;
    const { draft, value } = accepted;
    send({ type: 'change', draft });
    // If normalizing has altered the text, the caret's old place no longer fits, so it goes to the
    // end.
    const place = draft === text ? caret : draft.length;
    running.current?.input.setSelectionRange(place, place);
    if (value !== null) commit(value);
    return true;
  }

  function step(direction: 1 | -1): void {
    // Steps from what the field shows, or from the slider's value if the draft is no number yet.
    const from = parseColorValueDraft(getDraft(), channel) ?? slider.value.peek();
    const next = slider.stepFrom(from, direction);
    if (next === undefined) return;
    send({ type: 'change', draft: formatColorValueDraft(next, channel) });
    commit(next);
    // Selected as a whole, so that a digit typed after stepping starts a new value.
    running.current?.input.select();
  }

  function commit(value: number): void {
    // A value that gives no colour is not reported.
    const color = slider.withTypedValue(value);
    if (color) onCommitColor(color);
  }

  // A field that goes, or shows another channel, must not leave the keyboard behind.
  const finishLatest = useEffectEvent(finish);
  // biome-ignore lint/correctness/useExhaustiveDependencies: these end an edit
  useLayoutEffect(() => () => finishLatest(), [channel, disabled]);

  return { state, begin, typeDraft };
}
