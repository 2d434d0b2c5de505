/*
 * Joins the parts of a colour wheel: canvas renderer, pointer interaction, hue bar, cursor and
 * mode menu. The props are packed into one `look` record, which a layout effect copies into a
 * signal; renderer and interaction read that signal, so they outlive a change of mode, size or
 * theme. Messages come in through `PlaneSection` and go to the interaction, which reaches the
 * elements through getters. A wheel that is visible or entered by the pointer also writes its mode
 * and style to the shared active signals.
 */
import { useSignal } from '@preact/signals-react';
import { useLayoutEffect, useMemo, useRef } from 'react';
import type { ColorWheelMode, ColorWheelStyle } from '../../../common/picker/colorModes';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../common/picker/theme';
import {
  activeColorWheelMode,
  activeColorWheelStyle,
  updateColorMode,
} from '../state/colors/colorModes';
import type { ColorPickerLayoutMode } from '../state/layout/homeSnapshot';
import type { ColorPickerSizeLevel } from '../state/looks/sizeLevel';
import { getColorWheelLayout } from '../state/looks/wheelLayout';
import { useMessageChannel } from '../state/messages/messageBus';
import type { ColorPickerInteractionPort } from '../sync/routing/createColorPickerMorvaneTargetRouter';
import type {
  ColorPickerInteractionScope,
  ColorPickerInteractionTarget,
} from '../sync/routing/interactionTarget';
import { type ColorWheelLook, getLookGeometry } from './colorWheelLook';
import { createColorWheelRenderer } from './createColorWheelRenderer';
import { createWheelInteraction } from './createWheelInteraction';
import { PlaneSection } from './PlaneSection';
import type { PreviewRingHandle } from './PreviewRing';
import { WheelBarCursor } from './WheelBarCursor';
import { WheelHueBar } from './WheelHueBar';
import { WheelModeMenu } from './WheelModeMenu';

/** Others are told of a V-HSV wheel as an HSV one. */
function toLegacyColorWheelMode(mode: ColorWheelMode): 'hsv' | 'hsl' {
  // The type `'hsv' | 'hsl'` has no room for `vhsv`, so that one is mapped and the other two pass
  // unchanged.
  return mode === 'vhsv' ? 'hsv' : mode;
}

