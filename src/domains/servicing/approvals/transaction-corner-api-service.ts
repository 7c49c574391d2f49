import type { Heard } from '#base/words';
import { inject, Injectable } from '@angular/core';
import { map, type Observable, of } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { having, readBy, rsData, type ServiceReply } from '#core/calls/reply';
import type { RequestParameters } from '#core/calls/request';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { priceOf, referenceOf, type TransactionItem } from './items';

interface Terms {
  /** "Y": he has accepted them. */
  readonly termAndConditionStatus: Heard<'Y' | 'N'>;
}

/**
 * The bank's side of the corner. It answers only to whoever has passed the step-up ("authentication",
 * "TransactionCorner"), which is good for the whole visit.
 */
@Injectable({ providedIn: 'root' })
export class TransactionCornerAPIService {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);

  /** The orders that wait, and those that have waited. */
  updateTransactions(): Observable<readonly TransactionItem[]> {
    return this.ask<{ readonly linkedDocumentDetails?: readonly TransactionItem[] }>('getTransactionsV2', {
      isNewRequest: 'true',
    }).pipe(
      map(({ linkedDocumentDetails }) =>
        having('orderDetails', having('transaction', linkedDocumentDetails)),
      ),
    );
  }

  /** A PDF in Base64. From then on the bank counts it as read. */
  getDocument(item: TransactionItem, documentIndex: number): Observable<string> {
    const queryParam = { orderReferenceNumber: referenceOf(item), documentIndex };
    return this.ask<{ readonly pdfBinary: string }>('getDocumentV2', {}, { queryParam }).pipe(
      map(({ pdfBinary }) => pdfBinary),
    );
  }

  /** The order with its price as it is now. */
  refreshed(item: TransactionItem): Observable<TransactionItem> {
    return item.bellquayBooking
      ? this.updateBQDetail(referenceOf(item))
      : this.updateFXDetail(referenceOf(item));
  }

  updateBQDetail(id: string): Observable<TransactionItem> {
    return this.ask('getBellquayDetailsV2', {}, { uriParam: [id] });
  }

  updateFXDetail(id: string): Observable<TransactionItem> {
    return this.ask('getCurrencyExChangeDetail', {}, { uriParam: [id] });
  }

  /** Whether he has accepted the terms under which he approves. */
  getTermAndConditionSatus(): Observable<boolean> {
    return this.ask<Terms>('getTermAndConditionSatus').pipe(
      map(({ termAndConditionStatus }) => termAndConditionStatus === 'Y'),
    );
  }

  updateTermAndConditionSatus(body: Terms): Observable<object> {
    return this.ask('updateTermAndConditionSatus', body);
  }

  /** At the price that he has seen: the bank refuses any other. */
  approval(
    item: TransactionItem,
    { acceptsTerms, whereToLook }: { readonly acceptsTerms: boolean; readonly whereToLook: WhereToLook },
  ): Plan {
    return this.steps
      .given({ orderReferenceNumber: referenceOf(item), price: priceOf(item) })
      .prepare(() =>
        acceptsTerms ? this.updateTermAndConditionSatus({ termAndConditionStatus: 'Y' }) : of({}),
      )
      .request((order) => this.decide('approveTransaction', order), { whereToLook });
  }

  decline(item: TransactionItem, reasonText: string, whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ orderReferenceNumber: referenceOf(item), reasonText })
      .request((order) => this.decide('declineTransaction', order), { whereToLook });
  }

  private decide(operation: string, order: object): Observable<ServiceReply | null> {
    return this.bank.post('transactionCorner', operation, order);
  }

  private ask<Data>(operation: string, body = {}, parameters?: RequestParameters): Observable<Data> {
    return this.bank.post<ServiceReply<Data>>('transactionCorner', operation, body, parameters).pipe(
      readBy((data: Data) => data),
      map(rsData),
    );
  }
}
