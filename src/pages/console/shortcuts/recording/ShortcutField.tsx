/*
 * Shows the draft's shortcut in a search field and feeds key events to the draft. A key press may
 * complete a shortcut at once, one of modifiers alone is complete at the release, and both reach
 * `onRecord`. The text is never typed, since the field is read-only.
 */
import type { RefObject } from 'react';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { normalizeShortcutText } from '../../shortcutText/shortcutText';
import { Search } from '../../ui/Search';
import type { createShortcutDraft } from './createShortcutDraft';

interface ShortcutFieldProps {
  draft: ReturnType<typeof createShortcutDraft>;
  disabled: boolean;
  inputRef: RefObject<HTMLInputElement | null>;
  onRecord: (shortcut: string) => void;
}

/** Records what is pressed while it has the focus. */
export function ShortcutField({ draft, disabled, inputRef, onRecord }: ShortcutFieldProps) {
  // The draft answers undefined while nothing is complete, and that, like an empty text, is not
  // passed on.
  const record = (shortcut: string | undefined) => shortcut && onRecord(shortcut);
  return (
    <Search
      variant="shortcutPanel"
      // No input method may begin a text here.
      readOnly
      value={normalizeShortcutText(draft.shownShortcut.value)}
      placeholder={t('ShortcutPanel.pressKeys')}
      inputRef={inputRef}
      disabled={disabled}
      classNames={{
        root: cn('shrink-0 pl-0', disabled && 'bg-[#f5f5f7]'),
        input: 'h-full pl-2.5 caret-transparent',
      }}
      onValueChange={() => {}}
      onClear={draft.clear}
      onKeyDown={event => record(draft.recordFromKeyboard(event))}
      onKeyUp={event => record(draft.releaseModifier(event))}
      onBlur={draft.resetModifierOrder}
    />
  );
}
