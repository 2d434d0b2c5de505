/*
 * Declares which parameters each notification method must carry and joins the declarations in one
 * union that picks the schema by `method`. `isKnownNotification` looks only at the message type
 * and the method name, so it relies on an earlier check of the parameters. The function for the
 * error text runs the whole union again to say which parameters failed.
 */
import { z } from 'zod';
import { defineWebSocketNotification } from './defineMethods';
import { WebSocketNotificationMethod } from './deviceServiceTexts';
import type { WebSocketMessage, WebSocketNotification } from './envelope';
import { formatSchemaIssues } from './errors';

export const webSocketNotificationMethodSet: ReadonlySet<string> = new Set(
  Object.values(WebSocketNotificationMethod),
);

const text = z.string().min(1);

/**
 * `data` may be anything or absent; only the device and the type of the notification must be
 * non-empty strings.
 */
const appJavaNotificationParamsSchema = z.object({
  deviceId: text,
  type: text,
  data: z.unknown().optional(),
});
const appJavaNotificationNotification = defineWebSocketNotification(
  WebSocketNotificationMethod.AppJavaNotification,
  appJavaNotificationParamsSchema,
);

const windowJavaNotificationParamsSchema = appJavaNotificationParamsSchema.extend({
  windowId: z.int().positive(),
});
const windowJavaNotificationNotification = defineWebSocketNotification(
  WebSocketNotificationMethod.WindowJavaNotification,
  windowJavaNotificationParamsSchema,
);

/**
 * The same schema object, so a change to the parameters of the Java notification changes these
 * too.
 */
const windowElectronNotificationParamsSchema = windowJavaNotificationParamsSchema;
const windowElectronNotificationNotification = defineWebSocketNotification(
  WebSocketNotificationMethod.WindowElectronNotification,
  windowElectronNotificationParamsSchema,
);

/** One control of the controller was turned, pressed or released. */
const signalDataParamsSchema = z.object({
  deviceId: z.string(),
  sn: z.string(),
  shapeId: z.number(),
  up: z.boolean(),
  reverse: z.boolean(),
  timestamp_us: z.number(),
});
export type SignalDataParams = z.infer<typeof signalDataParamsSchema>;
const signalDataNotification = defineWebSocketNotification(
  WebSocketNotificationMethod.SignalData,
  signalDataParamsSchema,
);
const signalOriginalDataNotification = defineWebSocketNotification(
  WebSocketNotificationMethod.SignalOriginalData,
  signalDataParamsSchema,
);

/**
 * A method needs an entry here as well as in `WebSocketNotificationMethod`. The set above takes
 * its names from that object, so a method found only there would pass `isKnownNotification`
 * without a schema for its parameters.
 */
export const webSocketKnownNotificationSchema = z.discriminatedUnion('method', [
  appJavaNotificationNotification.notificationSchema,
  windowJavaNotificationNotification.notificationSchema,
  signalDataNotification.notificationSchema,
  signalOriginalDataNotification.notificationSchema,
  windowElectronNotificationNotification.notificationSchema,
]);
export type WebSocketKnownNotification = z.infer<typeof webSocketKnownNotificationSchema>;

/** For a message whose parameters the main process has checked. */
export const isKnownNotification = (
  message: WebSocketMessage,
): message is WebSocketKnownNotification =>
  message.type === 'notification' && webSocketNotificationMethodSet.has(message.method);

export function getKnownNotificationInvalidParamsMessage(
  notification: WebSocketNotification,
): string {
  // Only the issues are of interest; the parsed copy is dropped. If the notification matches after
  // all, the text names the method alone.
  const { error } = webSocketKnownNotificationSchema.safeParse(notification);
  return error
    ? `Invalid params (${notification.method}): ${formatSchemaIssues(error.issues)}`
    : `Invalid params: ${notification.method}`;
}
