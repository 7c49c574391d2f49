import { inject, Injectable } from '@angular/core';
import { map, type Observable, Subject } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { AdvStore } from '#lumora/stores/adv-store';
import type { CardTransaction } from './records';

/** What was paid, or what the bank has turned down in one of the two directions. */
export type JournalKind = 'POSTED' | 'INCOMING' | 'OUTGOING';

/** What the customer has narrowed the list to. */
export interface TransactionFilter {
  /** Both days are included. */
  readonly startDate?: Day;
  readonly endDate?: Day;
  /** "A": all who have a card on the account, "P": its holder, "S": the others. */
  readonly cardType?: 'A' | 'P' | 'S';
  readonly leastAmount?: Decimal;
  readonly mostAmount?: Decimal;
  /** What was spent, or what came in. */
  readonly direction?: 'DEBIT' | 'CREDIT';
}

export interface JournalQuery extends TransactionFilter {
  readonly cardIds: readonly string[];
  /** Empty: the card's own. */
  readonly currencyCode?: string;
  readonly kind?: JournalKind;
  /** Of a page after the first. */
  readonly startIndex?: string;
  /** Of one transaction. */
  readonly transactionReferenceId?: string;
}

export interface JournalPage {
  /** The latest first. */
  readonly transactions: readonly CardTransaction[];
  /** Of the next page; empty when this is the last. */
  readonly nextStartIndex: string;
}

export interface TransactionDocument {
  readonly pdfFileName: string;
  /** Base64. */
  readonly pdfBinary: string;
}

/** The transactions of credit cards, page by page. First pages are kept until something has changed. */
@Injectable({ providedIn: 'root' })
export class TxnJournalService {
  private readonly bank = inject(AppController);
  private readonly kept = inject(AdvStore);

  /** Money has moved: whoever lists transactions asks for them again. */
  readonly changes = new Subject<void>();

  getAPICardTxnsList(query: JournalQuery): Observable<JournalPage> {
    if (query.startIndex) return this.load(query);
    return this.kept
      .cachedObservable(`txnJournal:${JSON.stringify(query)}`, () => this.load(query))
      .pipe(
        map((page) => {
          if (page) return page;
          throw new CallFailure(null, 'The first page of the journal did not come.');
        }),
      );
  }

  refreshAPICardTxnsList(cardIds: string | readonly string[]): Observable<JournalPage> {
    this.kept.dropObservable('txnJournal');
    this.changes.next();
    return this.getAPICardTxnsList({ cardIds: [cardIds].flat() });
  }

  /** The bank's report of a payment; nothing where there is none. */
  getPdfBaseResponse(request: {
    readonly transactionDocument: 'PAYMENT_ORDER';
    readonly cloakedAcctNo: string;
    readonly txnRefId: string;
  }): Observable<TransactionDocument | null> {
    return this.bank
      .post<ServiceReply<TransactionDocument | null>>('cards', 'transactionDocument', request)
      .pipe(map(rsData));
  }

  private load(query: JournalQuery): Observable<JournalPage> {
    return this.bank.post<ServiceReply<JournalPage>>('cards', 'transactions', query).pipe(map(rsData));
  }
}
