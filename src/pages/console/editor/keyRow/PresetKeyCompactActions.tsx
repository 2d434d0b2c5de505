import { type PointerEvent, useEffect, useRef, useState } from 'react';
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import { hasPointerCome } from '../../../kit/hoverListeners';
import { hasStoodThere } from '../../../kit/steadyAim';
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
  const hasCome = useRef(false);
  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(closing.current), []);

  const show = (action: CompactAction | null, isHeld: boolean) => {
    clearTimeout(closing.current);
    onActionOpen?.();
    setOpenAction(action);
    onActionActiveChange?.(isHeld);
  };
  const letGo = () => {
    clearTimeout(closing.current);
    closing.current = setTimeout(() => {
      setOpenAction(null);
      onActionActiveChange?.(false);
    }, CLOSE_DELAY);
  };

  /** Not while a hand only passes on its way to what has stood there before. */
  const openUnder = (event: PointerEvent<HTMLElement>, action: CompactAction) => {
    const { currentTarget: icon } = event;
    if (!isLevelMenu(action) || !hasCome.current || !hasStoodThere(icon, event)) return;
    anchor.current = icon;
    show(action, true);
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
            onPointerEnter={event => {
              // Also back from its own menu, which would close.
              hasCome.current = openAction === action || hasPointerCome(event);
              openUnder(event, action);
            }}
            // Who comes before the icon has stood there for a while gets the menu with the next move.
            onPointerMove={event => openAction !== action && openUnder(event, action)}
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
