import { stringifyLogObject } from './stringify';

/** By seriousness. */
export const levels = { trace: 1, debug: 2, info: 3, warn: 4, error: 5 } as const;
type Level = keyof typeof levels;

export interface LogItem {
  readonly level: Level;
  readonly logger: string;
  readonly message: string;
  /** Milliseconds since 1970. */
  readonly time: number;
}

/** What a logger doesn't set itself it has from its parent. */
interface Logger {
  readonly name: string;
  /** Lines of a lower level are dropped. */
  level: number;
  appenders: readonly { take(item: LogItem): void }[];
  /** Never fails. Without a level, an error is an error and anything else an information. */
  log(value: unknown, level?: Level): void;
}

const root: Logger = {
  name: '',
  level: levels.trace,
  appenders: [],
  log(value, level = value instanceof Error ? 'error' : 'info') {
    if (levels[level] < this.level) return;
    try {
      const item = { level, logger: this.name, message: stringifyLogObject(value).text, time: Date.now() };
      for (const appender of this.appenders) appender.take(item);
    } catch {
      // A line that cannot be kept is lost; whoever logs has something more important to do.
    }
  },
};

const loggers = new Map([[root.name, root]]);

/** The logger with this dotted name, whose parent is "a" for "a.b"; without a name the root of them all. */
function findLogger(name = ''): Logger {
  const known = loggers.get(name);
  if (known) return known;
  const parent = findLogger(name.slice(0, Math.max(name.lastIndexOf('.'), 0)));
  const logger = Object.assign(Object.create(parent) as Logger, { name });
  loggers.set(name, logger);
  return logger;
}

export interface Batch {
  readonly r: string;
  readonly lg: readonly LogItem[];
  readonly tm: readonly unknown[];
}

/** May add to a request, and to what it brings, before it leaves. */
export type BeforeSend = (request: { readonly headers: Headers }, batch: Batch) => void;

interface LogSettings {
  /** Sent with every batch. */
  requestId: string;
  /** How many lines may still be sent; absent: any number. */
  maxMessages?: number;
  /** Where lines go, unless their appender has an address of its own. */
  defaultAjaxUrl?: string;
  defaultBeforeSend?: BeforeSend;
}

const settings: LogSettings = { requestId: '' };

export const KTL = Object.assign(findLogger, settings, { levels });
