/*
 * Shows the reviewed order from the shared state, collects the consents and sends it. The cost and
 * earning rows are worked out anew from the order, the bank's review and, where it fits, an
 * earlier calculation. The confirm button depends on the papers read and the ticks set, which live
 * in the review records and the shared order, so they outlast this screen. After sending, the
 * outcome decides the way: on to the result, over to the placed orders, or a refusal shown here
 * with the paying accounts fetched again.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY } from 'rxjs';
import { today } from '#base/days';
import type { BankAmount, Decimal } from '#base/money';
import { fillIn, joined } from '#base/text';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { isFromTopPicks } from '#domains/wealth/bonds/public';
import {
  BondFacts,
  BondPapers,
  BondReviews,
  type BondTexts,
  type BondWords,
  calculationRoad,
  costsOf,
  type Fact,
  fact,
  isTerms,
  loadBondTexts,
  loadBondWords,
  termsKey,
  yieldsFor,
  yieldsOf,
} from '../../bond-detail/public';
import { showBondDay } from '../../shared/bond-days';
import { BondInvestorsApi } from '../../shared/bond-investors-api';
import { loadBondOrderTexts } from '../../shared/bond-order-texts';
import { BondOrdersApi } from '../../shared/bond-orders-api';
import { BondPromise } from '../../shared/bond-promise';
import type { BondCosts, BondDocument, BondRecord, ReviewedBondOrder } from '../../shared/bond-records';
import { BondRules } from '../../shared/bond-rules';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { ChosenTransactions } from '../../shared/special-transactions';
import { BondPurchases } from '../bond-purchases';
import { OrderRefusal } from '../parts/order-refusal';
import { addressOf, bondPage, bondPurchaseRoad, placedOrders, steps } from '../road';
import { couponFor, mostSettled } from '../settlement';
import { orderTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * Named by the same key that texts$ loads, so the methods called from the template are checked
 * against the very texts it passes them.
 */
type ReviewTexts = Texts['eBondsBuyReviewConfirm_100'];

