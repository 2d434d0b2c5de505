import { expect, it, vi } from 'vitest';
import type { CenterLayer, StaticLayer } from '../../../workers/wheels/staticLayers';
import { ring } from '../../../workers/wheels/wheels.fixtures';
import { createStaticLayerClient } from './staticLayerClient';

const nextFrame = () => new Promise(requestAnimationFrame);

function centerOf(hue: number): CenterLayer {
  const hslPlaneBase = { channel: 0, alpha: 0 };
  return { type: 'center', geometry: ring, renderScale: 1, mode: 'hsv', hue, hslPlaneBase };
}

/** Answers when the test says so. */
function createSlowWorker() {
  const asked: StaticLayer[] = [];
  const worker = {
    postMessage: (layer: StaticLayer) => asked.push(layer),
    terminate: () => {},
  } as unknown as Worker;
  const answer = (bitmap?: object) =>
    worker.onmessage?.(new MessageEvent('message', { data: { layer: asked.at(-1), bitmap } }));
  return { worker, asked, answer, huesAsked: () => asked.map(layer => (layer as CenterLayer).hue) };
}

it('has one picture drawn at a time, then the newest that is wanted', async () => {
  const { worker, answer, huesAsked } = createSlowWorker();
  const onPicture = vi.fn();
  const client = createStaticLayerClient(worker, onPicture);
  for (const hue of [1, 2, 3]) client.request(centerOf(hue));
  await nextFrame();
  await nextFrame();
  client.request(centerOf(4));
  expect(huesAsked()).toEqual([1]);
  answer({});
  expect(huesAsked()).toEqual([1, 4]);
  expect(onPicture).toHaveBeenCalledOnce();
  // In the same frame the next one waits.
  answer({});
  client.request(centerOf(5));
  expect(huesAsked()).toEqual([1, 4]);
  await expect.poll(huesAsked).toEqual([1, 4, 5]);
});

it('goes on after a picture that could not be drawn, and after an error of the worker', async () => {
  const { worker, answer, huesAsked } = createSlowWorker();
  const client = createStaticLayerClient(worker, () => {});
  client.request(centerOf(1));
  client.request(centerOf(2));
  answer();
  await expect.poll(huesAsked).toEqual([1, 2]);
  client.request(centerOf(3));
  worker.onerror?.(new ErrorEvent('error', { message: 'out of memory' }));
  await expect.poll(huesAsked).toEqual([1, 2, 3]);
});
