import { isSamePoint, type Point, roundPoint } from '../../../common/geometry';
import { normalizeColorPickConfig } from '../../../common/picker/windowConfig';
import type { ColorPickWindowConfig } from '../../../common/picker/windowRecords';
import { isResidentActive, syncMovable } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { logger } from '../../shell/logger';
import { freezeTemporaryPinnedVisibleBounds } from '../layout/collapse';
import { clearUserDragSample, draggedPositionAheadOfReportedBounds } from '../moves/dragSample';
import { runProgrammaticWindowMove } from '../moves/ownMoves';
import { applyConfiguredWindowPosition, bringToCursor } from '../places/placement';
import {
  flushResidentMoveNotification,
  sendColorPickTempWindowResidentNotification,
} from '../places/placeNotices';
import {
  resolveIncomingPinnedPosition,
  resolveReportedPinnedPosition,
} from '../places/rememberedPlaces';
import { placePinnedTabs } from '../places/tabRail';
import { ensureWindowAlwaysOnTop } from '../window/bounds';
import { getOwnPlace } from '../window/ownPlace';
import {
  correctPinnedPlace,
  getResidentPosition,
  resolveResidentPinnedPosition,
  unpin,
} from '../window/pinnedPlace';

type ConfigField = keyof ColorPickWindowConfig;
const LOGGED_FIELDS: ConfigField[] = ['mode', 'isResident', 'width', 'height', 'application'];

/**
 * The page changes parts of its window's configuration. `publishPinnedLocation`: the user has just
 * pinned the window, and the device service is to remember the place.
 */
export function updateConfig(
  entry: ColorPickWindowEntry,
  patch: Partial<ColorPickWindowConfig>,
  { publishPinnedLocation }: { publishPinnedLocation?: boolean } = {},
): void {
  const { window, config: previous } = entry;
  // Where the window is pinned is decided below: the page only tells where it stands.
  const { residentX, residentY } = previous;
  const config = normalizeColorPickConfig({ ...previous, ...patch, residentX, residentY });
  entry.config = config;
  const changed = (field: ConfigField) => config[field] !== previous[field];

  const isTemporary = entry.windowMode === 'temporary';
  if (isTemporary && config.isResident && typeof patch.openDirection === 'number') {
    placePinnedTabs(entry);
  }
  if (LOGGED_FIELDS.some(changed)) {
    logger.info(
      `[color-pick] config updated: windowId=${entry.windowId}, mode=${config.mode}, ` +
        `resident=${config.isResident}, size=${config.width}x${config.height}, ` +
        `application=${config.application}`,
    );
  }
  if (patch.isResident === false) {
    unpin(entry);
    clearUserDragSample(entry);
  }
  const isPinned = isResidentActive(entry);
  syncMovable(entry);

  if ((changed('width') || changed('height')) && !isPinned && window.isVisible()) {
    ensureWindowAlwaysOnTop(window);
    bringToCursor(entry);
  }

  const incoming = resolveIncomingPinnedPosition(patch, entry.pin.monitorCount);
  const bringsPlace = patch.locations && incoming;
  if (publishPinnedLocation && config.isResident) {
    flushResidentMoveNotification(entry);
    if (isTemporary) sendColorPickTempWindowResidentNotification(entry, 'on');
  } else if (isTemporary && config.isResident && !previous.isResident && !bringsPlace) {
    freezeTemporaryPinnedVisibleBounds(entry);
  } else if (isPinned) {
    adoptPinnedPlace(entry, getResidentPosition(previous), incoming);
  }
}

/** The page may report a place that is older than the one where the window stands. */
function adoptPinnedPlace(
  entry: ColorPickWindowEntry,
  localPinned: Point | undefined,
  incoming: Point | undefined,
): void {
  const live = roundPoint(getOwnPlace(entry));
  const reported = resolveReportedPinnedPosition({
    live,
    localPinned,
    incoming,
    uncommittedDrag: draggedPositionAheadOfReportedBounds(entry),
  });
  if (!reported) {
    if (isSamePoint(localPinned, live)) correctPinnedPlace(entry, live);
  } else if (isSamePoint(reported, live)) {
    correctPinnedPlace(entry, live);
  } else {
    const place = resolveResidentPinnedPosition(entry, reported);
    if (!place) return;
    correctPinnedPlace(entry, place);
    runProgrammaticWindowMove(entry, () => applyConfiguredWindowPosition(entry, place));
  }
}
