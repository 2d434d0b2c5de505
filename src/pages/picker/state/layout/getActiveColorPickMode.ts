import type { ColorPickWindowConfig } from '../../../../common/picker/windowRecords';
import type { ColorPickMode } from '../../../../common/protocol/colorPickConfig';

/** A resident window has a mode of its own, except while it is held at the cursor. */
export function getActiveColorPickMode(
  { windowMode, isResident, mode, residentMode }: ColorPickWindowConfig,
  residentHold = false,
): ColorPickMode {
  const usesResidentMode = windowMode !== 'temporary' && isResident && !residentHold;
  return usesResidentMode ? (residentMode ?? mode) : mode;
}
