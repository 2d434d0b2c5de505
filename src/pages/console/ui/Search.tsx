/*
 * Draws a search field with an icon, an input and a button that clears it. The text lives with the
 * caller: typing goes out through `onValueChange`, and so does clearing unless `onClear` takes its
 * place. The variant shapes the root, but also decides whether the icon shows and how the clear
 * button looks.
 */
import { cva, type VariantProps } from 'class-variance-authority';
import type { ComponentProps, ReactNode, Ref } from 'react';
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import { MvCrossLine } from '../../kit/icons/sharedIcons';
import { t } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';

/**
 * Shared by both shortcut variants. A disabled field reacts to neither hover nor focus, and hover
 * gives way to focus, so the two border colours don't compete.
 */
const bordered = [
  'h-9 rounded-lg border border-border px-2.5 transition-colors not-has-disabled:focus-within:border-[#376fff]',
  'not-has-disabled:not-focus-within:hover:border-[#8e8e93]',
];

const searchVariants = cva('flex min-w-0 items-center gap-1.5 text-[13px]', {
  variants: {
    variant: {
      plain: 'h-8',
      underline: 'h-7 border-border border-b text-[#4c4c4e] text-xs',
      shortcut: bordered,
      drawer: [
        'h-9 rounded-lg border border-transparent bg-[#f2f2f7] px-2.5 transition-colors',
        'focus-within:border-[#376fff] focus-within:bg-white',
      ],
      shortcutPanel: bordered,
    },
  },
  defaultVariants: { variant: 'plain' },
});

interface SearchProps
  extends Omit<ComponentProps<'input'>, 'value' | 'onChange' | 'className'>,
    VariantProps<typeof searchVariants> {
  value: string;
  /**
   * The caller must store this text and pass it back as `value`, or the field returns to the old
   * one.
   */
  onValueChange: (text: string) => void;
  /** Default: empties the text. */
  onClear?: () => void;
  /**
   * Replaces the default rule, by which an enabled field shows the button as soon as it has text.
   */
  clearVisible?: boolean;
  clearLabel?: string;
  clearButtonTabIndex?: number;
  inputRef?: Ref<HTMLInputElement>;
  /** Null for none. */
  icon?: ReactNode;
  /**
   * Takes the place of `className`, which is left out above, with classes for each part.
   */
  classNames?: Partial<Record<'root' | 'icon' | 'input' | 'clearButton', string>>;
}

/**
 * The default of `clearVisible` reads `disabled` and `value`, so it must stay below them in the
 * list. The value isn't trimmed: a single space shows the button, '' hides it.
 */
export function Search({
  value,
  onValueChange,
  onClear = () => onValueChange(''),
  disabled = false,
  clearVisible = !disabled && value !== '',
  clearLabel = t('Console.clear'),
  clearButtonTabIndex,
  inputRef,
  icon = <MvDynamicIcon name="search-line" className="size-4" />,
  variant = 'plain',
  classNames = {},
  ...rest
}: SearchProps) {
  // `shortcutPanel` shows no icon, even one that is passed. The browser's own cancel button is
  // hidden, or a search input could show two crosses.
  return (
    <div className={cn(searchVariants({ variant }), classNames.root)}>
      {icon && variant !== 'shortcutPanel' && (
        <span className={cn('shrink-0 text-foreground/50', classNames.icon)}>{icon}</span>
      )}
      <input
        ref={inputRef}
        type="search"
        value={value}
        disabled={disabled}
        onChange={event => onValueChange(event.target.value)}
        className={cn(
          'min-w-0 flex-1 bg-transparent outline-none [&::-webkit-search-cancel-button]:hidden',
          classNames.input,
        )}
        {...rest}
      />
      {clearVisible && (
        <Button
          type="button"
          variant="ghost"
          size="icon-xs"
          aria-label={clearLabel}
          tabIndex={clearButtonTabIndex}
          // The text field keeps the focus.
          onMouseDown={event => event.preventDefault()}
          onClick={onClear}
          className={cn(
            variant?.startsWith('shortcut') && 'hover:bg-transparent',
            variant === 'underline' && 'size-5 rounded-full text-[#8e8e93]',
            classNames.clearButton,
          )}
        >
          <MvCrossLine size={14} />
        </Button>
      )}
    </div>
  );
}
