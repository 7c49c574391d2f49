import { antiForgeryHeader, antiForgeryToken } from '#base/wire';
import { Appender } from './appender';
import { type Batch, type BeforeSend, KTL, type LogItem } from './loggers';
import { finishedTimings, forgetTimings } from './timing';

/** Takes the lines to the bank. Its own address and `beforeSend` win over those of `KTL`. */
export const KTLAjaxAppender: Appender & { url?: string; beforeSend?: BeforeSend } = Appender(
  'server',
  sendKTLLogItemsAjax,
);

/** Sends the lines with the timings that have come together. Nobody hears of a failure: the lines are lost. */
function sendKTLLogItemsAjax(items: readonly LogItem[]): void {
  try {
    const headers = new Headers({
      'Content-Type': 'application/json',
      [antiForgeryHeader]: antiForgeryToken(),
    });
    const batch: Batch = { r: KTL.requestId, lg: items, tm: finishedTimings() };
    (KTLAjaxAppender.beforeSend ?? KTL.defaultBeforeSend)?.({ headers }, batch);
    const address = KTLAjaxAppender.url || KTL.defaultAjaxUrl || 'KTLlog.logger';
    fetch(address, { method: 'POST', headers, body: JSON.stringify(batch) }).catch(() => {});
    forgetTimings();
  } catch {
    // The timings wait for the next batch.
  }
}
