import { isFileSyncValue } from '../common/fileSyncValue';
import type { PageTransport } from '../common/pageTransport';
import { createApi } from './api';
import type {
  ChannelAnswer,
  ChannelArgs,
  EventChannel,
  OneWayChannel,
  RequestChannel,
  SyncChannel,
} from './channels';

type PageChannel = RequestChannel | OneWayChannel | SyncChannel;
type Answer<C extends PageChannel> = (
  ...args: ChannelArgs<C>
) => ChannelAnswer<C> | Promise<ChannelAnswer<C>>;

const answers = new Map<string, (...args: never[]) => unknown>();
const listeners = new Map<string, Set<(...args: unknown[]) => void>>();
const sent: { channel: string; args: unknown[] }[] = [];

function receive(channel: string, args: unknown[]): unknown {
  // What crosses a process border is a copy.
  const copies = structuredClone(args);
  sent.push({ channel, args: copies });
  return answers.get(channel)?.(...(copies as never[]));
}

/**
 * Stands for the main process in tests of pages. Import it before the modules of the page:
 * `import { testTransport } from '…/bridge/testTransport'` installs it with its `api`.
 */
export const testTransport = {
  /** The stored values by key: what a page finds when it creates a signal. */
  signals: new Map<string, unknown>(),

  /** Answers a request or synchronous channel from now on; a request without answer fails. */
  answer<C extends PageChannel>(channel: C, answer: Answer<C>): void {
    answers.set(channel, answer);
  },

  /** Sends an event to the page. */
  emit<C extends EventChannel>(channel: C, ...args: ChannelArgs<C>): void {
    for (const listener of [...(listeners.get(channel) ?? [])]) listener(...structuredClone(args));
  },

  /** The arguments of every message on the channel, oldest first. */
  sentOn<C extends PageChannel>(channel: C): ChannelArgs<C>[] {
    return sent.filter(message => message.channel === channel).map(({ args }) => args) as never;
  },

  forgetSent(): void {
    sent.length = 0;
  },
};

// The signal store as a page sees it.
const { signals } = testTransport;
const askingKeys = new Set<string>();

testTransport.answer('IpcSignalGet', key => signals.get(key));
testTransport.answer('IpcSignalSubscribe', key => {
  askingKeys.add(key);
  return true as const;
});
testTransport.answer('IpcSignalSet', (key, value) => {
  const isQuestion = askingKeys.delete(key) && signals.has(key);
  const asksForFile = isFileSyncValue(value) && value.isLoaded !== true;
  if (asksForFile && !isQuestion) signals.set(key, { ...value, isLoaded: true });
  else if (!isQuestion) signals.set(key, value);
  if (isQuestion || asksForFile) {
    testTransport.emit('IpcSignalUpdated', { key, value: signals.get(key) });
  }
  return signals.get(key);
});
testTransport.answer('WebSocketSubscribe', () => {});

const messages = import.meta.glob<Record<string, string>>(
  '../../resources/translations/messages/*.json',
  { eager: true, import: 'default' },
);
const languages = new Map(
  Object.entries(messages).map(([path, texts]) => [path.replace(/^.*\/|\.json$/g, ''), texts]),
);
testTransport.answer('I18nListLanguages', () => [...languages.keys()]);
testTransport.answer('I18nLoadTranslations', code => languages.get(code) ?? {});
testTransport.answer('I18nGetSystemLanguage', () => 'en');
testTransport.answer('I18nSetMainLanguage', () => true as const);

const transport: PageTransport = {
  platform: 'win32',
  systemVersion: '10.0.22631',
  windowsAreCut: false,
  async request(channel, args) {
    const answer = receive(channel, args);
    if (!answers.has(channel)) throw new Error(`No answer for ${channel}`);
    return answer;
  },
  send: receive,
  sendSync: receive,
  on(channel, listener) {
    const own = (...args: unknown[]) => listener(...args);
    const ofChannel = listeners.get(channel) ?? new Set();
    listeners.set(channel, ofChannel.add(own));
    return () => ofChannel.delete(own);
  },
  log: () => {},
};

globalThis.desktopTransport = transport;
globalThis.api = createApi(transport);
