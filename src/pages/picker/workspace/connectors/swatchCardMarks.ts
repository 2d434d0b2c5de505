import { computed } from '@preact/signals-react';
import { useEffect, useState } from 'react';
import { colorInfoToOklch } from '../../../../common/color/colorInfoConversions';
import { SWATCH_CARD_DOT_FLASH_DURATION_MS } from '../../components/swatchCard/DotFlash';
import type { SwatchCardDotFlash } from '../../components/swatchCard/SwatchCard';
import { swatchCardDuplicateFeedback } from '../../state/cards/swatchCardStore';
import { getColorHistoryColorKey } from '../../state/colors/colorHistory';
import { colorPickerLocalDrag } from '../../state/colors/echoGuard';
import { controlledColorInfo } from '../../sync/colors/controlledColor';

let keyBeforeDrag: string | null = null;

/** The key of the present colour. It stands still during a drag, so that no mark jumps from dot to dot. */
export const settledColorKey = computed(() => {
  if (!colorPickerLocalDrag.value) {
    const color = colorInfoToOklch(controlledColorInfo.value);
    keyBeforeDrag = color ? getColorHistoryColorKey(color) : null;
  }
  return keyBeforeDrag;
});

/** The dot of this card that holds the colour which was just refused, for a moment. */
export function useDuplicateFlash(cardId: number): SwatchCardDotFlash | null {
  const [flash, setFlash] = useState<SwatchCardDotFlash | null>(null);

  useEffect(() => {
    const nonceAtStart = swatchCardDuplicateFeedback.peek()?.nonce;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = swatchCardDuplicateFeedback.subscribe(feedback => {
      if (feedback?.cardId !== cardId || feedback.nonce === nonceAtStart) return;
      clearTimeout(timer);
      setFlash({ index: feedback.colorIndex, nonce: feedback.nonce });
      timer = setTimeout(setFlash, SWATCH_CARD_DOT_FLASH_DURATION_MS, null);
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [cardId]);
  return flash;
}
