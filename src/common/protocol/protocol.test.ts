/*
 * Pins down what the message schemas accept and what they make of the data. The first tests judge
 * whole messages through `isKnownMessage` and `isWebSocketMessage`; later ones parse picker data,
 * results and failures directly. Accepting and changing are tested apart, since a message may hold
 * more members than its schema names, while parsed data may lose members or gain defaults.
 */
import { expect, test } from 'vitest';
import { isKnownMessage } from '../../main/hub/knownMessage';
import { colorInfoSchema } from './colorInfoSchema';
import { colorPickApplicationSchema, colorPickConfigSchema } from './colorPickConfig';
import { colorPickConfigType } from './deviceServiceTexts';
import {
  getMessageDeviceId,
  isWebSocketMessage,
  makeNotification,
  makeRequest,
  makeResponse,
} from './envelope';
import { formatSchemaIssues, toWebSocketError, WebSocketRpcError } from './errors';
import { colorPickModeChangeDataSchema, parseColorPickJavaRequestData } from './pickerMessages';
import { parseWebSocketRequestResult } from './requests';

const windowType = 'color-pick';
/**
 * Valid parameters of a signal notification. The tests reuse them in a request, with a wrong id
 * and without `sn`, so that a refusal can have only that one cause. The empty `sn` passes because
 * any string will do.
 */
const signal = { deviceId: 'd', sn: '', shapeId: 15, up: false, reverse: true, timestamp_us: 1 };

// Each row gives method, parameters and verdict. A ping takes any object but not missing
// parameters. A window id must be a whole number, and a device id may be null but not empty. The
// connection type is a number from 0 to 3, so both 4 and the name "BT" fail. In the last row the
// parameters are right, but the method belongs to a notification, not to a request.
test.each([
  ['heartbeat/ping', {}, true],
  ['heartbeat/ping', { x: 1 }, true],
  ['heartbeat/ping', undefined, false],
  ['window/show', { windowType, windowId: 3 }, true],
  ['window/show', { windowType, windowId: 1.5 }, false],
  ['window/show', { windowType, windowId: 3, data: { windowMode: 'pinned' } }, false],
  ['window/hide', { windowId: 3, deviceId: null }, true],
  ['window/hide', { windowId: 3, deviceId: '' }, false],
  ['device/update-info', { deviceId: 'd', sku: null, connectionType: 3 }, true],
  ['device/update-info', { deviceId: 'd', connectionType: 4 }, false],
  ['device/update-info', { deviceId: 'd', connectionType: 'BT' }, false],
  ['window/create', { windowType, data: { applicationKey: 'udm' } }, true],
  ['window/create', { windowType, data: { applicationKey: 'ps' } }, false],
  ['signal/subscribe', { deviceId: 'd', shapeIds: '0' }, false],
  ['signal/data', signal, false],
])('the request %s with %j is known: %s', (method, params, isKnown) => {
  expect(isKnownMessage(makeRequest(method, params))).toBe(isKnown);
});

test('a message needs the members of its own kind, and may hold more', () => {
  // An empty id and a timestamp of 0 are valid, so the refusals below come from the members that
  // differ by kind.
  const base = { id: '', timestamp: 0 };
  const error = { code: 1, message: '', data: null };
  expect(isWebSocketMessage({ ...base, type: 'response', more: 1 })).toBe(true);
  expect(isWebSocketMessage({ ...base, type: 'error', error })).toBe(true);
  expect(isWebSocketMessage({ ...base, type: 'error', error: { code: 1 } })).toBe(false);
  expect(isWebSocketMessage({ ...base, type: 'request' })).toBe(false);
  // The notification is complete; it fails only because its id is a number.
  expect(isWebSocketMessage({ ...makeNotification('signal/data', signal), id: 5 })).toBe(false);
  expect(isKnownMessage(makeNotification('signal/data', signal))).toBe(true);
  // A member set to undefined counts as missing, and `sn` is required.
  expect(isKnownMessage(makeNotification('signal/data', { ...signal, sn: undefined }))).toBe(false);
});

