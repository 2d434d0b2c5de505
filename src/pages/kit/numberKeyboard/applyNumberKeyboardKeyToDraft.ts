import { BACKSPACE_KEY, isNumberKeyboardCommand } from './numberKeyboardKeys';

interface TextSelection {
  start: number;
  end: number;
}

interface NumberKeyboardDraftUpdate {
  draft: string;
  /** The caret. */
  selection: TextSelection;
}

/**
 * What a key makes of the text in a field, or nothing when the key is no text. Whether the result is a
 * number, the field's owner decides.
 */
export function applyNumberKeyboardKeyToDraft(
  draft: string,
  selection: TextSelection,
  key: string,
): NumberKeyboardDraftUpdate | undefined {
  if (isNumberKeyboardCommand(key)) return undefined;
  const { start, end } = normalizeSelection(selection, draft.length);
  const isErasing = key === BACKSPACE_KEY;
  const from = isErasing && start === end ? Math.max(0, start - 1) : start;
  const text = isErasing ? '' : key;
  const caret = from + text.length;
  return {
    draft: draft.slice(0, from) + text + draft.slice(end),
    selection: { start: caret, end: caret },
  };
}

function normalizeSelection({ start, end }: TextSelection, length: number): TextSelection {
  const clamp = (place: number) => Math.min(Math.max(place, 0), length);
  return { start: clamp(Math.min(start, end)), end: clamp(Math.max(start, end)) };
}
