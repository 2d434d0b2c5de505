/*
 * Mounts the colour wheel in a page, drives it with mouse events and messages, and checks painted
 * pixels, the reports that it sends and the shared colour state. Each test gets its wheel from
 * showWheel, whose result offers the canvas and the means to press, send and read reports. The
 * colour and drag signals live in modules and outlast a test, so beforeEach puts the starting
 * colour back. Positions are pixels of the small size: on the hsv ring the centre is at 116, 122,
 * and its square spans 61 to 171 across and 67 to 177 down.
 */
import '../../../bridge/testTransport';
import '../../kit/kit.css';
import { signal } from '@preact/signals-react';
import type { ComponentProps } from 'react';
import { beforeEach, describe, expect, it, onTestFinished } from 'vitest';
import type { ColorWheelMode, ColorWheelStyle } from '../../../common/picker/colorModes';
import { currentColor, hue, updateColorWheelFromHsv } from '../state/colors/activeColor';
import {
  colorPickerLocalDrag,
  pointerDragActiveSignal,
  setHostLeadReader,
} from '../state/colors/echoGuard';
import { ColorWheelIndex } from './ColorWheelIndex';
import { isPainted, pixelAt, previewRing, showPlane } from './testPlane';

/**
 * Frame callbacks run in the order of their requests, so work that the wheel requested earlier for
 * the same frame is done when this resolves. Work requested during that frame needs another one,
 * which is why tests wait twice.
 */
const nextFrame = () => new Promise(requestAnimationFrame);

/**
 * Lets a test unmount the wheel in the middle of a drag while the surrounding page stays.
 */
const isOnTab = signal(true);
function Tab(wheel: ComponentProps<typeof ColorWheelIndex>) {
  return isOnTab.value && <ColorWheelIndex {...wheel} />;
}

/**
 * The size is fixed because the coordinates in the tests hold for it alone. The mode stays what
 * the test passes, since onModeChange does nothing.
 */
const showWheel = (mode: ColorWheelMode, wheelStyle: ColorWheelStyle) =>
  showPlane(port => (
    <Tab
      scope={{ windowMode: 'temporary', tabId: 'tab', instanceId: 'wheel' }}
      mode={mode}
      wheelStyle={wheelStyle}
      size="small"
      layoutMode="work"
      interactionPort={port}
      onModeChange={() => {}}
    />
  ));

beforeEach(() => {
  isOnTab.value = true;
  // Some tests press and never release, and their drag must not reach into the next one.
  pointerDragActiveSignal.value = false;
  // Hue 200 at full saturation and value is #00aaff, the colour that many expectations below build
  // on.
  updateColorWheelFromHsv(200, 100, 100);
});

describe('the colour under a press is the colour that it picks', () => {
  // Mode, style, and the x and y that serve both as the place of the press and as the pixel to
  // read.
  const places: [ColorWheelMode, ColorWheelStyle, number, number][] = [
    ['hsv', 'ring', 140, 100],
    ['vhsv', 'ring', 140, 140],
    ['hsl', 'ring', 120, 110],
    ['hsv', 'bar', 60, 60],
    ['vhsv', 'bar', 180, 180],
    ['hsl', 'bar', 80, 70],
  ];
  // No expected colour is written down: painting and picking are held against each other, so a
  // change to only one of the two formulas fails here.
  it.each(places)('%s, %s', async (mode, style, x, y) => {
    const { canvas, mouse } = showWheel(mode, style);
    mouse('MouseDown', x, y);
    // Neighbouring pixels of these small wheels are two or three steps apart.
    await expect.poll(() => isPainted(canvas, [x, y], currentColor.value, 3)).toBe(true);
  });
});

it('is whole in its first frame', () => {
  const { canvas } = showWheel('hsv', 'ring');
  // Read without waiting for a frame. 17 is 116 less the 99 of the ring's radius, so the first
  // pixel lies on its left side; an alpha of 255 means that it is painted.
  const [onRing, inCentre] = [pixelAt(canvas, 17, 116), pixelAt(canvas, 116, 116)];
  expect([onRing[3], inCentre[3]]).toEqual([255, 255]);
});

