import { local, type PageStorage, refusalOf, tab } from '#base/storage';
import { KT } from '../../record/record';
import { KTL, levels } from './loggers';
import { KTLAjaxAppender } from './server-log';
import { callTiming, getCallDetails } from './timing';

declare module '../../record/added-later' {
  interface AddedLater {
    localStorage: PageStorage;
    sessionStorage: PageStorage;
  }
}

export { callTiming };

/** The logger of the legacy pages. Never log a secret. */
export const KTLLogger = KTL('kettro');

/** Writes one line to the log. Takes errors too, and never fails: callers log inside their failure handlers. */
export const commonLogger = (value: unknown): void => KTLLogger.log(value);

// The market's rules say what goes to the bank: all lines, errors only, or nothing. No rules, no lines.
const isOn = KT.getLoggerFlag?.() === 'true';
const isOnForErrors = KT.getLoggerErrorFlag?.() === 'true';
const root = KTL();
root.level = isOn ? levels.trace : isOnForErrors ? levels.error : Infinity;
root.appenders = [KTLAjaxAppender.setOptions({ ...KT.getDLogConfig?.() })];

for (const [name, store] of [
  ['Local', 'localStorage'],
  ['Session', 'sessionStorage'],
] as const) {
  const refusal = refusalOf(store);
  if (refusal) commonLogger(`${name} Storage is not available. ReferenceError: ${refusal}`);
}

export const record = { localStorage: local, sessionStorage: tab };

export const globals = { KTL, KTLLogger, commonLogger, getCallDetails };
