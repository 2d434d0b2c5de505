import type { WebSocketMessage } from '../../../../common/protocol/envelope';
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import { formatLogTimestamp } from './timeOfDay';
import {
  clearWebSocketTrafficLog,
  setWebSocketTrafficLogAllEnabled,
  setWebSocketTrafficLogHeartbeatEnabled,
  type WebSocketTrafficLogEntry,
  webSocketTrafficLogAllEnabled,
  webSocketTrafficLogHeartbeatEnabled,
  webSocketTrafficLogLimit,
} from './trafficLogState';
import { formatMessageSummary, formatRawFirstLayer, trafficDirections } from './trafficLogText';

const tintByType: Readonly<Record<WebSocketMessage['type'], string>> = {
  request: 'bg-[#f2f5ff]',
  notification: 'bg-[#f0faf7]',
  response: 'bg-[#f7f7fa]',
  error: 'bg-[#fdf0f0]',
};

/** What the device service, the main process and the pages have said to each other. */
export function TrafficLog({ entries }: { entries: readonly WebSocketTrafficLogEntry[] }) {
  return (
    <>
      <div className="flex flex-wrap items-center gap-2">
        <h3 className="font-medium">
          日志（{entries.length}/{webSocketTrafficLogLimit}）
        </h3>
        <LogSwitch
          label="全部流量："
          isOn={webSocketTrafficLogAllEnabled.value}
          onChange={setWebSocketTrafficLogAllEnabled}
        />
        <LogSwitch
          label="心跳："
          isOn={webSocketTrafficLogHeartbeatEnabled.value}
          onChange={setWebSocketTrafficLogHeartbeatEnabled}
        />
        <Button
          variant="outline"
          size="sm"
          disabled={entries.length === 0}
          onClick={clearWebSocketTrafficLog}
        >
          清空
        </Button>
      </div>
      {entries.length === 0 && <p>尚无 WebSocket 流量。连接设备或发起请求后可见…</p>}
      {entries.map(entry => (
        <Entry key={entry.id} {...entry} />
      ))}
    </>
  );
}

function LogSwitch({
  label,
  isOn,
  onChange,
}: {
  label: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}) {
  return (
    <Button variant={isOn ? 'default' : 'outline'} size="sm" onClick={() => onChange(!isOn)}>
      {label}
      {isOn ? '开' : '关'}
    </Button>
  );
}

function Entry({ timestamp, direction, deviceId, message, raw }: WebSocketTrafficLogEntry) {
  const way = trafficDirections[direction];
  return (
    <article
      className={cn(
        'rounded-lg border border-border p-2 text-xs leading-5',
        message ? tintByType[message.type] : 'bg-[#fff8ec]',
      )}
    >
      <p>
        [{formatLogTimestamp(timestamp)}] <span className={way?.className}>{way?.label}</span>{' '}
        deviceId: {deviceId ?? '—'}
      </p>
      <p>{formatMessageSummary(message)}</p>
      <pre className="whitespace-pre-wrap break-all font-mono text-[11px]">
        {raw}
        {'\n'}
        {formatRawFirstLayer(raw)}
      </pre>
    </article>
  );
}
