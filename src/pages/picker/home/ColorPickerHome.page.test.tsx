/*
 * Mounts the whole picker in a browser page and checks what it shows and sends when
 * configurations, window events, pointer input and controller messages reach it. testTransport
 * plays the main process: its answers serve the page's calls, emit pushes events, and sentOn lists
 * the recorded calls. The tests start from the answers and the workspace that beforeEach sets, and
 * most then call showPicker, which waits for revision 1 and forgets the calls so far. The home
 * store and the window signals are shared by the tests, so revisions only go up and afterEach puts
 * the signals back.
 */
import { testTransport } from '../../../bridge/testTransport';
import '../../kit/kit.css';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { Size } from '../../../common/geometry';
import type { ColorPickTabPlacement } from '../../../common/picker/windowRecords';
import { NumberKeyboardProvider } from '../../kit/numberKeyboard/NumberKeyboardProvider';
import { PortalWindowProvider } from '../../kit/portal/PortalWindowProvider';
import { playPortalWindows } from '../../kit/portal/testPortalWindows';
import { render } from '../../testing/render';
import { createTestPointer } from '../../testPointer';
import { startPointerDrag } from '../drag/startPointerDrag';
import { isPointerDragActive } from '../pointer/pointerDragFlag';
import { setSwatchCards, swatchCards } from '../state/cards/swatchCardStore';
import { defaultColorPickerHomeSnapshot } from '../state/layout/defaultHomeSnapshot';
import { colorPickerHomeMockBridge } from '../state/layout/pickerHomeStore';
import { postColorPickerMessage, subscribeColorPickerMessages } from '../state/messages/messageBus';
import {
  postColorPickerMorvaneOperation,
  postColorPickerMorvaneTabSwitch,
} from '../state/messages/morvaneOperation';
import type { ColorPickerHomeTab } from '../state/tabs/homeTab';
import { colorPickerUserResizing, mouseHover } from '../state/window/windowState';
import type { ColorSelectedData } from '../sync/colors/postColorSelected';
import { awaitPicture } from '../wheels/awaitedPictures';
import { ColorPickerHome } from './ColorPickerHome';
import { animationFrames } from './frames';

/** The test's own frame, by its box, stands for the native window. */
async function resizeWindow({ width, height }: Size): Promise<void> {
  // The tests run in an iframe, so the box around it decides the innerWidth and innerHeight that
  // the page sees.
  const box = (window.frameElement as Element).parentElement as HTMLElement;
  // Never in the frame in which the page asks for it.
  await new Promise(resolve => setTimeout(resolve));
  Object.assign(box.style, { width: `${width}px`, height: `${height}px` });
}

/**
 * Plays a main process that grants any size asked for. With applyBounds the frame is resized
 * before the reply; otherwise the bounds are only returned, and the window changes when the page
 * sends ColorPickWindowApplyLayoutBounds. A test that needs a refusal or another size replaces
 * these answers, and can call this again to get them back.
 */
function followBounds(): void {
  testTransport.answer('ColorPickWindowSetLayoutMetrics', async (metrics, options) => {
    const bounds = { x: 0, y: 0, width: metrics.contentWidth, height: metrics.contentHeight };
    if (options?.applyBounds) await resizeWindow(bounds);
    return bounds;
  });
  testTransport.answer('ColorPickWindowApplyLayoutBounds', resizeWindow);
}

/**
 * The cast hides a null: when nothing matches, the next property access throws. Inside until that
 * just means another try.
 */
const find = (selector: string) => document.querySelector(selector) as HTMLElement;
const readPhase = () => find('[data-color-picker-theme]').dataset.colorPickerLayoutPhase;
/**
 * A check passes by not throwing. void turns whatever it returns into undefined, and expect.poll
 * catches a throw and tries again until its timeout.
 */
const until = (check: () => void) => expect.poll(() => void check()).toBeUndefined();
/** Misses none, however short it is. */
const untilPhase = (phase: string) =>
  new Promise<void>(resolve => {
    // Ends the observation at the first match, so the promise is settled once and no observer
    // outlives it.
    const look = () => {
      if (readPhase() !== phase) return;
      changes.disconnect();
      resolve();
    };
    // The observer is called in a microtask after an attribute changes, so it also sees a phase
    // that is over before a poll would look again.
    const changes = new MutationObserver(look);
    changes.observe(document, { subtree: true, attributes: true });
    // The phase may be there already, and then no mutation would tell of it. It has to come after
    // the observer is created, since look disconnects it.
    look();
  });

