import { z } from 'zod';
import {
  webSocketErrorResponseSchema,
  webSocketResponseSchema,
} from '../../common/protocol/envelope';
import { webSocketKnownNotificationSchema } from '../../common/protocol/notifications';
import { webSocketKnownRequestSchema } from '../../common/protocol/requests';

const webSocketKnownMessageSchema = z.discriminatedUnion('type', [
  webSocketKnownNotificationSchema,
  webSocketKnownRequestSchema,
  webSocketResponseSchema,
  webSocketErrorResponseSchema,
]);
export type WebSocketKnownMessage = z.input<typeof webSocketKnownMessageSchema>;

/** An answer, or a request or notification that the protocol defines: all checks in one pass. */
export const isKnownMessage = (value: unknown): value is WebSocketKnownMessage =>
  webSocketKnownMessageSchema.safeParse(value).success;
