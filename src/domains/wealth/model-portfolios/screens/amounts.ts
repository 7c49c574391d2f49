/*
 * Collects the amounts for buying the whole portfolio and gets the order priced before it goes to
 * review. Input is written to the one order in the portfolio road, which the next steps read. A
 * press on the button runs through a chain: the limit check in startInvesting, the dividend
 * question, priceOrder with its search for missing accounts, then the price and goOn. Where an
 * account is missing, the chain stops at a sheet, and takeAccount starts the pricing again once it
 * is opened.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, ViewChild } from '@angular/core';
import { EMPTY, type Observable, switchMap, tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { accountLabel, fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { OpenFundAccount } from '#domains/wealth/fund-account/public';
import {
  InvestAmount,
  OfferChoice,
  OfferTerms,
  OrderCheck,
  PlanDates,
} from '#domains/wealth/fund-buy/public';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { changeOrder } from '../../shared/fund-draft';
import { canGoOn, lackOfMoney, payerFor, soldMethods } from '../../shared/fund-purchase';
import type { FundAccountKind, ReviewedPurchase, SettlementAccount } from '../../shared/fund-records';
import { orderWords } from '../../shared/fund-texts';
import { eachHalf, type Half, halvesOf, type Method } from '../../shared/investment-methods';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { portfolioOrderTags } from '../order-tags';
import { amountWords } from '../order-words';
import { DividendChoice } from '../parts/dividend-choice';
import { isTooMuch } from '../portfolio';
import { PortfolioOrders } from '../portfolio-orders';
import { asides, isCustomised, keepForPages, type PortfolioOrder, portfolioRoad, steps } from '../road';
import { portfolioTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** How much is invested in the whole portfolio, at once and each month. Who lacks an account for it opens one here. */
@Component({
  selector: 'portfolio-amounts',
  providers: [{ provide: orderWords, useFactory: amountWords }],
  imports: [
    AsyncPipe,
    controls,
    DividendChoice,
    InvestAmount,
    OfferChoice,
    OfferTerms,
    OpenFundAccount,
    OrderCheck,
    PlanDates,
    TabList,
  ],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="
            state.isKrq
              ? ((krqTexts$ | async)?.Txt_PortfolioTrade_InvestNow ?? '')
              : texts.Txt_PortfolioTrade_OneTimeText
          "
          [backLabel]="texts.Txt_Aria_Back"
        />
        <main class="page-body">
          @if (terms.value; as terms) {
            <div class="card">
              <div list-row>
                {{ nameIn(texts) }}
                <small>{{ fundsIn(texts) }}</small>
              </div>
              @if (payer; as payer) {
                <zorv-label-value [labelValue]="payerIn(payer, texts)" [contentValue]="balanceOf(payer)" />
              }
              <offer-terms [fund]="terms" />
            </div>
            @if (state.isKrq && methods.length > 1) {
              <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Lbl_Methods">
                @for (method of methods; track method) {
                  <button
                    type="button"
                    role="tab"
                    [attr.aria-selected]="method === selectedTab"
                    (click)="select(method)"
                  >
                    {{ texts.Methods[method] }}
                  </button>
                }
              </lumora-uiux-tab-list>
            }
            @for (half of halvesOf(selectedTab); track half) {
              <invest-amount
                [half]="half"
                [isShared]="true"
                [fund]="terms"
                [usesOffer]="order.promoStatusFlag"
                [amount]="order[half].amount"
                (amountChange)="enter(half, $event)"
                (missed)="tags.tooLittle(half)"
              />
              @if (half === 'monthly' && state.isKrq) {
                <plan-dates [order]="order" [usualDay]="orders.usualDay" (changed)="changeDates($event)" />
              }
            }
            <offer-choice [order]="order" (applied)="applyOffer($event)" />
          } @else {
            <loading-state [of]="terms" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <order-check
            [order]="order"
            [disabled]="!terms.value || !canGoOn(order, rules)"
            (pressed)="startInvesting()"
            (passed)="goOn()"
            (unsuited)="chooseAgain()"
            (profileWanted)="openRiskProfile(order.relationship?.relationshipId)"
          />
        </div>
        <dividend-choice (chosen)="priceOrder()" />
        <question-sheet
          [status]="isTalkDue"
          [title]="texts.Hdr_ContactUs"
          [text]="fillIn(texts.Txt_ContactUs, { amount: money(order.fund?.maxInvestmentPrice) })"
          [yesText]="texts.Btn_ContactUs"
          [noText]="texts.Btn_Lower"
          (yes)="contactUs()"
          (no)="isTalkDue = false"
        />
        <zorv-bottomsheet [status]="isOpening" (resetContent)="isOpening = false">
          <h2>{{ texts.Hdr_OpenAccount }}</h2>
          @if (missing) {
            <open-fund-account
              ordered="portfolio"
              [relationshipId]="order.relationship?.relationshipId ?? ''"
              [kind]="missing"
              [fund]="order.fund"
              (opened)="takeAccount($event)"
            />
          }
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
})
export class PortfolioAmounts {
  private readonly animation = inject(AnimationService);
  protected readonly orders = inject(PortfolioOrders);
  private readonly utils = inject(AppUtils);
  private readonly wayBack = inject(WayBack);
  private readonly portfolioTags = portfolioTags();
  protected readonly tags = portfolioOrderTags();
  protected readonly texts$ = loadTexts('eMFP_trade_300');
  protected readonly krqTexts$ = loadTexts('eMFPorfolioTrade_300_krq');
  protected readonly fillIn = fillIn;
  protected readonly halvesOf = halvesOf;
  protected readonly canGoOn = canGoOn;
  protected readonly openRiskProfile = wayToRiskProfile();
  protected readonly rules = this.orders.rules;
  protected readonly state = portfolioRoad.state;
  /**
   * The road's own object, not a copy: what is entered here is still there when the customer
   * leaves the screen and comes back on the same walk.
   */
  protected readonly order = this.state.order;
  /**
   * Until the terms have a value, the template shows the loading state instead of the amount
   * fields and keeps the order check disabled.
   */
  protected readonly terms = new Loading(() => this.orders.terms());
  protected isTalkDue = false;
  protected isOpening = false;
  /** It stays while the sheet sinks. */
  protected missing?: FundAccountKind;

  /**
   * Both children stand inside the block that waits for the texts, so they are undefined until
   * those have loaded. That is why the calls on them are optional.
   */
  @ViewChild(DividendChoice) private readonly dividends?: DividendChoice;
  @ViewChild(OrderCheck) private readonly check?: OrderCheck;

  constructor() {
    this.tags.open('amounts');
    // Does nothing unless he has come from the pages and the relationship, the recommended and the
    // chosen portfolio are all known.
    keepForPages(inject(AppStore));
  }

  protected get methods(): readonly Method[] {
    return soldMethods(this.rules, this.order.relationship);
  }

  /**
   * The stored method can be one that is not sold to this customer: a new walk starts with "both",
   * and if only "once" is on offer, "once" is shown. The order itself keeps its value, so code
   * that needs what is on screen has to read this getter and not order.selectedTab.
   */
  protected get selectedTab(): Method {
    const { selectedTab } = this.order;
    return this.methods.includes(selectedTab) ? selectedTab : 'once';
  }

  /** The one that is proposed, if the bank says what is in it. He can choose another when he reviews the order. */
  protected get payer(): SettlementAccount | undefined {
    // The first half that is shown decides. For "monthly" alone that is the monthly half, and with
    // no half at all it falls back to "once".
    const [half = 'once'] = halvesOf(this.selectedTab);
    const payer = payerFor(this.order[half], this.order.fund);
    return payer?.availableBalance ? payer : undefined;
  }

  protected nameIn({ Txt_OwnMix }: Texts['eMFP_trade_300']): string {
    return isCustomised(this.state) ? Txt_OwnMix : (this.state.chosen?.summary.portfolioDescription ?? '');
  }

  protected fundsIn({ Txt_Funds }: Texts['eMFP_trade_300']): string {
    const [fund, ...others] = this.state.funds;
    // A single fund is called by its name; otherwise the text gives the count, such as 3 for three
    // funds.
    return fund && others.length === 0
      ? fund.fundName
      : fillIn(Txt_Funds, { count: this.state.funds.length });
  }

  protected payerIn(account: SettlementAccount, { Txt_AvailableBalance }: Texts['eMFP_trade_300']): string {
    return fillIn(Txt_AvailableBalance, { account: accountLabel(account) });
  }

  protected balanceOf({ currencyCode, availableBalance }: SettlementAccount): string {
    return this.utils.formatCurrencyHelper(currencyCode, availableBalance);
  }

  protected money(amount?: SettlementAccount['availableBalance']): string {
    return this.utils.formatCurrencyHelper(this.order.fund?.fundCurrencyCode, amount);
  }

  /** An amount that no longer shows is not invested. */
  protected select(method: Method): void {
    this.tags.selectTab(method);
    const halves = halvesOf(method);
    // Going from "both" to "once" sets the monthly amount to undefined and leaves the other as it
    // is. Without this, a hidden amount would still be checked against the limit and stay in the
    // order.
    changeOrder(this.order, {
      selectedTab: method,
      ...eachHalf((half) => (halves.includes(half) ? {} : { amount: undefined })),
    });
  }

  protected enter(half: Half, amount?: Decimal): void {
    // An undefined amount empties this half, just as select does for a half that it hides; the
    // other half is not part of the change.
    changeOrder(this.order, { [half]: { amount } });
  }

  protected applyOffer(isWanted: boolean): void {
    this.order.promoStatusFlag = isWanted;
    this.tags.offer(isWanted);
  }

  protected changeDates(dates: Pick<PortfolioOrder, 'monthlyStartDate' | 'monthlyEndDate'>): void {
    Object.assign(this.order, dates);
  }

  protected startInvesting(): void {
    const { fund, once, monthly } = this.order;
    // Both are needed to lift the limit: the customer is in digital wealth, and the rules switch
    // the check off. Outside digital wealth the rule has no effect here.
    const hasNoLimit = this.state.isKrq && this.rules.disableMaxInvestmentAmtValidation;
    const most = hasNoLimit ? undefined : fund?.maxInvestmentPrice;
    // Without a limit there is nothing to talk about, and the dividend question follows at once.
    // Above it, the question sheet opens and the chain ends; if he chooses to lower the amount, he
    // has to press the button again.
    this.isTalkDue = most !== undefined && isTooMuch([once.amount, monthly.amount], most);
    if (!this.isTalkDue) this.dividends?.ask();
  }

  protected priceOrder(): void {
    // The accounts are looked up on each run, also on the one after an account was opened, because
    // a second kind may be missing as well. EMPTY completes without a priced order, so this run
    // ends quietly while the sheet is open.
    this.check?.ask(
      this.orders.findMissingAccounts().pipe(
        switchMap((missing) => {
          if (!missing) return this.price();
          this.missing = missing;
          this.isOpening = true;
          return EMPTY;
        }),
      ),
    );
  }

  /** He has it, even while the bank can't be asked about it. */
  protected takeAccount(opened: FundAccountKind): void {
    const { relationship } = this.order;
    // The opened kind is noted on a copy of the relationship, so other holders of the old object
    // do not see it. This has to happen before priceOrder, which looks for missing accounts again.
    // Without a relationship, the value stays undefined.
    this.order.relationship = relationship && { ...relationship, opened };
    this.isOpening = false;
    this.priceOrder();
  }

  /** What the customer can put right himself is no failure. */
  private price(): Observable<ReviewedPurchase> {
    const tell = (why: unknown) => {
      // Only a failed call with a code other than lackOfMoney is tagged as a failure. Other
      // errors, such as a fault in the code itself, are not tagged here.
      if (why instanceof CallFailure && why.customCode !== lackOfMoney) this.portfolioTags.open('failure');
    };
    // The accounts are renewed first, and the price is asked for only when that has given a
    // result. tap only looks at an error and lets it through, so whoever subscribes still has to
    // deal with it.
    return this.orders.renewAccounts().pipe(
      switchMap(() => this.orders.price()),
      tap({ error: tell }),
    );
  }

  /** By way of a warning, where the order would put too much into one place and the market wants it said. */
  protected goOn(): void {
    // The defaults let a result that is absent, or has only one of the lists, count as no
    // warnings.
    const { once = [], monthly = [] } = this.order.reviewed?.concentrationCheckResult ?? {};
    const { ifSupportConcentrationCheck, showXQBConcentrationCheckScreen } = this.rules;
    // One entry in the monthly list and none in the other is enough, but only if one of the two
    // rules is on. With both rules off, the same result leads straight to the review.
    const isWarned =
      once.length + monthly.length > 0 && (ifSupportConcentrationCheck || showXQBConcentrationCheckScreen);
    this.animation.routingService('forward', '', isWarned ? steps.concentration : steps.review);
  }

  /** The bank is asked anew what suits him. */
  protected chooseAgain(): void {
    // Set before leaving, so that the relationship step finds the old recommendation gone. The
    // chosen portfolio, its funds and the order are left as they are.
    Object.assign(this.state, { recommended: undefined, isOutdated: true });
    this.animation.returnTo(steps.relationship);
  }

  protected contactUs(): void {
    // Closed first, so that the sheet is not still open when he comes back from the contact page.
    this.isTalkDue = false;
    this.wayBack.leadOn(asides.contact);
  }
}
