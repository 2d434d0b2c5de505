/*
 * Draws the title, the search field and one button that steps back or closes, depending on the
 * level. It keeps no state: the texts come in as props, and clicks, key presses and typed text go
 * straight to the callbacks.
 */
import type { KeyboardEvent } from 'react';
import { Button } from '../../../kit/Button';
import { MvCrossLine } from '../../../kit/icons/sharedIcons';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { Search } from '../../ui/Search';

interface BuiltInDrawerHeaderProps {
  level: number;
  searchValue: string;
  /** A pressed key is searched for, which may have left no text. */
  hasShortcutSearchValue?: boolean;
  /**
   * Called at every level; the receiver decides between stepping back and closing.
   */
  onButtonClick: () => void;
  onSearchKeyDown: (event: KeyboardEvent) => void;
  onSearchValueChange: (text: string) => void;
}

export function BuiltInDrawerHeader({
  level,
  searchValue,
  hasShortcutSearchValue = false,
  onButtonClick,
  onSearchKeyDown,
  onSearchValueChange,
}: BuiltInDrawerHeaderProps) {
  // Both icons sit in the same button, so it stays in place when the level changes. "|| undefined"
  // leaves data-step out at level 1, where React would write false as the text "false".
  return (
    <header className="flex flex-col gap-3 pt-4 pb-3">
      <div className="flex items-center gap-2">
        <Button
          variant="ghost"
          size="icon-xs"
          className="-ml-1"
          aria-label={t(level > 1 ? 'Console.back' : 'Console.close')}
          data-step={level > 1 || undefined}
          onClick={onButtonClick}
        >
          {level > 1 ? (
            <MvDynamicIcon name="arrow-left-line" size={16} />
          ) : (
            <MvCrossLine size={16} />
          )}
        </Button>
        <h2 className="truncate font-semibold text-base">{t('BuiltIn.title')}</h2>
      </div>
      <Search
        variant="drawer"
        placeholder={t('Search.placeholder')}
        value={searchValue}
        onValueChange={onSearchValueChange}
        clearVisible={searchValue !== '' || hasShortcutSearchValue}
        onKeyDown={onSearchKeyDown}
      />
    </header>
  );
}
