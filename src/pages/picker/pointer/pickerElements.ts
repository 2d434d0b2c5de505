// How the picker's elements are told apart under the pointer. Whoever draws a control marks it so.

/** Controls inside which a press is meant for the control itself. */
const COLOR_PICKER_INTERACTIVE_SELECTOR =
  'button, input, textarea, select, a[href], [role="button"], [role="slider"], [data-control]';
/** Controls that follow a press wherever it goes: wheels, planes and slider tracks. */
const COLOR_PICKER_CONTROL_SELECTOR = '[data-control]';
const HEADER_CONTROL_SELECTOR = '[data-color-picker-header-actions] button';
/** Elements that want the pointer events of the browser and nothing on top. */
const NATIVE_POINTER_SELECTOR = '.mv-native-pointer';
const COLOR_VALUE_INPUT_SELECTOR = '[data-color-value-input]';
const COLOR_PICKER_COMPONENT_INSTANCE_SELECTOR = '[data-color-picker-component-instance]';
/** A press here drags nothing at all. */
export const NO_COMPONENT_DRAG_SELECTOR = '[data-no-component-drag]';
export const NO_WINDOW_DRAG_SELECTOR = `.app-no-drag, ${NO_COMPONENT_DRAG_SELECTOR}`;

const DISABLED_SELECTOR = ':disabled, [aria-disabled="true"]';

function isInside(target: unknown, selector: string): boolean {
  return target instanceof Element && target.closest(selector) !== null;
}

/** Inside a control, or anywhere inside a component of the workspace. */
export function isColorPickerInteractiveTarget(target: unknown): boolean {
  return (
    isInside(target, COLOR_PICKER_INTERACTIVE_SELECTOR) ||
    isInside(target, COLOR_PICKER_COMPONENT_INSTANCE_SELECTOR)
  );
}

export function isColorPickerBlankAreaTarget(target: unknown): boolean {
  return !isColorPickerInteractiveTarget(target);
}

/** A press on the panel's blank area leaves the keyboard open, so that the window can be moved. */
export function shouldDismissColorPickerNumberKeyboard(target: unknown): boolean {
  return !isInside(target, COLOR_VALUE_INPUT_SELECTOR) && isColorPickerInteractiveTarget(target);
}

export function isNativePointerTarget(target: unknown): boolean {
  return isInside(target, NATIVE_POINTER_SELECTOR);
}

/** A component can be dragged by everything but its live controls. */
export function canStartColorPickerComponentDrag(x: number, y: number): boolean {
  const pressed = document.elementFromPoint(x, y);
  if (isInside(pressed, NO_COMPONENT_DRAG_SELECTOR)) return false;
  const control = pressed?.closest(COLOR_PICKER_INTERACTIVE_SELECTOR);
  return !control || control.matches(DISABLED_SELECTOR);
}

function isAtPoint(x: number, y: number, selector: string): boolean {
  return document.elementsFromPoint(x, y).some(element => element.closest(selector));
}

export function isNativePointerAtPoint(x: number, y: number): boolean {
  return isAtPoint(x, y, NATIVE_POINTER_SELECTOR);
}

export function isHeaderControlAtPoint(x: number, y: number): boolean {
  return isAtPoint(x, y, HEADER_CONTROL_SELECTOR);
}

/** None under a menu or whatever else lies over a control: the press is not meant for the control. */
export function findColorPickerControlFromPoint(x: number, y: number): Element | null {
  return document.elementFromPoint(x, y)?.closest(COLOR_PICKER_CONTROL_SELECTOR) ?? null;
}

/** False for a pointer that has left the page. */
export function isPointerStillInsideDocument(node: EventTarget | null): boolean {
  return node instanceof Node && document.documentElement.contains(node);
}
