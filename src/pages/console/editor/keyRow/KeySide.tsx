import type { ReadonlySignal } from '@preact/signals-react';
import type { MouseEvent, ReactNode, Ref } from 'react';
import type { KeyAction } from '../../../../common/preset/keyConfig';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import type { KeyActionArea } from '../../keys/keyModel';
import { translateActionText } from '../../presets/actionText';
import { Tooltip, TooltipContent, TooltipTrigger } from '../../ui/Tooltip';
import { usePresetActionText } from './usePresetActionText';

export type KeySideClick = (event: MouseEvent, action: KeyAction | undefined) => void;

interface KeySideProps {
  area: KeyActionArea;
  action: ReadonlySignal<KeyAction | undefined>;
  /** Which way the key turns. */
  mark?: ReactNode;
  areaRef?: Ref<HTMLElement>;
  /** A button, so that the keyboard reaches it; where the row itself is one, or is dragged, not. */
  isButton: boolean;
  className?: string;
  onClick?: KeySideClick;
}

/** What a key does when it is pressed or turned one way. */
export function KeySide({
  area,
  action,
  mark,
  areaRef,
  isButton,
  className,
  onClick,
}: KeySideProps) {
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
      onClick={event => onClick?.(event, action.peek())}
    >
      {mark}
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
