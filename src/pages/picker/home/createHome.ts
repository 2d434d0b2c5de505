import { computed, signal } from '@preact/signals-react';
import { createRef } from 'react';
import type {
  ColorPickLayoutMetrics,
  ColorPickTabPlacement,
} from '../../../common/picker/windowRecords';
import type { TranslationKey } from '../../../common/translations';
import type { TabRailVerticalStyle } from '../components/tabRail/tabRailPosition';
import type { ColorPickerLayoutMode } from '../state/layout/homeSnapshot';
import { colorPickerHomeMockBridge } from '../state/layout/pickerHomeStore';
import { colorPickerEdgeResizePinnedWindow } from '../state/window/pickerWindow';
import type { EditSidePanelTab } from '../swatches/editPanel/editPanelTabs';
import { createColorPickerMorvaneTargetRouter } from '../sync/routing/createColorPickerMorvaneTargetRouter';
import type { ColorPickerComponentDragSession } from '../workspace/dragSessionState';
import { type PanelPreview, resolvePanelGeometry, type SteadyPanel } from './panel/panelGeometry';
import { createWorkspaceScrollTarget } from './scroll/workspaceScroll';

/** "leaving-edit" lasts until the window has its size for work again. */
export type LayoutPhase = 'work' | 'entering-edit' | 'edit' | 'leaving-edit';

export type Home = ReturnType<typeof createHome>;

/**
 * All that the home view knows, above all where the picker's parts stand in their window. Signals are
 * what is drawn; the other fields are what the next step builds on.
 */
