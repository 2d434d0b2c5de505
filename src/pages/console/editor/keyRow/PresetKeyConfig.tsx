import { memo, type Ref } from 'react';
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { KeyActionArea } from '../../keys/keyModel';
import { getKeyNameText } from '../../presets/actionText';
import { setPresetKeyConfigSwapForwardReverse } from '../../presets/editKeyConfig';
import {
  getPresetKeyConfigForwardByKeyId,
  getPresetKeyShouldShowReverseByKeyId,
} from '../../presets/keyConfigReads';
import { isCut, useHoverTip } from '../../ui/useHoverTip';
import { KeyIcons } from './KeyPartIcons';
import { KeySide } from './KeySide';
import { PresetKeyEdit } from './PresetKeyEdit';
import { twoLines, withBreaks } from './twoLines';
import { useKeyValue } from './useKeyValue';

/** Looks and elements of a row's two sides; a key with one side has the forward one. */
export interface KeySidesProps {
  classNameForward?: string;
  classNameReverse?: string;
  forwardAreaRef?: Ref<HTMLElement>;
  reverseAreaRef?: Ref<HTMLElement>;
}

/** A key of the controller and what it does, in a row of the list. */
export const PresetKeyConfig = memo(function PresetKeyConfig({
  keyId,
  classNameForward,
  classNameReverse,
  forwardAreaRef,
  reverseAreaRef,
}: KeySidesProps & { keyId: number }) {
  const hasForward = useKeyValue(hasForwardAction, keyId).value;
  const hasTwoSides = useKeyValue(getPresetKeyShouldShowReverseByKeyId, keyId).value;
  const forward = { keyId, area: KeyActionArea.Forward, areaRef: forwardAreaRef };
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset has a look of its own
    <div
      role="group"
      // Says which key the buttons belong to.
      aria-label={getKeyNameText(keyId)}
      className={cn(
        'grid h-11 items-center gap-x-2 px-3 text-[13px] text-foreground',
        'grid-cols-[minmax(7rem,1fr)_minmax(0,max-content)_minmax(7rem,1fr)]',
        // Beside an open panel; the row's menu has what it then leaves out.
        '@max-xl:grid-cols-[9.5rem_minmax(0,1fr)_3.125rem]',
      )}
    >
      <div className="flex min-w-0 items-center gap-2">
        {/* As wide as two of them, so that the names stand in line. */}
        <span className="flex min-w-13 shrink-0 items-center gap-1">
          <KeyIcons keyId={keyId} />
        </span>
        <KeyName text={getKeyNameText(keyId)} />
      </div>
      {hasTwoSides ? (
        // Equal sides keep the buttons between them in one line down the list.
        <div className="grid min-w-0 grid-cols-[1fr_auto_1fr] items-center">
          <KeySide {...forward} hasTurnMark className={cn('justify-end py-1', classNameForward)} />
          <Button
            type="button"
            variant="ghost"
            size="icon-xs"
            aria-label={t('PresetKeyConfig.swap')}
            className="text-[#8e8e93] hover:text-foreground"
            onClick={event => {
              // The row would take it as being selected.
              event.stopPropagation();
              setPresetKeyConfigSwapForwardReverse(keyId);
            }}
          >
            <MvDynamicIcon name="exchange-line" size={14} />
          </Button>
          <KeySide
            keyId={keyId}
            area={KeyActionArea.Reverse}
            areaRef={reverseAreaRef}
            hasTurnMark
            className={cn('py-1', classNameReverse)}
          />
        </div>
      ) : (
        <div className="grid min-w-0">
          {hasForward && <KeySide {...forward} className="justify-center py-1" />}
        </div>
      )}
      <div className="flex justify-end">
        <PresetKeyEdit keyId={keyId} />
      </div>
    </div>
  );
});

function KeyName({ text }: { text: string }) {
  const { events, tip } = useHoverTip(name => isCut(name.firstElementChild as Element) && text);
  return (
    <span className="relative min-w-0" {...events}>
      <span
        className={cn(
          twoLines,
          // Beside an open panel, three keys stand one below the other.
          text.split('+').length > 2 &&
            '@max-xl:line-clamp-3 @max-xl:text-[11px] @max-xl:leading-[14px]',
        )}
      >
        {withBreaks(text)}
      </span>
      {tip}
    </span>
  );
}

const hasForwardAction = (keyId: number) => getPresetKeyConfigForwardByKeyId(keyId) !== undefined;
