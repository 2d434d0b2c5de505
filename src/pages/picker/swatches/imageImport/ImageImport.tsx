/*
 * Connects the import panel with the outside: it fetches a picture by file dialog, clipboard or
 * drop, hands it to the panel as the source, and turns the colours that come back into a card. The
 * three ways differ in how they get and check the file, but run through the same helper, which
 * sets the source or reports the failure. Saving, leaving and a picture without colours all end by
 * closing the view through shared state.
 */
import { useState } from 'react';
import type { Rgb } from '../../../../common/color/spaces';
import type { SwatchFileReply } from '../../../../common/picker/windowRecords';
import type { TranslationKey } from '../../../../common/translations';
import { logger } from '../../../kit/logger';
import { t } from '../../../kit/translations';
import { swatchImageImportOpen } from '../../state/cards/libraryView';
import { createImageImportCardTitle } from '../../state/cards/swatchCardStore';
import { pickerWindow } from '../../sync/pickerWindow';
import type { CardLibrary } from '../createCardLibrary';
import { hasUserChosen, type LibraryLook, showLibraryNotice } from '../libraryDialogs';
import { rgbToColor } from '../palette/paletteColor';
import { isPictureFileName, readPicture, type SwatchImageImportSource } from './pictureSource';
import { SwatchCardImageImportPanel } from './SwatchCardImageImportPanel';

/** The view that makes a card of a picture, and the ways in which a picture gets there. */
export function ImageImport({ library, look }: { library: CardLibrary; look: LibraryLook }) {
  const [source, setSource] = useState<SwatchImageImportSource | null>(null);

  const exit = () => {
    swatchImageImportOpen.value = false;
  };
  const tell = (message: TranslationKey) => showLibraryNotice(look, t(message));

  /** Whatever goes wrong is logged, and told to the user. */
  async function show(
    read: () => Promise<SwatchImageImportSource | undefined>,
    failure: { log: string; message: TranslationKey },
  ): Promise<void> {
    // The read is awaited inside the try, so a rejected request, a reply with an error and a
    // failed decoding all end in the same catch.
    try {
      const picture = await read();
      // A read that yields nothing, as after a cancelled dialog, leaves the picture that is
      // already shown in place.
      if (picture) setSource(picture);
    } catch (error) {
      logger.error(`[识图导入] ${failure.log}`, error);
      tell(failure.message);
    }
  }
  // Yields undefined for a reply without a file, which `show` takes as nothing to do.
  const readReply = ({ file }: SwatchFileReply) =>
    file && readPicture(file.fileName, new Uint8Array(file.data));

  const pickImage = () =>
    show(
      async () => {
        const reply = await pickerWindow().importSwatchImage();
        if (!hasUserChosen(look, reply)) return undefined;
        // Thrown so that `show` logs the reason and tells the user its general message.
        if (reply.error) throw new Error(reply.error);
        // The name is tested again although a dialog was used: "photo.png.txt" gets a message of
        // its own instead of a failed decoding.
        if (!reply.file || isPictureFileName(reply.file.fileName)) return readReply(reply);
        tell('ColorPick.id4970');
        return undefined;
      },
      { log: '选择图片失败', message: 'ColorPick.swatchImageUnreadable' },
    );

  const pasteImage = () =>
    show(
      async () => {
        const reply = await pickerWindow().readSwatchClipboardImage();
        // A cancelled reply stands for a clipboard without a picture here, so unlike a cancelled
        // dialog it is told to the user.
        if (reply.canceled) tell('ColorPick.swatchImageClipboardEmpty');
        return readReply(reply);
      },
      {
        log: 'the pasted picture could not be read',
        message: 'ColorPick.swatchImageClipboardUnreadable',
      },
    );

  const dropImage = (file: File) =>
    show(
      async () => {
        if (isPictureFileName(file.name)) return readPicture(file.name, file);
        // A wrong name is an expected case: the user is told, but nothing is logged, as would
        // happen if this threw.
        tell('ColorPick.swatchImageUnreadable');
        return undefined;
      },
      { log: '拖放图片解码失败', message: 'ColorPick.swatchImageUnreadable' },
    );

  function save(colors: readonly Rgb[]): void {
    const title = createImageImportCardTitle(index =>
      t('ColorPick.swatchCardPictureTitle', { index }),
    );
    library.addCards([{ title, colors: colors.map(({ r, g, b }) => rgbToColor(r, g, b)) }]);
    exit();
  }

  return (
    <SwatchCardImageImportPanel
      {...look}
      source={source}
      onExit={exit}
      onSave={save}
      onInvalid={() => {
        // Closes the view as well, since a picture without colours leaves nothing to save.
        exit();
        tell('ColorPick.id4971');
      }}
      onPickImage={() => void pickImage()}
      onPasteImage={() => void pasteImage()}
      onDropImageFile={file => void dropImage(file)}
    />
  );
}
