import {
  appLanguageChangeType,
  WebSocketNotificationMethod,
} from '../../common/protocol/deviceServiceTexts';
import { appLanguageChangeDataSchema } from '../../common/protocol/pickerMessages';
import { subscribeWebSocketServerNotification } from '../hub/deviceMessages';
import { configureLanguage } from '../shell/i18n';

/** The interface follows the language of the device service: pages take it from the user's settings. */
export function setupWebSocketJavaLanguageSync(): void {
  subscribeWebSocketServerNotification(({ method, params }) => {
    if (method !== WebSocketNotificationMethod.AppJavaNotification) return;
    if (params.type !== appLanguageChangeType) return;
    const { locale } = appLanguageChangeDataSchema.parse(params.data);
    const code = normalizeLanguageCode(locale);
    if (code !== '') configureLanguage(code);
  });
}

/** "zh_CN" becomes "zh-CN", and Java's "zh_TW_#Hant" becomes "zh-Hant-TW". */
function normalizeLanguageCode(locale: string): string {
  const [language, ...parts] = locale.trim().split(/[_-]+/);
  const script = parts.find(part => part.startsWith('#'));
  const others = parts.filter(part => part !== script);
  return [language, script?.slice(1), ...others].filter(Boolean).join('-');
}
