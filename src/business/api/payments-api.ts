import { Injectable } from '@angular/core';
import { catchError, map, type Observable, of, throwError } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import { listed, needed } from '#core/calls/reply';
import { ApiBase } from './api-base';

export interface Bank {
  readonly bankIdentifierCode: string;
  readonly bankName: string;
  /** What some countries want behind the code of a new payee's bank. */
  readonly bankIndication?: string;
}

/** Some banks go by their names alone. */
export const isSameBank = (one: BankName, other: BankName | undefined): boolean =>
  one.bankIdentifierCode === other?.bankIdentifierCode &&
  (one.bankIdentifierCode !== '' || one.bankName === other.bankName);

type BankName = Pick<Bank, 'bankIdentifierCode' | 'bankName'>;

interface DirectDebits {
  readonly authorizationList: readonly DirectDebit[];
}

export interface DirectDebit {
  readonly creditorName: string;
  readonly creditorReference: string;
  /** The account that pays, masked. */
  readonly displayAccountNumber: string;
  /** "CHECKED" and "ACTIVE": money is collected, "SUSPENDED", "CANCELLED" and "OVER": no longer. Others may come, too. */
  readonly enrollmentStatus: string;
}

/** The bank's word for a customer who has agreed to none. */
const noRecord = 'noRecordFound';

/** To whom the customer pays, and who may collect from him. */
@Injectable({ providedIn: 'root' })
export class PaymentsApi extends ApiBase {
  /** The other banks of the country. */
  getBankList() {
    return this.call('payments/bankList').pipe(
      map(({ bankInformationList }) => ({
        bankInformationList: listed('bankName', bankInformationList).map((told): Bank => ({
          bankIdentifierCode: '',
          ...told,
        })),
      })),
    );
  }

  getDirectDebitList(paymentType: string): Observable<DirectDebits> {
    return this.call('eddaServices/retrieveDirectDebitFulfillmentArrangementAuthorizationList', {
      query: { paymentType, nextStartIndex: '' },
    }).pipe(
      map((reply) => needed(reply.authorizationList)),
      catchError((error: unknown) =>
        error instanceof CallFailure && error.customCode === noRecord ? of([]) : throwError(() => error),
      ),
      map((found) => ({
        authorizationList: found.map((told) => ({
          creditorName: '',
          creditorReference: '',
          displayAccountNumber: '',
          enrollmentStatus: '',
          ...told,
        })),
      })),
    );
  }
}
