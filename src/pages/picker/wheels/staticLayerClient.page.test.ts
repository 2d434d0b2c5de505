/*
 * Checks how requests for hue rings are held back while a worker is busy. The fake worker notes
 * each layer it is sent and answers only when told to, and the render scale serves as a label to
 * tell the rings apart.
 */
import { expect, it, vi } from 'vitest';
import type { HueRingLayer } from '../../../workers/wheels/staticLayers';
import { ring } from '../../../workers/wheels/wheels.fixtures';
import { createStaticLayerClient } from './staticLayerClient';

const nextFrame = () => new Promise(requestAnimationFrame);

const ringOf = (renderScale: number): HueRingLayer => ({
  type: 'ring',
  geometry: ring,
  renderScale,
  hueRingSize: 230,
  psHueRing: false,
});

/** Answers when the test says so. */
function createSlowWorker() {
  const asked: HueRingLayer[] = [];
  const worker = {
    postMessage: (layer: HueRingLayer) => asked.push(layer),
    terminate: () => {},
  } as unknown as Worker;
  // Sends back the layer asked for last. Without a bitmap it is the answer for a ring that could
  // not be drawn.
  const answer = (bitmap?: object) =>
    worker.onmessage?.(new MessageEvent('message', { data: { layer: asked.at(-1), bitmap } }));
  const scalesAsked = () => asked.map(({ renderScale }) => renderScale);
  return { worker, start: vi.fn(() => worker), answer, scalesAsked };
}

it('has one ring drawn at a time, then the newest that is wanted', async () => {
  const { start, answer, scalesAsked } = createSlowWorker();
  const onPicture = vi.fn();
  const client = createStaticLayerClient(start, onPicture);
  // Creating the client must not start the worker; the first drawing does.
  expect(start).not.toHaveBeenCalled();
  for (const scale of [1, 2, 3]) client.request(ringOf(scale));
  // Two frames go by without an answer, which shows that it is the answer the queue waits for, not
  // just the next frame.
  await nextFrame();
  await nextFrame();
  // Takes the place of 3, as 3 had taken that of 2: neither is ever sent.
  client.request(ringOf(4));
  expect(scalesAsked()).toEqual([1]);
  answer({});
  expect(scalesAsked()).toEqual([1, 4]);
  expect(onPicture).toHaveBeenCalledOnce();
  // In the same frame the next one waits.
  answer({});
  client.request(ringOf(5));
  expect(scalesAsked()).toEqual([1, 4]);
  await expect.poll(scalesAsked).toEqual([1, 4, 5]);
});

it('goes on after a picture that could not be drawn, and after an error of the worker', async () => {
  const { worker, start, answer, scalesAsked } = createSlowWorker();
  const client = createStaticLayerClient(start, () => {});
  client.request(ringOf(1));
  client.request(ringOf(2));
  // No picture comes, yet the queue has to be told that the worker is free, or 2 would wait
  // forever.
  answer();
  await expect.poll(scalesAsked).toEqual([1, 2]);
  client.request(ringOf(3));
  // An error stands in for the answer to 2, so that 3 gets its turn.
  worker.onerror?.(new ErrorEvent('error', { message: 'out of memory' }));
  await expect.poll(scalesAsked).toEqual([1, 2, 3]);
});
