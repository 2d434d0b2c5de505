/** Whether the control under a press follows the pointer until it is released. */
export function shouldBeginColorPickPointerSession(press: {
  button: number;
  hasColorPickerControl: boolean;
  isNativePointer: boolean;
}): boolean {
  return press.button === 0 && press.hasColorPickerControl && !press.isNativePointer;
}
