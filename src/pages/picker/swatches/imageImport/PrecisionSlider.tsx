/*
 * Draws the labelled slider for the precision, with its number beside it. It keeps no state: the
 * value comes from the caller, and each move goes back through the callback. A higher number means
 * smaller mosaic cells, so more detail.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { SWATCH_IMAGE_IMPORT_SIZE_VISUALS } from '../../state/looks/swatchCardSizes';
import { Slider } from '../Slider';
import {
  SWATCH_IMAGE_IMPORT_PRECISION_MAX,
  SWATCH_IMAGE_IMPORT_PRECISION_MIN,
} from './useRecognition';

/** How finely the picture is looked at; dimmed while there is none. */
export function PrecisionSlider({
  precision,
  disabled,
  size,
  theme,
  onChange,
}: {
  /**
   * Between 1 and 100; 69 stands for cells of 32 pixels, 100 for single pixels.
   */
  precision: number;
  disabled: boolean;
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  onChange: (precision: number) => void;
}) {
  const { labelFontSize, trackHeight, thumbSize } = SWATCH_IMAGE_IMPORT_SIZE_VISUALS[size];
  // Without a picture the slider shows 0, which is below the usual minimum of 1. The minimum is
  // lowered to 0 along with it below, so that the value stays in range and the thumb rests at the
  // very start.
  const value = disabled ? 0 : precision;
  // The slider works with a list of values, one for each thumb. There is a single thumb here, so
  // the first entry is taken, and the present precision stands in should the list be empty.
  return (
    <div
      data-color-picker-swatch-image-import-block-size
      className="flex h-8 shrink-0 items-center gap-2 px-3"
      style={{ fontSize: labelFontSize }}
    >
      <span
        data-color-picker-swatch-image-import-block-size-label
        className={cn('max-w-[40%] truncate', disabled && 'opacity-40')}
      >
        {t('ColorPick.swatchImagePrecision')}
      </span>
      <Slider
        aria-label={t('ColorPick.swatchImagePrecision')}
        disabled={disabled}
        min={disabled ? 0 : SWATCH_IMAGE_IMPORT_PRECISION_MIN}
        max={SWATCH_IMAGE_IMPORT_PRECISION_MAX}
        step={1}
        value={[value]}
        onValueChange={([chosen = precision]) => onChange(chosen)}
        className="flex-1"
        trackClassName={theme === 'light' ? 'bg-black/10' : 'bg-white/15'}
        trackStyle={{ height: trackHeight }}
        rangeClassName="bg-primary"
        thumbStyle={{ width: thumbSize, height: thumbSize }}
      />
      <span
        data-color-picker-swatch-image-import-block-size-value
        className={cn('w-6 text-right tabular-nums', disabled && 'opacity-40')}
      >
        {value}
      </span>
    </div>
  );
}
