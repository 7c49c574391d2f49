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
    const now = { uriParam: [Date.now()] };
    return this.controller
      .post<Readonly<Record<string, unknown>>>('maintenance', 'maintenancePopup', {}, now)
      .pipe(map((document) => maintenanceMode(document ?? {}, this.common.getCurrentLocale())));
  }

  getInsuranceDetails(accountId: string): Observable<unknown> {
    return this.controller.post('accountDetails', 'getInsurancePolicy', { accountId }).pipe(
      map((reply) => (reply?.rs?.success ? reply.rs.rsData : false)),
      catchError((error: CallFailure) => (error.status === null ? EMPTY : throwError(() => error))),
    );
  }

  declineBlik(controlFlowId: string, actionMessage: string): Observable<'true' | 'false'> {
    return this.controller
      .post(
        'blikCode',
        'NotifyPaymentOrderProcedureAuthorizeIncomingTransactionDeclineResult',
        { controlFlowId, actionMessage },
        { queryParam: { controlFlowId } },
      )
      .pipe(
        map((reply) => (reply?.rs?.success ? 'true' : 'false')),
        catchError((error: CallFailure) => {
          this.logger.error('declineBlik()', 'Server Error', error);
          const record = jsonOrText(error.body);
          return throwError(() => (typeof record === 'object' && record ? record : error));
        }),
      );
  }
}
