import { randomBytes, timingSafeEqual } from 'node:crypto';
import { logger } from '../shell/logger';

/** 32 lower-case hexadecimal digits and "$". */
const TOKEN_FORM = /^[0-9a-f]{32}\$$/;

let webSocketAuthToken = '';

/** Takes the token of the settings, or makes a random one where none is supplied. */
export function createWebSocketAuthToken(): string {
  const supplied = process.env.MORVANE_WS_AUTH_TOKEN;
  if (supplied && TOKEN_FORM.test(supplied)) {
    webSocketAuthToken = supplied;
  } else {
    if (supplied) {
      logger.warn(
        '[websocket-server] MORVANE_WS_AUTH_TOKEN has the wrong form, using a random one',
      );
    }
    webSocketAuthToken = `${randomBytes(16).toString('hex')}$`;
  }
  return webSocketAuthToken;
}

/** For log lines: a device service that errs may send the token in any part of any frame. */
export function hideAuthToken(text: string): string {
  const digits = webSocketAuthToken.slice(0, -1);
  return digits === '' ? text : text.replaceAll(digits, '…');
}

export function isValidWebSocketAuthToken(offered: string): boolean {
  const expectedBytes = Buffer.from(webSocketAuthToken);
  const offeredBytes = Buffer.from(offered);
  return (
    expectedBytes.length > 0 &&
    expectedBytes.length === offeredBytes.length &&
    timingSafeEqual(expectedBytes, offeredBytes)
  );
}
