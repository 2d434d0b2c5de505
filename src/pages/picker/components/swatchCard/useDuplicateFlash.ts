/*
 * Listens to the store of refused duplicates and, when one concerns this card, yields the dot's
 * index and nonce until the flash duration has passed. A further refusal restarts that time.
 */
import { useEffect, useState } from 'react';
import { swatchCardDuplicateFeedback } from '../../state/cards/swatchCardStore';
import { SWATCH_CARD_DOT_FLASH_DURATION_MS } from './DotFlash';
import type { SwatchCardDotFlash } from './SwatchCard';

/** The dot of this card that holds the colour which was just refused, for a moment. */
export function useDuplicateFlash(cardId: number): SwatchCardDotFlash | null {
  const [flash, setFlash] = useState<SwatchCardDotFlash | null>(null);

  useEffect(() => {
    // Remembers the refusal already in the store, so that it is not flashed again when the effect
    // starts late.
    const nonceAtStart = swatchCardDuplicateFeedback.peek()?.nonce;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = swatchCardDuplicateFeedback.subscribe(feedback => {
      if (feedback?.cardId !== cardId || feedback.nonce === nonceAtStart) return;
      clearTimeout(timer);
      setFlash({ index: feedback.colorIndex, nonce: feedback.nonce });
      // The trailing null is the argument the timer hands to `setFlash`.
      timer = setTimeout(setFlash, SWATCH_CARD_DOT_FLASH_DURATION_MS, null);
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [cardId]);
  return flash;
}