/** What a configuration of the device service is on the page. */
function configure(fields: Record<string, unknown> = {}): void {
  // The given fields are spread last, so a test can override windowMode or isResident. A call
  // without a revision leaves nothing for untilAcknowledged to wait for.
  postColorPickerMessage({
    type: 'operate',
    sender: 'console',
    payload: { key: 'ColorPickConfig', windowMode: 'temporary', isResident: false, ...fields },
  });
}

/**
 * Each recorded call is its list of arguments, hence [revision]. It may stand anywhere in the
 * list, so a revision must not be used twice between two calls of forgetSent.
 */
const untilAcknowledged = (revision: number) =>
  until(() => expect(testTransport.sentOn('ColorPickConfigApplied')).toContainEqual([revision]));

/** Shown on the screen, with its tabs at this end of the panel. */
async function showPicker(
  verticalAlign: ColorPickTabPlacement['verticalAlign'] = 'bottom',
  fields: Record<string, unknown> = {},
) {
  // The fixed box fills the frame, which makes the size of the frame the size of the picker's
  // window.
  render(
    <NumberKeyboardProvider>
      <PortalWindowProvider>
        <div className="fixed inset-0">
          <ColorPickerHome />
        </div>
      </PortalWindowProvider>
    </NumberKeyboardProvider>,
  );
  const tabPlacement = { side: 'right', verticalAlign, cursorOffsetY: 200 };
  // The fields of the caller come last and can replace the placement or the revision. The wait
  // below is for revision 1, though, so a caller that passes another one would wait in vain.
  configure({ tabPlacement, revision: 1, ...fields });
  await untilAcknowledged(1);
  // The window is shown only after the acknowledgement. Forgetting the calls comes last, so that
  // those of the set-up do not count in what a test expects of sentOn.
  testTransport.emit('ColorPickWindowDidShow');
  testTransport.forgetSent();
}

beforeEach(() => {
  followBounds();
  // No cursor point by default; the test of the controller's tab switch replaces this with a real
  // one.
  testTransport.answer('ColorPickWindowGetCursorClientPoint', () => null);
  testTransport.answer('ColorPickWindowGetSpacePanState', () => false);
  testTransport.answer('ColorPickWindowSetPositionByMouse', () => {});
  testTransport.answer('ColorPickWindowUpdateConfig', () => {});
  // The store outlives each test, so the defaults are sent with a revision well past its current
  // one: from 7 it goes to 107. On the way mode and wheelStyle move from the instance into its
  // config.
  colorPickerHomeMockBridge.syncWorkspace({
    ...defaultColorPickerHomeSnapshot,
    revision: colorPickerHomeMockBridge.getSnapshot().revision + 100,
    tabs: defaultColorPickerHomeSnapshot.tabs.map(tab => ({
      ...tab,
      componentInstances: tab.componentInstances.map(({ mode, wheelStyle, ...instance }) => ({
        ...instance,
        config: { ...instance.config, mode, wheelStyle },
      })),
    })),
  });
});

// Runs after a failed test as well, so a resize, a hover or an edit that broke off halfway does
// not reach the next one.
afterEach(() => {
  colorPickerUserResizing.value = false;
  mouseHover.value = false;
  colorPickerHomeMockBridge.changeLayoutMode('work');
  testTransport.forgetSent();
});

describe('a configuration is acknowledged', () => {
  test('once the window fits it, also when that fails', async () => {
    await showPicker();
    // Does nothing until the page asks for its layout; the answer below then puts the resolver of
    // its promise here.
    let finish = () => {};
    testTransport.answer('ColorPickWindowSetLayoutMetrics', async () => {
      await new Promise<void>(resolve => {
        finish = resolve;
      });
      // The request is rejected only after finish is called, so the test holds both the time and
      // the failure of the layout.
      throw new Error('no window');
    });
    configure({ revision: 2 });
    // Read without a wait: the request leaves during configure itself. By now finish must hold the
    // resolver, or calling it would release nothing.
    expect(testTransport.sentOn('ColorPickWindowSetLayoutMetrics')).toHaveLength(1);
    expect(testTransport.sentOn('ColorPickConfigApplied')).toEqual([]);
    finish();
    await untilAcknowledged(2);
  });

  test('by a hidden picker once it has all its pictures and its new theme', async () => {
    await showPicker();
    testTransport.emit('ColorPickWindowWillHide');
    // Stands for a picture that is still being drawn; the acknowledgement is held back until
    // finish is called.
    const finish = awaitPicture();
    configure({ revision: 4, theme: 'light' });
    // The new theme starts transitions, which show up only once the styles have been worked out,
    // hence the poll.
    await until(() => expect(document.getAnimations()).not.toEqual([]));
    const fading = document.getAnimations();
    // A paused animation never ends by itself. That all of them are finished at the end therefore
    // shows that the page ended them.
    for (const animation of fading) animation.pause();
    // Gives an acknowledgement that comes too early five frames to show itself before its absence
    // is checked.
    await animationFrames(5);
    expect(testTransport.sentOn('ColorPickConfigApplied')).toEqual([]);
    finish();
    await untilAcknowledged(4);
    // The set folds equal states into one, so a single animation in another state makes the
    // comparison fail.
    expect(new Set(fading.map(({ playState }) => playState))).toEqual(new Set(['finished']));
    // Leaves the dark theme to the tests that follow.
    configure({ theme: 'dark' });
  });

  test('at once while the user resizes the window, which is then laid out at the end', async () => {
    await showPicker();
    colorPickerUserResizing.value = true;
    configure({ revision: 3 });
    await untilAcknowledged(3);
    // While the flag is set, the acknowledgement comes without a layout request. Clearing the flag
    // is left to afterEach.
    expect(testTransport.sentOn('ColorPickWindowSetLayoutMetrics')).toEqual([]);
  });
});

