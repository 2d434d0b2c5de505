/*
 * Declares each request method with a schema for its parameters and one for its result, and
 * derives all else from the list `requests`. The union checks an incoming request and the types
 * name its parameters; the registry finds the result schema by method when an answer is to be
 * sent. Parameters are typed as they were sent and results as they come out of parsing, because
 * only the results go on in their parsed form.
 */
import { z } from 'zod';
import {
  colorPickApplicationSchema,
  colorPickConfigItemSchema,
  colorPickDangerousPanelReportsSchema,
  colorPickWindowModeSchema,
} from './colorPickConfig';
import { defineWebSocketRequest } from './defineMethods';
import { WebSocketRequestMethod } from './deviceServiceTexts';
import type { WebSocketRequest } from './envelope';
import { formatSchemaIssues } from './errors';
import { swatchCardConfigSchema } from './swatchCardConfig';

/**
 * Holds names only, taken from `WebSocketRequestMethod` and not from `requests`. It can tell an
 * unknown method from a known one whose parameters are wrong.
 */
export const webSocketRequestMethodSet: ReadonlySet<string> = new Set(
  Object.values(WebSocketRequestMethod),
);

const ConnectionStatus = { Connected: 'Connected', Disconnected: 'Disconnected' } as const;

/** The controller's link to the computer. */
enum ConnectionType {
  /**
   * These numbers are what is sent. `z.enum` takes the values of the enum and not its names, so 1
   * matches and "BT" does not; renumbering would change the protocol.
   */
  SERIAL = 0,
  BT = 1,
  USB_HID = 2,
  BT_DONGLE = 3,
}

/**
 * For members that may be missing but not empty: with `nullish()`, null passes and '' does not.
 */
const text = z.string().min(1);
/**
 * Zero, negative numbers and fractions are refused wherever a request names a window.
 */
const windowId = z.int().positive();

const handshakeInitParamsSchema = z.object({
  version: z.string(),
  pid: z.number(),
  token: z.string(),
});
const handshakeInitResultSchema = z.object({ version: z.string(), pid: z.number() });
const handshakeInitRequest = defineWebSocketRequest(
  WebSocketRequestMethod.HandshakeInit,
  handshakeInitParamsSchema,
  handshakeInitResultSchema,
);

const deviceUpdateInfoParamsSchema = z.object({
  deviceId: z.string(),
  type: z.string().nullish(),
  sku: z.string().nullish(),
  chipId: z.string().nullish(),
  sn: z.string().nullish(),
  connectionStatus: z.enum(ConnectionStatus).nullish(),
  connectionType: z.enum(ConnectionType).nullish(),
  model: z.string().nullish(),
  modelName: z.string().nullish(),
  firmwareVersion: z.string().nullish(),
});
/**
 * Apart from `deviceId`, each member may be null or missing, so one update need not tell
 * everything about a controller.
 */
export type DeviceUpdateInfoParams = z.infer<typeof deviceUpdateInfoParamsSchema>;
const deviceUpdateInfoResultSchema = z.object({ updated: z.boolean() });
const deviceUpdateInfoRequest = defineWebSocketRequest(
  WebSocketRequestMethod.DeviceUpdateInfo,
  deviceUpdateInfoParamsSchema,
  deviceUpdateInfoResultSchema,
);

/**
 * The parameters must be an object, if only an empty one; whatever it holds is accepted and kept.
 */
const heartbeatPingParamsSchema = z.looseObject({});
const heartbeatPingResultSchema = z.object({});
const heartbeatPingRequest = defineWebSocketRequest(
  WebSocketRequestMethod.HeartbeatPing,
  heartbeatPingParamsSchema,
  heartbeatPingResultSchema,
);

const windowTypeColorPick = 'color-pick';
/**
 * With one literal, any other window type makes the whole request invalid, not just the member.
 */
const windowTypeSchema = z.literal(windowTypeColorPick);

