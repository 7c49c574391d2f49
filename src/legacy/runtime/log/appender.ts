import { local } from '#base/storage';
import { KT } from '../../record/record';
import { KTL, levels, type LogItem } from './loggers';

/** Lines wait in the local storage, so that those of a page that has gone can still be sent. */
const key = 'KTLLogBuffer';

const defaults = {
  /** Lines of this level and above count towards a batch. */
  level: levels.trace as number,
  /** From this level on a line is kept, if only to explain a more serious one that may follow. */
  storeInBufferLevel: -2_147_483_648,
  /** From this level on a line is sent at once, and all that wait with it. */
  sendWithBufferLevel: 2_147_483_647,
  batchSize: 1,
  /** How many lines wait at most. */
  bufferSize: 0,
  /** Patterns: only devices with such an address and such a browser log; lines with such a text are left out. */
  ipRegex: '',
  userAgentRegex: '',
  disallow: '',
};

type Options = typeof defaults;

export interface Appender extends Options {
  readonly appenderName: string;
  /** Takes over what it knows, such as the market's rules for the log; anything else is left aside. */
  setOptions(options: object): Appender;
  take(item: LogItem): void;
  /** Sends all that wait, unless the quota is used up. */
  sendBatch(): void;
}

/** Collects log lines and hands them on in batches. */
export function Appender(appenderName: string, sendLogItems: (items: readonly LogItem[]) => void): Appender {
  const appender: Appender = {
    ...defaults,
    appenderName,

    setOptions(options) {
      for (const [name, value] of Object.entries(options)) {
        const kind = typeof Reflect.get(defaults, name);
        // The market's rules may have numbers as texts.
        const option: unknown = kind === 'number' ? Number(value) : value;
        if (typeof option === kind) Reflect.set(appender, name, option);
      }
      dropExcess();
      return appender;
    },

    take(item) {
      const { level, storeInBufferLevel, sendWithBufferLevel, batchSize, bufferSize } = appender;
      const weight = levels[item.level];
      if (weight < Math.min(level, storeInBufferLevel) || !isWanted(item)) return;
      const items = [...waiting(), item];
      wait(items);
      const isFull = items.length >= Math.min(batchSize, bufferSize);
      if ((isFull && weight >= level) || weight >= sendWithBufferLevel) appender.sendBatch();
      dropExcess();
    },

    sendBatch() {
      const batch = waiting();
      if (batch.length === 0) return;
      if (KTL.maxMessages !== undefined) {
        if (KTL.maxMessages < 1) return;
        KTL.maxMessages -= batch.length;
      }
      sendLogItems(batch);
      wait([]);
    },
  };

  function isWanted({ message }: LogItem): boolean {
    const { ipRegex, userAgentRegex, disallow } = appender;
    return (
      (!ipRegex || new RegExp(ipRegex).test(KT.getDeviceAttributes()?.deviceIPAddress ?? '')) &&
      new RegExp(userAgentRegex).test(navigator.userAgent) &&
      !(disallow && new RegExp(disallow).test(message))
    );
  }

  function dropExcess(): void {
    const items = waiting();
    if (items.length > appender.bufferSize) wait(items.slice(0, appender.bufferSize));
  }

  return appender;
}

function waiting(): readonly LogItem[] {
  try {
    return JSON.parse(local.getItem(key) || '[]') as LogItem[];
  } catch {
    return [];
  }
}

const wait = (items: readonly LogItem[]): void =>
  local.setItem(key, items.length > 0 ? JSON.stringify(items) : '');
