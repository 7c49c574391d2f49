/*
 * Shows a portfolio order as it is about to be booked and sends it to the bank. The page works on
 * the order inside the shared `portfolioRoad.state`, not on a copy, so other steps of the road see
 * what is changed here. A change from the accounts or payment part goes through `change()`, which
 * writes it to the order and prices it again. Confirming first runs the warnings, and their
 * `confirmed` event calls `submitOrder()`. From there the outcome decides: on to the result, over
 * to the placed orders, or a stay on this page with a reason and a new price.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { tap } from 'rxjs';
import { showDay } from '#base/days';
import { isPositive, showPercent } from '#base/money';
import { fillIn } from '#base/text';
import { CallFailure, reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import {
  type Consent,
  OrderAccounts,
  OrderConsent,
  OrderPayment,
  OrderRefusal,
  OrderWarnings,
} from '#domains/wealth/fund-buy/public';
import { shortHalfOf } from '../../shared/fund-costs';
import { changeOrder, enteredHalves, type OrderChange } from '../../shared/fund-draft';
import { FundOrdersApi } from '../../shared/fund-orders-api';
import { isTaken, lackOfMoney } from '../../shared/fund-purchase';
import type { FundDocument } from '../../shared/fund-records';
import { orderWords } from '../../shared/fund-texts';
import type { Half } from '../../shared/investment-methods';
import { placedFundOrders } from '../../shared/last-fund-order';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { portfolioOrderTags } from '../order-tags';
import { reviewWords } from '../order-words';
import { Failure } from '../parts/failure';
import { FundInOrder } from '../parts/fund-in-order';
import { PortfolioDocuments } from '../parts/portfolio-documents';
import { ReviewPanel } from '../parts/review-panel';
import { PortfolioOrders } from '../portfolio-orders';
import { kindOf, portfolioRoad, steps } from '../road';
import { portfolioTags } from '../tags';
import { loadTexts, namesOfKinds, type Texts } from '../texts';

/**
 * Keys used in this class and its template are checked against the texts of this one screen, so a
 * renamed key fails the build.
 */
type PageTexts = Texts['eMFPortfolioTrade_600'];

/**
 * Endings of text keys, not titles. `termsIn()` puts `Link_MFTradeRecap_` and `Url_MFTradeRecap_`
 * before them, so an entry needs both keys in the texts. Their order here is the order in which
 * the documents are handed on. `as const` keeps the literal names, without which the built keys
 * couldn't be checked.
 */
const terms = [
  ...(['MFDisclosure', 'MFAgreement', 'Tnc'] as const),
  ...(['InvestmetnAgreement', 'RiskDisStm', 'CutOffTime', 'FeesAndCharges'] as const),
];

/**
 * `satisfies` demands a title for both halves of an order and still keeps the exact keys, so
 * `texts[declarations[half]]` is known to be a string.
 */
const declarations = {
  once: 'Txt_OneTimeTradeHelp_Title',
  monthly: 'Txt_RSPTradeHelp_Title',
} as const satisfies Readonly<Record<Half, keyof PageTexts>>;

