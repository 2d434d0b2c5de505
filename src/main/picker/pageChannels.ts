import type { Point } from '../../common/geometry';
import { DEFAULT_COLOR_PICK_TAB_PLACEMENT } from '../../common/picker/openDirection';
import { DEFAULT_COLOR_PICK_CONFIG } from '../../common/picker/windowConfig';
import type {
  ColorPickConfigPayload,
  ColorPickPointerDevice,
} from '../../common/picker/windowRecords';
import { desktop } from '../../desktop/current';
import type { DesktopPage, DesktopWindow } from '../../desktop/desktop';
import { applyColorPickIgnoreMouseEvents } from '../input/clickThrough';
import { getColorPickLastPointerDevice } from '../input/penInput';
import {
  beginColorPickBandedPenWindowDrag,
  isColorPickBandedPenDragFor,
} from '../input/penWindowDrag';
import { setColorPickPointerPressed } from '../input/pointerReports';
import { getColorPickLastPointerPoint } from '../input/pointerState';
import {
  parseColorPickSolidClientRects,
  setColorPickSolidClientRects,
} from '../input/solidClientRects';
import { setColorPickWindowInputFocused } from '../input/spaceIntercept';
import { isShown } from '../input/visibleWindows';
import { handleOneWay, handleRequest, handleSync } from '../shell/bridge';
import { logger } from '../shell/logger';
import { clearMacWindowSnapSync } from './drag/macSnap';
import { colorPickBandedPenDragHost } from './drag/penDragHost';
import { setColorPickNumericEditing } from './focus/numericEdit';
import { setColorPickWindowFocusable } from './focus/textEdit';
import { getColorPickWindowMouseHover } from './hover/isPointerInPicker';
import { collapseColorPickWindowToVisiblePanel } from './layout/collapse';
import {
  applyColorPickWindowLayoutBounds,
  setColorPickWindowLayoutMetrics,
} from './layout/planLayout';
import { updateColorPickWindowConfig } from './life/configUpdate';
import {
  closeLocalColorPickWindow,
  openLocalColorPickDevTools,
  showColorPickWindow,
} from './life/localWindows';
import { colorPickWindowMoveTracking } from './moves/moveTracker';
import { finishColorPickNativeWindowDrag, prepareColorPickWindowUserMove } from './moves/userDrag';
import { flushPendingColorPickUpdate, resolveColorPickConfigApplied } from './page/configHandOver';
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
import { setColorPickWindowPosition, setColorPickWindowResidentMode } from './places/hold';
import { placeColorPickWindowAtPointer } from './places/placement';
import { invalidatePendingResidentMoveNotification } from './places/placeNotices';
import { resolveColorPickUserResizeCollapseReady } from './resize/fade';
import {
  beginColorPickUserResize,
  endColorPickUserResize,
  expandColorPickUserResizeCarrier,
} from './resize/userResize';
import { raiseColorPickWindowForUserActivate } from './window/bounds';
import {
  getColorPickWindowBounds,
  getColorPickWindowEntryForPage,
  resolveColorPickWindowForPage,
} from './window/lookups';
import { getColorPickResidentPosition } from './window/pinnedPlace';
import type { ColorPickWindowEntry } from './window/registry';

/** What a page that is no picker gets. */
const NO_PICKER: ColorPickConfigPayload = {
  context: { deviceId: 'no-device', windowId: -1 },
  config: DEFAULT_COLOR_PICK_CONFIG,
  tabPlacement: DEFAULT_COLOR_PICK_TAB_PLACEMENT,
  revision: 0,
};

/** Serves picker pages only; others get `fallback`. */
function forPicker<Answer>(
  answer: (entry: ColorPickWindowEntry, ...args: unknown[]) => Answer,
  fallback: Answer,
) {
  return (sender: DesktopPage, ...args: unknown[]): Answer => {
    const entry = getColorPickWindowEntryForPage(sender);
    return entry ? answer(entry, ...args) : fallback;
  };
}

