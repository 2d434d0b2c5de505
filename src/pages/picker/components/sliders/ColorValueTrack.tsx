/*
 * Shows one slider bar with its thumb and turns a press on it into colour edits. Signal effects
 * write the slider's gradient, ratio and thumb colour into CSS variables on the bar, and the
 * inline styles read them there, so a moving thumb needs no render. A press goes through
 * startDrag, which hands changed colours to onPreviewColor while followPress reports the pointer.
 * The end of the press hands the last previewed colour to onCommitColor, unless the host is ahead.
 */
import { effect } from '@preact/signals-react';
import { dequal } from 'dequal';
import { type CSSProperties, type PointerEvent, useLayoutEffect, useRef } from 'react';
import type { ColorInfo } from '../../../../common/color/colorInfo';
import type { Point } from '../../../../common/geometry';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { isLiftSlip } from '../../pointer/liftSlip';
import { isHostAhead, setColorPickerPointerDrag } from '../../state/colors/echoGuard';
import type { ColorValueSliderSizeVisual } from '../../state/looks/componentSizes';
import { followPress } from './followPress';
import type { SliderChannel } from './sliderChannel';

/** The bar and its thumb. They follow the colour by themselves: no drag renders this component. */
export function ColorValueTrack({
  slider,
  theme,
  sizes,
  disabled,
  onPress,
  onPreviewColor,
  onCommitColor,
}: {
  slider: SliderChannel;
  theme: ColorPickTheme;
  sizes: ColorValueSliderSizeVisual;
  disabled: boolean;
  onPress: () => void;
  onPreviewColor: (color: ColorInfo) => void;
  onCommitColor: (color: ColorInfo) => void;
}) {
  const barRef = useRef<HTMLDivElement>(null);
  const endDrag = useRef<() => void>(undefined);

  // A layout effect runs before the browser paints, and each signal effect runs once at its
  // creation, so the variables are set before the bar is first seen. Another slider object
  // disposes the old effects and subscribes anew.
  useLayoutEffect(() => {
    const { style } = barRef.current as HTMLElement;
    const stopFollowing = [
      effect(() => style.setProperty('--track', slider.trackGradient.value)),
      effect(() => style.setProperty('--ratio', String(slider.ratio.value))),
      effect(() => style.setProperty('--thumb-color', slider.thumbColor.value)),
    ];
    return () => {
      for (const stop of stopFollowing) stop();
    };
  }, [slider]);

  // A row that goes while it is dragged keeps the colour that it showed last.
  useLayoutEffect(() => () => endDrag.current?.(), []);

  function startDrag(event: PointerEvent<HTMLElement>): void {
    if (disabled || event.button !== 0) return;
    event.preventDefault();
    const area = event.currentTarget;
    // Stays undefined until a preview yields a colour, and then the end of the press has nothing
    // to commit.
    let lastColor: ColorInfo | undefined;
    let chosenAt: Point | undefined;

    function preview(clientX: number): void {
      const point = { x: clientX, y: 0 };
      // Both points carry y 0, so vertical movement plays no part here. The first preview of a
      // press skips the check because chosenAt is still unset.
      if (chosenAt && isLiftSlip(chosenAt, point)) return;
      const { left, width } = (barRef.current as HTMLElement).getBoundingClientRect();
      // A bar from 100 with width 200 turns clientX 150 into 0.25. Without a width the division
      // would give no usable ratio, so no colour is chosen.
      const color = width > 0 ? slider.withRatio((clientX - left) / width) : undefined;
      // Compared by content, because an edit may give an equal colour as another object. chosenAt
      // then stays at the place that last changed the colour.
      if (!color || dequal(color, lastColor)) return;
      chosenAt = point;
      lastColor = color;
      onPreviewColor(color);
    }

    // Must come before the drag flag is set: the onEnd of a drag that still runs clears that flag
    // and would clear it for the new press too. After a finished drag this call does nothing.
    endDrag.current?.();
    onPress();
    setColorPickerPointerDrag(true);
    area.dataset.dragging = '';
    endDrag.current = followPress(event.nativeEvent, area, {
      onMove: preview,
      onEnd() {
        delete area.dataset.dragging;
        if (lastColor && !isHostAhead()) onCommitColor(lastColor);
        setColorPickerPointerDrag(false);
      },
    });
    // The press itself chooses a colour, so a click without movement is an edit too.
    preview(event.clientX);
  }

  return (
    <div
      data-control={disabled ? undefined : ''}
      className={cn(
        'group flex min-w-0 flex-1 touch-none items-center px-1.5',
        disabled && 'pointer-events-none',
      )}
      style={{ height: sizes.hitAreaHeight }}
      onPointerDown={startDrag}
    >
      <div
        ref={barRef}
        className="@container relative w-full rounded-full"
        style={
          {
            height: sizes.trackHeight,
            background: 'var(--track)',
            boxShadow: theme === 'light' ? 'inset 0 0 0 1px rgb(0 0 0 / 8%)' : undefined,
            '--thumb': `${sizes.thumbSize}px`,
            '--active-thumb': `${sizes.activeThumbSize}px`,
          } as CSSProperties
        }
      >
        <div
          className={cn(
            'absolute top-1/2 left-0 flex size-(--thumb) items-center justify-center rounded-full bg-white',
            'transition-[width,height] duration-100 ease-out will-change-transform motion-reduce:transition-none',
            'group-hover:size-(--active-thumb) group-data-dragging:size-(--active-thumb)',
          )}
          style={{
            transform: 'translate(calc(var(--ratio) * 100cqw - 50%), -50%)',
            filter: theme === 'light' ? 'drop-shadow(0 1px 2px rgb(0 0 0 / 30%))' : undefined,
          }}
        >
          <div
            className="rounded-full"
            style={{
              width: sizes.trackHeight,
              height: sizes.trackHeight,
              background: 'var(--thumb-color)',
            }}
          />
        </div>
      </div>
    </div>
  );
}
