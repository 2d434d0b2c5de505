/*
 * Checks the plan for the window's size and place, and then the choice of how the window gets to
 * it. Every plan starts from one complete request, in which a test replaces only what it is about:
 * the snapshot, single fields or remembered values. The expected numbers are mostly written as
 * sums, so that the parts of the window stay visible in them. The table at the end works the same
 * way, with flags in place of a request.
 */
import { describe, expect, test } from 'vitest';
import { defaultColorPickerHomeSnapshot } from '../../state/layout/defaultHomeSnapshot';
import type { ColorPickerHomeSnapshot } from '../../state/layout/homeSnapshot';
import { chooseBoundsApplication } from './applyWindowLayoutResult';
import { type LayoutRequest, planWindowLayout } from './planWindowLayout';

const { tabs: defaultTabs } = defaultColorPickerHomeSnapshot;

/** A small picker whose components are 400 px high: a panel of 448 in a window of 480. */
function request(
  snapshot: Partial<ColorPickerHomeSnapshot> = {},
  change: Partial<LayoutRequest> = {},
): LayoutRequest {
  // The remembered values are merged after the change is spread. Otherwise a test that gives one
  // of them would lose all the others.
  return {
    mode: 'work',
    snapshot: { ...defaultColorPickerHomeSnapshot, ...snapshot },
    width: 212,
    bandTop: null,
    windowY: 100,
    viewportHeight: 480,
    panelTop: 16,
    railTop: 40,
    picker: null,
    ...change,
    remembered: {
      contentHeight: 400,
      hasBeenShown: true,
      lastLayout: null,
      lastPlacement: null,
      railAnchor: null,
      resizedWindow: null,
      ...change.remembered,
    },
  };
}

const remember = (remembered: Partial<LayoutRequest['remembered']>) =>
  ({ remembered }) as Partial<LayoutRequest>;
/**
 * The default of 240 is the middle of the window 480 px high.
 */
const align = (verticalAlign: 'top' | 'center' | 'bottom', cursorOffsetY = 240) => ({
  tabPlacement: { side: 'right', verticalAlign, cursorOffsetY } as const,
});
/**
 * Only the tab with this id gets a height of its own; the others stay as they are.
 */
const withHeight = (height: number) => ({
  tabs: defaultTabs.map(tab => (tab.tabId === 'tab-1' ? { ...tab, height } : tab)),
});

