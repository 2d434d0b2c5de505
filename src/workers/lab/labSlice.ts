/*
 * Draws slices of the Lab plane and computes mask profiles in a worker, on request by message.
 * "init" fills the two module variables, first the mask and then the renderer that reads it, and
 * the later requests rely on both. Failures in making the renderer or drawing are logged and still
 * answered, so the page is not left waiting.
 */
import { createLabWebGLRenderer, type LabSlice } from './createLabWebGLRenderer';
import { createGamutMask, type GamutMask, type GamutMaskData } from './gamutMask';
import type { LabColorSpace } from './labRanges';

/** "init" comes first, the others once it has succeeded. */
export type LabSliceRequest =
  | { type: 'init'; renderResolution: number; gamutMask: GamutMaskData }
  | ({ type: 'renderSlice' } & LabSlice)
  | { type: 'maskProfile'; colorSpace: LabColorSpace; a: number; b: number };

export type LabSliceAnswer =
  /** Also when drawing becomes impossible later, and possible again. */
  | { type: 'load-result'; ok: boolean }
  /** Without a picture when it could not be drawn. */
  | { type: 'frame'; bitmap?: ImageBitmap }
  | {
      type: 'mask-profile';
      /**
       * The place comes back with the profile, so that the receiver can tell which request it
       * belongs to.
       */
      colorSpace: LabColorSpace;
      a: number;
      b: number;
      data: Uint8Array<ArrayBuffer>;
    };

let mask: GamutMask;
let renderer: ReturnType<typeof createLabWebGLRenderer>;

/**
 * What is listed in transfer moves to the page without a copy and can no longer be used here.
 */
function answer(message: LabSliceAnswer, transfer: Transferable[] = []): void {
  postMessage(message, { transfer });
}

/**
 * Runs again after a lost context returns. The new renderer compiles its program anew and starts
 * without textures, so masks are uploaded again when needed; the mask itself lives in WebAssembly
 * memory and survives.
 */
function load(canvas: OffscreenCanvas): void {
  try {
    renderer = createLabWebGLRenderer(canvas, mask);
    answer({ type: 'load-result', ok: true });
  } catch (error) {
    console.error('[color-pick] the Lab plane cannot be drawn:', error);
    answer({ type: 'load-result', ok: false });
  }
}

function renderSlice(slice: LabSlice): void {
  try {
    const bitmap = renderer.renderSlice(slice);
    answer({ type: 'frame', bitmap }, [bitmap]);
  } catch (error) {
    console.error('[color-pick] drawing the Lab plane failed:', error);
    answer({ type: 'frame' });
  }
}

addEventListener('message', ({ data: request }: MessageEvent<LabSliceRequest>) => {
  switch (request.type) {
    case 'init': {
      const { renderResolution, gamutMask } = request;
      mask = createGamutMask(gamutMask);
      const canvas = new OffscreenCanvas(renderResolution, renderResolution);
      // A graphics card that is reset, or wakes up, takes all that it held with it.
      canvas.addEventListener('webglcontextlost', event => {
        // Without this the browser would not restore the context, and "webglcontextrestored" would
        // never come.
        event.preventDefault();
        answer({ type: 'load-result', ok: false });
      });
      canvas.addEventListener('webglcontextrestored', () => load(canvas));
      load(canvas);
      break;
    }
    case 'renderSlice':
      renderSlice(request);
      break;
    case 'maskProfile': {
      const { colorSpace, a, b } = request;
      // A new array for each call, so giving its buffer away takes nothing from the mask's own
      // memory.
      const data = mask.computeMaskProfile(colorSpace, a, b);
      answer({ type: 'mask-profile', colorSpace, a, b, data }, [data.buffer]);
      break;
    }
  }
});
