/*
 * Checks which component gets the turns of the controller and the messages of the bus as hover,
 * focus, mouse press and registration change. Every test gets a new router and an empty `heard`,
 * in which the handlers made by `listen` note their name and the key of the message. The first
 * group asks `route` for its result, the second mostly sends messages through `dispatchMessage`
 * and compares what was heard.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import type { ColorPickerMessage } from '../../state/messages/messageBus';
import {
  type ColorPickerInteractionPort,
  createColorPickerMorvaneTargetRouter,
  type TargetRouteOperation,
} from './createColorPickerMorvaneTargetRouter';
import type { ColorPickerInteractionTarget as Target } from './interactionTarget';

const scope = (instanceId: string) =>
  ({ windowMode: 'temporary', tabId: 'tab-1', instanceId }) as const;
const wheel: Target = { scope: scope('wheel'), kind: 'color-wheel', mode: 'hsv' };
const plane: Target = { scope: scope('plane'), kind: 'hidden-color-panel', mode: 'full-gamut' };
const row: Target = {
  scope: scope('sliders'),
  kind: 'color-value-slider',
  mode: 'hsv',
  channel: 'h',
  adjustable: true,
};
const otherRow: Target = { ...row, channel: 's' };
/**
 * Still the same target as `row` for isSameTarget(), which compares the mode and channel of rows
 * but not `adjustable`.
 */
const fixedRow: Target = { ...row, adjustable: false };

let router: ColorPickerInteractionPort;
let heard: string[];
const listen = (name: string, target: Target) =>
  router.registerTarget(target, ({ payload }) => heard.push(`${name} ${payload.key}`));
const route = (kind: TargetRouteOperation['kind'], layoutMode: 'work' | 'edit' = 'work') =>
  router.route({ kind }, layoutMode);
const operate = (payload: ColorPickerMessage['payload']): ColorPickerMessage => ({
  type: 'operate',
  sender: 'console',
  payload,
});
const post = (...keys: string[]) => {
  for (const key of keys) {
    // The source follows from the key, since the router only treats a message as one of the mouse
    // if its source says so.
    const source = key.startsWith('Mouse') ? 'mouse' : 'morvane';
    router.dispatchMessage(operate({ key, source }), 'work');
  }
};

beforeEach(() => {
  router = createColorPickerMorvaneTargetRouter();
  heard = [];
});

describe('an adjustment', () => {
  test('follows the pointer, and ends where it was last', () => {
    router.setHoveredTarget(wheel);
    expect(route('adjust-start')).toEqual({
      kind: 'adjust-component',
      target: wheel,
      phase: 'start',
    });
    router.setHoveredTarget(plane);
    expect(route('adjust')).toMatchObject({ target: plane, phase: 'update' });
    // Hovering alone does not move the adjustment: no step has come since the pointer returned to
    // the wheel, so the end still goes to the plane.
    router.setHoveredTarget(wheel);
    expect(route('adjust-end')).toMatchObject({ target: plane, phase: 'end' });
    expect(route('adjust-end')).toBeNull();
  });

  test('prefers the row whose number is typed, until it is done', () => {
    router.setHoveredTarget(wheel);
    router.acquireFocusedTarget(row);
    expect(route('adjust-start')).toMatchObject({ target: row });
    expect(route('switch-mode')).toBeNull();
    // Another channel is another row, so this release is ignored and the typed row keeps the
    // turns.
    router.releaseFocusedTarget(otherRow);
    expect(route('adjust')).toMatchObject({ target: row });
    router.releaseFocusedTarget(row);
    expect(route('adjust')).toMatchObject({ target: wheel });
  });

  test('of a row that the knob does not step goes nowhere', () => {
    router.setHoveredTarget(fixedRow);
    expect(route('adjust-start')).toEqual({ kind: 'slider-session', phase: 'start' });
    expect(route('adjust')).toEqual({ kind: 'slider-session', phase: 'update' });
    // The start on such a row has cleared what was being adjusted, so there is nothing left to
    // end.
    expect(route('adjust-end')).toBeNull();
  });

  test('does not happen while the layout is edited, but the mode can be asked for', () => {
    router.setHoveredTarget(wheel);
    expect(route('adjust-start', 'edit')).toBeNull();
    expect(route('switch-mode', 'edit')).toEqual({ kind: 'switch-mode', target: wheel });
  });

  test.each([
    ['hovered', () => router.setHoveredTarget(row)],
    ['focused', () => router.acquireFocusedTarget(row)],
  ])('never reaches a %s row that has left the page', (_, use) => {
    use();
    route('adjust-start');
    router.forgetTarget(row);
    expect(route('adjust')).toBeNull();
    expect(route('adjust-end')).toBeNull();
  });
});

describe('messages', () => {
  test('of the mouse stay with the component under the press', () => {
    listen('wheel', wheel);
    listen('plane', plane);
    // The button goes down over nothing, and that is kept until its release: the wheel, hovered
    // only afterwards, hears neither the move nor the release.
    post('MouseMove', 'MouseDown');
    router.setHoveredTarget(wheel);
    post('MouseMove', 'MouseUp');
    expect(heard).toEqual([]);

    post('MouseDown');
    router.setHoveredTarget(plane);
    post('MouseMove', 'MouseUp', 'MouseMove');
    expect(heard).toEqual(['wheel MouseDown', 'wheel MouseMove', 'wheel MouseUp']);
  });

  test('go to the component that they name, else to the one in use', () => {
    listen('wheel', wheel);
    listen('plane', plane);
    router.setHoveredTarget(plane);
    const send = (payload: ColorPickerMessage['payload'], mode: 'work' | 'edit' = 'work') =>
      router.dispatchMessage(operate(payload), mode);
    send({ key: 'Ball', source: 'morvane', target: wheel });
    send({ key: 'ColorPick' });
    // A window mode of 'any' makes the address invalid, so the message counts as one without an
    // address and goes to the hovered plane.
    send({ key: 'ColorPick', target: { ...wheel, scope: { ...wheel.scope, windowMode: 'any' } } });
    // Without the controller as its source, a ball message that names no component is dropped.
    send({ key: 'Ball' });
    send({ key: 'ColorPickConfig' });
    send({ key: 'ColorPick' }, 'edit');
    expect(heard).toEqual(['wheel Ball', 'plane ColorPick', 'plane ColorPick']);

    // From here on the plane is being adjusted, which comes before the wheel that is hovered next.
    route('adjust-start');
    router.setHoveredTarget(wheel);
    send({ key: 'ColorPick' });
    expect(heard.at(-1)).toBe('plane ColorPick');
  });

  test('still find a component that registers anew, and no longer one that is gone', async () => {
    const leave = listen('old', wheel);
    router.setHoveredTarget(wheel);
    // Leaving only queues the check for a component that is gone. The new registration has the
    // same key, as the mode is no part of it, and is there before the check runs; it also replaces
    // the hovered target by the one with mode 'hsl'.
    leave();
    const leaveForGood = listen('new', { ...wheel, mode: 'hsl' });
    await Promise.resolve();
    expect(route('switch-mode')).toMatchObject({ target: { mode: 'hsl' } });
    post('MouseDown');
    expect(heard).toEqual(['new MouseDown']);

    leaveForGood();
    await Promise.resolve();
    expect(route('switch-mode')).toBeNull();
  });
});
