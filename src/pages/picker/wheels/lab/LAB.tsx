/*
 * Brings the interaction, the renderer and the markers of the Lab panel together. The props are
 * gathered into one look, which a layout effect copies into a signal, and drawing, markers and
 * drags read that signal along with the colour signals. The interaction is there from the first
 * rendering, but the renderer starts only when the mask and both canvases exist. Until its status
 * is ready, the plane stays invisible and a text stands in its place.
 */
import { computed, useSignal } from '@preact/signals-react';
import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { HiddenColorPanelMode } from '../../../../common/picker/colorModes';
import {
  type ColorPickTheme,
  DEFAULT_THEME,
  getColorPickerGamutCanvasBackground,
} from '../../../../common/picker/theme';
import type { GamutMaskData } from '../../../../workers/lab/gamutMask';
import { cn } from '../../../kit/cn';
import { updateColorMode } from '../../state/colors/colorModes';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import { getLABLayout } from '../../state/looks/sectionSizes';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { useMessageChannel } from '../../state/messages/messageBus';
import type { ColorPickerInteractionPort } from '../../sync/routing/createColorPickerMorvaneTargetRouter';
import type {
  ColorPickerInteractionScope,
  ColorPickerInteractionTarget,
} from '../../sync/routing/interactionTarget';
import { PlaneSection } from '../PlaneSection';
import type { PreviewRingHandle } from '../PreviewRing';
import { ComponentLABLoadState } from './ComponentLABLoadState';
import { createLabInteraction } from './createLabInteraction';
import { createLabRenderer } from './createLabRenderer';
import { getLAxisIndicatorStyle, getLabCursorStyle, LabMarker } from './LabMarker';
import { LabModeButton } from './LabModeButton';
import type { LabLook } from './labLook';

/**
 * Applied both when the pointer enters and when the button is clicked, so that the shared colour
 * mode follows the panel in use.
 */
const toColorMode = (mode: HiddenColorPanelMode) => (mode === 'hidden-gamut' ? 'cmyk' : 'full');

/**
 * The hidden colour panel: the colours of one lightness on a plane, and below it the lightness axis. It
 * can hide what print cannot show. It mounts canvases and passes events on; a drag renders nothing here.
 */