const colorPickCreateDataSchema = z.object({
  applicationKey: colorPickApplicationSchema.nullish(),
  windowMode: colorPickWindowModeSchema.nullish(),
});
const windowCreateParamsSchema = z.object({
  windowType: windowTypeSchema,
  deviceId: text.nullish(),
  data: colorPickCreateDataSchema.nullish(),
});
const windowCreateResultSchema = z.object({ windowId, created: z.boolean() });
const windowCreateRequest = defineWebSocketRequest(
  WebSocketRequestMethod.WindowCreate,
  windowCreateParamsSchema,
  windowCreateResultSchema,
);

export const colorPickShowDataSchema = z.object({
  windowMode: colorPickWindowModeSchema,
  autoShow: z.boolean().nullish(),
  config: colorPickConfigItemSchema.nullish(),
  showWheelGuide: z.boolean().nullish(),
  showLabGuide: z.boolean().nullish(),
  dangerousPanelReports: colorPickDangerousPanelReportsSchema,
  swatchCardConfigs: z.array(swatchCardConfigSchema).nullish(),
});
/**
 * If `data` is given at all, it must hold `windowMode`; most other members may be null or missing.
 */
export type ColorPickShowData = z.infer<typeof colorPickShowDataSchema>;
const windowShowParamsSchema = z.object({
  windowId,
  windowType: windowTypeSchema,
  deviceId: text.nullish(),
  data: colorPickShowDataSchema.nullish(),
});
const windowShowResultSchema = z.object({ shown: z.boolean() });
const windowShowRequest = defineWebSocketRequest(
  WebSocketRequestMethod.WindowShow,
  windowShowParamsSchema,
  windowShowResultSchema,
);

const windowHideParamsSchema = z.object({ windowId, deviceId: text.nullish() });
const windowHideResultSchema = z.object({ hidden: z.boolean() });
const windowHideRequest = defineWebSocketRequest(
  WebSocketRequestMethod.WindowHide,
  windowHideParamsSchema,
  windowHideResultSchema,
);

/**
 * Shared with hiding: a member added there is taken here too.
 */
const windowDestroyParamsSchema = windowHideParamsSchema;
const windowDestroyResultSchema = z.object({ destroyed: z.boolean() });
const windowDestroyRequest = defineWebSocketRequest(
  WebSocketRequestMethod.WindowDestroy,
  windowDestroyParamsSchema,
  windowDestroyResultSchema,
);

/**
 * The envelope of requests between device service and windows, and of their answers. `data` is not
 * checked here, as its form depends on `type`; `parseColorPickJavaRequestData` checks it for the
 * types it knows.
 */
const typedData = z.object({ type: text, data: z.unknown().optional() });

/**
 * Unlike the requests that create, show or hide a window, this one must name its device.
 */
const windowJavaRequestParamsSchema = typedData.extend({ deviceId: text, windowId });
const windowJavaRequestResultSchema = typedData;
const windowJavaRequestRequest = defineWebSocketRequest(
  WebSocketRequestMethod.WindowJavaRequest,
  windowJavaRequestParamsSchema,
  windowJavaRequestResultSchema,
);

const windowElectronRequestParamsSchema = windowJavaRequestParamsSchema;
const windowElectronRequestResultSchema = typedData;
const windowElectronRequestRequest = defineWebSocketRequest(
  WebSocketRequestMethod.WindowElectronRequest,
  windowElectronRequestParamsSchema,
  windowElectronRequestResultSchema,
);

const shapeIds = z.array(z.number());

const signalSubscribeParamsSchema = z.object({ deviceId: z.string(), shapeIds });
/**
 * Ids that were subscribed before are listed apart from the new ones, so asking twice need not be
 * an error. Both lists must be there, even if empty.
 */
const signalSubscribeResultSchema = z.object({
  subscribed: shapeIds,
  alreadySubscribed: shapeIds,
});
const signalSubscribeRequest = defineWebSocketRequest(
  WebSocketRequestMethod.SignalSubscribe,
  signalSubscribeParamsSchema,
  signalSubscribeResultSchema,
);

