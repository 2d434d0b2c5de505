import { pickerWindow } from '../pickerWindow';

/**
 * A hidden window hears neither of a release nor that the pointer has left: when it shows again, presses
 * would go on by themselves and tooltips still be there. Chromium also loses a release when the page opens
 * another window just then. Returns the function that ends this.
 */
export function dropLostPointer(): () => void {
  let press: PointerEvent | undefined;
  let hover: PointerEvent | undefined;
  const listening = new AbortController();
  const listen = (
    type: 'pointerover' | 'pointerdown' | 'pointermove' | 'pointerup' | 'pointercancel',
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

  function cancelPress(): void {
    const lost = press;
    press = undefined;
    if (!lost) return;
    releaseCapture(lost);
    repeatAs('pointercancel', lost);
  }
  listen('pointermove', ({ isTrusted, pointerId, buttons }) => {
    const isReleased = isTrusted && buttons === 0;
    if (isReleased && press?.isTrusted && press.pointerId === pointerId) cancelPress();
  });

  const stopWillHide = pickerWindow().onWindowWillHide(() => {
    cancelPress();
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
