import type { Signal } from '@preact/signals-react';
import { type RefObject, useEffect, useEffectEvent } from 'react';
import { pickerWindow } from '../../sync/pickerWindow';
import { preventTouchTextSelectionMenu } from './preventTouchTextSelectionMenu';

/** While the window gets the focus, the field may lose its own for a moment. */
const OPENING_GRACE_MS = 150;

/**
 * Lets the user type into a field of the picker, whose window has no focus otherwise. A press
 * elsewhere submits. Enter and Escape are up to the caller.
 */
export function useColorPickOverlayTextInput({
  activeKey,
  inputRef,
  draft,
  onSubmit,
}: {
  /** What is being edited; below 0: nothing. */
  activeKey: number;
  inputRef: RefObject<HTMLInputElement | null>;
  /** Takes the text of the field before `onSubmit` is called. */
  draft: Signal<string>;
  onSubmit: () => void;
}): void {
  const copyDraft = useEffectEvent((field: HTMLInputElement) => {
    draft.value = field.value;
  });
  const submitDraft = useEffectEvent(onSubmit);

  useEffect(() => {
    if (activeKey < 0) return;
    const field = inputRef.current;
    let isOpening = true;
    let isComposing = false;

    pickerWindow().setFocusable(true);
    pickerWindow().reportInputFocus(true);
    field?.focus();
    field?.select();
    const grace = setTimeout(() => {
      isOpening = false;
    }, OPENING_GRACE_MS);

    const listening = new AbortController();
    const { signal } = listening;
    const submit = () => {
      if (field) copyDraft(field);
      submitDraft();
    };
    document.addEventListener(
      'pointerdown',
      ({ target }) => {
        if (!isComposing && shouldCommitRenameFromPointerDown(field, target)) submit();
      },
      { capture: true, signal },
    );
    field?.addEventListener(
      'blur',
      () => {
        // A window that loses the focus takes it from no field.
        const isStillFocused = field.ownerDocument.activeElement === field;
        if (!isOpening && !isComposing && !isStillFocused) submit();
      },
      { signal },
    );
    field?.addEventListener(
      'compositionstart',
      () => {
        isComposing = true;
      },
      { signal },
    );
    field?.addEventListener(
      'compositionend',
      () => {
        isComposing = false;
        copyDraft(field);
      },
      { signal },
    );
    field?.addEventListener('pointerdown', preventTouchTextSelectionMenu, { signal });

    return () => {
      clearTimeout(grace);
      listening.abort();
      pickerWindow().reportInputFocus(false);
      pickerWindow().setFocusable(false);
    };
  }, [activeKey, inputRef]);
}

function shouldCommitRenameFromPointerDown(
  field: Element | null,
  target: EventTarget | null,
): boolean {
  return field !== null && !(target instanceof Node && field.contains(target));
}
