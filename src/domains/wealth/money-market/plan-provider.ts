/*
 * Works out the figures of the savings calculators and keeps what the customer enters in
 * MoneyMarketRoad, which the pages share. getFutureValuesPgEvent has to run first: it stores the
 * bank's rate and the currency, without which the other entries answer begin or lead to the intro.
 * Fields write their text to the road, and the results are worked out from that text whenever they
 * are asked for, through cash.ts. Just the growth graph comes from the bank, so it is stored, and
 * isOld marks it when its inputs change. At the end, the aim goes to the app store for the
 * purchase.
 */
import { inject } from '@angular/core';
import { catchError, map, of } from 'rxjs';
import { addMonths, type Day, showDay, today } from '#base/days';
import { type BankAmount, type Decimal, readDecimal } from '#base/money';
import { fillIn, fillInName, joined } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import type { CashAim } from '../shared/cash-plan';
import { GrowthApi } from '../shared/growth';
import { showReturn } from '../shared/percent';
import { PlanDays } from '../shared/plan-days';
import {
  type Amounts,
  amountsFor,
  contributionFor,
  type Direction,
  isNothing,
  investmentId,
  longest,
  longestReserve,
  nextRate,
  rates,
  reserveOf,
} from './cash';
import { MoneyMarket } from './money-market';
import { type Box, MoneyMarketRoad } from './page-road';
import { cashText, emergencyText, howMuchText, purchaseText } from './page-texts';

const nothing = '0' as Decimal;

/** Customers find out what their money could earn, what of it they can do without, and what they need to save. */
export class MoneyMarketPlanFdm extends LumoraProviderBase {
  private readonly market = inject(MoneyMarket);
  private readonly growth = inject(GrowthApi);
  private readonly planDays = inject(PlanDays);
  private readonly road = inject(MoneyMarketRoad);
  private readonly cashText = this.texts(cashText);
  private readonly howMuchText = this.texts(howMuchText);
  private readonly purchaseText = this.texts(purchaseText);
  private readonly emergencyText = this.texts(emergencyText);

  /** The bank says at which rate money grows. The market proposes the amounts. */
  getFutureValuesPgEvent() {
    const { Txt_Initialinvest_DefaultVal, Txt_monthlyinvestment_DefaultVal } = this.cashText;
    // Falls back to 0 if the text holds no readable amount.
    const initial = readDecimal(Txt_Initialinvest_DefaultVal) ?? nothing;
    const monthly = readDecimal(Txt_monthlyinvestment_DefaultVal) ?? nothing;
    return this.withLoader(this.growth.moneyMarketRate({ initial, monthly })).pipe(
      map(({ annualReturnRate: ownRate, currencyCode }) => {
        this.appStore.addCustStore('KrqMmfEducationalFlowData');
        // The road holds formatted text, as if the customer had typed it, and read() turns it back
        // into an amount.
        const typed = { initial: this.written(initial), monthly: this.written(monthly) };
        // The rate starts at the bank's own and then moves by steps, while ownRate stays as it is.
        this.road.begin({ ownRate, currencyCode, rate: ownRate, typed });
        return 'SUCCESS' as const;
      }),
    );
  }

  hasGrowth = () => this.road.has('ownRate');

  // What money could earn

  /** With a graph, if the bank has one. */
  enterCash() {
    const { ownRate, growth } = this.road.state;
    if (ownRate === undefined) return 'begin' as const;
    // A growth from before isn't asked for again. If it is marked old, the graph stays hidden
    // until the customer calculates.
    if (growth || !this.canGrow) return 'SUCCESS' as const;
    // A failure here costs only the graph: the page opens all the same. The submit button calls
    // calculate directly, without this fallback.
    return this.calculate().pipe(catchError(() => of('SUCCESS' as const)));
  }

  /**
   * Names the bank's own rate, even after the customer has moved the rate of his calculation.
   */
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

  /**
   * The taps are nested: the list of buttons reports a tap, whose payload is the tapped button's
   * own tap, and that one carries the direction.
   */
  stepRate({ payload }: Tap<Tap<Direction>>): void {
    if (payload.payload > 0) this.setInterestRatePlus();
    else this.setInterestRateMinus();
  }

  setInterestRatePlus = (): void => this.moveRate(1);
  setInterestRateMinus = (): void => this.moveRate(-1);

  private moveRate(direction: Direction): void {
    // The graph belongs to the former rate, so it is marked old and disappears until the next
    // calculation.
    this.road.set({ rate: nextRate(this.road.state.rate ?? 0, direction), isOld: true });
  }