it('shows a new hue everywhere in the frame in which it comes', async () => {
  const { canvas } = showWheel('hsv', 'bar');
  await nextFrame();
  await nextFrame();
  const [, green, blue] = pixelAt(canvas, 200, 20);
  // At hue 200 green and blue differ, as in #00aaff. At hue 0 they are equal at any saturation and
  // brightness, so the comparison below tells the new hue from the old without exact values.
  expect(green).not.toBe(blue);
  updateColorWheelFromHsv(0, 100, 100);
  // No wait before this reading: the plane has to be repainted by the time the update returns.
  const [, greenOfRed, blueOfRed] = pixelAt(canvas, 200, 20);
  expect(greenOfRed).toBe(blueOfRed);
});

describe('a drag in the centre', () => {
  it('previews the moves, once a frame, beside the colour from before', async () => {
    const { mouse, reports } = showWheel('hsv', 'ring');
    const before = currentColor.value;
    mouse('MouseDown', 100, 100);
    expect(reports).toMatchObject([{ mouseOption: 'down', isDraggingCenter: true }]);
    expect(colorPickerLocalDrag.value).toBe(true);
    // Both moves fall into one frame, so this one is dropped and only the next is reported.
    mouse('MouseMove', 110, 100);
    mouse('MouseMove', 171, 67);
    await nextFrame();
    await nextFrame();
    // 171, 67 is the upper right corner of the square, with full saturation and value, hence
    // #00aaff at hue 200.
    expect(reports.slice(1)).toMatchObject([{ mouseOption: 'move', color: '#00aaff' }]);
    expect(previewRing().style.display).toBe('block');
    expect(previewRing().style.getPropertyValue('--preview-before')).toBe(before);
    expect(previewRing().style.getPropertyValue('--preview-after')).toBe('#00aaff');

    // Black, at the bottom; the release doesn't wait for the frame of this move.
    mouse('MouseMove', 171, 500);
    mouse('MouseUp', 171, 500);
    // The waiting move goes out before the release, so the last colour isn't lost. 500 lies far
    // below the square and is held at its lower edge, where the value is 0.
    expect(reports.slice(2)).toMatchObject([
      { mouseOption: 'move', color: '#000000' },
      { mouseOption: 'up', color: '#000000', isDraggingCenter: true },
    ]);
    expect(previewRing().style.display).toBe('none');

    // Whoever chooses a colour between two drags, the second begins with it.
    updateColorWheelFromHsv(0, 100, 100);
    mouse('MouseDown', 100, 100);
    expect(previewRing().style.getPropertyValue('--preview-before')).toBe('#ff0000');
    mouse('MouseUp', 100, 100);
  });
});

it('chooses no colour by a move that changes none, or by a slip once the application shows another', () => {
  const { mouse, reports } = showWheel('hsv', 'ring');
  // Empties the reports as it returns them, so each expectation sees its own drag alone. The
  // release at 0, 0 shows that its position picks nothing.
  const drag = (...moves: [number, number][]) => {
    mouse('MouseDown', 100, 100);
    for (const move of moves) mouse('MouseMove', ...move);
    mouse('MouseUp', 0, 0);
    return reports.splice(0).map(({ mouseOption }) => mouseOption);
  };
  expect(drag([100, 100])).toEqual(['down', 'up']);
  setHostLeadReader(() => true);
  // The reader is shared by the whole module, so it is put back even when an expectation fails.
  onTestFinished(() => setHostLeadReader(() => false));
  // One pixel each way counts as a slip and yields neither move nor up; the ten pixels below count
  // as a real move.
  expect(drag([101, 101])).toEqual(['down']);
  expect(drag([110, 100])).toEqual(['down', 'move']);
});

