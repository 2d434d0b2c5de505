/*
 * Mounts the panel in a page, drives it with mouse events and controller messages, and checks the
 * colour signals, the outgoing reports and the painted pixels. Each test gets its panel from
 * showPanel, after the hook has put shared signals back to a known state. Signals change along
 * with the event, but painting comes later, so a test polls before it relies on pixels.
 */
import '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import type { HiddenColorPanelMode } from '../../../../common/picker/colorModes';
import {
  currentColor,
  derivedOklab,
  labSelectedColor,
  updateLabSelectedColor,
} from '../../state/colors/activeColor';
import { colorMode, okModeEnabled } from '../../state/colors/colorModes';
import { colorPickerLocalDrag, pointerDragActiveSignal } from '../../state/colors/echoGuard';
import { isPainted, pixelAt, previewRing, showPlane } from '../testPlane';
import { LAB } from './LAB';
import { labVolumeData } from './labVolumeData';

/**
 * The mask is loaded even when isLoaded is false. The flag decides only what the panel is given,
 * and null plays the mask that is still on its way.
 */
async function showPanel(mode: HiddenColorPanelMode = 'full-gamut', isLoaded = true) {
  await labVolumeData.ensure();
  const onModeChange = vi.fn();
  const { canvas: plane, ...shown } = showPlane(port => (
    <LAB
      gamutMask={isLoaded ? labVolumeData.data.value : null}
      scope={{ windowMode: 'temporary', tabId: 'tab', instanceId: 'panel' }}
      mode={mode}
      size="small"
      layoutMode="work"
      interactionPort={port}
      onModeChange={onModeChange}
    />
  ));
  // Relies on the order in which LAB renders its canvases: the plane first, the axis second.
  const axis = shown.section.querySelectorAll('canvas')[1] as HTMLCanvasElement;
  return { ...shown, plane, axis, onModeChange };
}

const cursor = (section: HTMLElement) =>
  section.querySelector('[data-color-picker-lab-cursor]') as HTMLElement;

// These signals belong to modules and outlive a test, so a colour or an OK mode left over from one
// would otherwise change the next.
beforeEach(() => {
  pointerDragActiveSignal.value = false;
  okModeEnabled.value = false;
  updateLabSelectedColor({ L: 60, a: 10, b: 10 });
});

describe('the colour under a press is the colour that it picks', () => {
  it.each([
    [false, 'mainCanvas', 140, 80],
    [true, 'mainCanvas', 90, 130],
    [false, 'lAxis', 120, 235],
    [true, 'lAxis', 60, 235],
  ] as const)('OK space %s, %s', async (isOk, area, x, y) => {
    okModeEnabled.value = isOk;
    const { plane, axis, mouse } = await showPanel();
    mouse('MouseDown', x, y);
    mouse('MouseUp', x, y);
    // Mouse points count from the plane's top left corner, but pixels of the axis count from its
    // own top, which lies 226 lower. A press at y 235 is therefore compared at row 9.
    const [canvas, canvasY] = area === 'mainCanvas' ? [plane, y] : [axis, y - 226];
    await expect.poll(() => isPainted(canvas, [x, canvasY], currentColor.value, 4)).toBe(true);
  });
});

it('drags over the plane with the preview ring in place of the cursor', async () => {
  const { section, reports, mouse } = await showPanel();
  const before = currentColor.value;
  mouse('MouseDown', 100, 100);
  expect(colorPickerLocalDrag.value).toBe(true);
  mouse('MouseMove', 400, -30);
  // The point 400, -30 is drawn back to the plane's top right corner, where a and b both have
  // their highest value. The lightness is not touched.
  expect(labSelectedColor.value).toEqual({ L: 60, a: 127, b: 127 });
  expect([previewRing().style.display, cursor(section).style.display]).toEqual(['block', 'none']);
  expect(previewRing().style.getPropertyValue('--preview-before')).toBe(before);
  mouse('MouseUp', 400, -30);
  expect([previewRing().style.display, cursor(section).style.display]).toEqual(['none', 'block']);
  // The flag falls some time after the release, unlike the preview ring, which is gone at once.
  await expect.poll(() => colorPickerLocalDrag.value).toBe(false);
  expect(reports.map(report => report.mouseOption)).toEqual(['move', 'move', 'up']);
  expect(reports.every(report => report.isDraggingCenter && !report.isDraggingHue)).toBe(true);
});

it('drags the lightness beyond the ends of its axis, and takes no press beside it', async () => {
  const { reports, mouse } = await showPanel();
  // The y of 221 lies in the gap between the plane, which ends at 216, and the axis, which starts
  // at 226. A press that hits no part starts no drag, so the move over the plane that follows does
  // nothing either.
  mouse('MouseDown', 100, 221);
  mouse('MouseMove', 100, 100);
  mouse('MouseUp', 100, 100);
  expect(reports).toEqual([]);
  mouse('MouseDown', 100, 235);
  // Only x matters once the axis is held: 300 lies beyond its width of 182 and gives the full
  // lightness, whatever the y.
  mouse('MouseMove', 300, 0);
  expect(labSelectedColor.value).toEqual({ L: 100, a: 10, b: 10 });
  mouse('MouseUp', 300, 0);
  expect(reports.map(report => report.mouseOption)).toEqual(['down', 'move', 'up']);
  expect(reports.every(report => report.isDraggingHue && !report.isDraggingCenter)).toBe(true);
});

