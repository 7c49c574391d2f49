import { inject } from '@angular/core';
import { catchError, map, of } from 'rxjs';
import { addMonths, type Day, showDay, today } from '#base/days';
import { type BankAmount, type Decimal, readDecimal } from '#base/money';
import { fillIn, fillInName, joined, noValue } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import type { CashAim } from '../shared/cash-plan';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import type { FundRecord, FundRow } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { type Growth, GrowthApi } from '../shared/growth';
import { showReturn } from '../shared/percent';
import { PlanDays } from '../shared/plan-days';
import { RiskSummaries } from '../shared/risk-summaries';
import {
  type Amounts,
  amountsFor,
  contributionFor,
  currenciesOf,
  type Direction,
  isNothing,
  investmentId,
  longest,
  longestReserve,
  matching,
  nextRate,
  rates,
  reserveOf,
  returnOf,
} from './cash';
import { MoneyMarket, type SortOrder, sortOrders } from './money-market';
import { cashText, emergencyText, howMuchText, purchaseText, searchText, settlementText } from './page-texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The returns of money-market funds are those of the day, which the small print has to say. */
    isKRQmmfDynamicReturnEnabled: boolean;
  }
}

/** The boxes of all calculators, by what the customer types into them. */
type Box = 'initial' | 'monthly' | 'income' | 'expenses' | 'target';

interface Road {
  readonly sortBy: SortOrder;
  readonly keyword: string;
  /** Empty: all of them. */
  readonly currency: string;
  readonly funds?: readonly FundRow[];
  readonly fund?: FundRecord;
  /** Percent a year that the bank's funds have brought, and the currency of all amounts. */
  readonly ownRate?: number;
  readonly currencyCode?: string;
  /** How money grows, as it was reckoned last. */
  readonly growth?: Growth;
  /** What it was reckoned of is no longer what stands there. */
  readonly isOld: boolean;
  readonly rate?: number;
  /** What lies in his accounts. */
  readonly balance?: Decimal;
  /** For so many months he keeps his expenses at hand, ... */
  readonly months: number;
  /** ... and for so many he puts them aside, in case something happens. */
  readonly monthsPutAside: number;
  readonly typed: Readonly<Partial<Record<Box, string>>>;
  readonly targetDate?: Day;
}

const nothing = '0' as Decimal;

/** Customers look for a place for their money, and find out what they can do without, or need to save. */
export class MoneyMarketFundFdm extends LumoraProviderBase {
  private readonly market = inject(MoneyMarket);
  private readonly funds = inject(FundsApi);
  private readonly investors = inject(FundInvestorsApi);
  private readonly growth = inject(GrowthApi);
  private readonly planDays = inject(PlanDays);
  private readonly risks = inject(RiskSummaries);
  private readonly searchText = this.texts(searchText);
  private readonly settlementText = this.texts(settlementText);
  private readonly cashText = this.texts(cashText);
  private readonly howMuchText = this.texts(howMuchText);
  private readonly purchaseText = this.texts(purchaseText);
  private readonly emergencyText = this.texts(emergencyText);
  private readonly road = this.flow((): Road => ({
    sortBy: 'YIELD_RANGE',
    keyword: '',
    currency: '',
    isOld: false,
    months: 1,
    monthsPutAside: 3,
    typed: {},
  }));

  /** The bank says at which rate money grows. The market proposes the amounts. */
  getFutureValuesPgEvent() {
    const { Txt_Initialinvest_DefaultVal, Txt_monthlyinvestment_DefaultVal } = this.cashText;
    const initial = readDecimal(Txt_Initialinvest_DefaultVal) ?? nothing;
    const monthly = readDecimal(Txt_monthlyinvestment_DefaultVal) ?? nothing;
    return this.withLoader(this.growth.moneyMarketRate({ initial, monthly })).pipe(
      map(({ annualReturnRate: ownRate, currencyCode }) => {
        this.appStore.addCustStore('KrqMmfEducationalFlowData');
        const typed = { initial: this.written(initial), monthly: this.written(monthly) };
        this.road.begin({ ownRate, currencyCode, rate: ownRate, typed });
        return 'SUCCESS' as const;
      }),
    );
  }

  hasGrowth = () => this.road.has('ownRate');

  // The funds

