/*
 * Checks when a mouse move held back by a left-out frame reaches the message bus, with frames run
 * by hand in place of the browser's. Before each test one move is posted during a gap, and the
 * first frame passes without it. The test then posts what comes later and runs the second frame.
 */
import '../../../../bridge/testTransport';
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { subscribeColorPickerMessages } from '../../state/messages/messageBus';
import { postColorPickMouseMessage as post } from './postMouseMessage';

let isGap = false;
vi.mock('../../../kit/frameGaps', () => ({ isFrameLeftOut: () => isGap }));

let callbacks: (() => void)[] = [];
vi.stubGlobal('requestAnimationFrame', (callback: () => void) => callbacks.push(callback));
const runFrame = () => {
  // The list is swapped first, because a callback that asks for another frame must wait for the
  // next runFrame().
  const ofFrame = callbacks;
  callbacks = [];
  for (const callback of ofFrame) callback();
};

let heard: string[] = [];
const stop = subscribeColorPickerMessages(({ payload: { key, x } }) => heard.push(`${key} ${x}`));
afterAll(() => {
  stop();
  vi.unstubAllGlobals();
});

/** The first move comes in a frame that is left out. */
beforeEach(() => {
  heard = [];
  isGap = true;
  post('MouseMove', 1, 0, 'test');
  isGap = false;
  runFrame();
  expect(heard).toEqual([]);
});

test.each([
  ['comes with the next frame', [], ['MouseMove 1']],
  ['is forgotten for a newer one', ['MouseMove'], ['MouseMove 2']],
  ['comes before the release', ['MouseUp'], ['MouseMove 1', 'MouseUp 2']],
] as const)('a move that has to wait %s', (_, later, messages) => {
  for (const key of later) post(key, 2, 0, 'test');
  runFrame();
  expect(heard).toEqual(messages);
});
