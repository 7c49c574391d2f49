/*
 * Transfers money between the customer's own accounts and to payees here, at other banks and
 * abroad, and hands the app the rules for its forms. Whoever can be paid is a Target, whose flow
 * decides on fields, currencies, fee and limit. For both rate and transfer, between finds payer,
 * payee and currency. A transfer takes two calls: preprocess checks it, works out debit and fee
 * and leaves an Order with transfers.review; after confirmation, book checks again, then pays it,
 * plans it, or sets it aside for review.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { addDays, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { type Bank, bankWithCode, localBanks } from '#stand-ins/bank/books/banks';
import { payerIn, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { payeeOfPlan, payeeTypeOf } from '#stand-ins/bank/books/payees';
import { nextOf } from '#stand-ins/bank/books/planned';
import { exchange } from '#stand-ins/bank/books/prices';
import type { Account, Payee, Scheduled } from '#stand-ins/bank/books/records';
import type { LimitType } from '#stand-ins/bank/books/transfer-limits';
import { countryOf } from '#stand-ins/bank/markets';
import {
  debitFor,
  isDue,
  longestMessage,
  payAndPlan,
  rateFor,
  recurrence,
  type Terms,
  termsOf,
} from '#stand-ins/bank/payment-terms';
import { orders } from '#stand-ins/bank/orders';
import { checkDay, type Payment } from '#stand-ins/bank/payments';
import { masked } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** Between his own accounts, to an account here, to another bank, abroad. */
type Flow = 'PT0' | 'PT1' | 'PT2' | 'PT5';

/**
 * Keyed by the subAppId of a payee's type. Any other id gives no flow, so payeeTarget leaves such
 * a payee out; own accounts get PT0 from ownTarget.
 */
const flowOf: Readonly<Record<number, Flow>> = { 1: 'PT1', 2: 'PT2', 4: 'PT5' };

/** Patterns of what customers write. Banks abroad take few characters. */
const fields = {
  payeeName: '^[^<>{}]{2,40}$',
  accountNumber: '^\\d{8,20}$',
  cardNumber: '^\\d{16}$',
  additionalField: '^\\d+$',
};
/** Patterns of what partners want to know. */
const farthreadFields = {
  nationalID: '^[A-Za-z0-9-]{6,20}$',
  beneAddress: "^[A-Za-z0-9 .,'/-]{10,100}$",
  bankCode: '^[A-Za-z0-9]{4,11}$',
  taxId: '^[A-Za-z0-9-]{6,20}$',
};
/** Of what a payee's bank abroad asks for. */
const additionalLength = { least: 3, most: 10 };
const messageHere = `^[^<>{}]{0,${longestMessage.here}}$`;
const messages: Readonly<Record<Flow, string>> = {
  PT0: messageHere,
  PT1: messageHere,
  PT2: messageHere,
  PT5: `^[A-Za-z0-9 .,()/+?:'-]{0,${longestMessage.abroad}}$`,
};

/** Where the country wants to know why money leaves the bank. */
const purposes: Readonly<Partial<Record<Flow, Readonly<Record<string, string>>>>> = {
  PT2: { FAMILY: 'Family and friends', RENT: 'Rent', GOODS: 'Goods and services', OTHER: 'Something else' },
  PT5: { FAMILY: 'Support of relatives', STUDY: 'Study', TRAVEL: 'Travel', GOODS: 'Goods and services' },
};

/** How money gets to other banks here, and what that costs at the first market's prices. */
const priorities = { C01: 0, CHATS: 100, C02: 30, C03: 0 };
/**
 * accounts offers from this list and priceOf looks up in it, so CHATS can't be chosen outside HK
 * even if it is sent.
 */
const prioritiesIn = ({ market }: ServiceCall) =>
  Object.entries(priorities).filter(([code]) => code !== 'CHATS' || countryOf(market) === 'HK');
/** By C01, at the same prices. */
const mostAtOnce = 30_000;

/** Abroad, money arrives in the currency of the payee's bank by the bank's own partners, and in any other by wire. */
const routes = { FARTHREAD: 0, SWIFT: 450 };

