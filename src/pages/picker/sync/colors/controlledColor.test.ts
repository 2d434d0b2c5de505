/*
 * Checks how the controlled colour reacts to configurations, to edits of a transparent target and
 * to the previews of a drag. The colour state and the preview bookkeeping live in modules, so they
 * carry over from one test to the next. The drag tests put a queue in place of
 * requestAnimationFrame, and a frame happens only when they call drawFrame.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { ProtocolColorInfo } from '../../../../common/color/colorInfo';
import { createCompleteColorInfo } from '../../color/createCompleteColorInfo';
import { setColorStateTarget } from '../../state/colors/colorState';
import { setColorPickerKnobEchoGuard } from '../../state/colors/echoGuard';
import type { ColorPickerMessage } from '../../state/messages/messageBus';
import {
  getControlledColorInfo,
  getControlledFullColorInfo,
  setControlledColorInfo,
  setControlledColorInfoPreview,
} from './controlledColor';
import { notifyRestoredEditableTarget } from './editableTarget';
import { syncLegacyColorSnapshot } from './syncLegacyColorSnapshot';

const blue = (b: number): ProtocolColorInfo => ({
  originalType: 'RGB',
  rgbValue: { r: 0, g: 0, b },
});
const shown = () => getControlledColorInfo().rgbValue.b;

const configure = (fields: object) =>
  syncLegacyColorSnapshot({
    type: 'operate',
    sender: 'console',
    payload: { key: 'ColorPickConfig', ...fields },
  });

test('a colour that looks the same keeps the numbers in which it was chosen', () => {
  const chosen = createCompleteColorInfo({ type: 'HSL', value: { h: 210, s: 50, l: 50 } });
  setControlledColorInfo(chosen);
  // The same colour comes back as RGB. Its hex equals that of the current one, so the slot under
  // edit keeps its HSL numbers, while backColor is taken as sent.
  const foreColor = { originalType: 'RGB', rgbValue: chosen.rgbValue };
  const full = { foreColor, backColor: blue(9), transparentColor: blue(0), currentTarget: 'FORE' };
  configure({ fullColorInfo: full });
  expect(getControlledFullColorInfo()).toMatchObject({ foreColor: chosen, backColor: blue(9) });
});

test('an edit of the transparent colour tells which colour it changes instead', () => {
  const posted: ColorPickerMessage[] = [];
  notifyRestoredEditableTarget(message => posted.push(message));
  expect(posted).toEqual([]);
  setColorStateTarget('TRANSPARENT');
  // The first call takes the target back to FORE, so the second finds nothing to restore and one
  // message is posted.
  notifyRestoredEditableTarget(message => posted.push(message));
  notifyRestoredEditableTarget(message => posted.push(message));
  const data = { originalForeBackValue: { currentTarget: 'FORE' } };
  expect(posted).toMatchObject([{ payload: { key: 'TargetChange', data } }]);
});

describe('the moves of a drag', () => {
  let frames: (() => void)[] = [];
  const drawFrame = () => {
    // The queue is emptied before drawing, so a frame booked meanwhile waits for the next call.
    for (const draw of frames.splice(0)) draw();
  };
  beforeEach(() => {
    vi.stubGlobal('requestAnimationFrame', (draw: () => void) => frames.push(draw));
    setControlledColorInfo(blue(0));
  });
  afterEach(() => {
    // Each test must draw the frames it books: dropping one here leaves the module's booked flag
    // set, and later previews would book none.
    frames = [];
    setColorPickerKnobEchoGuard(false);
    vi.unstubAllGlobals();
  });

  test('show the newest colour once a frame', () => {
    for (const b of [1, 2, 3]) setControlledColorInfoPreview(blue(b));
    expect(shown()).toBe(0);
    drawFrame();
    expect(shown()).toBe(3);
    expect(frames).toEqual([]);
  });

  test('are written in every second frame while the user edits', () => {
    setColorPickerKnobEchoGuard(true);
    // The counter goes up only during a drag and starts even here: frames 1 and 3 just book
    // another, frames 2 and 4 write the newest colour.
    const seen = [1, 2, 3, 4].map(b => {
      setControlledColorInfoPreview(blue(b));
      drawFrame();
      return shown();
    });
    expect(seen).toEqual([0, 2, 2, 4]);
  });

  test('never come after a colour that was set since', () => {
    setControlledColorInfoPreview(blue(1));
    // Setting a colour clears the waiting preview, so the frame already booked finds nothing to
    // write; otherwise 1 would replace 9.
    setControlledColorInfo(blue(9));
    drawFrame();
    expect(shown()).toBe(9);
  });
});
