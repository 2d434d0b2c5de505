/*
 * Draws the switch between the two ways to edit keys, half way down the left edge. It keeps no
 * state of its own: the buttons and dots read viewMode, which comes from the user's settings, and
 * a click goes back there through setViewMode. The layout mode decides whether the switch shows
 * dots or icon buttons, and edit mode hides it as a whole.
 */
import { AnimatePresence, motion } from 'motion/react';
import type { ReactNode } from 'react';
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import { t } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import {
  mappingModulesEditModeEnabled,
  mappingModulesResourceLayoutMode,
} from '../resources/resources';
import { Tooltip, TooltipContent, TooltipTrigger } from '../ui/Tooltip';
import { PageDot } from './PageDot';
import { setViewMode, ViewMode, viewMode } from './viewMode';

/**
 * In pixels. The highlight is placed by these two numbers and not by measuring, so they have to
 * match the height that the buttons are drawn with.
 */
const BUTTON_SIZE = 36;
const BUTTON_GAP = 4;

/** Between cards and list; narrow where an open panel leaves less room. */
export function ViewSwitch() {
  // The hidden switch stays mounted so that it can fade. It therefore has to be inert and let the
  // pointer through, or buttons that nobody sees could still be pressed.
  const isHidden = mappingModulesEditModeEnabled.value;
  const isCompact = mappingModulesResourceLayoutMode.value === 'mini';
  return (
    <motion.nav
      className={cn(
        'absolute top-1/2 left-0 z-10 -translate-y-1/2',
        isHidden && 'pointer-events-none',
      )}
      initial={false}
      animate={{ opacity: isHidden ? 0 : 1, x: isCompact ? 0 : 16 }}
      transition={{ duration: 0.2 }}
      inert={isHidden}
    >
      <AnimatePresence mode="wait" initial={false}>
        {isCompact ? (
          <Form key="compact">
            <CompactForm />
          </Form>
        ) : (
          <Form key="full">
            <FullForm />
          </Form>
        )}
      </AnimatePresence>
    </motion.nav>
  );
}

/**
 * Each transition belongs to the state that is being entered: leaving takes 0.2 s and coming 0.1
 * s, one after the other.
 */
const switchMotion = {
  initial: { opacity: 0, x: -16, transition: { duration: 0.2, ease: 'easeIn' } },
  animate: { opacity: 1, x: 0, transition: { duration: 0.1, ease: 'easeOut' } },
  exit: { opacity: 0, x: '-32px', transition: { duration: 0.2, ease: 'easeIn' } },
} as const;

/** One form leaves before the other one comes. */
function Form({ children }: { children: ReactNode }) {
  // The exit is played only because each Form is a direct child of AnimatePresence with a key of
  // its own.
  return (
    <motion.div variants={switchMotion} initial="initial" animate="animate" exit="exit">
      {children}
    </motion.div>
  );
}

function CompactForm() {
  return (
    <div className="flex h-[42px] w-[22px] flex-col items-center justify-center rounded-r-xl bg-white shadow-[0_0_6px_rgb(0_0_0/16%)]">
      <PageDot
        active={viewMode.value === ViewMode.Dezuder}
        label={t('ViewSwitch.cardMode')}
        onClick={() => setViewMode(ViewMode.Dezuder)}
      />
      <PageDot
        active={viewMode.value === ViewMode.List}
        label={t('ViewSwitch.listMode')}
        onClick={() => setViewMode(ViewMode.List)}
      />
    </div>
  );
}

function FullForm() {
  // Cards are the first button, at 0; the list is the second, at 36 + 4 = 40. Whoever reorders the
  // buttons has to change this, too.
  const highlightTop = viewMode.value === ViewMode.List ? BUTTON_SIZE + BUTTON_GAP : 0;
  // The highlight is absolute, so it takes no gap in the column. It comes before the buttons,
  // which are relative and so are painted over it.
  return (
    <div className="relative flex flex-col" style={{ gap: BUTTON_GAP }}>
      <motion.span
        className="absolute inset-x-0 top-0 rounded-lg bg-[#f2f2f7]"
        style={{ height: BUTTON_SIZE }}
        initial={false}
        animate={{ y: highlightTop }}
        transition={{ duration: 0.2, ease: 'easeOut' }}
      />
      <ModeButton mode={ViewMode.Dezuder} icon="card-mode-line" label={t('ViewSwitch.cardMode')} />
      <ModeButton mode={ViewMode.List} icon="lists-line" label={t('ViewSwitch.listMode')} />
    </div>
  );
}

function ModeButton({ mode, icon, label }: { mode: ViewMode; icon: string; label: string }) {
  const isActive = viewMode.value === mode;
  // The button shows nothing but an icon, so the label is used twice: for screen readers and in
  // the tooltip.
  return (
    <Tooltip disableHoverableContent>
      <TooltipTrigger asChild>
        <Button
          variant="ghost"
          size="icon-lg"
          aria-label={label}
          aria-pressed={isActive}
          onClick={() => setViewMode(mode)}
          className={cn('relative text-[#8e8e93]', isActive && 'text-[#2b2b2c]')}
        >
          <MvDynamicIcon name={icon} size={20} />
        </Button>
      </TooltipTrigger>
      <TooltipContent side="right">{label}</TooltipContent>
    </Tooltip>
  );
}