// "Both changes at once" fails although each half is valid by itself, because both members of the
// union are strict. A list does not pass for places, which are a record by number of displays. A
// colour may have null for one notation and lack others, but a notation that is given must be
// whole: 1.5 is no RGB channel.
test.each([
  ['tab switch', colorPickModeChangeDataSchema, { activeTabIndex: 2 }, true],
  ['negative tab', colorPickModeChangeDataSchema, { activeTabIndex: -1 }, false],
  [
    'component mode',
    colorPickModeChangeDataSchema,
    { mode: { tabIndex: 0, componentType: 'hsl-bar-color-wheel' } },
    true,
  ],
  [
    'both changes at once',
    colorPickModeChangeDataSchema,
    { activeTabIndex: 2, mode: { tabIndex: 0, componentType: 'history' } },
    false,
  ],
  ['panel size', colorPickConfigSchema, { tempModeConfig: { panelSize: 3 } }, false],
  ['places in a list', colorPickConfigSchema, { tempModeConfig: { locations: [] } }, false],
  ['colour with a part missing', colorInfoSchema, { originalType: 'HSV', hsvValue: null }, true],
  ['broken RGB', colorInfoSchema, { originalType: 'RGB', rgbValue: { r: 1.5, g: 0, b: 0 } }, false],
])('data of messages: %s', (_name, schema, data, isValid) => {
  expect(schema.safeParse(data).success).toBe(isValid);
});

test('settings keep what this version does not know; message data does not', () => {
  const config = { preference: { newSetting: 1 }, tempModeConfig: { tabs: [{ components: [] }] } };
  const data = { config, dangerousPanelReports: [{ newField: 1 }], more: 1 };
  // `newSetting` and `newField` survive, `more` is gone. The tab without a height gets -1, and the
  // report gets all four of its defaults beside the field that it brought.
  expect(parseColorPickJavaRequestData(colorPickConfigType, data)).toEqual({
    config: { ...config, tempModeConfig: { tabs: [{ height: -1, components: [] }] } },
    dangerousPanelReports: [
      { isCurrentPreset: false, presetId: -1, presetName: '', swatchCardIds: [], newField: 1 },
    ],
  });
  expect(() => parseColorPickJavaRequestData(colorPickConfigType, {})).toThrow();
  // `toBe` asks for the same object: data of an unknown type is passed on, not copied.
  expect(parseColorPickJavaRequestData('color-pick/new', config)).toBe(config);
  // Parsing also maps the spelling, so the sent and the parsed value can differ.
  expect(colorPickApplicationSchema.parse('udm')).toBe('UDM');
});

test('a result is sent without members that its method does not define', () => {
  expect(parseWebSocketRequestResult('window/show', { shown: true, more: 1 })).toEqual({
    shown: true,
  });
  // Extra members are dropped quietly, but a wrong type in a defined one throws.
  expect(() => parseWebSocketRequestResult('window/show', { shown: 'yes' })).toThrow();
});

// A `WebSocketRpcError` keeps its own code, any other Error gets -32602, and a thrown value that
// is no Error gets -32603 with its text as the message.
test('failures become error objects', () => {
  const refusal = new WebSocketRpcError({ code: -32004, message: 'away' });
  expect(toWebSocketError(refusal)).toEqual({ code: -32004, message: 'away' });
  expect(toWebSocketError(new Error('bad'))).toEqual({ code: -32602, message: 'bad' });
  expect(toWebSocketError('odd')).toEqual({ code: -32603, message: 'odd' });
  // Parts of a path, list positions included, are joined by dots. An issue with an empty path is
  // listed under "message".
  expect(
    formatSchemaIssues([
      { path: ['params', 'shapeIds', 2], message: 'not a number' },
      { path: [], message: 'not a record' },
    ]),
  ).toBe('params.shapeIds.2: not a number; message: not a record');
  // The text stays short however many issues there are: of 9000, three are written out and the
  // other 8997 are counted.
  const issue = { path: ['x'], message: 'odd' };
  expect(formatSchemaIssues(Array(9000).fill(issue))).toBe('x: odd; x: odd; x: odd; and 8997 more');
});

test('a message names a device only in its parameters', () => {
  expect(getMessageDeviceId(makeNotification('x', { deviceId: 'd' }))).toBe('d');
  // An empty id, null and missing parameters all give null, so callers have one case to handle.
  for (const params of [{ deviceId: '' }, { deviceId: null }, null]) {
    expect(getMessageDeviceId(makeNotification('x', params))).toBeNull();
  }
  // The same member in the result of a response does not count.
  expect(getMessageDeviceId(makeResponse('x', { deviceId: 'd' }))).toBeNull();
  expect(getMessageDeviceId(null)).toBeNull();
});
