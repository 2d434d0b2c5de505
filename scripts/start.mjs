import { prepare } from './prepare.mjs';

/** The program at its job, with the stand-in device service as its partner. */

await prepare();
await import('../dist/device-service/start.js');
