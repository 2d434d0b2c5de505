/*
 * Drives the pointer reports with test pointers on a small fixed page and compares the mouse
 * messages that come out. The reports start once for all tests, so beforeEach has to undo what the
 * previous test left: pointer position, hover, suspension and recorded messages. The test
 * transport plays the main process, sending its events and recording what the page sends to it.
 */
import { testTransport } from '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { afterAll, beforeEach, describe, expect, test } from 'vitest';
import { createTestPointer } from '../../../testPointer';
import { setPointerDragActive } from '../../pointer/pointerDragFlag';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { subscribeColorPickerMessages } from '../../state/messages/messageBus';
import { mouseHover } from '../../state/window/windowState';
import { startPointerReports } from './startPointerReports';

// Three squares of 60 pixels. The centre of the control is 20 + 60 / 2 = 50 on both axes, which
// gives the 50,50 in the expected messages.
document.body.innerHTML = `
  <main class="app-drag" style="position: fixed; inset: 0">
    <div id="control" data-control style="position: absolute; left: 20px; top: 20px; width: 60px; height: 60px"></div>
    <div id="native" data-control class="mv-native-pointer app-no-drag"
      style="position: absolute; left: 100px; top: 20px; width: 60px; height: 60px"></div>
    <div id="free" style="position: absolute; left: 20px; top: 120px; width: 60px; height: 60px"></div>
  </main>`;
const element = (id: string) => document.getElementById(id) as HTMLElement;

testTransport.answer('ColorPickWindowGetMouseHover', () => false);
const stop = startPointerReports();
afterAll(stop);

let heard: string[] = [];
// Other messages share this bus, so those without the mouse source are left out.
subscribeColorPickerMessages(({ payload }) => {
  if (payload.source === 'mouse') heard.push(`${payload.key} ${payload.x},${payload.y}`);
});
const keys = () => heard.map(text => text.split(' ')[0]);

beforeEach(async () => {
  // Clear of the squares, which end at 160 across and 180 down. It comes before the clearing
  // below, so whatever this move causes is forgotten too.
  await createTestPointer().moveTo(300, 300);
  mouseHover.value = false;
  // Lifts the suspension that a test with a hiding window leaves behind; without it no hover would
  // be reported any more.
  testTransport.emit('ColorPickWindowDidShow');
  testTransport.forgetSent();
  heard = [];
});

describe('a press', () => {
  test('on a control stays with it wherever the pointer goes', async () => {
    const mouse = createTestPointer();
    await mouse.moveOnto(element('control'));
    await mouse.press();
    await mouse.moveTo(200, 200);
    await mouse.release();
    // Hover is off, so the move onto the control is not heard; the one to 200,200 is, because the
    // press holds the pointer.
    expect(heard).toEqual(['MouseDown 50,50', 'MouseMove 200,200', 'MouseUp 200,200']);
    expect(testTransport.sentOn('ColorPickWindowReportPointerPressed')).toEqual([[true], [false]]);
  });

  // The native square also carries data-control, so this shows that its native class wins over
  // being a control.
  test.each(['native', 'free'])('on the %s part is none of a component', async id => {
    await createTestPointer().click(element(id));
    expect(heard).toEqual([]);
  });

  test('of a pen counts once', async () => {
    const pen = createTestPointer('pen');
    await pen.moveOnto(element('control'));
    // A pen over a control is heard even without hover, so its approach is dropped before the
    // press.
    heard = [];
    await pen.press();
    await pen.moveBy(5, 0);
    await pen.release();
    expect(keys()).toEqual(['MouseDown', 'MouseMove', 'MouseUp']);
  });

  test('that becomes the drag of a component is let go', async () => {
    const mouse = createTestPointer();
    await mouse.moveOnto(element('control'));
    await mouse.press();
    setPointerDragActive(true);
    await mouse.moveBy(40, 0);
    setPointerDragActive(false);
    await mouse.release();
    // The move with the drag flag set releases the press, and with hover off neither that move nor
    // the release is heard.
    expect(keys()).toEqual(['MouseDown']);
  });

  test('ends where the main process has seen the release, which may overtake the last moves', async () => {
    const mouse = createTestPointer();
    await mouse.moveOnto(element('control'));
    await mouse.press();
    testTransport.emit('ColorPickSyntheticPointerUp', { clientX: 70, clientY: 60 });
    // The real release finds the press already ended and adds no second MouseUp.
    await mouse.release();
    expect(heard).toEqual(['MouseDown 50,50', 'MouseMove 70,60', 'MouseUp 70,60']);
  });

  test('ends with the next move when its release was lost', async () => {
    const mouse = createTestPointer();
    await mouse.moveOnto(element('control'));
    await mouse.press();
    // This pointer moves with no button held, which shows that the release was lost. The press
    // ends, and the move itself is not posted.
    await createTestPointer().moveTo(200, 200);
    expect(keys()).toEqual(['MouseDown', 'MouseUp']);
    await mouse.release();
  });

  test('ends with the window, which then hears of no new hover', async () => {
    const mouse = createTestPointer();
    await mouse.moveOnto(element('control'));
    await mouse.press();
    const ends: string[] = [];
    for (const type of ['pointercancel', 'pointerout'] as const) {
      element('control').addEventListener(type, () => ends.push(type), { once: true });
    }
    testTransport.emit('ColorPickWindowWillHide');
    // The press is cancelled before the pointer leaves the element.
    expect(ends).toEqual(['pointercancel', 'pointerout']);
    await mouse.release();
    // The window counts as hiding, so this move may not report a hover, and the last report stays
    // false.
    await mouse.moveBy(3, 3);
    expect(heard).toEqual(['MouseDown 50,50', 'MouseUp 0,0']);
    expect(testTransport.sentOn('ColorPickWindowReportPointerHover').at(-1)).toEqual([false]);
  });
});

test('the free parts of a pinned window move it', async () => {
  // Grouped by name, not by time: the last expectation tells that three clicks gave two raises and
  // one move, not in which order they were sent.
  const sent = () =>
    (['RaiseToFront', 'StartMove', 'FinishMove'] as const).flatMap(name =>
      testTransport.sentOn(`ColorPickWindow${name}`).map(() => name),
    );
  await createTestPointer().click(element('free'));
  expect(sent()).toEqual(['RaiseToFront']);
  colorPickerHomeMockBridge.syncWindowPresentation('temporary', 'pinned');
  await createTestPointer().click(element('native'));
  await createTestPointer().click(element('free'));
  expect(sent()).toEqual(['RaiseToFront', 'RaiseToFront', 'StartMove', 'FinishMove']);
});