describe('the edit of a number', () => {
  // A negative clientX lies to the left of the page, so this is a press outside the picker's
  // window.
  const pressElsewhere = () =>
    testTransport.emit('ColorPickGlobalMouseDown', { clientX: -50, clientY: 10 });
  // The arguments of the last report: [true] while a number is being edited, [false] once that has
  // ended, undefined when there was no report.
  const lastWord = () => testTransport.sentOn('ColorPickWindowSetNumericEditing').at(-1);

  test('ends when the picker follows the painter, and lasts when it is pinned', async () => {
    const portals = playPortalWindows();
    await showPicker();
    configure({ isResident: true, revision: 2 });
    await untilAcknowledged(2);
    // The focus is tried until the input has been rendered. The keyboard's portal window is then
    // the sign that the edit has begun.
    await until(() => find('input').focus());
    await expect.poll(() => portals.shown.size).toBe(1);
    // The same press is made twice. While the picker is resident it ends nothing, so the last word
    // is still [true] after revision 3; once the picker is temporary, it ends the edit.
    pressElsewhere();
    configure({ isResident: false, revision: 3 });
    await untilAcknowledged(3);
    expect(lastWord()).toEqual([true]);
    pressElsewhere();
    await until(() => expect(lastWord()).toEqual([false]));
  });

  test('ends with a move of the picker, but not with late word of the one before', async () => {
    const portals = playPortalWindows();
    await showPicker();
    await until(() => expect(find('input')).not.toBe(null));
    find('input').focus();
    // Sent right after the focus, before the keyboard is shown, this stands for late word of an
    // earlier move. The edit must survive both it and the press that follows.
    testTransport.emit('ColorPickWindowMovingChanged', true);
    pressElsewhere();
    await expect.poll(() => portals.shown.size).toBe(1);
    expect(lastWord()).toEqual([true]);
    // The very same event, now that the keyboard is shown, counts as a new move: the edit ends and
    // the portal window goes.
    testTransport.emit('ColorPickWindowMovingChanged', true);
    await until(() => expect(lastWord()).toEqual([false]));
    expect(portals.shown.size).toBe(0);
  });
});