  /**
   * Serves both the rate and the months. At a rate of 10 the plus button is disabled, at one month
   * the minus button; in between both can be tapped.
   */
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
      // Nothing is drawn without a growth, for an empty list of values, or when the inputs have
      // changed since. The last value gives the totals in the headline, in the currency of the
      // growth itself.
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
        // Growth and flag change in one step, so a new graph is never taken for an old one.
        this.road.set({ growth, isOld: false });
        return 'SUCCESS' as const;
      }),
    );
  }

  /**
   * Stores the amounts at once, without the step-up that the purchase and emergency plans ask for.
   */
  chooseFund(): void {
    const { initial: initialAmount, monthly: monthlyAmount } = this.amounts;
    this.leavePlan({ flowIdentifier: 'maximizeInterest', initialAmount, monthlyAmount });
  }

  // How much he can do without

  enterHICPage() {
    // Must come before the balance is asked for, because that needs the currency, which was stored
    // together with ownRate.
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

  /**
   * Stays within the bounds by itself, as the disabled buttons are only a matter of display: 12 +
   * 1 gives 12 again.
   */
  plusMonth = (): void => this.road.set({ months: Math.min(this.road.state.months + 1, longestReserve) });
  minusMonth = (): void => this.road.set({ months: Math.max(this.road.state.months - 1, 1) });

  /**
   * The reasons for a 0 appear once income and expenses are both filled in. Before that, a 0 means
   * that figures are lacking, not that nothing is left.
   */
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

  /**
   * One amount above 0 is enough. With a balance of 5000, expenses of 3000 and 6 months, nothing
   * is left to begin with, but an income of 3500 still leaves 500 a month.
   */
  canTakeRecommended = () =>
    this.road.live(() => this.hasHousehold && !Object.values(this.recommended).every(isNothing));

  takeRecommended(): void {
    const { initial, monthly } = this.recommended;
    const typed = {
      ...this.road.state.typed,
      initial: this.written(initial),
      monthly: this.written(monthly),
    };
    // Both amounts feed the graph, so it is out of date now. The other typed fields are carried
    // over.
    this.road.set({ typed, isOld: true });
  }

  // What he saves for

  targetField = () => this.box('target');
  inputTargetAmountFocusOut = ({ payload }: Tap<string>): void => this.enter('target', payload);

  targetDay = () => this.road.live(({ targetDate }) => ({ chosen: targetDate && showDay(targetDate) }));

  /**
   * The first day offered is also the day from which contribution counts payments, so even the
   * earliest choice leaves room for one. The last lies 240 months, or 20 years, ahead.
   */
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
    // Also narrows the types. The button is enabled by the same contribution, which exists only
    // with a date and a target above 0.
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

  /**
   * Expenses that are missing or 0 make a reserve of 0, which keeps the button disabled.
   */
  canSaveReserve = () => this.road.live(() => Number(this.reserve) > 0);

  onProceed() {
    return this.proveAnd('mmfSearch', { flowIdentifier: 'emergencyFund', targetAmount: this.reserve });
  }

  /**
   * The aim is put together before the step-up, so it holds the figures from the moment of the
   * tap. It is stored only if the step-up passes, and then the key is returned that opens the
   * search; otherwise the result is undefined.
   */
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

  /**
   * Term and investment are the same for each calculation; amounts and rate vary.
   */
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
    // A rate of 0 counts as none here, although enterCash still opens the page with it.
    return this.hasAmount && Boolean(this.road.state.ownRate);
  }

  private get hasHousehold(): boolean {
    // Amounts are texts, and '0' is a truthy one, so a 0 that was read from a field counts as
    // filled in.
    return Boolean(this.read('income') && this.read('expenses'));
  }

  /**
   * Worked out anew at each use. Missing figures count as 0, so there is a result before all
   * fields are filled.
   */
  private get recommended(): Amounts {
    const { balance = nothing, months } = this.road.state;
    const income = this.read('income') ?? nothing;
    return amountsFor({ income, expenses: this.read('expenses') ?? nothing, months, balance });
  }

  /**
   * Expenses of 2500 and the initial 3 months make 7500.
   */
  private get reserve(): Decimal {
    return reserveOf(this.read('expenses') ?? nothing, this.road.state.monthsPutAside);
  }

  private get contribution(): Decimal | undefined {
    const target = this.read('target');
    const { targetDate } = this.road.state;
    // Without a target, Number gives NaN, and no comparison with NaN is true. The negated test
    // therefore catches a missing target as well as 0, which target <= 0 would not.
    if (!targetDate || !(Number(target) > 0)) return undefined;
    // Counts monthly payments from the first usual day up to the chosen date. If that leaves room
    // for 4 of them, a target of 1000 needs 250 each. The check of target itself is there for the
    // type.
    return target && contributionFor(target, this.currency, this.planDays.usual(), targetDate);
  }

  /**
   * The fault is looked for inside the live view, so the message is worked out together with the
   * value that it belongs to.
   */
  private box(name: Box, faultIn = (): string | undefined => undefined) {
    return this.road.live(({ typed, currencyCode: currency }) =>
      fieldView({ value: typed[name], currency, error: faultIn() }),
    );
  }

  private enter(name: Box, typed: string): void {
    const { typed: others, isOld } = this.road.state;
    const counts = name === 'initial' || name === 'monthly';
    // Income, expenses and target leave the graph valid, while the two amounts make it old. Once
    // set, the flag stays until a calculation succeeds, whichever field is typed in next.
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
