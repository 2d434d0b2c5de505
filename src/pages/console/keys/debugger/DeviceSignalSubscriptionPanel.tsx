/*
 * Lets a developer subscribe keys of the current controller by preset, by typed ids or all that it
 * supports, and lists the signals that come in. The choice goes to the shared state in devices and
 * is read back from there, so the panel shows the subscription itself and not the last click.
 * SignalHistory works apart from this: it listens through three hooks and keeps what belongs to
 * the chosen mode, newest first.
 */
import { type ReactNode, useState } from 'react';
import type { SignalDataParams } from '../../../../common/protocol/notifications';
import { Button } from '../../../kit/Button';
import { Input } from '../../ui/Input';
import {
  useWebSocketDeviceKeyTrigger,
  useWebSocketDeviceOriginalSignal,
  useWebSocketDeviceSignal,
} from '../deviceSignals';
import {
  currentDeviceId,
  currentProductSupportedKeys,
  removeSubscribedShapeIds,
  setSubscribedShapeIds,
  setUpdateSubscribedShapeIdsBySupportedKeys,
  subscribedShapeIds,
} from '../devices';
import { morvaneKeyIdToDetailsMap } from '../keyModel';
import { formatShapeIdLabel, parseShapeIds, shapeIdPresets } from './shapeIds';
import { formatTimestamp } from './timeOfDay';

/**
 * The 51st entry pushes out the oldest, so a key that is turned for long cannot make the list grow
 * without end.
 */
const signalHistoryLimit = 50;

/** Which of what the device service tells enters the history. */
const listenModeOptions = [
  { value: 'original', label: '原始信号' },
  { value: 'data', label: '按键信号' },
  { value: 'keyTrigger', label: '按键触发' },
] as const;
/**
 * Taken from the options, so a new mode starts there; it also needs a hook in SignalHistory that
 * records it.
 */
type ListenMode = (typeof listenModeOptions)[number]['value'];

interface HistoryEntry {
  /**
   * Serves as the React key, since timestamps of signals may be equal.
   */
  id: number;
  signal: SignalDataParams;
}

/** Chooses the keys that the device service tells of, and shows what it tells. */
export function DeviceSignalSubscriptionPanel() {
  const [customIds, setCustomIds] = useState('0, 1, 4, 16');
  // The text stays as it was typed and is parsed at each render. If no id comes out of it, both
  // buttons beside the field are disabled.
  const parsedIds = parseShapeIds(customIds);
  const subscribed = subscribedShapeIds.value;
  // The controller is looked up at the click, so the ids go to the one that is current then. An
  // empty list ends all subscriptions.
  const subscribe = (ids: readonly number[]) => setSubscribedShapeIds(currentDeviceId.peek(), ids);

  return (
    <div className="flex flex-col gap-3">
      <Row title="订阅预设">
        {shapeIdPresets.map(({ label, shapeIds }) => (
          <SmallButton key={label} onClick={() => subscribe(shapeIds)}>
            {label}
          </SmallButton>
        ))}
      </Row>
      <Row title="自定义 shapeIds（逗号或空格分隔）：">
        <Input
          inputSize="small"
          className="w-44"
          value={customIds}
          placeholder="例如：0, 1, 4, 16"
          onChange={event => setCustomIds(event.target.value)}
        />
        <SmallButton disabled={parsedIds.length === 0} onClick={() => subscribe(parsedIds)}>
          订阅
        </SmallButton>
        <SmallButton
          disabled={parsedIds.length === 0}
          onClick={() => removeSubscribedShapeIds(currentDeviceId.peek(), parsedIds)}
        >
          取消订阅
        </SmallButton>
      </Row>
      <Row>
        <SmallButton
          onClick={() =>
            setUpdateSubscribedShapeIdsBySupportedKeys(
              currentDeviceId.peek(),
              currentProductSupportedKeys.peek(),
            )
          }
        >
          订阅设备支持的全部按键
        </SmallButton>
        <SmallButton disabled={subscribed.length === 0} onClick={() => subscribe([])}>
          取消所有订阅
        </SmallButton>
      </Row>
      <p className="max-h-24 overflow-y-auto break-all text-foreground/70">
        当前订阅（{subscribed.length}）：{subscribed.map(formatShapeIdLabel).join(', ') || '无'}
      </p>
      <SignalHistory />
    </div>
  );
}

function SignalHistory() {
  const [mode, setMode] = useState<ListenMode>('data');
  const [history, setHistory] = useState<readonly HistoryEntry[]>([]);
  // Makes the handler for one mode, which drops the signal unless that mode is chosen. The hooks
  // below must run at every render, so the choice is made here and not around them.
  const recordIn = (ofMode: ListenMode) => (signal: SignalDataParams) => {
    if (ofMode !== mode) return;
    // Works from the latest list, so signals that arrive before the next render are not lost. The
    // first entry gets the id 1; with 50 entries up to id 50, the next gets 51 and entry 1 drops
    // out.
    setHistory(entries =>
      [{ id: (entries[0]?.id ?? 0) + 1, signal }, ...entries].slice(0, signalHistoryLimit),
    );
  };
  // One press can arrive through more than one of these, and would be listed twice without the
  // check of the mode.
  useWebSocketDeviceOriginalSignal({ onSignal: recordIn('original') });
  useWebSocketDeviceSignal({ onSignal: recordIn('data') });
  useWebSocketDeviceKeyTrigger({ onSignalTrigger: recordIn('keyTrigger') });

  return (
    <>
      <Row title={`实时信号数据（最近 ${history.length} / ${signalHistoryLimit} 条）`}>
        <SmallButton disabled={history.length === 0} onClick={() => setHistory([])}>
          清空
        </SmallButton>
      </Row>
      <Row>
        {listenModeOptions.map(({ value, label }) => (
          <SmallButton
            key={value}
            variant={value === mode ? 'default' : 'outline'}
            onClick={() => {
              // A click on the current mode keeps the history. A change empties it, so that lines
              // of different modes do not stand together.
              if (value === mode) return;
              setMode(value);
              setHistory([]);
            }}
          >
            {label}
          </SmallButton>
        ))}
      </Row>
      <ol className="font-mono text-xs leading-5">
        {history.length === 0 && <li className="font-sans">尚未收到信号。请订阅后操作设备…</li>}
        {history.map(({ id, signal }) => (
          <li key={id}>{formatSignal(signal)}</li>
        ))}
      </ol>
    </>
  );
}

/** "[12:00:00.001] 4(KNOB) DOWN 正转 · sn=A1". */
function formatSignal({ timestamp_us, shapeId, up, reverse, sn }: SignalDataParams): string {
  const parts = [
    `[${formatTimestamp(timestamp_us)}]`,
    formatShapeIdLabel(shapeId),
    up ? 'UP' : 'DOWN',
  ];
  // Only a turning key has a direction; for a button, reverse is left out whatever its value.
  if (morvaneKeyIdToDetailsMap.get(shapeId)?.rotate) parts.push(reverse ? '反转' : '正转');
  // An empty sn adds nothing, not even the separator.
  return parts.join(' ') + (sn && ` · sn=${sn}`);
}

function Row({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <div className="flex flex-wrap items-center gap-2">
      {title && <h3 className="font-medium">{title}</h3>}
      {children}
    </div>
  );
}

function SmallButton(props: React.ComponentProps<typeof Button>) {
  // The props come last, so the mode buttons can replace the outline variant to show which one is
  // chosen.
  return <Button type="button" variant="outline" size="sm" {...props} />;
}