const signalUnsubscribeParamsSchema = signalSubscribeParamsSchema;
const signalUnsubscribeResultSchema = z.object({ unsubscribed: shapeIds });
const signalUnsubscribeRequest = defineWebSocketRequest(
  WebSocketRequestMethod.SignalUnsubscribe,
  signalUnsubscribeParamsSchema,
  signalUnsubscribeResultSchema,
);

/**
 * The one list from which the types, the registry and the union are made. A request that is
 * declared above but not entered here is refused as unknown and has no result schema.
 */
const requests = [
  handshakeInitRequest,
  deviceUpdateInfoRequest,
  heartbeatPingRequest,
  windowCreateRequest,
  windowShowRequest,
  windowHideRequest,
  windowDestroyRequest,
  windowJavaRequestRequest,
  windowElectronRequestRequest,
  signalSubscribeRequest,
  signalUnsubscribeRequest,
] as const;
type RequestDeclaration = (typeof requests)[number];

/**
 * `Extract` picks the declaration whose method is M. For a method that is not in the list it finds
 * none, and the type does not describe any parameters.
 */
export type WebSocketRequestParams<M extends string> = z.input<
  Extract<RequestDeclaration, { method: M }>['paramsSchema']
>;
/**
 * The output side, since `parseWebSocketRequestResult` returns the parsed copy.
 */
export type WebSocketRequestResult<M extends string> = z.output<
  Extract<RequestDeclaration, { method: M }>['resultSchema']
>;

/**
 * Needed beside the union because an answer is checked by its method name alone: the result itself
 * does not say which request it belongs to.
 */
const webSocketRequestSchemaRegistry: ReadonlyMap<
  string,
  { params: z.ZodType; result: z.ZodType }
> = new Map(
  requests.map(({ method, paramsSchema, resultSchema }) => [
    method,
    { params: paramsSchema, result: resultSchema },
  ]),
);

/**
 * `map` yields a plain array, but the union wants a list with at least one entry. The cast names a
 * tuple of one whose entry may be any of the declarations, so the inferred request type still
 * covers all of them.
 */
export const webSocketKnownRequestSchema = z.discriminatedUnion(
  'method',
  requests.map(request => request.requestSchema) as unknown as [
    RequestDeclaration['requestSchema'],
  ],
);
/** A request as its handler sees it: as it was sent, before any default or mapping. */
export type WebSocketKnownRequest = z.input<typeof webSocketKnownRequestSchema>;

/**
 * The parsed copy is thrown away, so the value keeps its unknown members and its original
 * spelling: an application sent as "udm" is still "udm" for the handler.
 */
export const isKnownRequest = (value: unknown): value is WebSocketKnownRequest =>
  webSocketKnownRequestSchema.safeParse(value).success;

/**
 * Runs the check again to learn the reasons, as `isKnownRequest` only answers yes or no. If
 * nothing is wrong, the text has the method without details.
 */
export function getKnownRequestInvalidParamsMessage(request: WebSocketRequest): string {
  const { error } = webSocketKnownRequestSchema.safeParse(request);
  return error
    ? `Invalid params (${request.method}): ${formatSchemaIssues(error.issues)}`
    : `Invalid params: ${request.method}`;
}

/** The result without members that the method does not define; throws when it does not match. */
export function parseWebSocketRequestResult<M extends string>(
  method: M,
  result: unknown,
): WebSocketRequestResult<M> {
  const schemas = webSocketRequestSchemaRegistry.get(method);
  // M may be any string, so the compiler does not rule out a method without a schema. It ends in
  // an error instead of letting an unchecked result through.
  if (!schemas) throw new Error(`No result schema for method: ${method}`);
  // The registry has lost the link between method and schema type, hence the cast; it holds
  // because each entry was made from one declaration.
  return schemas.result.parse(result) as WebSocketRequestResult<M>;
}
