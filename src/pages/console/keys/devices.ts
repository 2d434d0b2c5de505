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
/** By device id, in the order of registration. */
const connectedDevicesSignal = createSharedSignal<Record<string, ConnectedDevice>>(
  connectedDevicesSignalKey,
  {},
);
const webSocketClientsSignal = createSharedSignal<WebSocketClientInfo[]>(
  webSocketClientsSignalKey,
  [],
);

const selectedDeviceIdSignal = signal('');
/** By device id: the keys of which the device service is asked to tell. */
const subscribedShapeIdsSignal = signal<Readonly<Record<string, readonly number[]>>>({});

export const webSocketServerUrl = computed(
  () => `ws://${webSocketServerHost}:${webSocketServerPortSignal.value}`,
);
export const connectedDevices = computed(() => connectedDevicesSignal.value);
export const webSocketClients = computed(() => webSocketClientsSignal.value);

/** The device that the user has chosen, while it is there; else the first one. */
export const currentDeviceId = computed(() => {
  const selected = selectedDeviceIdSignal.value;
  const devices = connectedDevices.value;
  return selected && Object.hasOwn(devices, selected) ? selected : (Object.keys(devices)[0] ?? '');
});
export const subscribedShapeIds = computed(
  () => subscribedShapeIdsSignal.value[currentDeviceId.value] ?? NO_KEYS,
);
export const currentProductId = computed(
  () => readProductId(connectedDevices.value[currentDeviceId.value]) || DEFAULT_PRODUCT_ID,
);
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
