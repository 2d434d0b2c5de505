import type { z } from 'zod';
import { isSamePoint, type Point, roundPoint } from '../../../common/geometry';
import {
  mapShowDataToWindowConfig,
  normalizeColorPickConfig,
  resolveColorPickTabConfig,
  resolveColorPickWindowMode,
} from '../../../common/picker/windowConfig';
import { colorPickDangerousPanelReportsSchema } from '../../../common/protocol/colorPickConfig';
import {
  colorPickLayoutEditSaveType,
  colorPickUpdateSwatchCardsConfigType,
} from '../../../common/protocol/deviceServiceTexts';
import type { colorPickShowDataSchema } from '../../../common/protocol/requests';
import { SWATCH_CARDS_SIGNAL_KEY } from '../../../common/protocol/swatchCardConfig';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { getSignal, setSignalValue } from '../../shell/sharedValues';
import { clearUserDragSample, draggedPositionAheadOfReportedBounds } from '../moves/dragSample';
import { getCardsCopy, getTabsCopy, isNews } from '../page/deviceCopies';
import { keepTabConfig, repeatEdit } from '../page/rememberEdits';
import { isResidentMovePending } from '../places/placeNotices';
import {
  isPositionOnAnotherDisplay,
  resolveIncomingPinnedPosition,
  resolveReportedPinnedPosition,
  resolveShowMonitorPosition,
} from '../places/rememberedPlaces';
import { placePinnedTabs } from '../places/tabRail';
import { getOwnPlace, keepOwnPlace } from '../window/ownPlace';
import { getResidentPosition } from '../window/pinnedPlace';

/** What the device service sends with a show, or a page for a picker of its own. */
export type ShowRequestData = Partial<z.input<typeof colorPickShowDataSchema>>;

/** Takes over what a show says about its window; answers the pinned place that it asks for. */
export function adoptShowData(
  entry: ColorPickWindowEntry,
  data: ShowRequestData | undefined,
): Point | undefined {
  bindWindowMode(entry, data);
  const { config: previous, windowMode, pin } = entry;
  const preferStored = pin.state !== undefined;
  const mapped = mapShowDataToWindowConfig(data, {
    windowMode,
    isResident: resolvePinnedOverride(entry, data),
  });
  const requested = resolveShowMonitorPosition(entry, mapped, preferStored);
  const pinned = resolvePinnedPlace(entry, requested, preferStored);
  // The user's last drag has had its say; left open, it would take the window back once more.
  if (!entry.drag.isActive) clearUserDragSample(entry);

  const config = normalizeColorPickConfig({
    ...previous,
    ...mapped,
    windowMode: windowMode ?? mapped.windowMode,
    color: previous.color ?? mapped.color,
    ...(pinned && { residentX: pinned.x, residentY: pinned.y }),
  });
  const { locations } = mapped;
  const leadNowhere = !resolveIncomingPinnedPosition({ locations }, pin.monitorCount);
  if (preferStored && previous.locations && leadNowhere) config.locations = previous.locations;
  entry.config = config;
  if (pinned) keepOwnPlace(entry, pinned);

  if (windowMode === 'temporary' && config.isResident) placePinnedTabs(entry);
  // Without any, the page keeps those that it has.
  const tabs = resolveColorPickTabConfig(data?.config, windowMode);
  if (tabs && !isNews(getTabsCopy(entry), tabs)) {
    repeatEdit(entry, colorPickLayoutEditSaveType, { tabs: entry.tabConfig });
  } else if (tabs || !entry.tabConfig) {
    keepTabConfig(entry, tabs);
  }
  if (data?.dangerousPanelReports !== undefined) {
    const reports = colorPickDangerousPanelReportsSchema.parse(data.dangerousPanelReports);
    entry.dangerousPanelReports = reports;
  }
  if (data?.swatchCardConfigs !== undefined) {
    adoptCards(entry, data.swatchCardConfigs ?? []);
  }
  entry.windowMode ??= config.windowMode;
  return pinned ?? requested;
}

function adoptCards(entry: ColorPickWindowEntry, cards: unknown[]): void {
  if (isNews(getCardsCopy(), cards)) {
    setSignalValue(SWATCH_CARDS_SIGNAL_KEY, cards);
    return;
  }
  const swatchCards = getSignal(SWATCH_CARDS_SIGNAL_KEY)?.value;
  repeatEdit(entry, colorPickUpdateSwatchCardsConfigType, { swatchCards });
}

/** The first mode that a show names holds for the window's life. */
function bindWindowMode(entry: ColorPickWindowEntry, data: ShowRequestData | undefined): void {
  const requested = resolveColorPickWindowMode(data ?? {});
  if (!requested) return;
  entry.windowMode ??= requested;
  if (entry.windowMode !== requested) {
    throw new Error(
      `color-pick windowMode mismatch: windowId=${entry.windowId}, ` +
        `bound=${entry.windowMode}, requested=${requested}`,
    );
  }
}

/** A temporary window that the user has pinned stays pinned, unless the show says otherwise. */
function resolvePinnedOverride(
  { windowMode, config }: ColorPickWindowEntry,
  data: ShowRequestData | undefined,
): boolean | undefined {
  if (windowMode === 'resident') return true;
  const isNamed = typeof data?.config?.tempModeConfig?.isResident === 'boolean';
  return windowMode === 'temporary' && !isNamed ? config.isResident : undefined;
}

function resolvePinnedPlace(
  entry: ColorPickWindowEntry,
  requested: Point | undefined,
  preferStored: boolean,
): Point | undefined {
  const live = roundPoint(getOwnPlace(entry));
  const localPinned = getResidentPosition(entry.config);
  // The place that the show asks for is older than that.
  if (isResidentMovePending(entry)) return localPinned;
  const adopted = resolveReportedPinnedPosition({
    live,
    localPinned,
    incoming: requested,
    uncommittedDrag: draggedPositionAheadOfReportedBounds(entry),
    preferRememberedLocation: preferStored || isPositionOnAnotherDisplay(live, requested),
  });
  if (adopted) return adopted;
  // Layouts have moved a window that followed the cursor; pinned by this show, it stays where it is.
  const hasFollowedCursor = entry.windowMode === 'temporary' && !entry.config.isResident;
  return hasFollowedCursor || isSamePoint(live, localPinned) ? live : undefined;
}