describe('the layout', () => {
  // The first header button opens the menu, whose first item enters the edit as well as leaves it.
  // The poll repeats the click only while the item is missing, so it is clicked once.
  async function toggleEdit(): Promise<void> {
    find('[data-color-picker-header-actions] button').click();
    await until(() => find('[role="menuitem"]').click());
  }

  test('is edited in a wider window that stays where it is, and follows the cursor after that', async () => {
    await showPicker();
    const { width } = find('[data-color-picker-main-panel]').getBoundingClientRect();
    await toggleEdit();
    await untilPhase('edit');
    // Entering the edit pins a picker that followed the cursor; leaving it undoes that, as the
    // second half checks.
    expect(colorPickerHomeMockBridge.getSnapshot().placementMode).toBe('pinned');
    // The edit adds 240 pixels to the panel, so one of 300 would become 540 and go back to 300
    // afterwards.
    await until(() => expect(find('[data-color-picker-main-panel]').offsetWidth).toBe(width + 240));

    await toggleEdit();
    await untilPhase('work');
    expect(colorPickerHomeMockBridge.getSnapshot().placementMode).toBe('follow-cursor');
    await until(() => expect(find('[data-color-picker-main-panel]').offsetWidth).toBe(width));
  });

  // The time between the choice in the menu and the first frame of the edit is the critical one.
  // The test stretches it by holding back the animation frames, and presses a slider meanwhile.
  test('takes no press for its components once its edit begins', async () => {
    await showPicker('top');
    testTransport.answer('ColorPickSharedColorTaskPush', () => true);
    const chosen = vi.fn();
    const stop = subscribeColorPickerMessages(({ payload: { key } }) => {
      if (key === 'ColorSelected') chosen();
    });
    const pointer = createTestPointer();
    const slider = () => find('[data-color-picker-block="color-value-slider"]');
    await pointer.click(slider());
    // Shows that a press on this slider does choose a colour in the work layout. Without it, the
    // silence expected later would prove nothing.
    expect(chosen).toHaveBeenCalled();

    find('[data-color-picker-header-actions] button').click();
    await until(() => expect(find('[role="menuitem"]')).not.toBe(null));
    // The page waits for its next frames, which are late.
    const frames: FrameRequestCallback[] = [];
    // push returns the new length of the array, which serves as a handle: nonzero and different
    // for each request, as with the real function.
    const late = vi.spyOn(window, 'requestAnimationFrame').mockImplementation(draw => {
      return frames.push(draw);
    });
    find('[role="menuitem"]').click();
    // Drops the calls of the first press, so that the next check sees only the second.
    chosen.mockClear();
    await pointer.click(slider());
    expect(chosen).not.toHaveBeenCalled();
    stop();
    // The real function comes back before the held callbacks run, so the frames that they ask for
    // in turn are drawn by the browser and the entry can go on.
    late.mockRestore();
    for (const draw of frames) draw(performance.now());
    await untilPhase('edit');
  });

  test('is as it was when the window for its edit cannot be had', async () => {
    await showPicker();
    // From here on each layout request fails, including the one with which the edit asks for its
    // wider window.
    testTransport.answer('ColorPickWindowSetLayoutMetrics', () => {
      throw new Error('no window');
    });
    const { width } = find('[data-color-picker-main-panel]').getBoundingClientRect();
    await toggleEdit();
    // The refusal must have happened before the working answers return, otherwise the edit would
    // simply get its window.
    await until(() =>
      expect(testTransport.sentOn('ColorPickWindowSetLayoutMetrics')).not.toEqual([]),
    );
    followBounds();
    await until(() => {
      const { layoutMode, placementMode } = colorPickerHomeMockBridge.getSnapshot();
      expect({ layoutMode, placementMode }).toEqual({
        layoutMode: 'work',
        placementMode: 'follow-cursor',
      });
    });
    expect(find('[data-color-picker-main-panel]').offsetWidth).toBe(width);
    // A failed entry must not block the next one, which now finds a window that obeys.
    await toggleEdit();
    await untilPhase('edit');
  });

  test('is edited on, with its changes, by the page that follows a lost one', async () => {
    const { activeTabId, tabs } = colorPickerHomeMockBridge.getSnapshot();
    const [first, ...others] = tabs as [ColorPickerHomeTab, ...ColorPickerHomeTab[]];
    // The baseline keeps the tabs as they were before the edit, while tabs holds the draft, here
    // with the first tab emptied. Both travel in the configuration, which lets a new page take up
    // the edit.
    const layout = {
      baseline: { activeTabId, tabs },
      tabs: [{ ...first, componentInstances: [] }, ...others],
      removedCardIds: [3],
    };
    const edit = { layout, addedInstances: 2, isPinnedForEdit: true, sidePanelTab: 'swatch' };
    const userPlace = { activeTabId: 'tab-3', edit };
    // The picker is resident and already has a user's place with an edit in it, so it must reach
    // the edit phase without any click in the menu.
    await showPicker('top', { isResident: true, userPlace });
    await untilPhase('edit');
    // The store shows the draft and the tab that the user was on, not the active tab of the
    // baseline.
    expect(colorPickerHomeMockBridge.getSnapshot()).toMatchObject({
      activeTabId: 'tab-3',
      tabs: layout.tabs,
    });
    // Should this one be lost, too.
    const componentLibrary = find('[role="tab"]');
    componentLibrary.click();
    // The page reports the user's place with its configuration updates, and the last report
    // counts. The empty array stands in when there was none, so that the expectation fails instead
    // of the destructuring.
    const [reported] = testTransport.sentOn('ColorPickWindowUpdateConfig').at(-1) ?? [];
    expect(reported?.userPlace).toEqual({
      ...userPlace,
      edit: { ...edit, sidePanelTab: 'component' },
    });

    await toggleEdit();
    await untilPhase('work');
    const { placementMode, ...after } = colorPickerHomeMockBridge.getSnapshot();
    // Leaving the edit through the menu brings back the tabs and the active tab of the baseline,
    // and the picker follows the cursor again.
    expect([placementMode, after.activeTabId, after.tabs]).toEqual([
      'follow-cursor',
      activeTabId,
      tabs,
    ]);
  });

  test('is no longer edited when the picker is shown at the cursor', async () => {
    await showPicker();
    await toggleEdit();
    // This phase is short, so untilPhase has to catch it by its observer. The configuration below
    // then arrives in the middle of the entry.
    await untilPhase('entering-edit');
    testTransport.forgetSent();
    configure({ revision: 4 });
    // Read without a wait: the store is back in the work layout before configure returns, ahead of
    // the acknowledgement.
    expect(colorPickerHomeMockBridge.getSnapshot().layoutMode).toBe('work');
    await untilAcknowledged(4);
    expect(readPhase()).toBe('work');
    // The last request must be for the work layout with its bounds applied, or the window would
    // keep the size meant for the edit.
    expect(testTransport.sentOn('ColorPickWindowSetLayoutMetrics').at(-1)).toEqual([
      expect.objectContaining({ layoutMode: 'work' }),
      { applyBounds: true },
    ]);
    // The steps of the entry have stopped.
    await new Promise(resolve => setTimeout(resolve, 300));
    expect(readPhase()).toBe('work');

    const { revision, tabs } = colorPickerHomeMockBridge.getSnapshot();
    const later = [{ tabId: 'tab-1', title: '1', componentInstances: [] }];
    // With the edit over, a workspace from outside must reach the tabs again. Its higher revision
    // marks it as newer.
    colorPickerHomeMockBridge.syncWorkspace({
      activeTabId: 'tab-1',
      revision: revision + 100,
      tabs: later,
    });
    // The old tab did hold components, so the empty list below can only come from the sync.
    expect(tabs[0]?.componentInstances).not.toEqual([]);
    expect(colorPickerHomeMockBridge.getSnapshot().tabs[0]).toMatchObject({
      componentInstances: [],
    });
  });
});

