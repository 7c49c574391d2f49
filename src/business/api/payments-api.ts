import { Injectable } from '@angular/core';
import { catchError, map, type Observable, of, throwError } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { ApiBase } from './api-base';

export interface BankList {
  readonly bankInformationList: readonly {
    readonly bankIdentifierCode: string;
    readonly bankName: string;
  }[];
}

export interface DirectDebits {
  readonly authorizationList: readonly DirectDebit[];
}

export interface DirectDebit {
  readonly authorizationId: string;
  readonly creditorName: string;
  readonly creditorReference: string;
  /** The account that pays, masked. */
  readonly displayAccountNumber: string;
  readonly enrollmentStatus: 'ASKED' | 'REJECTED' | 'CHECKED' | 'ACTIVE' | 'SUSPENDED' | 'CANCELLED' | 'OVER';
}

/** The bank's word for a customer who has agreed to none. */
const noRecord = 'noRecordFound';

/** To whom the customer pays, and who may collect from him. */
@Injectable({ providedIn: 'root' })
export class PaymentsApi extends ApiBase {
  /** The other banks of the country. */
  getBankList(): Observable<ServiceReply<BankList> | null> {
    return this.request('payments', 'bankList');
  }

  getDirectDebitList(paymentType: string): Observable<ServiceReply<DirectDebits> | null> {
    return this.request<DirectDebits>(
      'eddaServices',
      'retrieveDirectDebitFulfillmentArrangementAuthorizationList',
      {},
      {
        queryParam: { paymentType, nextStartIndex: '' },
      },
    ).pipe(
      map(rsData),
      catchError((error: unknown) =>
        error instanceof CallFailure && error.customCode === noRecord
          ? of({ authorizationList: [] })
          : throwError(() => error),
      ),
      map((data) => ({ rs: { success: true, rsData: data } })),
    );
  }
}