describe('a hue drag', () => {
  it('on the ring follows the pointer wherever it goes', () => {
    const { mouse, reports } = showWheel('hsv', 'ring');
    mouse('MouseDown', 116 + 99, 122);
    // Straight right of the centre is hue 150, and straight up is 60, a quarter turn less. The
    // second point lies beyond the ring, so only the angle counts.
    expect(hue.value).toBeCloseTo(150);
    mouse('MouseMove', 116, 0);
    mouse('MouseUp', 116, 0);
    expect(hue.value).toBeCloseTo(60);
    // A hue drag reports its move as another down.
    expect(reports.map(({ mouseOption }) => mouseOption)).toEqual(['down', 'down', 'up']);
  });

  it('on the bar stops at its ends', () => {
    const { mouse, section } = showWheel('vhsv', 'bar');
    const bar = section.querySelector('[role="slider"]') as HTMLElement;
    const { width } = bar.getBoundingClientRect();
    mouse('MouseDown', 8 + width / 2, 216 + 10 + 9);
    // The middle of the bar is half of 360.
    expect(hue.value).toBeCloseTo(180);
    expect(bar.getAttribute('aria-valuenow')).toBe('180');
    mouse('MouseMove', 1000, 0);
    mouse('MouseUp', 1000, 0);
    // The end is 359 because 360 would be the same hue as 0. The pointer has left the bar upwards
    // as well, which doesn't end the drag.
    expect(hue.value).toBe(359);
  });
});

it('starts nothing beside ring and centre', () => {
  const { mouse, reports } = showWheel('hsv', 'ring');
  // What a drag changes is settled by the press. This one is in the corner, outside the ring, so
  // crossing the centre afterwards must not start anything.
  mouse('MouseDown', 2, 2);
  mouse('MouseMove', 116, 122);
  mouse('MouseUp', 116, 122);
  expect(reports).toEqual([]);
  expect(colorPickerLocalDrag.value).toBe(false);
});

describe('the controller', () => {
  it('moves the point in the centre with its ball, downwards for positive', () => {
    const { send, reports } = showWheel('hsv', 'ring');
    // Ten units of the ball are one point: -100 takes saturation from 100 to 90, and 200 takes
    // value from 100 to 80.
    send({ source: 'morvane', key: 'Ball', ballX: -100, ballY: 200 });
    expect(reports).toMatchObject([
      {
        mouseOption: 'knob',
        isKnobAdjust: true,
        isDraggingCenter: true,
        originalValue: { originalType: 'HSV', hsvValue: { h: 200, s: 90, v: 80 } },
      },
    ]);
  });

  it('leaves the colour from before a drag alone', () => {
    const { send, mouse } = showWheel('hsv', 'ring');
    const before = currentColor.value;
    mouse('MouseDown', 100, 100);
    // The press has already changed the current colour, so reading it again on this message would
    // overwrite the colour from before.
    send({ source: 'morvane', key: 'ReportColorSelected' });
    expect(previewRing().style.getPropertyValue('--preview-before')).toBe(before);
    mouse('MouseUp', 100, 100);
  });
});

describe('a colour of the host application', () => {
  it('that comes as text alone takes its place from the point', () => {
    const { send } = showWheel('hsv', 'ring');
    // 61, 67 is the upper left corner, with no saturation and full value. That is white at any
    // hue, so the result shows that the point won over the text.
    send({ key: 'ColorPick', color: '#00aaff', x: 61, y: 67 });
    expect(currentColor.value).toBe('#ffffff');
  });

  it('keeps its own numbers, whatever the point', () => {
    const { send } = showWheel('hsv', 'ring');
    const colorInfo = { originalType: 'HSV', hsvValue: { h: 0, s: 100, v: 100 } };
    // The same point as above would give white; red shows that colorInfo goes first.
    send({ key: 'ColorPick', color: '#ff0000', colorInfo, x: 61, y: 67 });
    expect(currentColor.value).toBe('#ff0000');
  });

  it('does not disturb a drag', () => {
    const { send, mouse } = showWheel('hsv', 'ring');
    mouse('MouseDown', 171, 67);
    send({ key: 'ColorPick', color: '#ff0000' });
    expect(currentColor.value).toBe('#00aaff');
  });

  it('is heard again when the wheel goes during a drag', async () => {
    const { mouse } = showWheel('hsv', 'ring');
    mouse('MouseDown', 171, 67);
    // No release will reach a wheel that is gone, so unmounting has to end the drag. Otherwise the
    // drag flag would stay set.
    isOnTab.value = false;
    await expect.poll(() => colorPickerLocalDrag.value).toBe(false);
  });
});
