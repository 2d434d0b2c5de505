import type { WebSocketMessage } from '../../../../common/protocol/envelope';
import { safeParseJson } from '../../../kit/safeParseJson';

/** Where a message went, and the colour of that way. */
export const trafficDirections: Readonly<Record<string, { label: string; className: string }>> = {
  'device-to-main': { label: '设备 → 主进程', className: 'text-[#12ba92]' },
  'main-to-device': { label: '主进程 → 设备', className: 'text-[#376fff]' },
  'renderer-to-main': { label: '页面 → 主进程', className: 'text-[#ff9933]' },
  'main-to-renderer': { label: '主进程 → 页面', className: 'text-[#8b5cf6]' },
};

/** "[notification: window/java-notification] [params.type: color-pick/operate]". */
export function formatMessageSummary(message: WebSocketMessage | undefined): string {
  if (!message) return '无法解析的消息信封';
  const paramsType = 'params' in message && getStringTypeField(message.params);
  const resultType = 'result' in message && getStringTypeField(message.result);
  const tags = [
    paramsType && `[params.type: ${paramsType}]`,
    resultType && `[result.type: ${resultType}]`,
  ];
  return [formatMethod(message), ...tags].filter(Boolean).join(' ');
}

function formatMethod(message: WebSocketMessage): string {
  switch (message.type) {
    case 'request':
      return `[request: ${message.method}]`;
    case 'notification':
      return `[notification: ${message.method}]`;
    case 'response':
      return '[type: response]';
    case 'error':
      return `[error: ${message.error.code} ${message.error.message}]`;
  }
}

function getStringTypeField(value: unknown): string | undefined {
  const type = (value as { type?: unknown } | null)?.type;
  return typeof type === 'string' && type ? type : undefined;
}

/** One line for each member of a JSON object; any other text as it is. */
export function formatRawFirstLayer(raw: string): string {
  const value = safeParseJson(raw);
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return raw;
  return Object.entries(value)
    .map(([name, member]) => `${name}: ${JSON.stringify(member)}`)
    .join('\n');
}
