/*
 * Lets the customer say how much goes into a money-market fund, at once, monthly or both, and
 * shows when he reaches his goal. The order on the purchase road is the shared state; `entered`
 * keeps what he typed beside it, and `takeEntered` copies over only the halves that the chosen tab
 * has. At the start, a plan from a calculator may fill the order before `entered` is read from it.
 * A new tab loads the paying accounts again, and new dates ask the bank again for the day of the
 * goal.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, ViewChild } from '@angular/core';
import { EMPTY, filter, type Observable } from 'rxjs';
import { type Day, showDay } from '#base/days';
import { type Decimal, isPositive } from '#base/money';
import { fillIn } from '#base/text';
import { proposed } from '#base/told';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import {
  beginAmounts,
  ClosedHalf,
  type FundOrder,
  fundPurchaseRoad,
  FundPurchases,
  goalDayOf,
  InvestAmount,
  OfferTerms,
  OrderNext,
  PlanDates,
} from '../../fund-buy/public';
import { changeOrder } from '../../shared/fund-draft';
import { FundInvestorsApi } from '../../shared/fund-investors-api';
import { returnIn } from '../../shared/fund-lines';
import { canGoOn, payerFor, soldMethods } from '../../shared/fund-purchase';
import type { SettlementAccount } from '../../shared/fund-records';
import { GrowthApi } from '../../shared/growth';
import { eachHalf, type Half, halvesOf, type Method } from '../../shared/investment-methods';
import { tellNext, tellPage } from '../tags';
import { type BuyTexts, loadBuyTexts } from '../trade-texts';

/** How much goes into a money-market fund, and when. What a calculator has found out stands there already. */
@Component({
  selector: 'buy-money-market',
  imports: [AsyncPipe, ClosedHalf, controls, InvestAmount, OfferTerms, OrderNext, PlanDates, TabList],
  template: `
    @if (order.fund; as fund) {
      @if (texts$ | async; as texts) {
        <zorv-page>
          <page-header [title]="texts.Hdr_Buy" />
          <main class="page-body">
            <div class="card">
              <div list-row>
                {{ fund.fundName }}
                @if (returnIn(fund, 12); as earned) {
                  <small>{{ fillIn(texts.Txt_Fund, { percent: utils.formatAmount(earned, 2) }) }}</small>
                }
              </div>
              @if (order.goal; as goal) {
                <div list-row icon="star">
                  <small>{{ texts.Lbl_Goal }}</small>
                  <strong>{{ money(goal) }}</strong>
                  <small>{{ goalIn(texts) }}</small>
                </div>
              }
              <offer-terms [fund]="fund" />
            </div>
            @if (methods.length > 1) {
              <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Lbl_Method">
                @for (one of methods; track one) {
                  <button
                    type="button"
                    role="tab"
                    [attr.aria-selected]="one === selectedTab"
                    (click)="choose(one)"
                  >
                    {{ texts.Methods[one] }}
                  </button>
                }
              </lumora-uiux-tab-list>
            }
            @for (half of halvesOf(selectedTab); track half) {
              <invest-amount
                [half]="half"
                [fund]="fund"
                [usesOffer]="order.promoStatusFlag"
                [amount]="entered[half]"
                (amountChange)="enter(half, $event)"
              />
              @if (half === 'monthly') {
                <plan-dates [order]="order" [usualDay]="purchases.usualDay" (changed)="change($event)" />
              }
            }
            @if (order.relationship; as relationship) {
              <closed-half [relationship]="relationship" />
            }
            @if (payerIn(accounts.value); as account) {
              <p>
                {{
                  fillIn(texts.Txt_Available, {
                    account: account.accountName + ' ' + account.displayAccountNumber,
                    amount: utils.formatCurrencyHelper(account.currencyCode, account.availableBalance),
                  })
                }}
              </p>
            }
          </main>
          <div class="page-actions">
            <order-next [disabled]="!canGoOn(order, rules)" (pressed)="goNext()" />
          </div>
        </zorv-page>
      }
    }
  `,
})
export class BuyMoneyMarket {
  private readonly analytics = inject(AnalyticsEngine);
  private readonly common = inject(CommonService);
  private readonly investors = inject(FundInvestorsApi);
  private readonly growth = inject(GrowthApi);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadBuyTexts();
  protected readonly purchases = inject(FundPurchases);
  protected readonly rules = this.purchases.rules;
  protected readonly canGoOn = canGoOn;
  protected readonly fillIn = fillIn;
  protected readonly halvesOf = halvesOf;
  protected readonly returnIn = returnIn;
  protected readonly showDay = showDay;
  protected readonly order = fundPurchaseRoad.state;
  /**
   * Reads `rules` and `order`, so it has to stand after them: fields are set in the order in which
   * they are written.
   */
  protected readonly methods = soldMethods(this.rules, this.order.relationship);
  protected selectedTab: Method = 'once';
  /** As entered. What the chosen way to invest has no room for isn't ordered. */
  protected entered: Readonly<Partial<Record<Half, Decimal>>> = {};
  /**
   * Reads the tab at the time of loading, which is why `choose` has to start it again. Without a
   * relationship or a fund there is no call.
   */
  protected readonly accounts = new Loading(() =>
    this.order.relationship && this.order.fund
      ? this.investors.getPayers(
          this.order.relationship,
          this.order[this.paidFirst].account,
          this.order.fund.fundCurrencyCode,
          this.paidFirst,
        )
      : EMPTY,
  );

