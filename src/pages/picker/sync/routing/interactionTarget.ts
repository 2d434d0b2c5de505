import type { ColorWheelMode, HiddenColorPanelMode } from '../../../../common/picker/colorModes';
import type { ColorPickWindowMode } from '../../../../common/protocol/colorPickConfig';
import type { ColorValueSliderMode } from '../../color/sliderDefinitions';
import type {
  ColorPickerMessage,
  ColorPickerMessagePayload,
} from '../../state/messages/messageBus';

/** Where a component lives. */
export interface ColorPickerInteractionScope {
  windowMode: ColorPickWindowMode;
  tabId: string;
  instanceId: string;
}

/** A component, or one row of a slider, that the pointer or the controller acts on. */
export type ColorPickerInteractionTarget = { scope: ColorPickerInteractionScope } & (
  | { kind: 'color-wheel'; mode: ColorWheelMode }
  | { kind: 'hidden-color-panel'; mode: HiddenColorPanelMode }
  | {
      kind: 'color-value-slider';
      mode: ColorValueSliderMode;
      channel: string;
      /** The knob may step this channel. */
      adjustable: boolean;
    }
  | { kind: 'color-slot' | 'history' | 'swatch-card' }
);

/** The same for all rows of one slider. */
export function getTargetKey({ scope, kind }: ColorPickerInteractionTarget): string {
  return `${scope.tabId}:${scope.instanceId}:${kind}`;
}

/** Only what can be adjusted is ever the same as something else. */
export function isSameTarget(
  a: ColorPickerInteractionTarget,
  b: ColorPickerInteractionTarget,
): boolean {
  if (getTargetKey(a) !== getTargetKey(b)) return false;
  if (a.kind === 'color-value-slider' && b.kind === 'color-value-slider') {
    return a.mode === b.mode && a.channel === b.channel;
  }
  return 'mode' in a && 'mode' in b && a.mode === b.mode;
}

const ADDRESSABLE_MODES: Record<string, readonly string[]> = {
  'color-wheel': ['hsv', 'vhsv', 'hsl'] satisfies ColorWheelMode[],
  'hidden-color-panel': ['hidden-gamut', 'full-gamut'] satisfies HiddenColorPanelMode[],
};

/** The wheel or hidden colour panel that a message names; slider rows are never addressed by name. */
export function getTargetFromPayload({
  target,
}: ColorPickerMessagePayload): ColorPickerInteractionTarget | null {
  if (!isRecord(target) || !isRecord(target.scope)) return null;
  const { windowMode, tabId, instanceId } = target.scope;
  const isScope =
    (windowMode === 'temporary' || windowMode === 'resident') &&
    typeof tabId === 'string' &&
    typeof instanceId === 'string';
  const modes = typeof target.kind === 'string' ? ADDRESSABLE_MODES[target.kind] : undefined;
  const isAddressed = isScope && modes?.includes(target.mode as string);
  return isAddressed ? (target as unknown as ColorPickerInteractionTarget) : null;
}

export function isMouseMessage({ type, sender, payload }: ColorPickerMessage): boolean {
  return (
    type === 'operate' &&
    sender === 'console' &&
    payload.source === 'mouse' &&
    (payload.key === 'MouseDown' || payload.key === 'MouseMove' || payload.key === 'MouseUp')
  );
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null;
}
