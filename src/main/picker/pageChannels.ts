import { isSamePoint, type Point } from '../../common/geometry';
import { DEFAULT_COLOR_PICK_TAB_PLACEMENT } from '../../common/picker/openDirection';
import { DEFAULT_COLOR_PICK_CONFIG } from '../../common/picker/windowConfig';
import type {
  ColorPickConfigPayload,
  ColorPickPointerDevice,
} from '../../common/picker/windowRecords';
import { desktop } from '../../desktop/current';
import type { DesktopPage } from '../../desktop/desktop';
import { isShown } from '../../desktop/visibleWindows';
import { takeClickThroughOfPage } from '../input/clickThrough/pageClickThrough';
import { setColorPickWindowInputFocused } from '../input/keys/spaceIntercept';
import { isColorPickSpacePanActive } from '../input/keys/spacePan';
import { getColorPickLastPointerDevice } from '../input/pen/penInput';
import { setColorPickPointerPressed } from '../input/pointer/pointerReports';
import { getColorPickLastPointerPoint } from '../input/pointer/pointerState';
import {
  parseColorPickSolidClientRects,
  setColorPickSolidClientRects,
} from '../input/pointer/solidClientRects';
import { getEntryForPage, getEntryForPageOrGuide, getWindowBounds } from '../registry/lookups';
import type { ColorPickWindowEntry } from '../registry/pickers';
import { handleOneWay, handleRequest, handleSync } from '../shell/bridge';
import { logger } from '../shell/logger';
import { setColorPickWindowPosition } from './drag/moveWindow';
import { colorPickBandedPenDragHost } from './drag/penDragHost';
import { setNumericEditing } from './focus/numericEdit';
import { setWindowFocusable } from './focus/textEdit';
import { isPointerInPicker } from './hover/isPointerInPicker';
import { collapseWindowToVisiblePanel } from './layout/collapse';
import { applyPlannedLayout, requestLayout } from './layout/planLayout';
import { updateConfig } from './life/configUpdate';
import { closeLocalWindow, openLocalDevTools, showLocalWindow } from './life/localWindows';
import { settleEarlyShow } from './life/showWindow';
import {
  beginColorPickBandedPenWindowDrag,
  isColorPickBandedPenDragFor,
} from './moves/penWindowDrag';
import { beginDrag, finishColorPickNativeWindowDrag } from './moves/userDrag';
import { startColorUpdates } from './page/colorUpdates';
import { describeWholeConfig, resolveConfigApplied, withColors } from './page/configHandOver';
import {
  applyLayoutOptionsSchema,
  boundsSchema,
  centerOffsetSchema,
  layoutMetricsSchema,
  positionReportSchema,
  readWindowConfig,
  residentModeRequestSchema,
  userResizeRequestSchema,
  visiblePanelSchema,
} from './pageRequests';
import { setResidentMode } from './places/hold';
import { placeAtPointer } from './places/placement';
import { scheduleDebouncedResidentMoveNotification } from './places/placeNotices';
import { resolveUserResizeCollapseReady } from './resize/fade';
import { beginUserResize, expandUserResizeCarrier, releaseUserResize } from './resize/userResize';
import { raiseColorPickWindowForUserActivate } from './window/bounds';
import { getResidentPosition } from './window/pinnedPlace';

/** What a page that is no picker gets. */
const NO_PICKER: ColorPickConfigPayload = {
  context: { deviceId: 'no-device', windowId: -1 },
  config: DEFAULT_COLOR_PICK_CONFIG,
  tabPlacement: DEFAULT_COLOR_PICK_TAB_PLACEMENT,
  isHeld: false,
  revision: 0,
};

// Each of these wraps a handler and drops what is not for it.

/** Serves picker pages only; others get `fallback`. */
function forPicker<Answer>(
  answer: (entry: ColorPickWindowEntry, ...args: unknown[]) => Answer,
  fallback: Answer,
) {
  return (sender: DesktopPage, ...args: unknown[]): Answer => {
    const entry = getEntryForPage(sender);
    return entry ? answer(entry, ...args) : fallback;
  };
}

/** The same for messages that get no answer. */
function onPicker(action: (entry: ColorPickWindowEntry, ...args: unknown[]) => void) {
  return forPicker<void>(action, undefined);
}

/** Takes messages of pickers and of their guides, which act for them. */
function onPickerOrGuide(action: (entry: ColorPickWindowEntry, value: unknown) => void) {
  return (sender: DesktopPage, value?: unknown): void => {
    const entry = getEntryForPageOrGuide(sender);
    if (entry) action(entry, value);
  };
}

