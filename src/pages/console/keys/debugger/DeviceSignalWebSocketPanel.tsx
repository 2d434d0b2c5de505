import { type ReactNode, useState } from 'react';
import { envWebSocketTrafficLog } from '../../../../common/buildFlags';
import type {
  ConnectedDevice,
  WebSocketClientInfo,
} from '../../../../common/protocol/webSocketServers';
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import {
  connectedDevices,
  currentDeviceId,
  setSelectedDeviceId,
  webSocketClients,
  webSocketServerUrl,
} from '../devices';
import { TrafficLog } from './TrafficLog';
import { webSocketTrafficLog } from './trafficLogState';

const PENDING_DEVICE_ID = /^pending-/;

/** Who is connected, and which controller the console speaks of. */
export function DeviceSignalWebSocketPanel() {
  const [isExpanded, setExpanded] = useState(false);
  const clients = webSocketClients.value;
  const devices = Object.values(connectedDevices.value);
  return (
    <div className="flex flex-col gap-3">
      <p>服务器地址：{webSocketServerUrl.value}</p>
      <div className="flex items-center gap-2">
        <span>
          WebSocket 连接（{clients.length}）已注册设备（{devices.length}）
        </span>
        <Button
          type="button"
          variant="outline"
          size="sm"
          aria-label={isExpanded ? '收起连接信息' : '展开连接信息'}
          onClick={() => setExpanded(!isExpanded)}
        >
          {isExpanded ? '收起' : '展开'}
        </Button>
      </div>
      {isExpanded && (
        <>
          <h3 className="font-medium">WebSocket 连接（{clients.length}）</h3>
          {clients.length === 0 && <p>无 WebSocket 连接</p>}
          {clients.map(client => (
            <ClientCard key={client.from} {...client} />
          ))}
          <h3 className="font-medium">
            已注册设备（{devices.length}）· 当前：{currentDeviceId.value || '无'}
          </h3>
          {devices.length === 0 && <p>无已注册设备</p>}
          {devices.map(device => (
            <DeviceCard key={device.deviceId} {...device} />
          ))}
        </>
      )}
      {envWebSocketTrafficLog && <TrafficLog entries={webSocketTrafficLog.value} />}
    </div>
  );
}

function ClientCard({ from, handshake, deviceId }: WebSocketClientInfo) {
  const shownId = PENDING_DEVICE_ID.test(deviceId) ? '（尚未注册）' : deviceId;
  return (
    <Card isCurrent={deviceId !== '' && deviceId === currentDeviceId.value}>
      <p>from: {from}</p>
      <p>握手：{handshake ? '已完成' : '未完成'}</p>
      <p>deviceId: {shownId || 'null'}</p>
    </Card>
  );
}

function DeviceCard(device: ConnectedDevice) {
  const { deviceId, connectionStatus } = device;
  const isCurrent = deviceId === currentDeviceId.value;
  const fields = [
    ['型号：', device.model],
    ['型号名称：', device.modelName],
    ['type: ', device.type],
    ['sku: ', device.sku],
    ['sn: ', device.sn],
    ['芯片：', device.chipId],
    ['firmware: ', device.firmwareVersion],
    ['连接状态：', connectionStatus],
  ].filter(([, value]) => value);
  // A number, of which 0 is one kind.
  if (device.connectionType != null) fields.push(['连接方式：', String(device.connectionType)]);
  return (
    <Card isCurrent={isCurrent}>
      <p className="flex items-center gap-2">
        deviceId: {deviceId}
        {isCurrent ? (
          <span className="text-primary">当前</span>
        ) : (
          <Button
            type="button"
            variant="outline"
            size="xs"
            onClick={() => setSelectedDeviceId(deviceId)}
          >
            切换
          </Button>
        )}
      </p>
      {fields.map(([label, value]) => (
        <p key={label}>
          {label}
          {value}
        </p>
      ))}
    </Card>
  );
}

function Card({ isCurrent, children }: { isCurrent: boolean; children: ReactNode }) {
  return (
    <div
      className={cn(
        'break-all rounded-lg border border-border p-2 text-xs leading-5',
        isCurrent && 'border-[#376fff] bg-[#f2f5ff]',
      )}
    >
      {children}
    </div>
  );
}
