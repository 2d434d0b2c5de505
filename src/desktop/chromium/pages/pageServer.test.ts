import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { type IncomingMessage, request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type PageServer, startPageServer } from './pageServer';

const root = mkdtempSync(join(tmpdir(), 'page-server-'));
let server: PageServer;
let calls = 0;

beforeAll(async () => {
  const folder = join(root, 'pages');
  mkdirSync(folder);
  writeFileSync(join(folder, 'picker.html'), '<head></head>');
  writeFileSync(join(root, 'secret.json'), '{}');
  server = await startPageServer({
    folder,
    beginDocument: () => '',
    connected() {},
    called() {
      calls += 1;
      return new Uint8Array();
    },
  });
});

afterAll(() => {
  server.close();
  rmSync(root, { recursive: true });
});

/** As it stands, without what browsers put right in an address. */
async function ask(path: string, headers: Record<string, string> = {}, method = 'GET') {
  const { port, pathname } = new URL(server.baseAddress);
  const asked = request({ port, path: path.replace('SECRET/', pathname), headers, method }).end();
  const [response] = (await once(asked, 'response')) as [IncomingMessage];
  response.resume();
  return response.statusCode;
}

test('serves its folder, and only to who knows the secret and means this server', async () => {
  const { host, origin } = new URL(server.baseAddress);
  expect(await ask('SECRET/picker.html', { host })).toBe(200);
  expect(await ask('SECRET/picker.html', { host: 'elsewhere.example' })).toBe(404);
  expect(await ask('/picker.html', { host })).toBe(404);
  for (const path of ['../secret.json', '..%2Fsecret.json', 'a/..%2f..%2fsecret.json', '%00']) {
    expect(await ask(`SECRET/${path}`, { host }), path).toBe(404);
  }

  expect(await ask('SECRET/call', { host, origin: 'http://elsewhere.example' }, 'POST')).toBe(404);
  expect(calls).toBe(0);
  expect(await ask('SECRET/call', { host, origin }, 'POST')).toBe(200);
  expect(calls).toBe(1);
});

test.each([
  ['portal.html?windowKey=menu#top', { page: 'portal', query: { windowKey: 'menu' } }],
  ['portal.html', { page: 'portal', query: {} }],
  ['portal.html%2F..%2Fpicker.html', undefined],
  ['other.html', undefined],
])('knows which page "%s" is', (path, address) => {
  expect(server.parseAddress(server.baseAddress + path)).toEqual(address);
  expect(server.parseAddress(`http://127.0.0.1/${path}`)).toBeUndefined();
});
