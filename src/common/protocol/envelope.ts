/*
 * Defines the four kinds of WebSocket messages, with guards to recognise them and functions to
 * make them. All share an id and a timestamp, and type tells them apart. Params and results stay
 * unknown at this level; the schemas built with defineWebSocketRequest and
 * defineWebSocketNotification narrow them for a single method.
 */
import { z } from 'zod';
import { randomUuid } from '../randomUuid';
import { type WebSocketErrorObject, webSocketErrorObjectSchema } from './errors';

const WebSocketMessageType = {
  Request: 'request',
  Response: 'response',
  Error: 'error',
  Notification: 'notification',
} as const;

/**
 * Notifications need an id as well, although no response refers to it.
 */
const webSocketEnvelopeBaseSchema = z.object({ id: z.string(), timestamp: z.number() });

export const webSocketRequestSchema = webSocketEnvelopeBaseSchema.extend({
  type: z.literal(WebSocketMessageType.Request),
  method: z.string(),
  params: z.unknown().optional(),
});
/**
 * The result is optional because JSON drops undefined: the response of a handler that returns
 * nothing arrives without the field and must still pass.
 */
export const webSocketResponseSchema = webSocketEnvelopeBaseSchema.extend({
  type: z.literal(WebSocketMessageType.Response),
  result: z.unknown().optional(),
});
export const webSocketErrorResponseSchema = webSocketEnvelopeBaseSchema.extend({
  type: z.literal(WebSocketMessageType.Error),
  error: webSocketErrorObjectSchema,
});
export const webSocketNotificationSchema = webSocketEnvelopeBaseSchema.extend({
  type: z.literal(WebSocketMessageType.Notification),
  method: z.string(),
  params: z.unknown().optional(),
});
/**
 * Chooses the schema by type alone, so a failed parse reports the issues of that one kind and not
 * of all four.
 */
const webSocketMessageSchema = z.discriminatedUnion('type', [
  webSocketRequestSchema,
  webSocketResponseSchema,
  webSocketErrorResponseSchema,
  webSocketNotificationSchema,
]);

export type WebSocketRequest = z.infer<typeof webSocketRequestSchema>;
export type WebSocketResponse = z.infer<typeof webSocketResponseSchema>;
export type WebSocketErrorResponse = z.infer<typeof webSocketErrorResponseSchema>;
export type WebSocketNotification = z.infer<typeof webSocketNotificationSchema>;
export type WebSocketMessage = z.infer<typeof webSocketMessageSchema>;

/**
 * The guards only test. The value keeps its identity and any extra fields, which a parse would
 * have stripped from its copy.
 */
export const isWebSocketMessage = (value: unknown): value is WebSocketMessage =>
  webSocketMessageSchema.safeParse(value).success;
export const isRequest = (value: unknown): value is WebSocketRequest =>
  webSocketRequestSchema.safeParse(value).success;
export const isResponse = (value: unknown): value is WebSocketResponse =>
  webSocketResponseSchema.safeParse(value).success;
export const isErrorResponse = (value: unknown): value is WebSocketErrorResponse =>
  webSocketErrorResponseSchema.safeParse(value).success;
export const isNotification = (value: unknown): value is WebSocketNotification =>
  webSocketNotificationSchema.safeParse(value).success;

/**
 * A fresh id is made unless the caller passes one. The response repeats it, so it must be unique
 * among the requests still waiting.
 */
export function makeRequest(
  method: string,
  params: unknown,
  id: string = randomUuid(),
): WebSocketRequest {
  return { id, type: WebSocketMessageType.Request, method, params, timestamp: Date.now() };
}

/**
 * Takes the id of the request it answers, never a new one; otherwise the sender can't match the
 * two.
 */
export function makeResponse(id: string, result: unknown): WebSocketResponse {
  return { id, type: WebSocketMessageType.Response, result, timestamp: Date.now() };
}

export function makeErrorResponse(id: string, error: WebSocketErrorObject): WebSocketErrorResponse {
  return { id, type: WebSocketMessageType.Error, error, timestamp: Date.now() };
}

export function makeNotification(
  method: string,
  params: unknown,
  id: string = randomUuid(),
): WebSocketNotification {
  return { id, type: WebSocketMessageType.Notification, method, params, timestamp: Date.now() };
}

/** The device that a message names in its parameters; null when it names none. */
export function getMessageDeviceId(message: unknown): string | null {
  // The cast proves nothing, hence the optional chaining and the check below. A null message, null
  // params, a deviceId of 7 and an empty one all give null.
  const deviceId = (message as { params?: { deviceId?: unknown } | null } | null)?.params?.deviceId;
  return typeof deviceId === 'string' && deviceId !== '' ? deviceId : null;
}
