/*
 * Shows a record's name as a button or, while it is edited, as a text field with a confirm button.
 * A click on the name asks the owner to open the editor. Enter or the confirm button offers the
 * text to `onConfirmName`, and the editor asks to be closed only if that answers true; Escape
 * closes it without offering anything. Which of the two is shown is the owner's state, passed in
 * as `editingName`.
 */
import { type SyntheticEvent, useLayoutEffect, useRef } from 'react';
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import { toTypedText } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';

export interface ShortcutNameHandlers {
  onOpenNameInput: (shortcut: string) => void;
  onCloseNameInput: () => void;
  /** True when the name was taken. */
  onConfirmName: (shortcut: string, name: string) => boolean;
}

interface ShortcutRecordNameControlProps extends ShortcutNameHandlers {
  shortcut: string;
  desc: string;
  active: boolean;
  editingName: boolean;
  addNameText: string;
  shouldSuppressClick: () => boolean;
}

/** What is done to the name is nothing to its row, which would assign the shortcut. */
const keepToItself = (event: SyntheticEvent) => event.stopPropagation();

export function ShortcutRecordNameControl({
  editingName,
  active,
  shouldSuppressClick,
  onOpenNameInput,
  ...editor
}: ShortcutRecordNameControlProps) {
  const { shortcut, desc, addNameText } = editor;
  if (editingName) return <NameEditor {...editor} />;
  // A name of blanks counts as none and gives way to `addNameText`.
  const name = desc.trim();
  return (
    <button
      type="button"
      tabIndex={-1}
      data-harmless
      onClick={event => {
        // Stopped even when the click merely ends a drag, or it would bubble up to the row.
        keepToItself(event);
        if (!shouldSuppressClick()) onOpenNameInput(shortcut);
      }}
      onKeyDown={keepToItself}
      className="group/name flex min-w-0 max-w-full items-center gap-1 rounded outline-none"
    >
      <MvDynamicIcon
        name="pen-line"
        size={14}
        className={cn('shrink-0 group-hover/name:visible', !active && 'invisible')}
      />
      <span className={cn('truncate', !name && (active ? 'opacity-90' : 'opacity-70'))}>
        {name || addNameText}
      </span>
    </button>
  );
}

interface NameEditorProps extends Omit<ShortcutNameHandlers, 'onOpenNameInput'> {
  shortcut: string;
  desc: string;
  addNameText: string;
}

function NameEditor({
  shortcut,
  desc,
  addNameText,
  onCloseNameInput,
  onConfirmName,
}: NameEditorProps) {
  const input = useRef<HTMLInputElement>(null);
  // Once, when the field appears: the old name is selected, so that typing replaces it.
  useLayoutEffect(() => input.current?.select(), []);
  // The field is uncontrolled, so its text is read only here; a refused name leaves it open with
  // what was typed.
  const confirm = () => {
    if (onConfirmName(shortcut, input.current?.value ?? '')) onCloseNameInput();
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only keeps events from the row
    <span
      className="flex h-7 w-full items-center rounded-md border border-[#376fff] bg-white pl-[17px] text-[#2b2b2c]"
      onClick={keepToItself}
      onMouseDown={keepToItself}
      onKeyDown={keepToItself}
    >
      <input
        ref={input}
        defaultValue={toTypedText(desc)}
        placeholder={addNameText}
        className="min-w-0 flex-1 bg-transparent outline-none"
        onKeyDown={({ key, nativeEvent }) => {
          // Enter and Escape may be meant for an input method.
          if (nativeEvent.isComposing) return;
          // The span around the field stops these keys from going on to the row, where Enter would
          // pick the record.
          if (key === 'Enter') confirm();
          else if (key === 'Escape') onCloseNameInput();
        }}
      />
      <Button
        variant="ghost"
        size="icon-xs"
        aria-label={addNameText}
        onMouseDown={event => event.preventDefault()}
        onClick={confirm}
        className="text-[#376fff]"
      >
        <MvDynamicIcon name="check-line" />
      </Button>
    </span>
  );
}
