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
import { giveUp } from './shell/giveUp';
import { setupI18n } from './shell/i18n';
import { logger } from './shell/logger';
import { setupSharedColorStore } from './shell/sharedColorStore';
import { setupIpcSignals } from './shell/signalStore';
import { setupWindowControls } from './shell/windowControls';

/** Once the desktop is ready. */
export async function start(): Promise<void> {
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
