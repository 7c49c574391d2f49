import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Day } from '#base/days';
import { CallFailure } from '#core/calls/failure';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { AdvStore } from '#lumora/stores/adv-store';
import type { CardTransaction } from './records';

/** "A": all who have a card on the account, "P": its holder, "S": the others. */
export type CardType = 'A' | 'P' | 'S';

/** What was paid, or what the bank has turned down in one of the two directions. */
export type JournalKind = 'POSTED' | 'INCOMING' | 'OUTGOING';

export interface JournalPage {
  /** The latest first. */
  readonly transactions: readonly CardTransaction[];
  /** Of the next page; empty when this is the last. */
  readonly nextStartIndex: string;
}

interface Query {
  readonly cardIds: readonly string[];
  readonly startIndex: string;
  readonly cardType: CardType;
  /** Empty: the card's own. */
  readonly currencyCode: string;
  readonly kind: JournalKind;
  readonly startDate?: Day;
  readonly endDate?: Day;
}

/** The transactions of credit cards, page by page. The first pages are kept until something has changed. */
@Injectable({ providedIn: 'root' })
export class TxnJournalService {
  private readonly bank = inject(AppController);
  private readonly kept = inject(AdvStore);

  getAPICardTxnsList(
    cardIds: readonly string[],
    startIndex = '',
    cardType: CardType = 'A',
    isForced = false,
    currencyCode = '',
    kind: JournalKind = 'POSTED',
  ): Observable<JournalPage> {
    const query = { cardIds, startIndex, cardType, currencyCode, kind };
    if (startIndex) return this.load(query);
    const key = `txnJournal:${JSON.stringify(query)}`;
    if (isForced) this.kept.dropObservable(key);
    return this.kept
      .cachedObservable(key, () => this.load(query))
      .pipe(
        map((page) => {
          if (page) return page;
          throw new CallFailure(null, 'The first page of the journal did not come.');
        }),
      );
  }

  /** Between two days, both included. */
  getAPICardTxnsListByDate(
    cardIds: readonly string[],
    startDate: Day,
    endDate: Day,
    startIndex = '',
    cardType: CardType = 'A',
    currencyCode = '',
    kind: JournalKind = 'POSTED',
  ): Observable<JournalPage> {
    return this.load({ cardIds, startIndex, cardType, currencyCode, kind, startDate, endDate });
  }

  /** Money has moved: whoever lists transactions asks for them anew, and the first page is there by then. */
  refreshAPICardTxnsList(cardIds: string | readonly string[]): Observable<JournalPage> {
    this.kept.dropObservable('txnJournal');
    return this.getAPICardTxnsList([cardIds].flat());
  }

  private load(query: Query): Observable<JournalPage> {
    return this.bank.post<ServiceReply<JournalPage>>('cards', 'transactions', query).pipe(map(rsData));
  }
}
