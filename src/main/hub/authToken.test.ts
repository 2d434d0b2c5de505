import { expect, test, vi } from 'vitest';
import { logger } from '../shell/logger';
import { createWebSocketAuthToken } from './authToken';

test('a token is taken from the settings, or made anew where it is missing or malformed', () => {
  const supplied = `${'0a'.repeat(16)}$`;
  vi.stubEnv('MORVANE_WS_AUTH_TOKEN', supplied);
  expect(createWebSocketAuthToken()).toBe(supplied);

  const warn = vi.spyOn(logger, 'warn').mockImplementation(() => {});
  for (const malformed of ['', 'secret', supplied.toUpperCase(), `${supplied}\n`]) {
    vi.stubEnv('MORVANE_WS_AUTH_TOKEN', malformed);
    const tokens = [createWebSocketAuthToken(), createWebSocketAuthToken()];
    expect(new Set([supplied, ...tokens]).size).toBe(3);
    for (const token of tokens) expect(token).toMatch(/^[0-9a-f]{32}\$$/);
    if (malformed) expect(warn.mock.lastCall?.join()).not.toContain(malformed);
  }
});
