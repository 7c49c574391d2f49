/*
 * Sends three kinds of bank call and shapes what comes back, so that callers get a plain value for
 * the failures that count as answers. Other failures reach them as errors, except that an
 * insurance question without a status ends silently. Nothing is kept between calls.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, map, type Observable, throwError, of } from 'rxjs';
import { LoggerService } from '#core/analytics/loggers';
import { BankService } from '#core/calls/bank-service';
import type { CallFailure } from '#core/calls/failure';
import { CommonService } from '#core/market/common-service';
import { jsonOrText } from '#core/stores/json-or-text';
import { type MaintenanceMode, maintenanceMode } from './maintenance';

/** Small questions to the bank that belong to no one screen. */
@Injectable({ providedIn: 'root' })
export class BankRequests {
  private readonly bank = inject(BankService);
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService).prettyLogger('BankRequests');

  /**
   * The locale is read when the answer arrives, not when the question is sent.
   */
  getMaintenanceMode(): Observable<MaintenanceMode> {
    return this.bank
      .call('maintenance/maintenancePopup', { uri: [Date.now()] })
      .pipe(map((document) => maintenanceMode(document, this.common.getCurrentLocale())));
  }

  getInsuranceDetails(accountId: string) {
    return this.bank.call('accountDetails/getInsurancePolicy', { body: { accountId } }).pipe(
      catchError((error: CallFailure) => {
        if (error.kind === 'no') return of(false as const);
        // Without a status the stream completes with no value and no error, so a caller that needs
        // a value must provide for its absence.
        return error.status === null ? EMPTY : throwError(() => error);
      }),
    );
  }

  /**
   * The result is a text, and 'false' is truthy: compare it, don't test it as a condition.
   */
  declineBlik(controlFlowId: string, actionMessage: string): Observable<'true' | 'false'> {
    return this.bank
      .call('blikCode/NotifyPaymentOrderProcedureAuthorizeIncomingTransactionDeclineResult', {
        query: { controlFlowId },
        body: { controlFlowId, actionMessage },
      })
      .pipe(
        map(() => 'true' as const),
        catchError((error: CallFailure) => {
          if (error.status === 200) return of('false' as const);
          this.logger.error('declineBlik()', 'Server Error', error);
          const record = jsonOrText(error.body);
          // An error body that parses to an object is thrown in place of the failure. For plain
          // text or null, whose typeof is also "object", the failure itself is thrown.
          return throwError(() => (typeof record === 'object' && record ? record : error));
        }),
      );
  }
}
