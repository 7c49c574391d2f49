import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { from, map, type Observable } from 'rxjs';
import { showDay } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import type { IconName } from '#core/controls/line-icon';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { earnedWords } from '../../shared/earned-words';
import { PayWithPointsService } from '../pay-with-points-service';
import { amountOf, isOpen } from '../payment';
import { payWithPoints, withCard } from '../routes';
import { loadTexts, type Texts } from '../texts';
import { InUnits } from '../units';
import { type Onward, WaysOn } from '../ways-on';

const rows = {
  recurring: { icon: 'star', text: 'Btn_Recurring' },
  rewards: { icon: 'offer', text: 'Btn_Rewards' },
} as const satisfies Record<Onward, { readonly icon: IconName; readonly text: keyof Texts }>;

/** What points have paid, what they could not pay, and what more the customer can do with them. */
@Component({
  selector: 'paid-with-points',
  imports: [AsyncPipe, controls, InUnits],
  template: `
    @if (receipt && (texts$ | async | inUnits: code); as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="paid.length > 1 ? fillIn(texts.Hdr_SeveralPaid, { count: paid.length }) : texts.Hdr_Paid"
            [text]="fillIn(texts.Txt_Credited, { amount: money(amountOf(paid)) })"
          />
          @if (failed.length) {
            <card-section [title]="texts.Hdr_Failed">
              @for (part of failed; track part.transaction.transactionReferenceId) {
                <div list-row>
                  {{ part.transaction.transactionDescription }}
                  <small>{{ showDay(part.transaction.transactionDate) }}</small>
                  <strong end>{{ money(part.transaction.transactionAmount) }}</strong>
                </div>
              }
            </card-section>
            <p>{{ texts.Txt_Failed }}</p>
          }
          <div class="card">
            <zorv-label-value
              [labelValue]="texts.Lbl_Used"
              [contentValue]="earned(receipt.pointsRedeemed, code)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_Balance"
              [contentValue]="
                receipt.availablePointBalance === undefined
                  ? undefined
                  : earned(receipt.availablePointBalance, code)
              "
            />
          </div>
          @if (canPayMore.value || onward.value?.length) {
            <div class="card">
              @if (canPayMore.value) {
                <button type="button" list-row icon="card" (click)="payMore()">{{ texts.Btn_More }}</button>
              }
              @for (way of onward.value; track way) {
                <button type="button" list-row [icon]="rows[way].icon" (click)="ways.open(way, cardId)">
                  {{ texts[rows[way].text] }}
                </button>
              }
            </div>
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave()" />
        </div>
      </zorv-page>
    }
  `,
})
export class PaidWithPoints {
  private readonly utils = inject(AppUtils);
  private readonly service = inject(PayWithPointsService);
  protected readonly ways = inject(WaysOn);
  protected readonly wayBack = inject(WayBack);

  protected readonly texts$ = loadTexts();
  protected readonly earned = earnedWords();
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;
  protected readonly amountOf = amountOf;
  protected readonly rows = rows;

  private readonly redemption = inject(AppStore).getCustStore('paidWithPoints');
  protected readonly cardId = this.redemption?.cardId ?? '';
  protected readonly code = this.redemption?.rewardCategoryCode;
  protected readonly receipt = this.redemption?.receipt;
  private readonly parts = this.redemption?.parts ?? [];
  protected readonly failed = this.parts.filter(({ transaction }) =>
    this.receipt?.failedTransactions.includes(transaction.transactionReferenceId),
  );
  protected readonly paid = this.parts.filter((part) => !this.failed.includes(part));

  protected readonly canPayMore = new Loading(() => this.getEligibleTransactions());
  protected readonly onward = new Loading(() => from(this.ways.offered()));

  protected payMore(): void {
    this.wayBack.replace(withCard(payWithPoints.choosePurchases, this.cardId));
  }

  protected money(amount: Decimal): string {
    const currency = this.parts[0]?.transaction.currencyCode;
    return this.utils.formatCurrencyHelper(currency, amount);
  }

  /** Something is left that the points can pay. */
  private getEligibleTransactions(): Observable<boolean> {
    return this.service
      .selectAndCreditEligibleTransactions(this.cardId)
      .pipe(
        map(({ transactions, availablePointBalance: balance }) =>
          transactions.some((one) => isOpen(one, { balance, parts: [] }, this.service.terms)),
        ),
      );
  }
}
