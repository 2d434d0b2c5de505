import { swatchCards, swatchCardsReady } from '../cards/swatchCardStore';
import { createColorPickerHomeMockBridge } from './createHomeStore';
import { createColorPickerHomeSnapshot } from './defaultHomeSnapshot';
import { emitMockIntent } from './emitMockIntent';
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
