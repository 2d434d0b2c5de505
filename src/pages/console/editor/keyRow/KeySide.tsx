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
import { isCut, useHoverTip } from '../../ui/useHoverTip';
import { twoLines, withBreaks } from './twoLines';
import { isUnderBar } from './useBarInSight';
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
  /** What is longer is cut. */
  lines?: 1 | 2;
  className?: string;
}

/** What a key does when it is pressed or turned one way. Its clicks are the row's. */
export function KeySide({
  keyId,
  area,
  hasTurnMark = false,
  areaRef,
  isButton = true,
  lines = 2,
  className,
}: KeySideProps) {
  const isForward = area === KeyActionArea.Forward;
  const action = useKeyValue(
    isForward ? getPresetKeyConfigForwardByKeyId : getPresetKeyConfigReverseByKeyId,
    keyId,
  );
  const text = usePresetActionText(action).value;
  const { prefix, name } = translateActionText(text);
  const shownName = name && prefix ? `[${prefix}] ${name}` : name;
  const { events, tip } = useHoverTip(side => {
    const shown = side.querySelector('[data-key-action-name]') as Element;
    if (!isCut(shown) && !isUnderBar(shown)) return text.toolTipText;
    // Some names tell their shortcut, too.
    const isTold = shownName.includes(`[${text.toolTipText}]`);
    return isTold ? shownName : `${shownName}\n${text.toolTipText}`.trim();
  });
  const Area = isButton ? 'button' : 'div';
  return (
    <Area
      ref={areaRef as Ref<HTMLDivElement & HTMLButtonElement>}
      type={isButton ? 'button' : undefined}
      data-key-action-area={area}
      data-harmless
      aria-description={text.toolTipText || undefined}
      className={cn(
        'relative flex min-w-0 cursor-default items-center gap-1 text-left text-[13px] outline-none',
        'focus-visible:ring-2 focus-visible:ring-ring',
        className,
      )}
      {...events}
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
      <span
        data-key-action-name
        className={cn(lines === 1 ? 'truncate leading-4' : twoLines, !name && 'opacity-60')}
      >
        {shownName ? withBreaks(shownName) : t('PresetKeyConfig.notSet')}
      </span>
      {tip}
    </Area>
  );
}