  /** Without the bank's rate, the calculators know nothing: whoever comes by the address begins at the start. */
  initMoneyMaretParams() {
    this.road.resume();
    return this.road.state.ownRate === undefined ? ('begin' as const) : this.loadFunds();
  }

  /** Back from the purchase, he finds again what he has reckoned. */
  keepPlan = (): void => this.road.keep();

  private loadFunds() {
    return this.withLoader(this.market.funds(this.road.state.sortBy)).pipe(
      map((funds) => {
        this.road.set({ funds });
        return 'SUCCESS' as const;
      }),
    );
  }

  /** The app has none of its own. */
  searchPicture = () => this.searchText.Txt_Coffrel_Search_BgSrc || undefined;

  getSearchInput = () => this.road.live(({ keyword }) => ({ value: keyword }));

  searchByKeyword({ payload: keyword }: Tap<string>): void {
    this.road.set({ keyword });
  }

  getSearchFooter = (): string => {
    const { Txt_CoffrelSearch_Disclaimer, Txt_CoffrelSearch_Disclaimer_Updated } = this.searchText;
    return this.rule('isKRQmmfDynamicReturnEnabled')
      ? Txt_CoffrelSearch_Disclaimer_Updated
      : Txt_CoffrelSearch_Disclaimer;
  };

  /** Of the market's options, one with a value is for the highest return. */
  getSearchSortFilterList = () =>
    this.searchText.List_MoneyMutualFund_Search_Sort_Options.map((option) => {
      const [highestReturn, soonest] = sortOrders;
      const value = option.value ? highestReturn : soonest;
      return { name: option.name, value, checked: value === this.road.state.sortBy };
    });

  sort({ payload: { clickedItem } }: Tap<Selection>) {
    this.road.set({ sortBy: sortOrders.find((one) => one === clickedItem) });
    return this.loadFunds();
  }

  /** Where the market names only the choice of all, the currencies of the funds follow it. */
  getSearchMarketFilterList = () => {
    const named = this.searchText.List_MoneyMutualFund_Search_Markets_Options;
    const found = currenciesOf(this.road.state.funds ?? []).map((currency) => ({
      name: currency,
      value: currency,
    }));
    return [...named, ...(named.length > 1 ? [] : found)].map((one) => ({
      ...one,
      checked: one.value === this.road.state.currency,
    }));
  };

  chooseCurrency({ payload: { clickedItem: currency = '' } }: Tap<Selection>): void {
    this.road.set({ currency });
  }

  fundRows = () =>
    this.road.live((state) =>
      matching(state.funds ?? [], state).map((fund) => {
        const { amount, isOfYear } = returnOf(fund);
        const { Txt_OneYear, Txt_ThisYear, Txt_From } = this.searchText;
        const least = this.money(fund.minimumSubscriptionAmount, fund.fundCurrencyCode);
        return {
          title: fund.fundName,
          value: amount && this.percent(amount),
          note: joined(
            ' · ',
            amount && (isOfYear ? Txt_OneYear : Txt_ThisYear),
            fillIn(Txt_From, { amount: least }),
          ),
          payload: fund,
        };
      }),
    );

  hasNoFund = () => this.road.live((state) => matching(state.funds ?? [], state).length === 0);

  /** The list knows some things that the details leave out, and may itself leave out what they have. */
  clickFundSearchItem({ payload: listed }: Tap<FundRow>) {
    return this.load(this.funds.getFundDetail(listed.fundCode, listed.isinCode), {
      ok: (fund) => {
        const { fundHouseName, oneYearReturn, yearToDateReturn, settlementDays } = listed;
        this.road.set({
          fund: {
            ...fund,
            fundHouseName,
            oneYearReturn,
            yearToDateReturn,
            settlementDays,
            isinCode: fund.isinCode || listed.isinCode,
            minimumSubscriptionAmount: fund.minimumSubscriptionAmount ?? listed.minimumSubscriptionAmount,
          },
        });
        return 'success';
      },
      failed: () => 'failure',
    });
  }

  hasFund = () => this.road.has('fund');
  fundName = () => this.road.need('fund').fundName;

