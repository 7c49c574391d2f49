/*
 * Serves the screens on which a customer looks through his pay-later purchases, puts one of them
 * or his next ones on another tenor, or pays one back early. What the steps share lies in one
 * road: loadPurchases begins it with the account and its purchases, choosePurchase adds a purchase
 * with a default payment, and the later steps build on both. A change of plan has to be reviewed
 * before it is sent, because changePlan needs the controlFlowId of the stored review. Payments are
 * picked from amounts the purchase itself carries, and pay sends the one in the road.
 */
import { inject } from '@angular/core';
import { map } from 'rxjs';
import { showDay } from '#base/days';
import { type BankAmount, type Decimal, isPositive, readDecimal } from '#base/money';
import { fillIn, fillInName, joined } from '#base/text';
import { lookUp } from '#base/words';
import { dataOr } from '#business/api/answers';
import { Submission } from '#core/step-up/submission';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import {
  BnplEppService,
  eligibleTenorOf,
  type Payment,
  type PaymentOption,
  type PlanReview,
  type Purchases,
  type TransactionDetail,
} from './bnpl-epp-service';
import { BnplService, type DebitAccount } from './bnpl-service';
import { purchaseText } from './texts';

interface Road {
  /**
   * Kept apart from paymentOrder, so that a finished payment does not make isPlanChanged true, nor
   * a finished change isPaid.
   */
  readonly planOrder: Submission<object>;
  /**
   * Its reply holds the reference number that paymentSummary adds once the bank has answered.
   */
  readonly paymentOrder: Submission<{ readonly referenceNumber?: string }>;
  readonly accountId?: string;
  readonly all?: Purchases;
  /**
   * Absent while the plan of the account is under review. planRows and changePlan tell the two
   * kinds of change apart by this.
   */
  readonly transactionDetail?: TransactionDetail;
  /** For the next purchases. */
  readonly chosenTenor?: string;
  /**
   * The bank's answer to a review, with the controlFlowId that the confirmation must name.
   */
  readonly plan?: PlanReview;
  /** Of the purchase, before its day. All that is left, unless he chooses otherwise. */
  readonly payment?: Payment;
  /** From which it comes. */
  readonly payer?: DebitAccount;
}

/** What is late, and all that is left. */
function paymentsFor({ loanReferenceNumber, overdueAmount, remainingDueAmount }: TransactionDetail) {
  // Gives a list of one or of none, so that an amount that is missing or not positive simply drops
  // out when the two lists are joined.
  const payment = (paymentOption: PaymentOption, paymentAmount?: Decimal): readonly Payment[] =>
    isPositive(paymentAmount) ? [{ loanReferenceNumber, paymentAmount, paymentOption }] : [];
  // The order counts, since choosePurchase takes the last entry as the default. With 20 overdue
  // and 120 left this gives overdue 20, then full 120. With nothing overdue it gives the full 120
  // alone, and with nothing left either it is empty.
  return [...payment('PAYMENT_OVERDUE', overdueAmount), ...payment('PAYMENT_FULL', remainingDueAmount)];
}

/** What was bought with the pay-later card, and how it is paid back. */
export class BnplEppFdm extends LumoraProviderBase {
  private readonly bnpl = inject(BnplService);
  private readonly epp = inject(BnplEppService);
  private readonly text = this.texts(purchaseText);
  private readonly road = this.pageRoad((scope): Road => ({
    planOrder: new Submission(scope),
    paymentOrder: new Submission(scope),
  }));

  hasPurchases = () => this.road.has('all');
  hasPurchase = () => this.road.has('transactionDetail');
  hasPlan = () => this.road.has('plan');
  hasPayment = () => this.road.has('payment');
  isPaid = () => this.road.live(({ paymentOrder }) => paymentOrder.isDone);
  isPlanChanged = () => this.road.live(({ planOrder }) => planOrder.isDone);

  loadPurchases() {
    const accountId = this.bnpl.managedCard;
    // Without a card there is nothing to ask the bank: the answer is a plain word at once, not the
    // result of a load.
    if (!accountId) return 'noCard' as const;
    return this.load(this.epp.getPurchases(accountId), {
      ok: (all) => {
        // The account is stored beside its purchases, so that the later calls use the very account
        // these came from and need not ask for the managed card again.
        this.road.begin({ accountId, all });
        return 'found';
      },
      failed: () => 'error',
    });
  }

  introduction = () =>
    this.road.need('all').purchases.length > 0 ? this.text.Txt_Purchases : this.text.Txt_NothingBought;

  purchaseRows() {
    // The whole purchase travels as the payload and comes back in choosePurchase, so no lookup by
    // reference number is needed.
    return this.road.need('all').purchases.map((one) => ({
      title: one.merchantName,
      note: this.whatIsNext(one),
      value: this.money(one, one.remainingDueAmount),
      payload: one,
    }));
  }