  /** When the bank says that he has what he saves for: it is asked once he begins his plan on another day. */
  protected readonly reachedOn = new Loading(() => this.findGoalDay());

  @ViewChild(OrderNext) private readonly next?: OrderNext;

  constructor() {
    const { order } = this;
    // Comes before `entered` is filled, so that the amounts of a plan show up in the fields too.
    if (beginAmounts(order)) this.takePlan();
    this.entered = eachHalf((half) => order[half].amount);
    const { once, monthly } = this.entered;
    // Amounts for both halves open 'both', a monthly one alone opens 'monthly'. Without a monthly
    // amount the tab stays as it is, be it 'once' or what `takePlan` has set.
    if (monthly) this.selectedTab = once ? 'both' : 'monthly';
    // Where no savings plan is sold alone, the one that he has reckoned stands beside an amount at once.
    const isPlanned = monthly !== undefined;
    const other = proposed(this.methods, (one) => isPlanned && one === 'both');
    // Goes through `choose` so that the order also loses what the new tab has no room for. If only
    // 'once' is sold, a planned monthly amount leaves the order but stays in `entered`.
    if (!this.methods.includes(this.selectedTab)) this.choose(other ?? 'once');
    tellPage(this.analytics, 'cfs-FAQ-200-krq', { product_name: order.fund?.fundName });
  }

  /** In both ways, what is invested now. */
  private get paidFirst(): Half {
    return this.selectedTab === 'monthly' ? 'monthly' : 'once';
  }

  /** From there the review proposes to pay. */
  protected payerIn(payers: readonly SettlementAccount[] = []): SettlementAccount | undefined {
    // Picks the half under the name that `paidFirst` gives. Its amount is then replaced by the one
    // entered.
    const { fund, [this.paidFirst]: half } = this.order;
    return payerFor({ ...half, payers, amount: this.entered[this.paidFirst] }, fund);
  }

