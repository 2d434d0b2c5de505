import { EventEmitter } from 'node:events';
import { expect, test } from 'vitest';
import { WebSocket } from 'ws';
import type { ChromiumPage } from './chromiumPage';
import { decodeMessage, encodeMessage } from './messageCodec';
import { createPageMessageHub } from './pageMessages';

test('a document that connects twice is not cut off, and heard once, when the first socket closes', () => {
  const page = { id: 1, greetDocument() {} } as ChromiumPage;
  const heard: unknown[] = [];
  const cutOff = () => heard.push('cut off');
  const hub = createPageMessageHub({ findPage: () => page, log() {}, cutOff });
  hub.onOneWay('Say', (_page, text) => void heard.push(text));
  const documentId = hub.expectDocument(page.id);
  const connect = () => {
    const socket = Object.assign(new EventEmitter(), { readyState: WebSocket.OPEN, send() {} });
    hub.connect({ pageId: page.id, documentId }, socket as unknown as WebSocket);
    return socket;
  };
  const message = encodeMessage([[1, 'Say', ['hello'], false]]);
  const first = connect();
  first.emit('message', message);
  const second = connect();
  first.emit('close');
  second.emit('message', message);
  expect(heard).toEqual(['hello']);
});

test('what is sent to a page that starts anew reaches its new document, not the one that is going', () => {
  const page = { id: 1, greetDocument() {} } as ChromiumPage;
  const hub = createPageMessageHub({ findPage: () => page, log() {}, cutOff() {} });
  const connect = (documentId: string) => {
    const heard: unknown[] = [];
    const socket = Object.assign(new EventEmitter(), {
      readyState: WebSocket.OPEN,
      send: (message: string) => heard.push(decodeMessage(message)),
    });
    hub.connect({ pageId: page.id, documentId }, socket as unknown as WebSocket);
    return heard;
  };
  const oldDocument = hub.expectDocument(page.id);
  const heardByOld = connect(oldDocument);
  const newDocument = hub.expectDocument(page.id);
  hub.send(page.id, 'Show', []);
  // It was still on its way when the page was told to reload.
  const heardLate = connect(oldDocument);

  expect(connect(newDocument)).toEqual([{ event: 'Show', args: [] }]);
  expect([heardByOld, heardLate]).toEqual([[], []]);
});
