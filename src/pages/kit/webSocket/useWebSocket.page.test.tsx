/*
 * Renders a component with the hook in strict mode and checks that the client survives rerenders
 * while its handlers follow them, and that unmounting ends delivery.
 */
import { StrictMode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { expect, test } from 'vitest';
import { testTransport } from '../../../bridge/testTransport';
import { makeNotification, makeResponse } from '../../../common/protocol/envelope';
import type { WebSocketClient } from './createWebSocketClient';
import { useWebSocket } from './useWebSocket';

/**
 * A set, so a second client from a later render would show in its size.
 */
const clients = new Set<WebSocketClient>();
const heard: string[] = [];

function Listener({ name }: { name: string }) {
  clients.add(useWebSocket({ onMessage: ({ type }) => heard.push(`${name} ${type}`) }));
  return null;
}

test('a component keeps one client and hears with the handlers of its latest render', async () => {
  const root = createRoot(document.createElement('div'));
  // `flushSync` commits the render, with the layout effect that stores the new handlers, before
  // the next message arrives.
  const render = (name: string) =>
    flushSync(() =>
      root.render(
        <StrictMode>
          <Listener name={name} />
        </StrictMode>,
      ),
    );
  const arrive = () => testTransport.emit('WebSocketMessage', makeNotification('x', {}));

  render('first');
  const [client] = clients;
  const answer = client?.sendRequest('heartbeat/ping', {});
  arrive();
  render('second');
  arrive();
  expect(heard).toEqual(['first notification', 'second notification']);
  const [text = ''] = testTransport.sentOn('WebSocketSend').at(-1) ?? [];
  testTransport.emit('WebSocketMessage', makeResponse(JSON.parse(text).id, {}));
  expect(await answer).toEqual({});

  root.unmount();
  arrive();
  // The third entry is the answer to the ping; the message after the unmount adds none.
  expect(heard).toHaveLength(3);
  expect(clients.size).toBe(1);
});
