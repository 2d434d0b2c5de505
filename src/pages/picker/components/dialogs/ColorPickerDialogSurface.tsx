/*
 * Lays out a dialog as a header above a column of message, checkbox and footer. Its measures come
 * from `dialogSize`, where `getColorPickerDialogHeight` adds up the same header, paddings, gaps
 * and borders. A row or gap that is added here must be counted there as well, or the content no
 * longer fits its window.
 */
import type { ReactNode } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { getFloatingBackground } from '../../state/looks/floatingSurfaces';
import {
  DIALOG_BODY_PADDING_BOTTOM,
  DIALOG_BODY_PADDING_TOP,
  DIALOG_BODY_PADDING_X,
  DIALOG_HEADER_HEIGHT,
  DIALOG_ROW_GAP,
} from './dialogSize';
import { DIALOG_TEXT_CLASS } from './dialogText';

/** The card that fills a dialog's window. */
export function ColorPickerDialogSurface({
  theme,
  title,
  content,
  checkbox,
  footer,
}: {
  theme: ColorPickTheme;
  title: string;
  content: ReactNode;
  /**
   * When left out, its flex gap disappears too, just as the height calculation expects.
   */
  checkbox?: ReactNode;
  footer: ReactNode;
}) {
  const isLight = theme === 'light';
  // The message alone grows and shrinks, so the footer sits at the bottom. The header's line
  // height equals its height, which centres the single line of the title.
  return (
    <section
      data-color-picker-theme={theme}
      className={cn(
        'flex h-full flex-col rounded-[10px] border select-none',
        isLight ? 'border-white/45 text-black/80' : 'border-white/5 text-white/80',
      )}
      style={{ background: getFloatingBackground('dialog', theme) }}
    >
      <header
        className={cn('shrink-0 truncate text-xs', isLight ? 'text-black/65' : 'text-white/65')}
        style={{
          height: DIALOG_HEADER_HEIGHT,
          lineHeight: `${DIALOG_HEADER_HEIGHT}px`,
          paddingInline: DIALOG_BODY_PADDING_X,
        }}
      >
        {title}
      </header>
      <div
        className="flex min-h-0 grow flex-col"
        style={{
          gap: DIALOG_ROW_GAP,
          padding: `${DIALOG_BODY_PADDING_TOP}px ${DIALOG_BODY_PADDING_X}px ${DIALOG_BODY_PADDING_BOTTOM}px`,
        }}
      >
        <div className={cn('min-h-0 grow', DIALOG_TEXT_CLASS)}>{content}</div>
        {checkbox}
        {footer}
      </div>
    </section>
  );
}
