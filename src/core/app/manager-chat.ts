import { inject, Injectable } from '@angular/core';
import { catchError, distinctUntilChanged, map, type Observable, of, startWith, switchMap, tap } from 'rxjs';
import type { Reply } from '#bank/calls';
import { isYes } from '#base/told';
import { LoggerService } from '#core/analytics/loggers';
import { BankService } from '#core/calls/bank-service';
import { comesBack } from '#core/session/comes-back';
import { AppStore } from '#core/stores/app-store';

type RelationshipManager = Reply<'liveChat/relationshipManager'>;

declare module '#core/stores/values' {
  interface CustomerValues {
    /** What the bank has said last of the customer's relationship manager. */
    'LiveChat-rmData': RelationshipManager;
  }
}

/** Whether the customer's relationship manager is there for a chat. */
@Injectable({ providedIn: 'root' })
export class ManagerChat {
  private readonly bank = inject(BankService);
  private readonly store = inject(AppStore);
  private readonly logger = inject(LoggerService).prettyLogger('ManagerChat');

  /** Asked for each page that offers the chat, and again whenever the customer comes back to it. */
  readonly liveChatDataChanged$: Observable<RelationshipManager> = comesBack().pipe(
    startWith(undefined),
    switchMap(() => this.ask()),
  );

  readonly isThere$: Observable<boolean> = this.liveChatDataChanged$.pipe(
    map(({ talvaneSupported }) => isYes(talvaneSupported)),
    distinctUntilChanged(),
  );

  /** Where the bank doesn't say, its last word counts. */
  private ask(): Observable<RelationshipManager> {
    return this.bank.call('liveChat/relationshipManager').pipe(
      tap((record) => this.store.addCustStore('LiveChat-rmData', record)),
      catchError((error: unknown) => {
        this.logger.error('ask()', error);
        return of(this.store.getCustStore('LiveChat-rmData') ?? {});
      }),
    );
  }
}
