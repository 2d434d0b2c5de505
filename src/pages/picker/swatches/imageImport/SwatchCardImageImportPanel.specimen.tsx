/*
 * Shows the import panel in the workbench, once without a picture and once with that of a default
 * card. The picture is fetched and goes through the same reading as a user's file, while the
 * callbacks do nothing, so the buttons have no effect outside the panel.
 */
import { useEffect, useState } from 'react';
import type { Specimen } from '../../../workbench/specimen';
import { PickerTooltipProvider } from '../../components/tooltip/PickerTooltipProvider';
import { DEFAULT_SWATCH_CARDS } from '../../state/cards/defaultSwatchCards';
import { getSwatchCardOriginalImageUrl } from '../../state/cards/originalImage';
import { readPicture, type SwatchImageImportSource } from './pictureSource';
import { SwatchCardImageImportPanel } from './SwatchCardImageImportPanel';

/** Only one of them finds its colours: a page looks at one picture at a time. */
const withPicture =
  (cardIndex: number | undefined): Specimen =>
  look => {
    const [source, setSource] = useState<SwatchImageImportSource | null>(null);
    // Without an index, -1 finds no card and the empty object takes its place, so the lookup can
    // be called either way.
    const url = getSwatchCardOriginalImageUrl(DEFAULT_SWATCH_CARDS[cardIndex ?? -1] ?? {});
    useEffect(() => {
      // With no address the source stays null, and the panel remains in its empty state.
      if (!url) return;
      void fetch(url)
        .then(reply => reply.arrayBuffer())
        .then(file => readPicture('picture.png', new Uint8Array(file)))
        .then(setSource);
    }, [url]);
    return (
      <div className="flex h-[438px] flex-col pb-2">
        <PickerTooltipProvider>
          <SwatchCardImageImportPanel
            {...look}
            source={source}
            onExit={() => {}}
            onSave={() => {}}
            onInvalid={() => {}}
            onPickImage={() => {}}
            onPasteImage={() => {}}
            onDropImageFile={() => {}}
          />
        </PickerTooltipProvider>
      </div>
    );
  };

export const PictureImportEmpty = withPicture(undefined);
/**
 * Takes the fifth default card, as the index counts from 0. Reordering the default cards changes
 * the picture that is shown here.
 */
export const PictureImportReady = withPicture(4);
