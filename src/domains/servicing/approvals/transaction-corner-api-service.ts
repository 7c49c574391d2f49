import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { BankService } from '#core/calls/bank-service';
import { needed } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { priceOf, referenceOf, refreshed, type TransactionItem } from './items';
import { orderIn, ordersIn } from './readers';

/**
 * The bank's side of the corner. It answers only to whoever has passed the step-up ("authentication",
 * "TransactionCorner"), which is good for the whole visit.
 */
@Injectable({ providedIn: 'root' })
export class TransactionCornerAPIService {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);

  /** The orders that wait, and those that have waited. Where there are none, the bank may leave out the list. */
  updateTransactions(): Observable<readonly TransactionItem[]> {
    return this.bank
      .call('transactionCorner/getTransactionsV2', { body: { isNewRequest: 'true' } })
      .pipe(map(({ linkedDocumentDetails }) => ordersIn(linkedDocumentDetails)));
  }

  /** A PDF in Base64. From then on the bank counts it as read. */
  getDocument(item: TransactionItem, documentIndex: number): Observable<string> {
    const query = { orderReferenceNumber: referenceOf(item), documentIndex };
    return this.bank
      .call('transactionCorner/getDocumentV2', { query })
      .pipe(map((reply) => needed(reply.pdfBinary)));
  }

  /** The order with its price as it is now. A yes that says nothing of the deal tells no price. */
  refreshed(item: TransactionItem): Observable<TransactionItem> {
    const detail = item.bellquayBooking ? this.updateBQDetail(item) : this.updateFXDetail(item);
    return detail.pipe(
      map((told) => {
        needed(told.bellquayBooking ?? told.fxTrade ?? told.fxOrderWatch);
        return refreshed(item, orderIn({ ...told, orderDetails: item.orderDetails }));
      }),
    );
  }

  private updateBQDetail(item: TransactionItem) {
    return this.bank.call('transactionCorner/getBellquayDetailsV2', { uri: [referenceOf(item)] });
  }

  private updateFXDetail(item: TransactionItem) {
    return this.bank.call('transactionCorner/getCurrencyExChangeDetail', { uri: [referenceOf(item)] });
  }

  /** Whether he has accepted the terms under which he approves. Where the bank can't say, he accepts them again. */
  getTermAndConditionSatus(): Observable<boolean> {
    return this.bank.call('transactionCorner/getTermAndConditionSatus').pipe(
      map((reply) => reply.termAndConditionStatus === 'Y'),
      catchError(() => of(false)),
    );
  }

  /** The bank may refuse what it has already, or not say. Where it hasn't, it approves nothing. */
  private updateTermAndConditionSatus(): Observable<object> {
    const body = { termAndConditionStatus: 'Y' } as const;
    return this.bank
      .call('transactionCorner/updateTermAndConditionSatus', { body })
      .pipe(catchError(() => of({})));
  }

  /** At the price that he has seen: the bank refuses any other. */
  approval(
    item: TransactionItem,
    { acceptsTerms, whereToLook }: { readonly acceptsTerms: boolean; readonly whereToLook: WhereToLook },
  ): Plan {
    return this.steps
      .given({ orderReferenceNumber: referenceOf(item), price: priceOf(item) })
      .ask(() => (acceptsTerms ? this.updateTermAndConditionSatus() : of({})))
      .request((body) => this.bank.call('transactionCorner/approveTransaction', { body }), { whereToLook });
  }

  decline(item: TransactionItem, reasonText: string, whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ orderReferenceNumber: referenceOf(item), reasonText })
      .request((body) => this.bank.call('transactionCorner/declineTransaction', { body }), { whereToLook });
  }
}
