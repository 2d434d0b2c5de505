import { type ComponentProps, type RefObject, useState } from 'react';
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuTrigger,
} from '../../../kit/menu/DropdownMenu';
import { isKeyboardInUse } from '../../../kit/menu/isKeyboardInUse';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { menuLook } from '../../ui/menuLook';
import { MoreMenuEntries } from './MoreMenuEntries';
import { moreMenuPositionConfig } from './moreMenuPlacement';
import { ShortcutDescEditor } from './ShortcutDescEditor';

/** Of the buttons at the end of a key's row. */
export const rowButtonLook = 'text-[#8e8e93] hover:text-foreground';

interface MoreMenuProps extends ComponentProps<typeof DropdownMenuContent> {
  keyId: number;
  isOpen: boolean;
  setOpen: (isOpen: boolean) => void;
  buttonRef: RefObject<HTMLButtonElement | null>;
  /** Where the user has seen the menu, for the names that follow it. */
  getPlace: () => DOMRect | undefined;
  /** There is no other button for it. */
  canClear?: boolean;
}

/** All that can be done to a key, and the names of its shortcuts. */
export function MoreMenu({
  keyId,
  isOpen,
  setOpen,
  buttonRef,
  getPlace,
  canClear = false,
  className,
  ...place
}: MoreMenuProps) {
  const [descAnchor, setDescAnchor] = useState<DOMRect | null>(null);
  return (
    <>
      <DropdownMenu open={isOpen} onOpenChange={setOpen} modal={false}>
        <DropdownMenuTrigger asChild>
          <Button
            ref={buttonRef}
            type="button"
            variant="ghost"
            size="icon-xs"
            aria-label={t('PresetKeyConfig.more')}
            className={cn(rowButtonLook, isOpen && 'bg-hover')}
            // It opens when it is let go.
            onPointerDown={event => event.preventDefault()}
            onClick={event => {
              event.stopPropagation();
              setOpen(!isOpen);
            }}
          >
            <MvDynamicIcon name="more-line" size={18} />
          </Button>
        </DropdownMenuTrigger>
        {isOpen && (
          <DropdownMenuContent
            side="right"
            collisionPadding={moreMenuPositionConfig.boundaryPadding}
            className={cn(menuLook, className)}
            onClick={event => event.stopPropagation()}
            {...place}
          >
            <MoreMenuEntries
              keyId={keyId}
              canClear={canClear}
              onEditDescriptions={() => setDescAnchor(getPlace() ?? null)}
            />
          </DropdownMenuContent>
        )}
      </DropdownMenu>
      {descAnchor && (
        <ShortcutDescEditor
          keyId={keyId}
          anchor={descAnchor}
          onClose={() => setDescAnchor(null)}
          onCloseAutoFocus={event => {
            event.preventDefault();
            if (isKeyboardInUse()) buttonRef.current?.focus();
          }}
        />
      )}
    </>
  );
}