test.each(['top', 'bottom'] as const)(
  'the panel stands still while its window takes the size of another tab (tabs at the %s)',
  async verticalAlign => {
    await showPicker(verticalAlign);
    const panel = find('[data-color-picker-main-panel]');
    // Both heights are read in one go, so that each pair belongs to the same moment. The panel is
    // 32 pixels shorter than its window: 554 and 522.
    const readHeights = () => ({
      window: window.innerHeight,
      panel: panel.getBoundingClientRect().height,
    });
    // The page has acknowledged its first layout before the window has that size.
    await until(() => expect(readHeights()).toEqual({ window: 554, panel: 522 }));
    const jumps: string[] = [];
    let windowChanges = 0;
    // Starts at 2, as if the last change were long past, so the first frames are not held to stand
    // still.
    let framesSinceChange = 2;
    let last = readHeights();
    let isWatching = true;
    let lastTime = performance.now();
    // Compares each frame with the one before. In the frame where the window's height changes, the
    // panel must not move; in the next one it may do so only if its glide has begun.
    const watch = () => {
      const next = readHeights();
      const now = performance.now();
      // A late frame shows several steps as one.
      const isLate = now - lastTime > 40;
      lastTime = now;
      // Counted up before the comparison, so the frame of a change ends at 0, the next one at 1,
      // and from 2 on the panel is free to move.
      framesSinceChange += 1;
      if (next.window !== last.window) {
        windowChanges += 1;
        framesSinceChange = 0;
      }
      // The page itself learns of it a frame later, and may begin to glide then.
      const isGliding = panel.parentElement?.style.transition.includes('height');
      const mustStand = framesSinceChange === 0 || (framesSinceChange === 1 && !isGliding);
      // One pixel is allowed for rounding. From 522 to 519 in the frame of a change is a jump, to
      // 521.5 is not.
      if (!isLate && mustStand && Math.abs(next.panel - last.panel) > 1) {
        jumps.push(`${JSON.stringify(last)} to ${JSON.stringify(next)}`);
      }
      last = next;
      if (isWatching) requestAnimationFrame(watch);
    };
    watch();
    // The titles of the tabs with the panel heights expected of them. Tab 1 is the one shown at
    // first, so it comes second, and the run both shrinks and grows the panel.
    for (const [title, height] of [
      ['3', 390],
      ['1', 522],
      ['2', 460],
    ] as const) {
      const tabs = [...document.querySelectorAll<HTMLElement>('nav button')];
      tabs.find(tab => tab.textContent === title)?.click();
      await until(() => {
        expect(Math.abs(readHeights().panel - height)).toBeLessThan(1);
        // With the tabs at the bottom only the panel's height is checked. At the top the window
        // must follow too: for tab 3 that is 390 + 32 = 422.
        if (verticalAlign === 'bottom') return;
        // Below the cursor the window follows, and then the panel is no longer held.
        expect(window.innerHeight).toBe(height + 32);
        expect(panel.parentElement?.style.transition).not.toContain('height');
      });
    }
    // The watcher sees this in its next frame and then asks for no other.
    isWatching = false;
    expect(jumps).toEqual([]);
    // Without real changes of the window's height, an empty list of jumps would mean nothing.
    if (verticalAlign === 'top') expect(windowChanges).toBeGreaterThan(1);
  },
);

