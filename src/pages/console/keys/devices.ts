import { computed, signal } from '@preact/signals-react';
import {
  type ConnectedDevice,
  connectedDevicesSignalKey,
  type WebSocketClientInfo,
  webSocketClientsSignalKey,
  webSocketServerDefaultPort,
  webSocketServerHost,
  webSocketServerPortSignalKey,
} from '../../../common/protocol/webSocketServers';
import { createSharedSignal } from '../../kit/createSharedSignal';
import { morvaneProductIdToSupportedKeyInfoMap, type SupportedKeyInfo } from './products';

const DEFAULT_PRODUCT_ID = '331';
const PRODUCT_ID = /^[0-9A-F]{3}$/;
const NO_KEYS: readonly number[] = [];

// Written by the main process
const webSocketServerPortSignal = createSharedSignal(
  webSocketServerPortSignalKey,
  webSocketServerDefaultPort,
);
/** In the order of registration. */
const webSocketClientsSignal = createSharedSignal<WebSocketClientInfo[]>(
  webSocketClientsSignalKey,
  [],
);
/** By device id. */
const connectedDevicesSignal = createSharedSignal<Record<string, ConnectedDevice>>(
  connectedDevicesSignalKey,
  {},
);

const selectedDeviceIdSignal = signal('');
/** By device id: the keys of which the device service is asked to tell. */
const subscribedShapeIdsSignal = signal<Readonly<Record<string, readonly number[]>>>({});

export const webSocketServerUrl = computed(
  () => `ws://${webSocketServerHost}:${webSocketServerPortSignal.value}`,
);
export const connectedDevices = computed(() => connectedDevicesSignal.value);
export const webSocketClients = computed(() => webSocketClientsSignal.value);

/** The device that the user has chosen, while it is there; else the first one that has come. */
export const currentDeviceId = computed(() => {
  const devices = connectedDevices.value;
  const inOrder = webSocketClients.value.map(({ deviceId }) => deviceId);
  const candidates = [selectedDeviceIdSignal.value, ...inOrder, ...Object.keys(devices)];
  return candidates.find(id => Object.hasOwn(devices, id)) ?? '';
});
export const subscribedShapeIds = computed(
  () => subscribedShapeIdsSignal.value[currentDeviceId.value] ?? NO_KEYS,
);
export const currentProductId = computed(
  () => readProductId(connectedDevices.value[currentDeviceId.value]) || DEFAULT_PRODUCT_ID,
);
/** Another text whenever the current device comes, goes, or turns out to be of another model. */
export const currentDevicePresence = computed(() => {
  const id = currentDeviceId.value;
  const connection = webSocketClients.value.find(({ deviceId }) => deviceId === id);
  return id && [id, connection?.from, currentProductId.value].join(' ');
});
export const currentProductSupportedKeys = computed(
  () =>
    morvaneProductIdToSupportedKeyInfoMap.get(currentProductId.value) ??
    (morvaneProductIdToSupportedKeyInfoMap.get(DEFAULT_PRODUCT_ID) as SupportedKeyInfo),
);
export const currentSupportedKeyMap = computed<Readonly<Record<number, true>>>(() =>
  Object.fromEntries(currentProductSupportedKeys.value.supportedKeys.map(id => [id, true])),
);

/** Device services differ in the field that they put it in. */
export function readProductId(device: ConnectedDevice | undefined): string | undefined {
  const isProductId = (text: unknown) => typeof text === 'string' && PRODUCT_ID.test(text);
  return [device?.model, device?.type, device?.sku].find(isProductId) ?? device?.model ?? undefined;
}

export function setSelectedDeviceId(deviceId: string): void {
  selectedDeviceIdSignal.value = deviceId;
}

export function setSubscribedShapeIds(deviceId: string, shapeIds: readonly number[]): void {
  if (!deviceId) return;
  subscribedShapeIdsSignal.value = {
    ...subscribedShapeIdsSignal.peek(),
    [deviceId]: [...new Set(shapeIds)].sort((a, b) => a - b),
  };
}

export function removeSubscribedShapeIds(deviceId: string, shapeIds: readonly number[]): void {
  const present = subscribedShapeIdsSignal.peek()[deviceId] ?? NO_KEYS;
  setSubscribedShapeIds(
    deviceId,
    present.filter(id => !shapeIds.includes(id)),
  );
}

export function setUpdateSubscribedShapeIdsBySupportedKeys(
  deviceId: string,
  { supportedKeys }: SupportedKeyInfo,
): void {
  setSubscribedShapeIds(deviceId, supportedKeys);
}
