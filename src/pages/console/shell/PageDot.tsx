/*
 * Draws a small round button with a tooltip, filled when active and hollow otherwise. The filled
 * dot has the same `layoutId` in every `PageDot`, so Motion slides it from the old button to the
 * new one; this needs just one active dot at a time.
 */
import { motion } from 'motion/react';
import { Tooltip, TooltipContent, TooltipTrigger } from '../ui/Tooltip';

interface PageDotProps {
  active: boolean;
  /**
   * Serves both as the tooltip's text and as the accessible name, since the button itself holds no
   * text.
   */
  label: string;
  onClick: () => void;
}

export function PageDot({ active, label, onClick }: PageDotProps) {
  return (
    <Tooltip disableHoverableContent>
      <TooltipTrigger asChild>
        <button
          type="button"
          aria-label={label}
          aria-pressed={active}
          onClick={onClick}
          className="flex size-4 items-center justify-center rounded-full outline-none transition-colors not-aria-pressed:hover:bg-hover focus-visible:ring-2 focus-visible:ring-ring"
        >
          {active ? (
            <motion.span
              layoutId="view-switch-active-dot"
              transition={{ duration: 0.18 }}
              className="size-2 rounded-full bg-[#2b2b2c]"
            />
          ) : (
            <span className="size-2 rounded-full border border-[#6d6d6f]" />
          )}
        </button>
      </TooltipTrigger>
      <TooltipContent side="right">{label}</TooltipContent>
    </Tooltip>
  );
}
