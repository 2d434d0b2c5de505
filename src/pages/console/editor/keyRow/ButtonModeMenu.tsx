import { useRef, useState } from 'react';
import { ButtonMode } from '../../../../common/preset/keyConfig';
import type { TranslationKey } from '../../../../common/translations';
import {
  DropdownMenuPortal,
  DropdownMenuRadioGroup,
  DropdownMenuRadioItem,
  DropdownMenuSub,
  DropdownMenuSubContent,
  DropdownMenuSubTrigger,
} from '../../../kit/menu/DropdownMenu';
import { t } from '../../../kit/translations';
import { SvgAb, SvgRep, SvgStd, SvgUp } from '../../icons/buttonModeIcons';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { setPresetKeyConfigButtonMode } from '../../presets/editKeyConfig';
import { ChosenMark } from '../../ui/ChosenMark';
import { HoverCard, HoverCardContent, HoverCardTrigger } from '../../ui/HoverCard';
import { menuLook } from '../../ui/menuLook';
import { getButtonMode } from './keyLevels';

const buttonModeToIconUrlMap = {
  [ButtonMode.STANDARD]: SvgStd,
  [ButtonMode.UP]: SvgUp,
  [ButtonMode.REPEAT]: SvgRep,
  [ButtonMode.AB]: SvgAb,
};

interface ButtonModeEntry {
  mode: ButtonMode;
  label: TranslationKey;
  title: TranslationKey;
  desc: TranslationKey;
}

const buttonModes: readonly ButtonModeEntry[] = [
  {
    mode: ButtonMode.STANDARD,
    label: 'PresetKeyConfig.standardMode',
    title: 'PresetKeyConfig.standardMode',
    desc: 'PresetKeyConfig.standardModeHint',
  },
  {
    mode: ButtonMode.UP,
    label: 'PresetKeyConfig.uplift',
    title: 'PresetKeyConfig.uplift',
    desc: 'PresetKeyConfig.upModeHint',
  },
  {
    mode: ButtonMode.REPEAT,
    label: 'PresetKeyConfig.repetitionMode',
    title: 'PresetKeyConfig.repetitionMode',
    desc: 'PresetKeyConfig.repeatModeHint',
  },
  {
    mode: ButtonMode.AB,
    label: 'PresetKeyConfig.abMode',
    title: 'PresetKeyConfig.abModeTitle',
    desc: 'PresetKeyConfig.abModeHint',
  },
];

/** How a button fires; a card explains the mode under the pointer. */
export function ButtonModeMenu({ keyId }: { keyId: number }) {
  const [shown, setShown] = useState<ButtonModeEntry | null>(null);
  const [align, setAlign] = useState<'start' | 'end'>('end');
  const entry = useRef<HTMLDivElement>(null);
  const list = useRef<HTMLDivElement>(null);

  const explain = (mode: ButtonModeEntry) => {
    if (entry.current && list.current) {
      // The card stays clear of the menu that the list belongs to.
      const isRight =
        list.current.getBoundingClientRect().left >= entry.current.getBoundingClientRect().right;
      setAlign(isRight ? 'start' : 'end');
    }
    setShown(mode);
  };

  return (
    <DropdownMenuSub>
      <DropdownMenuSubTrigger ref={entry}>
        {t('PresetKeyConfig.buttonMode')}:
        <MvDynamicIcon name="km-std-line" size={18} />
      </DropdownMenuSubTrigger>
      <DropdownMenuPortal>
        <DropdownMenuSubContent sideOffset={12} className={menuLook}>
          <HoverCard openDelay={10} closeDelay={100}>
            <HoverCardTrigger asChild>
              <DropdownMenuRadioGroup
                ref={list}
                value={String(getButtonMode(keyId))}
                onValueChange={mode =>
                  setPresetKeyConfigButtonMode(keyId, Number(mode) as ButtonMode)
                }
              >
                {buttonModes.map(mode => {
                  const Picture = buttonModeToIconUrlMap[mode.mode];
                  return (
                    <DropdownMenuRadioItem
                      key={mode.mode}
                      value={String(mode.mode)}
                      mark={<ChosenMark />}
                      onFocus={() => explain(mode)}
                    >
                      <Picture className="text-xl" />
                      {t(mode.label)}
                    </DropdownMenuRadioItem>
                  );
                })}
              </DropdownMenuRadioGroup>
            </HoverCardTrigger>
            {shown && (
              <HoverCardContent side="bottom" align={align} alignOffset={-10} sideOffset={16}>
                <p className="font-medium text-sm">{t(shown.title)}</p>
                <p className="mt-1 text-[#737780]">{t(shown.desc)}</p>
              </HoverCardContent>
            )}
          </HoverCard>
        </DropdownMenuSubContent>
      </DropdownMenuPortal>
    </DropdownMenuSub>
  );
}
