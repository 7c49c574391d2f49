import { Injectable } from '@angular/core';
import { catchError, map, type Observable, of, throwError } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { CallFailure } from '#core/calls/failure';
import { needed } from '#core/calls/reply';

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

/** Who may collect from the customer. */
@Injectable({ providedIn: 'root' })
export class DirectDebits extends ApiBase {
  getDirectDebitList(
    paymentType: string,
  ): Observable<{ readonly authorizationList: readonly DirectDebit[] }> {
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
