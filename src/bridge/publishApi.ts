import { isLogLevel, MAIN_LOG_CHANNEL } from '../common/logLine';
import type { PageTransport } from '../common/pageTransport';
import { createApi } from './api';

// Every page imports this file before all else, since its modules use `api` while they load.

function publishApi(transport: PageTransport): void {
  globalThis.api = createApi(transport);
  transport.on(MAIN_LOG_CHANNEL, (level, line) => {
    const isLoud = level === 'error' || level === 'warn' || level === 'info';
    if (isLogLevel(level)) console[isLoud ? level : 'debug'](line);
  });
}

if (globalThis.desktopTransport) publishApi(globalThis.desktopTransport);
else console.error('[page-bridge] no api: this page was not opened by the desktop');