/** Drops everything but true and false. */
function withFlag<Target>(action: (target: Target, flag: boolean) => void) {
  return (target: Target, value: unknown): void => {
    if (typeof value === 'boolean') action(target, value);
  };
}

/** Answers everything that a picker page asks of its window, except files. */
export function setupPickerPageChannels(): void {
  handleLocalWindows();
  handleConfiguration();
  handleLayout();
  handleMoves();
  handleUserResize();
  handlePointerAndKeyboard();
}

function handleLocalWindows(): void {
  handleOneWay('ColorPickWindowShow', async (sender, config) => {
    try {
      const requested = readWindowConfig(config);
      if (requested) await showLocalWindow(requested, sender);
    } catch (error) {
      logger.error('[color-pick] showLocalWindow failed:', error);
    }
  });
  handleOneWay('ColorPickWindowClose', (_sender, isResident) =>
    closeLocalWindow(Boolean(isResident)),
  );
  handleOneWay('ColorPickWindowOpenDevTools', (_sender, isResident) =>
    openLocalDevTools(Boolean(isResident)),
  );
}

function handleConfiguration(): void {
  handleRequest(
    'ColorPickWindowGetConfig',
    forPicker<ColorPickConfigPayload>(entry => withColors(describeWholeConfig(entry)), NO_PICKER),
  );
  handleRequest(
    'ColorPickWindowUpdateConfig',
    onPicker((entry, value, options) => {
      const patch = readWindowConfig(value);
      const { publishPinnedLocation } = (options ?? {}) as Record<string, unknown>;
      if (!patch) return;
      updateConfig(entry, patch, {
        publishPinnedLocation: publishPinnedLocation === true,
      });
    }),
  );
  handleRequest(
    'ColorPickWindowSetResidentMode',
    onPicker(async (entry, value) => {
      const { data } = residentModeRequestSchema.safeParse(value);
      if (!data) return;
      await desktop.displays.updateCursor();
      const position = getResidentPosition(data);
      setResidentMode(entry, data.isResident, data.mode, position);
    }),
  );
  handleOneWay(
    'ColorPickConfigApplied',
    onPicker((entry, revision) => {
      if (typeof revision !== 'number') return;
      resolveConfigApplied(entry, revision);
      settleEarlyShow(entry, revision);
    }),
  );
  handleOneWay(
    'ColorPickColorUpdateReady',
    onPicker(entry => startColorUpdates(entry)),
  );
}

function handleLayout(): void {
  handleRequest(
    'ColorPickWindowGetBounds',
    forPicker(({ windowId }) => getWindowBounds(windowId) ?? null, null),
  );
  handleRequest(
    'ColorPickWindowSetLayoutMetrics',
    forPicker((entry, metrics, options) => {
      const { data } = layoutMetricsSchema.safeParse(metrics);
      const { applyBounds } = (options ?? {}) as Record<string, unknown>;
      if (!data) return null;
      return requestLayout(entry, data, { applyBounds: applyBounds === true });
    }, null),
  );
  handleRequest(
    'ColorPickWindowApplyLayoutBounds',
    onPicker((entry, bounds, options) => {
      const { data } = boundsSchema.safeParse(bounds);
      if (!data) return;
      applyPlannedLayout(entry, data, applyLayoutOptionsSchema.parse(options));
    }),
  );
  handleRequest(
    'ColorPickWindowSetPositionByMouse',
    onPicker((entry, centerOffset) => {
      const { data, success } = centerOffsetSchema.nullish().safeParse(centerOffset);
      if (success) placeAtPointer(entry, data ?? undefined);
    }),
  );
  handleSync(
    'ColorPickWindowCollapseVisiblePanel',
    false,
    forPicker((entry, panel) => {
      const { data } = visiblePanelSchema.safeParse(panel);
      if (!data || !collapseWindowToVisiblePanel(entry, data)) return false;
      // Shown again at the place that the device service knows, the panel would stand higher.
      const place = getResidentPosition(entry.config);
      if (entry.config.isResident && isSamePoint(place, entry.window.getBounds())) {
        scheduleDebouncedResidentMoveNotification(entry, entry.window.getBounds());
      }
      return true;
    }, false),
  );
}

