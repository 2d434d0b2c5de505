import { type ReactNode, type SyntheticEvent, useState } from 'react';
import { Tooltip, TooltipContent, TooltipTrigger } from './Tooltip';

/**
 * A tooltip that is made only once the pointer or the keyboard is there: lists have hundreds of places for
 * one. Put `tip` into the element that has the `events`, and that is positioned.
 */
export function useHoverTip(getContent: (element: Element) => ReactNode) {
  const [content, setContent] = useState<ReactNode>(null);
  const show = ({ currentTarget }: SyntheticEvent) => setContent(getContent(currentTarget));
  const hide = () => setContent(null);
  return {
    events: {
      onPointerEnter: show,
      onPointerLeave: hide,
      onPointerDown: hide,
      onFocus: (event: SyntheticEvent) => {
        if (event.currentTarget.matches(':focus-visible')) show(event);
      },
      onBlur: hide,
    },
    tip: content && (
      <Tooltip open={true} onOpenChange={hide}>
        <TooltipTrigger asChild>
          <span aria-hidden className="pointer-events-none absolute inset-0" />
        </TooltipTrigger>
        <TooltipContent className="whitespace-pre-line">{content}</TooltipContent>
      </Tooltip>
    ),
  };
}

/** Whether some of a text is hidden behind its "…". */
export function isCut({ scrollWidth, clientWidth, scrollHeight, clientHeight }: Element): boolean {
  return scrollWidth > clientWidth || scrollHeight > clientHeight;
}
