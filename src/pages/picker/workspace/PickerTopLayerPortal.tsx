import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { createPortal } from 'react-dom';
import { followInnerBox } from './followInnerBox';

/** A layer over everything, exactly as large as the inside of the anchor and moving with it. */
export function PickerTopLayerPortal({
  anchor,
  zIndex,
  children,
}: {
  anchor: Element | null;
  zIndex: number;
  children: ReactNode;
}) {
  const layer = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (anchor && layer.current) return followInnerBox(anchor, layer.current);
  }, [anchor]);

  return createPortal(
    <div
      ref={layer}
      data-color-picker-top-layer={zIndex}
      className="pointer-events-none fixed"
      style={{ zIndex }}
    >
      {children}
    </div>,
    document.body,
  );
}
