import { swatchCards, swatchCardsReady } from '../cards/swatchCardStore';
import { createColorPickerHomeSnapshot } from './defaultHomeSnapshot';
import { emitMockIntent } from './emitMockIntent';
import { createColorPickerHomeMockBridge } from './homeStore';
import {
  readInitialPenInputModeFromLocation,
  readInitialWheelStyleFromLocation,
} from './pageAddress';

/** The home store of this page. */
export const colorPickerHomeMockBridge = createColorPickerHomeMockBridge(
  createColorPickerHomeSnapshot({
    wheelStyle: readInitialWheelStyleFromLocation(),
    penInputMode: readInitialPenInputModeFromLocation(),
  }),
  emitMockIntent,
  () => swatchCards.peek(),
  () => swatchCardsReady.peek(),
);
