import { AnimatePresence, motion } from 'motion/react';
import type { ReactNode } from 'react';
import { drawerMotionTransition, listContentMotionTransition } from './transitions';

interface BuiltInDrawerColumnProps {
  width: number;
  /** There is a column at its left. */
  isBeside?: boolean;
  inert?: boolean;
  /** Another key exchanges the content. */
  transitionKey: string;
  reduceMotion: boolean;
  children: ReactNode;
}

/** Grows and shrinks with what is open beside it. */
export function BuiltInDrawerColumn({
  width,
  isBeside = false,
  inert,
  transitionKey,
  reduceMotion,
  children,
}: BuiltInDrawerColumnProps) {
  const paddingLeft = isBeside ? 6 : 0;
  return (
    <motion.div
      className="h-full shrink-0 overflow-hidden"
      inert={inert}
      initial={{ width: 0, paddingLeft: 0 }}
      animate={{ width, paddingLeft }}
      exit={{ width: 0, paddingLeft: 0 }}
      transition={reduceMotion ? { duration: 0 } : drawerMotionTransition}
    >
      <BuiltInColumnContent transitionKey={transitionKey} reduceMotion={reduceMotion}>
        {children}
      </BuiltInColumnContent>
    </motion.div>
  );
}

/** New content comes in from the right while the old leaves to the left. */
function BuiltInColumnContent({
  transitionKey,
  reduceMotion,
  children,
}: {
  transitionKey: string;
  reduceMotion: boolean;
  children: ReactNode;
}) {
  if (reduceMotion) return <div className="h-full">{children}</div>;
  return (
    // As narrow as it ever stands: a column that comes or goes is cut instead of its texts.
    <div className="relative h-full min-w-41 overflow-hidden">
      <AnimatePresence initial={false}>
        <motion.div
          key={transitionKey}
          className="absolute inset-0"
          initial={{ opacity: 0, x: 6 }}
          animate={{ opacity: 1, x: 0 }}
          exit={{ opacity: 0, x: -6 }}
          transition={listContentMotionTransition}
        >
          {children}
        </motion.div>
      </AnimatePresence>
    </div>
  );
}
