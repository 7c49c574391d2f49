/*
 * Offers to turn larger purchases of the current card into instalments, as a row that unfolds into
 * the purchases. Each new card from TransService triggers a request for its offers, and the
 * template draws nothing until both the texts and an offer are there. Choosing a purchase, or the
 * button for several, hands over to InstalmentEntries.
 */
import { AsyncPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { catchError, of, startWith, switchMap } from 'rxjs';
import { showDay } from '#base/days';
import { TransService } from '#business/cards/trans-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { EppBookingService, InstalmentEntries } from '#domains/lending/card-instalments/public';
import { loadTexts } from './texts';

/**
 * For how little a month the current card's larger purchases could be paid, and each of them to choose. Without an
 * answer there is no offer.
 */
@Component({
  selector: 'instalment-insight',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (eppInsights$ | async; as insight) {
        <details>
          <summary list-row>
            {{ texts.Txt_TxnEPPCategoryDesc3 }}
            {{ money(insight.currencyCode, insight.fromAmount) }}
            {{ texts.Txt_TxnEPPCategoryDesc4 }}
          </summary>
          @for (transaction of insight.eppTxnList; track transaction.transactionReferenceId) {
            <button type="button" list-row (click)="instalments.convertTransaction(transaction)">
              {{ transaction.transactionDescription }}
              <small>{{ showDay(transaction.transactionDate) }}</small>
              <strong end>{{ money(transaction.currencyCode, transaction.transactionAmount) }}</strong>
            </button>
          }
          @if (insight.eppTxnList.length !== 1) {
            <button type="button" list-row (click)="instalments.choosePurchases('transactions')">
              {{ texts.Btn_ChooseSeveral }}
            </button>
          }
        </details>
      }
    }
  `,
})
export class InstalmentInsight {
  private readonly booking = inject(EppBookingService);
  /**
   * Taken off the service and called from the template as a member of this component, so it has to
   * work without AppUtils as its "this".
   */
  readonly money = inject(AppUtils).formatCurrencyHelper;
  readonly showDay = showDay;
  readonly instalments = inject(InstalmentEntries);

  readonly texts$ = loadTexts('list');
  /**
   * Switching cards drops the answer still awaited for the previous one, and startWith takes the
   * old offer off the screen meanwhile. The error is caught inside the inner stream: caught
   * outside, one failed request would end the whole stream, and later cards would get no offer.
   */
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
