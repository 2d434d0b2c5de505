import { signal } from '@preact/signals-react';
import type { LabSlice } from '../../../../workers/lab/createLabWebGLRenderer';
import type { GamutMaskData } from '../../../../workers/lab/gamutMask';
import type { LabColorSpace } from '../../../../workers/lab/labRanges';
import type { LabSliceAnswer, LabSliceRequest } from '../../../../workers/lab/labSlice';
import { logger } from '../../../kit/logger';
import { createDrawingQueue } from '../createDrawingQueue';

/** Pixels on each side of a drawn plane, whatever its size on the display. */
const LAB_RENDER_RESOLUTION = 512;

interface MaskProfile {
  a: number;
  b: number;
  data: Uint8Array;
}

/** Has a worker of its own draw the plane onto `canvas`, and tell which lightnesses print can show. */
export function createLabSliceClient(
  canvas: HTMLCanvasElement,
  gamutMask: GamutMaskData,
  worker: Worker,
) {
  const status = signal<'loading' | 'ready' | 'failed'>('loading');
  const profiles = signal<Partial<Record<LabColorSpace, MaskProfile>>>({});
  const askedProfiles = new Set<string>();
  const send = (request: LabSliceRequest) => worker.postMessage(request);
  const slices = createDrawingQueue((slice: LabSlice) => send({ type: 'renderSlice', ...slice }));

  canvas.width = LAB_RENDER_RESOLUTION;
  canvas.height = LAB_RENDER_RESOLUTION;
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;

  worker.onmessage = ({ data: answer }: MessageEvent<LabSliceAnswer>) => {
    switch (answer.type) {
      case 'load-result':
        status.value = answer.ok ? 'ready' : 'failed';
        break;
      case 'frame':
        if (answer.bitmap) showFrame(answer.bitmap);
        slices.finish();
        break;
      case 'mask-profile': {
        const { colorSpace, a, b, data } = answer;
        askedProfiles.delete(buildMaskProfileKey(colorSpace, a, b));
        profiles.value = { ...profiles.peek(), [colorSpace]: { a, b, data } };
        break;
      }
    }
  };
  worker.onerror = event => {
    logger.error('[color-pick] the worker of the Lab plane failed:', event.message);
    status.value = 'failed';
    slices.finish();
  };
  send({ type: 'init', renderResolution: LAB_RENDER_RESOLUTION, gamutMask });

  function showFrame(bitmap: ImageBitmap): void {
    context.clearRect(0, 0, canvas.width, canvas.height);
    context.drawImage(bitmap, 0, 0);
    bitmap.close();
  }

  return {
    /** "failed" when this machine cannot draw the plane, or not now. */
    status,
    renderSlice: slices.request,

    /** For one a and b, 1 for each lightness out of reach. Until it has come, that of the colour before. */
    getMaskProfile(colorSpace: LabColorSpace, a: number, b: number): Uint8Array | undefined {
      const last = profiles.value[colorSpace];
      const key = buildMaskProfileKey(colorSpace, a, b);
      if ((last?.a !== a || last.b !== b) && !askedProfiles.has(key)) {
        askedProfiles.add(key);
        send({ type: 'maskProfile', colorSpace, a, b });
      }
      return last?.data;
    },

    dispose(): void {
      slices.dispose();
      worker.terminate();
    },
  };
}

const buildMaskProfileKey = (colorSpace: LabColorSpace, a: number, b: number) =>
  `${colorSpace}|${a}|${b}`;