/** Whoever gets the money. */
interface Target {
  readonly flow: Flow;
  /** Of the account or the payee. Nobody else has one. */
  readonly id?: string;
  /**
   * Set for the customer's own accounts alone. Its presence fixes the currency, takes the place of
   * the name in the payment, and exempts it from review.
   */
  readonly own?: Account;
  readonly name: string;
  readonly nickname?: string;
  readonly number: string;
  readonly bank?: Bank;
  /** The usual one first. */
  readonly currencies: readonly string[];
}

/**
 * The order matters for PT5: preprocess sends the first currency by FARTHREAD and any other by
 * SWIFT. The Set drops doubles, so a bank abroad with the market's own currency leaves one entry.
 * PT0 is empty because ownTarget sets the account's currency itself.
 */
const currenciesFor = (flow: Flow, { market: { currency } }: ServiceCall, bank?: Bank): readonly string[] => {
  const all = { PT0: [], PT1: [currency], PT2: [currency, 'USD'], PT5: [bank?.currency ?? 'USD', currency] };
  return [...new Set(all[flow])];
};

const ownTarget = (own: Account): Target => ({
  flow: 'PT0',
  own,
  id: own.id,
  name: own.name,
  number: own.number,
  currencies: [own.currency],
});

/** Cards, companies and whoever gets cheques are paid elsewhere. */
function payeeTarget(call: ServiceCall, payee: Payee): Target[] {
  const flow = flowOf[payeeTypeOf(payee)?.subAppId ?? 0];
  // Returns a list of one or none, so that flatMap in targets drops whoever can't be paid here.
  if (!flow || payee.type || payee.status !== 'active') return [];
  const { id, name, nickname, number, bank } = payee;
  return [{ flow, id, name, nickname, number, bank, currencies: currenciesFor(flow, call, bank) }];
}

const targets = (call: ServiceCall): readonly Target[] => [
  ...payingAccounts(call).map(ownTarget),
  ...call.customer.books.payees.flatMap((payee) => payeeTarget(call, payee)),
];

const paymentTypes = {
  PT0: 'INTERNAL_OWN_ACC',
  PT1: 'INTERNAL_DOMESTIC',
  PT2: 'EXTERNAL_DOMESTIC',
  PT5: 'CROSS_BORDER_WIRE_TRANSFERS',
} as const satisfies Record<Flow, string>;

function accounts(call: ServiceCall): Answer<'payments/getPayeeList'> {
  const { books } = call.customer;
  const { currency, priceLevel } = call.market;
  // Fees are kept at the first market's prices: 450 at a price level of 0.2 is told as 90.
  const costs = (fee: number) => decimalText(new Big(fee).times(priceLevel), currency);
  return {
    sourceAccounts: payingAccounts(call).map((account) => ({
      sourceAccountId: account.id,
      availableBalance: decimalText(books.available(account), account.currency),
    })),
    payeeList: targets(call).map((target) => ({
      payeeId: target.id,
      paymentType: paymentTypes[target.flow],
      payeeNickName: target.nickname,
      payeeName: target.name,
      displayAccountNumber: masked(target),
      bankName: target.bank?.name,
      // What his bank asks for.
      ...(target.flow === 'PT5' && {
        ADDITIONALFIELDMINLENGTH: String(additionalLength.least),
        ADDITIONALFIELDMAXLENGTH: String(additionalLength.most),
        ADDITIONALFIELDERRORLABEL: 'Txt_CRB200_Reference',
      }),
    })),
    banks: localBanks.map(({ name, code }) => ({ name, code })),
    adhocCurrencies: { PT1: currenciesFor('PT1', call), PT2: currenciesFor('PT2', call) },
    priorities: prioritiesIn(call).map(([paymentPriority, fee]) => ({ paymentPriority, fee: costs(fee) })),
    routes: (['FARTHREAD', 'SWIFT'] as const).map((route) => ({ route, fee: costs(routes[route]) })),
    feeCurrency: currency,
  };
}

/**
 * The account number is left open here, as its pattern depends on whether it is a card;
 * adhocTarget checks it.
 */
const newPayee = v.object({
  payeeName: v.pipe(v.string(), v.regex(new RegExp(fields.payeeName))),
  pt2AdhocType: v.optional(v.picklist(['EXTERNAL_DOMESTIC_ACCOUNTNO', 'EXTERNAL_DOMESTIC_CREDITCARD'])),
  accountNumber: v.string(),
  bankCode: v.optional(v.string()),
});