/** The colour wheel of a tab. It mounts the canvas and passes events on; a drag renders nothing here. */
export function ColorWheelIndex({
  scope,
  mode,
  size,
  layoutMode,
  interactionPort,
  theme = DEFAULT_THEME,
  wheelStyle = 'ring',
  onWheelStyleChange,
  onModeChange,
}: {
  scope: ColorPickerInteractionScope;
  mode: ColorWheelMode;
  size: ColorPickerSizeLevel;
  layoutMode: ColorPickerLayoutMode;
  interactionPort: ColorPickerInteractionPort;
  theme?: ColorPickTheme;
  wheelStyle?: ColorWheelStyle;
  onWheelStyleChange?: (style: ColorWheelStyle) => void;
  onModeChange: (mode: ColorWheelMode) => void;
}) {
  const { instanceId } = scope;
  const disabled = layoutMode === 'edit';
  // Keeps its identity while the six values stay the same. The signal compares by identity, so a
  // render that changes none of them wakes no subscriber.
  const shownLook = useMemo(
    (): ColorWheelLook => ({ mode, size, theme, wheelStyle, instanceId, disabled }),
    [mode, size, theme, wheelStyle, instanceId, disabled],
  );
  // Hangs on the identity of `scope`: a new scope object, even with equal contents, gives a new
  // target, and `PlaneSection` then registers again.
  const target = useMemo(
    (): ColorPickerInteractionTarget => ({ scope, kind: 'color-wheel', mode }),
    [scope, mode],
  );

  const canvasRef = useRef<HTMLCanvasElement>(null);
  // Null in the `ring` style, where no hue bar is rendered.
  const hueBarRef = useRef<HTMLDivElement>(null);
  const previewRingRef = useRef<PreviewRingHandle>(null);
  // Takes `shownLook` from the first render only; later looks arrive through the layout effect
  // below.
  const look = useSignal(shownLook);
  // One flag for the interaction, the renderer and the bar cursor; the cursor hides while it is
  // true.
  const isPreviewShown = useSignal(false);
  const { postMessage } = useMessageChannel();

  const interaction = useMemo(
    () =>
      createWheelInteraction({
        look,
        isPreviewShown,
        // Getters, because the refs are still null when the interaction is made during the first
        // render, and the hue bar comes and goes with the style.
        getCanvas: () => canvasRef.current,
        getHueBar: () => hueBarRef.current,
        getPreviewRing: () => previewRingRef.current,
        post: postMessage,
      }),
    [look, isPreviewShown, postMessage],
  );

  /** The page turns the hue, by the knob too, in the mode and direction of the wheel in use. */
  const takeOver = () => {
    activeColorWheelMode.value = mode;
    activeColorWheelStyle.value = wheelStyle;
  };

  // Has no dependency list, so it runs after every render; `takeOver` thus sees the current mode
  // and style, and visibility is checked afresh.
  useLayoutEffect(() => {
    look.value = shownLook;
    // A wheel on another tab is not the one in use; it takes over when the pointer comes to it.
    if (canvasRef.current?.checkVisibility()) takeOver();
  });

  useLayoutEffect(() => {
    const canvas = canvasRef.current;
    // What the renderer returns serves React as the cleanup. Both signals last as long as the
    // component, so a new look does not build a new renderer.
    return canvas ? createColorWheelRenderer(canvas, look, isPreviewShown) : undefined;
  }, [look, isPreviewShown]);

  const layout = getColorWheelLayout(size, wheelStyle);
  // Memoized because the effect of `WheelBarCursor` depends on it; a new object at each render
  // would set that effect up again each time.
  const geometry = useMemo(() => getLookGeometry(shownLook), [shownLook]);

  return (
    <PlaneSection
      target={target}
      interactionPort={interactionPort}
      interaction={interaction}
      width={layout.sectionWidth}
      height={layout.sectionHeight}
      previewRingRef={previewRingRef}
      disabled={disabled}
      onPointerEnter={() => {
        // For a `vhsv` wheel this passes on `hsv`, while `takeOver` stores the exact `vhsv` in
        // `activeColorWheelMode`.
        updateColorMode(toLegacyColorWheelMode(mode));
        takeOver();
      }}
    >
      <div
        className="absolute left-0"
        style={{ top: layout.canvasTop, width: layout.sectionWidth, height: layout.canvasHeight }}
        data-color-picker-business-region=""
      >
        <canvas ref={canvasRef} className="size-full" />
        {wheelStyle === 'bar' && (
          <WheelBarCursor
            mode={mode}
            geometry={geometry}
            disabled={disabled}
            instanceId={instanceId}
            isPreviewShown={isPreviewShown}
          />
        )}
      </div>
      <div
        className="absolute flex items-center justify-end gap-2.5"
        style={{
          top: layout.modeLayerTop,
          height: layout.modeButtonSize,
          left: wheelStyle === 'bar' ? layout.horizontalInset : undefined,
          right: layout.horizontalInset,
        }}
        data-color-picker-mode-layer=""
      >
        {wheelStyle === 'bar' && (
          <WheelHueBar
            ref={hueBarRef}
            height={layout.hueBarHeight}
            disabled={disabled}
            size={size}
            instanceId={instanceId}
          />
        )}
        <WheelModeMenu
          mode={mode}
          wheelStyle={wheelStyle}
          size={size}
          theme={theme}
          onModeChange={next => {
            // Nothing is stored here: the new mode has to come back as the `mode` prop, and the
            // layout effect after that render makes it the active one.
            updateColorMode(toLegacyColorWheelMode(next));
            onModeChange(next);
          }}
          onWheelStyleChange={style => onWheelStyleChange?.(style)}
        />
      </div>
    </PlaneSection>
  );
}
