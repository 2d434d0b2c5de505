/*
 * Styles Radix's select, which keeps the value and the open state. `SelectContent` brings the
 * portal, the viewport and both scroll buttons, so callers give it only the items. The text of a
 * chosen item travels through Radix's `ItemText` to the `SelectValue` in the trigger.
 */
import { Select as Primitive } from 'radix-ui';
import type { ComponentProps } from 'react';
import { cn } from '../../kit/cn';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import { ChosenMark } from './ChosenMark';

export const Select = Primitive.Root;

/**
 * Without children it shows the text of the chosen item, or `placeholder` while nothing is chosen.
 */
export function SelectValue(props: ComponentProps<typeof Primitive.Value>) {
  return <Primitive.Value data-slot="select-value" {...props} />;
}

/**
 * The size works through `data-size`: 'sm' lowers the height from `h-9` to `h-8`. The chevron
 * comes after the children, and `justify-between` keeps it at the right edge.
 */
export function SelectTrigger({
  size = 'default',
  className,
  children,
  ...rest
}: ComponentProps<typeof Primitive.Trigger> & { size?: 'default' | 'sm' }) {
  return (
    <Primitive.Trigger
      data-slot="select-trigger"
      data-size={size}
      className={cn(
        'flex h-9 items-center justify-between gap-2 rounded-lg border border-border bg-background px-3',
        'text-[13px] outline-none transition-colors hover:border-[#8e8e93] data-[size=sm]:h-8',
        'focus-visible:ring-2 focus-visible:ring-ring disabled:opacity-50',
        className,
      )}
      {...rest}
    >
      {children}
      <Primitive.Icon asChild>
        <MvDynamicIcon name="chevron-down-line" size={14} className="text-foreground/50" />
      </Primitive.Icon>
    </Primitive.Trigger>
  );
}

/**
 * 'item-aligned' lays the list over the trigger, with the chosen item at the place of the value;
 * 'popper' hangs it beside the trigger. Radix heeds `align` and `collisionPadding` only with
 * 'popper'.
 */
export function SelectContent({
  position = 'item-aligned',
  align = 'center',
  collisionPadding = 8,
  className,
  children,
  ...rest
}: ComponentProps<typeof Primitive.Content>) {
  // Radix provides the trigger's width as a variable only for 'popper', so the class that makes
  // the list at least that wide depends on it.
  const isPopper = position === 'popper';
  return (
    <Primitive.Portal>
      <Primitive.Content
        data-slot="select-content"
        data-align-trigger={!isPopper}
        position={position}
        align={align}
        collisionPadding={collisionPadding}
        className={cn(
          // A long list reaches up to the title bar, and Electron would take clicks there for drags of the window.
          'app-no-drag',
          'z-50 max-h-(--radix-select-content-available-height) min-w-32 overflow-hidden rounded-lg',
          'border border-border bg-background text-[13px] text-foreground shadow-lg',
          isPopper && 'min-w-(--radix-select-trigger-width) data-[side=bottom]:translate-y-1',
          className,
        )}
        {...rest}
      >
        <SelectScrollUpButton />
        <Primitive.Viewport data-position={position} className="p-1">
          {children}
        </Primitive.Viewport>
        <SelectScrollDownButton />
      </Primitive.Content>
    </Primitive.Portal>
  );
}

/**
 * Only the children go into `ItemText`. The mark stays outside, or Radix would repeat it in the
 * trigger along with the text. It is placed absolutely within the left padding, so the text
 * doesn't move when the choice does.
 */
export function SelectItem({
  className,
  children,
  ...rest
}: ComponentProps<typeof Primitive.Item>) {
  return (
    <Primitive.Item
      data-slot="select-item"
      className={cn(
        'relative flex h-8 cursor-default items-center rounded-md pr-3 pl-8 outline-none select-none',
        'data-highlighted:bg-hover data-disabled:opacity-50',
        className,
      )}
      {...rest}
    >
      <Primitive.ItemIndicator className="absolute left-2.5">
        <ChosenMark />
      </Primitive.ItemIndicator>
      <Primitive.ItemText>{children}</Primitive.ItemText>
    </Primitive.Item>
  );
}

const scrollButton = 'flex h-6 items-center justify-center text-foreground/50';

/**
 * Radix renders this only while part of the list is hidden above.
 */
export function SelectScrollUpButton({
  className,
  ...rest
}: ComponentProps<typeof Primitive.ScrollUpButton>) {
  return (
    <Primitive.ScrollUpButton
      data-slot="select-scroll-up-button"
      className={cn(scrollButton, className)}
      {...rest}
    >
      <MvDynamicIcon name="chevron-up-line" size={14} />
    </Primitive.ScrollUpButton>
  );
}

/**
 * The same for the lower end: it goes away once the list is scrolled to its bottom.
 */
export function SelectScrollDownButton({
  className,
  ...rest
}: ComponentProps<typeof Primitive.ScrollDownButton>) {
  return (
    <Primitive.ScrollDownButton
      data-slot="select-scroll-down-button"
      className={cn(scrollButton, className)}
      {...rest}
    >
      <MvDynamicIcon name="chevron-down-line" size={14} />
    </Primitive.ScrollDownButton>
  );
}