  /** Nothing where the bank says neither what is still to come nor that all is paid. */
  private whatIsNext(one: TransactionDetail): string | undefined {
    const { overdueAmount, nextDueDate, nextDueAmount, remainingDueAmount } = one;
    // What is late goes first, even where a next due date is known as well.
    if (isPositive(overdueAmount))
      return fillIn(this.text.Txt_OverdueAmount, { amount: this.money(one, overdueAmount) });
    // Without a next date, paid back is said only if the bank gave a remaining amount and it is
    // not positive. A missing amount proves nothing, so the row then has no note.
    if (!nextDueDate)
      return remainingDueAmount && !isPositive(remainingDueAmount) ? this.text.Txt_PaidBack : undefined;
    return fillIn(this.text.Txt_Next, { amount: this.money(one, nextDueAmount), day: showDay(nextDueDate) });
  }

  choosePurchase({ payload: transactionDetail }: Tap<TransactionDetail>): void {
    // Both are set together, so the payment belongs to the purchase just chosen. Where nothing is
    // owed, at(-1) of the empty list is undefined and hasPayment has nothing to find.
    this.road.set({ transactionDetail, payment: paymentsFor(transactionDetail).at(-1) });
  }

  // One purchase

  merchantName = () => this.road.need('transactionDetail').merchantName;

  purchaseFacts() {
    const one = this.road.need('transactionDetail');
    return [
      { title: this.text.Lbl_BoughtOn, value: showDay(one.transactionDate) },
      { title: this.text.Lbl_Price, value: this.money(one, one.transactionAmount) },
      { title: this.text.Lbl_Fee, value: this.money(one, one.loanProcessingFeeAmount) },
      { title: this.text.Lbl_Left, value: this.money(one, one.remainingDueAmount) },
    ];
  }

  scheduleRows() {
    const one = this.road.need('transactionDetail');
    return this.epp.repaymentScheduleAPI(this.road.need('accountId'), one.loanReferenceNumber).pipe(
      map((schedule) => {
        // Thrown inside map, this reaches the subscriber as an error of the stream, so an empty
        // schedule is not shown as an empty list.
        if (!schedule?.length) throw new Error('The bank has not given the schedule');
        return schedule.map(({ dueDate, instalmentAmount, openAmount, status: told }) => {
          // Decides status and value alike. Of an instalment of 50 with 0 open, the row says paid
          // and shows 50, not 0. With 20 open it keeps the bank's status and shows 20. With no
          // open amount told it keeps the status and shows 50.
          const open = readDecimal(openAmount);
          // One of which nothing is open is paid, whatever the bank calls that.
          const status = open && !isPositive(open) ? 'PAID' : told;
          return {
            title: showDay(dueDate),
            note: status === 'DUE' ? undefined : lookUp(this.text, `Lbl_Status_${status ?? ''}`, undefined),
            value: this.money(one, status === 'PAID' ? instalmentAmount : (openAmount ?? instalmentAmount)),
          };
        });
      }),
    );
  }

  tenorRows() {
    const tenor = eligibleTenorOf(this.road.need('transactionDetail'));
    // No eligible tenor means no row at all. Otherwise the tenor itself is the payload, which
    // reviewPurchasePlan takes as the requested one.
    if (!tenor) return undefined;
    return [
      { title: fillInName(this.text.Lbl_ChangeTenor, { tenor }), imageIcon: 'c-calendar', payload: tenor },
    ];
  }

  // Another plan

  /** The bank may have no other to choose from. */
  hasTenors = () =>
    this.road.live(({ all }) =>
      Boolean(all?.accountTenorList.some((tenor) => tenor !== String(all.loanTenor))),
    );

  tenorOptions() {
    const { loanTenor, accountTenorList } = this.road.need('all');
    // Until he picks, the present tenor counts as chosen. String is needed because the options are
    // compared with ===: with a present tenor of 6 and the options '6' and '12', '6' is checked.
    const { chosenTenor = String(loanTenor) } = this.road.state;
    return accountTenorList.map((value) => ({
      name: fillInName(this.text.Lbl_Tenor, { tenor: value }),
      value,
      checked: value === chosenTenor,
    }));
  }

  chooseTenor({ payload: { clickedItem: chosenTenor } }: Tap<Selection>): void {
    this.road.set({ chosenTenor });
  }

  /** The present plan can't be chosen again. */
  hasOtherTenor = () =>
    this.road.live(({ all, chosenTenor }) => Boolean(chosenTenor) && chosenTenor !== String(all?.loanTenor));

  reviewAccountPlan() {
    // A purchase looked at earlier has to go first. If it stayed, planRows would show its
    // merchant, and changePlan would send its loan reference with a change meant for the account.
    this.road.set({ transactionDetail: undefined });
    return this.reviewPlan({
      tenorUpdateCategory: 'ACCOUNT',
      requestedTenorUpdate: this.road.need('chosenTenor'),
    });
  }

  reviewPurchasePlan({ payload: requestedTenorUpdate }: Tap<string>) {
    return this.reviewPlan({
      tenorUpdateCategory: 'TRANSACTION',
      transactionIdentifier: this.road.need('transactionDetail').loanReferenceNumber,
      requestedTenorUpdate,
    });
  }

