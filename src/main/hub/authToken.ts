import { randomBytes, timingSafeEqual } from 'node:crypto';
import { perDesktop } from '../../desktop/current';
import { logger } from '../shell/logger';

/** 32 lower-case hexadecimal digits and "$". */
const TOKEN_FORM = /^[0-9a-f]{32}\$$/;

const auth = perDesktop(() => ({ token: '' }));

/** Takes the token of the settings, or makes a random one where none is supplied. */
export function createWebSocketAuthToken(): string {
  const supplied = process.env.MORVANE_WS_AUTH_TOKEN;
  if (supplied && TOKEN_FORM.test(supplied)) {
    auth.token = supplied;
  } else {
    if (supplied) {
      logger.warn(
        '[websocket-server] MORVANE_WS_AUTH_TOKEN has the wrong form, using a random one',
      );
    }
    auth.token = `${randomBytes(16).toString('hex')}$`;
  }
  return auth.token;
}

/** For log lines: a device service that errs may send the token in any part of any frame. */
export function hideAuthToken(text: string): string {
  const digits = auth.token.slice(0, -1);
  return digits === '' ? text : text.replaceAll(digits, '…');
}

export function isValidWebSocketAuthToken(offered: string): boolean {
  const expectedBytes = Buffer.from(auth.token);
  const offeredBytes = Buffer.from(offered);
  return (
    expectedBytes.length > 0 &&
    expectedBytes.length === offeredBytes.length &&
    timingSafeEqual(expectedBytes, offeredBytes)
  );
}
