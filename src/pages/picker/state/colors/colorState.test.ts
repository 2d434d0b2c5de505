/*
 * Tests the colour state together with the updates and computed values built on it. The state
 * holds a foreground, a background and a transparent colour, along with the selected target and
 * the last editable one. Edits land on the last editable target and, if the transparent colour was
 * selected, select that target again and leave a note that can be consumed once. Other tests cover
 * colours from the device service and the host, and edits of single coordinates. The signals
 * belong to the module, so they are reset before each test.
 */
import { effect } from '@preact/signals-react';
import { beforeEach, describe, expect, test } from 'vitest';
import { createInitialColorState } from '../../color/colorState';
import { createCompleteColorInfo } from '../../color/createCompleteColorInfo';
import type { ColorPickCurrentTarget, FullColorInfo } from '../../color/fullColorInfo';
import {
  activeCompleteColorInfo,
  completeFullColorInfo,
  currentColor,
  hue,
  updateColorWheelFromHsv,
  updateHsvSaturationValue,
  updateHue,
  updateLabLValue,
  updateLabSelectedColor,
  updateSaturationLightness,
} from './activeColor';
import { activeColorWheelMode } from './colorModes';
import {
  colorStateSignal,
  consumePendingEditableTargetRestore,
  getColorStateSnapshot,
  replaceColorStateFromHostUpdate,
  replaceColorStateFromProtocol,
  setActiveColorFromHostUpdate,
  setActiveColorFromProtocol,
  setActiveColorSource,
  setColorStateTarget,
} from './colorState';

beforeEach(() => {
  colorStateSignal.value = createInitialColorState();
  activeColorWheelMode.value = 'vhsv';
  // Reading the note clears it, so one left by the test before can't leak into the next.
  consumePendingEditableTargetRestore();
});

/**
 * The selected target, then the one that edits go to; they differ only while the transparent
 * colour is selected.
 */
function targets(): [ColorPickCurrentTarget, ColorPickCurrentTarget] {
  const { currentTarget, lastEditableTarget } = getColorStateSnapshot();
  return [currentTarget, lastEditableTarget];
}

const green = createCompleteColorInfo({ type: 'RGB', value: { r: 0, g: 255, b: 0 } });

/**
 * Mixes a good foreground, a background without a value and a transparent colour in its raw form,
 * so one replacement shows how each kind is treated.
 */
function fullColor(currentTarget: ColorPickCurrentTarget): FullColorInfo {
  return {
    foreColor: green,
    backColor: { originalType: 'HSV', hsvValue: null },
    transparentColor: { originalType: 'RGB', rgbValue: { r: 1, g: 2, b: 3 } },
    currentTarget,
  };
}

test('a picker starts on red over black', () => {
  expect(getColorStateSnapshot().FORE.rgbValue).toEqual({ r: 255, g: 0, b: 0 });
  expect(getColorStateSnapshot().BACK.rgbValue).toEqual({ r: 0, g: 0, b: 0 });
  expect(targets()).toEqual(['FORE', 'FORE']);
});

describe('while the transparent colour is selected', () => {
  beforeEach(() => {
    // The order matters: passing through BACK makes it the last editable target, where a new state
    // would have FORE.
    setColorStateTarget('BACK');
    setColorStateTarget('TRANSPARENT');
  });

  test('the background stays the colour under edit', () => {
    expect(targets()).toEqual(['TRANSPARENT', 'BACK']);
    // Compared by identity: the colour under edit is the stored object itself and no copy.
    expect(activeCompleteColorInfo.value).toBe(getColorStateSnapshot().BACK);
    expect(consumePendingEditableTargetRestore()).toBe(false);
  });

  // All three ways lead to the same green, HSV 120, 100, 100 being #00ff00, so one set of checks
  // serves them.
  test.each([
    ['an edit', () => updateColorWheelFromHsv(120, 100, 100)],
    ['a colour of the device service', () => setActiveColorFromProtocol(green)],
    ['a colour of the host application', () => setActiveColorFromHostUpdate(green)],
  ])('%s lands on the background, selects it and is told once', (_, edit) => {
    const { FORE } = getColorStateSnapshot();
    edit();
    expect(currentColor.value).toBe('#00ff00');
    expect(targets()).toEqual(['BACK', 'BACK']);
    expect(getColorStateSnapshot().FORE).toBe(FORE);
    expect(consumePendingEditableTargetRestore()).toBe(true);
    // The second call gives false, because the first one consumed the note.
    expect(consumePendingEditableTargetRestore()).toBe(false);
  });

  test('selecting a target by hand leaves nothing to tell', () => {
    updateHue(120);
    // BACK is already selected by the edit, so selecting it changes nothing and the note survives.
    // Further down FORE is a real change, and that drops the note.
    setColorStateTarget('BACK');
    expect(consumePendingEditableTargetRestore()).toBe(true);

    setColorStateTarget('TRANSPARENT');
    updateHue(240);
    setColorStateTarget('FORE');
    expect(consumePendingEditableTargetRestore()).toBe(false);
  });

  test('a full replacement remembers the background', () => {
    // The payload names no last editable target, so BACK is kept from before. A payload that
    // selects FORE replaces both.
    replaceColorStateFromProtocol(fullColor('TRANSPARENT'));
    expect(targets()).toEqual(['TRANSPARENT', 'BACK']);
    replaceColorStateFromProtocol(fullColor('FORE'));
    expect(targets()).toEqual(['FORE', 'FORE']);
  });
});