/** Takes messages of pickers and of their guides, which act for them. */
function forPickerOrGuide(action: (window: DesktopWindow, value: unknown) => void) {
  return (sender: DesktopPage, value?: unknown): void => {
    const window = resolveColorPickWindowForPage(sender);
    if (window) action(window, value);
  };
}

function onPicker(action: (entry: ColorPickWindowEntry, ...args: unknown[]) => void) {
  return forPicker<void>(action, undefined);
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
  handleOneWay('ColorPickWindowShow', async (_sender, config) => {
    try {
      const requested = readWindowConfig(config);
      if (requested) await showColorPickWindow(requested);
    } catch (error) {
      logger.error('[color-pick] showColorPickWindow failed:', error);
    }
  });
  handleOneWay('ColorPickWindowClose', (_sender, isResident) =>
    closeLocalColorPickWindow(Boolean(isResident)),
  );
  handleOneWay('ColorPickWindowOpenDevTools', (_sender, isResident) =>
    openLocalColorPickDevTools(Boolean(isResident)),
  );
}

function handleConfiguration(): void {
  handleRequest('ColorPickWindowGetConfig', forPicker(describeConfig, NO_PICKER));
  handleRequest(
    'ColorPickWindowUpdateConfig',
    onPicker((entry, value, options) => {
      const patch = readWindowConfig(value);
      const { publishPinnedLocation } = (options ?? {}) as Record<string, unknown>;
      if (!patch) return;
      updateColorPickWindowConfig(entry, patch, {
        publishPinnedLocation: publishPinnedLocation === true,
      });
    }),
  );
  handleRequest(
    'ColorPickWindowSetResidentMode',
    onPicker((entry, value) => {
      const { data } = residentModeRequestSchema.safeParse(value);
      if (!data) return;
      const position = getColorPickResidentPosition(data);
      setColorPickWindowResidentMode(entry, data.isResident, data.mode, position);
    }),
  );
  handleOneWay(
    'ColorPickConfigApplied',
    onPicker(({ windowId }, revision) => {
      if (typeof revision === 'number') resolveColorPickConfigApplied(windowId, revision);
    }),
  );
  handleOneWay(
    'ColorPickColorUpdateReady',
    onPicker(entry => {
      entry.colorUpdateRendererReady = true;
      flushPendingColorPickUpdate(entry);
    }),
  );
}

function describeConfig(entry: ColorPickWindowEntry): ColorPickConfigPayload {
  const { deviceId, windowId, windowMode } = entry;
  return {
    context: { deviceId, windowId, windowMode },
    config: entry.config,
    tabPlacement: entry.tabPlacement,
    revision: entry.configRevision,
    tabConfig: entry.tabConfig,
    dangerousPanelReports: entry.dangerousPanelReports,
  };
}

