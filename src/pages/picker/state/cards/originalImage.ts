import type { SwatchCardRecord } from './swatchCard';

const addresses = import.meta.glob<string>('./colorChartImage/*.png', {
  eager: true,
  import: 'default',
  query: '?url',
});
/** By file name. File systems spell "é" in one character or in two; here it is one. */
const addressesByName = new Map(
  Object.entries(addresses).map(([path, address]) => [getFileName(path), address]),
);

/** The address of the built-in picture that the card was made from. */
export function getSwatchCardOriginalImageUrl({
  image,
}: Pick<SwatchCardRecord, 'image'>): string | undefined {
  return image && addressesByName.get(getFileName(image));
}

function getFileName(path: string): string {
  return path.slice(path.lastIndexOf('/') + 1).normalize('NFC');
}
