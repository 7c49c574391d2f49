import { inject } from '@angular/core';
import Big from 'big.js';
import { combineLatest, defer, map, type Observable, tap } from 'rxjs';
import { addMonths, type Day, showDay, today } from '#base/days';
import { currencyDecimals, type Decimal, showAmount } from '#base/money';
import { fillIn, spokenAccountNumber } from '#base/text';
import { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import { dataLayer } from '#lumora/builders';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type Line, refused } from '#lumora/providers/views';
import { LiveQuote, type Quoted } from '../shared/live-quote';
import { printReceipt } from '../shared/print-receipt';
import { isAmount } from '../shared/typed';
import {
  type Amounts,
  faultOf,
  isLater,
  type Loan,
  type LoanAccounts,
  LoanPayments,
  type Quote,
  type Receipt,
  type Recurrence,
  type Side,
  type SourceAccount,
  sourcesFor,
  type Wish,
} from './loans';
import { text } from './texts';

/** What stands in the sheet on repeating, until it is saved. */
interface Draft {
  readonly frequency?: Recurrence['frequency'];
  readonly isUntilCanceled: boolean;
  readonly noOfPayments?: number;
}

interface Paid {
  readonly message: string;
  /** What he still owes on the loan. */
  readonly left: Big;
  readonly lines: readonly Line[];
  readonly receipt: Receipt;
  /** Of the account that has paid. */
  readonly currency: string;
}

interface Payment {
  readonly order: Submission<Receipt>;
  readonly quote: LiveQuote<Wish, Quote>;
  readonly accounts?: LoanAccounts;
  readonly loan?: Loan;
  readonly source?: SourceAccount;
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

const [ofSource, ofLoan] = ['SOURCE_ACCOUNT_CURRENCY', 'DESTINATION_ACCOUNT_CURRENCY'] as const;
const once = 'once';
const frequencies = ['weekly', 'monthly'] as const;
const rhythms = [once, ...frequencies] as const;
const counts = [3, 6, 12, 24];

const tagName = 'hk:post-login:lumora:payments:pay loans';

/** The customer pays a loan of his from one of his accounts. */
export class PayLoanFdm extends LumoraProviderBase {
  private readonly payments = inject(LoanPayments);
  private readonly text = this.texts(text);
  private readonly money = this.appUtils.formatCurrencyHelper;
  private readonly road = this.flow((scope): Payment => ({
    order: new Submission(scope),
    quote: new LiveQuote(scope, (wish) => this.payments.fxratePayLoandetails(wish)),
    side: ofLoan,
    draft: { isUntilCanceled: true },
  }));

  hasLoan = () => this.road.has('loan');
  isPaid = () => this.road.has('paid');
  isLocal = () => this.road.live((state) => !isExchanged(state));
  isExchanged = () => this.road.live(isExchanged);
  lacksRate = () => this.withQuote((_, quoted) => quoted.kind === 'failed' && !isTooLittle(quoted.why));
  /** Until the rate for this very amount is there, nothing can be paid. */
  canPay = () =>
    this.withQuote((state, quoted) => {
      const amounts = amountsOf(state, quoted.kind === 'held' ? quoted.quote : undefined);
      return amounts !== undefined && !faultIn(state, amounts);
    });

  goToPay2loan() {
    return this.load(this.payments.getLoanAccounts(), {
      ok: (accounts) => {
        this.road.begin({ accounts });
        const { destinationSourceAcctCombinations: loans, sourceAccounts } = accounts;
        if (loans.length > 0 && sourceAccounts.length > 0) return 'pageLoadSuccess';
        const reason = loans.length > 0 ? this.text.Txt_noEligible : this.text.Txt_noLoan;
        return { key: 'ineligible', args: { reason } };
      },
    });
  }

  loans = () =>
    this.road.live(({ accounts }) =>
      accounts?.destinationSourceAcctCombinations.map((loan) => ({
        title: loan.accountName,
        note: loan.displayAccountNumber,
        value: this.owed(loan),
        payload: loan,
      })),
    );

  choose({ payload: loan }: Tap<Loan>): void {
    if (loan === this.road.state.loan) return;
    const { accounts } = this.road.state;
    const sources = sourcesFor(loan, this.road.need('accounts'));
    const isAlike = (one: SourceAccount) =>
      one.sourceAccountCurrencyCode === loan.destinationAccountCurrencyCode;
    this.road.begin({ accounts, loan, source: sources.find(isAlike) ?? sources[0] });
  }