const parties = {
  sourceAccountId: v.string(),
  destinationAccountId: v.optional(v.string()),
  payeeId: v.optional(v.string()),
  newPayee: v.optional(newPayee),
  /** Between his own accounts, it is that of the one that gets the money. */
  transactionCurrencyCode: v.optional(v.string()),
};

function between(call: ServiceCall, sent: v.InferOutput<v.ObjectSchema<typeof parties, undefined>>) {
  const from = payerIn(payingAccounts(call), sent.sourceAccountId);
  // A new payee wins over a saved one. Otherwise an own account is matched by destinationAccountId
  // and a payee by payeeId, each against the same list that accounts shows. Own accounts come
  // first, so they win if both ids are sent.
  const to = sent.newPayee
    ? adhocTarget(call, sent.newPayee)
    : targets(call).find(({ id, own }) => id === (own ? sent.destinationAccountId : sent.payeeId));
  // For an own account the currency sent is ignored. For others it has to be one of theirs; a
  // missing one is refused as if there were no payee.
  const wanted = to?.own ? to.own.currency : sent.transactionCurrencyCode;
  const currency = to?.currencies.find((one) => one === wanted);
  if (!to || !currency)
    throw new Refusal('NO_PAYEE', 'Please choose whom you want to pay.', {
      details: { isRecoverable: 'false' },
    });
  if (to.own === from) throw new Refusal('SAME_ACCOUNT', 'Please choose two different accounts.');
  return { from, to, currency, receiver: to.own ?? currency };
}

function adhocTarget(call: ServiceCall, sent: v.InferOutput<typeof newPayee>): Target {
  const isCard = sent.pt2AdhocType === 'EXTERNAL_DOMESTIC_CREDITCARD';
  check(isCard ? 'cardNumber' : 'accountNumber', sent.accountNumber);
  const bank = sent.bankCode === undefined ? undefined : bankWithCode(sent.bankCode);
  // Without a bank the account is one here. No id is set, which later makes preprocess count the
  // payment against the ADHOC limit.
  const flow = bank ? 'PT2' : 'PT1';
  const currencies = currenciesFor(flow, call);
  return { flow, name: sent.payeeName, number: sent.accountNumber, bank, currencies };
}

/**
 * A missing text is tested as an empty one, so it passes where the pattern allows nothing to be
 * written, as for remarks. A name that is not in fields must bring its own pattern: without one,
 * the expression would be built from undefined and match anything.
 */
function check(
  field: string,
  text: string | undefined,
  pattern = Reflect.get(fields, field) as string,
): void {
  if (!new RegExp(pattern).test(text ?? ''))
    throw new Refusal('BAD_FIELD', `The bank can not take this: ${field}.`, { status: 400 });
}

function rate(call: ServiceCall) {
  const { from, receiver: to } = between(call, v.parse(v.object(parties), call.body));
  return rateFor(call, { from, to });
}

interface Order extends Terms {
  readonly payment: Payment;
  readonly payee: Pick<Scheduled, 'payeeId' | 'fields'>;
  /** In the currency of the account that pays. */
  readonly fee: Big;
  /** It is so large that somebody looks at it first. Until then it stays in the account. */
  readonly isPendingReview: boolean;
}

const transfers = orders<Order>();

const request = v.object({
  ...parties,
  transactionAmount: v.string(),
  quoteId: v.optional(v.string()),
  transferPurpose: v.optional(v.string()),
  paymentPriority: v.optional(v.string()),
  remarks: v.optional(v.string(), ''),
  additionalField: v.optional(v.string()),
  farthreadFields: v.optional(v.record(v.string(), v.string())),
  paymentScheduleType: v.picklist(['IMMEDIATE', 'FUTURE_DATE']),
  scheduleDate: v.optional(v.pipe(v.string(), v.isoDate())),
  recurrence: v.optional(recurrence),
});
type Request = v.InferOutput<typeof request>;

/** What the form has to say for such a payee. */
function checkFields(sent: Request, { flow }: Target, route?: keyof typeof routes): void {
  check('remarks', sent.remarks, messages[flow]);
  const reasons = purposes[flow];
  // An empty text can't match a single character, so this call always refuses; it serves to throw
  // the usual BAD_FIELD. Object.hasOwn keeps inherited names such as toString from passing as a
  // reason.
  if (reasons && !Object.hasOwn(reasons, sent.transferPurpose ?? '')) check('transferPurpose', '', '.');
  const { least, most } = additionalLength;
  if (flow === 'PT5') check('additionalField', sent.additionalField, `^\\d{${least},${most}}$`);
  // The partner's particulars matter on its own route alone; by SWIFT they may be missing.
  if (route !== 'FARTHREAD') return;
  for (const name of ['nationalID', 'beneAddress', 'bankCode', 'taxId'] as const)
    check(name, sent.farthreadFields?.[name], farthreadFields[name]);
}

