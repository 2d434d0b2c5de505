/*
 * Holds the state of one rename and turns its draft into the name given to `onRename`. `start`
 * fills the draft with the shown label, the field keeps it up to date, and `commit` and `cancel`
 * both end it through `finish`. Several events may try to commit the same rename, and `finish`
 * lets only the first through.
 */
import { useSignal } from '@preact/signals-react';
import {
  type ChangeEvent,
  type KeyboardEvent,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import { t } from '../../../kit/translations';
import { useColorPickOverlayTextInput } from '../textInput/useColorPickOverlayTextInput';
import {
  getSwatchCardColorRenameDraft,
  getSwatchCardColorRgbName,
  resolveSwatchCardColorRenameCommit,
} from './swatchColorName';

/**
 * The name of a swatch colour, and the field in which it is changed. Enter, a press elsewhere and the
 * end of the menu keep the new name; Escape does not.
 */
export function useColorRename({
  hex,
  name,
  onRename,
}: {
  hex: string;
  name?: string;
  onRename: (name: string) => void;
}) {
  const rgbName = getSwatchCardColorRgbName(t('ColorPick.id4959'), hex);
  const label = getSwatchCardColorRenameDraft(name, rgbName);
  const [isEditing, setEditing] = useState(false);
  const draft = useSignal('');
  const inputRef = useRef<HTMLInputElement>(null);
  // Changes at once, unlike `isEditing`, so a second commit before the next drawing already finds
  // the rename ended.
  const isOpen = useRef(false);

  function finish(): boolean {
    const wasOpen = isOpen.current;
    isOpen.current = false;
    setEditing(false);
    return wasOpen;
  }
  function commit(): void {
    // An untouched default such as "RGB (255, 128, 0)" is passed on as the empty text, not as a
    // name of its own.
    if (finish()) onRename(resolveSwatchCardColorRenameCommit(draft.peek(), rgbName));
  }
  useColorPickOverlayTextInput({
    activeKey: isEditing ? 1 : -1,
    inputRef,
    draft,
    onSubmit: commit,
  });
  // The cleanup is set up only once; the effect event lets it use the latest `onRename` and
  // `rgbName`. Without an open rename it does nothing.
  const commitAtEnd = useEffectEvent(commit);
  useEffect(() => () => commitAtEnd(), []);

  return {
    label,
    isEditing,
    start() {
      draft.value = label;
      isOpen.current = true;
      setEditing(true);
    },
    cancel: finish,
    field: {
      ref: inputRef,
      defaultValue: label,
      onChange(event: ChangeEvent<HTMLInputElement>) {
        draft.value = event.target.value;
      },
      onKeyDown({ key, nativeEvent }: KeyboardEvent) {
        // Enter during a composition confirms the input method's text and must not end the rename.
        if (key === 'Enter' && !nativeEvent.isComposing) commit();
      },
    },
  };
}
