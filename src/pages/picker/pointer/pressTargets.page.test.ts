/*
 * Checks on a small page what a press on each kind of element does: move the window, drag a
 * component, reach a control or close the number keyboard. Some tests hand over the element
 * itself, others the centre of its box, so the page has to be really laid out for the browser to
 * find what lies there.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import {
  canStartColorPickerComponentDrag,
  findColorPickerControlFromPoint,
  isColorPickerBlankAreaTarget,
  shouldDismissColorPickerNumberKeyboard,
} from './pickerElements';
import { type BandedWindowDragPress, shouldStartColorPickerBandedWindowDrag } from './windowDrag';

const find = (id: string) => document.getElementById(id) as HTMLElement;
const centerOf = (id: string) => {
  const { x, y, width, height } = find(id).getBoundingClientRect();
  return [x + width / 2, y + height / 2] as const;
};

beforeEach(() => {
  // This attribute stands on the body itself, so new inner HTML does not remove it, and one test
  // below leaves it set.
  document.body.removeAttribute('data-color-picker-pointer-drag');
  // The minimum height gives the empty elements a box; without it there would be no area for a
  // point to hit.
  document.body.innerHTML = `
    <style>div, section, i { display: block; min-height: 10px }</style>
    <div data-color-picker-window-drag-band>
      <div id="band"></div>
      <button><i id="pin"></i></button>
      <div class="app-no-drag"><i id="kept"></i></div>
    </div>
    <div id="panel"></div>
    <div data-color-picker-component-instance="1">
      <div id="component"></div>
      <div data-control="color-wheel" id="wheel"><i id="canvas"></i></div>
      <div data-control="color-wheel" aria-disabled="true"><i id="editedCanvas"></i></div>
      <button disabled><i id="disabledDot"></i></button>
      <div data-no-component-drag><i id="menuTrigger"></i></div>
      <div data-color-value-input><i id="value"></i></div>
    </div>`;
});

describe('a press moves a window with a band', () => {
  // The defaults describe a press that may move the window: at 17 the panel starts one pixel below
  // the shadow margin of 16, which is just enough for a band. Each test then changes what it is
  // about.
  const press = (target: EventTarget, change: Partial<BandedWindowDragPress> = {}) =>
    shouldStartColorPickerBandedWindowDrag({
      target,
      bandOffsetY: 17,
      shadowMargin: 16,
      windowMovable: true,
      workspaceScrollEnabled: false,
      spacePan: false,
      ...change,
    });

  // The pin and the kept element lie inside the band too, but a button and a no-drag area come
  // before it. The panel is blank, yet outside the band.
  test.each([
    ['band', true],
    ['panel', false],
    ['pin', false],
    ['kept', false],
  ])('on "%s": %s', (id, expected) => {
    expect(press(find(id))).toBe(expected);
  });

  test.each<[string, Partial<BandedWindowDragPress>, boolean]>([
    ['the band is only the shadow', { bandOffsetY: 16 }, false],
    ['there is no band', { bandOffsetY: null }, false],
    ['the window stays where it is', { windowMovable: false }, false],
  ])('on the band when %s: %s', (_, change, expected) => {
    expect(press(find('band'), change)).toBe(expected);
  });

  test('anywhere while Space is held, unless the workspace scrolls', () => {
    // The canvas belongs to a live control and lies outside the band, so only the held Space can
    // make this true. When the workspace scrolls, that shortcut falls away and the usual checks
    // refuse the press.
    expect(press(find('canvas'), { spacePan: true })).toBe(true);
    expect(press(find('canvas'), { spacePan: true, workspaceScrollEnabled: true })).toBe(false);
  });

  test('not while a menu is open or something is dragged', () => {
    // Open menus are looked for in the whole document, so it does not matter which element carries
    // the mark.
    find('pin').toggleAttribute('data-color-picker-header-menu-open');
    expect(press(find('band'))).toBe(false);
    find('pin').removeAttribute('data-color-picker-header-menu-open');
    expect(press(find('band'))).toBe(true);
    document.body.toggleAttribute('data-color-picker-pointer-drag');
    expect(press(find('band'))).toBe(false);
  });
});

// What counts is the nearest control around the point. The canvas has a live one, while those of
// the edited canvas and the dot are disabled and so give way to the drag. The menu trigger has no
// control at all, but its area forbids dragging.
test.each([
  ['component', true],
  ['canvas', false],
  ['editedCanvas', true],
  ['disabledDot', true],
  ['menuTrigger', false],
])('a component can be dragged by its "%s": %s', (id, expected) => {
  expect(canStartColorPickerComponentDrag(...centerOf(id))).toBe(expected);
});

test('a control is found unless something lies over it', () => {
  const [x, y] = centerOf('canvas');
  // The point hits the canvas, and the search goes up from there to the wheel that is marked as a
  // control.
  expect(findColorPickerControlFromPoint(x, y)).toBe(find('wheel'));
  expect(findColorPickerControlFromPoint(...centerOf('panel'))).toBeNull();
  const menu = document.body.appendChild(document.createElement('div'));
  // Covers the whole page, so the topmost element at the point is now the menu, which has no
  // control around it.
  menu.style.cssText = 'position: fixed; inset: 0';
  expect(findColorPickerControlFromPoint(x, y)).toBeNull();
});

test('the number keyboard stays open beside its field and on blank areas', () => {
  const closes = (id: string) => shouldDismissColorPickerNumberKeyboard(find(id));
  // The value lies inside a component and would close the keyboard like the rest of it, if its
  // field were not checked first.
  expect([closes('value'), closes('panel'), closes('component'), closes('pin')]).toEqual([
    false,
    false,
    true,
    true,
  ]);
  // The document is not an element, so it matches no selector: it counts as blank, and a press on
  // it leaves the keyboard open.
  expect(shouldDismissColorPickerNumberKeyboard(document)).toBe(false);
  expect(isColorPickerBlankAreaTarget(document)).toBe(true);
});