  fundDetails() {
    const fund = this.road.need('fund');
    const { searchText: text } = this;
    const { amount, isOfYear } = returnOf(fund);
    return [
      { title: isOfYear ? text.Lbl_Return : text.Lbl_ReturnThisYear, value: this.percent(amount) },
      { title: text.Lbl_Risk, value: fillIn(text.Txt_Risk, { rating: fund.riskRating || undefined }) },
      { title: text.Lbl_Minimum, value: this.money(fund.minimumSubscriptionAmount, fund.fundCurrencyCode) },
      { title: text.Lbl_House, value: fund.fundHouseName ?? noValue },
    ];
  }

  /** There he can buy it, too. */
  openDetails = () => {
    const { fundCode, isinCode } = this.road.need('fund');
    return { key: 'details', args: { fundCode, isinCode, enterFromTQ: true } } as const;
  };

  tellsSettlement = () =>
    this.road.live(({ fund }) => fund?.settlementDays !== undefined || Boolean(fund?.customerCutOffTime));

  settlementDetails() {
    const { settlementDays: days, customerCutOffTime: time } = this.road.need('fund');
    const { settlementText: text } = this;
    const cutOff = time && fillIn(text.Txt_CutOff, { time });
    // Of a fund that doesn't tell, nobody knows.
    if (days === undefined) return [{ title: text.Lbl_Buy, note: cutOff }];
    const isSameDay = days === 0;
    const sold = isSameDay ? text.Txt_SameDay_Sell : text.Txt_NextDay_Sell;
    const bought = isSameDay ? text.Txt_SameDay_Buy : text.Txt_NextDay_Buy;
    return [
      { title: text.Lbl_Buy, note: joined(' ', cutOff, bought) },
      { title: text.Lbl_Sell, note: days > 1 ? fillIn(text.Txt_LaterDay_Sell, { days }) : sold },
    ];
  }

  /** Who has not said how much risk suits him can't invest yet. */
  checkIRP() {
    return this.withLoader(this.investors.getRiskRatings()).pipe(
      map((ratings) => (ratings.size > 0 ? ('SUCCESS' as const) : ('NO_IRP' as const))),
      // The purchase asks again.
      catchError(() => of('SUCCESS' as const)),
    );
  }

  openRiskProfile = () => this.risks.openPages('LUMORA_IRPFNA', {});

  /** For the purchase. */
  selectedFund = () => {
    const { fundCode, isinCode, riskRating } = this.road.need('fund');
    return { selectedFund: JSON.stringify({ fundCode, isinCode, riskRating }), entryPoint: 'coffrel' };
  };

  // What money could earn

  /** With a graph, if the bank has one. */
  enterCash() {
    const { ownRate, growth } = this.road.state;
    if (ownRate === undefined) return 'begin' as const;
    if (growth || !this.canGrow) return 'SUCCESS' as const;
    return this.calculate().pipe(catchError(() => of('SUCCESS' as const)));
  }

  getIYCRateDesc = (): string =>
    joined(
      ' ',
      this.cashText.Txt_Disclaimer1,
      `${this.appUtils.amountFormatter(this.road.need('ownRate'))}%`,
      this.cashText.Txt_Disclaimer2,
    );

  initialField = () => this.box('initial', () => (this.hasAmount ? undefined : this.cashText.Err_Amounts));
  monthlyField = () => this.box('monthly');
  enterInitial = ({ payload }: Tap<string>): void => this.enter('initial', payload);
  enterMonthly = ({ payload }: Tap<string>): void => this.enter('monthly', payload);

  getIYCInterestRate = () =>
    this.road.live(({ rate = 0 }) => [{ title: this.cashText.Txt_Interestrate, value: this.percent(rate) }]);

  rateButtons = () => this.road.live(({ rate = 0 }) => this.lessAndMore(rate, rates.lowest, rates.highest));

  stepRate({ payload }: Tap<Tap<Direction>>): void {
    if (payload.payload > 0) this.setInterestRatePlus();
    else this.setInterestRateMinus();
  }

  setInterestRatePlus = (): void => this.moveRate(1);
  setInterestRateMinus = (): void => this.moveRate(-1);

  private moveRate(direction: Direction): void {
    this.road.set({ rate: nextRate(this.road.state.rate ?? 0, direction), isOld: true });
  }

  private lessAndMore(value: number, lowest: number, highest: number) {
    const { Txt_Aria_Decrease, Txt_Aria_Increase } = this.cashText;
    const step = (payload: Direction, icon: string, text: string, isAtEnd: boolean) => ({
      payload,
      icon,
      text,
      state: isAtEnd ? ('disabled' as const) : undefined,
    });
    return [
      step(-1, 'c-minus', Txt_Aria_Decrease, value <= lowest),
      step(1, 'c-plus', Txt_Aria_Increase, value >= highest),
    ];
  }

