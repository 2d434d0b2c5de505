/*
 * Builds the description of one protocol method: its name, the schemas of its content and the
 * schema of the whole message. The general envelope is extended, so id, timestamp and type stay as
 * they are, while method narrows to one text and params to one shape.
 */
import { z } from 'zod';
import { webSocketNotificationSchema, webSocketRequestSchema } from './envelope';

function defineWebSocketRequestSchema<M extends string, P extends z.ZodType>(
  method: M,
  paramsSchema: P,
) {
  return webSocketRequestSchema.extend({ method: z.literal(method), params: paramsSchema });
}

function defineWebSocketNotificationSchema<M extends string, P extends z.ZodType>(
  method: M,
  paramsSchema: P,
) {
  return webSocketNotificationSchema.extend({ method: z.literal(method), params: paramsSchema });
}

export function defineWebSocketRequest<M extends string, P extends z.ZodType, R extends z.ZodType>(
  method: M,
  paramsSchema: P,
  resultSchema: R,
) {
  const requestSchema = defineWebSocketRequestSchema(method, paramsSchema);
  // The result schema stands apart because a response envelope carries no method: only the id
  // tells which request, and so which schema, it belongs to.
  return { method, paramsSchema, resultSchema, requestSchema };
}

export function defineWebSocketNotification<M extends string, P extends z.ZodType>(
  method: M,
  paramsSchema: P,
) {
  const notificationSchema = defineWebSocketNotificationSchema(method, paramsSchema);
  return { method, paramsSchema, notificationSchema };
}
