/*
 * Keeps the state of one import: the slider, the colours found, their mosaic and the user's choice
 * among them. A new source or a settled slider starts a recognition, and its result replaces the
 * colours. The slider's own value and the one used for recognition are kept apart, so the number
 * follows the thumb while the costly work waits for 200 ms of rest.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import type { Rgb } from '../../../../common/color/spaces';
import { debounce } from '../../../kit/debounce';
import { logger } from '../../../kit/logger';
import type { SwatchImageImportSource } from './pictureSource';
import { renderMosaicDataUrl } from './renderMosaicDataUrl';
import { runSwatchImageRecognition } from './runSwatchImageRecognition';

export const SWATCH_IMAGE_IMPORT_PRECISION_MIN = 1;
export const SWATCH_IMAGE_IMPORT_PRECISION_MAX = 100;
const SWATCH_IMAGE_IMPORT_DEFAULT_PRECISION = 69;
const SWATCH_IMAGE_IMPORT_RECOGNIZE_DEBOUNCE_MS = 200;

interface Recognition {
  source: SwatchImageImportSource | null;
  /** As the slider stands. */
  precision: number;
  /** That of the colours that are shown, or on their way. */
  usedPrecision: number;
  colors: readonly Rgb[];
  mosaicUrl: string;
  /** Places of the colours that the user doesn't want. */
  dropped: ReadonlySet<number>;
}

/**
 * The state for a fresh picture; nothing of the previous one is carried over.
 */
function begin(source: SwatchImageImportSource | null): Recognition {
  return {
    source,
    precision: SWATCH_IMAGE_IMPORT_DEFAULT_PRECISION,
    usedPrecision: SWATCH_IMAGE_IMPORT_DEFAULT_PRECISION,
    colors: [],
    mosaicUrl: '',
    dropped: new Set(),
  };
}

/** The colours of the picture, found anew when the slider has come to rest; `onInvalid` when it has none. */
export function useRecognition(source: SwatchImageImportSource | null, onInvalid: () => void) {
  const [state, setState] = useState(() => begin(source));
  // Resetting while rendering makes React render again before anything is shown, so old colours
  // never appear beside a new picture. It ends after one round, as the new state holds the new
  // source.
  if (state.source !== source) setState(begin(source));
  const { usedPrecision } = state;
  const change = (changed: Partial<Recognition>) => setState(now => ({ ...now, ...changed }));
  // Lets the effect call the newest callback without depending on it; otherwise a new function
  // from the caller would restart the recognition.
  const tellInvalid = useEffectEvent(onInvalid);

  useEffect(() => {
    if (!source) return;
    const { width, height, data } = source.pixels;
    // The buffer is transferred to the worker and can't be used here afterwards. The source needs
    // its pixels again when the slider moves, so a copy is sent.
    const pixels = { width, height, data: data.slice() };
    const blockSize = swatchImageImportBlockSizeForPrecision(usedPrecision);
    const run = runSwatchImageRecognition(pixels, blockSize, () => {});
    run.promise.then(
      result => {
        if (!result) {
          tellInvalid();
          return;
        }
        const { colors, mosaic } = result;
        const found = {
          colors,
          mosaicUrl: renderMosaicDataUrl(mosaic),
          dropped: new Set<number>(),
        };
        // Choices are cleared together with the colours, since they are places in the old list and
        // would hit other colours in the new one.
        setState(now => ({ ...now, ...found }));
      },
      (error: Error) => {
        if (error.name !== 'AbortError')
          logger.error('[识图导入] the colours of the picture could not be found', error);
      },
    );
    // Ends the run when the picture or precision changes or the view goes away. Its promise then
    // fails with an "AbortError", which is passed over above.
    return run.cancel;
  }, [source, usedPrecision]);

  const recognizeLater = useMemo(
    () =>
      debounce(
        (precision: number) => setState(now => ({ ...now, usedPrecision: precision })),
        SWATCH_IMAGE_IMPORT_RECOGNIZE_DEBOUNCE_MS,
      ),
    [],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was asked for the last picture is void.
  useEffect(() => recognizeLater.cancel, [source, recognizeLater]);

  return {
    ...state,
    kept: state.colors.filter((_color, index) => !state.dropped.has(index)),
    setPrecision(precision: number): void {
      change({ precision });
      recognizeLater(precision);
    },
    toggleColor(index: number): void {
      const dropped = new Set(state.dropped);
      // `delete` gives false when the place wasn't dropped yet, and then it is added: one call
      // both tests and toggles.
      if (!dropped.delete(index)) dropped.add(index);
      change({ dropped });
    },
  };
}

/** The side of a mosaic cell in pixels. */
function swatchImageImportBlockSizeForPrecision(precision: number): number {
  // Turns the scale around: 100 gives 1 pixel, 69 gives 32 and 1 gives 100.
  return SWATCH_IMAGE_IMPORT_PRECISION_MIN + SWATCH_IMAGE_IMPORT_PRECISION_MAX - precision;
}
