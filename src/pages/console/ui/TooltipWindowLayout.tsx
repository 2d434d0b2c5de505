import { motion } from 'motion/react';
import type { ReactNode } from 'react';
import { cn } from '../../kit/cn';
import { areWindowsCut } from '../../kit/platform';

export type TooltipWindowSide = 'top' | 'bottom' | 'left' | 'right';

/** The bubble grows out of its anchor, from a place that much nearer to it. */
const SHIFT = 8;

const sides: Record<
  TooltipWindowSide,
  { shift: { x?: number; y?: number }; origin: string; room: string; arrow: string }
> = {
  top: {
    shift: { y: SHIFT },
    origin: '50% 100%',
    room: 'pb-2',
    arrow: 'top-full left-1/2 -translate-x-1/2',
  },
  bottom: {
    shift: { y: -SHIFT },
    origin: '50% 0%',
    room: 'pt-2',
    arrow: 'bottom-full left-1/2 -translate-x-1/2 rotate-180',
  },
  left: {
    shift: { x: SHIFT },
    origin: '100% 50%',
    room: 'pr-2',
    arrow: 'left-full top-1/2 -translate-x-[3px] -translate-y-1/2 -rotate-90',
  },
  right: {
    shift: { x: -SHIFT },
    origin: '0% 50%',
    room: 'pl-2',
    arrow: 'right-full top-1/2 translate-x-[3px] -translate-y-1/2 rotate-90',
  },
};

interface TooltipWindowLayoutProps {
  children: ReactNode;
  side?: TooltipWindowSide;
  visible?: boolean;
  onExitComplete?: () => void;
}

/** As large as the tooltip's window: the bubble, its arrow, and room for the shadow. */
export function TooltipWindowLayout({
  children,
  side = 'top',
  visible = true,
  onExitComplete,
}: TooltipWindowLayoutProps) {
  const { shift, origin, room, arrow } = sides[side];
  // A cut window would show the steps of the movement.
  const duration = (seconds: number) => (areWindowsCut ? 0 : seconds);
  return (
    <div className="w-max min-w-full p-2">
      <div className={room}>
        <motion.div
          className="relative"
          style={{ transformOrigin: origin }}
          variants={{
            initial: { scale: 0.72, opacity: 0, ...shift },
            shown: {
              scale: 1,
              opacity: 1,
              x: 0,
              y: 0,
              transition: { duration: duration(0.2), ease: [0.16, 1, 0.3, 1] },
            },
            exit: {
              scale: 0.76,
              opacity: 0,
              ...shift,
              transition: { duration: duration(0.1), ease: [0.4, 0, 1, 1] },
            },
          }}
          // A tooltip that was left before it was drawn also has to end its exit, or its window would stay.
          initial={areWindowsCut && visible ? false : 'initial'}
          animate={visible ? 'shown' : 'exit'}
          onAnimationComplete={state => {
            if (state === 'exit') onExitComplete?.();
          }}
        >
          <div
            className={cn(
              'rounded-lg bg-white px-3 py-1.5 text-[#2b2b2c] text-xs whitespace-nowrap',
              'shadow-[0_0_1px_#00000033,0_1px_2px_#0000001f,0_2px_4px_#0000001a]',
              // Shadows are cut away.
              areWindowsCut && 'border border-[#d1d1d6]',
            )}
          >
            {children}
          </div>
          <svg
            aria-hidden
            width={12}
            height={6}
            className={cn('pointer-events-none absolute', arrow)}
          >
            <path d="M0-1 6 6 12-1z" fill="white" stroke={areWindowsCut ? '#d1d1d6' : undefined} />
          </svg>
        </motion.div>
      </div>
    </div>
  );
}