  /**
   * Both kinds of change meet here. The type of the change is read off the service method, so it
   * follows when that signature changes.
   */
  private reviewPlan(change: Parameters<BnplEppService['paymentPlanChangePreprocessAPI']>[1]) {
    return this.load(this.epp.paymentPlanChangePreprocessAPI(this.road.need('accountId'), change), {
      ok: (plan) => {
        // Stored before the outcome is given, because the next step reads the plan from the road.
        // A refusal stores nothing.
        this.road.set({ plan });
        return 'reviewed';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  planRows() {
    const { loanTenor, nextDueDate, nextDueAmount, lastDueDate } = this.road.need('plan');
    // Read from the state and not through need, since a plan for the account rightly has no
    // purchase. The instalment is then left out too, as money takes its currency from a purchase.
    const one = this.road.state.transactionDetail;
    return [
      { title: this.text.Lbl_For, value: one?.merchantName ?? this.text.Lbl_NextPurchases },
      { title: this.text.Lbl_Plan, value: fillIn(this.text.Lbl_Tenor, { tenor: loanTenor }) },
      ...(one && nextDueAmount
        ? [{ title: this.text.Lbl_Instalment, value: this.money(one, nextDueAmount) }]
        : []),
      ...(nextDueDate ? [{ title: this.text.Lbl_NextOn, value: showDay(nextDueDate) }] : []),
      ...(lastDueDate ? [{ title: this.text.Lbl_LastOn, value: showDay(lastDueDate) }] : []),
    ];
  }

  changePlan() {
    // The purchase is read once, as the steps are put together. For the account it is undefined,
    // and the confirmation goes out without a loan reference.
    const { transactionDetail, planOrder } = this.road.state;
    const plan = this.steps
      .given({ controlFlowId: this.road.need('plan').controlFlowId })
      .request(
        ({ controlFlowId }) =>
          this.epp.paymentPlanChangeConfirmationAPI(controlFlowId, transactionDetail?.loanReferenceNumber),
        { whereToLook: { text: this.text.Txt_WhereToLook } },
      );
    // The submission handed over as once is the one isPlanChanged watches.
    return this.send(plan, {
      once: planOrder,
      ok: () => 'changed',
      failed: (why) => refused(why, this.text),
    });
  }

  // A payment before its day

  paymentOptions() {
    const one = this.road.need('transactionDetail');
    const chosen = this.road.need('payment');
    // The option's name is part of the text key, as in Lbl_PAYMENT_FULL, so a new kind of payment
    // needs a text of that form.
    return paymentsFor(one).map(({ paymentOption: value, paymentAmount }) => ({
      name: fillInName(this.text[`Lbl_${value}`], { amount: this.money(one, paymentAmount) }),
      value,
      checked: value === chosen.paymentOption,
    }));
  }

  choosePayment({ payload: { clickedItem } }: Tap<Selection>): void {
    const payments = paymentsFor(this.road.need('transactionDetail'));
    // The tap brings just the option; the amount is taken again from the purchase. An option that
    // is not on offer leaves no payment chosen.
    this.road.set({ payment: payments.find(({ paymentOption }) => paymentOption === clickedItem) });
  }

  /** The bank pays at its first word: it hears of it only once the customer has confirmed. */
  reviewPayment() {
    const account = this.bnpl.getAccountDetails(this.road.need('accountId')).pipe(dataOr(undefined));
    return this.withLoader(account).pipe(
      map((known) => {
        // The payer is there to be shown. The review goes ahead without one, and paymentSummary
        // then drops its row.
        this.road.set({ payer: known?.directDebitAccount });
        return 'reviewed' as const;
      }),
    );
  }

  paymentSummary() {
    const { paymentAmount } = this.road.need('payment');
    const one = this.road.need('transactionDetail');
    // One summary serves before and after paying: until there is a reply, no reference number
    // exists and its row is left out.
    const { paymentOrder, payer } = this.road.state;
    const { referenceNumber } = paymentOrder.reply ?? {};
    const from = joined(' ', payer?.bankName, payer?.accountNumber);
    return [
      { title: this.text.Lbl_For, value: one.merchantName },
      { title: this.text.Lbl_Amount, value: this.money(one, paymentAmount) },
      ...(from ? [{ title: this.text.Lbl_From, value: from }] : []),
      ...(referenceNumber ? [{ title: this.text.Lbl_Reference, value: referenceNumber }] : []),
    ];
  }

  pay() {
    const accountId = this.road.need('accountId');
    // A single request, unlike the plan with its review and confirmation: this call is already the
    // payment.
    const plan = this.steps
      .given(this.road.need('payment'))
      .request((payment) => this.epp.adhocPaymentPreprocessAPI(accountId, payment), {
        whereToLook: 'accounts',
      });
    return this.send(plan, {
      once: this.road.state.paymentOrder,
      ok: () => 'paid',
      failed: (why) => refused(why, this.text),
    });
  }

  private money({ currencyCode }: TransactionDetail, amount: BankAmount): string {
    return this.appUtils.formatCurrencyHelper(currencyCode, amount);
  }
}