  /** Whoever has entered something is asked first. */
  back() {
    if (this.road.state.typed) return 'ask' as const;
    return this.leave();
  }

  leaveFlow(): void {
    this.leave();
  }

  getPaymentInfoPageAccount = () =>
    this.road.live(({ loan }) =>
      loan
        ? [
            { title: this.text.Lbl_Loan, value: nameOf(loan) },
            { title: this.text.Lbl_StillOwed, value: this.owed(loan) },
          ]
        : [],
    );

  fromAccount = () =>
    this.road.live(({ source }) => ({
      chosen: source && nameOf(source),
      a11yUIUXAria: {
        dropdownValue: { ariaLabel: source && `${source.accountName} ${this.formatAriaAccount(source)}` },
      },
    }));

  sources() {
    const { source } = this.road.state;
    return sourcesFor(this.road.need('loan'), this.road.need('accounts')).map((one) => ({
      title: one.accountName,
      note: one.displayAccountNumber,
      spokenNote: this.formatAriaAccount(one),
      value: this.money(one.sourceAccountCurrencyCode, one.availableBalance),
      isChosen: one.accountId === source?.accountId,
      payload: one,
    }));
  }

  /** The loan is to get as much as before. */
  chooseExistingFromAccount({ payload: source }: Tap<SourceAccount>): void {
    const { side, typed, quote, loan } = this.road.state;
    const converted = side === ofSource ? quote.held?.destinationAmount : undefined;
    const kept =
      side === ofLoan ? typed : converted && this.written(converted, loan?.destinationAccountCurrencyCode);
    this.road.set({ source });
    // Who pays in another currency pays today.
    if (isExchanged(this.road.state)) this.road.set({ date: undefined, recurrence: undefined });
    this.enter(ofLoan, kept);
  }

  amountField = () => this.fieldOf(ofLoan);
  sendField = () => this.fieldOf(ofSource);
  receiveField = () => this.fieldOf(ofLoan);

  setAmountInputInit = ({ payload }: Tap<string>): void => this.enter(ofLoan, payload);
  updatePayLoanSendForeignAmount = ({ payload }: Tap<string>): void => this.enter(ofSource, payload);
  updatePayLoanReceiveForeignAmount = ({ payload }: Tap<string>): void => this.enter(ofLoan, payload);

  rateText = () =>
    defer(() => this.road.state.quote.now).pipe(
      map((quoted) => {
        if (quoted.kind === 'none') return undefined;
        if (quoted.kind === 'waiting') return this.text.Txt_RateWaiting;
        if (quoted.kind === 'failed')
          return isTooLittle(quoted.why) ? this.text.Txt_TooLittle : this.text.Txt_RateFailed;
        const { quote, before, secondsLeft } = quoted;
        const words =
          before && before.rate !== quote.rate ? this.text.Txt_RateChanged : this.text.Txt_RateHeld;
        return fillIn(words, { rate: this.rateOf(quote.rate), seconds: String(secondsLeft) });
      }),
    );

  askAgain(): void {
    this.road.state.quote.askAgain();
  }

  date = () => this.road.live(({ date }) => ({ chosen: dayText(date) }));

  days = () =>
    this.road.live(({ date }) => ({
      title: this.text.Lbl_Date,
      value: date ?? today(),
      firstDay: today(),
      lastDay: addMonths(today(), 12),
    }));

  chooseDay({ payload: day }: Tap<Day>): void {
    this.road.set({ date: isLater(day) ? day : undefined });
  }

  recurrence = () => this.road.live(({ recurrence }) => ({ chosen: this.recurrenceText(recurrence) }));

