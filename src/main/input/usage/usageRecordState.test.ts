import { expect, it } from 'vitest';
import {
  applyColorPickUsageColorChanged,
  applyColorPickUsageMouseUp,
  applyColorPickUsagePanelLeave,
  applyColorPickUsageWindowHidden,
  applyColorPickUsageWindowVisible,
  EMPTY_COLOR_PICK_USAGE_RECORD_STATE,
  type UsageRecordState,
} from './usageRecordState';

const red = { l: 0.628, c: 0.2577, h: 29.23 };
const blue = { l: 0.452, c: 0.3132, h: 264.05 };

type Step = (state: UsageRecordState) => UsageRecordState;

let used: unknown[] = [];

const show: Step = state => applyColorPickUsageWindowVisible(state, 1);
const hide =
  (deferUntilUsage: boolean, now = 0): Step =>
  state =>
    applyColorPickUsageWindowHidden(state, {
      windowId: 1,
      deferUntilUsage,
      now,
      buttonDown: false,
    });
const choose =
  (
    color: typeof red,
    options: { inPanel?: boolean; buttonDown?: boolean; now?: number } = {},
  ): Step =>
  state =>
    applyColorPickUsageColorChanged(state, {
      color,
      deviceId: 'device',
      cursorInPanel: options.inPanel ?? true,
      buttonDown: options.buttonDown ?? false,
      now: options.now ?? 0,
    });
const leave =
  (now = 0, buttonDown = false): Step =>
  state =>
    applyColorPickUsagePanelLeave(state, { now, buttonDown });
const stroke =
  (now: number, hindrance: object = {}): Step =>
  state => {
    const release = { now, exclusionKeyPressed: false, cursorInPanel: false, hostFocused: true };
    const result = applyColorPickUsageMouseUp(state, { ...release, ...hindrance });
    if (result.used) used.push(result.used);
    return result.state;
  };

it.each<[string, Step[], unknown[]]>([
  [
    'a stroke after leaving the picker',
    [show, choose(red), leave(), stroke(500), stroke(600)],
    [red],
  ],
  ['a stroke before the cursor has left', [show, choose(red), stroke(500)], []],
  ['a colour without any visible picker', [choose(red), leave(), stroke(500)], []],
  ['a stroke after ten seconds', [show, choose(red), leave(), stroke(10_000), stroke(10_001)], []],
  [
    'the release that ends the drag in the picker, and the stroke after it',
    [show, choose(red), leave(0, true), stroke(100), choose(red, { inPanel: false }), stroke(200)],
    [red],
  ],
  [
    'releases with a key held, in a picker or in another program do not end the waiting',
    [
      show,
      choose(red, { inPanel: false }),
      stroke(1, { exclusionKeyPressed: true }),
      stroke(2, { cursorInPanel: true }),
      stroke(3, { hostFocused: false }),
      stroke(4),
    ],
    [red],
  ],
  ['a newer colour', [show, choose(red), choose(blue, { inPanel: false }), stroke(1)], [blue]],
  [
    'the same colour chosen again keeps its time',
    [
      show,
      choose(red, { inPanel: false }),
      choose(red, { inPanel: false, now: 9000 }),
      stroke(11_000),
    ],
    [],
  ],
  [
    'a picker that closes for the stroke',
    [show, choose(red), hide(true, 100), stroke(10_050)],
    [red],
  ],
  ['a resident picker that is hidden', [show, choose(red), hide(false), stroke(1)], []],
])('records %s', (_case, steps, expected) => {
  used = [];
  steps.reduce((state, step) => step(state), EMPTY_COLOR_PICK_USAGE_RECORD_STATE);
  expect(used).toEqual(expected);
});
