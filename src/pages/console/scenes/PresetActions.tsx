/*
 * Gives one preset its menu of actions and a popover for a new name, both placed by the same
 * button. The row that renders it owns the menu's open state, while the popover's state is kept
 * here. Selecting Rename opens the popover, and when either of the two closes, focus goes back to
 * the row.
 */
import { type RefObject, useState } from 'react';
import type { ScenePresetEntry } from '../../../common/preset/sceneList';
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '../../kit/menu/DropdownMenu';
import { t } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import { menuLook } from '../ui/menuLook';
import { Popover, PopoverAnchor } from '../ui/Popover';
import { RenamePreset } from './RenamePreset';

interface PresetActionsProps {
  preset: ScenePresetEntry;
  /**
   * Owned by the row, because ArrowRight there opens this menu just as a click on the button here
   * does.
   */
  open: boolean;
  onOpenChange: (open: boolean) => void;
  /** Where the arrow keys go on afterwards. */
  rowRef: RefObject<HTMLElement | null>;
}

/** The menu of one preset. It stands beside the preset's row, not in it: what is done here chooses nothing. */
export function PresetActions({ preset, open, onOpenChange, rowRef }: PresetActionsProps) {
  // Held outside the menu's content, which goes away once Rename is selected, while the popover
  // has to remain.
  const [isRenaming, setRenaming] = useState(false);
  // Without preventDefault the closing menu or popover would move focus by its own rule, and the
  // arrow keys would no longer go on from the row.
  const focusRow = (event: Event) => {
    event.preventDefault();
    rowRef.current?.focus();
  };
  // Popover wraps menu so that one button can be anchor and trigger at once. When not hovered it
  // is transparent but still laid out, so the popover has a place to stand beside.
  return (
    <Popover modal open={isRenaming} onOpenChange={setRenaming}>
      <DropdownMenu open={open} onOpenChange={onOpenChange}>
        <PopoverAnchor asChild>
          <DropdownMenuTrigger asChild>
            <Button
              variant="ghost"
              size="icon-xs"
              aria-label={t('ScenePreset.more')}
              className="absolute top-2 right-2 opacity-0 group-hover:opacity-100 data-[state=open]:opacity-100"
            >
              <MvDynamicIcon name="more-line" size={16} />
            </Button>
          </DropdownMenuTrigger>
        </PopoverAnchor>
        <DropdownMenuContent
          side="right"
          sideOffset={8}
          className={cn(menuLook, 'min-w-36')}
          onCloseAutoFocus={focusRow}
        >
          <DropdownMenuItem onSelect={() => setRenaming(true)}>
            <MvDynamicIcon name="pen-line" size={16} />
            {t('ScenePreset.rename')}
          </DropdownMenuItem>
          <DropdownMenuItem>
            <MvDynamicIcon name="copy-line" size={16} />
            {t('ScenePreset.copy')}
          </DropdownMenuItem>
          <DropdownMenuItem>
            <MvDynamicIcon name="export-line" size={16} />
            {t('ScenePreset.export')}
          </DropdownMenuItem>
          <DropdownMenuItem>
            <MvDynamicIcon name="delete-line" size={16} />
            {t('ScenePreset.delete')}
          </DropdownMenuItem>
        </DropdownMenuContent>
      </DropdownMenu>
      <RenamePreset preset={preset} close={() => setRenaming(false)} onCloseAutoFocus={focusRow} />
    </Popover>
  );
}