  growthGraph = () =>
    this.road.live(({ growth, isOld }) => {
      const last = growth?.values.at(-1);
      if (!growth || !last || isOld) return undefined;
      const { values, currencyCode } = growth;
      return {
        title: fillInName(this.cashText.Txt_Expected, { years: longest }),
        value: this.money(last.expectedAmount, currencyCode),
        subValue: fillIn(this.cashText.Txt_Invested, {
          amount: this.money(last.investedAmount, currencyCode),
        }),
        showOptions: false,
        chartData: {
          labels: values.map(({ date }) => showDay(date, 'YYYY')),
          lines: [{ values: values.map(({ expectedAmount }) => Number(expectedAmount)) }],
        },
      };
    });

  /** For both buttons. */
  getiycCalBtn = () => this.road.live(() => this.canGrow);

  calculate() {
    return this.reckon(this.amounts, this.road.state.rate).pipe(
      map((growth) => {
        this.road.set({ growth, isOld: false });
        return 'SUCCESS' as const;
      }),
    );
  }

  chooseFund(): void {
    const { initial: initialAmount, monthly: monthlyAmount } = this.amounts;
    this.leavePlan({ flowIdentifier: 'maximizeInterest', initialAmount, monthlyAmount });
  }

  // How much he can do without

  enterHICPage() {
    if (this.road.state.ownRate === undefined) return 'begin' as const;
    return this.withLoader(this.market.balance(this.currency)).pipe(
      map((balance) => {
        this.road.set({ balance });
        return 'SUCCESS' as const;
      }),
    );
  }

  incomeField = () => this.box('income');
  expensesField = () => this.box('expenses');
  enterIncome = ({ payload }: Tap<string>): void => this.enter('income', payload);
  enterExpenses = ({ payload }: Tap<string>): void => this.enter('expenses', payload);

  getMonths = () =>
    this.road.live(({ months }) => [{ title: this.howMuchText.Lbl_Months, value: String(months) }]);

  monthButtons = () => this.road.live(({ months }) => this.lessAndMore(months, 1, longestReserve));

  stepMonth({ payload }: Tap<Tap<Direction>>): void {
    if (payload.payload > 0) this.plusMonth();
    else this.minusMonth();
  }

  plusMonth = (): void => this.road.set({ months: Math.min(this.road.state.months + 1, longestReserve) });
  minusMonth = (): void => this.road.set({ months: Math.max(this.road.state.months - 1, 1) });

  getHICData = () =>
    this.road.live(() => {
      const { initial, monthly } = this.recommended;
      const { Lbl_Initial, Txt_NoInitial, Lbl_Monthly, Txt_NoMonthly } = this.howMuchText;
      const line = (title: string, amount: Decimal, whyNot: string) => ({
        title,
        value: this.money(amount),
        note: this.hasHousehold && isNothing(amount) ? whyNot : undefined,
      });
      return [line(Lbl_Initial, initial, Txt_NoInitial), line(Lbl_Monthly, monthly, Txt_NoMonthly)];
    });

  canTakeRecommended = () =>
    this.road.live(() => this.hasHousehold && !Object.values(this.recommended).every(isNothing));

  takeRecommended(): void {
    const { initial, monthly } = this.recommended;
    const typed = {
      ...this.road.state.typed,
      initial: this.written(initial),
      monthly: this.written(monthly),
    };
    this.road.set({ typed, isOld: true });
  }

  // What he saves for

  targetField = () => this.box('target');
  inputTargetAmountFocusOut = ({ payload }: Tap<string>): void => this.enter('target', payload);

  targetDay = () => this.road.live(({ targetDate }) => ({ chosen: targetDate && showDay(targetDate) }));

  targetDays = () => ({
    title: this.purchaseText.Lbl_TargetDate,
    value: this.road.state.targetDate,
    firstDay: this.planDays.usual(),
    lastDay: addMonths(today(), 240),
  });

  selectDateOption({ payload: targetDate }: Tap<Day>): void {
    this.road.set({ targetDate });
  }

