import { inject } from '@angular/core';
import { map } from 'rxjs';
import { addMonths, type Day, showDay, today } from '#base/days';
import type { BankAmount, Decimal } from '#base/money';
import { fillIn, noValue } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import { type CashAim, usualFirstDay } from '../shared/cash-plan';
import type { FundRecord, FundRow } from '../shared/fund-records';
import { type Growth, GrowthApi } from '../shared/growth';
import { MutualFundApiService } from '../shared/mutual-fund-api';
import { showReturn } from '../shared/percent';
import { RiskSummaries } from '../shared/risk-summaries';
import {
  type Amounts,
  amountsFor,
  contributionFor,
  currenciesOf,
  firstAmounts,
  isNothing,
  investmentId,
  longest,
  longestReserve,
  lowestFrom,
  matching,
  rates,
  reserveOf,
  returnOf,
} from './cash';
import { MoneyMarket, type SortOrder, sortOrders } from './money-market';
import { text } from './page-texts';

/** The boxes of all calculators, by what the customer types into them. */
type Box = 'initial' | 'monthly' | 'income' | 'expenses' | 'target';

interface Walk {
  readonly sortBy: SortOrder;
  readonly keyword: string;
  /** Empty: all of them. */
  readonly currency: string;
  readonly funds?: readonly FundRow[];
  readonly fund?: FundRecord;
  /** How money grows, as it was reckoned last. */
  readonly growth?: Growth;
  /** What it was reckoned of is no longer what stands there. */
  readonly isOld: boolean;
  readonly rate?: number;
  /** What lies in his accounts. */
  readonly balance?: Decimal;
  readonly months: number;
  readonly typed: Readonly<Partial<Record<Box, string>>>;
  readonly targetDate?: Day;
}

/** In place of a currency. */
const everywhere = 'all';
const nothing = '0' as Decimal;

/** Customers look for a place for their money, and find out what they can do without, or need to save. */
export class MoneyMarketFundFdm extends LumoraProviderBase {
  private readonly market = inject(MoneyMarket);
  private readonly api = inject(MutualFundApiService);
  private readonly growth = inject(GrowthApi);
  private readonly risks = inject(RiskSummaries);
  private readonly text = this.texts(text);
  private readonly walk = this.flow((): Walk => ({
    sortBy: 'YIELD_RANGE',
    keyword: '',
    currency: '',
    isOld: false,
    months: 3,
    typed: {},
  }));

  /** The bank says in which currency, and at which rate. */
  getFutureValuesPgEvent() {
    return this.reckon(firstAmounts).pipe(
      map((growth) => {
        this.appStore.addCustStore('KrqMmfEducationalFlowData');
        const typed = {
          initial: this.written(firstAmounts.initial),
          monthly: this.written(firstAmounts.monthly),
        };
        this.walk.begin({ growth, rate: growth.annualReturnRate, typed });
        return 'SUCCESS' as const;
      }),
    );
  }

  hasGrowth = () => this.walk.has('growth');

  // The funds

  /** Without the bank's rate, the calculators know nothing: whoever comes by the address begins at the start. */
  initMoneyMaretParams() {
    return this.walk.state.growth ? this.loadFunds() : ('begin' as const);
  }

  private loadFunds() {
    return this.withLoader(this.market.funds(this.walk.state.sortBy)).pipe(
      map((funds) => {
        this.walk.set({ funds });
        return 'SUCCESS' as const;
      }),
    );
  }

  getSearchInput = () => this.walk.live(({ keyword }) => ({ value: keyword }));

  searchByKeyword({ payload: keyword }: Tap<string>): void {
    this.walk.set({ keyword });
  }

  getSearchSortFilterList = () =>
    sortOrders.map((value) => ({
      name: this.text.List_MoneyMutualFund_Search_Sort_Options[value],
      value,
      checked: value === this.walk.state.sortBy,
    }));

  sort({ payload: { clickedItem } }: Tap<Selection>) {
    this.walk.set({ sortBy: sortOrders.find((one) => one === clickedItem) });
    return this.loadFunds();
  }

  getSearchMarketFilterList = () => [
    { name: this.text.Txt_AllCurrencies, value: everywhere, checked: !this.walk.state.currency },
    ...currenciesOf(this.walk.state.funds ?? []).map((currency) => ({
      name: currency,
      value: currency,
      checked: currency === this.walk.state.currency,
    })),
  ];

  chooseCurrency({ payload: { clickedItem = everywhere } }: Tap<Selection>): void {
    this.walk.set({ currency: clickedItem === everywhere ? '' : clickedItem });
  }

  fundRows = () =>
    this.walk.live((state) =>
      matching(state.funds ?? [], state).map((fund) => {
        const { amount, isOfYear } = returnOf(fund);
        return {
          title: fund.fundName,
          value: this.percent(amount),
          note: fillIn(isOfYear ? this.text.Txt_OneYear : this.text.Txt_ThisYear, {
            amount: this.money(fund.minimumSubscriptionAmount, fund.fundCurrencyCode),
          }),
          payload: fund,
        };
      }),
    );

