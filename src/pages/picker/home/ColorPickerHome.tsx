/*
 * Draws the whole picker from the home object of useHome, the snapshot of the home store and a few
 * window signals. ColorPickerHome first works out the tabs to list, the place of the rail, the
 * panel's width and whether the window can be dragged, then hands these down, so that its children
 * agree on them. What the user does goes the other way: callbacks change home, call the functions
 * of the phases and the workspace, or post a message.
 */
import { useReducedMotion } from 'motion/react';
import type { ColorPickTabPlacement } from '../../../common/picker/windowRecords';
import { cn } from '../../kit/cn';
import { NumberKeyboardPositionProvider } from '../../kit/numberKeyboard/NumberKeyboardProvider';
import { ColorPickerPortalDialogMask } from '../components/dialogs/ColorPickerPortalDialogMask';
import { SwatchImportResultDialog } from '../components/dialogs/SwatchImportResultDialog';
import { SwatchReplaceConfirmDialog } from '../components/dialogs/SwatchReplaceConfirmDialog';
import { GuidePanelPortal } from '../components/guide/GuidePanelPortal';
import { getColorPickerNumberKeyboardVisibleAreaInsets } from '../components/panel/numberKeyboardInsets';
import {
  COLOR_PICKER_PANEL_CORNER_RADIUS,
  getColorPickerPanelWidth,
  getColorPickerTabRailWidth,
} from '../components/panel/panelSize';
import { getColorPickerSurfaceBackground } from '../components/panel/panelSurface';
import { shouldShowColorPickerTabRail } from '../components/tabRail/shownTabs';
import { TabRail } from '../components/tabRail/TabRail';
import { resolveColorPickerEffectiveTabPlacement } from '../components/tabRail/tabPlacement';
import { PickerTooltipProvider } from '../components/tooltip/PickerTooltipProvider';
import { colorPickerHomeMockBridge } from '../state/layout/pickerHomeStore';
import { getSizeLevel } from '../state/looks/sizeLevel';
import { ColorPickerMessageKey, postColorPickerMessage } from '../state/messages/messageBus';
import { width } from '../state/window/pickerSettings';
import {
  colorPickerResizeSurfaceActive,
  colorPickerUserResizing,
  residentHold,
} from '../state/window/windowState';
import type { Home } from './createHome';
import { SidePanel } from './edit/SidePanel';
import { TabClearing } from './edit/TabClearing';
import { HomeHeader } from './header/HomeHeader';
import { PickerNoticeToast } from './header/PickerNoticeToast';
import { doesLayoutGlide } from './layoutMotion';
import { toggleEditLayout } from './phases/editLayout';
import { toggleTemporaryPlacement } from './phases/pinning';
import { EdgeResizeHandle } from './resize/EdgeResizeHandle';
import { ResizeOutline } from './resize/ResizeOutline';
import { useHome } from './useHome';
import { selectListedTabs, switchTab } from './workspace/switchTab';
import { Workspace } from './workspace/Workspace';

/**
 * For requests that the key alone explains, such as opening the settings or hiding the picker;
 * data stays empty.
 */
const post = (key: string) =>
  postColorPickerMessage({ type: 'sync', sender: 'web', payload: { key, data: {} } });

