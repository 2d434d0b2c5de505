/*
 * Writes and reads a palette as a zip archive whose JSON document holds each colour as hue,
 * saturation and brightness. Writing converts RGB entries to that form and packs them. Reading
 * unpacks the document, checks its parts by type because a file may hold anything, and goes back
 * through RGB to OKLCH. A document without a list of swatches gives undefined, while a single
 * unreadable swatch is just left out.
 */
import { zipSync } from 'fflate';
import { hueOfSrgbFloat, normalizeHue } from '../../../../common/color/hue';
import type { Rgb } from '../../../../common/color/spaces';
import { safeParseJson } from '../../../kit/safeParseJson';
import {
  type ImportedSwatchCard,
  type PaletteColor,
  rgbToColor,
  type SwatchExportRgbEntry,
} from './paletteColor';
import { trimmedSwatchImage } from './pictureTrailer';
import { readZipEntry } from './readZipEntry';

// An archive with one JSON document. The format has no place for the names of colours.

const ENTRY_NAME = 'Swatches.json';
/** Room for a hundred thousand colours; a small archive can hold gigabytes. */
const MAX_JSON_SIZE = 16 * 1024 * 1024;

export function serializeProcreate(
  entries: readonly SwatchExportRgbEntry[],
  title: string,
  image?: string,
): Uint8Array {
  // A blank or missing image is undefined here, and JSON.stringify then leaves its key out.
  const document = {
    name: title,
    image: trimmedSwatchImage(image),
    swatches: entries.map(entry => ({ ...rgbToHsb(entry), alpha: 1, colorSpace: 0 })),
  };
  return zipSync({ [ENTRY_NAME]: new TextEncoder().encode(JSON.stringify(document)) });
}

/** All from 0 to 1. */
function rgbToHsb(entry: Rgb) {
  const rgb = { r: entry.r / 255, g: entry.g / 255, b: entry.b / 255 };
  const brightness = Math.max(rgb.r, rgb.g, rgb.b);
  const chroma = brightness - Math.min(rgb.r, rgb.g, rgb.b);
  // Black would give 0 / 0, and JSON writes NaN as null, which readSwatch drops: hence the
  // saturation of 0.
  return {
    hue: hueOfSrgbFloat(rgb, brightness, chroma) / 360,
    saturation: brightness === 0 ? 0 : chroma / brightness,
    brightness,
  };
}

export function deserializeProcreate(
  bytes: Uint8Array,
  fallbackTitle: string,
): ImportedSwatchCard | undefined {
  const json = readZipEntry(bytes, ENTRY_NAME, MAX_JSON_SIZE);
  const document = json && safeParseJson(new TextDecoder().decode(json));
  if (!isRecord(document) || !Array.isArray(document.swatches)) return undefined;
  const image = readText(document.image);
  return {
    title: readText(document.name) ?? fallbackTitle,
    colors: document.swatches.flatMap(readSwatch),
    ...(image && { image }),
  };
}

/**
 * Gives a list of one or none, so that flatMap skips what can't be read.
 */
function readSwatch(swatch: unknown): PaletteColor[] {
  if (!isRecord(swatch)) return [];
  const { hue, saturation, brightness } = swatch;
  const isWhole = [hue, saturation, brightness].every(part => typeof part === 'number');
  if (!isWhole) return [];
  const { r, g, b } = hsbToRgb(hue as number, saturation as number, brightness as number);
  return [rgbToColor(r, g, b)];
}

/** Some programs write the hue in degrees. */
function hsbToRgb(hue: number, saturation: number, brightness: number): Rgb {
  // A hue of exactly 1 counts as a full turn, not as one degree. Both 0.5 and 180 give sector 3.
  const sector = normalizeHue(hue > 1 ? hue : hue * 360) / 60;
  // A distance of 0 leaves the channel at full brightness, 1 lowers it by the whole saturation.
  // Pure green has sector 2: red gets place 1 and distance 1, so 0; green gets place 5 and
  // distance 0, so 255.
  const channel = (offset: number) => {
    const place = (offset + sector) % 6;
    const distance = Math.max(0, Math.min(place, 4 - place, 1));
    return 255 * brightness * (1 - saturation * distance);
  };
  return { r: channel(5), g: channel(3), b: channel(1) };
}

/**
 * Blank text counts as missing, so the title falls back to the one given by the caller.
 */
function readText(value: unknown): string | undefined {
  return (typeof value === 'string' && value.trim()) || undefined;
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null;
}
