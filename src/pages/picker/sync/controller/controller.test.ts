/*
 * Checks the controller from an operation down to the hue, the lightness, the echo guard and the
 * messages sent. The router and the colour state are the real ones; only time is faked, because
 * the guard falls after an idle period. Each test puts a target under the pointer, operates the
 * controller and reads the state or the log. Router, session and log are new for each test, while
 * the colour state and guard are shared by the module and have to be put back.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { hue, labLValue, updateColorWheelFromHsv } from '../../state/colors/activeColor';
import { activeColorWheelMode } from '../../state/colors/colorModes';
import { colorPickerLocalDrag, setHostLeadReader } from '../../state/colors/echoGuard';
import type { ColorPickerMessage } from '../../state/messages/messageBus';
import type { MorvaneOperation } from '../../state/messages/morvaneOperation';
import { updateShowWheelGuide } from '../../state/window/pickerSettings';
import { createColorPickerMorvaneTargetRouter } from '../routing/createColorPickerMorvaneTargetRouter';
import type { ColorPickerInteractionTarget as Target } from '../routing/interactionTarget';
import { applyComponentMorvaneOperation } from './applyComponentMorvaneOperation';
import { getNextKnobHue } from './getNextKnobHue';
import { MORVANE_KNOB_ECHO_GUARD_IDLE_MS } from './knobEchoGuard';

// In the last row 10 - 800 is -790, whose remainder by 360 is -70, and adding 360 gives 290. The
// row before it shows that a bar is not reversed in "PS": 359 + 2 wraps to 1.
test.each([
  [10, 1, false, 'CSP', 'ring', 11],
  [0, 1, true, 'CSP', 'ring', 359],
  [0, 1, false, 'PS', 'ring', 359],
  [0, 1, true, 'PS', 'ring', 1],
  [359, 2, false, 'PS', 'bar', 1],
  [10, 800, true, 'CSP', 'ring', 290],
] as const)(
  'hue %i, %i steps, reverse %s in %s on a %s',
  (h, step, reverse, application, layoutStyle, next) => {
    expect(getNextKnobHue(h, step, reverse, { application, layoutStyle })).toBe(next);
  },
);

describe('the controller', () => {
  const scope = { windowMode: 'temporary', tabId: 'tab-1', instanceId: 'one' } as const;
  const wheel: Target = { scope, kind: 'color-wheel', mode: 'hsv' };
  const plane: Target = { scope, kind: 'hidden-color-panel', mode: 'full-gamut' };
  const slot: Target = { scope, kind: 'color-slot' };
  const row = (channel: string): Target => ({
    scope,
    kind: 'color-value-slider',
    mode: 'hsv',
    channel,
    adjustable: true,
  });

  let interactionPort: ReturnType<typeof createColorPickerMorvaneTargetRouter>;
  let adjustmentSession: { active: boolean };
  let log: string[];
  // An entry is the key, followed by the mouse option if there is one, as in `ColorSelected knob`.
  const post = ({ payload }: ColorPickerMessage) => {
    const { mouseOption } = (payload.data ?? {}) as { mouseOption?: string };
    log.push([payload.key, mouseOption].filter(Boolean).join(' '));
  };
  // The same session object goes into each call, since an adjustment spans several operations.
  const operate = (operation: MorvaneOperation) =>
    applyComponentMorvaneOperation(operation, {
      interactionPort,
      layoutMode: 'work',
      adjustmentSession,
      postMessage: post,
    });
  // The target gets `post` as its listener, so dispatched messages and those posted directly end
  // up in one log, in the order sent.
  const hold = (target: Target) => {
    interactionPort.registerTarget(target, post);
    interactionPort.setHoveredTarget(target);
  };

  beforeEach(() => {
    vi.useFakeTimers();
    interactionPort = createColorPickerMorvaneTargetRouter();
    adjustmentSession = { active: false };
    log = [];
    activeColorWheelMode.value = 'hsv';
    // The starting hue of 100 is what the results below are counted from.
    updateColorWheelFromHsv(100, 60, 60);
  });
  afterEach(() => {
    // Has to run while the timers are still fake: it takes down the guard and cancels its
    // deadline, which would otherwise carry over into the next test.
    operate({ up: true });
    vi.useRealTimers();
  });

  test('turns the wheel under the pointer, which tells the colour', () => {
    updateShowWheelGuide(true);
    hold(wheel);
    operate({ rotate: true, step: 3 });
    operate({ rotate: true, reverse: true });
    // 100 + 3 - 1, as a missing step counts as one.
    expect(hue.value).toBe(102);
    updateShowWheelGuide(false);
    operate({ ballX: 2 });
    operate({ up: true });
    // The confirmation is only logged here and nobody switches the guide off, so the second turn
    // confirms it again.
    const turn = ['GuidanceConfirm', 'ReportColorSelected'];
    expect(log).toEqual([...turn, ...turn, 'Ball', 'AdjustmentEnd']);
  });

  test('changes the lightness of the plane, up to white', () => {
    hold(plane);
    // Far more steps than there is room for, to reach the clamp at 100.
    operate({ rotate: true, step: 500 });
    expect(labLValue.value).toBe(100);
  });

  test('steps a slider row, and tells its last colour on release unless the host has another', () => {
    hold(row('h'));
    operate({ rotate: true });
    expect(hue.value).toBe(101);
    operate({ up: true });
    expect(log).toEqual(['ColorSelected knob', 'ColorSelected up']);

    operate({ rotate: true });
    log = [];
    // With the host ahead, the release must not tell the picker's colour over it. The reader is
    // set back afterwards because it outlives this test.
    setHostLeadReader(() => true);
    operate({ up: true });
    setHostLeadReader(() => false);
    expect(log).toEqual([]);
  });

  test.each([plane, row('l')])('tells nothing of a step that cannot move', target => {
    // White has lightness 100 already, so the plane has no room upwards. Hue 28 must survive
    // although white does not show it.
    updateColorWheelFromHsv(28, 0, 100);
    hold(target);
    operate({ rotate: true });
    expect(log).toEqual([]);
    expect(hue.value).toBe(28);
  });

  test.each<[string, Target | null]>([
    ['nothing', null],
    ['a slot', slot],
    ['a row without such a channel', row('x')],
  ])('changes no colour over %s', (_, target) => {
    // Hovered without being registered, unlike in `hold`; null leaves nothing under the pointer.
    interactionPort.setHoveredTarget(target);
    operate({ rotate: true });
    operate({ up: true });
    expect(hue.value).toBe(100);
    expect(colorPickerLocalDrag.value).toBe(false);
  });

  test('keeps echoes out until a while after its last step, or until its release', () => {
    hold(wheel);
    operate({ rotate: true });
    // With an idle time of 500 ms, the second step comes at 499 and starts the wait anew. At 998
    // the guard is still up, and one millisecond later it falls.
    vi.advanceTimersByTime(MORVANE_KNOB_ECHO_GUARD_IDLE_MS - 1);
    operate({ rotate: true });
    vi.advanceTimersByTime(MORVANE_KNOB_ECHO_GUARD_IDLE_MS - 1);
    expect(colorPickerLocalDrag.value).toBe(true);
    vi.advanceTimersByTime(1);
    expect(colorPickerLocalDrag.value).toBe(false);
    operate({ rotate: true });
    // No time passes here, so it is the release itself that takes the guard down.
    operate({ up: true });
    expect(colorPickerLocalDrag.value).toBe(false);
  });
});
