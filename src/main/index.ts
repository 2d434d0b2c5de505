import { createDesktop } from '../desktop/createDesktop';
import { desktop, installDesktop } from '../desktop/current';
import { openConsole } from './console/openConsole';
import { setupWebSocketServer } from './hub/setupWebSocketServer';
import { prepareFirstPicker } from './picker/life/waitingPicker';
import { setupColorPick } from './picker/setupColorPick';
import { setupPortal } from './portal/setupPortal';
import { setupWebSocketColorPickUpdateSync } from './service/colorSync';
import { setupWebSocketJavaLanguageSync } from './service/languageSync';
import { setupWebSocketServerProxy } from './service/pageBridge';
import { setupWebSocketWindowManagement } from './service/windowRequests';
import { setupApplicationMenu } from './shell/applicationMenu';
import { envMainOnlyColorPicker } from './shell/buildFlags';
import { setupBuildIn } from './shell/consoleData/setupBuildIn';
import { setupPreset } from './shell/consoleData/setupPreset';
import { initTranslations, setupI18n } from './shell/i18n';
import { removeLegacyLogs } from './shell/legacyLogs';
import { cropOversizedLogFile, flushLogFile } from './shell/logFile';
import { logger, logToErrorConsole, openLog } from './shell/logger';
import { setupSharedColorStore } from './shell/sharedColorStore';
import { flushSignalFiles, setupIpcSignals } from './shell/signalStore';
import { joinUserDataPath } from './shell/userData';
import { setupWindowControls } from './shell/windowControls';

installDesktop(
  await createDesktop({
    // Without windows, standard error is where the user looks.
    log: (level, ...parts) => {
      if (level === 'error') logToErrorConsole(...parts);
      else logger[level](...parts);
    },
  }),
);
desktop.app.setUserDataFolder(joinUserDataPath());

const startupCleanupError = cropOversizedLogFile();
openLog();
if (startupCleanupError) {
  logger.error('[log] the log file could not be cropped:', startupCleanupError);
}
initTranslations();
removeLegacyLogs();

if (desktop.os === 'win32') {
  // Pickers lie hidden or covered most of the time and must answer at once when they are shown.
  desktop.app.appendEngineSwitch('disable-renderer-backgrounding');
  desktop.app.appendEngineSwitch('disable-backgrounding-occluded-windows');
  desktop.app.appendEngineSwitch('enable-features', 'DirectManipulationStylus');
}
if (envMainOnlyColorPicker) desktop.app.setActivationPolicy('prohibited');

// The device service ends this process; closing windows never does.
for (const signal of ['SIGTERM', 'SIGINT', 'SIGHUP']) process.on(signal, quit);
// Where a starter of ours stands between, its end is the only sign.
process.on('disconnect', quit);
// The device service may stop listening to us before that.
process.stdout.on('error', () => {});
process.stderr.on('error', () => {});
// A fault in one window must not take the others down.
process.on('uncaughtException', error => logger.error('[main] uncaught:', error));

desktop.app
  .whenReady()
  .then(start, error => giveUp('[start] Morvane Console cannot start:', error));

async function start(): Promise<void> {
  logger.info('Application ready');
  setupApplicationMenu();
  setupIpcSignals();
  setupWindowControls();
  setupI18n();
  setupPreset();
  setupBuildIn();
  setupPortal();
  setupColorPick();
  setupSharedColorStore();
  prepareFirstPicker();
  try {
    await setupWebSocketServer();
  } catch (error) {
    // The device service would wait for the port for ever.
    return giveUp('[websocket-server] no port could be had:', error);
  }
  // In the same turn, before the first message can come in.
  setupWebSocketServerProxy();
  setupWebSocketWindowManagement();
  setupWebSocketJavaLanguageSync();
  setupWebSocketColorPickUpdateSync();
  if (!envMainOnlyColorPicker) openConsole();
}

async function giveUp(why: string, error: unknown): Promise<void> {
  logToErrorConsole(why, error instanceof Error ? error.message : error);
  await flushLogFile();
  process.exit(1);
}

async function quit(): Promise<void> {
  await flushSignalFiles();
  await flushLogFile();
  desktop.app.quit();
}
