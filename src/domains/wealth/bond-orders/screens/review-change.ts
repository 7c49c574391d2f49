/*
 * Shows a change of a bond order for a last look, next to the terms it replaces, and sends it once
 * the consents are given. It needs an order and a reviewed change in bondOrdersRoad.state and
 * draws nothing without them. The rows for the new terms are built first in facts(), and
 * factsBefore() builds the old ones and keeps those that differ. The confirmation runs in the
 * submission that belongs to the change, so its outcome is also dealt with here when the customer
 * has moved on meanwhile.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { today } from '#base/days';
import type { Decimal } from '#base/money';
import { accountLabel } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { acknowledgedChange, isAfterHours, OrderRefusal } from '../../bond-buy/public';
import { BondFacts, type Fact, fact, pricesOf } from '../../bond-detail/public';
import { BondOrdersApi } from '../../shared/bond-orders-api';
import { showExactPrice } from '../../shared/bond-prices';
import { BondPromise } from '../../shared/bond-promise';
import type { BondConsents, BondOrderRecord, ReviewedBondChange } from '../../shared/bond-records';
import { changeWords, type ChangeWords } from '../change-words';
import { loadTerms, OrderConsents } from '../parts/order-consents';
import { between, couponOf, validityOf } from '../placed-orders';
import { bondOrdersRoad, hear, type OrderChange, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

/** The order as it will be, beside what it was. */
@Component({
  selector: 'bond-modify-review',
  imports: [AsyncPipe, BondFacts, BondPromise, controls, OrderConsents, OrderRefusal],
  template: `
    @let texts = texts$ | async;
    @let words = words$ | async;
    @let selling = selling$ | async;
    @let details = details$ | async;
    @let order = visit.order;
    @let change = visit.change;
    @let reviewed = change?.reviewed;
    @if (texts && words && selling && details && order && change && reviewed) {
      @let own = changeWords(change.side, texts, selling);
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" />
        <main class="page-body" [attr.inert]="change.submission.isBusy ? '' : null">
          <div class="card">
            <div list-row>
              {{ order.securityName }}
              <small>{{ own.kind }}</small>
              <small>{{ couponOf(order, words, details, utils.format) }}</small>
            </div>
            <bond-facts [facts]="facts(order, change, reviewed, texts, words, own)" />
          </div>
          @if (change.side === 'BUY') {
            <div class="card"><bond-facts [facts]="earnings(order, change, reviewed, texts)" /></div>
            <bond-promise
              [bond]="order"
              [withCoupons]="texts.Txt_eBondsModifyBuy_ReviewConfirm_NonZeroCoupon_Disc"
              [withoutCoupons]="texts.Txt_eBondsModifyBuy_ReviewConfirm_ZeroCoupon_Disc"
            />
          }
          @let before = factsBefore(order, change, reviewed, texts, words, own);
          @if (before.length) {
            <card-section [title]="texts.Hdr_Before"><bond-facts [facts]="before" /></card-section>
          }
          @if (accountLabel(order.settlementAccount); as account) {
            <div class="card">
              <div list-row>
                <small>{{ texts.Lbl_Account[change.side] }}</small>
                {{ account }}
              </div>
            </div>
          }
          <order-consents
            [side]="change.side"
            [terms]="terms"
            [special]="change.terms.specialTransactionTypes"
            (given)="consents = $event"
          />
        </main>
        <div class="page-actions">
          <order-refusal [of]="why" [isChange]="true" [relationshipId]="visit.account?.relationshipId" />
          <zorv-button
            [text]="texts.Btn_Confirm"
            [disabled]="!consents"
            [spinnerBtn]="change.submission.isBusy"
            (onTapEmitter)="requestConfirm(change, reviewed, texts)"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class BondModifyReviewScreen {
  private readonly animation = inject(AnimationService);
  private readonly orders = inject(BondOrdersApi);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('eBondsModifyBuyReviewConfirm');
  protected readonly words$ = loadTexts('eBondsOrderFacts');
  /**
   * Loaded for a purchase as well: changeWords() is given both sets of texts together with the
   * side, and the template waits for both.
   */
  protected readonly selling$ = loadTexts('eBondsModifySellReviewConfirm');
  protected readonly details$ = loadTexts('eBondsOrderDetails_100');
  protected readonly accountLabel = accountLabel;
  protected readonly changeWords = changeWords;
  protected readonly couponOf = couponOf;
  protected readonly visit = bondOrdersRoad.state;
  protected readonly terms = loadTerms();
  /**
   * Undefined until the consents part reports them, and the confirm button stays disabled for as
   * long.
   */
  protected consents?: BondConsents;
  /** Of the change that stands here, and not of one that he has tried before. */
  protected why?: unknown;

  /**
   * Builds the rows for the order as it will be. Amount, prices and validity come from the terms
   * the customer entered; interest, fee and total come from the bank's review of them.
   */
  protected facts(
    { securityCurrencyCode: currency, orderDuration, nightOrderFlag }: BondOrderRecord,
    { side, terms }: OrderChange,
    reviewed: ReviewedBondChange,
    texts: Texts['eBondsModifyBuyReviewConfirm'],
    words: Texts['eBondsOrderFacts'],
    own: ChangeWords,
  ): readonly Fact[] {
    // An end date in the new terms decides if there is one: a date after today waits, today's date
    // does not. Without a date the duration of the placed order decides, and anything but 'DAY'
    // waits. This determines whether the amounts below may show an upper limit.
    const isWaiting = terms.goodTillDate ? terms.goodTillDate > today() : orderDuration !== 'DAY';
    const { money, range } = this.amountsIn(currency, own, isWaiting);
    const { quantity } = terms.amounts;
    // Gives false during trading hours, and spreading false adds nothing. After hours it carries a
    // different text for a day order.
    const nextDay = isAfterHours(reviewed) && { Txt_Day: words.Txt_NextDay };
    // In both objects the later spread wins. The new terms override the duration of the placed
    // order, the words for this side override the general ones, and Txt_NextDay takes the place of
    // Txt_Day after hours.
    const validity = validityOf({ orderDuration, ...terms }, { ...words, ...own, ...nextDay });
    // Nobody knows whether it was dealt with at night before: he sees that he has to say so again.
    const isNightLost = nightOrderFlag === undefined && !terms.nightOrderFlag;
    // Missing amounts are passed on unformatted instead of being shown as zero. The fee is worded
    // as an upper limit, and that wording is added when there is a fee at all.
    return [
      fact(words.Amount, quantity && money(quantity)),
      pricesOf(terms.amounts, reviewed, words, currency, this.utils),
      fact(words.Validity, validity),
      fact(words.Night, isNightLost ? words.Txt_NoNight : undefined),
      fact(texts.Accrued, range(reviewed.accruedInterestAmount, reviewed.maximumAccruedInterestAmount)),
      fact(
        { Label: own.fee, About: texts.Txt_fee_InfoDsc },
        reviewed.feeAmount && `${own.upTo} ${money(reviewed.feeAmount)}`,
      ),
      fact(texts.Total[side], range(reviewed.totalAmount, reviewed.maximumSettleAmount)),
    ].flat();
  }

  /** What will be no longer so. */
  protected factsBefore(
    order: BondOrderRecord,
    change: OrderChange,
    reviewed: ReviewedBondChange,
    texts: Texts['eBondsModifyBuyReviewConfirm'],
    words: Texts['eBondsOrderFacts'],
    own: ChangeWords,
  ): readonly Fact[] {
    const { securityCurrencyCode: currency, orderPriceAmount: price } = order;
    // The old order has its own answer to whether it waits, taken from its duration alone, so its
    // interest may show a range where the new one does not, or the reverse.
    const { money, range } = this.amountsIn(currency, own, order.orderDuration !== 'DAY');
    // Built again just for comparison. Both lists must therefore use the same labels and the same
    // formatting, or a row that has not changed would be listed as if it had.
    const after = this.facts(order, change, reviewed, texts, words, own);
    // A row is dropped if label and value both recur in the new facts. If the amount goes from
    // 10,000 to 20,000 and the validity stays, the amount row alone remains of these two. The
    // explanation (About) is not compared, so the interest row can do without it here. If nothing
    // remains, the template leaves out the whole section.
    return [
      fact(words.Amount, order.orderQuantity && money(order.orderQuantity)),
      fact(words.Price, price && showExactPrice(currency, price, this.utils)),
      fact(words.Validity, validityOf(order, { ...words, ...own })),
      fact(
        { Label: texts.Accrued.Label },
        range(reviewed.oldAccruedInterestAmount, reviewed.oldMaximumAccruedInterestAmount),
      ),
    ]
      .flat()
      .filter((fact) => !after.some(({ label, value }) => label === fact.label && value === fact.value));
  }

  /** What the bond will bring to its buyer. */
  protected earnings(
    { securityCurrencyCode, isPerpetual }: BondOrderRecord,
    { terms }: OrderChange,
    { estimatedAnnualCouponAmount: coupon }: ReviewedBondChange,
    texts: Texts['eBondsModifyBuyReviewConfirm'],
  ): readonly Fact[] {
    // Passes a missing amount through, so that no row claims a sum the bank has not given.
    const money = (amount?: Decimal) =>
      amount && this.utils.formatCurrencyHelper(securityCurrencyCode, amount);
    // What is paid back at maturity is the nominal amount of the changed order. A perpetual bond
    // has no maturity, so it gets no such sum. The template shows these rows for purchases alone.
    return [
      fact(
        { Label: texts.Txt_eBondsModifyBuy_ReviewConfirm_AmtRcvdMAT },
        isPerpetual ? undefined : money(terms.amounts.quantity),
      ),
      fact(
        {
          Label: texts.Txt_eBondsModifyBuy_ReviewConfirm_EstdAnnCoupon,
          About: texts.Txt_EstdAnnCoupon_InfoDsc,
        },
        money(coupon),
      ),
    ].flat();
  }

  /** Only what waits for a later day can come to more. */
  private amountsIn(currency: string, { to }: ChangeWords, isWaiting: boolean) {
    // Both helpers keep the currency, so every amount in one set of facts is formatted alike.
    const money = (amount: Decimal) => this.utils.formatCurrencyHelper(currency, amount);
    // With a least of 100 and a most of 120, a waiting order gives between() 100 and 120, and one
    // for today gives it 100 twice. A missing upper limit falls back to the lower one, and without
    // a lower one there is no range at all.
    const range = (least?: Decimal, most = least) =>
      least && between(to, money(least), money((isWaiting && most) || least));
    return { money, range };
  }

  /** He has heard on his way here what there will be behind his loan. */
  protected requestConfirm(
    change: OrderChange,
    reviewed: ReviewedBondChange,
    { Txt_WhereToLook: text }: Texts['eBondsModifyBuyReviewConfirm'],
  ): void {
    // Taken before sending, because the list clears the order in the shared state when it opens.
    const { order } = this.visit;
    // What acknowledgedChange() adds is spread last and so prevails over the ticked consents where
    // both set the same field.
    const consents = { ...this.consents, ...acknowledgedChange(reviewed, change.side) };
    const plan = this.orders.fetchModifyConfirmation(reviewed, consents, { text });
    // Copied before sending, so that replacing a term or a field of the change while the request
    // runs does not alter what the result screen reports as confirmed.
    const confirmed = { order, change: { ...change, terms: { ...change.terms } } };
    // Removes the refusal of an earlier attempt, which would otherwise stand beside the new one
    // while it runs.
    this.why = undefined;
    change.submission.send(plan).subscribe((outcome) => {
      if (outcome.kind === 'done') {
        // He may have gone back to his orders while the bank was busy with it.
        Object.assign(this.visit, confirmed);
        // Follows the restoring of the state, which the result screen depends on. Replacing the
        // URL keeps the way back from leading to a review that has already been confirmed.
        this.animation.routingService('forward', '', steps.changeResult, { replaceUrl: true });
      }
      // Whether the change was made is not known, so the customer is taken to the list, which
      // loads the orders afresh.
      if (outcome.kind === 'unknown') this.animation.returnTo(steps.orders);
      if (outcome.kind !== 'refused') return;
      // The refusal is first made known to the shared road and then kept for the part above the
      // button, which explains it. The screen stays open for another try.
      hear(outcome.why);
      this.why = outcome.why;
    });
  }
}
