/*
 * Shows the picture, or the ways to bring one in, and takes files that are dropped on it. The
 * whole area is the drop zone, and what it contains depends on the source: buttons without one,
 * else the image with buttons over it while it has the focus. For that the focused source itself
 * is remembered instead of a flag, so a new source no longer matches and its image is uncovered
 * without any reset. Files are only passed on; reading and checking them is up to the caller.
 */
import { type DragEvent, useState } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { PickerTooltip } from '../../components/tooltip/PickerTooltip';
import { ImageImportActions } from './ImageImportActions';
import type { SwatchImageImportSource } from './pictureSource';

interface PicturePreviewProps {
  source: SwatchImageImportSource | null;
  /**
   * Empty until the colours are found; the preview of the decoded picture stands in until then.
   */
  mosaicUrl: string;
  theme: ColorPickTheme;
  onPickImage: () => void;
  onPasteImage: () => void;
  onDropImageFile: (file: File) => void;
}

/** The picture in the colours that were found; another can be dropped on it. */
export function PicturePreview({
  source,
  mosaicUrl,
  theme,
  onPickImage,
  onPasteImage,
  onDropImageFile,
}: PicturePreviewProps) {
  const [isDraggedOver, setDraggedOver] = useState(false);
  /** The picture that the user is about to replace: the next one is seen at once. */
  const [replaced, setReplaced] = useState<SwatchImageImportSource | null>(null);
  const actions = { onPickImage, onPasteImage, theme };
  const textColor = theme === 'light' ? 'text-black/80' : 'text-white/90';

  // Serves both entering and moving over the area: unless these events are cancelled, the browser
  // doesn't allow a drop here.
  const accept = (event: DragEvent) => {
    event.preventDefault();
    event.dataTransfer.dropEffect = 'copy';
    setDraggedOver(true);
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: files can also be chosen by its buttons.
    <div
      data-color-picker-swatch-image-import-preview-drop-zone
      className={cn(
        'relative mx-2 min-h-0 flex-1 overflow-hidden rounded-lg',
        theme === 'light' ? 'bg-black/5' : 'bg-white/5',
        !source && 'border border-dashed border-current/20',
      )}
      onDragEnter={accept}
      onDragOver={accept}
      onDragLeave={({ currentTarget, relatedTarget }) => {
        // The browser also reports a leave when the pointer moves onto a child, and the hint layer
        // is such a child. Without this test the hint would flicker. When the pointer leaves the
        // window there is no related target, which counts as outside.
        const staysInside = relatedTarget instanceof Node && currentTarget.contains(relatedTarget);
        if (!staysInside) setDraggedOver(false);
      }}
      onDrop={event => {
        // Keeps the browser from opening the dropped file in place of the page.
        event.preventDefault();
        // A drop isn't followed by a leave, so the hint has to be taken away here.
        setDraggedOver(false);
        // Has to be read during the event, because the browser empties the transfer afterwards.
        const file = getDroppedFile(event.dataTransfer);
        // Dragged text or a link yields no file and is passed over.
        if (file) onDropImageFile(file);
      }}
    >
      {source ? (
        <PickerTooltip label={source.fileName} theme={theme}>
          {/* biome-ignore lint/a11y/noStaticElementInteractions: the focus only brings up its buttons. */}
          <div
            data-color-picker-swatch-image-import-preview
            data-state="ready"
            // biome-ignore lint/a11y/noNoninteractiveTabindex: the focus only brings up its buttons.
            tabIndex={0}
            className="mv-native-pointer size-full outline-none"
            onFocus={() => setReplaced(source)}
            onBlur={({ currentTarget, relatedTarget }) => {
              // Blur bubbles in React, so this also runs when the focus moves from the image to a
              // button on it. The buttons must stay then, or they would vanish before they could
              // be used.
              if (!currentTarget.contains(relatedTarget)) setReplaced(null);
            }}
          >
            <img
              src={mosaicUrl || source.previewUrl}
              alt=""
              draggable={false}
              className="size-full object-contain"
              style={{ imageRendering: mosaicUrl ? 'pixelated' : undefined }}
            />
            {replaced === source && (
              <div
                data-color-picker-swatch-image-import-replace
                className="absolute inset-0 flex items-center justify-center bg-black/65"
              >
                <ImageImportActions
                  {...actions}
                  hint={t('ColorPick.swatchImageReplaceHint')}
                  className="text-white"
                />
              </div>
            )}
          </div>
        </PickerTooltip>
      ) : (
        <div
          data-color-picker-swatch-image-import-preview
          className="flex size-full items-center justify-center"
        >
          <ImageImportActions
            {...actions}
            hint={t('ColorPick.swatchImageDragHint')}
            className={textColor}
          />
        </div>
      )}
      {isDraggedOver && (
        <div
          data-color-picker-swatch-image-import-drop-hint
          className="absolute inset-0 flex items-center justify-center rounded-lg border-2 border-primary bg-black/65"
        >
          <ImageImportActions
            {...actions}
            hint={t('ColorPick.swatchImageDragHint')}
            className="text-white"
          />
        </div>
      )}
    </div>
  );
}

/**
 * Takes the first file of a drop, and looks through the items when the file list is empty. Gives
 * undefined or null when nothing in the drop is a file.
 */
function getDroppedFile({ files, items }: DataTransfer): File | null | undefined {
  return files[0] ?? [...items].find(({ kind }) => kind === 'file')?.getAsFile();
}