/**
 * Still at the first market's prices; preprocess applies the price level. Between own accounts and
 * within the bank it is free, abroad the route decides, and to other banks here an unknown or
 * missing priority is refused.
 */
function priceOf(call: ServiceCall, sent: Request, { flow }: Target, route?: keyof typeof routes): number {
  if (route) return routes[route];
  if (flow !== 'PT2') return 0;
  const found = prioritiesIn(call).find(([code]) => code === sent.paymentPriority);
  if (!found) throw new Refusal('BAD_PRIORITY', 'Money does not travel in this way.', { status: 400 });
  return found[1];
}

/**
 * A transfer between own accounts has no limit type. The others are for saved payees; whoever has
 * no id falls under ADHOC instead.
 */
const limits: Readonly<Record<Flow, LimitType | undefined>> = {
  PT0: undefined,
  PT1: 'DOMXFERONL',
  PT2: 'FASTTRANDL',
  PT5: 'OVERSEADL',
};
/** At the first market's prices. */
const leastToReview = 40_000;

function preprocess(call: ServiceCall) {
  const { customer, market } = call;
  const sent = v.parse(request, call.body);
  const { from, to, currency, receiver } = between(call, sent);
  const route = to.flow === 'PT5' ? (currency === to.currencies[0] ? 'FARTHREAD' : 'SWIFT') : undefined;
  checkFields(sent, to, route);
  const received = amountOf(sent.transactionAmount, currency);
  const isLater = sent.paymentScheduleType === 'FUTURE_DATE';
  // Without a date, a later payment still hands termsOf a text, as undefined is what marks one
  // that leaves at once.
  const terms = termsOf(isLater ? (sent.scheduleDate ?? '') : undefined, sent.recurrence);
  // What leaves the account, in its own currency, for the payee to get the received sum. Funds and
  // thresholds below go by this, not by the received sum.
  const amount = debitFor(call, { ...terms, from, to: receiver, quoteId: sent.quoteId }, received);

  // Compares in the market's currency and at its price level. At a level of 0.2 the bound of
  // 30,000 becomes 6,000; exactly 6,000 still passes, as it has to be more.
  const isOver = (most: number) =>
    exchange(amount, from.currency, market.currency).gt(new Big(most).times(market.priceLevel));
  if (to.flow === 'PT2' && sent.paymentPriority === 'C01' && isOver(mostAtOnce))
    throw new Refusal('TOO_MUCH_AT_ONCE', "So much can't be sent at once. Please choose another speed.");
  const price = new Big(priceOf(call, sent, to, route)).times(market.priceLevel);
  // Turned into the paying account's currency, so that it can be added to the amount when funds
  // are checked.
  const fee = exchange(price, market.currency, from.currency);
  const payment: Payment = {
    from,
    to: to.own ?? to.name,
    amount,
    received: to.own && received,
    description: sent.remarks || 'Transfer',
    limit: to.own || to.id ? limits[to.flow] : 'ADHOC',
  };
  if (!isLater) customer.books.checkFunds(from, amount.plus(fee));
  checkDay(call, payment, 'EXCEEDED_LIMITS', terms.date);
  // A payment planned for later or between own accounts is not marked for review, however large it
  // is.
  const controlFlowId = transfers.review(call, {
    payment,
    payee: to.own ? {} : payeeOfPlan(to),
    fee,
    isPendingReview: !isLater && !to.own && isOver(leastToReview),
    ...terms,
  });
  return { controlFlowId };
}

/** It leaves tomorrow, and its money is kept until then. Those that repeat it keep the day on which it was sent. */
function sendToReview(call: ServiceCall, { payment, payee, fee, repeats, times }: Order): string {
  const { books } = call.customer;
  const { from, to, amount, description } = payment;
  // Repeats are planned apart, counted from today; the payment below gets a date alone, without
  // repeats or times, so the series isn't handed over a second time. Without a next day nothing is
  // added.
  const next = nextOf({ repeats, times }, today());
  if (next)
    books.scheduled.push({ id: books.newId(), from, to, amount, description, ...payee, fee, ...next });
  return payAndPlan(call, payment, { date: addDays(today(), 1) }, { ...payee, fee, isKept: true });
}

