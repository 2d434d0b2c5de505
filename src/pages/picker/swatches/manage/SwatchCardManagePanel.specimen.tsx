/*
 * Puts the manage panel on show with real cards in the shared store. The panel takes no cards as
 * props, so an effect fills the store after the first render and the panel follows.
 */
import { useEffect } from 'react';
import type { Specimen } from '../../../workbench/specimen';
import { PickerTooltipProvider } from '../../components/tooltip/PickerTooltipProvider';
import { DEFAULT_SWATCH_CARDS } from '../../state/cards/defaultSwatchCards';
import { setSwatchCards } from '../../state/cards/swatchCardStore';
import { SwatchCardManagePanel } from './SwatchCardManagePanel';

export const SwatchLibrary: Specimen = look => {
  // At most three cards, set once per mount.
  useEffect(() => setSwatchCards(DEFAULT_SWATCH_CARDS.slice(0, 3)), []);
  return (
    <PickerTooltipProvider>
      <div className="flex h-[400px] flex-col">
        <SwatchCardManagePanel {...look} reduceMotion />
      </div>
    </PickerTooltipProvider>
  );
};
