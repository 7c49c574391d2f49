import Big from 'big.js';
import { combineLatest, defer, map, type Observable, of, tap } from 'rxjs';
import { addMonths, type Day, showDay, today } from '#base/days';
import { currencyDecimals, type Decimal, decimalsOf, showAmount } from '#base/money';
import { accountLabel, fillIn, spokenAccountNumber } from '#base/text';
import { proposed } from '#base/told';
import { CallFailure } from '#core/calls/failure';
import { type Plan, Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import { leftAlone, LiveQuote, type Quoted, shownIn } from '#business/live-quote';
import {
  type Amounts,
  type Destination,
  type Fault,
  faultOf,
  isLater,
  type PaymentOrder,
  type Quote,
  type Receipt,
  type Recurrence,
  type Side,
  type Source,
  type Wish,
} from './payment';
import { paymentText } from './payment-texts';
import { printReceipt } from './print-receipt';
import { isAmount } from './typed';

/** What stands in the sheet on repeating, until it is saved. */
interface Draft {
  readonly frequency?: Recurrence['frequency'];
  readonly isUntilCanceled: boolean;
  readonly noOfPayments?: number;
}

interface Paid {
  readonly message: string;
  /** Here or elsewhere. */
  readonly hasMoreToPay: boolean;
  readonly lines: readonly Line[];
  readonly receipt: Receipt;
  /** Of the account that has paid. */
  readonly currency: string;
}

interface Payment<To extends Destination> {
  readonly order: Submission<Receipt>;
  readonly quote: LiveQuote<Wish, Quote>;
  readonly destinations?: readonly To[];
  readonly destination?: To;
  readonly source?: Source;
  /** In whose currency he has typed last. */
  readonly side: Side;
  readonly typed?: string;
  /** What is typed, while it can be an amount. */
  readonly amount?: Decimal;
  /** Today, unless it is a later day. */
  readonly date?: Day;
  readonly recurrence?: Recurrence;
  readonly draft: Draft;
  /** What was confirmed, whatever has become of the form since. */
  readonly paid?: Paid;
}

/** What each feature says in its own words. */
interface OwnWords {
  /** Why nothing can be paid: there is nothing, or no account for it. */
  readonly Txt_None: string;
  readonly Txt_noEligible: string;
  readonly Lbl_Destination: string;
  readonly Lbl_Receive: string;
  /** With what is still owed, where that is known. */
  readonly Txt_Paid: string;
  readonly Txt_PaidOff?: string;
  /** Where the payment has to be told from others. */
  readonly Txt_Planned?: string;
}

const [ofSource, ofDestination] = ['SOURCE_ACCOUNT_CURRENCY', 'DESTINATION_ACCOUNT_CURRENCY'] as const;
const once = 'once';
const frequencies = ['weekly', 'monthly'] as const;
const rhythms = [once, ...frequencies] as const;
const counts = [3, 6, 12, 24];

/**
 * The customer pays from one of his accounts: the road that loans, cards, bills and transfers share, behind the pages of
 * `paymentPages`. What is paid, how it is quoted and how it is sent is each feature's own.
 */
export abstract class PaymentProvider<To extends Destination = Destination> extends LumoraProviderBase {
  protected abstract readonly text: OwnWords;
  protected readonly words = this.texts(paymentText);
  protected readonly money = this.appUtils.formatCurrencyHelper;
  protected readonly road = this.pageRoad((scope): Payment<To> => ({
    order: new Submission(scope),
    quote: new LiveQuote(scope, (wish) => this.quoteFor(wish)),
    side: ofDestination,
    draft: { isUntilCanceled: true },
  }));

  protected abstract quoteFor(wish: Wish): Observable<Quote>;
  protected abstract paymentOf(order: PaymentOrder<To>): Plan<Receipt>;
  /** What can be paid by now, and from which accounts. */
  protected abstract getPayable(): Observable<readonly To[]>;
  /** Which accounts pay him, where he may be somebody new, or the bank has said more of him than its list has. */
  protected payersOf?(destination: To): readonly Source[];
  /** Whether all is there that a payment has to say beside its amount. */
  protected isSaid = (): Observable<boolean> => of(true);
  /** What the review shows beside the lines that all payments have. */
  protected furtherLines(): readonly Line[] {
    return [];
  }

  hasDestination = () => this.road.has('destination');
  hasAmount = () => this.road.has('amount');
  isPaid = () => this.road.has('paid');
  isLocal = () => this.road.live((state) => !isExchanged(state));
  isExchanged = () => this.road.live(isExchanged);
  lacksRate = () =>
    this.withQuote(
      (state, quoted) => isExchanged(state) && quoted.kind === 'failed' && !this.isLasting(quoted.why),
    );
  /** Until the rate for this very amount is there, nothing can be paid. */
  canPay = () =>
    combineLatest([
      this.isSaid(),
      this.withQuote((state, quoted) => {
        const amounts = amountsOf(state, quoted.kind === 'held' ? quoted.quote : undefined);
        return amounts !== undefined && !faultIn(state, amounts);
      }),
    ]).pipe(map((conditions) => conditions.every(Boolean)));

  /** Until the customer chooses another. */
  protected isProposed({ currency }: Source, destination: To): boolean {
    return currency === destination.currency;
  }

  /** What was said beside the amount to another destination goes. */
  protected beginForm(_destination: To): void {}

  /** What is wrong with an amount. */
  protected faultText(fault: Fault): string {
    return this.words[`Err_${fault}`];
  }

  /** After the bank's no he may have less than he was about to pay. */
  whyNot = () =>
    this.withQuote((state, quoted) => {
      const amounts = amountsOf(state, shownIn(quoted));
      const fault = amounts && faultIn(state, amounts);
      return fault && state.destination ? this.errorOf(fault, state.destination) : undefined;
    });

  /** Begins with what can be paid at all. */
  protected offer(destinations: readonly To[]) {
    const payable = destinations.filter(hasSource);
    this.road.begin({ destinations: payable });
    if (payable.length > 0) return 'pageLoadSuccess' as const;
    const reason = destinations.length > 0 ? this.text.Txt_noEligible : this.text.Txt_None;
    return { key: 'ineligible', args: { reason } } as const;
  }

  /** What the customer has chosen stays, with what he has and owes by now. */
  protected renewed(destinations: readonly To[]) {
    const { destination: before, source: payer } = this.road.state;
    const listed = destinations.find(({ accountId }) => accountId === before?.accountId) ?? before;
    const destination = before && this.payersOf ? { ...before, sources: this.payersOf(before) } : listed;
    // One that can pay no longer stays named: the bank has said why, and the others are a step back.
    const source = destination?.sources.find(({ accountId }) => accountId === payer?.accountId) ?? payer;
    return { destinations: destinations.filter(hasSource), destination, source };
  }

  destinations = (): Observable<readonly (Line & Tap<string>)[] | undefined> =>
    this.road.live(({ destinations }) =>
      destinations?.map((destination) => ({
        title: destination.accountName,
        note: destination.displayAccountNumber,
        value: destination.owed && this.money(destination.currency, destination.owed),
        payload: destination.accountId,
      })),
    );

  choose({ payload: id }: Tap<string>): void {
    const { destinations, destination: before } = this.road.state;
    const destination = destinations?.find(({ accountId }) => accountId === id);
    if (destination && destination.accountId !== before?.accountId) this.payTo(destination);
  }

  /** Also somebody who is on no list. */
  protected payTo(destination: To): void {
    const { destinations } = this.road.state;
    const source = proposed(destination.sources, (one) => this.isProposed(one, destination));
    this.road.begin({ destinations, destination, source });
    this.beginForm(destination);
  }

  /** Whoever has entered something is asked first. */
  back = () => (this.road.state.typed ? 'ask' : 'leave');

  getPaymentInfoPageAccount = () =>
    this.road.live(({ destination }) =>
      destination
        ? [{ title: this.text.Lbl_Destination, value: accountLabel(destination) }, ...destination.facts]
        : [],
    );

  fromAccount = () =>
    this.road.live(({ source }) => ({
      chosen: source && accountLabel(source),
      a11yUIUXAria: {
        dropdownValue: { ariaLabel: source && `${source.accountName} ${this.formatAriaAccount(source)}` },
      },
    }));

  sources() {
    const { source } = this.road.state;
    return this.road.need('destination').sources.map((one) => ({
      title: one.accountName,
      note: one.displayAccountNumber,
      spokenNote: this.formatAriaAccount(one),
      value: one.availableBalance && this.money(one.currency, one.availableBalance),
      isChosen: one.accountId === source?.accountId,
      payload: one,
    }));
  }

  /** As much as before is to be paid off. */
  chooseExistingFromAccount({ payload: source }: Tap<Source>): void {
    const { side, typed, quote, destination } = this.road.state;
    const converted = side === ofSource ? quote.shown?.destinationAmount : undefined;
    const kept = side === ofDestination ? typed : converted && this.written(converted, destination?.currency);
    this.road.set({ source });
    this.enter(ofDestination, kept);
  }

  amountField = () => this.fieldOf(ofDestination);
  sendField = () => this.fieldOf(ofSource);
  receiveField = () => this.fieldOf(ofDestination);

  setAmountInputInit = ({ payload }: Tap<string>): void => this.enter(ofDestination, payload);
  updateSendForeignAmount = ({ payload }: Tap<string>): void => this.enter(ofSource, payload);
  updateReceiveForeignAmount = ({ payload }: Tap<string>): void => this.enter(ofDestination, payload);

  rateText = () =>
    defer(() => this.road.state.quote.now).pipe(
      map((quoted) => {
        if (quoted.kind === 'none') return undefined;
        if (quoted.kind === 'waiting') return this.words.Txt_RateWaiting;
        if (quoted.kind === 'failed') return this.whyNoRate(quoted.why);
        const { quote, before, secondsLeft } = quoted;
        const words =
          before && before.rate !== quote.rate ? this.words.Txt_RateChanged : this.words.Txt_RateHeld;
        return fillIn(words, { rate: this.rateOf(quote.rate), seconds: String(secondsLeft) });
      }),
    );

  protected whyNoRate(why: unknown): string {
    if (why === leftAlone) return this.words.Txt_RateOver;
    return isTooLittle(why) ? this.words.Txt_TooLittle : this.words.Txt_RateFailed;
  }

  /** Asked again for the same, the bank would say the same. */
  protected isLasting = isTooLittle;

  askAgain(): void {
    this.road.state.quote.askAgain();
  }

  date = () => this.road.live(({ date }) => ({ chosen: dayText(date) }));

  days = () =>
    this.road.live(({ date }) => ({
      title: this.words.Lbl_Date,
      value: date ?? today(),
      firstDay: today(),
      lastDay: addMonths(today(), 12),
    }));

  chooseDay({ payload: day }: Tap<Day>): void {
    this.road.set({ date: isLater(day) ? day : undefined });
  }

  recurrence = () => this.road.live(({ recurrence }) => ({ chosen: this.recurrenceText(recurrence) }));

  openRecurring() {
    const { destination, recurrence } = this.road.state;
    if (!destination) return 'start' as const;
    const isUntilCanceled = recurrence?.noOfPayments === undefined;
    this.road.set({ draft: { ...recurrence, isUntilCanceled } });
    return 'form' as const;
  }

  repeats = () => this.road.live(({ draft }) => draft.frequency !== undefined);
  ends = () => this.road.live(({ draft }) => draft.frequency !== undefined && !draft.isUntilCanceled);
  canSaveRecurring = () =>
    this.road.live(
      ({ draft }) => !draft.frequency || draft.isUntilCanceled || draft.noOfPayments !== undefined,
    );

  rhythms = () => {
    const chosen = this.road.state.draft.frequency ?? once;
    return rhythms.map((value) => ({
      name: this.words[`Txt_${value}`],
      value,
      checked: value === chosen,
    }));
  };

  chooseRhythm({ payload: { clickedItem } }: Tap<Selection>): void {
    this.change({ frequency: frequencies.find((one) => one === clickedItem) });
  }

  untilCanceled = () => this.road.live(({ draft }) => ({ switchValue: draft.isUntilCanceled }));

  switchUntilCanceled({ payload: isUntilCanceled }: Tap<boolean>): void {
    this.change({ isUntilCanceled });
  }

  counts = () => {
    const { noOfPayments } = this.road.state.draft;
    return counts.map((one) => ({ name: String(one), value: String(one), checked: one === noOfPayments }));
  };

  chooseEnd({ payload: { clickedItem } }: Tap<Selection>): void {
    this.change({ noOfPayments: counts.find((one) => String(one) === clickedItem) });
  }

  saveRecurring(): void {
    const { frequency, isUntilCanceled, noOfPayments } = this.road.state.draft;
    this.road.set({
      recurrence: frequency && { frequency, ...(!isUntilCanceled && { noOfPayments }) },
    });
  }

  summary = () => this.withQuote((state, quoted) => this.linesOf(state, amountsOf(state, shownIn(quoted))));

  submit() {
    const { state } = this.road;
    const { quote, date, recurrence, order, destinations = [] } = state;
    const [destination, source] = [this.road.need('destination'), this.road.need('source')];
    const amounts = amountsOf(state, quote.held);
    // The rate has run out under his finger.
    if (!amounts) return undefined;
    const lines = this.linesOf(state, amounts);
    quote.keep();
    return this.send(this.paymentOf({ destination, source, amounts, date, recurrence }), {
      once: order,
      ok: (receipt) => {
        const isPaid = !isLater(date) && !source.isDrawee;
        const left =
          destination.owed && new Big(destination.owed).minus(isPaid ? amounts.destinationAmount : 0);
        const message = this.messageFor({ destination, source, date }, left);
        const hasMoreToPay = destinations.length > 1 || !left || left.gt(0);
        this.road.set({ paid: { message, hasMoreToPay, lines, receipt, currency: source.currency } });
        return 'paid';
      },
      failed: (why) => {
        this.road.lookAgain(this.getPayable(), (now) => this.renewed(now));
        return this.refusal(why);
      },
    }).pipe(tap(() => order.isSpent || quote.askAgain()));
  }

  protected refusal(why: CallFailure): ReturnType<typeof refused> {
    return refused(why, { ...this.words, ...this.text }, this.words.Txt_Failed);
  }

  paidMessage = () => this.road.need('paid').message;
  hasMoreToPay = () => this.road.live(({ paid }) => paid?.hasMoreToPay === true);

  receipt() {
    const { lines, receipt } = this.road.need('paid');
    return [...lines, { title: this.words.Lbl_Reference, value: receipt.transactionReferenceId }].filter(
      ({ value }) => value,
    );
  }

  showPrintReceipt(): void {
    printReceipt();
  }

  /** Of a page, or of what has been paid on it. */
  protected tag(
    [page, transactionPurpose]: readonly [name: string, purpose: string],
    { receipt, currency = '' }: Partial<Paid> = {},
    transactionFrequency = '',
  ) {
    return {
      overwriteData: {
        page: {
          pageName: `hk:post-login:lumora:payments:${page}`,
          pageCategory: 'post-login transaction page',
          // As the reports on these payments have it.
          language: this.commonService.countryCode,
        },
        user: {
          customerType: this.commonService.customerType,
          loginStatus: 'customer',
          audienceManagerID: '',
          cCSID: this.profile?.customerID,
          adobeID: '',
          authState: '',
        },
        transaction: {
          transactionID: receipt?.transactionReferenceId ?? '',
          transactionFrequency,
          transactionCurrency: currency,
          transactionPurpose,
          transactionType: 'pt0',
        },
      },
    };
  }

  private withQuote<View>(view: (state: Payment<To>, quoted: Quoted<Quote>) => View): Observable<View> {
    return defer(() => combineLatest([this.road.live((state) => state), this.road.state.quote.changes])).pipe(
      map(([state, quoted]) => view(state, quoted)),
    );
  }

  /** How many an amount can have that is typed in this currency. */
  protected decimalsIn(currency: string): number {
    return currencyDecimals(currency);
  }

  protected enter(side: Side, typed: string | undefined): void {
    const { source, destination, quote } = this.road.state;
    if (!source || !destination) return;
    const { currency } = side === ofSource ? source : destination;
    const read = this.appUtils.readTyped(typed);
    const isGood = isAmount(read, currency) && decimalsOf(read) <= this.decimalsIn(currency);
    const amount = isGood ? read : undefined;
    this.road.set({ side, typed, amount });
    if (!isExchanged(this.road.state)) return quote.ask(undefined);
    // Who pays in another currency pays today.
    this.road.set({ date: undefined, recurrence: undefined });
    const ids = { sourceAccountId: source.accountId, destinationAccountId: destination.accountId };
    quote.ask(amount && { ...ids, amount, transferCurrencyIndicator: side });
  }

  /** Puts in an amount that he has been offered. */
  protected takeUp(amount: Decimal): void {
    this.enter(ofDestination, this.written(amount, this.road.need('destination').currency));
  }

  /** The field in which he has not typed shows what the bank makes of the other. */
  private fieldOf(side: Side) {
    return this.withQuote((state, quoted) => {
      const { source, destination } = state;
      if (!source || !destination) return undefined;
      const isSource = side === ofSource;
      // What he has shows beside the amount that leaves his account.
      const isLeaving = isSource || !isExchanged(state);
      const { currency } = isSource ? source : destination;
      const amounts = amountsOf(state, shownIn(quoted));
      const converted = amounts?.[isSource ? 'sourceAmount' : 'destinationAmount'];
      const fault = amounts && faultIn(state, amounts);
      const isHere = fault === 'funds' ? isLeaving : !isSource;
      const available = source.availableBalance && this.money(source.currency, source.availableBalance);
      const decimals = this.decimalsIn(currency);
      const view = fieldView({
        value: state.side === side ? state.typed : converted && this.written(converted, currency),
        currency,
        decimals,
        hint: available && isLeaving ? fillIn(this.words.Txt_Available, { amount: available }) : undefined,
        error: fault && isHere ? this.errorOf(fault, destination) : undefined,
      });
      return { ...view, placeholder: this.appUtils.formatAmount(0, decimals) };
    });
  }

  private errorOf(fault: Fault, destination: To): string {
    const bound = fault === 'funds' ? undefined : destination[fault];
    return fillIn(this.faultText(fault), { amount: bound ? this.money(destination.currency, bound) : '' });
  }

  private linesOf(state: Payment<To>, amounts?: Amounts): readonly Line[] {
    const { source, destination, date, recurrence } = state;
    if (!destination) return [];
    return [
      { title: this.text.Lbl_Destination, value: accountLabel(destination) },
      { title: this.words.Lbl_From, value: source && accountLabel(source) },
      ...(source && amounts ? this.amountLines(source, destination, amounts) : []),
      { title: this.words.Lbl_Date, value: dayText(date) },
      ...(recurrence ? [{ title: this.words.Lbl_Repeat, value: this.recurrenceText(recurrence) }] : []),
      ...this.furtherLines(),
    ];
  }

  private amountLines(source: Source, destination: To, { sourceAmount, destinationAmount, rate }: Amounts) {
    const received = this.money(destination.currency, destinationAmount);
    if (!rate) return [{ title: this.words.Lbl_Amount, value: received }];
    return [
      { title: this.words.Lbl_Send, value: this.money(source.currency, sourceAmount) },
      { title: this.text.Lbl_Receive, value: received },
      { title: this.words.Lbl_Rate, value: this.rateOf(rate) },
    ];
  }

  private messageFor(
    { destination: { currency }, source, date }: Pick<PaymentOrder, 'destination' | 'source' | 'date'>,
    left?: Big | '',
  ): string {
    const { Txt_Paid, Txt_PaidOff, Txt_Planned = this.words.Txt_Planned } = this.text;
    if (isLater(date)) return fillIn(Txt_Planned, { date: dayText(date) });
    // Another bank may still say no.
    if (source.isDrawee) return this.words.Txt_Asked;
    if (!Txt_PaidOff) return Txt_Paid;
    // Nobody says that he owes nothing where the bank hasn't.
    if (!left) return this.words.Txt_Paid;
    return left.gt(0) ? fillIn(Txt_Paid, { amount: this.money(currency, left) }) : Txt_PaidOff;
  }

  private change(draft: Partial<Draft>): void {
    this.road.set({ draft: { ...this.road.state.draft, ...draft } });
  }

  /** What the dearer currency costs, as people know it. */
  private rateOf(rate: Decimal): string {
    const { source, destination } = this.road.state;
    const figure = new Big(rate);
    const isTurned = figure.lt(1);
    const [one, other] = isTurned ? [destination, source] : [source, destination];
    // Turned round, it has no more digits to give than the bank's own figure, which is rounded, too.
    const digits = Math.max(5, figure.c.length - 1);
    const price = isTurned ? new Big(new Big(1).div(figure).toPrecision(digits)) : figure;
    return `1 ${one?.currency ?? ''} = ${showAmount(price.round(4).toFixed(), this.appUtils.format)} ${other?.currency ?? ''}`;
  }

  private recurrenceText(recurrence?: Recurrence): string {
    if (!recurrence) return this.words.Txt_once;
    const { frequency, noOfPayments } = recurrence;
    const words = noOfPayments ? this.words.Txt_Times : this.words.Txt_UntilStopped;
    return fillIn(words, { rhythm: this.words[`Txt_${frequency}`], count: String(noOfPayments) });
  }

  /** As he could type it. What the bank has reckoned keeps its decimals all the same. */
  private written(amount: Decimal, currency = ''): string {
    const isWhole = new Big(amount).round().eq(amount);
    const decimals = isWhole ? this.decimalsIn(currency) : currencyDecimals(currency);
    return this.appUtils.formatAmount(amount, decimals);
  }

  /** An account's number for screen readers. */
  protected formatAriaAccount({ displayAccountNumber }: Source): string {
    return spokenAccountNumber(displayAccountNumber);
  }
}

const hasSource = ({ sources }: Destination): boolean => sources.length > 0;

/** Of one of the currencies, not even the smallest coin is left. */
const isTooLittle = (why: unknown): boolean => why instanceof CallFailure && why.customCode === 'TOO_LITTLE';

const dayText = (date?: Day): string => showDay(isLater(date) ? date : today());

const isExchanged = ({ source, destination }: Payment<Destination>): boolean =>
  source !== undefined && destination !== undefined && source.currency !== destination.currency;

function amountsOf(state: Payment<Destination>, quote?: Quote): Amounts | undefined {
  if (isExchanged(state)) return quote;
  const { source, amount } = state;
  return source && amount && { sourceAmount: amount, destinationAmount: amount };
}

const faultIn = ({ source, destination, date }: Payment<Destination>, amounts: Amounts) =>
  source && destination && faultOf(amounts, source, destination, date);
