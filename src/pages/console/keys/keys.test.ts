import { describe, expect, it } from 'vitest';
import type { ConnectedDevice } from '../../../common/protocol/webSocketServers';
import { createKeyTrigger } from './createKeyTrigger';
import { formatShapeIdLabel, parseShapeIds } from './debugger/shapeIds';
import { formatTimestamp } from './debugger/timeOfDay';
import { formatMessageSummary, formatRawFirstLayer } from './debugger/trafficLogText';
import {
  currentDeviceId,
  currentProductSupportedKeys,
  readProductId,
  setSubscribedShapeIds,
  subscribedShapeIds,
} from './devices';
import {
  DezuderType,
  morvaneDezuderTypeToBasicKeysMap,
  morvaneDezuderTypeToKeysMap,
  morvaneKeyIdToDetailsMap,
} from './keyModel';
import { morvaneKeys } from './keyTable';
import { morvaneProductIdToSupportedKeyInfoMap } from './products';

const idOf = (name: string) => morvaneKeys.findIndex(key => key.name === name);

describe('the keys', () => {
  // Presets are stored by these ids, and the device speaks of keys by them.
  it.each([
    [0, 'A', 'id1707', false, false, false],
    [39, 'DOWN+SCROLL', undefined, true, true, false],
    [47, 'BALL', 'idBALL', true, false, true],
    [48, 'BALLX', 'idBALLX', true, false, false],
    [52, 'DOWN+SIDE+WHEEL', undefined, false, false, false],
    [59, 'KNOB+KNOB CLICK', undefined, true, true, false],
    [130, 'KNOB CLICK+SCROLL CLICK', undefined, false, true, false],
    [159, 'SCROLL CLICK X2', 'id1709', false, true, false],
    [186, 'BALL+BALL CLICK', undefined, true, true, true],
    [216, 'BALLY+BALL CLICK', undefined, true, true, false],
    [249, 'WHEEL+BALL CLICK', undefined, true, true, false],
  ])('%i is %s', (id, name, textId, rotate, compose, ball) => {
    expect(morvaneKeys[id]).toEqual({ id, ...(textId && { textId }), name, rotate, compose, ball });
  });

  it('are 250, each with a name of its own', () => {
    expect(new Set(morvaneKeys.map(({ name }) => name)).size).toBe(250);
    expect(morvaneKeys.filter(({ textId }) => textId)).toHaveLength(38);
  });

  it.each([
    ['KNOB+A', 'a knob'],
    ['BALL+DOWN', 'down ball'],
    ['C1 X2', 'c1 x2'],
    ['KNOB CLICK X2', 'knob_click x2'],
    ['RIGHT+SIDE+WHEEL', 'right side wheel'],
  ])('%s is shown as %s', (name, parts) => {
    const shown = morvaneKeyIdToDetailsMap.get(idOf(name))?.nameTextIds ?? [];
    expect(shown.map(part => part.name).join(' ')).toBe(parts);
    expect(shown.every(({ textId }) => textId)).toBe(true);
  });

  it('belong to the groups of their parts', () => {
    const cross = morvaneDezuderTypeToKeysMap.get(DezuderType.Cross);
    const knob = morvaneDezuderTypeToKeysMap.get(DezuderType.Knob);
    expect([cross?.includes(idOf('LEFT X2')), knob?.includes(idOf('KNOB CLICK'))]).toEqual([
      true,
      false,
    ]);
    for (const [type, basicKeys] of morvaneDezuderTypeToBasicKeysMap) {
      expect(morvaneDezuderTypeToKeysMap.get(type)).toEqual(expect.arrayContaining([...basicKeys]));
    }
  });
});

