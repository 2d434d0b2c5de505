import { useSignal } from '@preact/signals-react';
import { motion } from 'motion/react';
import type { ReactNode } from 'react';
import { ViewMode, viewMode } from './viewMode';

/** From top to bottom. */
const PAGE_INDEX = { [ViewMode.Dezuder]: 0, [ViewMode.List]: 1 };

/** Both views stand one above the other and keep their state; the window shows one, and slides. */
export function ViewStack({ cards, list }: { cards: ReactNode; list: ReactNode }) {
  const isSliding = useSignal(false);
  return (
    <main className="relative min-w-0 grow overflow-hidden">
      <motion.div
        className="h-full"
        initial={false}
        animate={{ y: `${-100 * PAGE_INDEX[viewMode.value]}%` }}
        transition={{ duration: 0.2, ease: 'easeOut' }}
        onAnimationStart={() => {
          isSliding.value = true;
        }}
        onAnimationComplete={() => {
          isSliding.value = false;
        }}
      >
        <View mode={ViewMode.Dezuder} isSliding={isSliding}>
          {cards}
        </View>
        <View mode={ViewMode.List} isSliding={isSliding}>
          {list}
        </View>
      </motion.div>
    </main>
  );
}

interface ViewProps {
  mode: ViewMode;
  isSliding: { readonly value: boolean };
  children: ReactNode;
}

/** Out of sight, a view takes no focus, and costs no layout while panels open beside the other one. */
function View({ mode, isSliding, children }: ViewProps) {
  const isShown = viewMode.value === mode;
  return (
    <section
      className="h-full"
      inert={!isShown}
      style={{ contentVisibility: isShown || isSliding.value ? 'visible' : 'hidden' }}
    >
      {children}
    </section>
  );
}
