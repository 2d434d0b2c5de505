import type { SwatchCardConfig } from '../../../common/protocol/swatchCardConfig';
import { perDesktop } from '../../../desktop/current';

const cards = perDesktop(() => ({
  /** All pickers show the same cards: each window would keep what was true when it was last shown. */
  configs: undefined as SwatchCardConfig[] | null | undefined,
}));

export const getSwatchCardConfigs = () => cards.configs;

/** From the device service, or from the page on which the user has changed them. */
export function keepSwatchCardConfigs(configs: SwatchCardConfig[] | null): void {
  cards.configs = configs;
}