describe('the products', () => {
  const has = (productId: string, name: string) =>
    morvaneProductIdToSupportedKeyInfoMap.get(productId)?.supportedKeys.includes(idOf(name));

  it.each([
    ['331', 167, 'KNOB CLICK', 'BALL'],
    ['004', 202, 'BALL+BALL CLICK', 'KNOB+KNOB CLICK'],
    ['4E2', 62, 'KNOB+SCROLL CLICK', 'SIDE'],
  ])('%s has %i keys', (productId, count, present, absent) => {
    const { supportedKeys = [] } = morvaneProductIdToSupportedKeyInfoMap.get(productId) ?? {};
    expect(supportedKeys).toHaveLength(count);
    expect([has(productId, present), has(productId, absent)]).toEqual([true, false]);
  });

  it('are 65, one of them with every key', () => {
    expect(morvaneProductIdToSupportedKeyInfoMap.size).toBe(65);
    expect(morvaneProductIdToSupportedKeyInfoMap.get('501')?.supportedKeys).toHaveLength(250);
  });
});

describe('the current device', () => {
  it.each([
    [{ model: 'Morvane Pro', type: '4E2', sku: '501' }, '4E2'],
    [{ model: '331', type: '4E2' }, '331'],
    [{ model: 'Morvane Pro', sku: 'demo' }, 'Morvane Pro'],
    [{ sku: '00a' }, undefined],
  ])('%o is the product %s', (device, productId) => {
    expect(readProductId({ deviceId: 'd', ...device } as ConnectedDevice)).toBe(productId);
  });

  it('is none at first, and has the keys of the common product', () => {
    setSubscribedShapeIds('', [1]);
    expect([currentDeviceId.value, subscribedShapeIds.value]).toEqual(['', []]);
    expect(currentProductSupportedKeys.value).toBe(
      morvaneProductIdToSupportedKeyInfoMap.get('331'),
    );
  });
});

describe('a key is used', () => {
  const [A, B, AB, knob, knobA] = ['A', 'B', 'A+B', 'KNOB', 'KNOB+A'].map(idOf) as number[];
  it.each([
    [
      'a button when it is let go',
      [
        [A, 'down'],
        [A, 'up'],
      ],
      [1],
    ],
    [
      'a chord when it is pressed',
      [
        [A, 'down'],
        [B, 'down'],
        [AB, 'down'],
        [AB, 'up'],
        [B, 'up'],
        [A, 'up'],
        [A, 'down'],
        [A, 'up'],
      ],
      [2, 7],
    ],
    [
      'a knob at each step',
      [
        [knob, 'down'],
        [knob, 'up'],
        [knob, 'down'],
      ],
      [0, 2],
    ],
    [
      'a knob turned with a held button',
      [
        [A, 'down'],
        [knobA, 'down'],
        [knobA, 'down'],
        [A, 'up'],
      ],
      [1, 2],
    ],
    ['a button of which only the release is told', [[A, 'up']], [0]],
    [
      'no unknown key',
      [
        [-1, 'down'],
        [250, 'up'],
        [A, 'down'],
        [A, 'up'],
      ],
      [3],
    ],
  ])('%s', (_what, signals, firing) => {
    const isTriggeredBy = createKeyTrigger();
    const fired = signals.map(([shapeId, way]) =>
      isTriggeredBy({
        ...{ deviceId: 'd', sn: '', reverse: false, timestamp_us: 0 },
        shapeId: Number(shapeId),
        up: way === 'up',
      }),
    );
    expect(fired.flatMap((fires, index) => (fires ? [index] : []))).toEqual(firing);
  });
});

it('reads and writes what the debugger shows', () => {
  expect(parseShapeIds(' 4, 0x 4,,-1 knob\n12.5 ')).toEqual([4, 0, 12]);
  expect([formatShapeIdLabel(4), formatShapeIdLabel(999)]).toEqual(['4(KNOB)', '999']);
  expect(formatTimestamp(new Date(2026, 0, 1, 9, 5, 7).getTime() * 1000 + 1999)).toBe(
    '09:05:07.001',
  );
  expect(formatRawFirstLayer('{"a":{"b":[1]},"c":"d"}')).toBe('a: {"b":[1]}\nc: "d"');
  expect(['[1]', '7', '{'].map(formatRawFirstLayer)).toEqual(['[1]', '7', '{']);
  expect(
    formatMessageSummary({
      ...{ id: '1', timestamp: 0, type: 'request', method: 'window/show' },
      params: { type: 'color-pick' },
    }),
  ).toBe('[request: window/show] [params.type: color-pick]');
});
