import { prepare } from './prepare.mjs';

/** The program at its job, with the stand-in device service as its partner. */

prepare();
await import('../dist/device-service/start.js');
