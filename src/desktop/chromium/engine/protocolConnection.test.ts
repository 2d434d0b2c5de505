/*
 * Feeds connectProtocol zero-terminated messages through an in-memory stream, to see what a
 * detached session leaves behind.
 */
import { PassThrough } from 'node:stream';
import { expect, test, vi } from 'vitest';
import { connectProtocol } from './protocolConnection';

test('a page that has closed is forgotten, with all who listened to it or waited for it', async () => {
  const input = new PassThrough();
  const say = async (...messages: object[]) => {
    input.write(messages.map(message => `${JSON.stringify(message)}\0`).join(''));
    // Messages are received in microtasks, which have all run before setImmediate resolves.
    await new Promise(setImmediate);
  };
  const protocol = connectProtocol(new PassThrough(), input);
  const session = protocol.session('page-1');
  const listener = vi.fn();
  session.on('Page.loadEventFired', listener);
  const loaded = { sessionId: 'page-1', method: 'Page.loadEventFired', params: {} };
  // Attached before the page detaches, else the rejection would find no handler.
  const answer = expect(session.send('Page.reload')).rejects.toThrow('closed');

  await say(
    loaded,
    { method: 'Target.detachedFromTarget', params: { sessionId: 'page-1' } },
    loaded,
  );
  await answer;
  expect(listener).toHaveBeenCalledOnce();
});
