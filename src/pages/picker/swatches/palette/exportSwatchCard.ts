/*
 * Turns a card's colours into palette files. The colours are first converted to RGB entries, the
 * one form that the serializers take, and a table then gives the serializer for the wanted format.
 * A caller gets either one file or all of them.
 */
import type { SwatchFileFormat } from '../../../../common/picker/swatchFileFormat';
import { serializeAco } from './aco';
import { serializeAse } from './ase';
import { serializeCls } from './cls';
import { serializeGpl } from './gpl';
import { type PaletteColor, type SwatchExportRgbEntry, toExportRgbEntry } from './paletteColor';
import { withSwatchImage } from './pictureTrailer';
import { serializeProcreate } from './procreate';

type Serializer = (
  entries: readonly SwatchExportRgbEntry[],
  title: string,
  image?: string,
) => Uint8Array;

/**
 * ASE, ACO and CLS files get the picture as a trailer behind the finished bytes, while the other
 * two serializers take it themselves. The Record type demands an entry here for each format, so a
 * new one can't be forgotten.
 */
const SWATCH_EXPORT_SERIALIZERS: Record<SwatchFileFormat, Serializer> = {
  ase: (entries, _title, image) => withSwatchImage(serializeAse(entries), image),
  aco: (entries, _title, image) => withSwatchImage(serializeAco(entries), image),
  cls: (entries, title, image) => withSwatchImage(serializeCls(entries, title), image),
  swatches: serializeProcreate,
  gpl: serializeGpl,
};

/** A whole palette file. */
export function serializeSwatchCardExport(
  colors: readonly PaletteColor[],
  title: string,
  format: SwatchFileFormat,
  image?: string,
): Uint8Array {
  return SWATCH_EXPORT_SERIALIZERS[format](colors.map(toExportRgbEntry), title, image);
}

/** The file in every format, for a user who has yet to choose one. */
export function serializeSwatchCardExports(
  colors: readonly PaletteColor[],
  title: string,
  image?: string,
): Record<SwatchFileFormat, Uint8Array> {
  // Converted once and shared by all the serializers, which get the list as read-only.
  const entries = colors.map(toExportRgbEntry);
  const { ase, aco, cls, swatches, gpl } = SWATCH_EXPORT_SERIALIZERS;
  return {
    ase: ase(entries, title, image),
    aco: aco(entries, title, image),
    cls: cls(entries, title, image),
    swatches: swatches(entries, title, image),
    gpl: gpl(entries, title, image),
  };
}
