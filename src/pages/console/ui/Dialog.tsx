/*
 * Styles Radix's dialog: backdrop, centred panel, header, footer, title and description.
 * `DialogContent` brings its own portal and overlay, so callers put it straight into `Dialog` and
 * the other parts inside it. Radix keeps the open state and handles focus and Escape, and the
 * close buttons go through its `Close`.
 */
import { Dialog as Primitive } from 'radix-ui';
import type { ComponentProps } from 'react';
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import { MvCrossLine } from '../../kit/icons/sharedIcons';
import { t } from '../../kit/translations';

export const Dialog = Primitive.Root;

export function DialogPortal(props: ComponentProps<typeof Primitive.Portal>) {
  return <Primitive.Portal data-slot="dialog-portal" {...props} />;
}

export function DialogOverlay({ className, ...rest }: ComponentProps<typeof Primitive.Overlay>) {
  return (
    <Primitive.Overlay
      data-slot="dialog-overlay"
      className={cn('fixed inset-0 z-50 bg-black/30', className)}
      {...rest}
    />
  );
}

/**
 * The panel starts at the middle of the window and moves back by half its own size, so it stays
 * centred at whatever height. It is 420 px wide until the window is narrower than 468; at 400 px
 * it shrinks to 352. The undefined `aria-describedby` tells Radix that a missing description is
 * intended, and a caller can pass an id instead.
 */
export function DialogContent({
  showCloseButton = true,
  className,
  children,
  ...rest
}: ComponentProps<typeof Primitive.Content> & { showCloseButton?: boolean }) {
  return (
    <DialogPortal>
      <DialogOverlay />
      <Primitive.Content
        data-slot="dialog-content"
        aria-describedby={undefined}
        className={cn(
          'fixed top-1/2 left-1/2 z-50 grid w-[420px] max-w-[calc(100vw-48px)] -translate-1/2 gap-4',
          'rounded-xl bg-background p-5 text-[13px] text-foreground shadow-lg outline-none',
          className,
        )}
        {...rest}
      >
        {children}
        {showCloseButton && (
          <Primitive.Close asChild>
            <Button variant="ghost" size="icon-sm" className="absolute top-3.5 right-3.5">
              <MvCrossLine size={16} />
              <span className="sr-only">{t('Console.close')}</span>
            </Button>
          </Primitive.Close>
        )}
      </Primitive.Content>
    </DialogPortal>
  );
}

export function DialogHeader({ className, ...rest }: ComponentProps<'div'>) {
  return <div data-slot="dialog-header" className={cn('grid gap-2', className)} {...rest} />;
}

/**
 * The close button is off by default here, unlike that of the content. It follows the children, so
 * it stands at the right end.
 */
export function DialogFooter({
  showCloseButton = false,
  className,
  children,
  ...rest
}: ComponentProps<'div'> & { showCloseButton?: boolean }) {
  return (
    <div data-slot="dialog-footer" className={cn('flex justify-end gap-2', className)} {...rest}>
      {children}
      {showCloseButton && (
        <Primitive.Close asChild>
          <Button variant="outline">{t('Console.close')}</Button>
        </Primitive.Close>
      )}
    </div>
  );
}

/**
 * Radix names the dialog after this title, for screen readers and for lookups by role.
 */
export function DialogTitle({ className, ...rest }: ComponentProps<typeof Primitive.Title>) {
  return (
    <Primitive.Title
      data-slot="dialog-title"
      className={cn('font-semibold text-base', className)}
      {...rest}
    />
  );
}

/**
 * Radix renders a paragraph, which may not hold block elements. For richer content pass `asChild`
 * with a div, as the confirm dialog does.
 */
export function DialogDescription({
  className,
  ...rest
}: ComponentProps<typeof Primitive.Description>) {
  return (
    <Primitive.Description
      data-slot="dialog-description"
      className={cn('text-foreground/70', className)}
      {...rest}
    />
  );
}