/** The order as the bank will carry it out, and what the customer has to read and agree to before. */
@Component({
  selector: 'bond-review',
  imports: [AsyncPipe, BondFacts, BondPromise, ChosenTransactions, controls, OrderRefusal],
  template: `
    @let texts = texts$ | async;
    @let names = names$ | async;
    @let words = words$ | async;
    @let accountWords = accountWords$ | async;
    @let bond = order.bond;
    @let reviewed = order.reviewed;
    @if (texts && names && words && accountWords && bond && reviewed) {
      @let account = order.account?.accountName || accountWords.Txt_eBondsInpBuySell_FISAccount;
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" />
        <main class="page-body" [attr.inert]="order.purchase.isBusy ? '' : null">
          <div class="card">
            <div list-row>
              {{ bond.securityName }}
              <small>{{
                isDiscussed(bond) ? texts.Lbl_BondsBuyReview_Discussed : texts.Lbl_BondsBuyReview_NonDiscussed
              }}</small>
            </div>
            <bond-facts [facts]="costs(reviewed, texts, names)" (explained)="tags.explain($event)" />
          </div>
          <div class="card">
            <bond-facts [facts]="earnings(bond, reviewed, texts, words)" (explained)="tags.explain($event)" />
          </div>
          <bond-promise
            [bond]="bond"
            [withCoupons]="
              joined(' ', texts.Txt_eBondsBuy_ReviewConfirm_Disc, texts.Lbl_eBondsBuy_ReviewConfirm_Disc)
            "
            [withoutCoupons]="texts.Lbl_eBondsBuy_ReviewConfirm_Disc_ZeroCoupon"
          />
          <div class="card">
            <div list-row>
              <small>{{ texts.Lbl_From }}</small>
              {{ order.settlementAccount?.accountName }} {{ order.settlementAccount?.displayAccountNumber }}
              <small>{{
                fillIn(texts.Txt_Available, {
                  amount: utils.formatCurrencyHelper(
                    order.settlementAccount?.currencyCode,
                    order.settlementAccount?.availableBalance
                  ),
                })
              }}</small>
            </div>
            <div list-row>
              <small>{{ texts.Lbl_Into }}</small>
              {{ account }} {{ order.account?.displayAccountNumber }}
            </div>
          </div>
          @if (documents.value; as documents) {
            <div class="card">
              <button type="button" list-row icon="document" (click)="showProduct()">
                {{ texts.Lbl_Product }}
                @if (reviews.hasViewedAll(bond, documents)) {
                  <small>{{ texts.Txt_AllRead }}</small>
                } @else {
                  <small
                    [markup]="texts.Txt_BondsBuyReview_ProductDetails_Desc2 | safeMarkup: 'content'"
                  ></small>
                }
              </button>
              <label>
                <input
                  #terms
                  type="checkbox"
                  class="tick-box"
                  [checked]="order.hasAgreed"
                  (change)="selectCheck(terms.checked, bond, documents)"
                />
                {{ texts.Txt_BondsBuyReview_Desc2 }}
              </label>
              <button type="button" class="link" (click)="openTerms(bond, documents)">
                {{ texts.Lbl_BondsBuyReview_TermsAndConditions }}
              </button>
              @if (isSpecial) {
                <label>
                  <input
                    #special
                    type="checkbox"
                    class="tick-box"
                    [checked]="order.knowsSpecial"
                    (change)="selectCheckSpec(special)"
                  />
                  <span
                    >{{ texts.Txt_Special }}<chosen-transactions [codes]="order.specialTransactionTypes"
                  /></span>
                </label>
              }
            </div>
          } @else {
            <loading-state [of]="documents" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <order-refusal
            [of]="why"
            [relationshipId]="order.relationshipId"
            (solved)="confirm(texts, account)"
          />
          @if (reviews.countUnread(bond, documents.value); as count) {
            <p role="status">{{ fillIn(texts.Txt_OpenFirst, { count }) }}</p>
          }
          <zorv-button
            [text]="texts.Btn_Confirm"
            [disabled]="!canConfirm(bond)"
            [spinnerBtn]="order.purchase.isBusy"
            (onTapEmitter)="tags.tap('confirm'); confirm(texts, account)"
          />
          <zorv-button
            quiet
            [text]="texts.Btn_Cancel"
            [disabled]="order.purchase.isBusy"
            (onTapEmitter)="closeEvent(bond)"
          />
        </div>
        <question-sheet
          [status]="isNoticeOpen"
          [title]="texts.Hdr_Special"
          [text]="texts.Txt_SpecialNotice"
          [noText]="texts.Btn_Close"
          (no)="isNoticeOpen = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    label {
      align-items: start;
      padding-block: var(--space-3);
      border-top: var(--hairline) solid var(--line);
    }

    .link {
      margin-bottom: var(--space-3);
    }
  `,
})
export class BondBuyReviewScreen {
  private readonly animation = inject(AnimationService);
  private readonly orders = inject(BondOrdersApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly investors = inject(BondInvestorsApi);
  private readonly papers = inject(BondPapers);
  private readonly purchases = inject(BondPurchases);
  private readonly rules = inject(BondRules);
  /**
   * Keeps what he has opened for each bond: openTerms notes the terms here, and canConfirm and the
   * count of unread papers read from it.
   */
  protected readonly reviews = inject(BondReviews);
  protected readonly tags = orderTags();
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('eBondsBuyReviewConfirm_100');
  protected readonly names$ = loadBondTexts('eBondsCosts');
  protected readonly words$ = loadBondWords('facts');
  /**
   * Supplies the account name for an order whose account has none. Nothing on the page shows until
   * these words have come too.
   */
  protected readonly accountWords$ = loadBondOrderTexts('eBondsBuySell_100');
  protected readonly fillIn = fillIn;
  protected readonly joined = joined;
  protected readonly order = bondPurchaseRoad.state;
  /**
   * Read once, because this screen shows the chosen transactions but offers no way to change them.
   */
  protected readonly isSpecial = this.order.specialTransactionTypes.length > 0;
  protected isNoticeOpen = false;
  /** Who comes back with the tick has read it. */
  private hasOpenedNotice = this.order.knowsSpecial;
  protected why?: unknown;
  /**
   * Without a bond the stream ends with no value, so no document list and no tick boxes appear.
   */
  protected readonly documents = new Loading(() => {
    const { bond } = this.order;
    return bond ? this.papers.documentsOf(bond) : EMPTY;
  });

  constructor() {
    this.tags.open('review');
  }

  /** It may be carried out on a later day, at other costs. */
  private get isWaiting(): boolean {
    // Strictly later: an order good until today does not count as waiting, and its costs and dates
    // show as single values.
    return this.order.goodTillDate > today();
  }

  /** The bank has advised him, if it was its own idea. */
  protected isDiscussed({ securityCode }: BondRecord): boolean {
    // Both must hold: the bond comes from the top picks, and the rule SUPPORTSOLICITED is not set.
    return isFromTopPicks(securityCode) && !this.rules.all.SUPPORTSOLICITED;
  }

  protected costs(
    reviewed: ReviewedBondOrder,
    texts: ReviewTexts,
    names: BondTexts['eBondsCosts'],
  ): readonly Fact[] {
    const { amounts, bond, settlementAccount: payer } = this.order;
    const { quantity, customerPrice } = amounts;
    // Costs depend on both amounts, so with either missing there are no rows at all.
    if (!quantity || !customerPrice) return [];
    // For an order of today the maximum is blanked, so that the default below makes it equal to
    // the total and mostSettled returns the plain settlement amount. With a total of 1000 and a
    // maximum of 1050, a waiting order shows 1000 to 1050, one for today just 1000.
    const known = this.isWaiting ? reviewed : { ...reviewed, maximumSettleAmount: undefined };
    const { totalAmount, maximumSettleAmount = totalAmount, settlementAmount } = known;
    const range = (currency: string | undefined, from: BankAmount, to: BankAmount) => {
      if (!from) return undefined;
      const least = this.utils.formatCurrencyHelper(currency, from);
      const most = this.utils.formatCurrencyHelper(currency, to);
      // Compares the formatted texts, not the amounts, so two amounts that look alike once
      // formatted show as one and not as a range from a figure to itself.
      return least === most ? least : `${least} ${texts.Txt_BondsBuyReview_To} ${most}`;
    };
    // The bank's principal goes first. The one from his earlier calculation only fills the gap,
    // and only if that was for this same order.
    const costs = {
      ...reviewed,
      principalAmount: reviewed.principalAmount ?? this.calculated?.principalAmount,
    };
    // The later keys win over those spread in, so these three rows carry the review's own wording
    // and the rest keep the general one.
    const words = {
      ...names,
      Principal: { Label: texts.Txt_eBondsBuy_ReviewConfirm_Principal },
      Accrued: {
        Name: 'AccuredInterest',
        Label: texts.Lbl_BondsBuyReview_accuredinterest,
        About: texts.Txt_accuredinterest_InfoDsc,
      },
      Fee: { Name: 'Fee', Label: texts.Lbl_BondsBuyReview_fee, About: texts.Txt_fee_InfoDsc },
    };
    // Flattening joins the nested rows and drops the empty list that stands for no row. The last
    // row appears only if the paying account has another currency than the bond: with 900 settled
    // for a total of 1000 and a maximum of 1100, it runs from 900 to 900 × 1100 / 1000 = 990.
    return [
      costsOf({ quantity, customerPrice }, costs, words, bond?.securityCurrencyCode, this.utils),
      fact(
        {
          Name: 'BuyAmount',
          Label: texts.Txt_eBondsBuy_ReviewConfirm_BuyAmount,
          About: texts.Txt_BuyAmount_InfoDsc,
        },
        range(bond?.securityCurrencyCode, totalAmount, maximumSettleAmount),
      ),
      payer?.currencyCode === bond?.securityCurrencyCode
        ? []
        : fact(
            { Label: texts.Lbl_BondsBuyReview_customeramount },
            range(payer?.currencyCode, settlementAmount, mostSettled(known)),
          ),
    ].flat();
  }

  /** What he has tried out before, if he orders just that. */
  private get calculated(): BondCosts | undefined {
    const { last } = calculationRoad.state;
    const { amounts, securityCode } = this.order;
    // Bond, quantity and price must all be the same; the figures of any other calculation would
    // describe a different order.
    const isSame =
      last?.bond.securityCode === securityCode &&
      last.wish.quantity === amounts.quantity &&
      last.wish.customerPrice === amounts.customerPrice;
    return isSame ? last.costs : undefined;
  }

  protected earnings(
    bond: BondRecord,
    reviewed: ReviewedBondOrder,
    texts: ReviewTexts,
    words: BondWords['facts'],
  ): readonly Fact[] {
    const { amounts, goodTillDate, nightOrderFlag } = this.order;
    // Takes the review's figure first. If there is a fitting calculation, its figure counts even
    // when it is missing, and couponFor is not asked. Otherwise couponFor works it out: 10000 at a
    // rate of 4.5 gives 10000 × 4.5 / 100 = 450.00. Without a rate it scales the bank's figure, so
    // 90 for a smallest order of 2000 gives 10000 × 90 / 2000 = 450.00.
    const earned =
      reviewed.estimatedAnnualCouponAmount ??
      (this.calculated ? this.calculated.estimatedAnnualCouponAmount : couponFor(bond, amounts.quantity));
    // Needed although couponFor checks the same, because the figures from the review and the
    // calculation do not pass through it.
    const coupon = bond.securitySubtype === 'ZERO_COUPON' ? undefined : earned;
    const { isWaiting } = this;
    const { valueDate, maximumValueDate } = reviewed;
    // False unless the order waits and the two days differ, so that a single day is not shown as a
    // range.
    const lastValueDate = isWaiting && maximumValueDate !== valueDate && maximumValueDate;
    const yields = {
      ...words,
      YieldToMat: {
        Name: 'YieldToMaturity',
        Label: texts.Lbl_BondsBuyReview_yeildtomaturity,
        About: texts.Txt_yeildtomaturity_InfoDsc,
      },
      YieldToCall: {
        Name: 'YieldToCall',
        Label: texts.Lbl_BondsBuyReview_yeildtoCall,
        About: texts.Txt_yeildtoCall_InfoDsc,
      },
    };
    // What comes back at maturity is the quantity itself, whatever price he pays. A perpetual bond
    // has no maturity, so it gets no amount.
    const paidBack = bond.isPerpetual ? undefined : amounts.quantity;
    // The order here is the order on the page. Whatever does not apply goes in without a value,
    // such as the last day of an order that does not wait.
    return [
      fact({ Label: texts.Txt_eBondsBuy_ReviewConfirm_AmtRcvdMAT }, paidBack && this.money(paidBack)),
      fact(
        {
          Name: 'EstdAnnCoupon',
          Label: texts.Txt_eBondsBuy_ReviewConfirm_EstdAnnCoupon,
          About: texts.Txt_EstdAnnCoupon_InfoDsc,
        },
        coupon && this.money(coupon),
      ),
      yieldsOf(yieldsFor(reviewed, bond, 'BUY', amounts), yields, this.utils),
      fact(
        { Label: texts.Lbl_BondsBuyReview_ValueDate },
        joined(
          ` ${texts.Txt_BondsBuyReview_To} `,
          valueDate && showBondDay(valueDate),
          lastValueDate && showBondDay(lastValueDate),
        ),
      ),
      fact({ Label: texts.Lbl_GoodTill }, isWaiting ? showBondDay(goodTillDate) : undefined),
      fact({ Label: texts.Lbl_NightOrder }, nightOrderFlag ? texts.Txt_Included : undefined),
    ].flat();
  }

  protected canConfirm(bond: BondRecord): boolean {
    // While the documents are still loading this asks with an empty list, and asks again with the
    // real one once they are there.
    const hasReadAll = this.reviews.hasViewedAll(bond, this.documents.value ?? []);
    // The second tick counts only for an order with special transactions, since its box is not
    // shown for others.
    return hasReadAll && this.order.hasAgreed && (!this.isSpecial || this.order.knowsSpecial);
  }

  /** The way back from there leads here. */
  protected showProduct(): void {
    this.tags.tap('productDetails');
    this.animation.routingService('forward', '', `${addressOf(bondPage)}&isFromRecap=true`);
  }

  /** Who agrees to terms that he has not opened yet gets to see them. */
  protected selectCheck(isTicked: boolean, bond: BondRecord, documents: readonly BondDocument[]): void {
    // Taking the tick away withdraws the consent at once, and canConfirm turns false with it.
    this.order.hasAgreed = isTicked;
    if (isTicked && !this.reviews.hasViewed(bond, termsKey)) this.openTerms(bond, documents);
  }

  protected openTerms(bond: BondRecord, documents: readonly BondDocument[]): void {
    const terms = documents.find(isTerms);
    this.tags.tap('terms');
    this.tags.open('terms');
    // Noted under its own key and not by the document found above, which is also the key that
    // selectCheck looks for. The next tick therefore does not open the terms again.
    this.reviews.note(bond, termsKey);
    this.order.hasAgreed = true;
    if (terms) this.papers.open(terms);
  }

  /** The notice comes before the tick. */
  protected selectCheckSpec(box: HTMLInputElement): void {
    // From the second click on, the box simply sets the consent or takes it back.
    if (this.hasOpenedNotice) {
      this.order.knowsSpecial = box.checked;
      return;
    }
    // The browser has already ticked the box, while knowsSpecial is still false. As the bound
    // value has not changed, Angular would leave the tick standing, so it has to be removed by
    // hand.
    box.checked = false;
    // Marked as soon as the notice opens, so after closing it his next click sets the tick.
    this.hasOpenedNotice = true;
    this.isNoticeOpen = true;
  }

  /** @param account Its name. */
  protected confirm({ Txt_WhereToLook }: ReviewTexts, account: string): void {
    const { reviewed, purchase } = this.order;
    // Without the bank's review there is nothing to confirm, and nothing is sent.
    if (!reviewed) return;
    const text = fillIn(Txt_WhereToLook, { account });
    this.why = undefined;
    const terms = this.documents.value?.find(isTerms);
    // The special consent is left out altogether when it was not given, rather than sent as false.
    // The address of the terms is missing if the documents hold none.
    const consents = {
      termsAndConditionAgreementFlag: this.order.hasAgreed,
      termsAndConditionsUrl: terms?.url,
      ...(this.order.knowsSpecial && { specialTransactionTypeAgreementFlag: true }),
    };
    // A shallow copy taken before sending: fields assigned to the order later do not reach it,
    // though nested objects such as the purchase remain shared.
    const confirmed = { ...this.order };
    // Nothing here ends this subscription with the screen, unlike the requests of the input
    // screen, so the outcome is still dealt with if he has left meanwhile.
    purchase.send(this.orders.fetchconfirmation(reviewed, consents, { text })).subscribe((outcome) => {
      // Both cases may have placed the order, so the account he used becomes the chosen one. It is
      // taken from the copy, as the live order may name another by now.
      if (outcome.kind === 'done' || outcome.kind === 'unknown')
        this.investor.choose({ ...confirmed.account, relationshipId: confirmed.relationshipId });
      if (outcome.kind === 'done') {
        if (this.order.bond && !this.rules.isRefined)
          this.purchases.mailOrder(this.order.bond, this.documents.value);
        // He may have gone back to the order while the bank was busy with it.
        Object.assign(this.order, confirmed);
        // Replaces the review in the history, so that the way back from the result does not lead
        // to an order already placed.
        this.animation.routingService('forward', '', addressOf(steps.result), { replaceUrl: true });
      }
      // There he sees whether it was placed.
      if (outcome.kind === 'unknown') this.animation.returnTo(placedOrders);
      // Done and unknown have led away by now; only a refusal keeps him here, where the rest
      // prepares another attempt.
      if (outcome.kind !== 'refused') return;
      this.why = outcome.why;
      // Fetches the paying accounts anew, so that the available balance on show is not the one
      // from before the refusal.
      bondPurchaseRoad.lookAgain(this.investors.getSettlementAccounts(), (payers) => {
        const { settlementAccount: chosen } = this.order;
        // Swaps in the fresh record of the same account. If the new list lacks it, the old one
        // stays, so the order keeps a paying account.
        this.order.settlementAccount = payers.find((one) => one.accountId === chosen?.accountId) ?? chosen;
      });
    });
  }

  /** If he begins anew, then with the smallest order at today's price. */
  protected closeEvent({ minimumTradingLot: quantity, askPrice: customerPrice }: BondRecord): void {
    // A whole new object, so nothing else from the old amounts survives. With a smallest lot of
    // 2000 and an ask price of 99.5, the order then holds just these two.
    this.order.amounts = { quantity, customerPrice };
    this.animation.routingService('backward', '', '');
  }

  /**
   * For what the bond pays, hence in the bond's currency. Amounts of the paying account are
   * formatted in costs, with that account's own currency.
   */
  private money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.order.bond?.securityCurrencyCode, amount);
  }
}
