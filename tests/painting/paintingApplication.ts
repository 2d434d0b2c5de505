import type { ProtocolColorInfo } from '../../src/common/color/colorInfo';
import {
  colorPickColorSelectedType,
  colorPickTargetChangeType,
} from '../../src/common/protocol/deviceServiceTexts';
import type { Clock } from '../../src/desktop/desktop';
import { createCompleteColorInfo } from '../../src/pages/picker/color/createCompleteColorInfo';
import type { FullColorInfo } from '../../src/pages/picker/color/fullColorInfo';

/**
 * A painting application as the device service tells of it: it keeps 8-bit colours, and reports every
 * colour that it is given, a little late. With `tellsAllSpaces` it computes the other numbers from those
 * 8 bits, and names the space in which it was told.
 */
export function startPaintingApplication(options: {
  clock: Clock;
  random: () => number;
  tellsAllSpaces: boolean;
  /** How late its reports may come. */
  latestMs: number;
  report: (colors: FullColorInfo) => void;
}) {
  const { clock, random, tellsAllSpaces, latestMs, report } = options;
  const black = { originalType: 'RGB', rgbValue: { r: 0, g: 0, b: 0 } } as const;
  let colors: FullColorInfo = {
    foreColor: black,
    backColor: black,
    transparentColor: black,
    currentTarget: 'FORE',
  };

  /** Reports keep their order. */
  let reportAt = 0;

  function round(color: ProtocolColorInfo): ProtocolColorInfo {
    const rgbValue = color.rgbValue ?? { r: 0, g: 0, b: 0 };
    if (!tellsAllSpaces) return { originalType: 'RGB', rgbValue };
    const computed = createCompleteColorInfo({ type: 'RGB', value: rgbValue });
    return { ...computed, originalType: color.originalType };
  }

  return {
    getColors: () => colors,

    /** The user chooses a colour over there. */
    choose(foreColor: ProtocolColorInfo): void {
      colors = { ...colors, foreColor, currentTarget: 'FORE' };
      report(colors);
    },

    hear(type: string, data: { originalForeBackValue: FullColorInfo }): void {
      const told = data.originalForeBackValue;
      if (type === colorPickTargetChangeType) {
        colors = { ...colors, currentTarget: told.currentTarget };
      } else if (type === colorPickColorSelectedType) {
        colors = {
          ...told,
          foreColor: round(told.foreColor),
          backColor: round(told.backColor),
        };
      } else {
        return;
      }
      const heard = colors;
      reportAt = Math.max(reportAt, clock.now() + 20 + random() * (latestMs - 20));
      clock.setTimeout(() => report(heard), reportAt - clock.now());
    },
  };
}
