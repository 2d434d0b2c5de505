import type { ComponentProps } from 'react';
import { createPortal } from 'react-dom';
import { cn } from '../../kit/cn';

/** Lies over the whole page. The field that records keys keeps the focus while something here is pressed. */
export function ToolPopup({ className, ...rest }: ComponentProps<'div'>) {
  return createPortal(
    <div
      role="dialog"
      className={cn('fixed z-50 rounded-xl bg-[#e6e7ec] shadow-lifted', className)}
      onMouseDown={event => event.preventDefault()}
      {...rest}
    />,
    document.body,
  );
}
