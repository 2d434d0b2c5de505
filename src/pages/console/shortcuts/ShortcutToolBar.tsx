/*
 * Puts a keyboard and a mouse button beside the search box that comes in as children. Which tool
 * is open lives with the caller: a click only reports the tool's name, and openTool comes back to
 * mark one button or neither.
 */
import { motion } from 'motion/react';
import type { ReactNode } from 'react';
import { t } from '../../kit/translations';
import { ShortcutToolButton } from './ShortcutToolButton';

export type ShortcutTool = 'keyboard' | 'mouse';

interface ShortcutToolBarProps {
  /** The search needs their place. */
  hidden: boolean;
  openTool: ShortcutTool | null;
  onToggleTool: (tool: ShortcutTool) => void;
  /** The search box. */
  children: ReactNode;
}

export function ShortcutToolBar({
  hidden,
  openTool,
  onToggleTool,
  children,
}: ShortcutToolBarProps) {
  // The buttons stay mounted while hidden, so inert is what keeps them from clicks and focus;
  // opacity 0 alone would not. From zero width they grow into the room the children leave. They
  // fade out at once, but wait 0.2 s before they fade in.
  return (
    <div className="flex shrink-0 justify-end">
      <motion.div
        className="flex w-0 grow gap-2"
        inert={hidden}
        initial={false}
        animate={{ opacity: hidden ? 0 : 1 }}
        transition={{ duration: 0.1, ease: 'easeOut', delay: hidden ? 0 : 0.2 }}
      >
        <ShortcutToolButton
          active={openTool === 'keyboard'}
          iconName="keyboard-line"
          label={t('ShortcutPanel.keyboard')}
          onClick={() => onToggleTool('keyboard')}
        />
        <ShortcutToolButton
          active={openTool === 'mouse'}
          iconName="mouse-line"
          label={t('ShortcutPanel.mouse')}
          onClick={() => onToggleTool('mouse')}
        />
      </motion.div>
      {children}
    </div>
  );
}
