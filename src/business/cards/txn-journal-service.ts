import { inject, Injectable } from '@angular/core';
import { filter, map, type Observable, Subject, switchMap } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { unlessTold } from '#base/told';
import { RewardsApi } from '#business/api/rewards-api';
import { BridgeService } from '#core/bridge/bridge-service';
import { BankService } from '#core/calls/bank-service';
import { CallFailure } from '#core/calls/failure';
import { listed } from '#core/calls/reply';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { knownBy } from '#core/stores/customer-profile';
import { AdvStore } from '#lumora/stores/adv-store';
import { transactionIn } from './readers';
import type { CardTransaction } from './records';

/** What was paid, or what the bank has turned down in one of the two directions. */
export type JournalKind = 'POSTED' | 'INCOMING' | 'OUTGOING';

/** What the customer has narrowed the list to. */
export interface TransactionFilter {
  /** Both days are included. */
  readonly startDate?: Day;
  readonly endDate?: Day;
  /** One of the cards on the account; missing: all of them. */
  readonly cloakId?: string;
  readonly leastAmount?: Decimal;
  readonly mostAmount?: Decimal;
  /** What was spent, or what came in. */
  readonly direction?: 'DEBIT' | 'CREDIT';
}

export interface JournalQuery extends Omit<TransactionFilter, 'cloakId'> {
  readonly cardIds: readonly string[];
  /** "A": all cards of the account, "P": the holder's, "S": an additional one. */
  readonly cardType?: 'A' | 'P' | 'S';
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

/** The transactions of credit cards, page by page. First pages are kept until something has changed. */
@Injectable({ providedIn: 'root' })
export class TxnJournalService {
  private readonly bank = inject(BankService);
  private readonly stepUp = inject(StepUp);
  private readonly phone = inject(BridgeService);
  private readonly kept = inject(AdvStore);
  private readonly rewards = inject(RewardsApi);
  private readonly store = inject(AppStore);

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
    // Points may have paid, and a card that is in use since earns some, too.
    this.rewards.renewAccounts();
    this.changes.next();
    return this.getAPICardTxnsList({ cardIds: [cardIds].flat() });
  }

  /**
   * Shows the bank's report of a payment on the phone, to whoever proves himself. Fails where there is none. Without a
   * title it goes by its file's name.
   */
  showReport(cloakedAcctNo: string, txnRefId: string, title?: string): Observable<unknown> {
    return this.stepUp.begin({ group: 'pdfDocument', screen: 'downloadPdf' }).pipe(
      filter(Boolean),
      switchMap(() =>
        this.bank.call('cards/transactionDocument', {
          body: { transactionDocument: 'PAYMENT_ORDER', cloakedAcctNo, txnRefId },
        }),
      ),
      switchMap(({ pdfBinary, pdfFileName: told }) => {
        if (!pdfBinary) throw new Error('The bank has no such report');
        const pdfFileName = unlessTold(told, 'report.pdf');
        const [name = pdfFileName] = pdfFileName.split('.');
        return this.phone.r47GetpdfStatment(pdfBinary, { pdfHeaderLabel: title ?? name, pdfFileName });
      }),
    );
  }

  private load(query: JournalQuery): Observable<JournalPage> {
    // Where a transaction doesn't say how it stands, its list does.
    const known = (query.kind ?? 'POSTED') === 'POSTED' ? 'POSTED' : 'REJECTED';
    const currencyCode =
      query.currencyCode || knownBy(this.store.getCustomerProfile(), query.cardIds[0]).currency;
    return this.bank.call('cards/transactions', { body: query }).pipe(
      map(({ transactions, nextStartIndex = '' }) => ({
        // Nobody hears that he has paid nothing unless the bank says so.
        transactions: listed(
          ({ transactionStatus = known, ...told }) =>
            transactionIn({ ...told, transactionStatus }, currencyCode),
          transactions,
        ),
        nextStartIndex,
      })),
    );
  }
}
