import { useEffect, useRef, useState } from 'react';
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
import { KeyActionArea, type KeyDetails, morvaneKeyIdToDetailsMap } from '../../keys/keyModel';
import { getPresetKeyConfigActionTextOrId } from '../../presets/actionText';
import { setPresetKeyConfigClearConfig } from '../../presets/editKeyConfig';
import {
  getPresetKeyConfigForwardByKeyId,
  getPresetKeyConfigReverseByKeyId,
} from '../../presets/keyConfigReads';
import { MoreMenuEntries } from './MoreMenuEntries';
import { moreMenuPositionConfig } from './moreMenuPlacement';
import { PresetKeyCompactActions } from './PresetKeyCompactActions';
import { ShortcutDescEditor } from './ShortcutDescEditor';
import { useBarInSight } from './useBarInSight';
import { useKeyValue } from './useKeyValue';
import { useMoreMenu } from './useMoreMenu';

export interface PresetKeyEditProps {
  keyId: number;
  compact?: boolean;
  cardRowIndex?: number;
  onCompactActiveActionAreaChange?: (area: KeyActionArea | null) => void;
}

/** The controls of a key's row; none for a key that does nothing. */
export function PresetKeyEdit(props: PresetKeyEditProps) {
  const { keyId } = props;
  const details = morvaneKeyIdToDetailsMap.get(keyId);
  const isSet = useKeyValue(hasText, keyId).value;
  return isSet && details ? <KeyEditor {...props} details={details} /> : null;
}

function hasText(keyId: number): boolean {
  const actions = [
    getPresetKeyConfigForwardByKeyId(keyId),
    getPresetKeyConfigReverseByKeyId(keyId),
  ];
  return actions.some(action => {
    const { text, textId } = getPresetKeyConfigActionTextOrId(action);
    return text !== '' || textId !== '';
  });
}

const iconButton = 'text-[#8e8e93] hover:text-foreground';

function KeyEditor({
  keyId,
  details,
  compact = false,
  cardRowIndex,
  onCompactActiveActionAreaChange,
}: PresetKeyEditProps & { details: KeyDetails }) {
  const [isBarHeld, setIsBarHeld] = useState(false);
  const [descAnchor, setDescAnchor] = useState<DOMRect | null>(null);
  const isRenamedByKeyboard = useRef(false);
  const reportActiveArea = useActiveAreaReport(onCompactActiveActionAreaChange);
  const menu = useMoreMenu({
    compact,
    cardRowIndex,
    onActiveAreaChange(area) {
      if (area) setIsBarHeld(false);
      reportActiveArea('more', area);
    },
  });

  const barRef = useRef<HTMLDivElement>(null);
  useBarInSight(barRef);

  const { slideClassName, ...place } = menu.placement ?? {};

  return (
    <div
      ref={barRef}
      data-compact-action-bar={compact ? '' : undefined}
      className={cn(
        'flex items-center gap-0.5',
        compact && [
          // Out of the pointer's way, but still what its menu is measured from.
          'pointer-events-none absolute top-0.5 left-full z-10 h-8 pl-3 opacity-0',
          'group-hover/key-row:pointer-events-auto group-hover/key-row:opacity-100',
          'has-focus-visible:opacity-100',
          // A white pill around the icons: they may lie over the controller's picture or another card.
          'before:absolute before:inset-y-0.5 before:-right-0.5 before:left-2.5 before:-z-10 before:rounded-full before:bg-white before:shadow-[0_1px_3px_rgb(0_0_0/14%)]',
          isBarHeld && 'pointer-events-auto opacity-100',
        ],
      )}
    >
      <PresetKeyCompactActions
        keyId={keyId}
        morvaneKeyDetail={details}
        actionButtonClassName={cn(iconButton, !compact && '@max-xl:hidden')}
        onActionOpen={() => menu.setOpen(false)}
        onActionActiveChange={active => {
          setIsBarHeld(active);
          reportActiveArea('compact', active ? KeyActionArea.Reverse : null);
        }}
      />
      <DropdownMenu open={menu.isOpen} onOpenChange={menu.setOpen} modal={false}>
        <DropdownMenuTrigger asChild>
          <Button
            ref={menu.buttonRef}
            type="button"
            variant="ghost"
            size="icon-xs"
            aria-label={t('PresetKeyConfig.more')}
            className={cn(iconButton, menu.isOpen && 'bg-hover')}
            // It opens when it is let go.
            onPointerDown={event => event.preventDefault()}
            onClick={event => {
              event.stopPropagation();
              menu.setOpen(!menu.isOpen);
            }}
          >
            <MvDynamicIcon name="more-line" size={18} />
          </Button>
        </DropdownMenuTrigger>
        {menu.isOpen && (
          <DropdownMenuContent
            ref={menu.menuRef}
            side="right"
            alignOffset={4}
            collisionPadding={moreMenuPositionConfig.boundaryPadding}
            {...(compact && { ...place, avoidCollisions: false })}
            className={cn(
              'text-[13px]',
              // As high as it needs to be: only then can it be placed so that it fits.
              compact && ['max-h-[calc(100vh-48px)] animate-slide-in', slideClassName],
            )}
            onClick={event => event.stopPropagation()}
            onCloseAutoFocus={menu.focusRowWithoutButton}
          >
            <MoreMenuEntries
              keyId={keyId}
              canClear={compact}
              onEditDescriptions={() => {
                isRenamedByKeyboard.current = isKeyboardInUse();
                setDescAnchor(menu.getPlace() ?? null);
              }}
            />
          </DropdownMenuContent>
        )}
      </DropdownMenu>
      {!compact && (
        <Button
          type="button"
          variant="ghost"
          size="icon-xs"
          aria-label={t('PresetKeyConfig.empty')}
          className={iconButton}
          onClick={event => {
            event.stopPropagation();
            setPresetKeyConfigClearConfig(keyId);
          }}
        >
          <MvDynamicIcon name="cross-line" size={16} />
        </Button>
      )}
      {descAnchor && (
        <ShortcutDescEditor
          keyId={keyId}
          anchor={descAnchor}
          onClose={() => setDescAnchor(null)}
          onCloseAutoFocus={event => {
            event.preventDefault();
            // Typing a name does not make a keyboard user of a painter.
            if (isRenamedByKeyboard.current) menu.buttonRef.current?.focus();
          }}
        />
      )}
    </div>
  );
}

type RowMenu = 'more' | 'compact';

/** Tells the row's host which side the open menu belongs to. */
function useActiveAreaReport(onChange?: (area: KeyActionArea | null) => void) {
  const activeMenu = useRef<RowMenu | null>(null);
  const latest = useRef(onChange);
  latest.current = onChange;
  // The controls may go while a menu is open.
  useEffect(() => () => void (activeMenu.current && latest.current?.(null)), []);

  return (menu: RowMenu, area: KeyActionArea | null) => {
    // The word of a menu that another has followed comes too late.
    if (!area && activeMenu.current !== menu) return;
    activeMenu.current = area && menu;
    onChange?.(area);
  };
}
