/*
 * Animates a search box between a button 32 pixels wide and a field of 420. The owner holds the
 * phase: the button calls `onOpen`, clearing the field calls `onClose`, and `onCloseComplete`
 * follows once the box has narrowed, so `closing` must stay set until then. Meanwhile the field
 * remains mounted to fade out, while the button is already back.
 */
import { motion } from 'motion/react';
import type { RefObject } from 'react';
import { cn } from '../../../kit/cn';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { Search } from '../../ui/Search';

const CLOSED_WIDTH = 32;
const OPEN_WIDTH = 420;

interface ShortcutSearchBoxProps {
  open: boolean;
  closing: boolean;
  value: string;
  placeholder: string;
  inputRef: RefObject<HTMLInputElement | null>;
  onChange: (text: string) => void;
  onOpen: () => void;
  onClose: () => void;
  onCloseComplete: () => void;
}

/** A button that widens into a text field, and back. */
export function ShortcutSearchBox({
  open,
  closing,
  value,
  placeholder,
  inputRef,
  onChange,
  onOpen,
  onClose,
  onCloseComplete,
}: ShortcutSearchBoxProps) {
  const width = open ? OPEN_WIDTH : CLOSED_WIDTH;
  // The text has gone before the box narrows, and comes once it is wide.
  const boxMotion = { duration: 0.2, delay: open ? 0 : 0.1 };
  // Opening, the box widens until 0.2 s and the text fades in from 0.2 to 0.3 s. Closing, the text
  // fades out until 0.1 s and the box narrows from 0.1 to 0.3 s.
  const textMotion = { duration: 0.1, delay: open ? 0.2 : 0 };

  const finishMotion = (reachedWidth: number) => {
    // If the box is reopened or closed halfway, a motion may report a width that is no longer the
    // target; that end does not count.
    if (reachedWidth !== width) return;
    // The focus waits for the full width, when the field has all its room.
    if (open) inputRef.current?.focus();
    else if (closing) {
      inputRef.current?.blur();
      onCloseComplete();
    }
  };

  return (
    <motion.div
      className={cn(
        'relative flex h-8 items-center overflow-hidden rounded-lg outline -outline-offset-1 transition-[outline-color] duration-200',
        open ? 'outline-[#376fff]' : 'outline-black/10',
      )}
      initial={false}
      animate={{ width }}
      transition={boxMotion}
      onAnimationComplete={({ width }: { width: number }) => finishMotion(width)}
    >
      <motion.span
        className="pointer-events-none absolute text-[#4c4c4e]"
        initial={false}
        animate={open ? { left: 8, width: 16, height: 16 } : { left: 6, width: 20, height: 20 }}
        transition={boxMotion}
      >
        <MvDynamicIcon name="search-line" className="size-full" />
      </motion.span>
      {(open || closing) && (
        <motion.div
          className="absolute right-1 left-8"
          initial={{ opacity: 0 }}
          animate={{ opacity: open ? 1 : 0 }}
          transition={textMotion}
        >
          <Search
            icon={null}
            value={value}
            placeholder={placeholder}
            inputRef={inputRef}
            clearVisible
            onValueChange={onChange}
            onClear={onClose}
          />
        </motion.div>
      )}
      {!open && (
        <button
          type="button"
          aria-label={placeholder}
          data-harmless
          onClick={onOpen}
          className="absolute left-0 size-8 rounded-lg outline-none transition-colors hover:bg-hover focus-visible:ring-2 focus-visible:ring-ring focus-visible:ring-inset"
        />
      )}
    </motion.div>
  );
}
