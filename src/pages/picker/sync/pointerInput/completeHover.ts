/**
 * React learns from "pointerout" which elements the pointer enters and leaves. Chromium sends none where the
 * element under the pointer was removed, and those around it would stay hovered. Returns the function that
 * ends this.
 */
export function completeHover(): () => void {
  const listening = new AbortController();
  const options = { capture: true, signal: listening.signal };
  let left: EventTarget | null = null;
  const noteLeft = ({ target }: PointerEvent) => {
    left = target;
  };
  const sendMissing = (event: PointerEvent) => {
    const { target, relatedTarget, pointerId, pointerType, isPrimary } = event;
    if (relatedTarget && relatedTarget !== left) {
      const pointer = { bubbles: true, pointerId, pointerType, isPrimary };
      relatedTarget.dispatchEvent(
        new PointerEvent('pointerout', { ...pointer, relatedTarget: target }),
      );
    }
    left = null;
  };
  addEventListener('pointerout', noteLeft, options);
  addEventListener('pointerover', sendMissing, options);
  return () => listening.abort();
}
