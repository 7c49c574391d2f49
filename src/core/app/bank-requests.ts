import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, map, type Observable, throwError } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import type { CallFailure } from '#core/calls/failure';
import { CommonService } from '#core/market/common-service';
import { LoggerService } from '#core/analytics/loggers';
import { jsonOrText } from '#core/stores/json-or-text';
import { type MaintenanceMode, maintenanceMode } from './maintenance';

/** Small questions to the bank that belong to no one screen. */
@Injectable({ providedIn: 'root' })
export class BankRequests {
  private readonly controller = inject(AppController);
  private readonly common = inject(CommonService);
  private readonly logger = inject(LoggerService).prettyLogger('BankRequests');

  getMaintenanceMode(): Observable<MaintenanceMode> {
    return this.controller
      .call('maintenance/maintenancePopup', { uri: [Date.now()] })
      .pipe(map((document) => maintenanceMode(document ?? {}, this.common.getCurrentLocale())));
  }

  getInsuranceDetails(accountId: string) {
    return this.controller.call('accountDetails/getInsurancePolicy', { body: { accountId } }).pipe(
      map((reply) => (reply?.rs?.success ? reply.rs.rsData : false)),
      catchError((error: CallFailure) => (error.status === null ? EMPTY : throwError(() => error))),
    );
  }

  declineBlik(controlFlowId: string, actionMessage: string): Observable<'true' | 'false'> {
    return this.controller
      .call('blikCode/NotifyPaymentOrderProcedureAuthorizeIncomingTransactionDeclineResult', {
        query: { controlFlowId },
        body: { controlFlowId, actionMessage },
      })
      .pipe(
        map((reply) => (!reply || reply.rs?.success === false ? 'false' : 'true')),
        catchError((error: CallFailure) => {
          this.logger.error('declineBlik()', 'Server Error', error);
          const record = jsonOrText(error.body);
          return throwError(() => (typeof record === 'object' && record ? record : error));
        }),
      );
  }
}