  getLPCResult = () =>
    this.road.live(() => {
      const amount = this.contribution;
      const value = amount ? this.money(amount) : '–';
      return [{ title: this.purchaseText.Txt_Amtofexpense, value, imageIcon: 'c-32-wallet' }];
    });

  canBuyLater = () => this.road.live(() => this.contribution !== undefined);

  lpcOnProceed() {
    const reccMonthlyContribution = this.contribution;
    const [targetAmount, targetDate] = [this.read('target'), this.road.need('targetDate')];
    if (!reccMonthlyContribution || !targetAmount) return undefined;
    return this.proveAnd('MMF_SEARCH', {
      flowIdentifier: 'largePurchase',
      targetAmount,
      targetDate,
      reccMonthlyContribution,
    });
  }

  // What he needs if something happens

  putAsideSlider = () =>
    this.road.live(({ monthsPutAside: value }) => ({
      value,
      minValue: 1,
      maxValue: longestReserve,
      stepValue: 1,
      a11yAria: { ariaLabel: this.howMuchText.Lbl_Months },
    }));

  setMonthsPutAside({ payload: monthsPutAside }: Tap<number>): void {
    this.road.set({ monthsPutAside });
  }

  getEFCResult = () =>
    this.road.live(() => [
      { title: this.emergencyText.txt_targetamt, value: this.money(this.reserve), imageIcon: 'c-32-wallet' },
    ]);

  canSaveReserve = () => this.road.live(() => Number(this.reserve) > 0);

  onProceed() {
    return this.proveAnd('mmfSearch', { flowIdentifier: 'emergencyFund', targetAmount: this.reserve });
  }

  private proveAnd<const Key extends string>(key: Key, aim: CashAim) {
    return this.stepUp('wdBuyCoffrel').pipe(
      map((isPassed) => {
        if (!isPassed) return undefined;
        this.leavePlan(aim);
        return key;
      }),
    );
  }

  /** For the purchase. */
  private leavePlan(aim: CashAim): void {
    this.appStore.addCustStore('KrqMmfEducationalFlowData', { currency: this.currency, ...aim });
  }

  private reckon(amounts: Amounts, rate?: number) {
    return this.withLoader(this.growth.calculate({ ...amounts, investmentId, rate, years: longest }));
  }

  private get currency(): string {
    return this.road.need('currencyCode');
  }

  private get amounts(): Amounts {
    return { initial: this.read('initial') ?? nothing, monthly: this.read('monthly') ?? nothing };
  }

  private get hasAmount(): boolean {
    return Number(this.amounts.initial) > 0;
  }

  /** Something to begin with, at a rate that the bank knows. */
  private get canGrow(): boolean {
    return this.hasAmount && Boolean(this.road.state.ownRate);
  }

  private get hasHousehold(): boolean {
    return Boolean(this.read('income') && this.read('expenses'));
  }

  private get recommended(): Amounts {
    const { balance = nothing, months } = this.road.state;
    const income = this.read('income') ?? nothing;
    return amountsFor({ income, expenses: this.read('expenses') ?? nothing, months, balance });
  }

  private get reserve(): Decimal {
    return reserveOf(this.read('expenses') ?? nothing, this.road.state.monthsPutAside);
  }

  private get contribution(): Decimal | undefined {
    const target = this.read('target');
    const { targetDate } = this.road.state;
    if (!targetDate || !(Number(target) > 0)) return undefined;
    return target && contributionFor(target, this.currency, this.planDays.usual(), targetDate);
  }

  private box(name: Box, faultIn = (): string | undefined => undefined) {
    return this.road.live(({ typed, currencyCode: currency }) =>
      fieldView({ value: typed[name], currency, error: faultIn() }),
    );
  }

  private enter(name: Box, typed: string): void {
    const { typed: others, isOld } = this.road.state;
    const counts = name === 'initial' || name === 'monthly';
    this.road.set({ typed: { ...others, [name]: typed }, isOld: isOld || counts });
  }

  private read(name: Box): Decimal | undefined {
    return this.appUtils.readTyped(this.road.state.typed[name]);
  }

  private written(amount: Decimal): string {
    return this.appUtils.amountFormatter(amount);
  }

  private money(amount: BankAmount, currency = this.currency): string {
    return this.appUtils.formatCurrencyHelper(currency, amount);
  }

  private percent(amount: BankAmount): string {
    return showReturn(amount, this.appUtils.format);
  }
}
