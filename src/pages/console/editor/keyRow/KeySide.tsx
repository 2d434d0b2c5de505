import type { Ref } from 'react';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { KeyActionArea } from '../../keys/keyModel';
import { translateActionText } from '../../presets/actionText';
import {
  getPresetKeyConfigForwardByKeyId,
  getPresetKeyConfigReverseByKeyId,
} from '../../presets/keyConfigReads';
import { Tooltip, TooltipContent, TooltipTrigger } from '../../ui/Tooltip';
import { useKeyValue } from './useKeyValue';
import { usePresetActionText } from './usePresetActionText';

interface KeySideProps {
  keyId: number;
  area: KeyActionArea;
  /** Shows which way the key turns, where it has two sides. */
  hasTurnMark?: boolean;
  areaRef?: Ref<HTMLElement>;
  /** A button, so that the keyboard reaches it; where the row itself is one, or is dragged, not. */
  isButton?: boolean;
  className?: string;
}

/** What a key does when it is pressed or turned one way. Its clicks are the row's. */
export function KeySide({
  keyId,
  area,
  hasTurnMark = false,
  areaRef,
  isButton = true,
  className,
}: KeySideProps) {
  const isForward = area === KeyActionArea.Forward;
  const action = useKeyValue(
    isForward ? getPresetKeyConfigForwardByKeyId : getPresetKeyConfigReverseByKeyId,
    keyId,
  );
  const text = usePresetActionText(action).value;
  const { prefix, name } = translateActionText(text);
  const Area = isButton ? 'button' : 'div';
  const side = (
    <Area
      ref={areaRef as Ref<HTMLDivElement & HTMLButtonElement>}
      type={isButton ? 'button' : undefined}
      data-key-action-area={area}
      className={cn(
        'flex min-w-0 cursor-default items-center gap-1 text-left text-[13px] outline-none',
        'focus-visible:ring-2 focus-visible:ring-ring',
        className,
      )}
    >
      {hasTurnMark && (
        <MvDynamicIcon
          role="img"
          aria-hidden={false}
          aria-label={t(isForward ? 'PresetKeyConfig.turnLeft' : 'PresetKeyConfig.turnRight')}
          name={isForward ? 'turn-left-line' : 'turn-right-line'}
          size={16}
          className="shrink-0 text-[#8e8e93]"
        />
      )}
      <span className={cn('truncate', !name && 'opacity-30')}>
        {name ? (prefix && `[${prefix}] `) + name : t('PresetKeyConfig.notSet')}
      </span>
    </Area>
  );
  if (!text.toolTipText) return side;
  return (
    <Tooltip disableHoverableContent={true}>
      <TooltipTrigger asChild>{side}</TooltipTrigger>
      <TooltipContent>{text.toolTipText}</TooltipContent>
    </Tooltip>
  );
}