test('a picker appears as it was laid out, though its page hears late of its new place and size', async () => {
  await showPicker('center');
  const readPanelHeight = () => find('[data-color-picker-main-panel]').offsetHeight;
  // The window of a hidden picker takes its size after the configuration is acknowledged.
  await until(() => expect(readPanelHeight()).toBe(window.innerHeight - 32));
  const { width, height } = { width: window.innerWidth, height: window.innerHeight };
  // The frame shrinks to 312 while the page is to be laid out for the full height, as with a
  // window that has not caught up.
  await resizeWindow({ width, height: 312 });
  vi.stubGlobal('screenY', 0);
  // The reply promises the full height at y 400, but neither answer resizes the frame. The page
  // must lay itself out by bounds that it cannot measure yet.
  testTransport.answer('ColorPickWindowSetLayoutMetrics', () => ({ x: 0, y: 400, width, height }));
  testTransport.answer('ColorPickWindowApplyLayoutBounds', () => {});
  const tabPlacement = { side: 'right', verticalAlign: 'center', cursorOffsetY: 300, windowY: 400 };
  configure({ tabPlacement, revision: 5 });
  await untilAcknowledged(5);

  // Only now do the new place, the show event and the size arrive, in this order, after the
  // acknowledgement.
  vi.stubGlobal('screenY', 400);
  testTransport.emit('ColorPickWindowDidShow');
  await resizeWindow({ width, height });
  await until(() => {
    const tabs = find('nav').getBoundingClientRect();
    // The middle of the tabs must lie at cursorOffsetY, with a tolerance of one pixel. Tabs from
    // 250 to 350 would have theirs at 250 + 100 / 2 = 300.
    expect(Math.abs(tabs.top + tabs.height / 2 - 300)).toBeLessThan(1);
    expect(readPanelHeight()).toBe(height - 32);
  });
  vi.unstubAllGlobals();
});

test('a tab that is taller than its panel scrolls, though the window would have room for it', async () => {
  // The window is 700 high whatever the page asks for, so a scroller judged by the window would
  // not scroll. The panel is 300 high, and that has to decide.
  testTransport.answer('ColorPickWindowSetLayoutMetrics', ({ contentWidth }) => {
    return { x: 0, y: 0, width: contentWidth, height: 700 };
  });
  colorPickerHomeMockBridge.setTabHeight('tab-1', 300);
  await showPicker('center');
  await until(() => {
    expect(find('[data-color-picker-main-panel]').offsetHeight).toBe(300);
    const scroller = find('[data-color-picker-workspace-clip] > div');
    expect(getComputedStyle(scroller).overflowY).toBe('auto');
  });
});

test('of two tabs in panels of the least height, the one that holds more scrolls', async () => {
  const snapshot = colorPickerHomeMockBridge.getSnapshot();
  // The count is part of the id, so the sliders of two tabs with different counts do not share
  // one.
  const holdSliders = (count: number) =>
    Array.from({ length: count }, (_, order) => ({
      instanceId: `slider-${count}-${order}`,
      componentType: 'hsv-slider',
      config: {},
      order,
    }));
  // The first tab gets one slider, the second three, and those after them none, since the index
  // runs past the array.
  colorPickerHomeMockBridge.syncWorkspace({
    ...snapshot,
    revision: snapshot.revision + 1,
    tabs: snapshot.tabs.map((tab, index) => ({
      ...tab,
      componentInstances: holdSliders([1, 3][index] ?? 0),
    })),
  });
  colorPickerHomeMockBridge.setTabHeight('tab-2', 192);
  await showPicker('top');
  const scroller = find('[data-color-picker-workspace-clip] > div');
  // The fuller tab comes first, so the second step also checks that scrolling is switched off
  // again at the same panel height.
  for (const [title, overflowY] of [
    ['2', 'auto'],
    ['1', 'hidden'],
  ]) {
    const tabs = [...document.querySelectorAll<HTMLElement>('nav button')];
    tabs.find(tab => tab.textContent === title)?.click();
    await until(() => {
      expect(find('[data-color-picker-main-panel]').offsetHeight).toBe(192);
      expect(getComputedStyle(scroller).overflowY).toBe(overflowY);
    });
  }
});

