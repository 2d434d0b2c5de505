/*
 * Turns failures into the error object of an error envelope and back into something that can be
 * thrown. Handlers throw WebSocketRpcError to choose a code; toWebSocketError translates whatever
 * was thrown, and formatSchemaIssues makes a short message from a failed parse.
 */
import { z } from 'zod';

/** The first five have the meaning that JSON-RPC 2.0 gives them. */
export enum WebSocketErrorCode {
  ParseError = -32700,
  InvalidRequest = -32600,
  MethodNotFound = -32601,
  InvalidParams = -32602,
  InternalError = -32603,
  /**
   * From here on the codes lie in the range that JSON-RPC leaves to each server.
   */
  ServerError = -32001,
  HandshakeRequired = -32002,
  DeviceNotRegistered = -32003,
  DeviceNotConnected = -32004,
}

export const webSocketErrorObjectSchema = z.object({
  code: z.number(),
  message: z.string(),
  data: z.unknown().optional(),
});
export type WebSocketErrorObject = z.infer<typeof webSocketErrorObjectSchema>;

/** A failure that travels as an error envelope: thrown by handlers, raised for a refused request. */
export class WebSocketRpcError extends Error {
  override readonly name = 'WebSocketRpcError';
  readonly code: number;
  readonly data: unknown;

  constructor({ code, message, data }: WebSocketErrorObject) {
    super(message);
    this.code = code;
    this.data = data;
  }
}

export function toWebSocketError(thrown: unknown): WebSocketErrorObject {
  // Must come first: a WebSocketRpcError is an Error too and would lose its own code below.
  if (thrown instanceof WebSocketRpcError) return { code: thrown.code, message: thrown.message };
  if (thrown instanceof Error) {
    return { code: WebSocketErrorCode.InvalidParams, message: thrown.message };
  }
  return { code: WebSocketErrorCode.InternalError, message: String(thrown) };
}

interface SchemaIssue {
  path: PropertyKey[];
  message: string;
}

const MAX_NAMED_ISSUES = 3;

/** "params.shapeIds.2: Invalid input; params.deviceId: …" */
export function formatSchemaIssues(issues: readonly SchemaIssue[]): string {
  // String is needed since a path may hold a symbol, on which join would throw. An issue with the
  // message as a whole has an empty path and is named "message".
  const named = issues
    .slice(0, MAX_NAMED_ISSUES)
    .map(({ path, message }) => `${path.map(String).join('.') || 'message'}: ${message}`);
  // Of five issues, three are named and "and 2 more" follows; no issues give an empty text.
  const others = issues.length - named.length;
  return [...named, ...(others > 0 ? [`and ${others} more`] : [])].join('; ');
}
