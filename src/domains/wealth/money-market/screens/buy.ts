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
import { FundInvestorsApi } from '../../shared/fund-investors-api';
import { returnIn } from '../../shared/fund-lines';
import { canGoOn, payerAmong, soldMethods } from '../../shared/fund-purchase';
import type { SettlementAccount } from '../../shared/fund-records';
import { GrowthApi } from '../../shared/growth';
import type { Method } from '../../shared/investment-methods';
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
            @if (selectedTab !== 'monthly') {
              <invest-amount
                [fund]="fund"
                [usesOffer]="order.promoStatusFlag"
                [amount]="once"
                (amountChange)="enter($event, monthly)"
              />
            }
            @if (selectedTab !== 'once') {
              <invest-amount
                [fund]="fund"
                [isMonthly]="true"
                [usesOffer]="order.promoStatusFlag"
                [amount]="monthly"
                (amountChange)="enter(once, $event)"
              />
              <plan-dates [order]="order" [usualDay]="purchases.usualDay" (changed)="change($event)" />
            }
            @if (order.relationship; as relationship) {
              <closed-half [relationship]="relationship" />
            }
            @if (payerAmong(accounts.value); as account) {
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
  protected readonly returnIn = returnIn;
  protected readonly showDay = showDay;
  protected readonly order = fundPurchaseRoad.state;
  protected readonly methods = soldMethods(this.rules, this.order.relationship);
  protected selectedTab: Method = 'once';
  /** As entered. What the chosen way to invest has no room for isn't ordered. */
  protected once?: Decimal;
  protected monthly?: Decimal;
  protected readonly accounts = new Loading(() =>
    this.order.relationship && this.order.fund
      ? this.investors.getPayers(
          this.order.relationship,
          this.selectedTab === 'monthly' ? this.order.planAccount : this.order.account,
          this.order.fund.fundCurrencyCode,
          this.selectedTab === 'monthly' ? 'monthly' : 'once',
        )
      : EMPTY,
  );

  /** When the bank says that he has what he saves for: it is asked once he begins his plan on another day. */
  protected readonly reachedOn = new Loading(() => this.findGoalDay());

  @ViewChild(OrderNext) private readonly next?: OrderNext;

  constructor() {
    const { order } = this;
    if (beginAmounts(order)) this.takePlan();
    this.once = order.transactionAmount;
    this.monthly = order.regularSavingsPlanAmount;
    if (this.monthly) this.selectedTab = this.once ? 'both' : 'monthly';
    // Where no savings plan is sold alone, the one that he has reckoned stands beside an amount at once.
    const isPlanned = this.monthly !== undefined;
    const other = proposed(this.methods, (one) => isPlanned && one === 'both');
    if (!this.methods.includes(this.selectedTab)) this.choose(other ?? 'once');
    tellPage(this.analytics, 'cfs-FAQ-200-krq', { product_name: order.fund?.fundName });
  }

  /** From there the review proposes to pay: in both ways, what is invested now. */
  protected payerAmong(accounts: readonly SettlementAccount[] = []): SettlementAccount | undefined {
    const { fund, settlementAccount, rspSettlementAccount } = this.order;
    const [known, amount] =
      this.selectedTab === 'monthly' ? [rspSettlementAccount, this.monthly] : [settlementAccount, this.once];
    return fund && payerAmong(accounts, fund, amount, known);
  }

  protected money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.order.fund?.fundCurrencyCode, amount);
  }

  protected goalIn(texts: BuyTexts): string {
    const { order, purchases } = this;
    const day =
      this.reachedOn.value ??
      goalDayOf({ ...order, monthlyStartDate: order.monthlyStartDate ?? purchases.usualDay });
    return day ? fillIn(texts.Txt_Goal, { date: showDay(day) }) : texts.Txt_NoGoal;
  }

  protected choose(method: Method): void {
    this.selectedTab = method;
    this.accounts.again();
    this.enter(this.once, this.monthly);
  }

  protected enter(once?: Decimal, monthly?: Decimal): void {
    const { order, selectedTab } = this;
    Object.assign(this, { once, monthly });
    this.reachedOn.value = undefined;
    order.transactionAmount = selectedTab === 'monthly' ? undefined : once;
    order.regularSavingsPlanAmount = selectedTab === 'once' ? undefined : monthly;
  }

  protected change(dates: Pick<FundOrder, 'monthlyStartDate' | 'monthlyEndDate'>): void {
    Object.assign(this.order, dates);
    this.reachedOn.again();
  }

  private findGoalDay(): Observable<Day> {
    const { goal, monthlyStartDate, monthlyEndDate, transactionAmount, regularSavingsPlanAmount } =
      this.order;
    if (!goal || !monthlyStartDate || !monthlyEndDate) return EMPTY;
    const isStill = () =>
      this.order.transactionAmount === transactionAmount &&
      this.order.regularSavingsPlanAmount === regularSavingsPlanAmount;
    return this.growth
      .getInvestAchievementByPeriodsCalculation({
        initialInvestmentAmount: Number(transactionAmount) || 0,
        monthlyInvestmentAmount: Number(regularSavingsPlanAmount) || 0,
        startDate: monthlyStartDate,
        targetAmount: Number(goal),
      })
      .pipe(filter(isStill));
  }

  protected goNext(): void {
    tellNext(this.analytics, this.common);
    this.next?.goOn();
  }

  /** Its amounts are of one currency. Whoever buys more of what he holds has reckoned nothing for that. */
  private takePlan(): void {
    const { order } = this;
    if (order.heldIn) return;
    const plan = inject(AppStore).getCustStore('KrqMmfEducationalFlowData');
    if (order.entryPoint !== 'coffrel' || plan?.currency !== order.fund?.fundCurrencyCode) return;
    switch (plan?.flowIdentifier) {
      case 'maximizeInterest':
        order.transactionAmount = some(plan.initialAmount);
        order.regularSavingsPlanAmount = some(plan.monthlyAmount);
        break;
      case 'emergencyFund':
        order.goal = plan.targetAmount;
        this.selectedTab = 'both';
        break;
      case 'largePurchase':
        order.goal = plan.targetAmount;
        order.regularSavingsPlanAmount = plan.reccMonthlyContribution;
        order.monthlyEndDate = plan.targetDate;
    }
  }
}

const some = (amount: Decimal) => (isPositive(amount) ? amount : undefined);
