import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, throwError } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { rsData } from '#core/calls/reply';
import { LoggerService } from '#core/analytics/loggers';

export type OfferStatus = 'INTERESTED' | 'DECLINED';

@Injectable({ providedIn: 'root' })
export class CustUpgradeService {
  private readonly controller = inject(AppController);
  private readonly logger = inject(LoggerService).prettyLogger('CustUpgradeService');

  /** Tells the bank the customer's answer to the offer of a campaign's wave. Fails with the text "Error". */
  updateCopsOfferStatus(
    campaignId: string,
    waveId: string,
    offerStatus: OfferStatus,
    reasonCode: string,
    reasonText: string,
  ): Observable<unknown> {
    const answer = { campaignId, waveId, offerStatus, reasonCode, reasonText };
    return this.controller.post('copsOffers', 'offersStatus', answer).pipe(
      map(rsData),
      catchError((error: unknown) => {
        this.logger.error('updateCopsOfferStatus()', error);
        return throwError(() => 'Error');
      }),
    );
  }
}