function book(call: ServiceCall, order: Order): Answer<'payments/fundTransfer'> | Response {
  const { payment, payee, fee, isPendingReview, ...terms } = order;
  const { books } = call.customer;
  const isNow = isDue(terms.date);
  // The balance may have changed since preprocess, so funds and limit are checked anew. A payment
  // planned for later needs no money yet.
  if (isNow) books.checkFunds(payment.from, payment.amount.plus(fee));
  checkDay(call, payment, 'EXCEEDED_LIMITS', terms.date);
  // Leaves before the fee is posted below; the fee goes along with the kept payment instead.
  if (isPendingReview) {
    sendToReview(call, order);
    // It has the order, and still says no.
    return Response.json({ rs: { success: false, errorData: { code: 'transactionPendingReview' } } });
  }
  const transactionReferenceId = payAndPlan(call, payment, terms, { ...payee, fee });
  // The fee is a posting of its own, made after the payment so that a refusal in payAndPlan costs
  // nothing. For a payment planned for later it is not taken yet, but travels with the plan.
  if (isNow && fee.gt(0))
    books.post({
      from: payment.from,
      to: 'Quenlo',
      amount: fee,
      description: 'Transfer fee',
      isCharge: true,
    });
  return { transactionReferenceId };
}

/**
 * The message pattern comes from the same table that checkFields uses, so the form and the bank
 * agree.
 */
const flowRule = (flow: Flow, transferLimitTooltip: string) => ({
  detailsPage: {
    transferLimitTooltip,
    paymentDetailsSection: { message: { regex: messages[flow] } },
  },
  scDetails: {
    common: { cancel: 'Cancel' },
    calendarScreen: { confirm: 'Confirm date' },
    recurringScreen: { confirm: 'Confirm frequency' },
    reviewScreen: { confirm: 'Confirm transfer' },
    confirmScreen: { show: 'Show details', hide: 'Hide details' },
  },
});

/** Customers see all ways to pay, and transfer money between their accounts and to others. */
export const fundTransfers: Answers = {
  rules: {
    texts: {
      payment: {
        CRB_SOF_Amount_200: { Txt_CRB200_Reference: 'Their bank asks for 3 to 10 digits.' },
        transfer: {
          Txt_FARTHREAD: 'Within one working day',
          Txt_SWIFT: 'Within three working days',
          Txt_PriorityAlert: 'All but large amounts can go at once, and for free.',
        },
        payment: {
          landingPage: {
            Lbl_Pmt100_BannerHeaderAbroad: 'Transfers abroad',
            Txt_Pmt100_BannerTextAbroad: 'Money for banks abroad arrives within three working days.',
          },
        },
      },
    },
    lumora: {
      paymentBanners: ['Fraud', 'Abroad'],
      transfers: { fields, purposes },
      paymentRule: {
        pt0: flowRule('PT0', 'Txt_PT0200_ToolTip'),
        pt1: flowRule('PT1', 'Txt_PT1200_ToolTip'),
        pt2: flowRule('PT2', 'Txt_PT2200_ToolTip'),
        pt5: { fields: { messageInput: { regex: messages.PT5 } } },
        farthreadFields: {
          fields: Object.fromEntries(
            Object.entries(farthreadFields).map(([name, regex]) => [name, { regex }]),
          ),
        },
        pageErrorList: { transactionPendingReview: 'Txt_transactionPendingReview' },
        fpsFixImplementationFlag: true,
      },
    },
  },
  ways: [
    { group: 'Payments', label: 'All payments', key: 'LUMORA_PAYMENTS', shows: 'All payments' },
    { group: 'Payments', label: 'Transfer money', key: 'LUMORA_TRANSFER', shows: 'Transfer money' },
  ],
  services: {
    'payments/getPayeeList': accounts,
    'payments/fundTransferRate': rate,
    'payments/personalDomesticPreprocess': preprocess,
    'payments/transferPreprocess': preprocess,
    'payments/fundTransfer': protect('authentication/fundTransfer', (call) =>
      transfers.confirm(call, (order) => book(call, order)),
    ),
  },
};