export function LAB({
  gamutMask,
  scope,
  mode,
  size,
  layoutMode,
  interactionPort,
  theme = DEFAULT_THEME,
  onModeChange,
}: {
  /** Null while it is on its way: until then nothing is painted, but the controller works. */
  gamutMask: GamutMaskData | null;
  scope: ColorPickerInteractionScope;
  mode: HiddenColorPanelMode;
  size: ColorPickerSizeLevel;
  layoutMode: ColorPickerLayoutMode;
  interactionPort: ColorPickerInteractionPort;
  theme?: ColorPickTheme;
  onModeChange: (mode: HiddenColorPanelMode) => void;
}) {
  const { instanceId } = scope;
  const disabled = layoutMode === 'edit';
  // Keeps its identity while the four values stay the same. A new object at each rendering would
  // wake every reader of the look signal for nothing.
  const shownLook = useMemo(
    (): LabLook => ({ mode, size, instanceId, disabled }),
    [mode, size, instanceId, disabled],
  );
  // The scope is compared by identity, so an owner that builds it anew each time also gets a new
  // target each time.
  const target = useMemo(
    (): ColorPickerInteractionTarget => ({ scope, kind: 'hidden-color-panel', mode }),
    [scope, mode],
  );

  const planeRef = useRef<HTMLCanvasElement>(null);
  const axisRef = useRef<HTMLCanvasElement>(null);
  const previewRingRef = useRef<PreviewRingHandle>(null);
  // The argument counts for the first rendering only. Later looks arrive through the layout effect
  // below.
  const look = useSignal(shownLook);
  const isPreviewShown = useSignal(false);
  // State rather than a ref, because the panel has to render again once the renderer exists, in
  // order to read its status.
  const [renderer, setRenderer] = useState<ReturnType<typeof createLabRenderer>>();
  const { postMessage } = useMessageChannel();

  // The canvas and the ring are fetched through functions, as neither is mounted yet when this
  // runs. A new size comes in through the look signal and so does not replace the interaction,
  // which may be in the middle of a drag.
  const interaction = useMemo(
    () =>
      createLabInteraction({
        geometry: computed(() => getLABLayout(look.value.size)),
        isPreviewShown,
        getCanvas: () => planeRef.current,
        getPreviewRing: () => previewRingRef.current,
        post: postMessage,
      }),
    [look, isPreviewShown, postMessage],
  );

  // Has no dependency list and runs after every rendering. It stands before the effect that starts
  // the renderer, so that one begins with the present look. Writing the same object again notifies
  // nobody.
  useLayoutEffect(() => {
    look.value = shownLook;
  });

  // A renderer is bound to one mask, so another mask disposes of it, worker included, and starts a
  // new one. A change of mode or size needs no restart, since the renderer follows the look
  // signal.
  useLayoutEffect(() => {
    if (!gamutMask || !planeRef.current || !axisRef.current) return;
    const started = createLabRenderer(planeRef.current, axisRef.current, look, gamutMask);
    setRenderer(started);
    // Passed on without its object, which works as long as dispose does not use this.
    return started.dispose;
  }, [look, gamutMask]);

  const layout = getLABLayout(size);
  const { contentOffsetX, contentOffsetY, mainCanvasSize, axisWidth, axisHeight } = layout;
  // Measured from the top of the plane: a plane of 216 and a margin of 10 put the axis at 226. The
  // button's layer lies outside that region and has to add contentOffsetY.
  const axisTop = mainCanvasSize + layout.footerMarginTop;
  const background = getColorPickerGamutCanvasBackground(theme).css;
  // Without a renderer the mask is still awaited, which is shown as loading too.
  const status = renderer?.status.value ?? 'loading';

  return (
    <PlaneSection
      target={target}
      interactionPort={interactionPort}
      interaction={interaction}
      width={layout.sectionWidth}
      height={layout.sectionHeight}
      previewRingRef={previewRingRef}
      disabled={disabled}
      onPointerEnter={() => updateColorMode(toColorMode(mode))}
    >
      <div
        className="absolute"
        style={{
          left: contentOffsetX,
          top: contentOffsetY,
          width: mainCanvasSize,
          height: layout.naturalHeight,
        }}
        data-color-picker-business-region=""
      >
        <div
          className="flex items-center justify-center"
          style={{ height: mainCanvasSize, background }}
        >
          <canvas
            ref={planeRef}
            className={cn('absolute left-0 top-0', status !== 'ready' && 'invisible')}
            style={{ width: mainCanvasSize, height: mainCanvasSize }}
          />
          {status !== 'ready' && <ComponentLABLoadState state={status} theme={theme} />}
        </div>
        <canvas
          ref={axisRef}
          className="absolute left-0"
          style={{ top: axisTop, width: axisWidth, height: axisHeight, background }}
        />
        <LabMarker
          data-color-picker-lab-cursor=""
          cornerRadius={6}
          getStyle={() => ({
            ...getLabCursorStyle(look.value),
            display: isPreviewShown.value ? 'none' : 'block',
          })}
        />
        <LabMarker cornerRadius={2} getStyle={() => getLAxisIndicatorStyle(look.value)} />
      </div>
      <div
        className="absolute"
        style={{
          left: contentOffsetX + axisWidth + layout.footerGap,
          // The button is higher than the axis and stands level with its middle.
          top: contentOffsetY + axisTop - (layout.modeButtonSize - axisHeight) / 2,
        }}
        data-color-picker-mode-layer=""
      >
        <LabModeButton
          mode={mode}
          size={size}
          side={layout.modeButtonSize}
          theme={theme}
          onModeChange={next => {
            // Takes the mode handed over by the button, because the mode prop still holds the old
            // one at this moment.
            updateColorMode(toColorMode(next));
            onModeChange(next);
          }}
        />
      </div>
    </PlaneSection>
  );
}
