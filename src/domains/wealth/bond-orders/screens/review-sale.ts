/*
 * Shows a bond sale that the bank has already reviewed, collects the customer's consents and sends
 * the sale for confirmation. The sale lives in the shared state of bondSaleRoad, which the sell
 * form fills and the result screen reads. The template draws nothing until that state holds both a
 * holding and a reviewed order. On confirming, the outcome of the submission decides whether the
 * customer goes on to the result, is taken to the orders, or stays here and sees why he was
 * refused.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { today } from '#base/days';
import type { BankAmount, Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { acknowledged, isAfterHours, mostSettled, OrderRefusal } from '../../bond-buy/public';
import { BondFacts, type Fact, fact, pricesOf } from '../../bond-detail/public';
import { showBondDay } from '../../shared/bond-days';
import { BondOrdersApi } from '../../shared/bond-orders-api';
import type { BondConsents, BondRecord, ReviewedBondOrder } from '../../shared/bond-records';
import { ChosenInvestor } from '../../shared/chosen-investor';
import { loadTerms, OrderConsents } from '../parts/order-consents';
import { between, validityOf } from '../placed-orders';
import { bondSaleRoad, steps } from '../road';
import { orderTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The sale as the bank will carry it out. */
@Component({
  selector: 'bond-sell-review',
  imports: [AsyncPipe, BondFacts, controls, OrderConsents, OrderRefusal],
  template: `
    @let texts = texts$ | async;
    @let words = words$ | async;
    @let holding = sale.holding;
    @let reviewed = sale.reviewed;
    @if (texts && words && holding && reviewed) {
      @let account = holding.account.accountName;
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" />
        <main class="page-body" [attr.inert]="sale.submission.isBusy ? '' : null">
          <div class="card">
            <div list-row>
              {{ holding.bondsDetails.securityName }}
              <small>{{ account }} {{ holding.account.displayAccountNumber }}</small>
            </div>
            <bond-facts [facts]="facts(holding.bondsDetails, reviewed, texts, words)" />
          </div>
          <div class="card">
            <div list-row>
              <small>{{ texts.Txt_BondsSellReview_CreditTo }}</small>
              {{ sale.settlementAccount?.accountName }} {{ sale.settlementAccount?.displayAccountNumber }}
              <small [markup]="texts.Txt_BondsSellReview_Desc2 | safeMarkup: 'content'"></small>
            </div>
          </div>
          <order-consents
            side="SELL"
            [terms]="terms"
            [special]="sale.terms.specialTransactionTypes"
            (given)="consents = $event"
          />
        </main>
        <div class="page-actions">
          <order-refusal [of]="why" />
          <zorv-button
            [text]="texts.Btn_Confirm"
            [disabled]="!consents"
            [spinnerBtn]="sale.submission.isBusy"
            (onTapEmitter)="goConfirm(reviewed, texts, account)"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class BondSellReviewScreen {
  private readonly animation = inject(AnimationService);
  private readonly orders = inject(BondOrdersApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('ebondsReviewContent');
  protected readonly words$ = loadTexts('eBondsOrderFacts');
  protected readonly sale = bondSaleRoad.state;
  protected readonly terms = loadTerms();
  /**
   * Filled by the given event of the consents part. While it is undefined the confirm button stays
   * disabled, so the template does not reach goConfirm without it.
   */
  protected consents?: BondConsents;
  /** Of the sale that stands here, and not of one that he has changed since. */
  protected why?: unknown;

  constructor() {
    orderTags().open('reviewSale');
  }

  /**
   * The template calls this again whenever it is checked, so it must only read the sale and build
   * new objects. A change of state in here would repeat with each check.
   */
  protected facts(
    { securityCurrencyCode: currency }: BondRecord,
    reviewed: ReviewedBondOrder,
    texts: Texts['ebondsReviewContent'],
    words: Texts['eBondsOrderFacts'],
  ): readonly Fact[] {
    const { terms, settlementAccount } = this.sale;
    const { quantity } = terms.amounts;
    const money = (amount: Decimal) => this.utils.formatCurrencyHelper(currency, amount);
    // Who sells today knows what he gets.
    const isWaiting = terms.goodTillDate > today();
    // With one amount, both ends are the same. For 100 and 120 the range runs from 100 to 120
    // while the order waits, but from 100 to 100 if it is good for today only. Without a least
    // amount the result is falsy, whatever the most is.
    const range = (least?: Decimal, most = least) =>
      least && between(words.Txt_To, money(least), money((isWaiting && most) || least));
    // In the currency of the account that gets the money, whereas money above uses the bond's own.
    const credit = (amount: BankAmount) =>
      this.utils.formatCurrencyHelper(settlementAccount?.currencyCode, amount);
    const { valueDate, maximumValueDate = valueDate } = reviewed;
    // A copy, because words belongs to the loaded texts, which other calls read again.
    const Price = { ...words.Price, About: texts.Txt_Price_InfoDsc };
    // The list can hold nested arrays, and flat() at the end takes that level away. For a USD bond
    // credited to a USD account the last entry is an empty array and so vanishes; for a EUR
    // account it becomes a row with the amount in EUR.
    return [
      fact(words.Amount, quantity && money(quantity)),
      pricesOf(terms.amounts, reviewed, { ...words, Price }, currency, this.utils),
      fact(
        { ...words.Validity, About: texts.Txt_Validity_InfoDsc },
        validityOf(terms, isAfterHours(reviewed) ? { ...words, Txt_Day: words.Txt_NextDay } : words),
      ),
      fact(
        { Label: texts.Lbl_BondsSellReview_ValueDate },
        valueDate && between(words.Txt_To, showBondDay(valueDate), showBondDay(maximumValueDate)),
      ),
      fact(
        { Label: texts.Lbl_BondsSellReview_accuredinterest, About: texts.Txt_accuredinterest_InfoDsc },
        range(reviewed.accruedInterestAmount, reviewed.maximumAccruedInterestAmount),
      ),
      fact(
        { Label: texts.Lbl_BondsSellReview_fee, About: texts.Txt_fee_InfoDsc },
        reviewed.feeAmount && `${texts.Txt_BondsBuyReview_fee_Upto} ${money(reviewed.feeAmount)}`,
      ),
      fact(
        { Label: texts.Lbl_BondsSellReview_Sell_Amount, About: texts.Txt_Sell_Amount_InfoDsc },
        range(reviewed.totalAmount, reviewed.maximumSettleAmount),
      ),
      settlementAccount?.currencyCode === currency
        ? []
        : fact(
            { Label: texts.Lbl_BondsSellReview_customeramount },
            reviewed.settlementAmount &&
              between(
                words.Txt_To,
                credit(reviewed.settlementAmount),
                credit(isWaiting ? mostSettled(reviewed) : reviewed.settlementAmount),
              ),
          ),
    ].flat();
  }

  /** He has heard on his way here what there will be behind his loan. */
  protected goConfirm(
    reviewed: ReviewedBondOrder,
    { Txt_WhereToLook }: Texts['ebondsReviewContent'],
    account: string,
  ): void {
    // This is the name of the account that holds the bonds, as the template passes it, and not of
    // the one that is credited.
    const text = fillIn(Txt_WhereToLook, { account });
    // Later entries win, so what acknowledged returns for this order replaces an equal key in the
    // consents given on the screen.
    const consents: BondConsents = {
      ...this.consents,
      termsAndConditionsUrl: this.terms.value?.url,
      ...acknowledged(reviewed, 'SELL'),
    };
    // Keeps the sale as it was sent. The terms need a copy of their own, because the sell form
    // assigns to fields of that same object, such as goodTillDate and amounts.
    const confirmed = { ...this.sale, terms: { ...this.sale.terms } };
    this.why = undefined;
    // Nothing here ends the subscription when the screen goes away, so the handler must cope with
    // a sale that has changed in the meantime.
    this.sale.submission
      .send(this.orders.fetchconfirmation(reviewed, consents, { text }))
      .subscribe((outcome) => {
        // Reads the account from the copy, since the holding in the shared sale may be another one
        // by now.
        if (outcome.kind === 'done' || outcome.kind === 'unknown')
          this.investor.choose(confirmed.holding?.account ?? {});
        // The result screen works from the shared sale as soon as it is created, so the sale has
        // to be put back before the navigation starts.
        if (outcome.kind === 'done') {
          // He may have gone back to the sale while the bank was busy with it.
          Object.assign(this.sale, confirmed);
          // With replaceUrl the result takes the place of the review in the browser history, so
          // going back does not lead to a sale that is already placed.
          this.animation.routingService('forward', '', steps.saleResult, { replaceUrl: true });
        }
        // There he sees whether it was placed.
        if (outcome.kind === 'unknown') this.animation.returnTo(steps.orders);
        // The customer stays on this screen with his consents kept, and can confirm again.
        if (outcome.kind === 'refused') this.why = outcome.why;
      });
  }
}