  protected money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.order.fund?.fundCurrencyCode, amount);
  }

  protected goalIn(texts: BuyTexts): string {
    const { order, purchases } = this;
    // The bank's day goes first. Until there is one, the day is reckoned here, with the usual day
    // standing in for a start that isn't chosen yet.
    const day =
      this.reachedOn.value ??
      goalDayOf({ ...order, monthlyStartDate: order.monthlyStartDate ?? purchases.usualDay });
    return day ? fillIn(texts.Txt_Goal, { date: showDay(day) }) : texts.Txt_NoGoal;
  }

  protected choose(method: Method): void {
    // Set first, since both calls below read it. Whoever enters 50 a month, turns to 'once' and
    // comes back finds the 50 again, because only the order has lost it.
    this.selectedTab = method;
    this.accounts.again();
    this.takeEntered();
  }

  protected enter(half: Half, amount?: Decimal): void {
    // A cleared field arrives as undefined and empties just its own half.
    this.entered = { ...this.entered, [half]: amount };
    this.takeEntered();
  }

  private takeEntered(): void {
    const halves = halvesOf(this.selectedTab);
    // The bank's day was reckoned with the old amounts. Without this, `goalIn` would go on showing
    // it; now it falls back on `goalDayOf` until the dates change again.
    this.reachedOn.value = undefined;
    changeOrder(
      this.order,
      eachHalf((half) => ({ amount: halves.includes(half) ? this.entered[half] : undefined })),
    );
  }

  protected change(dates: Pick<FundOrder, 'monthlyStartDate' | 'monthlyEndDate'>): void {
    // The dates have to be on the order before the question is repeated, as `findGoalDay` reads
    // them there.
    Object.assign(this.order, dates);
    this.reachedOn.again();
  }

  private findGoalDay(): Observable<Day> {
    const { goal, monthlyStartDate, monthlyEndDate, once, monthly } = this.order;
    // Without a goal and both dates nothing is asked, and `goalIn` uses its own reckoning.
    if (!goal || !monthlyStartDate || !monthlyEndDate) return EMPTY;
    // An answer counts only if the amounts on the order are still those it was asked with. This
    // relies on `changeOrder` putting new halves in place instead of changing the ones held here.
    const isStill = () =>
      this.order.once.amount === once.amount && this.order.monthly.amount === monthly.amount;
    return this.growth
      .getInvestAchievementByPeriodsCalculation({
        initialInvestmentAmount: Number(once.amount) || 0,
        monthlyInvestmentAmount: Number(monthly.amount) || 0,
        startDate: monthlyStartDate,
        targetAmount: Number(goal),
      })
      .pipe(filter(isStill));
  }

  protected goNext(): void {
    tellNext(this.analytics, this.common);
    // The button exists only once order and texts are rendered, hence the question mark.
    this.next?.goOn();
  }

  /** Its amounts are of one currency. Whoever buys more of what he holds has reckoned nothing for that. */
  private takePlan(): void {
    const { order } = this;
    if (order.heldIn) return;
    // `inject` works here only because the constructor calls this method; from a later event it
    // would throw.
    const plan = inject(AppStore).getCustStore('KrqMmfEducationalFlowData');
    // With neither plan nor fund, both currencies are undefined and pass as equal. The switch then
    // finds no case and changes nothing.
    if (order.entryPoint !== 'coffrel' || plan?.currency !== order.fund?.fundCurrencyCode) return;
    switch (plan?.flowIdentifier) {
      case 'maximizeInterest':
        // 700 at once and 0 a month become 700 and undefined, which leaves the tab at 'once'.
        changeOrder(order, {
          once: { amount: some(plan.initialAmount) },
          monthly: { amount: some(plan.monthlyAmount) },
        });
        break;
      case 'emergencyFund':
        // This plan brings a goal but no amounts, so the tab has to be set here; the constructor
        // could not tell it from the amounts.
        order.goal = plan.targetAmount;
        this.selectedTab = 'both';
        break;
      case 'largePurchase':
        // The tab isn't set here: the constructor finds it by the monthly amount.
        changeOrder(order, {
          goal: plan.targetAmount,
          monthly: { amount: plan.reccMonthlyContribution },
          monthlyEndDate: plan.targetDate,
        });
    }
  }
}

/**
 * A Decimal is text, and '0' counts as true. Left in, a monthly zero would open the tab for a
 * savings plan.
 */
const some = (amount: Decimal) => (isPositive(amount) ? amount : undefined);