describe('the window that the picker asks for', () => {
  test('holds panel, rail and shadow, and the side panel while the layout is edited', () => {
    // Across, 248 is the panel and 32 the rail, with another 32 around them; 480 is 448 + 32.
    expect(planWindowLayout(request(align('top'))).metrics).toEqual({
      layoutMode: 'work',
      contentWidth: 32 + 248 + 32,
      contentHeight: 480,
      minContentHeight: 224 + 32,
      pickerCenterOffset: undefined,
    });
    // Editing adds the 240 px of the side panel to the width.
    expect(planWindowLayout(request({}, { mode: 'edit' })).metrics).toMatchObject({
      contentWidth: 32 + 248 + 240 + 32,
      contentHeight: 486 + 32,
    });
    const oneTab = { ...align('center'), tabs: defaultTabs.slice(0, 1) };
    const { metrics, remembered } = planWindowLayout(request(oneTab));
    // A single tab has no rail, so its 32 px fall away and there is no place to remember for it.
    expect(metrics.contentWidth).toBe(248 + 32);
    expect(remembered.railAnchor).toBeNull();
  });

  test.each([
    ['top', null],
    ['bottom', { height: 448, anchor: 'bottom', offsetY: 0 }],
    ['center', { height: 448, anchor: 'center', offsetY: 0 }],
  ] as const)('beside a cursor with the tabs at the %s', (verticalAlign, steadyPanel) => {
    const plan = planWindowLayout(request(align(verticalAlign)));
    expect(plan.steadyPanel).toEqual(steadyPanel);
    expect(plan.metrics.contentHeight).toBe(480);
    // The panel fills the window apart from the 32 px around it, so no separate visible part is
    // named.
    expect(plan.metrics.visibleContentHeight).toBeUndefined();
  });

  test('keeps the empty band above a pinned panel', () => {
    const pinned = { placementMode: 'pinned', ...withHeight(300) } as const;
    // The band of 120, the panel of 300 and 16 below it make 436. The visible part starts right
    // under the band.
    expect(planWindowLayout(request(pinned, { bandTop: 120 })).metrics).toMatchObject({
      contentHeight: 436,
      visibleContentHeight: 300,
      visibleContentOffsetY: 120,
      visibleContentAnchor: 'top',
    });
  });

  test('grows beyond a centred panel until the rail fits, which keeps its place on the screen', () => {
    // The rail, 112 px high, was 170 px below the window's middle: a panel of 300 px goes after it.
    const railAnchor = { centerY: 340 + 170, height: 112 };
    // The same placement as in the request, so the rail's remembered place still applies.
    const { tabPlacement: lastPlacement } = align('center');
    const plan = planWindowLayout(
      request({ ...align('center'), ...withHeight(300) }, remember({ railAnchor, lastPlacement })),
    );
    // The window's middle is at 100 + 240 = 340 on the screen, and the rail ends 170 + 56 = 226
    // below it. Half of 532 is 266, which leaves 40 px under the rail. The visible 332 is the
    // panel with its 32, and (532 - 332) / 2 = 100 lies above it.
    expect(plan.metrics).toMatchObject({
      contentHeight: 532,
      visibleContentHeight: 332,
      visibleContentOffsetY: 100,
      visibleContentAnchor: 'center',
    });
    // The anchor is in screen coordinates and comes back unchanged, although the window has grown.
    expect(plan.remembered.railAnchor).toEqual(railAnchor);
  });

  test('places a window for the first time so that its colour comes under the cursor', () => {
    const plan = planWindowLayout(
      request(align('center', 240), {
        picker: { x: 120, y: 180 },
        ...remember({ hasBeenShown: false }),
      }),
    );
    // The rail is level with the cursor, and the colour lies 60 px above the panel's middle.
    expect(plan.railCenterOffsetY).toBe(180 - (16 + 224));
    // The point is passed on as it was given, for the main process to put under the cursor.
    expect(plan.metrics.pickerCenterOffset).toEqual({ x: 120, y: 180 });
  });

  test('lets a tab that was shown in full be so in another size, too', () => {
    // Its natural height of 448 is what the two stored heights below are compared with.
    const lastLayout = {
      tabId: 'tab-1',
      configWidth: 212,
      layoutMode: 'work',
      naturalPanelHeight: 448,
    } as const;
    const larger = (height: number) =>
      planWindowLayout(
        request(withHeight(height), {
          width: 292,
          ...remember({ contentHeight: 500, lastLayout }),
        }),
      );
    // 448 was the full height, so the tab takes the new full height, 500 + 48 = 548, and this is
    // stored as well.
    expect(larger(448)).toMatchObject({ panelHeight: 548, storedTabHeight: 548 });
    // 300 was the user's own choice and less than the full height, so it stays and nothing new is
    // stored.
    expect(larger(300)).toMatchObject({ panelHeight: 300, storedTabHeight: undefined });
  });
});

// The order of the checks matters: the first two rows change the size too, yet are decided before
// the size is looked at. The rows with "with-panel" hold where windows are not cut; elsewhere the
// same change is applied at once.
test.each([
  ['the main process has done it', { isAtomic: true, sizeChanges: true }, 'done'],
  ['nobody sees it', { isOnScreen: false, sizeChanges: true }, 'at-once'],
  ['another tab is shown in a centred window', { isDirect: true, sizeChanges: true }, 'at-once'],
  ['the window changes its size', { isRetained: true, sizeChanges: true }, 'with-panel'],
  ['a held panel is still to be let go', { panelIsHeld: true }, 'with-panel'],
  ['a panel changes inside its window', { isRetained: true }, 'none'],
  ['the window only moves', {}, 'glide'],
])('when %s', (_when, change, expected) => {
  // With all flags at these values the answer is "glide", so each row shows what its own flags
  // alter.
  const none = { isAtomic: false, isDirect: false, isRetained: false };
  const shown = { isOnScreen: true, sizeChanges: false, panelIsHeld: false };
  expect(chooseBoundsApplication({ ...none, ...shown, ...change })).toBe(expected);
});
