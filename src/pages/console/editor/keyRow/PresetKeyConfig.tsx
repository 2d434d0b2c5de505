import { memo, type Ref } from 'react';
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { KeyActionArea, morvaneKeyIdToDetailsMap } from '../../keys/keyModel';
import { getKeyNameText } from '../../presets/actionText';
import { setPresetKeyConfigSwapForwardReverse } from '../../presets/editKeyConfig';
import {
  getPresetKeyConfigForwardByKeyId,
  getPresetKeyConfigReverseByKeyId,
  getPresetKeyShouldShowReverseByKeyId,
} from '../../presets/keyConfigReads';
import { KeyPartIcons } from './KeyPartIcons';
import { KeySide, type KeySideClick } from './KeySide';
import { PresetKeyEdit } from './PresetKeyEdit';
import { useKeyValue } from './useKeyValue';

export interface PresetKeyConfigProps {
  keyId: number;
  showName?: boolean;
  disableEdit?: boolean;
  /** As on the cards of the workbench: the editor floats beside the row. */
  compact?: boolean;
  /** Where the row stands on its card. */
  cardRowIndex?: number;
  className?: string;
  classNameLeft?: string;
  classNameCenter?: string;
  classNameRight?: string;
  /** Of the sides, for a key that has two. */
  classNameForward?: string;
  classNameReverse?: string;
  forwardAreaRef?: Ref<HTMLElement>;
  reverseAreaRef?: Ref<HTMLElement>;
  onClickForward?: KeySideClick;
  onClickReverse?: KeySideClick;
  /** The side that an open menu of the row's editor belongs to. */
  onCompactActiveActionAreaChange?: (area: KeyActionArea | null) => void;
}

/** A key of the controller and what it does, in one row. */
export const PresetKeyConfig = memo(function PresetKeyConfig({
  keyId,
  showName = true,
  disableEdit = false,
  compact = false,
  cardRowIndex,
  className,
  classNameLeft,
  classNameCenter,
  classNameRight,
  classNameForward,
  classNameReverse,
  forwardAreaRef,
  reverseAreaRef,
  onClickForward,
  onClickReverse,
  onCompactActiveActionAreaChange,
}: PresetKeyConfigProps) {
  const forward = useKeyValue(getPresetKeyConfigForwardByKeyId, keyId);
  const reverse = useKeyValue(getPresetKeyConfigReverseByKeyId, keyId);
  const hasForward = useKeyValue(hasForwardAction, keyId).value;
  const hasTwoSides = useKeyValue(getPresetKeyShouldShowReverseByKeyId, keyId).value;
  const isFull = !compact && !disableEdit;

  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset has a look of its own
    <div
      role="group"
      // Says which key the buttons belong to, also where there are only pictures of it.
      aria-label={getKeyNameText(keyId)}
      data-preset-key-config-row={compact || undefined}
      className={cn(
        'grid items-center gap-x-2 text-[13px] text-foreground',
        compact && 'group/key-row relative',
        isFull
          ? [
              'grid-cols-[minmax(7rem,1fr)_minmax(0,max-content)_minmax(7rem,1fr)]',
              // Beside an open panel; the row's menu has what it then leaves out.
              '@max-xl:grid-cols-[8.5rem_minmax(0,1fr)_3.125rem]',
            ]
          : 'grid-cols-[max-content_minmax(0,1fr)]',
        className,
      )}
    >
      <div className={cn('flex min-w-0 items-center gap-1', classNameLeft)}>
        {/* As wide as two of them, so that the names stand in line. */}
        <span className={cn('flex shrink-0 items-center gap-1', showName && 'min-w-13')}>
          <KeyPartIcons parts={morvaneKeyIdToDetailsMap.get(keyId)?.nameTextIds ?? []} />
        </span>
        {showName && <span className="ml-1 truncate">{getKeyNameText(keyId)}</span>}
      </div>
      <div
        className={cn(
          'grid min-w-0 items-center',
          hasTwoSides &&
            (isFull
              ? // Equal sides keep the buttons between them in one line down the list.
                'grid-cols-[1fr_auto_1fr]'
              : // The longer text has the room that the shorter one leaves.
                'grid-cols-[minmax(0,auto)_1px_minmax(0,auto)] gap-1'),
          classNameCenter,
        )}
      >
        {hasTwoSides ? (
          <>
            <KeySide
              area={KeyActionArea.Forward}
              action={forward}
              mark={<TurnMark name="turn-left-line" label={t('PresetKeyConfig.turnLeft')} />}
              areaRef={forwardAreaRef}
              isButton={!disableEdit}
              className={cn(
                compact ? 'h-9 rounded-lg px-1 hover:bg-[#f2f2f7]' : 'justify-end py-1',
                classNameForward,
              )}
              onClick={onClickForward}
            />
            {isFull ? (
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
            ) : (
              <span className="h-4 bg-border" />
            )}
            <KeySide
              area={KeyActionArea.Reverse}
              action={reverse}
              mark={<TurnMark name="turn-right-line" label={t('PresetKeyConfig.turnRight')} />}
              areaRef={reverseAreaRef}
              isButton={!disableEdit}
              className={cn(
                compact ? 'h-9 rounded-lg px-1 hover:bg-[#f2f2f7]' : 'py-1',
                classNameReverse,
              )}
              onClick={onClickReverse}
            />
          </>
        ) : (
          hasForward && (
            <KeySide
              area={KeyActionArea.Forward}
              action={forward}
              areaRef={forwardAreaRef}
              isButton={!disableEdit}
              className={compact ? 'h-9 px-1' : 'justify-center py-1'}
              onClick={onClickForward}
            />
          )
        )}
      </div>
      {!disableEdit && (
        <div className={cn(compact ? 'contents' : 'flex justify-end', classNameRight)}>
          <PresetKeyEdit
            keyId={keyId}
            compact={compact}
            cardRowIndex={cardRowIndex}
            onCompactActiveActionAreaChange={onCompactActiveActionAreaChange}
          />
        </div>
      )}
    </div>
  );
});

const hasForwardAction = (keyId: number) => getPresetKeyConfigForwardByKeyId(keyId) !== undefined;

function TurnMark({ name, label }: { name: string; label: string }) {
  return (
    <MvDynamicIcon
      role="img"
      aria-hidden={false}
      aria-label={label}
      name={name}
      size={16}
      className="shrink-0 text-[#8e8e93]"
    />
  );
}
