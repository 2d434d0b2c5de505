/*
 * Shows a channel's value in an input whose text is written by a signal effect instead of by
 * React, so a changing colour needs no render here. The edit decides what is shown: its draft
 * while it is open, otherwise the formatted value. A press or the focus opens the edit, and
 * whatever the browser types is handed to it as a draft.
 */
import { effect } from '@preact/signals-react';
import { type RefObject, useLayoutEffect } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { preventTouchTextSelectionMenu } from '../textInput/preventTouchTextSelectionMenu';
import type { SliderChannel } from './sliderChannel';
import { formatColorValue } from './sliderValueText';
import type { ColorValueEdit } from './useColorValueEdit';

const looks: Record<ColorPickTheme, string> = {
  dark: 'hover:border-white/25 hover:text-white focus-within:border-white/40 focus-within:text-white',
  light:
    'hover:border-black/20 hover:text-black focus-within:border-black/35 focus-within:text-black',
};

/** The number beside a slider. It follows the colour by itself, like the thumb. */
export function ColorValueField({
  inputRef,
  slider,
  edit,
  title,
  theme,
  disabled,
}: {
  /**
   * The row owns this ref and gives it to the edit as well, so both work on the same element.
   */
  inputRef: RefObject<HTMLInputElement | null>;
  slider: SliderChannel;
  edit: ColorValueEdit;
  /** Name of the colour mode. */
  title: string;
  theme: ColorPickTheme;
  /**
   * Takes the field out of the tab order and the pointer's reach; its text still follows the
   * colour.
   */
  disabled: boolean;
}) {
  const { channel, value } = slider;
  const { label, min, max, unit, precision } = channel;
  // The unit and readOnly change only by a render, unlike the text.
  const isEditing = edit.state.value.status === 'editing';

  // The inner effect returns its disposer, which becomes the cleanup of the layout effect. It
  // depends on the colour only while no edit is open, since value.value isn't read on the other
  // branch; a draft is therefore not overwritten when the colour changes.
  useLayoutEffect(
    () =>
      effect(() => {
        const input = inputRef.current;
        const state = edit.state.value;
        const text =
          state.status === 'editing' ? state.draft : formatColorValue(value.value, channel, false);
        // Writing the same text would move the caret.
        if (input && input.value !== text) input.value = text;
      }),
    [inputRef, edit.state, value, channel],
  );

  return (
    <div
      data-no-component-drag={disabled ? undefined : ''}
      className={cn(
        // The margin is that of border and padding: the numbers end on the line of all else.
        '-mr-[5px] flex h-5 w-11 shrink-0 cursor-text items-center rounded border border-transparent px-1 transition-colors duration-100',
        looks[theme],
        disabled && 'pointer-events-none',
      )}
      onPointerDown={event => {
        // Only the primary button, which touch and pen contact report as 0 too.
        if (event.button !== 0) return;
        preventTouchTextSelectionMenu(event);
        // A press on the unit or the padding misses the input, so the edit is opened from here. A
        // press on the input can open it a second time through onFocus.
        edit.begin();
      }}
    >
      <input
        ref={inputRef}
        data-color-value-input=""
        type="text"
        inputMode={precision === 2 || min < 0 ? 'decimal' : 'numeric'}
        autoComplete="off"
        spellCheck={false}
        readOnly={!isEditing}
        tabIndex={disabled ? -1 : 0}
        aria-label={t('ColorPick.colorValueLabel', { title, channel: label })}
        aria-description={t('ColorPick.colorValueRange', { min, max, unit })}
        className="w-full min-w-0 flex-1 bg-transparent text-right tabular-nums outline-none select-text"
        onFocus={edit.begin}
        onInput={event => edit.typeDraft(event.currentTarget.value)}
      />
      {unit && !isEditing && <span aria-hidden={true}>{unit}</span>}
    </div>
  );
}
