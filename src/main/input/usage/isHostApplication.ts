import { desktop } from '../../../desktop/current';
import { logger } from '../../shell/logger';

/** In names of processes, which differ between systems. */
const HOST_APPLICATION_NAMES: Record<string, RegExp> = {
  CSP: /clip ?studio ?paint/i,
  PS: /photoshop/i,
  SAI: /SAI|^sai/,
  SAI2: /SAI|^sai/,
};

/** Pickers that a page has opened for itself belong to no device, and to every application. */
const LOCAL_DEVICE_PREFIX = 'ipc-local';

/** Whether the application in front is the one that the picker works for. */
export async function isHostApplication({
  application,
  deviceId,
}: {
  application?: string;
  deviceId: string;
}): Promise<boolean> {
  const foreground = await desktop.input.foregroundApplication().catch(error => {
    logger.warn('[color-pick-usage-record] getActiveWindow failed', error);
  });
  if (!foreground) return false;
  if (!application || deviceId.startsWith(LOCAL_DEVICE_PREFIX)) {
    return foreground.processId !== desktop.app.processId;
  }
  return HOST_APPLICATION_NAMES[application]?.test(foreground.name) ?? false;
}
