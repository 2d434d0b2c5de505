import { computed, type ReadonlySignal, signal } from '@preact/signals-react';
import { createRef } from 'react';
import type {
  ColorPickLayoutMetrics,
  ColorPickTabPlacement,
} from '../../../common/picker/windowRecords';
import type { TranslationKey } from '../../../common/translations';
import type { TabRailVerticalStyle } from '../components/tabRail/tabRailPosition';
import type { ColorPickerLayoutMode } from '../state/layout/homeSnapshot';
import { colorPickerHomeMockBridge } from '../state/layout/pickerHomeStore';
import { colorPickerEdgeResizePinnedWindow } from '../state/window/windowState';
import type { EditSidePanelTab } from '../swatches/editPanel/sidePanelTabs';
import { createColorPickerMorvaneTargetRouter } from '../sync/routing/createColorPickerMorvaneTargetRouter';
import type { ColorPickerComponentDragSession } from '../workspace/dragSessionState';
import { createChanges } from './createChanges';
import { type PanelPreview, resolvePanelGeometry, type SteadyPanel } from './panel/panelGeometry';
import { createWorkspaceScrollTarget } from './scroll/workspaceScroll';

/**
 * What is drawn between the two layout modes. A change begins with `requestedMode`; the home store's
 * `layoutMode` is next, and the phase follows as the window gets its room. "leaving-edit" lasts until the
 * window has its size for work again.
 */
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

  return {
    refs,
    /** What the refs hold now. */
    get elements() {
      return {
        root: refs.root.current,
        panelFrame: refs.panelFrame.current,
        panel: refs.panel.current,
        rail: refs.rail.current,
        scroller: refs.scroller.current,
        workspace: refs.workspace.current,
      };
    },

    // What the controller and the pointer work on
    interactionPort: createColorPickerMorvaneTargetRouter(),
    /** The controller's knob or ball is in use. */
    adjustmentSession: { active: false },

    // What the rooms of the home view know, each by its folder
    mode: createModes(),
    edit: {
      showsSidePanel: signal(false),
      sidePanelTab: signal<EditSidePanelTab>('component'),
      /** The tab whose clearing the user has to confirm. */
      tabToClear: signal<string | null>(null),
    },
    /** Over the panel. */
    notice: {
      text: signal<TranslationKey | null>(null),
      timer: undefined as ReturnType<typeof setTimeout> | undefined,
    },
    panel: createPanel(viewportHeight),
    /** `rail/moveRail` alone changes where it stands. */
    rail: {
      position: signal<TabRailVerticalStyle | null>(null),
      jumps: signal(false),
      /** Present while the rail moves from one end of the panel to the other. */
      stopFlip: undefined as (() => void) | undefined,
      /** The middle of the rail on the screen. */
      anchor: null as RailAnchor | null,
    },
    workspace: {
      scrollTarget: createWorkspaceScrollTarget(),
      /** Height of the shown tab's components, with the room for one that is dragged in. */
      contentHeight: 0,
      /** Numbers the components that were added while the layout was edited. */
      addedInstances: 0,
      /** The component that is dragged. */
      dragSession: signal<ColorPickerComponentDragSession | null>(null),
      /** What that does to the content's height. */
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
    },
    /** The user drags an edge of the panel. */
    resize: {
      /** Each beginning and each end is one. */
      changes: createChanges(),
      /** The window had its rail in the middle. */
      isCentered: false,
    },
    /** What the main process was asked for, and what became of it (`window/`). */
    layout: {
      requests: createChanges(),
      lastMetrics: null as ColorPickLayoutMetrics | null,
      lastLayout: null as LastLayout | null,
      lastPlacement: null as Readonly<ColorPickTabPlacement> | null,
      lastBoundsHeight: null as number | null,
      /** Of a window in which the shown tab need not scroll. */
      naturalWindowHeight: 0,
      /** What the panel alone needs of the window's height, when that is taller. */
      visibleContentHeight: null as number | null,
      /** Where a resize left a centred window; the next layout starts from there. */
      resizedWindow: null as { y: number; height: number } | null,
      /** Since the last configuration. */
      hasBeenShown: false,
      /** The window is about to move so that the colour is under the cursor. */
      isReanchoring: false,
      /** The window is lower than what its tab needs. */
      workspaceScrolls: signal(false),
      /** The panel alone changes without transitions, for a switch to another tab. */
      panelJumps: signal(false),
      /** Layouts on their way that leave a centred rail alone. */
      railLocks: 0,
    },
    /** What the last one has said (`messages/takeConfiguration`). */
    configuration: {
      /** Until then, nothing is seen, and the tabs are not drawn: the first one may bring others. */
      isKnown: signal(false),
      /** Position in the list of open directions. */
      openDirection: colorPickerHomeMockBridge.getSnapshot().openDirection,
      /** It has ended an edit and has not been acknowledged yet. */
      hasAbandonedEdit: false,
    },
    /** What becomes of the window (`followWindow`). */
    screen: {
      /** Nobody sees how a hidden window changes. */
      isOnScreen: false,
      /** Follows the window with a delay of some frames. */
      viewportHeight,
      /** The main process has moved the panel up to the screen's edge, while the user moved the window. */
      hasSnappedToTop: false,
    },

    // What the rest of the page does for the home view; `useHome` connects it
    solidRects: {
      /** Tells the main process anew which parts of the window take the mouse. */
      publish: () => {},
      refreshes: createChanges(),
    },
    numberKeyboard: {
      dismiss: (_reason: string) => {},
      dismissShown: (_reason: string) => {},
    },
  };
}

/** Between work and edit (`phases/`). */
function createModes() {
  const phase = signal<LayoutPhase>('work');
  return {
    phase,
    /** The mode in which components are drawn and take input. */
    shown: computed((): ColorPickerLayoutMode => (phase.value === 'work' ? 'work' : 'edit')),
    /** What the window is laid out for. */
    requested: 'work' as ColorPickerLayoutMode,
    changes: createChanges(),
    /** The layout mode is changing; components take no input meanwhile. */
    isBusy: signal(false),
    /** The window would follow the cursor, were its layout not edited. */
    isPinnedForEdit: false,
    /** Panel and rail change without transitions. */
    isStill: signal(false),
    /** Overrides the panel's own width while the layout mode changes. */
    panelWidth: signal<number | null>(null),
  };
}

/** Where the panel stands in its window; `panel/standPanel` alone changes that. */
function createPanel(viewportHeight: ReadonlySignal<number>) {
  /** Null while the panel simply fills its window. */
  const steady = signal<SteadyPanel | null>(null);
  const preview = signal<PanelPreview | null>(null);
  /**
   * The panel's top in a pinned window. Beyond the shadow's margin it leaves an empty band above the
   * panel, which had stood at the bottom of a taller window when it was pinned.
   */
  const bandTop = signal<number | null>(null);
  return {
    steady,
    preview,
    bandTop,
    geometry: computed(() =>
      resolvePanelGeometry({
        viewportHeight: viewportHeight.value,
        steady: steady.value,
        preview: preview.value,
        bandTop: bandTop.value,
        userResize: colorPickerEdgeResizePinnedWindow.value,
      }),
    ),
    changes: createChanges(),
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
