import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { catchError, of, startWith, switchMap } from 'rxjs';
import { TransService } from '#business/cards/trans-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { EppBookingService, InstalmentEntries } from '#domains/lending/card-instalments/public';
import { loadTexts } from './texts';

/** For how little a month the current card's larger purchases could be paid. Without an answer there is no offer. */
@Component({
  selector: 'instalment-insight',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (eppInsights$ | async; as insight) {
        <button type="button" list-row (click)="instalments.choosePurchases()">
          {{ texts.Txt_TxnEPPCategoryDesc3 }}
          {{ utils.formatCurrencyHelper(insight.currencyCode, insight.fromAmount) }}
          {{ texts.Txt_TxnEPPCategoryDesc4 }}
        </button>
      }
    }
  `,
})
export class InstalmentInsight {
  private readonly booking = inject(EppBookingService);
  readonly utils = inject(AppUtils);
  readonly instalments = inject(InstalmentEntries);

  readonly texts$ = loadTexts('list');
  readonly eppInsights$ = inject(TransService).currentCard$.pipe(
    switchMap((card) =>
      card
        ? this.booking.getEPPInsightOffers(card.encodedCardNumber).pipe(
            catchError(() => of(undefined)),
            startWith(undefined),
          )
        : of(undefined),
    ),
  );
}