/** The order for all funds, as it will be booked. What the customer still changes is priced anew before he confirms. */
@Component({
  selector: 'review-portfolio-order',
  providers: [{ provide: orderWords, useFactory: reviewWords }],
  imports: [
    AsyncPipe,
    controls,
    Failure,
    FundInOrder,
    OrderAccounts,
    OrderConsent,
    OrderPayment,
    OrderRefusal,
    OrderWarnings,
    PortfolioDocuments,
    ReviewPanel,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" />
        <main class="page-body" [attr.inert]="order.purchase.isBusy ? '' : null">
          <review-panel [title]="texts.Hdr_Funds">
            @if (state.isKrq && (kinds$ | async); as kinds) {
              <p>{{ kinds[namesOfKinds[kindOf(state)]] }}</p>
            }
            <div class="card">
              @for (fund of state.funds; track fund.fundCode) {
                <div list-row>
                  {{ fund.fundName }}
                  <fund-in-order [fundCode]="fund.fundCode" />
                  <strong end>{{ showPercent(fund.productAllocationPercentage, utils.format) }}</strong>
                </div>
              }
              @if (order.reviewed; as reviewed) {
                <zorv-label-value
                  [labelValue]="texts.Txt_OneTimeMFRecap_OrderDate"
                  [contentValue]="showDay(reviewed.orderDate)"
                />
              }
            </div>
          </review-panel>
          @if (order.relationship; as relationship) {
            <h2>{{ texts.Txt_PortfolioRecap_SettleTo }}</h2>
            <order-accounts
              [order]="order"
              [relationship]="relationship"
              [isReviewed]="true"
              (changed)="change($event)"
            />
            <p>
              <small>
                {{ isPositive(order.once.amount) ? texts.Txt_OneTimeMFRecap_Desc : '' }}
                {{ isPositive(order.monthly.amount) ? texts.Txt_RSPMFRecap_Desc : '' }}
              </small>
            </p>
          }
          <order-payment
            [order]="order"
            [firstDayOn]="orders.firstDayOn"
            [canEnd]="state.isKrq"
            [withFees]="state.isKrq"
            [opensOne]="true"
            (changed)="change($event)"
            (topUp)="isShortOpen = true"
          />
          @if (pricing.hasFailed) {
            <order-refusal
              [why]="pricing.why"
              (retry)="pricing.again()"
              (profileWanted)="openRiskProfile(order.relationship?.relationshipId)"
            />
          }
          <div class="card">
            @for (half of enteredHalves(order); track half) {
              <button type="button" list-row icon="info" (click)="activateDeclaration(half)">
                {{ texts[declarations[half]] }}
              </button>
            }
          </div>
          <review-panel [title]="texts.Txt_PortfolioRecap_AllDocuments">
            @if (details.value; as records) {
              <portfolio-documents
                [funds]="records"
                [opensOne]="true"
                [address]="texts.Ostrel_Fund_DocURL"
                [terms]="termsIn(texts)"
                (opened)="tags.document($event)"
              />
              <p>
                <small>
                  {{ texts.Txt_MFTradeRecap_Document_Discalimer1 }}
                  {{ texts.Txt_MFTradeRecap_Document_Discalimer2 }}
                </small>
              </p>
            } @else {
              <loading-state
                [of]="details"
                [failure]="texts.Err_Documents"
                [retry]="texts.Btn_IDSError_Retry"
              />
            }
          </review-panel>
          <order-consent (consentChange)="consent = $event" />
          @if (!pricing.value && !pricing.hasFailed) {
            <loading-state [of]="pricing" failure="" />
          }
        </main>
        <div class="page-actions">
          <mfp-err-hint [errHint]="error" />
          @if (pricing.value && !consent) {
            <small role="status">{{ texts.Txt_Missing }}</small>
          }
          <zorv-button
            [text]="texts.Btn_Confirm"
            [disabled]="!pricing.value || !details.value || !consent || !isTaken(pricing.value, order)"
            [spinnerBtn]="order.purchase.isBusy"
            (onTapEmitter)="warnings.confirm(orders.warnings)"
          />
        </div>
        <order-warnings #warnings [first]="first" (confirmed)="submitOrder(texts)" />
        <question-sheet
          [status]="isShortOpen"
          [title]="texts.Err_OneTimeMFRecap_LowFund"
          [text]="shortIn(texts)"
          [yesText]="texts.Btn_Lower"
          [noText]="texts.Btn_Back"
          (yes)="lowerAmount()"
          (no)="isShortOpen = false"
        />
        <question-sheet
          [status]="flagDeclaration"
          [title]="texts[declarations[debitType]]"
          [text]="declarationIn(texts)"
          [noText]="texts.Btn_Close"
          (no)="flagDeclaration = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class ReviewPortfolioOrder {
  private readonly animation = inject(AnimationService);
  private readonly ordersApi = inject(FundOrdersApi);
  /**
   * Read once when the page is made. It decides in `declarationIn()` which of two texts explains
   * the monthly order.
   */
  private readonly needsTime = inject(CommonService).getFeatureRuleByKey('isRSPT2EnhancementEnabled');
  /**
   * Used here for the failure page alone, which belongs to the portfolio as a whole. The steps of
   * the order itself are told through `tags`.
   */
  private readonly portfolioTags = portfolioTags();
  protected readonly tags = portfolioOrderTags();
  protected readonly orders = inject(PortfolioOrders);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('eMFPortfolioTrade_600');
  protected readonly kinds$ = loadTexts('eMutualFundPortfolio300');
  /**
   * A template reaches only members of its class, so the imported functions and tables it needs
   * are repeated as fields from here on.
   */
  protected readonly kindOf = kindOf;
  protected readonly namesOfKinds = namesOfKinds;
  protected readonly declarations = declarations;
  protected readonly enteredHalves = enteredHalves;
  protected readonly isPositive = isPositive;
  protected readonly isTaken = isTaken;
  protected readonly showDay = showDay;
  protected readonly showPercent = showPercent;
  /**
   * The very object that the road holds. Assigning to its fields, as `submitOrder()` does, is seen
   * wherever the road's state is read.
   */
  protected readonly state = portfolioRoad.state;
  protected readonly order = this.state.order;
  /**
   * `Loading` gets a function rather than a stream, so that `again()` can ask for a new price of
   * the order as it then stands. `tap` looks at the error without catching it, so the failure
   * still reaches `pricing` and the template can show the refusal.
   */
  protected readonly pricing = new Loading(() =>
    this.orders.review().pipe(tap({ error: (why: unknown) => this.tell(why) })),
  );
  protected readonly details = new Loading(() => this.orders.details());
  /**
   * Unset until `order-consent` emits. The confirm button also waits for a price, for the fund
   * documents and for `isTaken()`, so consent alone doesn't open it.
   */
  protected consent?: Consent;
  protected error = '';
  /**
   * Set by the payment part's `topUp` event. It opens the question whether to lower the amount.
   */
  protected isShortOpen = false;
  /** It stays while its sheet sinks. */
  protected debitType: Half = 'once';
  protected flagDeclaration = false;
  /** A link wants him to hear at once that he may need his money sooner, and is gone from the address then. */
  protected readonly first = inject(ActivatedRoute).snapshot.queryParamMap.has('showSttSctAlert')
    ? 'horizon'
    : undefined;

  /**
   * Called here, while the component is being made. The function it returns is what the template
   * calls later, with the id of the relationship if there is one.
   */
  protected readonly openRiskProfile = wayToRiskProfile();

  constructor() {
    this.tags.open('review');
    // `first` has already been read, as fields are set before the constructor's body runs. Empty
    // commands keep the path and only drop the query, and `replaceUrl` keeps the old address out
    // of the history, so going back doesn't bring the alert up again.
    if (this.first) void inject(Router).navigate([], { queryParams: {}, replaceUrl: true });
  }

  /** What the customer can put right himself is no failure. */
  private tell(why: unknown): void {
    // Failures of another type than `CallFailure` aren't told either, as they carry no code to
    // judge by.
    if (why instanceof CallFailure && why.customCode !== lackOfMoney) this.portfolioTags.open('failure');
  }

  /**
   * Takes a partial change and tells which parts of it are set before applying it. A new payer is
   * told once, even if both halves bring one. `promoStatusFlag` is compared with `undefined`
   * because `false` is an answer too and must be told.
   */
  protected change(change: OrderChange): void {
    if (change.once?.payer ?? change.monthly?.payer) this.tags.open('changeAccount');
    if (change.once?.account) this.tags.open('chooseHolder');
    if (change.monthly?.account) this.tags.open('choosePlanHolder');
    if (change.promoStatusFlag !== undefined) this.tags.offer(change.promoStatusFlag);
    changeOrder(this.order, change);
    // Has to follow `changeOrder()`: the call for a price is given no order, so the change must
    // already stand in the shared one.
    this.pricing.again();
  }

  /** What there is to read of all orders, as far as the market has it. */
  protected termsIn(texts: PageTexts): readonly FundDocument[] {
    // `flatMap` lets an entry vanish by returning an empty list. For `Tnc` it looks up
    // `Link_MFTradeRecap_Tnc`; if that title is empty, the document is left out, otherwise it is
    // paired with `Url_MFTradeRecap_Tnc`. Only the title decides, not the address.
    return terms.flatMap((one) => {
      const title = texts[`Link_MFTradeRecap_${one}`];
      return title ? [{ title, url: texts[`Url_MFTradeRecap_${one}`] }] : [];
    });
  }

  /**
   * Sets which half is explained before the sheet opens. Closing resets the flag alone, so title
   * and text don't switch to the other half while the sheet is still moving.
   */
  protected activateDeclaration(half: Half): void {
    this.tags.open('declaration');
    this.debitType = half;
    this.flagDeclaration = true;
  }

  /**
   * The one-time order has a single text. For the monthly one, the feature rule picks between the
   * updated text and the earlier one.
   */
  protected declarationIn(texts: PageTexts): string {
    if (this.debitType === 'once') return texts.Txt_OneTimeTradeHelp_Text;
    return this.needsTime ? texts.Txt_RSPTradeHelp_Text_Updated : texts.Txt_RSPTradeHelp_Text;
  }

  /**
   * The template evaluates this even while the sheet is closed, so there may be no half that lacks
   * money. The empty object then leaves `account` and `cost` undefined instead of throwing. `||`
   * also turns an empty account name into `undefined`, which `??` would let through.
   */
  protected shortIn({ Txt_LowFund }: PageTexts): string {
    const { account, cost } = shortHalfOf(this.order) ?? {};
    const amount = this.utils.formatCurrencyHelper(account?.currencyCode, cost);
    return fillIn(Txt_LowFund, { account: account?.accountName || undefined, amount });
  }

  protected lowerAmount(): void {
    this.animation.returnTo(steps.amounts);
  }

  /**
   * Runs after the warnings have been confirmed. It sends what the bank has reviewed,
   * `order.reviewed`, together with the consent, not the order as entered.
   */
  protected submitOrder(texts: PageTexts): void {
    const { consent, order } = this;
    // The button is closed without consent, but the types don't know that. The check narrows both
    // values for `buy()` and ends quietly if either is missing.
    if (!order.reviewed || !consent) return;
    this.error = '';
    this.tags.confirm();
    // Copied before sending, so they hold the choice as it was confirmed. The copies are shallow:
    // they bring back replaced fields, but not changes made inside a nested object.
    const [choice, ordered] = [{ ...this.state }, { ...order }];
    order.purchase.send(this.ordersApi.buy(order.reviewed, consent)).subscribe((outcome) => {
      if (outcome.kind === 'done') {
        // He may have gone back to his portfolio while the bank was busy with the order.
        Object.assign(this.state, choice);
        // `choice` has just put this same order object back into the state. Now its own fields are
        // restored, so the result page shows what was bought. `replaceUrl` then takes the review
        // out of the history, so going back doesn't lead to an order already placed.
        Object.assign(order, ordered);
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      }
      // It isn't known whether the order went through, so he is taken to the placed orders and no
      // error is shown here.
      if (outcome.kind === 'unknown') this.animation.returnTo(placedFundOrders);
      // What follows needs `outcome.why`, which the check leaves as given.
      if (outcome.kind !== 'refused') return;
      this.portfolioTags.open('failure');
      // The refusal is handed over before the new price is asked for, so that `orders` knows of it
      // by then.
      this.orders.heedRefusal(outcome.why);
      this.pricing.again();
      // The bank's reason in the words of this page if there is one, otherwise the general
      // message. It stays until the next confirmation clears it.
      this.error = reasonIn(outcome.why, texts) ?? texts.Err_Confirm;
    });
  }
}
