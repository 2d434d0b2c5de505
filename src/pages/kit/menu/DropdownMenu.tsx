import { DropdownMenu as Primitive } from 'radix-ui';
import { type ComponentProps, type ReactNode, useContext } from 'react';
import { cn } from '../cn';
import { createMvIcon } from '../icons/createMvIcon';
import { line } from '../icons/line';
import { MvCheckFilled } from '../icons/sharedIcons';
import { PortalBodyContext } from '../portal/PortalBodyContext';
import { isKeyboardInUse } from './isKeyboardInUse';

// The menus of all pages. Behaviour is that of the primitives; the classes of the page come last and win.

// These draw nothing themselves.
export const DropdownMenu = Primitive.Root;
export const DropdownMenuSub = Primitive.Sub;

/** Opens in the window that its trigger stands in. */
export function DropdownMenuPortal(props: ComponentProps<typeof Primitive.Portal>) {
  return <Primitive.Portal container={useContext(PortalBodyContext)} {...props} />;
}

export function DropdownMenuTrigger(props: ComponentProps<typeof Primitive.Trigger>) {
  return <Primitive.Trigger data-slot="dropdown-menu-trigger" {...props} />;
}

export function DropdownMenuGroup(props: ComponentProps<typeof Primitive.Group>) {
  return <Primitive.Group data-slot="dropdown-menu-group" {...props} />;
}

export function DropdownMenuRadioGroup(props: ComponentProps<typeof Primitive.RadioGroup>) {
  return <Primitive.RadioGroup data-slot="dropdown-menu-radio-group" {...props} />;
}

const surface = [
  'z-50 max-h-(--radix-dropdown-menu-content-available-height) min-w-32 overflow-x-hidden overflow-y-auto',
  'rounded-lg border border-border bg-background p-1',
  'text-foreground text-sm shadow-lg outline-none select-none',
];

/** Between a menu and the window's edge. */
const EDGE_ROOM = 8;

export function DropdownMenuContent({
  className,
  sideOffset = 4,
  align = 'start',
  collisionPadding = EDGE_ROOM,
  onCloseAutoFocus,
  ...rest
}: ComponentProps<typeof Primitive.Content>) {
  return (
    <DropdownMenuPortal>
      <Primitive.Content
        data-slot="dropdown-menu-content"
        sideOffset={sideOffset}
        align={align}
        collisionPadding={collisionPadding}
        className={cn(surface, className)}
        onCloseAutoFocus={event => {
          onCloseAutoFocus?.(event);
          // After Escape, the trigger would show a ring to somebody who works with the pointer.
          if (!isKeyboardInUse()) event.preventDefault();
        }}
        {...rest}
      />
    </DropdownMenuPortal>
  );
}

export function DropdownMenuSubContent({
  className,
  sideOffset = 20,
  collisionPadding = EDGE_ROOM,
  ...rest
}: ComponentProps<typeof Primitive.SubContent>) {
  return (
    <Primitive.SubContent
      data-slot="dropdown-menu-sub-content"
      sideOffset={sideOffset}
      collisionPadding={collisionPadding}
      className={cn(surface, className)}
      {...rest}
    />
  );
}

const row = [
  'relative flex h-8 cursor-default items-center gap-2 rounded-md px-2 outline-none',
  'data-highlighted:bg-hover data-disabled:pointer-events-none data-disabled:opacity-50',
];

/** Begins where the text of rows with an icon begins. */
interface Inset {
  inset?: boolean;
}

export function DropdownMenuItem({
  className,
  inset,
  variant = 'default',
  ...rest
}: ComponentProps<typeof Primitive.Item> & Inset & { variant?: 'default' | 'destructive' }) {
  return (
    <Primitive.Item
      data-slot="dropdown-menu-item"
      data-inset={inset}
      data-variant={variant}
      className={cn(
        row,
        inset && 'pl-8',
        variant === 'destructive' && 'text-destructive data-highlighted:bg-destructive/10',
        className,
      )}
      {...rest}
    />
  );
}

export function DropdownMenuRadioItem({
  className,
  inset,
  mark = <MvCheckFilled size={16} />,
  children,
  ...rest
}: ComponentProps<typeof Primitive.RadioItem> & Inset & { mark?: ReactNode }) {
  return (
    <Primitive.RadioItem
      data-slot="dropdown-menu-radio-item"
      data-inset={inset}
      className={cn(row, 'pr-8', className)}
      {...rest}
    >
      {children}
      <span
        data-slot="dropdown-menu-radio-item-indicator"
        className="pointer-events-none absolute right-2"
      >
        <Primitive.ItemIndicator>{mark}</Primitive.ItemIndicator>
      </span>
    </Primitive.RadioItem>
  );
}

const MvChevronRightLine = createMvIcon('chevron-right-line', [
  line('M15 9l18 15-18 15', { width: 4 }),
]);

export function DropdownMenuSubTrigger({
  className,
  indicatorClassName,
  inset,
  children,
  ...rest
}: ComponentProps<typeof Primitive.SubTrigger> & Inset & { indicatorClassName?: string }) {
  return (
    <Primitive.SubTrigger
      data-slot="dropdown-menu-sub-trigger"
      data-inset={inset}
      className={cn(row, 'data-[state=open]:bg-hover', inset && 'pl-8', className)}
      {...rest}
    >
      {children}
      <MvChevronRightLine className={cn('ml-auto h-5 w-3.5', indicatorClassName)} />
    </Primitive.SubTrigger>
  );
}

export function DropdownMenuLabel({
  className,
  inset,
  ...rest
}: ComponentProps<typeof Primitive.Label> & Inset) {
  return (
    <Primitive.Label
      data-slot="dropdown-menu-label"
      data-inset={inset}
      className={cn('px-2 py-1.5 text-foreground/50 text-xs', inset && 'pl-8', className)}
      {...rest}
    />
  );
}

export function DropdownMenuSeparator({
  className,
  ...rest
}: ComponentProps<typeof Primitive.Separator>) {
  return (
    <Primitive.Separator
      data-slot="dropdown-menu-separator"
      className={cn('-mx-1 my-1 h-px bg-border', className)}
      {...rest}
    />
  );
}
