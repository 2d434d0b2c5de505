import { desktop, perDesktop } from '../../../desktop/current';
import type { ForegroundApplication } from '../../../desktop/desktop';
import type { NativeModule, WintabResult } from '../../../desktop/nativeModule';
import { logger } from '../../shell/logger';
import { loadNativeModules, startNativeArea } from '../native/nativeModules';
import { onColorPickWindowPressRelease } from './insidePress';

// Windows: a press in a picker can cost the painting application the pressure of its pen. It gets that
// back when the press ends.

const AREA = 'color-pick-pressure-restore';

const front = perDesktop(() => ({
  /** The last program in front that was not this one; nothing while a picker itself is in front. */
  drawingApp: undefined as ForegroundApplication | undefined,
}));

export function setupColorPickPressureRestore(): void {
  if (desktop.os !== 'win32') return;
  const initManagers = (module: NativeModule) => {
    const result = module.initWintabManagers?.();
    if (result) logger.info(`[${AREA}] manager-init ${describe(result, ['status', ...MANAGERS])}`);
  };
  startNativeArea(AREA, initManagers, 'Failed to initialize color-pick pressure restore');
  desktop.input.onForegroundChange(syncDrawingApp);
  void readDrawingApp();
  onColorPickWindowPressRelease(() => resumeDrawingAppWintabAfterColorPick('inside-press-release'));
}

async function readDrawingApp(): Promise<void> {
  try {
    syncDrawingApp(await desktop.input.foregroundApplication());
  } catch (error) {
    logger.warn(
      `[${AREA}] initial active window unavailable, waiting for foreground changes`,
      error,
    );
  }
}

function syncDrawingApp(application: ForegroundApplication | undefined): void {
  front.drawingApp = application?.processId === desktop.app.processId ? undefined : application;
}

function resumeDrawingAppWintabAfterColorPick(reason: string): void {
  const module = loadNativeModules(AREA);
  if (!module?.resumeProcessWintab || !front.drawingApp) return;
  const { processId, name } = front.drawingApp;
  try {
    const result = module.resumeProcessWintab(processId);
    const fields = ['status', 'mode', 'changed', 'elapsedMs', ...MANAGERS] as const;
    logger.info(
      `[${AREA}] reason=${reason} app="${name}" pid=${processId} ${describe(result, fields)}`,
    );
  } catch (error) {
    logger.error(`color-pick pressure restore failed reason=${reason}`, error);
  }
}

const MANAGERS = ['nManagers', 'openManagers'] as const;

function describe(result: WintabResult, fields: readonly (keyof WintabResult)[]): string {
  const values = { ...result, changed: Number(result.changed ?? 0) };
  return fields.map(field => `${field}=${values[field] ?? '-'}`).join(' ');
}
