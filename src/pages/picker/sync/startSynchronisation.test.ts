/*
 * Runs the whole synchronisation of the picker against a test transport that stands for the main
 * process and the device service. The synchronisation is started once for all tests, so settings,
 * colours and timers outlive a test; the hook before each test lets old timers run out, sends a
 * fresh configuration and then clears what was recorded. Tests act by emitting transport events or
 * by posting messages as the page does. They check what was sent, what was posted on the bus, and
 * the state of the signals.
 */
import { effect } from '@preact/signals-react';
import { afterAll, afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { testTransport } from '../../../bridge/testTransport';
import type { ColorPickConfigPayload } from '../../../common/picker/windowRecords';
import { WebSocketErrorCode } from '../../../common/protocol/errors';
import { createCompleteColorInfo } from '../color/createCompleteColorInfo';
import type { FullColorInfo } from '../color/fullColorInfo';
import { isLiftSlip } from '../pointer/liftSlip';
import { activeCompleteColorInfo, currentColor } from '../state/colors/activeColor';
import {
  isHostAhead,
  setColorPickerKnobEchoGuard,
  setColorPickerPointerDrag,
} from '../state/colors/echoGuard';
import { colorPickerHomeMockBridge } from '../state/layout/pickerHomeStore';
import {
  type ColorPickerMessage,
  postColorPickerMessage,
  subscribeColorPickerMessages,
} from '../state/messages/messageBus';
import {
  application,
  sensitivity,
  showLabGuide,
  updateShowWheelGuide,
} from '../state/window/pickerSettings';
import { residentHold, updateResidentHold } from '../state/window/windowState';
import { setControlledColorInfo } from './colors/controlledColor';
import { syncLegacyColorSnapshot } from './colors/syncLegacyColorSnapshot';
import { startSynchronisation } from './startSynchronisation';

const DEVICE = 'controller-1';
const WINDOW = 7;

/**
 * Rises with every payload, because a configuration with a lower revision than the newest counts
 * as overtaken. After two calls of configure(), their revisions are `revision - 1` and `revision`.
 */
let revision = 10;
/**
 * Fields of `config` replace the defaults, also with undefined or null, which is how tests leave a
 * setting out. The context stays 'temporary' even where a test sets `isResident`.
 */
const payload = (config: object = {}): ColorPickConfigPayload => ({
  context: { deviceId: DEVICE, windowId: WINDOW, windowMode: 'temporary' },
  config: {
    color: '#ff0000',
    mode: 'hsv',
    width: 212,
    height: 312,
    isResident: false,
    windowMode: 'temporary',
    application: 'PS',
    ...config,
  },
  tabPlacement: { side: 'right', verticalAlign: 'top', cursorOffsetY: 0 },
  isHeld: false,
  revision: ++revision,
});

vi.mock('../../kit/frameGaps', () => ({ isFrameLeftOut: () => false }));
vi.useFakeTimers();
vi.stubGlobal('document', { visibilityState: 'hidden' });
vi.spyOn(console, 'error').mockReturnValue();
// The answers are in place before startSynchronisation() is called below, so that a request it
// makes at once finds one.
testTransport.answer('ColorPickWindowGetConfig', () => payload());
testTransport.answer('ColorPickWindowUpdateConfig', () => {});
testTransport.answer('ColorPickWindowSetPositionByMouse', () => {});
// The x and y given here come back as `residentX` 5 and `residentY` 6 when the user pins the
// picker.
testTransport.answer('ColorPickWindowGetBounds', () => ({ x: 5, y: 6, width: 1, height: 1 }));
testTransport.answer('ColorPickSharedColorTaskPush', () => true);

const posted: ColorPickerMessage[] = [];
const stops = [
  startSynchronisation(),
  // In the place of the home view.
  subscribeColorPickerMessages(message => {
    posted.push(message);
    syncLegacyColorSnapshot(message);
  }),
];
afterAll(() => {
  for (const stop of stops) stop();
});

/**
 * Advancing by 0 ms lets promise callbacks and timers that are already due run, without moving the
 * clock.
 */
const settled = () => vi.advanceTimersByTimeAsync(0);
const configure = (config?: object) =>
  testTransport.emit('ColorPickConfigChanged', payload(config));
const fromPage = (key: string, fields: object) =>
  postColorPickerMessage({ type: 'sync', sender: 'web', payload: { key, ...fields } });
/**
 * Looks only at messages of type 'operate', so what fromPage() posts as 'sync' is left out.
 */
const heardOnPage = (key: string) =>
  posted.filter(({ type, payload }) => type === 'operate' && payload.key === key);

/** What the device service has been sent since the test began. */
const sent = () => testTransport.sentOn('WebSocketSend').map(([text]) => JSON.parse(text));
/**
 * Answers to requests carry a result or an error instead of params, and so drop out. The inner
 * brackets keep each [type, data] pair whole when flatMap flattens the list.
 */
const notices = () => sent().flatMap(({ params }) => (params ? [[params.type, params.data]] : []));

beforeEach(async () => {
  // Nobody waits for late reports of the last test's colours any more.
  await vi.advanceTimersByTimeAsync(5000);
  updateResidentHold(false);
  configure();
  await settled();
  // Clearing comes after the configuration has settled, or its own traffic would count as that of
  // the test.
  testTransport.forgetSent();
  posted.length = 0;
});

describe('a configuration', () => {
  test('that has been overtaken is only acknowledged; the same one counts again', () => {
    const newest = payload({ color: '#00ff00' });
    testTransport.emit('ColorPickConfigChanged', newest);
    // One revision behind the newest: it gets its acknowledgement, so that nobody waits for it,
    // but is not posted to the page. The equal revision below is posted a second time.
    testTransport.emit('ColorPickConfigChanged', { ...newest, revision: newest.revision - 1 });
    expect(testTransport.sentOn('ColorPickConfigApplied')).toEqual([[newest.revision - 1]]);
    testTransport.emit('ColorPickConfigChanged', newest);
    expect(heardOnPage('ColorPickConfig').map(({ payload }) => payload.revision)).toEqual([
      newest.revision,
      newest.revision,
    ]);
  });

  test('says how the picker works, as far as it says anything', () => {
    const settings = () => [application.value, showLabGuide.value, sensitivity.value];
    configure({ application: 'SAI2', showLabGuide: true, trackballSensitivity: 2 });
    expect(settings()).toEqual(['SAI2', true, 2]);
    // An unknown application and a null leave the earlier values in place, and so does the
    // sensitivity that is not named at all.
    configure({ application: 'another', showLabGuide: null });
    expect(settings()).toEqual(['SAI2', true, 2]);
  });

  test('that names no theme or direction brings those of a page just opened', () => {
    const look = () => heardOnPage('ColorPickConfig').at(-1)?.payload;
    configure({ theme: 'light', openDirection: 8 });
    expect(look()).toMatchObject({ theme: 'light', openDirection: 8 });
    // The undefined replaces nothing with 8 again: the direction falls back to 5, and the theme,
    // which is not named either, to 'dark'.
    configure({ openDirection: undefined });
    expect(look()).toMatchObject({ theme: 'dark', openDirection: 5 });
  });

  test('waits until the user has let go of a colour, and keeps nobody else waiting', async () => {
    setColorPickerPointerDrag(true);
    configure();
    configure();
    // Both are acknowledged while the drag still goes on, although the page has heard of neither.
    expect(testTransport.sentOn('ColorPickConfigApplied')).toEqual([[revision - 1], [revision]]);
    expect(heardOnPage('ColorPickConfig')).toEqual([]);
    setColorPickerPointerDrag(false);
    // With fake timers, waitFor moves the clock on between its checks, so the two that were held
    // back can arrive. The third one below is there at once, as nothing is held any more.
    await vi.waitFor(() => expect(heardOnPage('ColorPickConfig')).toHaveLength(2));
    configure();
    expect(heardOnPage('ColorPickConfig')).toHaveLength(3);
  });

  test('ends the edit of a picker that opens at the cursor', () => {
    colorPickerHomeMockBridge.changeLayoutMode('edit');
    configure({ isResident: true });
    expect(colorPickerHomeMockBridge.getSnapshot().layoutMode).toBe('edit');
    configure();
    expect(colorPickerHomeMockBridge.getSnapshot().layoutMode).toBe('work');
  });
});

describe('requests of the device service', () => {
  // Sends a request and returns the answer with its id, or undefined if there is none yet. The id
  // is the same for all requests, so a test that asks twice has to call forgetSent() in between,
  // or it finds the first answer again.
  async function ask(type: string, data: unknown, params: object = {}) {
    testTransport.emit('WebSocketMessage', {
      id: 'question',
      timestamp: 0,
      type: 'request',
      method: 'window/java-request',
      params: { deviceId: DEVICE, windowId: WINDOW, type, data, ...params },
    });
    await settled();
    return sent().find(({ id }) => id === 'question');
  }
  const follows = 'color-pick/temp-window-follows';

  test('of any type are answered, unless they are for others', async () => {
    const result = { type: 'color-pick/unheard-of', data: [1] };
    expect(await ask(result.type, result.data)).toMatchObject({ type: 'response', result });
    testTransport.forgetSent();
    // Another device id alone does not make the request one for others; another window id does,
    // and then no answer is sent.
    const registeredAnew = { deviceId: 'controller-2' };
    expect(await ask(result.type, 1, registeredAnew)).toMatchObject({ type: 'response' });
    testTransport.forgetSent();
    expect(await ask(result.type, 1, { windowId: 8 })).toBeUndefined();
  });

  test('with unusable data, or that fail here, are answered with the error', async () => {
    // 'yes' is not a boolean, so the data are refused as invalid. The second request is well
    // formed and fails only because the main process rejects the call, which gives the other error
    // code.
    const refused = await ask(follows, { isFollow: 'yes' });
    expect(refused.error.code).toBe(WebSocketErrorCode.InvalidParams);
    testTransport.forgetSent();
    configure({ isResident: true });
    testTransport.answer('ColorPickWindowSetResidentMode', () =>
      Promise.reject(new Error('closed')),
    );
    const failed = await ask(follows, { isFollow: true });
    expect(failed.error.code).toBe(WebSocketErrorCode.InternalError);
  });

  test('let a pinned picker follow the cursor once the main process has let it go', async () => {
    let letGo = () => {};
    testTransport.answer(
      'ColorPickWindowSetResidentMode',
      () => new Promise<void>(r => (letGo = r)),
    );
    // A picker that is not pinned is answered without waiting for the promise above, which nobody
    // has resolved, and no hold begins.
    expect(await ask(follows, { isFollow: true })).toMatchObject({ type: 'response' });
    expect(residentHold.value).toBe(false);

    testTransport.forgetSent();
    configure({ isResident: true });
    expect(await ask(follows, { isFollow: true })).toBeUndefined();
    // The hold begins before the main process has finished, while the answer waits for it: that is
    // sent only after letGo().
    expect(residentHold.value).toBe(true);
    letGo();
    await settled();
    expect(sent()).toMatchObject([{ type: 'response', result: { data: { isFollow: true } } }]);

    // The main process has shown the picker at its place again.
    configure({ isResident: true });
    expect(residentHold.value).toBe(false);
  });

  test('pin a picker that follows the cursor for a while, which ends that for the main process, too', async () => {
    testTransport.answer('ColorPickWindowSetResidentMode', () => {});
    configure({ isResident: true });
    await ask(follows, { isFollow: true });
    // The request to follow has made a call on the same channel, which must not be counted with
    // the one that pins.
    testTransport.forgetSent();
    await ask('color-pick/temp-window-resident', { isResident: true });
    expect(residentHold.value).toBe(false);
    expect(testTransport.sentOn('ColorPickWindowSetResidentMode')).toMatchObject([
      [{ isResident: true }],
    ]);
  });

  test('configure the picker anew, but for its colour and application', async () => {
    // The theme arrives as the number 1 and leaves as 'light', both in the patch for the main
    // process and in the message to the page. Colour and application are those of the last
    // configuration.
    await ask('color-pick/config', { config: { tempModeConfig: { panelSize: 2, theme: 1 } } });
    const [patch] = testTransport.sentOn('ColorPickWindowUpdateConfig')[0] ?? [];
    expect(patch).toMatchObject({ theme: 'light', color: '#ff0000', application: 'PS' });
    expect(heardOnPage('ColorPickConfig')[0]?.payload).toMatchObject({ theme: 'light' });
  });
});

describe('the controller', () => {
  // Callbacks are only collected here, and a frame passes when a test takes one out and calls it.
  const frames: (() => void)[] = [];
  const tell = (type: string, data: object | null) =>
    testTransport.emit('WebSocketMessage', {
      id: 'notice',
      timestamp: 0,
      type: 'notification',
      method: 'window/java-notification',
      params: { deviceId: DEVICE, windowId: WINDOW, type, data },
    });
  const turn = (step: number) => tell('color-pick/morvane-operate', { rotate: true, step });
  // Gives the step of each turn in the order of arrival, and 'tab' for a message without a step.
  const heard = () =>
    posted.map(({ payload: { data } }) => (data as { step: number } | undefined)?.step ?? 'tab');

  beforeEach(() => {
    vi.stubGlobal('document', { visibilityState: 'visible' });
    vi.stubGlobal('requestAnimationFrame', (frame: () => void) => frames.push(frame));
  });
  // The list is shared by the tests of this group, so whatever still waits is run before the next
  // one starts.
  afterEach(() => {
    // One may ask for the next.
    while (frames.length > 0) frames.shift()?.();
    vi.stubGlobal('document', { visibilityState: 'hidden' });
  });

  test('can turn more often than the picker is drawn: all turns count, and are drawn as one', () => {
    // An effect runs once when it is created, which brings the count to 0 before the first turn.
    let drawings = -1;
    const stop = effect(() => {
      // Reading the signal is what subscribes the effect to it.
      currentColor.value;
      drawings += 1;
    });
    const choose = subscribeColorPickerMessages(({ payload: { data } }) => {
      const { step = 0 } = (data ?? {}) as { step?: number };
      // Each step gives a colour of its own, so four separate updates would show as four drawings.
      setControlledColorInfo({ originalType: 'RGB', rgbValue: { r: step, g: 9, b: 9 } });
    });
    for (const step of [1, 2, 3, 4]) turn(step);
    // The first turn goes out at once and is drawn. The other three wait for the frame, which
    // posts all of them but adds just one drawing.
    expect([heard(), drawings]).toEqual([[1], 1]);
    frames.shift()?.();
    expect([heard(), drawings]).toEqual([[1, 2, 3, 4], 2]);
    stop();
    choose();
  });

  test('has turned before it asks for the next tab, and before the window hides', () => {
    for (const step of [1, 2]) turn(step);
    // No frame passes in this test, so it is the request for the next tab that brings out turn 2,
    // ahead of itself.
    tell('color-pick/mode-change', null);
    expect(heard()).toEqual([1, 2, 'tab']);
    turn(3);
    testTransport.emit('ColorPickWindowWillHide');
    expect(heard()).toEqual([1, 2, 'tab', 3]);
  });
});

describe('the user', () => {
  const color = createCompleteColorInfo({ type: 'HSL', value: { h: 120, s: 50, l: 50 } });

  // Each row has the key, the fields of the page's message, and the notice expected for the device
  // service; undefined stands for no notice. A tab index of -1, the guide 'wheel' and an unknown
  // colour type are not passed on.
  test.each<[string, object, unknown]>([
    [
      'ModeChange',
      { data: { activeTabIndex: 2 } },
      ['color-pick/mode-change', { activeTabIndex: 2 }],
    ],
    ['ModeChange', { data: { activeTabIndex: -1 } }, undefined],
    ['SettingClick', {}, ['color-pick/setting-click', {}]],
    ['Hide', {}, ['color-pick/hide', {}]],
    ['GuidanceConfirm', { guideType: 'wheel' }, undefined],
    ['GuidanceConfirm', {}, ['color-pick/guidance-confirm', {}]],
    ['ColorSelected', { data: { originalValue: { originalType: 'any' } } }, undefined],
  ])('%s %o is told as %o', (key, fields, notice) => {
    updateShowWheelGuide(false);
    fromPage(key, fields);
    expect(notices()).toEqual(notice ? [notice] : []);
  });

  test('closes a picker that was opened without a device service', () => {
    // This context lasts only until the configuration that precedes the next test brings back the
    // usual device and window.
    const byHand = { deviceId: 'ipc-local-resident', windowId: 8 };
    testTransport.emit('ColorPickConfigChanged', { ...payload(), context: byHand });
    fromPage('Hide', {});
    expect(testTransport.sentOn('ColorPickWindowClose')).toEqual([[true]]);
  });

  test('chooses a colour, which goes out in every space beside the other slots', () => {
    fromPage('ColorSelected', {
      data: {
        originalValue: { originalType: 'HSL', hslValue: color.hslValue },
        mouseOption: 'up',
        isDraggingHue: true,
      },
    });
    const [[type, data]] = notices() as [[string, Record<string, unknown>]];
    expect(type).toBe('color-pick/color-selected');
    expect(data).toMatchObject({ application: 'PS', originalValue: color, isDraggingHue: true });
    expect((data.originalForeBackValue as FullColorInfo).foreColor).toEqual(color);
    expect(data).not.toHaveProperty('mouseOption');
  });

  test('pins the picker and lets it go, also when the main process refuses', async () => {
    colorPickerHomeMockBridge.changeTemporaryPlacement('pinned');
    await settled();
    const place = { residentX: 5, residentY: 6 };
    // The place is sent twice, first together with the pinning and then alone with the option that
    // publishes it.
    expect(testTransport.sentOn('ColorPickWindowUpdateConfig')).toEqual([
      [{ isResident: true, ...place }],
      [place, { publishPinnedLocation: true }],
    ]);
    expect(notices()).toEqual([]);

    // Only the next call is rejected, later ones reach the real function again. The device service
    // is told 'off' all the same.
    vi.spyOn(api.colorPick, 'updateConfig').mockRejectedValueOnce(new Error('closed'));
    colorPickerHomeMockBridge.changeTemporaryPlacement('follow-cursor');
    await settled();
    expect(notices()).toEqual([['color-pick/temp-window-resident', { status: 'off' }]]);
  });

  test('changes their mind before the picker is pinned', async () => {
    colorPickerHomeMockBridge.changeTemporaryPlacement('pinned');
    colorPickerHomeMockBridge.changeTemporaryPlacement('follow-cursor');
    await settled();
    const patches = testTransport.sentOn('ColorPickWindowUpdateConfig');
    // Looks at the last patch because the order matters: no pinning that was already under way may
    // follow the release.
    expect(patches.at(-1)).toEqual([{ isResident: false }]);
  });

  test('is not heard twice when the device service pins the picker', async () => {
    // A placement set this way comes from outside, unlike one set by changeTemporaryPlacement(),
    // and must not be reported back as a wish of the user.
    colorPickerHomeMockBridge.syncWindowPresentation('temporary', 'pinned');
    colorPickerHomeMockBridge.syncWindowPresentation('temporary', 'follow-cursor');
    await settled();
    expect(testTransport.sentOn('ColorPickWindowUpdateConfig')).toEqual([]);
  });
});

describe('colours of the host application', () => {
  // Reports a pure red in all three slots; 16 for example shows as '#100000'. Fields in `more`
  // replace those of the report, `colorInfo` included.
  const report = (r: number, more: object = {}) => {
    const color = { originalType: 'RGB' as const, rgbValue: { r, g: 0, b: 0 } };
    const colorInfo = {
      foreColor: color,
      backColor: color,
      transparentColor: color,
      currentTarget: 'FORE' as const,
    };
    testTransport.emit('ColorPickColorUpdated', { colorInfo, ...more });
  };

  test('show here, and the main process hears of them', () => {
    report(16);
    expect(currentColor.value).toBe('#100000');
    expect(testTransport.sentOn('ColorPickWindowUpdateConfig')).toEqual([[{ color: '#100000' }]]);
    expect(testTransport.sentOn('ColorPickUsageColorChanged')).toMatchObject([
      [{ source: 'host', deviceId: DEVICE, application: 'PS' }],
    ]);
  });

  test('leave a pinned picker where it is', () => {
    configure({ isResident: true, openDirection: 8 });
    report(32);
    expect(testTransport.sentOn('ColorPickWindowUpdateConfig')).toEqual([]);
    expect(testTransport.sentOn('ColorPickWindowSetPositionByMouse')).toEqual([]);
  });

  test.each([
    ['', 'history', 1],
    [', unless the home view holds its wheel there', 'hsl-ring-color-wheel', 0],
  ])('put a centred picker at the cursor%s', (_, component, times) => {
    const centered = payload({ openDirection: 8 });
    const tabConfig = [{ height: -1, components: [component] }];
    testTransport.emit('ColorPickConfigChanged', { ...centered, tabConfig });
    // Gives each row its own red, 34 and 33, so that neither repeats the colour of the other.
    report(33 + times);
    expect(testTransport.sentOn('ColorPickWindowSetPositionByMouse')).toHaveLength(times);
  });

  test('wait while the knob turns, and come last unless a colour was chosen since', () => {
    setColorPickerKnobEchoGuard(true);
    report(64);
    report(65);
    expect(currentColor.value).not.toBe('#410000');
    setColorPickerKnobEchoGuard(false);
    // Of the two reports held back only the last one shows, and at once: 65 is 41 in hexadecimal.
    expect(currentColor.value).toBe('#410000');

    setColorPickerKnobEchoGuard(true);
    report(80);
    // This choice is newer than the report of 80 that still waits, so the report is dropped
    // instead of shown when the knob is let go.
    fromPage('ColorSelected', { data: { originalValue: activeCompleteColorInfo.value } });
    setColorPickerKnobEchoGuard(false);
    expect(currentColor.value).toBe('#410000');
  });

  test('are told from late echoes also after somebody has asked whether they are ahead', () => {
    const chosen = createCompleteColorInfo({ type: 'HSV', value: { h: 200, s: 33.3, v: 44.4 } });
    const { r, g, b } = chosen.rgbValue;
    setColorPickerKnobEchoGuard(true);
    setControlledColorInfo(chosen);
    fromPage('ColorSelected', { data: { originalValue: chosen } });
    report(250);
    expect(isHostAhead()).toBe(true);
    // One step off in blue, as a colour can come back after rounding. Taken for a new colour, it
    // would replace the HSV value, and the decimals of 33.3 and 44.4 would be lost.
    const rounded = { originalType: 'RGB' as const, rgbValue: { r, g, b: b + 1 } };
    const colorInfo = { foreColor: rounded, backColor: rounded, transparentColor: rounded };
    report(0, { colorInfo: { ...colorInfo, currentTarget: 'FORE' } });
    setColorPickerKnobEchoGuard(false);
    // Leaves time for anything delayed to arrive before the colour is compared.
    vi.advanceTimersByTime(500);
    expect(activeCompleteColorInfo.value.hsvValue).toEqual({ h: 200, s: 33.3, v: 44.4 });
  });

  test('keep an exact hand from its next colour only if they cannot come from here', () => {
    const isNextPixelLeftOut = () => isLiftSlip({ x: 5, y: 5 }, { x: 6, y: 5 });
    setColorPickerPointerDrag(true);
    setControlledColorInfo({ originalType: 'RGB', rgbValue: { r: 200, g: 0, b: 0 } });
    // 190 is close enough to the 200 chosen here to be its echo, so the next pixel still counts,
    // also half a second later. The 20 below is too far away for that.
    report(190);
    expect(isNextPixelLeftOut()).toBe(false);
    vi.advanceTimersByTime(500);
    expect(isNextPixelLeftOut()).toBe(false);
    report(20);
    expect(isNextPixelLeftOut()).toBe(true);
    // The drag is ended and its timers run out here, since both would otherwise reach into the
    // next test.
    setColorPickerPointerDrag(false);
    vi.advanceTimersByTime(500);
  });

  test('that are missing in a report leave the one here alone, whatever place it names', () => {
    report(96);
    setControlledColorInfo({ originalType: 'RGB', rgbValue: { r: 0, g: 0, b: 255 } });
    // The undefined removes the colours from the report, so the blue set here has to survive the
    // red that the report before it brought.
    report(0, { colorInfo: undefined, x: 3, y: 4 });
    expect(currentColor.value).toBe('#0000ff');
    // A wheel would take its colour from the place.
    const { colorSnapshotSynced, x, y } = heardOnPage('ColorPick').at(-1)?.payload ?? {};
    expect([colorSnapshotSynced, x, y]).toEqual([true, undefined, undefined]);
  });
});
