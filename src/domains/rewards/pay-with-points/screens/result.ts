/*
 * Shows how a payment with points ended, from what the store keeps under paidWithPoints. The
 * fields split its parts into failed and paid by the receipt, and the headline, the credited
 * amount and the points used follow from the paid ones. Two further loads fill in the rest when
 * they arrive: rest brings the card's balance and whether another purchase can be paid, onward the
 * other ways to go on. Without a receipt the template draws nothing.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { catchError, from, map, type Observable, of, switchMap } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import type { IconName } from '#core/controls/line-icon';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { earnedIcon, earnedWord } from '../../shared/currencies';
import { earnedWords } from '../../shared/earned-words';
import { RewardCards } from '../../shared/reward-cards';
import { PayWithPointsService } from '../pay-with-points-service';
import { amountOf, choiceOn, isOpen, pointsOf } from '../payment';
import { payWithPoints, withCard } from '../routes';
import { loadTexts, type Texts as TextsOf } from '../texts';
import { InUnits } from '../units';
import { type Onward, WaysOn } from '../ways-on';

type Texts = TextsOf<'PayWithPoints_700'>;

/** What the card has left, and whether that pays another purchase. */
interface Rest {
  /**
   * The row with the balance is left out while this is undefined; a balance of 0 is still shown.
   */
  readonly balance?: number;
  readonly canPayMore: boolean;
}

/**
 * The satisfies clause makes the compiler demand a row for each Onward and a text that exists on
 * this page. The literal types let the template look up texts by these keys.
 */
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
            [title]="header(texts)"
            [text]="paid.length ? fillIn(texts.Txt_Credited, { amount: money(amountOf(paid)) }) : ''"
            [hasFailed]="!paid.length"
          />
          @if (failed.length) {
            <card-section [title]="texts.Hdr_Failed">
              @for (part of failed; track part.transaction.transactionReferenceId) {
                <div list-row>
                  {{ part.transaction.transactionDescription }}
                  <small>{{ part.transaction.transactionDateFormatted }}</small>
                  <strong end>{{ money(part.transaction.transactionAmount) }}</strong>
                </div>
              }
            </card-section>
            <p>{{ texts.Err_PWPConfPartialFailed_Desc1 }}</p>
          }
          <div class="card">
            <zorv-label-value [labelValue]="texts.Lbl_Used" [contentValue]="earned(pointsOf(paid), code)" />
            @if (rest.value?.balance !== undefined) {
              <div list-row [icon]="earnedIcon(code)">
                {{ texts.Lbl_Balance }}
                <strong end>{{ earned(rest.value?.balance, code) }}</strong>
              </div>
            }
          </div>
          @if (rest.value?.canPayMore || onward.value?.length) {
            <div class="card">
              @if (rest.value?.canPayMore) {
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
  private readonly rewardCards = inject(RewardCards);
  protected readonly ways = inject(WaysOn);
  protected readonly wayBack = inject(WayBack);

  protected readonly texts$ = loadTexts('PayWithPoints_700');
  protected readonly earned = earnedWords();
  protected readonly fillIn = fillIn;
  protected readonly earnedIcon = earnedIcon;
  protected readonly amountOf = amountOf;
  protected readonly pointsOf = pointsOf;
  protected readonly rows = rows;

  /**
   * Read once, when the screen is made. The fields below build on it and on each other, so their
   * order matters.
   */
  private readonly redemption = inject(AppStore).getCustStore('paidWithPoints');
  protected readonly cardId = this.redemption?.cardId ?? '';
  protected readonly code = this.redemption?.rewardCategoryCode;
  protected readonly receipt = this.redemption?.receipt;
  private readonly parts = this.redemption?.parts ?? [];
  /**
   * Matched by reference id. With parts A, B and C and a receipt that lists B as failed, this
   * holds B, and paid holds A and C.
   */
  protected readonly failed = this.parts.filter(({ transaction }) =>
    this.receipt?.failedTransactions.includes(transaction.transactionReferenceId),
  );
  /**
   * The remainder, compared as objects, so each part is in exactly one of the two lists. It must
   * come after failed, which it reads while the fields are being set.
   */
  protected readonly paid = this.parts.filter((part) => !this.failed.includes(part));

  protected readonly rest = new Loading(() => this.getEligibleTransactions());
  /**
   * offered() gives a promise, and from() turns it into the observable that Loading is given here.
   */
  protected readonly onward = new Loading(() => from(this.ways.offered()));

  protected payMore(): void {
    this.wayBack.replace(withCard(payWithPoints.choosePurchases, this.cardId));
  }

  /**
   * The currency of the first part serves for all amounts on the screen. Without parts it is
   * undefined.
   */
  protected money(amount: Decimal): string {
    const currency = this.parts[0]?.transaction.currencyCode;
    return this.utils.formatCurrencyHelper(currency, amount);
  }

  /**
   * Counts only what was paid: with three parts of which one failed, the count is 2 and
   * Hdr_SeveralPaid is filled with it. A single one has its own headline for each word that
   * earnedWord() can give.
   */
  protected header(texts: Texts): string {
    const { length: count } = this.paid;
    // Must come first, because the choice below would treat 0 like a single success.
    if (count === 0) return texts.Hdr_Failed;
    return count > 1
      ? fillIn(texts.Hdr_SeveralPaid, { count })
      : texts[`Hdr_PWPConf_SingleSuccess_${earnedWord(this.code)}`];
  }

  /**
   * Looks the card up among the customer's cards to get its balance, then asks for its purchases
   * and checks whether at least one is open to payment.
   */
  private getEligibleTransactions(): Observable<Rest | null> {
    return this.rewardCards.getCards().pipe(
      switchMap((cards) => {
        const card = cards?.find(({ cardId }) => cardId === this.cardId);
        // Covers a missing list of cards as well as a card that isn't in it. The template then
        // shows neither the balance nor the button for paying more.
        if (!card) return of(null);
        const choice = choiceOn(card);
        // The catchError inside belongs to this request alone. If the purchases can't be had, an
        // empty list makes canPayMore false, and the balance is still shown; an error let through
        // would lose both.
        return this.service.selectAndCreditEligibleTransactions(card).pipe(
          catchError(() => of([])),
          map((transactions) => ({
            balance: card.balance,
            canPayMore: transactions.some((one) => isOpen(one, choice, this.service.terms)),
          })),
        );
      }),
    );
  }
}
