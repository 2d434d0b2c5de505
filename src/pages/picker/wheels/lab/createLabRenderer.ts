/*
 * Links the colour and look signals to the two canvases. One effect asks the slice client, which
 * works through a worker, for the plane, and the other collects what the lightness strip needs and
 * requests its drawing. Neither draws while the panel is hidden, and both run again with the
 * present values when it is shown.
 */
import { effect, type ReadonlySignal } from '@preact/signals-react';
import type { GamutMaskData } from '../../../../workers/lab/gamutMask';
import { devicePixelRatio } from '../../../kit/devicePixelRatio';
import { oncePerFrame } from '../../../kit/oncePerFrame';
import { getLABLayout } from '../../state/looks/sectionSizes';
import { followVisibility } from '../followVisibility';
import { labA, labB, labColorSpace, labLightness } from './labCoordinates';
import type { LabLook } from './labLook';
import { createLabSliceClient } from './labSliceClient';
import { drawLightnessStrip, type LightnessStrip } from './lightnessStrip';

/** Keeps the plane and the lightness axis as the colour and the look want them, until disposed of. */
export function createLabRenderer(
  plane: HTMLCanvasElement,
  axis: HTMLCanvasElement,
  look: ReadonlySignal<LabLook>,
  gamutMask: GamutMaskData,
) {
  const worker = new Worker(new URL('../../../../workers/lab/labSlice.ts', import.meta.url), {
    type: 'module',
  });
  const client = createLabSliceClient(plane, gamutMask, worker);
  const { status } = client;

  // A panel on another tab is not drawn with every colour that is chosen on this one.
  const [isShown, stopFollowing] = followVisibility(plane);

  // Holds only the latest wish, so changes that come before the drawing replace each other. It is
  // set before each request, and the drawing relies on that.
  let strip: LightnessStrip;
  const stripDrawing = oncePerFrame(() => drawLightnessStrip(axis, strip));

  const endings = [
    effect(() => {
      // Returning here leaves the colour unread, so a new lightness does not even start this
      // effect while the panel is hidden.
      if (status.value !== 'ready' || !isShown.value) return;
      client.renderSlice({
        lValue: labLightness.value,
        colorSpace: labColorSpace.value,
        gamutMode: look.value.mode === 'hidden-gamut' ? 'cmyk' : 'off',
      });
    }),
    effect(() => {
      if (!isShown.value) return;
      const { mode, size } = look.value;
      const { axisWidth, axisHeight } = getLABLayout(size);
      const [colorSpace, a, b] = [labColorSpace.value, labA.value, labB.value];
      // Before the client is ready, and after a failure, the strip is drawn without a mask, so a
      // lightness can still be chosen.
      const isMasked = mode === 'hidden-gamut' && status.value === 'ready';
      strip = {
        width: Math.round(axisWidth * devicePixelRatio.value),
        height: Math.round(axisHeight * devicePixelRatio.value),
        colorSpace,
        a,
        b,
        profile: isMasked ? client.getMaskProfile(colorSpace, a, b) : undefined,
      };
      stripDrawing.request();
    }),
  ];

  return {
    status,
    dispose(): void {
      // The effects end first, so that none of them can ask for a drawing or a slice once the
      // client is gone.
      for (const end of endings) end();
      stopFollowing();
      stripDrawing.cancel();
      client.dispose();
    },
  };
}
