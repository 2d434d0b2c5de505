import { useEffect, useRef, useState } from 'react';
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import type { KeyDetails } from '../../keys/keyModel';
import { setPresetKeyConfigSpeed, setPresetKeyConfigVib } from '../../presets/editKeyConfig';
import { Popover, PopoverAnchor, PopoverContent } from '../../ui/Popover';
import { getFeedbackIcon } from './feedbackLevels';
import { getSpeedLevel, getVibrationLevel, isTurningKey } from './keyLevels';
import { PresetKeyFeedbackMenu } from './PresetKeyFeedbackMenu';
import { useKeyValue } from './useKeyValue';

type CompactAction = 'wave' | 'rotate' | 'keys' | 'delay';

const rotateCompactActionList = [{ action: 'wave' }, { action: 'rotate' }] as const;
const keyCompactActionList = [
  { action: 'keys', icon: 'km-std-line' },
  { action: 'delay', icon: 'km-delay-line' },
] as const;

export function getCompactActionList(details: Pick<KeyDetails, 'rotate' | 'ball'>) {
  return isTurningKey(details) ? rotateCompactActionList : keyCompactActionList;
}

/** A hand that only passes, on its way to another button, would press a level. */
const OPEN_DELAY = 100;
const CLOSE_DELAY = 100;

const isLevelMenu = (action: CompactAction | null): action is 'wave' | 'rotate' =>
  action === 'wave' || action === 'rotate';

interface PresetKeyCompactActionsProps {
  keyId: number;
  morvaneKeyDetail: KeyDetails;
  actionButtonClassName?: string;
  /** Other menus of the row make way. */
  onActionOpen?: () => void;
  /** Whether the pointer holds a menu open. */
  onActionActiveChange?: (active: boolean) => void;
}

/** Small icons for what a key feels like. The menu of a turning key's levels opens under the pointer. */
export function PresetKeyCompactActions({
  keyId,
  morvaneKeyDetail,
  actionButtonClassName,
  onActionOpen,
  onActionActiveChange,
}: PresetKeyCompactActionsProps) {
  const [openAction, setOpenAction] = useState<CompactAction | null>(null);
  const anchor = useRef<HTMLElement | null>(null);
  /** Else the icon has come to the pointer. */
  const hasMovedOnIcon = useRef(false);
  /** Opens or closes a menu of levels. */
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const show = (action: CompactAction | null, isHeld: boolean) => {
    clearTimeout(timer.current);
    onActionOpen?.();
    setOpenAction(action);
    onActionActiveChange?.(isHeld);
  };
  const letGo = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      setOpenAction(null);
      onActionActiveChange?.(false);
    }, CLOSE_DELAY);
  };
  const openUnder = (icon: HTMLElement, action: CompactAction) => {
    const open = () => {
      anchor.current = icon;
      show(action, true);
    };
    clearTimeout(timer.current);
    // From a neighbour's menu, or back from its own, which would close.
    if (openAction) open();
    else timer.current = setTimeout(open, OPEN_DELAY);
  };

  const levels = {
    wave: useKeyValue(getVibrationLevel, keyId).value,
    rotate: useKeyValue(getSpeedLevel, keyId).value,
  };
  const isLevel = isLevelMenu(openAction);
  const setLevel = openAction === 'wave' ? setPresetKeyConfigVib : setPresetKeyConfigSpeed;

  return (
    <>
      {getCompactActionList(morvaneKeyDetail).map(entry => {
        const { action } = entry;
        const isLevelAction = isLevelMenu(action);
        return (
          <Button
            key={action}
            type="button"
            variant="ghost"
            size="icon-xs"
            // The keyboard finds all of this in the row's menu.
            tabIndex={-1}
            aria-hidden={true}
            className={cn(actionButtonClassName, openAction === action && 'bg-hover')}
            onPointerEnter={() => {
              hasMovedOnIcon.current = false;
            }}
            onPointerMove={({ currentTarget, movementX, movementY }) => {
              if (!isLevelAction || hasMovedOnIcon.current || !(movementX || movementY)) return;
              hasMovedOnIcon.current = true;
              openUnder(currentTarget, action);
            }}
            onPointerLeave={isLevelAction ? letGo : undefined}
            onClick={event => {
              event.stopPropagation();
              if (isLevelAction) return;
              anchor.current = event.currentTarget;
              show(openAction === action ? null : action, false);
            }}
          >
            <MvDynamicIcon
              name={
                'icon' in entry ? entry.icon : getFeedbackIcon(entry.action, levels[entry.action])
              }
              size={18}
            />
          </Button>
        );
      })}
      {openAction && (
        <Popover
          key={openAction}
          open={true}
          // Only the pointer that leaves closes a menu of levels.
          onOpenChange={() => !isLevel && show(null, false)}
        >
          <PopoverAnchor virtualRef={anchor} />
          <PopoverContent
            sideOffset={0}
            onPointerEnter={() => isLevel && show(openAction, true)}
            onPointerLeave={() => isLevel && letGo()}
            onClick={event => event.stopPropagation()}
            onOpenAutoFocus={event => event.preventDefault()}
            onCloseAutoFocus={event => event.preventDefault()}
            onInteractOutside={event => {
              // A click on its icon closes it by itself.
              if (anchor.current?.contains(event.target as Node)) event.preventDefault();
            }}
          >
            {isLevel ? (
              <PresetKeyFeedbackMenu
                type={openAction}
                value={levels[openAction]}
                onChange={level => setLevel(keyId, level)}
              />
            ) : (
              <p className="px-1 text-[#737780]">{t('PresetKeyConfig.keyActionHint')}</p>
            )}
          </PopoverContent>
        </Popover>
      )}
    </>
  );
}