test('a picker that opens at its colour is not scrolled any more', async () => {
  colorPickerHomeMockBridge.setTabHeight('tab-1', 300);
  await showPicker('center');
  let revision = 1;
  // Takes a new revision each time, because waiting for one already acknowledged would end at
  // once. The result is the offset from the last layout request, or undefined when there was none.
  const findColor = async () => {
    revision += 1;
    configure({ openDirection: 8, revision });
    await untilAcknowledged(revision);
    const [metrics] = testTransport.sentOn('ColorPickWindowSetLayoutMetrics').at(-1) ?? [];
    return metrics?.pickerCenterOffset;
  };
  const color = await findColor();
  expect(color?.y).toBeGreaterThan(0);
  const scroller = find('[data-color-picker-workspace-clip] > div');
  // The browser clamps scrollTop to what can be scrolled. It reads 100 only once the content is at
  // least that much taller than the scroller, so the poll also waits for the layout.
  await until(() => {
    scroller.scrollTop = 100;
    expect(scroller.scrollTop).toBe(100);
  });
  // Had the scroll of 100 still counted when the colour was looked up, this offset would differ
  // from the first. The scroller must be back at 0, too.
  expect(await findColor()).toEqual(color);
  expect(scroller.scrollTop).toBe(0);
});

test('whatever can be pressed or is a picture has a name', async () => {
  // A card with a colour makes sure that there is a swatch dot to be checked.
  setSwatchCards([{ id: 0, title: 'Sea', colors: [{ l: 0.5, c: 0.1, h: 200 }] }]);
  const colors =
    '[data-color-picker-color-slot], [data-color-picker-history-dot], [data-color-picker-swatch-card-dot=color]';
  // An empty label or text of mere spaces counts as no name. The markup is returned so that a
  // failure shows which element it was.
  const findNameless = () =>
    [...document.querySelectorAll(`button, [role=img], ${colors}`)]
      .filter(({ ariaLabel, textContent }) => !ariaLabel && !textContent?.trim())
      .map(({ outerHTML }) => outerHTML);
  await showPicker();
  expect(findNameless()).toEqual([]);
  find('[data-color-picker-header-actions] button').click();
  await until(() => find('[role="menuitem"]').click());
  await untilPhase('edit');
  expect(findNameless()).toEqual([]);
});

test('a dragged colour is let go when other cards arrive, but not when the same ones do', async () => {
  await showPicker();
  // isPrimary has to be set, since it is false by default for an event made by a script.
  const at = (type: string, clientX: number) =>
    new PointerEvent(type, { isPrimary: true, bubbles: true, clientX });
  startPointerDrag(at('pointerdown', 0), { element: document.body, data: {} }, {});
  document.body.dispatchEvent(at('pointermove', 50));
  // A new array with the same card objects in it: the drag must depend on the cards, not on the
  // identity of the list.
  setSwatchCards([...swatchCards.value]);
  expect(isPointerDragActive()).toBe(true);
  setSwatchCards([{ id: 3, title: 'Sea', colors: [] }]);
  expect(isPointerDragActive()).toBe(false);
});

/** The pointer lies on an edge of the panel, which may still have been on its way. */
async function reachEdge() {
  const pointer = createTestPointer();
  const edge = find('[data-color-picker-edge-resize="bottom"]');
  // Moves the pointer again on each try, because the edge may have shifted since the last one. The
  // browser itself tells whether the pointer is now on it.
  const reach = async () => {
    await pointer.moveOnto(edge);
    return edge.matches(':hover');
  };
  await expect.poll(reach).toBe(true);
  return pointer;
}

