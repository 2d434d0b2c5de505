import { useEffect, useState } from 'react';
import { SWATCH_CARD_DOT_FLASH_DURATION_MS } from '../../components/swatchCard/DotFlash';
import { swatchCardDuplicateFeedback } from '../../state/cards/swatchCardStore';

/** The refused colour that is just being pointed out; none that was refused before the view was there. */
export function useDuplicateFlash() {
  const [firstNonce] = useState(() => swatchCardDuplicateFeedback.peek()?.nonce);
  const [endedNonce, setEndedNonce] = useState(firstNonce);
  const feedback = swatchCardDuplicateFeedback.value;
  const flash = feedback?.nonce === endedNonce ? undefined : feedback;

  useEffect(() => {
    if (!flash) return;
    const timer = setTimeout(setEndedNonce, SWATCH_CARD_DOT_FLASH_DURATION_MS, flash.nonce);
    return () => clearTimeout(timer);
  }, [flash]);
  return flash;
}
