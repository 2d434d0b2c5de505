import { useSignal } from '@preact/signals-react';
import { useRef } from 'react';
import { useColorPickOverlayTextInput } from '../../components/textInput/useColorPickOverlayTextInput';

/** Where a card's title is changed. Enter and a press elsewhere keep the new one, Escape does not. */
export function CardTitleField({
  title,
  onCommit,
  onCancel,
}: {
  title: string;
  onCommit: (title: string) => void;
  onCancel: () => void;
}) {
  const input = useRef<HTMLInputElement>(null);
  const draft = useSignal(title);
  const isOpen = useRef(true);
  /** Once: a field that is taken away loses the focus, which would submit it again. */
  const close = (how: () => void) => {
    if (isOpen.current) how();
    isOpen.current = false;
  };
  const commit = () => close(() => onCommit(draft.peek()));
  useColorPickOverlayTextInput({ activeKey: 1, inputRef: input, draft, onSubmit: commit });

  return (
    <input
      ref={input}
      data-color-picker-swatch-card-renaming
      data-no-component-drag
      className="mv-native-pointer min-w-0 flex-1 bg-transparent outline-none select-text"
      defaultValue={title}
      onChange={({ target }) => {
        draft.value = target.value;
      }}
      onKeyDown={({ key, nativeEvent }) => {
        if (nativeEvent.isComposing) return;
        if (key === 'Enter') commit();
        else if (key === 'Escape') close(onCancel);
      }}
    />
  );
}
