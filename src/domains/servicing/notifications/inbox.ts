import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, throwError } from 'rxjs';
import * as v from 'valibot';
import type { PushInbox, PushMessage } from '#bridge/families/push';
import { LoggerService } from '#core/analytics/loggers';
import { BridgeService } from '#core/bridge/bridge-service';
import { BankService } from '#core/calls/bank-service';
import type { IconName } from '#core/controls/line-icon';

declare module '#core/stores/values' {
  interface CustomerValues {
    /** 1: the customer has seen messages in this session. It is no count. */
    'PN.InboxCount': number;
  }
}

const anyId = v.union([v.number(), v.pipe(v.string(), v.digits())]);

/** A message that lacks something shows the rest. */
const record = v.object({
  notificationList: v.nullish(
    v.array(
      v.object({
        id: v.fallback(v.pipe(anyId, v.transform(Number)), 0),
        category: v.fallback(v.string(), ''),
        alertCode: v.nullish(v.string()),
        title: v.fallback(v.string(), ''),
        date: v.fallback(v.string(), ''),
        message: v.fallback(v.string(), ''),
      }),
    ),
    [],
  ),
});
const readText = v.pipe(v.string(), v.parseJson(), record);

/** The messages that this phone has received, or where it can't say, those that the bank has sent. */
@Injectable({ providedIn: 'root' })
export class PnInboxService {
  private readonly phone = inject(BridgeService);
  private readonly bank = inject(BankService);
  private readonly logger = inject(LoggerService).prettyLogger('PnInboxService');

  load(): Observable<PushInbox> {
    return this.phone.getPSNMessages().pipe(
      map((text) => v.parse(readText, text)),
      catchError((error: unknown) => {
        // What could not be read holds messages, which are nothing for a log.
        this.logger.error('Error From PSNMessage', v.isValiError(error) ? 'unreadable' : error);
        return this.getNewPNInboxMessages();
      }),
    );
  }

  getNewPNInboxMessages(): Observable<PushInbox> {
    return this.bank.step('setuppushnotification/fetchPsnInbox', '', {}).pipe(
      map((reply) => v.parse(record, reply)),
      catchError(() => {
        const failure = 'Server error in denroll';
        this.logger.error('getNewPNInboxMessages()', failure);
        return throwError(() => failure);
      }),
    );
  }
}

/** iPhones hand out their messages in any order. */
export const newestFirst = (messages: readonly PushMessage[]): readonly PushMessage[] =>
  [...messages].sort((one, other) => other.id - one.id);

const icons: Readonly<Record<string, IconName>> = { account: 'account', card: 'card', security: 'shield' };

export const setIconClass = ({ category }: PushMessage): IconName => icons[category] ?? 'push';

export const hasAlertCode = ({ alertCode }: PushMessage): boolean =>
  Boolean(alertCode) && alertCode !== 'null';
