import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { catchError, combineLatest, defer, EMPTY, map, type Observable, startWith, switchMap } from 'rxjs';
import type { Decimal } from '#base/money';
import { type Markup, safeMarkup } from '#base/markup';
import { fillIn } from '#base/text';
import { AppService } from '#core/app/app-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { EppBookingService } from '../epp-booking-service';
import { steps } from '../road';
import { instalmentRules } from '../rules';
import { loadTexts } from '../texts';
import { UvroBookingService } from '../uvro-booking-service';

interface Loan {
  readonly currencyCode: string;
  readonly most: Decimal;
  readonly instalment: Decimal;
}

/** What else the bank offers on the card. An offer that can't be told is none. */
@Component({
  selector: 'next-offers',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let offers = offers$ | async;
      @if (offers?.fromStatement || offers?.loan) {
        <card-section [title]="texts.Hdr_Offers">
          @if (offers?.fromStatement; as instalment) {
            <button type="button" list-row icon="document" (click)="convertStatement()">
              {{ texts.Lbl_Statement }}
              <small>
                {{ texts.Txt_EPPBkSuccess_StmtEPPBanner_Desc3 }} {{ amount(instalment) }}
                {{ texts.Txt_EPPBkSuccess_StmtEPPBanner_Desc4 }}
              </small>
            </button>
          }
          @if (offers?.loan; as loan) {
            <button type="button" list-row icon="onward" (click)="goUVRO()">
              {{ texts.Lbl_Loan }}
              <small [markup]="generateLabels(texts.Txt_Loan, loan)"></small>
            </button>
          }
        </card-section>
      }
    }
  `,
})
export class NextOffers {
  private readonly bookings = inject(EppBookingService);
  private readonly loans = inject(UvroBookingService);
  private readonly utils = inject(AppUtils);
  private readonly app = inject(AppService);
  private readonly rules = instalmentRules();
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('Result');

  @Input({ required: true }) cardId!: string;
  @Input({ required: true }) currencyCode!: string;

  protected readonly offers$ = defer(() =>
    combineLatest({
      fromStatement: orNone(this.rules.convertsStatements, () => this.fromStatement()),
      loan: orNone(this.rules.offersLoans, () => this.loan()),
    }),
  );

  protected convertStatement(): void {
    this.animation.routingService('forward', '', steps.convertStatement);
  }

  protected goUVRO(): void {
    this.app.navigateWithDeeplink('LUMORA_CASHLOAN', { cardId: this.cardId });
  }

  protected amount(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.currencyCode, amount);
  }

  protected generateLabels(template: string, { currencyCode, most, instalment }: Loan): Markup {
    const amount = (value: Decimal) => `<b>${this.utils.formatCurrencyHelper(currencyCode, value)}</b>`;
    const values = {
      maxLoanAmount: amount(most),
      monthlyRepaymentAmount: amount(instalment),
      newline: '<br>',
    };
    return safeMarkup(fillIn(template, values), 'content');
  }

  private fromStatement(): Observable<Decimal | undefined> {
    return this.bookings.getStatementInsight(this.cardId).pipe(map((insight) => insight?.fromAmount));
  }

  private loan(): Observable<Loan | undefined> {
    return this.loans.getLoanEligibility().pipe(
      switchMap((profile) => {
        const offer = profile?.loanEligibilityDetails.find(({ accountId }) => accountId === this.cardId);
        const { currencyCode, maximumAmount: most } = offer ?? {};
        if (!currencyCode || !most) return EMPTY;
        return this.loans
          .loanRepaymentPlans(this.cardId)
          .pipe(map(([first]) => first && { currencyCode, most, instalment: first.installmentAmount }));
      }),
    );
  }
}

const orNone = <Offer>(isWanted: boolean, offer: () => Observable<Offer | undefined>) =>
  (isWanted ? offer() : EMPTY).pipe(
    catchError(() => EMPTY),
    startWith(undefined),
  );