test('selecting the selected target notifies nobody', () => {
  let runs = 0;
  const dispose = effect(() => {
    colorStateSignal.value;
    runs += 1;
  });
  setColorStateTarget('FORE');
  // The one run is the effect's first; a new but equal state object would have caused a second.
  expect(runs).toBe(1);
  dispose();
});

// If one of these functions subscribed the effect to the state it writes, the effect would run
// again because of its own edits. The edit after it shows that no dependency was left behind.
test('an effect that edits the colour does not follow its own edits', () => {
  let runs = 0;
  const dispose = effect(() => {
    runs += 1;
    // Uses the run count as the hue, so that a repeated run would bring a new colour and not an
    // equal one.
    updateHue(runs);
    updateHsvSaturationValue(50, 50);
    updateSaturationLightness(50, 50);
    updateLabLValue(50);
    setColorStateTarget('BACK');
    setActiveColorFromProtocol(green);
    replaceColorStateFromHostUpdate(fullColor('FORE'));
  });
  updateHue(200);
  expect(runs).toBe(1);
  dispose();
});

describe('colours from outside', () => {
  test('an unusable colour keeps the old one; the transparent one comes back as it came', () => {
    const { BACK } = getColorStateSnapshot();
    const full = fullColor('BACK');
    replaceColorStateFromProtocol(full);
    // The background came without a value, so the very object from before stays in place.
    expect(getColorStateSnapshot().BACK).toBe(BACK);
    expect(completeFullColorInfo.value).toEqual({ ...full, foreColor: green, backColor: BACK });
    expect(completeFullColorInfo.value.transparentColor).toBe(full.transparentColor);
  });

  test('a grey of the device service takes the hue it replaces, one of the host its own', () => {
    // Equal channels carry no hue, so the hue afterwards shows which rule was used: 200 is kept
    // from the colour before, 0 is the grey's own.
    const grey = { originalType: 'RGB', rgbValue: { r: 128, g: 128, b: 128 } } as const;
    updateColorWheelFromHsv(200, 80, 90);
    setActiveColorFromProtocol(grey);
    expect(hue.value).toBe(200);
    setActiveColorFromHostUpdate(grey);
    expect(hue.value).toBe(0);
  });
});

describe('editing one coordinate', () => {
  test.each(['hsv', 'hsl', 'vhsv'] as const)('the hue turns in the %s wheel alone', mode => {
    // None of the coordinates is 0 or at a limit, so a change to saturation or lightness would
    // show.
    setActiveColorSource({ type: 'HSL', value: { h: 30, s: 50, l: 40 } });
    const before = activeCompleteColorInfo.value;
    activeColorWheelMode.value = mode;
    updateHue(120);
    const after = activeCompleteColorInfo.value;
    const space = `${mode}Value` as const;
    // In HSL, for example, 30, 50, 40 must become exactly 120, 50, 40.
    expect(after[space]).toEqual({ ...before[space], h: 120 });
    expect(after.originalType).toBe(mode.toUpperCase());
    expect(hue.value).toBe(120);
  });

  test('the hue survives a grey', () => {
    updateColorWheelFromHsv(200, 80, 90);
    updateHsvSaturationValue(0, 90);
    updateHsvSaturationValue(60, 90);
    expect(activeCompleteColorInfo.value.hsvValue).toEqual({ h: 200, s: 60, v: 90 });
    // A Lab colour with a and b at 0 is a grey as well, so the hue has to last through a change of
    // space too.
    updateLabSelectedColor({ L: 50, a: 0, b: 0 });
    expect(activeCompleteColorInfo.value.hsvValue.h).toBe(200);
  });

  test('Lab lightness stays between black and white', () => {
    const { a, b } = activeCompleteColorInfo.value.labValue;
    updateLabLValue(120);
    // Only the lightness is cut, from 120 to 100; a and b stay exactly as they were.
    expect(activeCompleteColorInfo.value.labValue).toEqual({ l: 100, a, b });
    updateLabLValue(-5);
    expect(activeCompleteColorInfo.value.labValue.l).toBe(0);
  });
});
