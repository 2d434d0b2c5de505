import type { ColorInfo, ProtocolColorInfo } from '../../../common/color/colorInfo';
import { createCompleteColorInfo } from './createCompleteColorInfo';
import type { ColorPickCurrentTarget, EditableColorTarget, FullColorInfo } from './fullColorInfo';
import { colorInfoToProtocol } from './protocolColor';

/** The two colours that a picker edits, replaced as a whole with every change. */
export interface ColorState {
  readonly FORE: ColorInfo;
  readonly BACK: ColorInfo;
  readonly currentTarget: ColorPickCurrentTarget;
  /** Takes the edits made while "TRANSPARENT" is selected. */
  readonly lastEditableTarget: EditableColorTarget;
  /** The host application's transparent colour as it came: never edited, handed back as it is. */
  readonly transparentPlaceholder: ProtocolColorInfo;
}

export function createInitialColorState(): ColorState {
  const black = createCompleteColorInfo({ type: 'RGB', value: { r: 0, g: 0, b: 0 } });
  return {
    FORE: createCompleteColorInfo({ type: 'HSL', value: { h: 0, s: 100, l: 50 } }),
    BACK: black,
    currentTarget: 'FORE',
    lastEditableTarget: 'FORE',
    transparentPlaceholder: black,
  };
}

export function editableTarget(state: ColorState): EditableColorTarget {
  return state.currentTarget === 'TRANSPARENT' ? state.lastEditableTarget : state.currentTarget;
}

/** An edit lands on the editable target and selects it. */
export function withEditedColor(state: ColorState, color: ColorInfo): ColorState {
  const target = editableTarget(state);
  return { ...state, [target]: color, currentTarget: target, lastEditableTarget: target };
}

export function withColorStateTarget(
  state: ColorState,
  target: ColorPickCurrentTarget,
): ColorState {
  if (state.currentTarget === target) return state;
  const lastEditableTarget = target === 'TRANSPARENT' ? state.lastEditableTarget : target;
  return { ...state, currentTarget: target, lastEditableTarget };
}

/** `convert` completes an incoming colour; it is given the colour that it replaces. */
export function withFullColor(
  state: ColorState,
  full: FullColorInfo,
  convert: (color: ProtocolColorInfo, previous: ColorInfo) => ColorInfo,
): ColorState {
  return {
    ...withColorStateTarget(state, full.currentTarget),
    FORE: convert(full.foreColor, state.FORE),
    BACK: convert(full.backColor, state.BACK),
    transparentPlaceholder: full.transparentColor,
  };
}

export function toFullColorInfo(state: ColorState): FullColorInfo {
  return {
    foreColor: colorInfoToProtocol(state.FORE),
    backColor: colorInfoToProtocol(state.BACK),
    transparentColor: state.transparentPlaceholder,
    currentTarget: state.currentTarget,
  };
}
