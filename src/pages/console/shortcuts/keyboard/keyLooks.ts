/*
 * Turns the width, text size and icon names of a key descriptor into CSS classes and icon names.
 */
import type { KeyDescriptor, KeyIcon, KeyTextSize, KeyWidth } from './keyboardKeys';

export const KEY_ICON_MAP: Readonly<Record<KeyIcon, string>> = {
  arrowUp: 'chevron-up-filled',
  arrowDown: 'chevron-down-filled',
  arrowLeft: 'chevron-left-filled',
  arrowRight: 'chevron-right-filled',
};

/**
 * Whole class names, because Tailwind finds them by scanning the source; one put together from a
 * number would get no style.
 */
const KEY_WIDTH_CLASS: Readonly<Record<KeyWidth, string>> = {
  regular: 'w-11',
  w72: 'w-[72px]',
  w82: 'w-[82px]',
  w106: 'w-[106px]',
  space: 'w-[316px]',
  halfModifier: 'w-[88px]',
};

const KEY_TEXT_SIZE_CLASS: Readonly<Record<KeyTextSize, string>> = {
  regular: 'text-sm',
  small: 'text-[10px] leading-3',
};

export function getKeyWidthClass(width: KeyWidth = 'regular'): string {
  return KEY_WIDTH_CLASS[width];
}

/** Whole words are smaller than single signs; nothing where the block's own size counts. */
export function getKeyTextSizeClass(
  { icon, textSize, label }: KeyDescriptor,
  isAutomatic: boolean,
): string | undefined {
  // The first match wins: an icon needs no text size, a size in the descriptor beats the automatic
  // one, and a blank cap gets none. With isAutomatic, F1 and enter become small, while A stays
  // regular.
  if (icon) return undefined;
  if (textSize) return KEY_TEXT_SIZE_CLASS[textSize];
  if (!isAutomatic || !label.trim()) return undefined;
  return KEY_TEXT_SIZE_CLASS[label.length > 1 ? 'small' : 'regular'];
}