function handleLayout(): void {
  handleRequest(
    'ColorPickWindowGetBounds',
    forPicker(({ windowId }) => getColorPickWindowBounds(windowId) ?? null, null),
  );
  handleRequest(
    'ColorPickWindowSetLayoutMetrics',
    forPicker((entry, metrics, options) => {
      const { data } = layoutMetricsSchema.safeParse(metrics);
      const { applyBounds } = (options ?? {}) as Record<string, unknown>;
      if (!data) return null;
      return setColorPickWindowLayoutMetrics(entry, data, { applyBounds: applyBounds === true });
    }, null),
  );
  handleRequest(
    'ColorPickWindowApplyLayoutBounds',
    onPicker((entry, bounds, options) => {
      const { data } = boundsSchema.safeParse(bounds);
      if (!data) return;
      applyColorPickWindowLayoutBounds(entry, data, applyLayoutOptionsSchema.parse(options));
    }),
  );
  handleRequest(
    'ColorPickWindowSetPositionByMouse',
    onPicker((entry, centerOffset) => {
      const { data, success } = centerOffsetSchema.nullish().safeParse(centerOffset);
      if (success) placeColorPickWindowAtPointer(entry, data ?? undefined);
    }),
  );
  handleSync(
    'ColorPickWindowCollapseVisiblePanel',
    false,
    forPicker((entry, panel) => {
      const { data } = visiblePanelSchema.safeParse(panel);
      return data ? collapseColorPickWindowToVisiblePanel(entry, data) : false;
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
    forPickerOrGuide(window => raiseColorPickWindowForUserActivate(window)),
  );
}

function startWindowMove(entry: ColorPickWindowEntry): void {
  const { window, windowId } = entry;
  raiseColorPickWindowForUserActivate(window, { defer: true });
  entry.nativeWindowDragActive = true;
  clearMacWindowSnapSync(window);
  entry.lastWindowMoveAt = desktop.clock.now();
  invalidatePendingResidentMoveNotification(windowId);
  prepareColorPickWindowUserMove(entry);
  const tracker = colorPickWindowMoveTracking.get(window);
  tracker?.cancelDragHitTestingRefresh();
  tracker?.markMoving();
}

function handleUserResize(): void {
  handleSync(
    'ColorPickWindowUserResizeBegin',
    null,
    forPicker((entry, request) => {
      const { data } = userResizeRequestSchema.safeParse(request);
      return data ? beginColorPickUserResize(entry, data) : null;
    }, null),
  );
  handleSync(
    'ColorPickWindowUserResizeExpandCarrier',
    null,
    forPicker(entry => expandColorPickUserResizeCarrier(entry), null),
  );
  handleOneWay(
    'ColorPickWindowUserResizeCollapseReady',
    onPicker(({ windowId }, token) => resolveColorPickUserResizeCollapseReady(windowId, token)),
  );
  handleOneWay(
    'ColorPickWindowUserResizeEnd',
    onPicker(() => endColorPickUserResize(true)),
  );
}

function handlePointerAndKeyboard(): void {
  handleRequest('ColorPickWindowGetMouseHover', sender =>
    getColorPickWindowMouseHover(resolveColorPickWindowForPage(sender)),
  );
  handleOneWay(
    'ColorPickWindowReportPointerHover',
    forPickerOrGuide(
      withFlag((window, hovered) =>
        colorPickWindowMoveTracking.get(window)?.setPointerHoverReported(hovered),
      ),
    ),
  );
  handleOneWay(
    'ColorPickWindowReportPointerPressed',
    forPickerOrGuide(
      withFlag((window, pressed) => {
        setColorPickPointerPressed(window.id, pressed);
        const tracker = colorPickWindowMoveTracking.get(window);
        if (!pressed) tracker?.finishMoving();
        tracker?.refreshHover();
      }),
    ),
  );
  handleOneWay(
    'ColorPickWindowReportInputFocus',
    forPickerOrGuide(
      withFlag((window, focused) => setColorPickWindowInputFocused(window.id, focused)),
    ),
  );
  handleOneWay(
    'ColorPickWindowSetIgnoreMouseEvents',
    onPicker(({ window }, ignore, options) => {
      if (typeof ignore !== 'boolean') return;
      const { forward } = (options ?? {}) as Record<string, unknown>;
      const changed = applyColorPickIgnoreMouseEvents(window, ignore, forward !== false);
      if (changed) colorPickWindowMoveTracking.get(window)?.refreshHover();
    }),
  );
  handleOneWay(
    'ColorPickWindowReportSolidClientRects',
    onPicker(({ window }, value) => {
      const rectangles = parseColorPickSolidClientRects(value);
      if (rectangles.length === 0) return;
      setColorPickSolidClientRects(window.id, rectangles);
      colorPickWindowMoveTracking.get(window)?.refreshHover();
    }),
  );
  handleRequest('ColorPickWindowGetCursorClientPoint', forPicker(getCursorClientPoint, null));
  handleOneWay(
    'ColorPickWindowSetFocusable',
    onPicker(({ window }, focusable) => {
      if (typeof focusable === 'boolean') setColorPickWindowFocusable(window, focusable);
    }),
  );
  handleOneWay(
    'ColorPickWindowSetNumericEditing',
    onPicker(({ windowId }, editing) => {
      if (typeof editing === 'boolean') setColorPickNumericEditing(windowId, editing);
    }),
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
