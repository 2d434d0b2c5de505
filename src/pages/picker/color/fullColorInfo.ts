import type { ProtocolColorInfo } from '../../../common/color/colorInfo';

export type EditableColorTarget = 'FORE' | 'BACK';
/** The colour of the host application that is selected; "TRANSPARENT" is its transparent colour. */
export type ColorPickCurrentTarget = EditableColorTarget | 'TRANSPARENT';

/** The colours of a picker as they travel to the device service and to other windows. */
export interface FullColorInfo {
  foreColor: ProtocolColorInfo;
  backColor: ProtocolColorInfo;
  transparentColor: ProtocolColorInfo;
  currentTarget: ColorPickCurrentTarget;
}

function fieldOf(target: ColorPickCurrentTarget): 'foreColor' | 'backColor' | 'transparentColor' {
  if (target === 'BACK') return 'backColor';
  return target === 'TRANSPARENT' ? 'transparentColor' : 'foreColor';
}

export function getColorInfoByTarget(
  full: FullColorInfo,
  target: ColorPickCurrentTarget,
): ProtocolColorInfo {
  return full[fieldOf(target)];
}

export function getActiveColorInfo(full: FullColorInfo): ProtocolColorInfo {
  return getColorInfoByTarget(full, full.currentTarget);
}

export function withCurrentTarget(
  full: FullColorInfo,
  target: ColorPickCurrentTarget,
): FullColorInfo {
  return full.currentTarget === target ? full : { ...full, currentTarget: target };
}

/** Unlike an edit of the colour state, this writes the transparent colour while that is selected. */
export function withUpdatedTargetColor(
  full: FullColorInfo,
  color: ProtocolColorInfo,
): FullColorInfo {
  return { ...full, [fieldOf(full.currentTarget)]: color };
}
