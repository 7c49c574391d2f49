import { inject, Injectable } from '@angular/core';
import { antiForgeryHeader, antiForgeryToken } from '#base/wire';
import { RuleService } from '#core/market/rule-service';
import { Lasts } from '#core/session/lasts';

type Level = 'debug' | 'info' | 'log' | 'error';

/** Each takes the place that logs, such as "setup()", and the values. Never log a secret. */
type Logger = Readonly<Record<Level, (place: string, ...values: unknown[]) => void>>;

const write =
  (level: Level, name?: string) =>
  (place: string, ...values: unknown[]): void =>
    // eslint-disable-next-line no-console -- the one place that may: all else logs through it
    console[level](...(name ? [`[${name}]`] : []), place, ...values);

const makeLogger = (name?: string): Logger => ({
  debug: write('debug', name),
  info: write('info', name),
  log: write('log', name),
  error: write('error', name),
});

/** Lines for the console, which the entry pages silence for customers, and for the server's log. */
@Injectable({ providedIn: 'root' })
export class LoggerService implements Logger {
  private readonly rules = inject(RuleService);
  @Lasts('page') private toServer = true;

  readonly debug = write('debug');
  readonly info = write('info');
  readonly log = write('log');
  readonly error = write('error');

  /** A logger by itself; called with a name, it gives one whose lines carry the name. */
  readonly prettyLogger = Object.assign(makeLogger, makeLogger());

  /** Takes up the market's logging rule: "serverLog" false keeps all lines on the phone. */
  initLoggerManagementConfig(): void {
    this.toServer = this.rules.featureRules['serverLog'] !== false;
  }

  logMsgToServer(text: string): void {
    this.send('info', text);
  }

  logErrorToServer(text: string): void {
    this.send('error', text);
  }

  /** Nobody waits for the line: one that gets lost changes nothing for the customer. */
  private send(level: Level, message: string): void {
    if (!this.toServer) return;
    fetch('KTLlog.logger', {
      method: 'POST',
      // The line arrives even when the page is left at once.
      keepalive: true,
      headers: { 'Content-Type': 'application/json', [antiForgeryHeader]: antiForgeryToken() },
      body: JSON.stringify({ lg: [{ level, message, time: Date.now() }], tm: [] }),
    }).catch((error: unknown) => this.error('logToServer()', error));
  }
}
