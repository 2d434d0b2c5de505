import {
  appLanguageChangeType,
  WebSocketNotificationMethod,
} from '../../common/protocol/deviceServiceTexts';
import { appLanguageChangeDataSchema } from '../../common/protocol/pickerMessages';
import { userConfigSaveFileName, userConfigSignalKey } from '../../common/userConfig';
import { perDesktop } from '../../desktop/current';
import { subscribeWebSocketServerNotification } from '../hub/deviceMessages';
import { logger } from '../shell/logger';
import { loadFileSignal, updateFileSignal } from '../shell/signalStore';

const language = perDesktop(() => ({
  /** One change after the other, each of which starts from what the one before has stored. */
  lastChange: Promise.resolve() as Promise<void>,
}));

/** The interface follows the language of the device service: pages take it from the user's settings. */
export function setupWebSocketJavaLanguageSync(): void {
  subscribeWebSocketServerNotification(({ method, params }) => {
    if (method !== WebSocketNotificationMethod.AppJavaNotification) return;
    if (params.type !== appLanguageChangeType) return;
    const { locale } = appLanguageChangeDataSchema.parse(params.data);
    const code = normalizeLanguageCode(locale);
    if (code === '') return;
    language.lastChange = language.lastChange
      .then(() => setUserConfigLanguage(code))
      .catch(error => logger.error(`[websocket-server] language ${code} not stored:`, error));
  });
}

/** "zh_CN" becomes "zh-CN". */
function normalizeLanguageCode(locale: string): string {
  return locale.trim().replaceAll('_', '-');
}

function getUserConfigContent(value: { content?: unknown }): Record<string, unknown> {
  const { content } = value;
  const isRecord = typeof content === 'object' && content !== null && !Array.isArray(content);
  return isRecord ? (content as Record<string, unknown>) : {};
}

async function setUserConfigLanguage(code: string): Promise<void> {
  const saveFileName = userConfigSaveFileName;
  const stored = await loadFileSignal(userConfigSignalKey, { saveFileName, content: {} });
  const content = getUserConfigContent(stored);
  if (content.language === code) return;
  await updateFileSignal(userConfigSignalKey, {
    ...stored,
    saveFileName,
    isLoaded: true,
    content: { ...content, language: code },
  });
}
