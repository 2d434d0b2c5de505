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

const sideOfTwoLook = 'max-w-full grow rounded-lg px-1 focus-visible:ring-inset';
/** A line before it, which is out of sight where the side begins a line of its own. */
const secondSideLook =
  'before:absolute before:top-1/2 before:-left-1 before:h-4 before:w-px before:-translate-y-1/2 before:bg-border';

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
  const sideLook = hasTwoSides && [sideOfTwoLook, canEdit && 'hover:bg-hover'];
  const side = {
    keyId,
    hasTurnMark: hasTwoSides,
    isButton: canEdit,
    lines: hasTwoSides ? 1 : 2,
  } as const;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset has a look of its own
    <div
      role="group"
      // There are only pictures of the key.
      aria-label={getKeyNameText(keyId)}
      data-preset-key-config-row="true"
      className="group/key-row relative grid h-9 grid-cols-[max-content_minmax(0,1fr)] items-center gap-x-2 pr-0.5 pl-1 text-[13px] text-foreground"
    >
      <div className="flex items-center gap-1">
        <KeyIcons keyId={keyId} />
      </div>
      <div
        className={cn(
          'grid h-9 min-w-0',
          // Two sides that don't fit beside each other stand one above the other.
          hasTwoSides && '-mr-0.5 -ml-1 flex flex-wrap gap-x-2 overflow-hidden',
        )}
      >
        <KeySide
          {...side}
          area={KeyActionArea.Forward}
          areaRef={forwardAreaRef}
          className={cn(sideLook, hasTwoSides && classNameForward)}
        />
        {hasTwoSides && (
          <KeySide
            {...side}
            area={KeyActionArea.Reverse}
            areaRef={reverseAreaRef}
            className={cn(sideLook, secondSideLook, classNameReverse)}
          />
        )}
      </div>
      {canEdit && <CardKeyEdit {...edit} />}
    </div>
  );
});
