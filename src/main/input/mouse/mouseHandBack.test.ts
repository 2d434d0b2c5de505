import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { startPickers, type TestPicker } from '../../picker/testPickers';
import { logger } from '../../shell/logger';

// The module lets the controller's mouse input through the pickers; `lastMs` grows with each.
const controller = { lastMs: 0, forced: false, canEnd: true, settling: false };
const native = {
  startMorvaneMousePass: () => true,
  setMorvaneMousePassDesiredIgnore: vi.fn(),
  isMorvaneMousePassForced: () => controller.forced,
  isMorvaneMousePassSettling: () => controller.settling,
  getMorvaneMousePassLastMs: () => controller.lastMs,
  restoreMorvaneMousePassForced() {
    if (controller.canEnd) controller.forced = false;
  },
  getLastPointerEvent: () => ({ ageMs: 0, isPen: true }),
  ...createSyntheticInput(),
};
function createSyntheticInput() {
  return { releaseMorvaneMousePassLeftUp: vi.fn(), nudgeMorvaneMousePassHover: vi.fn() };
}
const { system, open, end } = startPickers({ os: 'win32', nativeModule: native });
const { clock } = system;
let picker: TestPicker;

/** What the pages hear once the mouse is theirs again. */
const handBacks = () => picker.page.received('ColorPickMorvaneHoverSync').length;

beforeEach(async () => {
  Object.assign(controller, { forced: false, canEnd: true, settling: false });
  Object.assign(native, createSyntheticInput());
  system.input.syntheticInput = true;
  system.displays.setCursor({ x: 600, y: 700 });
  picker = await open('resident');
  await picker.show();
  picker.page.sendOneWay('ColorPickWindowReportSolidClientRects', [
    { x: 10, y: 10, width: 200, height: 292 },
  ]);
  await clock.advance(500);
  vi.clearAllMocks();
});
afterEach(async () => {
  await end();
  vi.restoreAllMocks();
});

function pointAtPanel(): void {
  const { x, y } = picker.window.getBounds();
  system.displays.setCursor({ x: x + 100, y: y + 100 });
}

it('pickers get the mouse back once the controller has been quiet for 90 ms', async () => {
  pointAtPanel();
  controller.forced = true;
  for (let turn = 0; turn < 5; turn++) {
    controller.lastMs += 1;
    await clock.advance(64);
  }
  expect(handBacks()).toBe(0);
  expect(picker.window.state.clickThrough).toBe(true);
  await clock.advance(64);
  expect(handBacks()).toBe(1);
  expect(picker.window.state.clickThrough).toBe(false);
  expect(native.nudgeMorvaneMousePassHover).toHaveBeenCalledOnce();
  await clock.advance(1000);
  expect(handBacks()).toBe(1);
});

it('a picker beside the cursor goes on letting clicks through, in the module as well', async () => {
  controller.forced = true;
  controller.lastMs += 1;
  await clock.advance(120);
  expect(handBacks()).toBe(1);
  expect(picker.window.state.clickThrough).toBe(true);
  expect(native.setMorvaneMousePassDesiredIgnore).toHaveBeenLastCalledWith(
    picker.window.getNativeHandle(),
    true,
  );
});

it('waits while the module settles, or goes on letting input through', async () => {
  controller.settling = true;
  controller.lastMs += 1;
  await clock.advance(300);
  Object.assign(controller, { settling: false, forced: true, canEnd: false });
  await clock.advance(300);
  expect(handBacks()).toBe(0);
  controller.canEnd = true;
  await clock.advance(100);
  expect(handBacks()).toBe(1);
});

it('ends a press that the controller came upon, at once and again after it', async () => {
  pointAtPanel();
  system.input.press();
  for (let turn = 0; turn < 3; turn++) {
    controller.lastMs += 1;
    await clock.advance(32);
  }
  expect(picker.page.received('ColorPickSyntheticPointerUp')).toHaveLength(1);
  expect(native.releaseMorvaneMousePassLeftUp).toHaveBeenCalledOnce();
  await clock.advance(130);
  expect(native.releaseMorvaneMousePassLeftUp).toHaveBeenCalledTimes(2);
  expect(handBacks()).toBe(1);
});

it('goes without synthetic input where there is none, and says so once', async () => {
  const error = vi.spyOn(logger, 'error').mockImplementation(() => {});
  Object.assign(native, {
    releaseMorvaneMousePassLeftUp: undefined,
    nudgeMorvaneMousePassHover: undefined,
  });
  system.input.syntheticInput = false;
  pointAtPanel();
  for (let turn = 1; turn <= 2; turn++) {
    system.input.press();
    controller.lastMs += 1;
    await clock.advance(200);
    expect(handBacks()).toBe(turn);
  }
  expect(error.mock.calls).toEqual([
    [expect.stringMatching(/^\[color-pick-morvane-mouse-activate\] synthetic mouse input/)],
  ]);
});
