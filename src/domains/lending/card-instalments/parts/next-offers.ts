/*
 * Lists what else can be had on a card: instalments for its statement and a loan. The offers come
 * from FurtherOffers and are asked for once the texts are there; without any offer the whole
 * section stays away. Each row leads on with the same card id that the offers were asked for.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { defer } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import type { EppInsight } from '../epp-booking-service';
import { FurtherOffers, type LoanOnCard } from '../further-offers';
import { steps } from '../road';
import { loadTexts } from '../texts';

/** What else the bank offers on the card. */
@Component({
  selector: 'next-offers',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let offers = offers$ | async;
      @if (offers?.fromStatement || offers?.loan) {
        <card-section [title]="texts.Hdr_Offers">
          @if (offers?.fromStatement; as insight) {
            <button type="button" list-row icon="document" (click)="convertStatement()">
              {{ texts.Lbl_Statement }}
              <small>
                {{ texts.Txt_EPPBkSuccess_StmtEPPBanner_Desc3 }} {{ amount(insight) }}
                {{ texts.Txt_EPPBkSuccess_StmtEPPBanner_Desc4 }}
              </small>
            </button>
          }
          @if (offers?.loan; as loan) {
            <button type="button" list-row icon="onward" (click)="goUVRO()">
              {{ texts.Lbl_Loan }}
              <small [markup]="generateLabels(texts.Txt_Loan, loan) | safeMarkup: 'content'"></small>
            </button>
          }
        </card-section>
      }
    }
  `,
})
export class NextOffers {
  private readonly further = inject(FurtherOffers);
  private readonly utils = inject(AppUtils);
  private readonly app = inject(AppService);
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('Result');

  @Input({ required: true }) cardId!: string;

  /**
   * The input isn't set yet while the fields are initialised, so defer puts off reading cardId
   * until the template subscribes. A card id that changes later doesn't ask again. Both offers
   * start as undefined, so each row appears as soon as its own answer is there, without waiting
   * for the other.
   */
  protected readonly offers$ = defer(() => this.further.on(this.cardId));

  protected convertStatement(): void {
    // The card travels in the address alone; unlike the way in through InstalmentEntries, nothing
    // is put into the store here.
    const queryParams = { cardId: this.cardId };
    this.animation.routingService('forward', '', steps.convertStatement, { queryParams });
  }

  protected goUVRO(): void {
    this.app.navigateWithDeeplink('LUMORA_CASHLOAN', { cardId: this.cardId });
  }

  /**
   * The amount is that of the smallest monthly instalment: with plans at 120 and 95 a month, the
   * insight carries 95, since the plans are sorted before the first is taken.
   */
  protected amount({ currencyCode, fromAmount }: EppInsight): string {
    return this.utils.formatCurrencyHelper(currencyCode, fromAmount);
  }

  /**
   * The result is bound as markup, not as plain text, which is why the amounts can be bold and the
   * line break can be a value like the others. Both amounts belong together: the instalment is the
   * monthly one for borrowing the full maximum.
   */
  protected generateLabels(template: string, { currencyCode, most, instalment }: LoanOnCard): string {
    const amount = (value: Decimal) => `<b>${this.utils.formatCurrencyHelper(currencyCode, value)}</b>`;
    const values = {
      maxLoanAmount: amount(most),
      monthlyRepaymentAmount: amount(instalment),
      newline: '<br>',
    };
    return fillIn(template, values);
  }
}