test('a double-click on an edge gives the tab its own height, also by a hand that trembles', async () => {
  await showPicker();
  const { activeTabId } = colorPickerHomeMockBridge.getSnapshot();
  const readHeight = () =>
    colorPickerHomeMockBridge.getSnapshot().tabs.find(({ tabId }) => tabId === activeTabId)?.height;
  // A fixed height of 300 to begin with, so that the change made by the double-click can be told
  // from it.
  colorPickerHomeMockBridge.setTabHeight(activeTabId, 300);
  expect(readHeight()).toBe(300);
  const pointer = await reachEdge();
  // Each of the two clicks moves down by a pixel between press and release. That must count
  // neither as a drag nor keep the double-click from being one.
  for (const clickCount of [1, 2]) {
    await pointer.press('left', clickCount);
    await pointer.moveBy(0, 1);
    await pointer.release('left', clickCount);
  }
  await expect.poll(readHeight).not.toBe(300);
  // The tremble has not begun a resize with the main process.
  expect(testTransport.sentOn('ColorPickWindowUserResizeBegin')).toEqual([]);
});

test('a resize that the main process refuses leaves nothing behind', async () => {
  await showPicker();
  // null is the refusal. The page hears it only after it has begun the resize on its own side.
  testTransport.answer('ColorPickWindowUserResizeBegin', () => null);
  const pointer = await reachEdge();
  await pointer.press();
  await pointer.moveBy(0, 10);
  // The flag lasts until the release, although the main process has refused.
  expect(colorPickerUserResizing.value).toBe(true);
  await pointer.release();
  expect(colorPickerUserResizing.value).toBe(false);
  // The picker lays itself out once after the release.
  await until(() =>
    expect(testTransport.sentOn('ColorPickWindowSetLayoutMetrics')).toHaveLength(1),
  );
  expect(find('[data-color-picker-theme]').dataset.colorPickerResizing).toBeUndefined();
});

test('the controller adjusts what its tab switch has brought under the resting cursor', async () => {
  colorPickerHomeMockBridge.changeTab('tab-1');
  await showPicker('top');
  const wheel = find('[data-color-picker-block="color-wheel"]');
  // The real pointer rests on the wheel, and the main process reports the same neighbourhood: 100
  // pixels in from the wheel's top left corner.
  await createTestPointer().moveOnto(wheel);
  const { x, y } = wheel.getBoundingClientRect();
  const cursor = { x: x + 100, y: y + 100, device: 'mouse' } as const;
  testTransport.answer('ColorPickWindowGetCursorClientPoint', () => cursor);
  testTransport.answer('ColorPickSharedColorTaskPush', () => true);
  let adjusted: string | undefined;
  const stop = subscribeColorPickerMessages(({ payload: { key, data } }) => {
    if (key === 'ColorSelected') adjusted = (data as ColorSelectedData).originalValue.originalType;
  });
  mouseHover.value = true;
  // The colour types of the first three tabs in turn. The pointer does not move between the
  // switches, so what lies under it must be found anew after each.
  for (const typeOfTab of ['HSV', 'HSV', 'LAB']) {
    await until(() => {
      // Repeated with each try, since the component of the new tab may not be ready for the first
      // turn.
      postColorPickerMorvaneOperation({ rotate: true });
      expect(adjusted).toBe(typeOfTab);
    });
    postColorPickerMorvaneTabSwitch();
  }
  stop();
});

test('the controller changes nothing from colours on which the pointer rests, also after a number was typed', async () => {
  playPortalWindows();
  await showPicker('top');
  testTransport.answer('ColorPickSharedColorTaskPush', () => true);
  const pointer = createTestPointer();
  await until(() => expect(find('input')).not.toBe(null));
  // Focus and blur stand for a number that was typed before; the edit must not leave the
  // controller aimed at its input.
  find('input').focus();
  find('input').blur();
  mouseHover.value = true;
  const adjusted: string[] = [];
  const stop = subscribeColorPickerMessages(({ payload: { key, data } }) => {
    if (key === 'ColorSelected')
      adjusted.push((data as ColorSelectedData).originalValue.originalType);
  });
  await pointer.moveOnto(find('[data-color-picker-workspace-component-host="tab-1-slot"]'));
  // The pointer is on a host of mere colours, so this turn must not select one, neither now nor
  // after the pointer has moved on.
  postColorPickerMorvaneOperation({ rotate: true });
  await pointer.moveOnto(find('[data-color-picker-block="color-wheel"]'));
  expect(adjusted).toEqual([]);
  // On the wheel the same operation does change the colour, which shows that the silence before
  // was not due to a dead controller.
  await until(() => {
    postColorPickerMorvaneOperation({ rotate: true });
    expect(adjusted).not.toEqual([]);
  });
  stop();
});