function handleMoves(): void {
  handleOneWay(
    'ColorPickWindowSetPosition',
    onPicker(({ windowId }, position) => {
      const { data } = positionReportSchema.safeParse(position);
      // The pen knows better where it drags the window.
      if (!data || (data.dragging && isColorPickBandedPenDragFor(windowId))) return;
      setColorPickWindowPosition(windowId, data.x, data.y, { dragging: data.dragging });
    }),
  );
  handleOneWay('ColorPickWindowStartMove', onPicker(startWindowMove));
  handleOneWay(
    'ColorPickWindowFinishMove',
    onPicker(entry => finishColorPickNativeWindowDrag(entry)),
  );
  handleSync(
    'ColorPickWindowBeginBandedPenDrag',
    false,
    forPicker(
      entry => beginColorPickBandedPenWindowDrag(entry, colorPickBandedPenDragHost()),
      false,
    ),
  );
  handleOneWay(
    'ColorPickWindowRaiseToFront',
    onPickerOrGuide(({ window }) => raiseColorPickWindowForUserActivate(window)),
  );
}

function startWindowMove(entry: ColorPickWindowEntry): void {
  raiseColorPickWindowForUserActivate(entry.window, { defer: true });
  beginDrag(entry);
}

function handleUserResize(): void {
  handleSync(
    'ColorPickWindowUserResizeBegin',
    null,
    forPicker((entry, request) => {
      const { data } = userResizeRequestSchema.safeParse(request);
      return data ? beginUserResize(entry, data) : null;
    }, null),
  );
  handleSync(
    'ColorPickWindowUserResizeExpandCarrier',
    null,
    forPicker(entry => expandUserResizeCarrier(entry), null),
  );
  handleOneWay(
    'ColorPickWindowUserResizeCollapseReady',
    onPicker(({ windowId }, token) => resolveUserResizeCollapseReady(windowId, token)),
  );
  handleOneWay(
    'ColorPickWindowUserResizeEnd',
    onPicker((_entry, pointerScreenY) => releaseUserResize(pointerScreenY)),
  );
}

function handlePointerAndKeyboard(): void {
  handleRequest('ColorPickWindowGetMouseHover', sender =>
    isPointerInPicker(getEntryForPageOrGuide(sender)?.window),
  );
  handleOneWay(
    'ColorPickWindowReportPointerHover',
    onPickerOrGuide(withFlag(({ tracker }, hovered) => tracker.setPointerHoverReported(hovered))),
  );
  handleOneWay(
    'ColorPickWindowReportPointerPressed',
    onPickerOrGuide(
      withFlag(({ windowId, tracker }, pressed) => {
        setColorPickPointerPressed(windowId, pressed);
        if (!pressed) tracker.finishMoving();
        tracker.refreshHover();
      }),
    ),
  );
  handleOneWay(
    'ColorPickWindowReportInputFocus',
    onPickerOrGuide(
      withFlag(({ windowId }, focused) => setColorPickWindowInputFocused(windowId, focused)),
    ),
  );
  handleOneWay(
    'ColorPickWindowSetIgnoreMouseEvents',
    onPicker(({ window, tracker }, ignore, options) => {
      if (typeof ignore !== 'boolean') return;
      const { forward } = (options ?? {}) as Record<string, unknown>;
      const changed = takeClickThroughOfPage(window, ignore, forward !== false);
      if (changed) tracker.refreshHover();
    }),
  );
  handleOneWay(
    'ColorPickWindowReportSolidClientRects',
    onPicker(({ window, tracker }, value, viewportHeight) => {
      const rectangles = parseColorPickSolidClientRects(value);
      if (rectangles.length === 0) return;
      setColorPickSolidClientRects(window.id, rectangles, Number(viewportHeight));
      tracker.refreshHover();
    }),
  );
  handleRequest('ColorPickWindowGetCursorClientPoint', forPicker(getCursorClientPoint, null));
  handleRequest('ColorPickWindowGetSpacePanState', isColorPickSpacePanActive);
  handleOneWay(
    'ColorPickWindowSetFocusable',
    onPicker(withFlag(({ window }, focusable) => setWindowFocusable(window, focusable))),
  );
  handleOneWay(
    'ColorPickWindowSetNumericEditing',
    onPicker(withFlag(({ windowId }, editing) => setNumericEditing(windowId, editing))),
  );
}

function getCursorClientPoint({
  window,
}: ColorPickWindowEntry): (Point & { device: ColorPickPointerDevice }) | null {
  if (!isShown(window)) return null;
  const pointer = getColorPickLastPointerPoint() ?? desktop.displays.cursor();
  const { x, y } = window.getBounds();
  return { x: pointer.x - x, y: pointer.y - y, device: getColorPickLastPointerDevice() };
}
