/*
 * Shows one key of the type list, which can be toggled and can flash on request. A click on a row
 * in edit mode leaves a request in a signal; the item with that key id scrolls into the middle,
 * blinks and then clears the request. The parent owns the selection and decides when an item is
 * disabled.
 */
import { animate } from 'motion/react';
import { useEffect, useRef } from 'react';
import { cn } from '../../../kit/cn';
import { Checkbox } from '../../../kit/menu/Checkbox';
import { getKeyNameText } from '../../presets/actionText';
import { Field, FieldContent } from '../../ui/Field';
import { scrollToMiddle } from '../../ui/scrollList';
import { CardKeyConfig } from '../keyRow/CardKeyConfig';
import { dezuderTypeItemFlashRequestSignal } from './typeItemFlash';

/**
 * The scroll container has to carry this attribute with the value "true". If none is found, the
 * item still blinks but nothing scrolls.
 */
export const TYPE_LIST_SCROLL = 'data-octopus-type-list-scroll';
const LIT = {
  backgroundColor: 'rgb(55 111 255 / 0.1)',
  boxShadow: 'inset 0 0 0 2px rgb(55 111 255 / 1)',
};
/**
 * The same colours with an alpha of 0, so that only the opacity changes during a fade and not the
 * hue.
 */
const UNLIT = {
  backgroundColor: 'rgb(55 111 255 / 0)',
  boxShadow: 'inset 0 0 0 2px rgb(55 111 255 / 0)',
};
const FADE = { duration: 0.2, ease: 'easeOut' } as const;

interface DezuderTypeItemProps {
  keyId: number;
  selected: boolean;
  disabled: boolean;
  onToggle: (keyId: number) => void;
}

/** A key that can be put onto the card, with what it does. */
export function DezuderTypeItem({ keyId, selected, disabled, onToggle }: DezuderTypeItemProps) {
  const element = useRef<HTMLDivElement>(null);
  const isAskedToFlash = dezuderTypeItemFlashRequestSignal.value?.keyId === keyId;
  // Null for the other items, whose effect then does nothing. The record itself is the dependency,
  // so a new one for the same key starts the flash again.
  const request = isAskedToFlash ? dezuderTypeItemFlashRequestSignal.value : null;
  useEffect(() => {
    if (!request || !element.current) return;
    return flash(element.current, () => {
      // Clears only its own request, because a newer one may have arrived during the flash. Left
      // in place, a finished request would flash again when the list is next opened.
      if (dezuderTypeItemFlashRequestSignal.peek() === request) {
        dezuderTypeItemFlashRequestSignal.value = null;
      }
    });
  }, [request]);

  return (
    <Field
      ref={element}
      orientation="horizontal"
      className={cn(
        'cursor-pointer items-center! rounded-lg px-2 hover:bg-hover',
        disabled && 'cursor-not-allowed opacity-50 hover:bg-transparent',
      )}
      onClick={() => {
        // The disabled look does not block clicks on the field, so the check is needed here.
        if (!disabled) onToggle(keyId);
      }}
    >
      {/* Its click is that of the item. */}
      <Checkbox
        aria-label={getKeyNameText(keyId)}
        checked={selected}
        disabled={disabled}
        className="mt-0! disabled:opacity-100"
      />
      <FieldContent>
        <CardKeyConfig keyId={keyId} canEdit={false} />
      </FieldContent>
    </Field>
  );
}

/** Scrolls the item to the middle of its list and lights it up twice. */
function flash(element: HTMLElement, onEnd: () => void): () => void {
  const list = element.closest(`[${TYPE_LIST_SCROLL}="true"]`);
  if (list) scrollToMiddle(list, element, 'smooth');
  const blink = [
    [element, LIT, FADE],
    [element, UNLIT, { ...FADE, delay: 0.05 }],
  ] as const;
  // The steps run one after another: lit, unlit, lit, unlit. Four fades of 0.2 seconds and two
  // delays of 0.05 make about 0.9 seconds.
  const animation = animate([...blink, ...blink] as never);
  let isStopped = false;
  void animation.then(() => {
    if (!isStopped) onEnd();
  });
  return () => {
    // Set before complete(), which also finishes the promise: without the flag a flash that was
    // cut short would run onEnd as if it had ended by itself. Completing jumps to the last step,
    // so the item is left unlit.
    isStopped = true;
    animation.complete();
  };
}