  hasNoFund = () => this.walk.live((state) => matching(state.funds ?? [], state).length === 0);

  /** The list knows some things that the details leave out. */
  clickFundSearchItem({ payload: listed }: Tap<FundRow>) {
    return this.load(this.api.getFundDetail(listed.fundCode, listed.isinCode), {
      ok: (fund) => {
        this.walk.set({ fund: { ...fund, ...listed } });
        return 'success';
      },
      failed: () => 'failure',
    });
  }

  hasFund = () => this.walk.has('fund');
  fundName = () => this.walk.need('fund').fundName;

  fundDetails() {
    const fund = this.walk.need('fund');
    return [
      { title: this.text.Lbl_Return, value: this.percent(returnOf(fund).amount) },
      { title: this.text.Lbl_Risk, value: fillIn(this.text.Txt_Risk, { rating: fund.riskRating }) },
      {
        title: this.text.Lbl_Minimum,
        value: this.money(fund.minimumSubscriptionAmount, fund.fundCurrencyCode),
      },
      { title: this.text.Lbl_House, value: fund.fundHouseName ?? noValue },
    ];
  }

  settlementDetails() {
    const { settlementDays: days = 1, customerCutOffTime: time = noValue } = this.walk.need('fund');
    const { Txt_NextDay_Buy, Txt_NextDay_Sell, Txt_LaterDay_Sell } = this.text;
    return [
      { title: this.text.Lbl_Buy, note: fillIn(Txt_NextDay_Buy, { time }) },
      { title: this.text.Lbl_Sell, note: fillIn(days > 1 ? Txt_LaterDay_Sell : Txt_NextDay_Sell, { days }) },
    ];
  }

  /** Who has not said how much risk suits him can't invest yet. */
  checkIRP() {
    return this.load(this.api.getRelationships(), {
      ok: ({ relationships }) => (relationships.some(({ riskRating }) => riskRating) ? 'SUCCESS' : 'NO_IRP'),
    });
  }

  openRiskProfile = () => this.risks.openPages('LUMORA_IRPFNA', {});

  /** For the purchase. */
  selectedFund = () => {
    const { fundCode, isinCode, riskRating } = this.walk.need('fund');
    return { selectedFund: JSON.stringify({ fundCode, isinCode, riskRating }), entryPoint: 'coffrel' };
  };

  // What money could earn

  initialField = () => this.box('initial', () => (this.hasAmount ? undefined : this.text.Err_Amounts));
  monthlyField = () => this.box('monthly');
  enterInitial = ({ payload }: Tap<string>): void => this.enter('initial', payload);
  enterMonthly = ({ payload }: Tap<string>): void => this.enter('monthly', payload);

  getIYCInterestRate = () =>
    this.walk.live(({ rate, growth }) => ({
      value: rate,
      minValue: lowestFrom(growth?.annualReturnRate ?? 0),
      maxValue: rates.highest,
      stepValue: rates.step,
      formatMinValue: this.percent(lowestFrom(growth?.annualReturnRate ?? 0)),
      formatMaxValue: this.percent(rates.highest),
      a11yAria: { ariaLabel: this.text.Txt_Interestrate },
    }));

  setInterestRate({ payload: rate }: Tap<number>): void {
    this.walk.set({ rate, isOld: true });
  }

  growthGraph = () =>
    this.walk.live(({ growth, isOld }) => {
      const last = growth?.values.at(-1);
      if (!growth || !last || isOld) return undefined;
      const { values, currencyCode } = growth;
      return {
        title: fillIn(this.text.Txt_Expected, { years: longest }),
        value: this.money(last.expectedAmount, currencyCode),
        subValue: fillIn(this.text.Txt_Invested, { amount: this.money(last.investedAmount, currencyCode) }),
        showOptions: false,
        chartData: {
          labels: values.map(({ date }) => showDay(date, 'YYYY')),
          lines: [{ values: values.map(({ expectedAmount }) => Number(expectedAmount)) }],
        },
      };
    });

  canCalculate = () => this.walk.live(({ isOld }) => isOld && this.canGrow);
  isCalculated = () => this.walk.live(({ isOld }) => !isOld && this.canGrow);

