import { memo } from 'react';
import { cn } from '../../../kit/cn';
import { KeyActionArea } from '../../keys/keyModel';
import { getKeyNameText } from '../../presets/actionText';
import { getPresetKeyShouldShowReverseByKeyId } from '../../presets/keyConfigReads';
import { CardKeyEdit, type CardKeyEditProps } from './CardKeyEdit';
import { KeyIcons } from './KeyPartIcons';
import { KeySide } from './KeySide';
import type { KeySidesProps } from './PresetKeyConfig';
import { useKeyValue } from './useKeyValue';

interface CardKeyConfigProps extends KeySidesProps, CardKeyEditProps {
  /** Without it, the row only tells what the key does. */
  canEdit: boolean;
}

/** A key of the controller and what it does, as narrow as a card; its buttons float beside it. */
export const CardKeyConfig = memo(function CardKeyConfig({
  canEdit,
  classNameForward,
  classNameReverse,
  forwardAreaRef,
  reverseAreaRef,
  ...edit
}: CardKeyConfigProps) {
  const { keyId } = edit;
  const hasTwoSides = useKeyValue(getPresetKeyShouldShowReverseByKeyId, keyId).value;
  const side = { keyId, hasTurnMark: hasTwoSides, isButton: canEdit };
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset has a look of its own
    <div
      role="group"
      // There are only pictures of the key.
      aria-label={getKeyNameText(keyId)}
      data-preset-key-config-row="true"
      className="group/key-row relative grid h-9 grid-cols-[max-content_minmax(0,1fr)] items-center gap-x-2 px-1 text-[13px] text-foreground"
    >
      <div className="flex items-center gap-1">
        <KeyIcons keyId={keyId} />
      </div>
      <div
        className={cn(
          'grid min-w-0 items-center',
          // The longer text has the room that the shorter one leaves.
          hasTwoSides && 'grid-cols-[minmax(0,auto)_1px_minmax(0,auto)] gap-1',
        )}
      >
        <KeySide
          {...side}
          area={KeyActionArea.Forward}
          areaRef={forwardAreaRef}
          className={cn(
            'h-9 px-1',
            hasTwoSides && ['rounded-lg hover:bg-[#f2f2f7]', classNameForward],
          )}
        />
        {hasTwoSides && (
          <>
            <span className="h-4 bg-border" />
            <KeySide
              {...side}
              area={KeyActionArea.Reverse}
              areaRef={reverseAreaRef}
              className={cn('h-9 rounded-lg px-1 hover:bg-[#f2f2f7]', classNameReverse)}
            />
          </>
        )}
      </div>
      {canEdit && <CardKeyEdit {...edit} />}
    </div>
  );
});
