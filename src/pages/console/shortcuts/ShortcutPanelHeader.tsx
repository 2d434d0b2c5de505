/*
 * Draws the top line of a panel: a close button, a title that is cut off when room is short, and
 * optional content after it.
 */
import type { ReactNode } from 'react';
import { Button } from '../../kit/Button';
import { t } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';

interface ShortcutPanelHeaderProps {
  title: string;
  onClose: () => void;
  /**
   * Replaces the cross only; the button keeps its label and its action.
   */
  closeIcon?: ReactNode;
  /** Stands at the right end. */
  children?: ReactNode;
}

export function ShortcutPanelHeader({
  title,
  onClose,
  closeIcon = <MvDynamicIcon name="cross-line" />,
  children,
}: ShortcutPanelHeaderProps) {
  return (
    <header className="-my-0.5 flex h-7 items-center gap-1.5">
      <Button
        variant="ghost"
        size="icon-sm"
        className="-ml-1.5"
        aria-label={t('Console.close')}
        onClick={onClose}
      >
        {closeIcon}
      </Button>
      <h2 className="min-w-0 flex-1 truncate font-semibold text-base">{title}</h2>
      {children}
    </header>
  );
}