it('leaves blank what print cannot show, on the plane and on the axis', async () => {
  updateLabSelectedColor({ L: 60, a: 10, b: 70 });
  const { section, plane, axis, onModeChange } = await showPanel('hidden-gamut');
  // Yellow comes in light colours only, and the corners of the plane not at all.
  await expect.poll(() => pixelAt(plane, 108, 108)[3]).toBe(255);
  expect(pixelAt(plane, 5, 5)[3]).toBe(0);
  await expect.poll(() => pixelAt(axis, 20, 5)[3]).toBe(0);
  // Along the axis x stands for lightness: 130 of 182 is about 71, which print can show in this
  // yellow, while 180 is about 99 and is left blank.
  expect([pixelAt(axis, 130, 5)[3], pixelAt(axis, 180, 5)[3]]).toEqual([255, 0]);

  section.querySelector('button')?.click();
  expect(onModeChange).toHaveBeenCalledWith('full-gamut');
  // The owner's callback is a mock here, so the mode prop stays as it was and the shared colour
  // mode must have been set by LAB itself.
  expect(colorMode.value).toBe('full');
});

it('takes turns of the knob before it can be painted', async () => {
  const { section, reports, send } = await showPanel('hidden-gamut', false);
  expect(section.textContent).toContain('Loading');
  send({ source: 'morvane', key: 'ReportColorSelected' });
  expect(reports).toHaveLength(1);
});

it('follows the ball to the edge of the plane, and reports turns of the knob', async () => {
  const { reports, send } = await showPanel();
  // A unit of the ball is worth 0.125, so 8 across adds 1 to a. A positive ballY lowers b, here by
  // 2.
  send({ source: 'morvane', key: 'Ball', ballX: 8, ballY: 16 });
  expect(labSelectedColor.value).toEqual({ L: 60, a: 11, b: 8 });
  send({ source: 'morvane', key: 'Ball', ballX: -5000, ballY: 0 });
  expect(labSelectedColor.value).toEqual({ L: 60, a: -128, b: 8 });
  send({ source: 'morvane', key: 'ReportColorSelected' });
  send({ source: 'morvane', key: 'AdjustmentEnd' });
  const flags = reports.map(r => [r.mouseOption, r.isDraggingHue, r.isDraggingCenter]);
  // Both turns of the ball report the centre, the knob's selection reports the hue part, and the
  // end of the adjustment reports neither.
  expect(flags).toEqual([
    ['knob', false, true],
    ['knob', false, true],
    ['knob', true, false],
    ['up', false, false],
  ]);
  okModeEnabled.value = true;
  send({ source: 'morvane', key: 'Ball', ballX: 0, ballY: 5000 });
  expect(derivedOklab.value.b).toBe(-0.4);
});

it('takes colours of the host application, except during a drag', async () => {
  const { send, mouse } = await showPanel();
  // Zero for both coordinates means that no place was sent. Taken as a point, it would move the
  // colour to the plane's top left corner.
  send({ key: 'ColorPick', color: '#336699', x: 0, y: 0 });
  expect(currentColor.value).toBe('#336699');
  // A place on the plane counts when the colour says nothing of it.
  send({ key: 'ColorPick', color: '#336699', x: 216, y: 0 });
  expect(labSelectedColor.value).toMatchObject({ a: 127, b: 127 });
  mouse('MouseDown', 108, 108);
  const dragged = currentColor.value;
  send({ key: 'ColorPick', color: '#336699' });
  expect(currentColor.value).toBe(dragged);
  mouse('MouseUp', 108, 108);
});

it('draws nothing while its tab is hidden, and the present lightness as soon as it is shown', async () => {
  const { section, plane } = await showPanel();
  const redAt = () => expect.poll(() => pixelAt(plane, 108, 108)[0]);
  // A precision of -1 accepts a red value less than 5 away from the expected one.
  await redAt().toBeCloseTo(145, -1);
  const isHidden = new Promise(resolve => {
    // Observing starts before the section is hidden, so a first call may find the plane still
    // visible. The early return skips it.
    const observer = new ResizeObserver(() => {
      if (plane.checkVisibility()) return;
      observer.disconnect();
      resolve(true);
    });
    observer.observe(plane);
  });
  section.hidden = true;
  await isHidden;
  // The spy sits on the prototype because the worker is created inside the renderer. It is set
  // after the hiding, so that earlier requests are not counted.
  const sent = vi.spyOn(Worker.prototype, 'postMessage');
  onTestFinished(() => sent.mockRestore());
  updateLabSelectedColor({ L: 20, a: 10, b: 10 });
  expect(sent).not.toHaveBeenCalled();
  section.hidden = false;
  await redAt().toBeCloseTo(48, -1);
});

it('says so when the plane cannot be drawn, and still lets a lightness be chosen', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const RealWorker = Worker;
  // Must be in place before the panel is mounted, since the renderer creates its worker then. The
  // subclass ignores the address it is given and loads a script that throws at once.
  vi.stubGlobal(
    'Worker',
    class extends RealWorker {
      constructor() {
        super('data:text/javascript,throw new Error("broken")');
      }
    },
  );
  onTestFinished(() => void vi.unstubAllGlobals());
  const { section, mouse } = await showPanel('hidden-gamut');
  await expect.element(section).toHaveTextContent('can’t be shown');
  mouse('MouseDown', 91, 235);
  // The axis is 182 wide, so a press at 91 is its middle.
  expect(labSelectedColor.value.L).toBe(50);
  mouse('MouseUp', 91, 235);
});
