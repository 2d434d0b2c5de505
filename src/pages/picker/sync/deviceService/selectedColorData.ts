import {
  type ColorInfo,
  isCompleteColorInfo,
  type ProtocolColorInfo,
} from '../../../../common/color/colorInfo';
import { colorInfoSchema, fullColorInfoSchema } from '../../../../common/protocol/colorInfoSchema';
import type { ColorPickColorSelectedData } from '../../../../common/protocol/pickerMessages';
import { withUpdatedTargetColor } from '../../color/fullColorInfo';
import { colorInfoFromProtocol, colorInfoToProtocol } from '../../color/protocolColor';
import { colorMode } from '../../state/colors/colorModes';
import { isResident } from '../../state/layout/placement';
import { getControlledColorInfo, getControlledFullColorInfo } from '../colors/controlledColor';
import type { KeptWindow } from '../keptWindow';

/** What the device service is told of a colour chosen on the page; nothing without a usable colour. */
export function describeSelectedColor(data: unknown, { config }: KeptWindow) {
  const fields = (data ?? {}) as Record<string, unknown>;
  const chosen = colorInfoSchema.safeParse(fields.originalValue).data;
  if (!chosen) return undefined;
  const color = prepareColorInfoForJava(chosen, getControlledColorInfo());
  // A turned knob gives none, and to say what is wrong with nothing takes long.
  const given = fields.originalForeBackValue
    ? fullColorInfoSchema.safeParse(fields.originalForeBackValue).data
    : undefined;
  return {
    mode: colorMode.peek(),
    application: config.application,
    isResident: isResident.peek(),
    originalValue: color,
    originalForeBackValue: withUpdatedTargetColor(given ?? getControlledFullColorInfo(), color),
    isDraggingHue: readFlag(fields.isDraggingHue),
    isDraggingCenter: readFlag(fields.isDraggingCenter),
    isKnobAdjust: readFlag(fields.isKnobAdjust),
    isChangingTarget: readFlag(fields.isChangingTarget),
  } satisfies ColorPickColorSelectedData;
}

/** The device service gets every space; a grey has the hue of the colour that it replaces. */
function prepareColorInfoForJava(color: ProtocolColorInfo, controlled: ColorInfo): ColorInfo {
  const complete = isCompleteColorInfo(color) ? color : colorInfoFromProtocol(color, controlled);
  return colorInfoToProtocol(complete);
}

function readFlag(value: unknown): boolean | undefined {
  return typeof value === 'boolean' ? value : undefined;
}
