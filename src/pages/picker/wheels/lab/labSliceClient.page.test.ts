/*
 * Drives the client of the Lab plane through its `Worker` interface. Two tests use a fake worker
 * that only records requests, so that they choose when each answer comes; a third runs the real
 * drawing script and takes its WebGL context away. The last test needs no worker: it settles by
 * hand the promises that the mask loader waits for.
 */
import '../../../../bridge/testTransport';
import { effect } from '@preact/signals-react';
import { expect, it, onTestFinished } from 'vitest';
import type { GamutMaskData } from '../../../../workers/lab/gamutMask';
import type { LabSliceAnswer, LabSliceRequest } from '../../../../workers/lab/labSlice';
import { createLabSliceClient } from './labSliceClient';
import { createLABVolumeDataLoader, labVolumeData } from './labVolumeData';

function start() {
  const asked: LabSliceRequest[] = [];
  // The client puts its handlers on this object, and `answer` below calls them directly, so an
  // answer has taken full effect by the time the call returns.
  const worker = {
    postMessage: (request: LabSliceRequest) => asked.push(request),
    terminate: () => {},
  } as unknown as Worker;
  const client = createLabSliceClient(
    document.createElement('canvas'),
    {} as GamutMaskData,
    worker,
  );
  const answer = (data: LabSliceAnswer) =>
    worker.onmessage?.(new MessageEvent('message', { data }));
  // The client sends an `init` request as soon as it is created, so the requests for profiles have
  // to be picked out.
  const profilesAsked = () =>
    asked.flatMap(request => (request.type === 'maskProfile' ? [request.a] : []));
  return { worker, client, answer, profilesAsked };
}

const profileOf = (a: number): LabSliceAnswer => ({
  type: 'mask-profile',
  colorSpace: 'cielab',
  a,
  b: 0,
  data: new Uint8Array([a]),
});

// The effect asks for a = 1 and shows nothing yet; the direct call shows nothing either, and does
// not ask again while that request is open. The answer for 1 runs the effect anew, which shows 1
// and asks for 2. The answer for 2 then shows 2.
it('asks for a profile once, and shows the one before until it has come', () => {
  const { client, answer, profilesAsked } = start();
  let a = 1;
  const shown: (number | undefined)[] = [];
  const show = () => shown.push(client.getMaskProfile('cielab', a, 0)?.[0]);
  const stop = effect(() => void show());
  show();
  expect(profilesAsked()).toEqual([1]);
  // A plain variable, not a signal: changing it does not run the effect. Only the next answer
  // does, through the signal that `getMaskProfile` reads.
  a = 2;
  answer(profileOf(1));
  expect(profilesAsked()).toEqual([1, 2]);
  answer(profileOf(2));
  expect(shown).toEqual([undefined, undefined, 1, 2]);
  // The profile held is now that of a = 2, b = 0, so nothing is left to ask for.
  show();
  expect(profilesAsked()).toEqual([1, 2]);
  // Each colour space keeps its own last profile; that of CIELAB is not lent to OKLab.
  expect(client.getMaskProfile('oklab', 2, 0)).toBeUndefined();
  stop();
});

// Neither result is final: each later `load-result` or worker error replaces the status.
it('says when the plane cannot be drawn, and when it can again', () => {
  const { worker, client, answer } = start();
  const status = () => client.status.value;
  expect(status()).toBe('loading');
  answer({ type: 'load-result', ok: false });
  expect(status()).toBe('failed');
  answer({ type: 'load-result', ok: true });
  expect(status()).toBe('ready');
  worker.onerror?.(new ErrorEvent('error', { message: 'out of memory' }));
  expect(status()).toBe('failed');
});

/** The real worker, whose graphics card can be taken away and given back. */
function createWorkerWithGraphicsCard() {
  // Made absolute here, because a module that runs from a blob address cannot resolve a relative
  // path.
  const script = new URL('../../../../workers/lab/labSlice.ts', import.meta.url).href;
  // `getContext` is wrapped before the script is imported, so that the script's first context
  // yields the extension. `loseContext` and `restoreContext` are the names of its two methods, so
  // a message with that text calls the method; other messages find no such method. What arrives
  // during the import is kept and dispatched again once the script can listen, else the client's
  // `init` could be lost.
  const source = `
    const { getContext } = OffscreenCanvas.prototype;
    let card;
    OffscreenCanvas.prototype.getContext = function (...options) {
      const gl = getContext.apply(this, options);
      card ??= gl.getExtension('WEBGL_lose_context');
      return gl;
    };
    addEventListener('message', ({ data }) => card?.[data]?.());
    const early = [];
    const keep = event => early.push(event.data);
    addEventListener('message', keep);
    await import(${JSON.stringify(script)});
    removeEventListener('message', keep);
    for (const data of early) dispatchEvent(new MessageEvent('message', { data }));`;
  // The top-level `await` in the source is only allowed in a module.
  return new Worker(URL.createObjectURL(new Blob([source], { type: 'text/javascript' })), {
    type: 'module',
  });
}

it('draws again after the graphics card was reset', async () => {
  await labVolumeData.ensure();
  const canvas = document.createElement('canvas');
  const worker = createWorkerWithGraphicsCard();
  const client = createLabSliceClient(canvas, labVolumeData.data.value as GamutMaskData, worker);
  // Registered before the first check, so that the worker is ended even when one fails.
  onTestFinished(client.dispose);
  // The pixel lies next to the middle of the 512 pixel plane, where a and b are close to 0 and the
  // red part stands for the grey. It is polled, as the frame comes back in a later message. A
  // precision of -1 lets the value be off by less than 5.
  const greyIn = (lValue: number) => {
    client.renderSlice({ lValue, colorSpace: 'cielab', gamutMode: 'off' });
    return expect.poll(() => canvas.getContext('2d')?.getImageData(257, 255, 1, 1).data[0]);
  };
  await expect.poll(() => client.status.value).toBe('ready');
  await greyIn(50).toBeCloseTo(119, -1);
  worker.postMessage('loseContext');
  // Without this wait the next check could pass at once on the old `ready`.
  await expect.poll(() => client.status.value).toBe('failed');
  worker.postMessage('restoreContext');
  await expect.poll(() => client.status.value).toBe('ready');
  // Another lightness than before, so that the picture left from the first drawing cannot pass for
  // a new one.
  await greyIn(90).toBeCloseTo(226, -1);
});

it('loads the masks once at a time, and anew after a failure', async () => {
  const loads: { succeed: (data: string) => void; fail: (error: Error) => void }[] = [];
  const loader = createLABVolumeDataLoader(
    () => new Promise<string>((succeed, fail) => loads.push({ succeed, fail })),
  );
  const first = loader.ensure();
  // The first call has set `loading` before it waits, so this one returns without a second load.
  void loader.ensure();
  expect([loader.state.value, loads.length]).toEqual(['loading', 1]);
  loads[0]?.fail(new Error('no file'));
  // This does not throw: `ensure` catches the failure and tells of it in `state` alone.
  await first;
  expect(loader.state.value).toBe('failed');
  const second = loader.ensure();
  loads[1]?.succeed('masks');
  await second;
  // Once `ready`, a further call loads nothing, so the count stays at 2.
  await loader.ensure();
  expect([loader.state.value, loader.data.value, loads.length]).toEqual(['ready', 'masks', 2]);
});