export function createHome() {
  const refs = {
    /** Fills the window; padded by the margin for the shadow. */
    root: createRef<HTMLDivElement>(),
    /** As large as the panel, and moved with it. */
    panelFrame: createRef<HTMLDivElement>(),
    panel: createRef<HTMLElement>(),
    rail: createRef<HTMLElement>(),
    scroller: createRef<HTMLDivElement>(),
    /** The components of all tabs, one tab over the other. */
    workspace: createRef<HTMLDivElement>(),
  };
  const viewportHeight = signal(window.innerHeight);
  const steadyPanel = signal<SteadyPanel | null>(null);
  const panelPreview = signal<PanelPreview | null>(null);
  const bandTop = signal<number | null>(null);

  return {
    refs,
    /** What the refs hold now. */
    elements: {
      get root() {
        return refs.root.current;
      },
      get panelFrame() {
        return refs.panelFrame.current;
      },
      get panel() {
        return refs.panel.current;
      },
      get rail() {
        return refs.rail.current;
      },
      get scroller() {
        return refs.scroller.current;
      },
      get workspace() {
        return refs.workspace.current;
      },
    },

    interactionPort: createColorPickerMorvaneTargetRouter(),
    /** The controller's knob or ball is in use. */
    adjustmentSession: { active: false },

    phase: signal<LayoutPhase>('work'),
    /** The layout mode is changing; components take no input meanwhile. */
    isBusy: signal(false),
    showsSidePanel: signal(false),
    sidePanelTab: signal<EditSidePanelTab>('component'),
    /** The window would follow the cursor, were its layout not edited. */
    isPinnedForEdit: false,
    /** The tab whose clearing the user has to confirm. */
    tabToClear: signal<string | null>(null),
    /** Translation key of the notice over the panel. */
    notice: signal<TranslationKey | null>(null),
    noticeTimer: undefined as ReturnType<typeof setTimeout> | undefined,

    /** What the window is laid out for; ahead of the phase while that changes. */
    requestedMode: 'work' as ColorPickerLayoutMode,
    /** Every change of the layout mode raises it, so that the steps of an older one stop. */
    generation: 0,

    /** Follows the window with a delay of some frames. */
    viewportHeight,
    /** Null while the panel simply fills its window. */
    steadyPanel,
    panelPreview,
    /**
     * The panel's top in a pinned window. Beyond the shadow's margin it leaves an empty band above the
     * panel, which had stood at the bottom of a taller window when it was pinned.
     */
    bandTop,
    panelGeometry: computed(() =>
      resolvePanelGeometry({
        viewportHeight: viewportHeight.value,
        steady: steadyPanel.value,
        preview: panelPreview.value,
        bandTop: bandTop.value,
        userResize: colorPickerEdgeResizePinnedWindow.value,
      }),
    ),
    /** Raised by every change of the panel, so that the steps of an older one stop. */
    panelSteps: 0,
    /** Panel and rail change without transitions. */
    isStill: signal(false),
    /** The panel alone does, for a switch to another tab. */
    panelJumps: signal(false),
    /** Overrides the panel's own width while the layout mode changes. */
    panelWidth: signal<number | null>(null),

    railPosition: signal<TabRailVerticalStyle | null>(null),
    railJumps: signal(false),
    /** Present while the rail moves from one end of the panel to the other. */
    stopRailFlip: undefined as (() => void) | undefined,
    /** The middle of the rail on the screen. */
    railAnchor: null as RailAnchor | null,
    /** Layouts on their way that leave a centred rail alone. */
    railLocks: 0,

    /** The window is lower than what its tab needs. */
    workspaceScrolls: signal(false),
    /** Raised by every beginning and end of an edge resize, so that steps of an older one stop. */
    resizeSteps: 0,
    /** The resized window had its rail in the middle. */
    resizesCentered: false,
    scrollTarget: createWorkspaceScrollTarget(),
    /** Height of the shown tab's components, with the room for one that is dragged in. */
    contentHeight: 0,
    /** Numbers the components that were added while the layout was edited. */
    addedInstances: 0,
    /** Hover tooltips wait for the end of a drag. */
    dragSession: signal<ColorPickerComponentDragSession | null>(null),
    /** Of a component, over the workspace. */
    drag: {
      isActive: false,
      /** The workspace shows where the component would go. */
      showsPlaceholder: false,
      /** The drag is over, but its gap still closes. */
      isLeaving: false,
      /** The dropped component fills the gap. */
      keepsHeight: false,
      /** The content height without the gap. */
      stableHeight: 0,
    },

    /** By the main process, while the user moved the window. */
    hasSnappedToTop: false,
    /** By a configuration that has not been acknowledged yet. */
    hasAbandonedEdit: false,
    /** The window is about to move so that the colour is under the cursor. */
    isReanchoring: false,

    /** Position in the list of open directions. */
    openDirection: colorPickerHomeMockBridge.getSnapshot().openDirection,
    /** Nobody sees how a hidden window changes. */
    isOnScreen: false,
    /** Since the last configuration. */
    hasBeenShown: false,
    /** Where the middle of a centred window has to lie on the screen when it is first shown. */
    initialCenterY: null as number | null,
    /** Where an edge resize left a centred window; the next layout starts from there. */
    resizedWindow: null as { y: number; height: number } | null,
    /** Counts them. */
    layoutRequests: 0,
    /** What the main process was asked for last. */
    lastMetrics: null as ColorPickLayoutMetrics | null,
    lastLayout: null as LastLayout | null,
    lastPlacement: null as Readonly<ColorPickTabPlacement> | null,
    /** What the last layout would have liked to have. */
    naturalWindowHeight: 0,
    /** Of the part that the panel fills, when the window is taller. */
    visibleContentHeight: null as number | null,
    lastBoundsHeight: null as number | null,

    dismissNumberKeyboard: (_reason: string) => {},
    /** Tells the main process anew which parts of the window take the mouse. */
    publishSolidClientRects: () => {},
    /** Counts what waits to do so. */
    solidRectsRefreshes: 0,
  };
}

export interface RailAnchor {
  centerY: number;
  height: number;
}

export interface LastLayout {
  tabId: string;
  configWidth: number;
  layoutMode: ColorPickerLayoutMode;
  naturalPanelHeight: number;
}