  calculate() {
    return this.reckon(this.amounts, this.walk.state.rate).pipe(
      map((growth) => {
        this.walk.set({ growth, isOld: false });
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
    if (!this.walk.state.growth) return 'begin' as const;
    return this.withLoader(this.market.balance(this.currency)).pipe(
      map((balance) => {
        this.walk.set({ balance });
        return 'SUCCESS' as const;
      }),
    );
  }

  incomeField = () => this.box('income');
  expensesField = () => this.box('expenses');
  enterIncome = ({ payload }: Tap<string>): void => this.enter('income', payload);
  enterExpenses = ({ payload }: Tap<string>): void => this.enter('expenses', payload);

  monthsSlider = () =>
    this.walk.live(({ months }) => ({
      value: months,
      minValue: 1,
      maxValue: longestReserve,
      stepValue: 1,
      a11yAria: { ariaLabel: this.text.Lbl_Months },
    }));

  setMonths({ payload: months }: Tap<number>): void {
    this.walk.set({ months });
  }

  getHICData = () =>
    this.walk.live(() => {
      const { initial, monthly } = this.recommended;
      const { Lbl_RecommendedInitial, Txt_NoInitial, Lbl_RecommendedMonthly, Txt_NoMonthly } = this.text;
      const line = (title: string, amount: Decimal, whyNot: string) => ({
        title,
        value: this.money(amount),
        note: this.hasHousehold && isNothing(amount) ? whyNot : undefined,
      });
      return [
        line(Lbl_RecommendedInitial, initial, Txt_NoInitial),
        line(Lbl_RecommendedMonthly, monthly, Txt_NoMonthly),
      ];
    });

  canTakeRecommended = () =>
    this.walk.live(() => this.hasHousehold && !Object.values(this.recommended).every(isNothing));

  takeRecommended(): void {
    const { initial, monthly } = this.recommended;
    const typed = {
      ...this.walk.state.typed,
      initial: this.written(initial),
      monthly: this.written(monthly),
    };
    this.walk.set({ typed, isOld: true });
  }

  // What he saves for

  targetField = () => this.box('target');
  inputTargetAmountFocusOut = ({ payload }: Tap<string>): void => this.enter('target', payload);

  targetDay = () => this.walk.live(({ targetDate }) => ({ chosen: targetDate && showDay(targetDate) }));

  targetDays = () => ({
    title: this.text.Lbl_TargetDate,
    value: this.walk.state.targetDate,
    firstDay: usualFirstDay(),
    lastDay: addMonths(today(), 240),
  });

  selectDateOption({ payload: targetDate }: Tap<Day>): void {
    this.walk.set({ targetDate });
  }

  getLPCResult = () =>
    this.walk.live(() => {
      const amount = this.contribution;
      return [{ title: this.text.Txt_Amtofexpense, value: amount ? this.money(amount) : '–' }];
    });

  canBuyLater = () => this.walk.live(() => this.contribution !== undefined);

  lpcOnProceed() {
    const reccMonthlyContribution = this.contribution;
    const [targetAmount, targetDate] = [this.read('target'), this.walk.need('targetDate')];
    if (!reccMonthlyContribution || !targetAmount) return undefined;
    return this.proveAnd('MMF_SEARCH', {
      ...{ flowIdentifier: 'largePurchase', targetAmount, targetDate, reccMonthlyContribution },
    });
  }

  // What he needs if something happens

  getEFCResult = () =>
    this.walk.live(() => [{ title: this.text.txt_targetamt, value: this.money(this.reserve) }]);

  canSaveReserve = () => this.walk.live(() => Number(this.reserve) > 0);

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
    return this.walk.need('growth').currencyCode;
  }

  private get amounts(): Amounts {
    return { initial: this.read('initial') ?? nothing, monthly: this.read('monthly') ?? nothing };
  }

  private get hasAmount(): boolean {
    return Number(this.amounts.initial) > 0;
  }

  /** Something to begin with, at a rate that the bank knows. */
  private get canGrow(): boolean {
    return this.hasAmount && Boolean(this.walk.state.growth?.annualReturnRate);
  }

  private get hasHousehold(): boolean {
    return Boolean(this.read('income') && this.read('expenses'));
  }

  private get recommended(): Amounts {
    const { balance = nothing, months } = this.walk.state;
    const income = this.read('income') ?? nothing;
    return amountsFor({ income, expenses: this.read('expenses') ?? nothing, months, balance });
  }

  private get reserve(): Decimal {
    return reserveOf(this.read('expenses') ?? nothing, this.walk.state.months);
  }

  private get contribution(): Decimal | undefined {
    const target = this.read('target');
    const { targetDate } = this.walk.state;
    if (!targetDate || !(Number(target) > 0)) return undefined;
    return target && contributionFor(target, this.currency, usualFirstDay(), targetDate);
  }

  private box(name: Box, faultIn = (): string | undefined => undefined) {
    return this.walk.live(({ typed, growth }) =>
      fieldView({ value: typed[name], currency: growth?.currencyCode, error: faultIn() }),
    );
  }

  private enter(name: Box, typed: string): void {
    const { typed: others, isOld } = this.walk.state;
    const counts = name === 'initial' || name === 'monthly';
    this.walk.set({ typed: { ...others, [name]: typed }, isOld: isOld || counts });
  }

  private read(name: Box): Decimal | undefined {
    return this.appUtils.readTyped(this.walk.state.typed[name]);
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
