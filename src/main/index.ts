import { createDesktop } from '../desktop/createDesktop';
import { desktop, installDesktop } from '../desktop/current';
import { envMainOnlyColorPicker } from './shell/buildFlags';
import { giveUp } from './shell/giveUp';
import { initTranslations } from './shell/i18n';
import { removeLegacyLogs } from './shell/legacyLogs';
import { cropOversizedLogFile, flushLogFile } from './shell/logFile';
import { logger, logToErrorConsole, openLog } from './shell/logger';
import { writeAllChangesNow } from './shell/signalFile';
import { flushSignalFiles } from './shell/signalStore';
import { joinUserDataPath } from './shell/userData';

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
// Not seen on a real macOS yet: it may keep typed text from the pickers. "accessory" is the next to try.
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

// Not awaited: Electron is ready only once this module has run.
desktop.app
  .whenReady()
  // Read only now, while Chromium starts on Linux.
  .then(() => import('./start'))
  .then(({ start }) => start())
  .catch(error => giveUp('[start] Morvane Console cannot start:', error));

async function quit(): Promise<void> {
  // When its user logs off, Windows ends the process at the first pause.
  writeAllChangesNow();
  await flushSignalFiles();
  await flushLogFile();
  desktop.app.quit();
}
