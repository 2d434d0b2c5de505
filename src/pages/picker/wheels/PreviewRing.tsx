import { effect, type ReadonlySignal, useSignal } from '@preact/signals-react';
import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { createPortal } from 'react-dom';
import { COLOR_PICKER_Z_LAYER } from '../state/looks/layers';

const SIZE = 40;
const BEFORE_COLOR = '--preview-before';
const AFTER_COLOR = '--preview-after';

export interface PreviewRingHandle {
  /** In pixels of the page. */
  setPosition: (x: number, y: number, visible: boolean) => void;
}

/** Around the pointer during a drag: the new colour above, the one from before the drag below. */
export function PreviewRing({
  afterColor,
  beforeColor,
  ref,
}: {
  afterColor: ReadonlySignal<string>;
  beforeColor: ReadonlySignal<string>;
  ref: Ref<PreviewRingHandle>;
}) {
  const elementRef = useRef<HTMLDivElement>(null);
  const isShown = useSignal(false);

  useImperativeHandle(ref, () => ({
    setPosition(x, y, visible) {
      const style = elementRef.current?.style;
      if (!style) return;
      style.left = `${x}px`;
      style.top = `${y}px`;
      style.display = visible ? 'block' : 'none';
      isShown.value = visible;
    },
  }));

  useLayoutEffect(
    () =>
      effect(() => {
        // The picker's outline is found anew with every change beside its panel.
        if (!isShown.value) return;
        const style = elementRef.current?.style;
        style?.setProperty(AFTER_COLOR, afterColor.value);
        style?.setProperty(BEFORE_COLOR, beforeColor.value);
      }),
    [isShown, afterColor, beforeColor],
  );

  return createPortal(
    <div
      ref={elementRef}
      data-color-picker-preview-ring=""
      aria-hidden={true}
      className="pointer-events-none fixed hidden -translate-1/2"
      style={{ width: SIZE, height: SIZE, zIndex: COLOR_PICKER_Z_LAYER.previewRing }}
    >
      <svg
        width={SIZE}
        height={SIZE}
        fill="none"
        aria-hidden={true}
        // The new colour is that of the ground below. White and a shadow set it off from any.
        className="overflow-visible drop-shadow-[0_0_1.5px_rgb(0_0_0/60%)]"
      >
        <circle cx="20" cy="20" r="14" stroke="white" strokeWidth="11" />
        <path d="M2 20a18 18 0 0 1 36 0h-8a10 10 0 0 0-20 0z" fill={`var(${AFTER_COLOR})`} />
        <path d="M2 20a18 18 0 0 0 36 0h-8a10 10 0 0 1-20 0z" fill={`var(${BEFORE_COLOR})`} />
        <circle cx="20" cy="20" r="18" stroke="#999999" />
        <circle cx="20" cy="20" r="10" stroke="#999999" />
      </svg>
    </div>,
    document.body,
  );
}
