import { pickerWindow } from '../pickerWindow';

/**
 * A hidden window hears neither of a release nor that the pointer has left: when it shows again, presses
 * would go on by themselves and tooltips still be there. Returns the function that ends this.
 */
export function dropPointerAtHide(): () => void {
  let press: PointerEvent | undefined;
  let hover: PointerEvent | undefined;
  const listening = new AbortController();
  const listen = (
    type: 'pointerover' | 'pointerdown' | 'pointerup' | 'pointercancel',
    listener: (event: PointerEvent) => void,
  ) => addEventListener(type, listener, { capture: true, signal: listening.signal });
  const forgetPress = () => {
    press = undefined;
  };
  listen('pointerover', event => {
    hover = event;
  });
  listen('pointerdown', event => {
    press = event;
  });
  listen('pointerup', forgetPress);
  listen('pointercancel', forgetPress);

  const stopWillHide = pickerWindow().onWindowWillHide(() => {
    if (press) {
      releaseCapture(press);
      repeatAs('pointercancel', press);
    }
    if (hover) repeatAs('pointerout', hover);
  });
  return () => {
    listening.abort();
    stopWillHide();
  };
}

function repeatAs(type: string, { target, pointerId, pointerType, isPrimary }: PointerEvent): void {
  const pointer = { bubbles: true, pointerId, pointerType, isPrimary };
  target?.dispatchEvent(new PointerEvent(type, pointer));
}

function releaseCapture({ target, pointerId }: PointerEvent): void {
  let element = target instanceof Element ? target : null;
  while (element && !element.hasPointerCapture(pointerId)) element = element.parentElement;
  element?.releasePointerCapture(pointerId);
}