  openRecurring() {
    const { loan, recurrence } = this.road.state;
    if (!loan) return 'start' as const;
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
      name: this.text[`Txt_${value}`],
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

  summary = () =>
    this.withQuote((state, quoted) => {
      const amounts = amountsOf(state, shownIn(quoted));
      return amounts && this.linesOf(state, amounts);
    });

  submit() {
    const { state } = this.road;
    const { quote, date, recurrence, order } = state;
    const [loan, source] = [this.road.need('loan'), this.road.need('source')];
    const amounts = amountsOf(state, quote.held);
    // The rate has run out under his finger.
    if (!amounts) return undefined;
    const lines = this.linesOf(state, amounts);
    quote.keep();
    const plan = this.payments.payment({
      sourceAccountId: source.accountId,
      destinationAccountId: loan.accountId,
      amount: amounts.destinationAmount,
      quoteId: amounts.quoteId,
      date,
      recurrence,
    });
    return this.send(plan, {
      once: order,
      ok: (receipt) => {
        const left = new Big(loan.outstandingBalance).minus(isLater(date) ? 0 : amounts.destinationAmount);
        const message = isLater(date)
          ? fillIn(this.text.Txt_Planned, { date: dayText(date) })
          : this.messageFor(loan, left);
        const currency = source.sourceAccountCurrencyCode;
        this.road.set({ paid: { message, left, lines, receipt, currency } });
        return 'paid';
      },
      failed: (why) => refused(why, this.text, this.text.Txt_Failed),
      unknown: () => 'unknown',
    }).pipe(tap(() => order.isSpent || quote.askAgain()));
  }

  paidMessage = () => this.road.need('paid').message;

  receipt() {
    const { lines, receipt } = this.road.need('paid');
    return [...lines, { title: this.text.Lbl_Reference, value: receipt.transactionReferenceId }];
  }

  /** Back to the loans, unless this was the last. */
  goToPayeeListingMat() {
    const { destinationSourceAcctCombinations: loans } = this.road.need('accounts');
    const owesMore = loans.length > 1 || this.road.need('paid').left.gt(0);
    return owesMore ? ('goToPayeeListing' as const) : this.leave();
  }

  showPrintReceipt(): void {
    printReceipt();
  }

  siteCatalystInfoBaseProfileInit = () => this.tag(tagName);

  getSiteCatalystP2lConfirmation() {
    const { receipt, currency } = this.road.need('paid');
    return this.tag(`${tagName}:confirmation`, {
      transactionID: receipt.transactionReferenceId,
      transactionFrequency: 'immediate',
      transactionCurrency: currency,
    });
  }

  private tag(pageName: string, transaction: Readonly<Record<string, string>> = {}) {
    const user = {
      customerType: this.commonService.customerType,
      loginStatus: 'customer',
      cCSID: this.profile?.customerID,
    };
    return dataLayer(
      pageName,
      { pageCategory: 'post-login transaction page', user },
      {
        transaction: {
          transactionID: '',
          transactionFrequency: '',
          transactionCurrency: '',
          transactionPurpose: 'pay loans',
          transactionType: 'pt0',
          ...transaction,
        },
      },
    );
  }

  private withQuote<View>(view: (state: Payment, quoted: Quoted<Quote>) => View): Observable<View> {
    return defer(() => combineLatest([this.road.live((state) => state), this.road.state.quote.changes])).pipe(
      map(([state, quoted]) => view(state, quoted)),
    );
  }

  private enter(side: Side, typed: string | undefined): void {
    const { source, loan, quote } = this.road.state;
    if (!source || !loan) return;
    const currency =
      side === ofSource ? source.sourceAccountCurrencyCode : loan.destinationAccountCurrencyCode;
    const read = this.appUtils.readTyped(typed);
    const amount = isAmount(read, currency) ? read : undefined;
    this.road.set({ side, typed, amount });
    const ids = { sourceAccountId: source.accountId, destinationAccountId: loan.accountId };
    quote.ask(amount && isExchanged(this.road.state) ? { ...ids, amount, indicator: side } : undefined);
  }

  /** The field in which he has not typed shows what the bank makes of the other. */
  private fieldOf(side: Side) {
    return this.withQuote((state, quoted) => {
      const { source, loan } = state;
      if (!source || !loan) return undefined;
      const isSource = side === ofSource;
      const currency = isSource ? source.sourceAccountCurrencyCode : loan.destinationAccountCurrencyCode;
      const amounts = amountsOf(state, shownIn(quoted));
      const converted = amounts?.[isSource ? 'sourceAmount' : 'destinationAmount'];
      const fault = amounts && faultIn(state, amounts);
      const isHere = fault === 'funds' ? isSource || !isExchanged(state) : !isSource;
      const available = this.money(source.sourceAccountCurrencyCode, source.availableBalance);
      return fieldView({
        value: state.side === side ? state.typed : converted && this.written(converted, currency),
        currency,
        decimals: currencyDecimals(currency),
        hint:
          isSource || !isExchanged(state)
            ? fillIn(this.text.Txt_Available, { amount: available })
            : undefined,
        error: fault && isHere ? fillIn(this.text[`Err_${fault}`], { amount: this.owed(loan) }) : undefined,
      });
    });
  }

  private linesOf(state: Payment, amounts: Amounts): readonly Line[] {
    const { source, loan, date, recurrence } = state;
    if (!source || !loan) return [];
    const received = this.money(loan.destinationAccountCurrencyCode, amounts.destinationAmount);
    return [
      { title: this.text.Lbl_Loan, value: nameOf(loan) },
      { title: this.text.Lbl_PayLoan_From, value: nameOf(source) },
      ...(amounts.rate
        ? [
            {
              title: this.text.Lbl_Send,
              value: this.money(source.sourceAccountCurrencyCode, amounts.sourceAmount),
            },
            { title: this.text.Lbl_Receive, value: received },
            { title: this.text.Lbl_Rate, value: this.rateOf(amounts.rate) },
          ]
        : [{ title: this.text.Lbl_Amount, value: received }]),
      { title: this.text.Lbl_Date, value: dayText(date) },
      ...(recurrence ? [{ title: this.text.Lbl_Repeat, value: this.recurrenceText(recurrence) }] : []),
    ];
  }

  private messageFor({ destinationAccountCurrencyCode }: Loan, left: Big): string {
    const amount = this.money(destinationAccountCurrencyCode, left);
    return left.gt(0) ? fillIn(this.text.Txt_Paid, { amount }) : this.text.Txt_PaidOff;
  }

  private change(draft: Partial<Draft>): void {
    this.road.set({ draft: { ...this.road.state.draft, ...draft } });
  }

  private rateOf(rate: Decimal): string {
    const { source, loan } = this.road.state;
    const worth = showAmount(rate, this.appUtils.format);
    return `1 ${source?.sourceAccountCurrencyCode} = ${worth} ${loan?.destinationAccountCurrencyCode}`;
  }

  private recurrenceText(recurrence?: Recurrence): string {
    if (!recurrence) return this.text.Txt_once;
    const { frequency, noOfPayments } = recurrence;
    const words = noOfPayments ? this.text.Txt_Times : this.text.Txt_UntilStopped;
    return fillIn(words, { rhythm: this.text[`Txt_${frequency}`], count: String(noOfPayments) });
  }

  private owed = ({ destinationAccountCurrencyCode, outstandingBalance }: Loan): string =>
    this.money(destinationAccountCurrencyCode, outstandingBalance);
  private written = (amount: Decimal, currency = ''): string =>
    this.appUtils.formatAmount(amount, currencyDecimals(currency));

  private formatAriaAccount = ({ displayAccountNumber }: SourceAccount): string =>
    spokenAccountNumber(displayAccountNumber);
}

/** Of one of the currencies, not even the smallest coin is left. */
const isTooLittle = (why: unknown) => why instanceof CallFailure && why.customCode === 'TOO_LITTLE';

const dayText = (date?: Day): string => showDay(isLater(date) ? date : today(), 'DD MMM YYYY');

const nameOf = ({ accountName, displayAccountNumber }: Loan | SourceAccount): string =>
  `${accountName} ${displayAccountNumber}`;

const isExchanged = ({ source, loan }: Payment): boolean =>
  source !== undefined &&
  loan !== undefined &&
  source.sourceAccountCurrencyCode !== loan.destinationAccountCurrencyCode;

/** Also one that has just run out: its figures stay in sight until the next ones are there. */
const shownIn = (quoted: Quoted<Quote>): Quote | undefined => {
  if (quoted.kind === 'held') return quoted.quote;
  return quoted.kind === 'waiting' ? quoted.last : undefined;
};

function amountsOf(state: Payment, quote?: Quote): Amounts | undefined {
  if (isExchanged(state)) return quote;
  const { amount } = state;
  return amount && { sourceAmount: amount, destinationAmount: amount };
}

const faultIn = ({ source, loan, date }: Payment, amounts: Amounts) =>
  source && loan && faultOf(amounts, source, loan, date);
