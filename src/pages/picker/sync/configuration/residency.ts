/*
 * Pins the window, lets it go, or has it follow the cursor for a while, on request of the device
 * service or the page. Pinning and letting go run one after another through a promise chain, while
 * following acts at once. Both work on the kept record and on the resident hold, which is set
 * while a pinned window is following. The kept record is patched before the main process is asked
 * to update its own.
 */
import type { Rectangle } from '../../../../common/geometry';
import type { ColorPickWindowConfig } from '../../../../common/picker/windowRecords';
import type { ColorPickMode } from '../../../../common/protocol/colorPickConfig';
import { logger } from '../../../kit/logger';
import { colorMode } from '../../state/colors/colorModes';
import { getActiveColorPickMode } from '../../state/layout/getActiveColorPickMode';
import { residentHold, updateResidentHold } from '../../state/window/windowState';
import { isTemporaryWindow, type KeptWindow, patchKeptConfig } from '../keptWindow';
import { pickerWindow } from '../pickerWindow';
import {
  postColorPickModeChangeToWindow,
  postHideResidentIcon,
  postResidentModeChange,
} from './postDeviceMessages';

/** The device service lets a pinned window follow the cursor for a while, or return to its place. */
export async function handleJavaTempWindowFollows(
  isFollow: boolean,
  kept: KeptWindow,
): Promise<void> {
  const { config } = kept;
  if (!isTemporaryWindow(kept)) return;
  const isPinned = config.isResident;
  // Only a pinned window can be held; for any other the hold is cleared and nothing more happens.
  updateResidentHold(isPinned && isFollow);
  if (!isPinned) return;

  postHideResidentIcon(false);
  // Must follow the change of the hold, from which the mode is worked out. The page hears of a
  // mode only if it differs from the one it shows.
  const mode = getActiveColorPickMode(config, residentHold.peek());
  if (mode !== colorMode.peek()) postColorPickModeChangeToWindow(mode);
  const isMoved = pickerWindow().setResidentMode(!isFollow, config.mode);
  // A failure to start following reaches the caller. Returning is not waited for, so its failure
  // is logged here.
  if (isFollow) await isMoved;
  else isMoved.catch(error => logger.error('[color-pick] returning to the pinned place:', error));
}

/** The device service pins the window or lets it go. */
export function handleJavaTempWindowResident(isResident: boolean, kept: KeptWindow): void {
  if (!isTemporaryWindow(kept)) return;
  // Read before the next line clears it, or the queued change could not tell that the window was
  // following.
  const wasHeld = residentHold.peek();
  updateResidentHold(false);
  postHideResidentIcon(false);
  postResidentModeChange(isResident);
  afterEarlierChanges(async () => {
    // Ends the following first, so that the bounds read in the next step are asked for only after
    // the main process has answered.
    if (isResident && wasHeld) await pickerWindow().setResidentMode(true, kept.config.mode);
    await syncLocalResidentConfig(isResident, kept);
  });
}

/** The user has pinned the window or let it go; `sendOff` tells the device service of the latter. */
export function handlePageResidentChange(
  isResident: boolean,
  kept: KeptWindow,
  sendOff: () => void,
): void {
  afterEarlierChanges(() => changeResidency(isResident, kept, sendOff));
}

let earlierChanges = Promise.resolve();

/** Pinning first asks where the window stands: who lets it go meanwhile must not be overtaken. */
function afterEarlierChanges(change: () => Promise<void>): void {
  // The chain holds the caught promise: a change that fails is logged and the next one still runs.
  earlierChanges = earlierChanges
    .then(change)
    .catch(error => logger.error('[color-pick] pinning or letting go failed:', error));
}

async function changeResidency(
  isResident: boolean,
  kept: KeptWindow,
  sendOff: () => void,
): Promise<void> {
  const isTemporary = isTemporaryWindow(kept);
  const { mode } = kept.config;
  // A window that is not temporary also records the mode it was pinned in; for a temporary one
  // `residentMode` is left out of the patch.
  await syncLocalResidentConfig(isResident, kept, isResident && !isTemporary ? mode : undefined);
  if (!isResident) {
    if (isTemporary) sendOff();
    else if (mode !== colorMode.peek()) postColorPickModeChangeToWindow(mode);
    return;
  }
  // Bounds are read a second time for a temporary window, after the first update is through, and
  // this update asks for the place to be published.
  if (!isTemporary) return;
  // The window may have moved since. The main process tells the device service by itself.
  await updateConfig(toResidentPlace(await readColorPickWindowBounds()), {
    publishPinnedLocation: true,
  });
}

async function syncLocalResidentConfig(
  isResident: boolean,
  kept: KeptWindow,
  residentMode?: ColorPickMode,
): Promise<void> {
  // The bounds are awaited while the patch is being built, so `kept` still has its old values
  // until they arrive. Letting go adds no place, which leaves the last one in the record.
  const patch: Partial<ColorPickWindowConfig> = {
    isResident,
    ...(residentMode && { residentMode }),
    ...(isResident && toResidentPlace(await readColorPickWindowBounds())),
  };
  patchKeptConfig(kept, patch);
  if (!isResident) updateResidentHold(false);
  await updateConfig(patch);
}

async function updateConfig(
  ...args: Parameters<ReturnType<typeof pickerWindow>['updateConfig']>
): Promise<void> {
  // Failures end here, so callers carry on: `sendOff` still runs when the main process has refused
  // the update.
  try {
    await pickerWindow().updateConfig(...args);
  } catch (error) {
    logger.error('[color-pick] sync resident config failed:', error);
  }
}

function readColorPickWindowBounds(): Promise<Rectangle | null> {
  return pickerWindow()
    .getBounds()
    .catch(() => null);
}

function toResidentPlace(bounds: Rectangle | null): Partial<ColorPickWindowConfig> {
  // Bounds at x 40, y 60 give `residentX` 40 and `residentY` 60. Unknown bounds give an empty
  // patch, so an earlier place is not overwritten.
  return bounds ? { residentX: bounds.x, residentY: bounds.y } : {};
}
