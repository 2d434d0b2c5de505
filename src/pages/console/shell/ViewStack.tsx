import { motion } from 'motion/react';
import { type ReactNode, useDeferredValue } from 'react';
import { presetIsLoading } from '../presets/currentPreset';
import { ViewMode, viewMode } from './viewMode';

/** From top to bottom. */
const PAGE_INDEX = { [ViewMode.Dezuder]: 0, [ViewMode.List]: 1 };

/** Both views stand one above the other and keep their state; the window shows one, and slides. */
export function ViewStack({ cards, list }: { cards: ReactNode; list: ReactNode }) {
  const mode = viewMode.value;
  // What another preset is about to replace can only be looked at.
  const isLocked = presetIsLoading.value;
  // The window does not wait for what it does not show.
  const hasBoth = useDeferredValue(true, false);
  return (
    <main className="relative min-w-0 grow overflow-hidden">
      <motion.div
        className="h-full"
        initial={false}
        animate={{ y: `${-100 * PAGE_INDEX[mode]}%` }}
        transition={{ duration: 0.2, ease: 'easeOut' }}
      >
        <section className="h-full" inert={isLocked || mode !== ViewMode.Dezuder}>
          {(hasBoth || mode === ViewMode.Dezuder) && cards}
        </section>
        <section className="h-full" inert={isLocked || mode !== ViewMode.List}>
          {(hasBoth || mode === ViewMode.List) && list}
        </section>
      </motion.div>
    </main>
  );
}
