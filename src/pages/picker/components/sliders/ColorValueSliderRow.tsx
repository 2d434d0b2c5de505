/*
 * Builds a slider channel from the colour signal and gives it to both the track and the number, so
 * the two can't disagree. The track previews and commits drags, while the edit behind the number
 * commits what is typed. Around this the row tells its owner about its target: entered by hover or
 * press, focused and blurred with an edit, and gone when it is unmounted.
 */
import type { ReadonlySignal } from '@preact/signals-react';
import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import type { ColorInfo } from '../../../../common/color/colorInfo';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickApplication } from '../../../../common/protocol/colorPickConfig';
import { cn } from '../../../kit/cn';
import type { ColorValueSliderChannel, ColorValueSliderMode } from '../../color/sliderDefinitions';
import type { ColorValueSliderSizeVisual } from '../../state/looks/componentSizes';
import { MvColorPickerRectangleV } from '../../state/looks/icons';
import type {
  ColorPickerInteractionScope,
  ColorPickerInteractionTarget,
} from '../../sync/routing/interactionTarget';
import { ColorValueField } from './ColorValueField';
import { ColorValueTrack } from './ColorValueTrack';
import { createSliderChannel } from './sliderChannel';
import { useColorValueEdit } from './useColorValueEdit';

type TargetCallback = (target: ColorPickerInteractionTarget) => void;

export interface ColorValueSliderCallbacks {
  /** For every position of a drag. */
  onPreviewColor: (color: ColorInfo) => void;
  /** At the end of a drag, and for every number that is typed. */
  onCommitColor: (color: ColorInfo) => void;
  /**
   * Repeated for each pointer movement over the row, so a receiver must bear the same target many
   * times.
   */
  onTargetEnter?: TargetCallback;
  onTargetLeave?: TargetCallback;
  onTargetFocus?: TargetCallback;
  onTargetBlur?: TargetCallback;
  /** The row is no longer there, whatever it was told of it before. */
  onTargetGone?: TargetCallback;
}

const rowLooks: Record<ColorPickTheme, string> = {
  dark: 'text-white/65',
  light: 'text-black/65',
};
const rowHovers: Record<ColorPickTheme, string> = {
  dark: 'hover:bg-white/8',
  light: 'hover:bg-black/8',
};

/** One channel of a colour: its letter, its track and its number. */
export function ColorValueSliderRow({
  scope,
  color,
  mode,
  title,
  application,
  okMode,
  theme,
  channel,
  disabled,
  sizes,
  onPreviewColor,
  onCommitColor,
  onTargetEnter,
  onTargetLeave,
  onTargetFocus,
  onTargetBlur,
  onTargetGone,
}: ColorValueSliderCallbacks & {
  scope: ColorPickerInteractionScope;
  color: ReadonlySignal<ColorInfo>;
  mode: ColorValueSliderMode;
  /** Name of the mode. */
  title: string;
  application?: ColorPickApplication;
  okMode: boolean;
  theme: ColorPickTheme;
  channel: ColorValueSliderChannel;
  disabled: boolean;
  sizes: ColorValueSliderSizeVisual;
}) {
  const rowRef = useRef<HTMLDivElement>(null);
  const inputRef = useRef<HTMLInputElement>(null);
  // The signal is a dependency, not the colour in it, so a drag keeps the same slider. A new one
  // on each render could make the field tear down and rebuild its effect.
  const slider = useMemo(
    () => createSliderChannel({ color, mode, channel, application, okMode, theme }),
    [color, mode, channel, application, okMode, theme],
  );
  // A new object on each render: compare its content, not its identity.
  const target: ColorPickerInteractionTarget = {
    scope,
    kind: 'color-value-slider',
    mode,
    channel: channel.key,
    adjustable: true,
  };
  // A disabled row reports no entering, though leaving is still passed on.
  const enter = () => {
    if (!disabled) onTargetEnter?.(target);
  };
  const edit = useColorValueEdit({
    inputRef,
    slider,
    theme,
    disabled,
    onCommitColor,
    // The focus can come by the tab key, without the pointer ever being over the row, so the
    // target is entered before it is focused.
    onBegin() {
      enter();
      onTargetFocus?.(target);
    },
    onFinish() {
      onTargetBlur?.(target);
      // A pointer resting on the row sends no event of its own when the edit ends, so the hover is
      // reported again. The ref may be empty if the row is being removed.
      if (rowRef.current?.matches(':hover')) enter();
    },
  });

  // The effect event reads the latest target and callback, which lets the effect do without
  // dependencies. With the target as one, its cleanup would report the row gone after each render
  // instead of only on unmounting.
  const reportGone = useEffectEvent(() => onTargetGone?.(target));
  useEffect(() => () => reportGone(), []);

  return (
    <div
      ref={rowRef}
      data-color-value-slider-channel={channel.key}
      className={cn(
        'flex items-center px-4 text-[12px] leading-[18px] transition-colors duration-100',
        rowLooks[theme],
        !disabled && rowHovers[theme],
      )}
      style={{ height: sizes.rowHeight }}
      onPointerEnter={enter}
      onPointerMove={enter}
      onPointerLeave={() => onTargetLeave?.(target)}
    >
      <span className="flex w-4 shrink-0 items-center">
        {mode === 'vhsv' && channel.key === 'l' ? (
          <MvColorPickerRectangleV size={14} />
        ) : (
          channel.label
        )}
      </span>
      <ColorValueTrack
        {...{ slider, theme, sizes, disabled, onPreviewColor, onCommitColor }}
        onPress={enter}
      />
      <ColorValueField {...{ inputRef, slider, edit, title, theme, disabled }} />
    </div>
  );
}
