import type { SwatchCardConfig } from '../../../common/protocol/swatchCardConfig';

/** All pickers show the same cards: each window would keep what was true when it was last shown. */
let swatchCardConfigs: SwatchCardConfig[] | null | undefined;

export const getSwatchCardConfigs = () => swatchCardConfigs;

/** From the device service, or from the page on which the user has changed them. */
export function keepSwatchCardConfigs(configs: SwatchCardConfig[] | null): void {
  swatchCardConfigs = configs;
}
