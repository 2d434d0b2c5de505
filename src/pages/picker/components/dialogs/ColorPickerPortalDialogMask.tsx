/*
 * Lays a transparent layer over the whole page while a dialog is open, and darkens just the panel
 * and its rail on it. The open signal mounts and unmounts `Mask`, so each opening starts with a
 * new measurement. The resulting shape serves both the panel's rectangle and `RailMask`.
 */
import { type RefObject, useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { COLOR_PICKER_Z_LAYER } from '../../state/looks/layers';
import { COLOR_PICKER_PANEL_CORNER_RADIUS } from '../panel/panelSize';
import { colorPickerDialogOpen } from './dialogWindow';
import { computeModalShape } from './modalShape';
import { RailMask } from './RailMask';

const fills: Record<ColorPickTheme, string> = { dark: 'rgba(0,0,0,0.4)', light: 'rgba(0,0,0,0.2)' };

/** Darkens the picker while a dialog is open, and keeps the pointer from it. */
export function ColorPickerPortalDialogMask({
  theme = DEFAULT_THEME,
  anchor,
}: {
  theme?: ColorPickTheme;
  anchor: RefObject<HTMLElement | null>;
}) {
  return colorPickerDialogOpen.value ? <Mask fill={fills[theme]} anchor={anchor} /> : null;
}

function Mask({ fill, anchor }: { fill: string; anchor: RefObject<HTMLElement | null> }) {
  // Measured during the first render, so the mask is in place from its first frame; the function
  // form avoids measuring again at later renders. The anchor should be mounted by then, or null is
  // measured.
  const [shape, setShape] = useState(() => computeModalShape(anchor.current));
  useEffect(() => {
    // The shape holds fixed coordinates, which a resize of the window can make stale.
    const measure = () => setShape(computeModalShape(anchor.current));
    window.addEventListener('resize', measure);
    return () => window.removeEventListener('resize', measure);
  }, [anchor]);

  const { left, top, width, height } = shape.panel;
  // Rendered into the body because a transformed ancestor would otherwise become the reference for
  // `fixed`.
  return createPortal(
    <div
      aria-hidden="true"
      data-color-picker-dialog-mask
      className="fixed inset-0"
      style={{ zIndex: COLOR_PICKER_Z_LAYER.dialogMask }}
    >
      <div
        className="fixed"
        style={{
          ...{ left, top, width, height },
          background: fill,
          borderRadius: COLOR_PICKER_PANEL_CORNER_RADIUS,
        }}
      />
      <RailMask shape={shape} fill={fill} />
    </div>,
    document.body,
  );
}
