import type { ProtocolColorInfo } from '../../../../common/color/colorInfo';
import { colorInfoToOklch } from '../../color/colorInfoConversions';
import type { KeptWindow } from '../keptWindow';
import { pickerWindow } from '../pickerWindow';

/** The main process records the colours that are painted with, and so has to know the present one. */
export function notifyUsageColorChanged(
  source: 'host' | 'panel',
  info: ProtocolColorInfo,
  kept: KeptWindow | undefined,
): void {
  const color = colorInfoToOklch(info);
  if (!color || !kept) return;
  const { deviceId } = kept.context;
  const { application } = kept.config;
  pickerWindow().notifyUsageColorChanged({ source, color, deviceId, application });
}
