import { colorInfoSchema, fullColorInfoSchema } from '../../../../common/protocol/colorInfoSchema';
import { colorPickerLocalDrag } from '../../state/colors/echoGuard';
import { type ColorPickerMessage, ColorPickerMessageKey } from '../../state/messages/messageBus';
import {
  hasAuthoritativeColorSnapshot,
  setControlledColorFromHexIfChanged,
  setControlledColorInfoFromHost,
  setControlledFullColorInfoFromConfigIfChanged,
  setControlledFullColorInfoFromHost,
} from './controlledColor';

/**
 * Shows the colour that a message brings; true when it has brought one. Marked as `colorSnapshotSynced`, a
 * message brings none: the home view marks it after this, before it goes on to the components.
 */
export function syncLegacyColorSnapshot({ type, sender, payload }: ColorPickerMessage): boolean {
  const isConfiguration = payload.key === ColorPickerMessageKey.ColorPickConfig;
  const isColor = payload.key === ColorPickerMessageKey.ColorPick;
  if (type !== 'operate' || sender !== 'console' || !(isConfiguration || isColor)) return false;
  if (colorPickerLocalDrag.peek() || payload.colorSnapshotSynced === true) return false;

  const { color } = payload;
  const full = fullColorInfoSchema.safeParse(payload.fullColorInfo).data;
  if (full) {
    if (isConfiguration) setControlledFullColorInfoFromConfigIfChanged(full);
    else setControlledFullColorInfoFromHost(full);
    return true;
  }
  const single = isColor && colorInfoSchema.safeParse(payload.colorInfo).data;
  if (single) {
    setControlledColorInfoFromHost(single);
    return true;
  }
  if (typeof color !== 'string') return false;
  // The colour of a configuration is only good enough for a picker that shows none yet.
  if (isConfiguration && hasAuthoritativeColorSnapshot()) return true;
  setControlledColorFromHexIfChanged(color);
  return true;
}
