/*
 * Lays out the import view from top to bottom: the way back, the picture, the precision slider,
 * the found colours and the save button. The source comes from the caller, while all that is
 * derived from it, such as colours, mosaic and the user's choice, lives in the recognition hook.
 * The parts get that state as props and report changes back to the hook, so none of them talks to
 * another. Only the colours that are still kept leave the panel on saving.
 */
import type { Rgb } from '../../../../common/color/spaces';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { t } from '../../../kit/translations';
import { MvCppBackLine } from '../../state/looks/icons';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { SWATCH_IMAGE_IMPORT_SIZE_VISUALS } from '../../state/looks/swatchCardSizes';
import { FoundColors } from './FoundColors';
import { PicturePreview } from './PicturePreview';
import { PrecisionSlider } from './PrecisionSlider';
import type { SwatchImageImportSource } from './pictureSource';
import { useRecognition } from './useRecognition';

/** Makes a swatch card of a picture's colours. */
export function SwatchCardImageImportPanel({
  theme,
  size,
  source,
  onExit,
  onSave,
  onInvalid,
  onPickImage,
  onPasteImage,
  onDropImageFile,
}: {
  theme: ColorPickTheme;
  size: ColorPickerSizeLevel;
  /**
   * Null until the first picture has been read. A new object starts a new recognition, even for
   * the same file, since sources are compared by identity.
   */
  source: SwatchImageImportSource | null;
  onExit: () => void;
  /**
   * Gets the kept colours in the order in which they were found, and at least one of them, because
   * the button is disabled otherwise.
   */
  onSave: (colors: readonly Rgb[]) => void;
  /** The picture has no colours. */
  onInvalid: () => void;
  onPickImage: () => void;
  onPasteImage: () => void;
  onDropImageFile: (file: File) => void;
}) {
  const { backIconSize, titleFontSize, saveButtonHeight } = SWATCH_IMAGE_IMPORT_SIZE_VISUALS[size];
  // The hook runs here and not in the preview because its results are shared: the mosaic goes to
  // the picture, the precision to the slider, and the colours to the list and the save button.
  const { precision, colors, dropped, kept, mosaicUrl, setPrecision, toggleColor } = useRecognition(
    source,
    onInvalid,
  );
  // The picture takes the height that the other rows leave over. The list of colours is missing
  // until there are some, so the picture is larger while the first recognition runs.
  return (
    <div data-color-picker-swatch-image-import className="flex min-h-0 flex-1 flex-col gap-1">
      <button
        type="button"
        data-color-picker-swatch-image-import-back
        className="mv-native-pointer mx-2 flex shrink-0 items-center self-start rounded pr-2 opacity-80 outline-none transition-opacity duration-100 hover:opacity-100"
        style={{ height: backIconSize, fontSize: titleFontSize }}
        onClick={onExit}
      >
        <MvCppBackLine size={backIconSize - 8} className="mx-0.5" />
        {t('ColorPick.swatchImageBack')}
      </button>
      <PicturePreview
        source={source}
        mosaicUrl={mosaicUrl}
        theme={theme}
        onPickImage={onPickImage}
        onPasteImage={onPasteImage}
        onDropImageFile={onDropImageFile}
      />
      <PrecisionSlider
        precision={precision}
        disabled={!source}
        size={size}
        theme={theme}
        onChange={setPrecision}
      />
      {colors.length > 0 && (
        <FoundColors
          colors={colors}
          dropped={dropped}
          size={size}
          theme={theme}
          onToggle={toggleColor}
        />
      )}
      <button
        type="button"
        data-color-picker-swatch-image-import-save
        disabled={kept.length === 0}
        className="mv-native-pointer mx-2 mt-1 shrink-0 truncate rounded-lg bg-primary px-2 text-white outline-none transition-colors duration-100 hover:bg-primary-hover disabled:pointer-events-none disabled:opacity-40"
        style={{ height: saveButtonHeight, fontSize: titleFontSize }}
        onClick={() => onSave(kept)}
      >
        {t('ColorPick.id4969')}
      </button>
    </div>
  );
}