/** All that the user sees of a picker. */
export function ColorPickerHome() {
  // isSolid is a signal, not a boolean: it has to be read through value, as canDragWindow does,
  // since the object itself is truthy in any case.
  const { home, isSolid } = useHome();
  // All these fields come from one snapshot, so the active tab and the list of tabs belong to the
  // same state.
  const { tabs, activeTabId, theme, windowMode, placementMode, tabPlacement } =
    colorPickerHomeMockBridge.snapshot.value;
  // The phase also has steps between the two layouts, such as entering-edit. The resize handles
  // exist only in work and the rail can be edited only in edit, so neither is there during a
  // transition.
  const phase = home.mode.phase.value;
  // The layout to draw, which is not the same as the phase: it decides which tabs are listed,
  // where they are placed and how the notice looks.
  const shownMode = home.mode.shown.value;
  const size = getSizeLevel(width.value);
  // Either source is enough to stop the motion. The comparison with true turns the null that the
  // hook may return into false.
  const reduceMotion = useReducedMotion() === true || home.mode.isStill.value;
  const isResident = windowMode === 'resident';

  // The shown mode decides the list, and the rail, the workspace and the fallback below all use
  // this one list instead of the tabs of the store.
  const listedTabs = selectListedTabs(tabs, shownMode);
  // The active tab may not be listed in this mode. With tab-1 and tab-3 listed and tab-2 active,
  // tab-1 is shown. With an empty list this is undefined, which is why the uses below allow for
  // it.
  const shownTab = listedTabs.find(tab => tab.tabId === activeTabId) ?? listedTabs[0];
  // Depends on the number of listed tabs, not of all tabs, so the rail can come and go with the
  // layout mode.
  const hasRail = shouldShowColorPickerTabRail(listedTabs.length);
  // Resolved with the shown mode, so that the rail, the outline, the margin and the guide keep to
  // the same side as the layout on screen.
  const placement = resolveColorPickerEffectiveTabPlacement({
    layoutMode: shownMode,
    windowMode,
    placement: tabPlacement,
  });
  // A width set by home wins, and the one for the picker's size is used while there is none. The
  // rail gets the same number as the panel, so both move together.
  const panelWidth = home.mode.panelWidth.value ?? getColorPickerPanelWidth(width.value);
  // Keeps room beside the panel on the side of the rail; without a rail the panel takes no margin.
  const railMargin = hasRail ? getColorPickerTabRailWidth(width.value) : 0;
  // Both conditions must hold: the window is solid and no resident hold is on. The workspace and
  // the header get the same answer.
  const canDragWindow = isSolid.value && !residentHold.value;

  return (
    <NumberKeyboardPositionProvider
      visibleAreaInsets={getColorPickerNumberKeyboardVisibleAreaInsets(
        size,
        placement.side,
        hasRail,
      )}
    >
      <PickerTooltipProvider suspendHoverTooltips={home.workspace.dragSession.value !== null}>
        <div
          ref={home.refs.root}
          data-color-picker-theme={theme}
          data-color-picker-layout-phase={phase}
          data-color-picker-resizing={colorPickerUserResizing.value || undefined}
          data-color-picker-resize-surface-active={
            colorPickerResizeSurfaceActive.value || undefined
          }
          data-color-picker-window-drag-band
          className={cn(
            'isolate relative flex size-full items-start',
            !home.configuration.isKnown.value && 'invisible',
          )}
        >
          <ResizeOutline home={home} side={placement.side} theme={theme} resident={isResident} />
          {hasRail && (
            <TabRail
              size={size}
              tabs={listedTabs}
              activeTabId={shownTab?.tabId ?? ''}
              placement={placement}
              positionStyle={(phase === 'work' && home.rail.position.value) || undefined}
              verticalTransitionDisabled={home.rail.jumps.value}
              panelVisualWidth={panelWidth}
              editModeEnabled={phase === 'edit'}
              interactionsDisabled={home.edit.tabToClear.value !== null}
              resident={isResident}
              theme={theme}
              reduceMotion={reduceMotion || !doesLayoutGlide()}
              railRef={home.refs.rail}
              onTabChange={tabId => switchTab(home, tabId)}
              onClearTab={tabId => {
                // Clears nothing yet. It only notes the tab, for TabClearing to take up from home,
                // and the rail accepts no interaction until this is null again.
                home.edit.tabToClear.value = tabId;
              }}
            />
          )}
          <div
            ref={home.refs.panelFrame}
            className="relative shrink-0"
            style={{
              width: panelWidth,
              [placement.side === 'left' ? 'marginLeft' : 'marginRight']: railMargin,
            }}
          >
            <section
              ref={home.refs.panel}
              data-color-picker-main-panel
              className={cn(
                'relative flex size-full overflow-hidden',
                theme === 'light' ? 'text-black/85' : 'text-white/90',
              )}
              style={{
                background: getColorPickerSurfaceBackground(isResident, 'main', theme),
                borderRadius: COLOR_PICKER_PANEL_CORNER_RADIUS,
              }}
            >
              <Workspace
                home={home}
                tabs={listedTabs}
                shownTabId={shownTab?.tabId}
                reduceMotion={reduceMotion}
                canDragWindow={canDragWindow}
              />
              <SidePanel home={home} shownTab={shownTab} size={size} reduceMotion={reduceMotion} />
              <HomeHeader
                windowMode={windowMode}
                placementMode={placementMode}
                layoutPhase={phase}
                size={size}
                theme={theme}
                windowDragEnabled={canDragWindow}
                onToggleEditLayout={() => toggleEditLayout(home)}
                onOpenSettings={() => post(ColorPickerMessageKey.SettingClick)}
                onToggleTemporaryPlacement={() => toggleTemporaryPlacement(home)}
                onCloseResident={() => post(ColorPickerMessageKey.Hide)}
              />
            </section>
            {phase === 'work' && (
              <>
                <EdgeResizeHandle home={home} edge="top" />
                <EdgeResizeHandle home={home} edge="bottom" />
              </>
            )}
          </div>
          {home.notice.text.value && (
            <PickerNoticeToast
              messageKey={home.notice.text.value}
              theme={theme}
              size={size}
              editing={shownMode === 'edit'}
            />
          )}
          <Guide home={home} side={placement.side} />
          <TabClearing home={home} size={size} />
          <SwatchReplaceConfirmDialog theme={theme} size={size} />
          <SwatchImportResultDialog theme={theme} size={size} />
          <ColorPickerPortalDialogMask theme={theme} anchor={home.refs.panel} />
        </div>
      </PickerTooltipProvider>
    </NumberKeyboardPositionProvider>
  );
}

/** On its own, since it follows every change of the panel's place. */
function Guide({ home, side }: { home: Home; side: ColorPickTabPlacement['side'] }) {
  // The top of the panel is read here and not passed in as a prop, since ColorPickerHome would
  // then have to read the geometry and render everything again with it.
  return (
    <GuidePanelPortal
      tabPlacementSide={side}
      visiblePanelTopOffsetY={home.panel.geometry.value.top}
    />
  );
}
