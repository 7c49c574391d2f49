/*
 * Answers the bank's calls for paying bills: it lists payees, companies, bill types, paying
 * accounts and open bills, and then takes the payment in two steps. A review parses the request
 * for a registered payee or a typed-in company, sends it through check and stores an Order in
 * bills under a controlFlowId. The later pay call gets that order back and hands it to book, which
 * checks it again, asks for the signature if one is due, pays, settles the bill and may enrol the
 * payee. The reviews themselves post nothing to the books; that happens in book and keep.
 */
import Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText, rounded } from '#stand-ins/bank/books/amounts';
import { type Biller, billTypesOf, companiesIn } from '#stand-ins/bank/books/billers';
import { billTypesByCard } from '#stand-ins/bank/books/merchants';
import { type Bill, isSettled, markPaid, openBillsOf, sendsBills } from '#stand-ins/bank/books/bills';
import { cashAccounts, payerIn, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Account, Payee } from '#stand-ins/bank/books/records';
import type { LimitType } from '#stand-ins/bank/books/transfer-limits';
import { payingCards } from '#stand-ins/bank/cards';
import {
  accountsIn,
  isDue,
  otherAmount,
  payAndPlan,
  promisedFor,
  rateFor,
  recurrence,
  type Terms,
  termsOf,
} from '#stand-ins/bank/payment-terms';
import type { Market } from '#stand-ins/bank/markets';
import { orders } from '#stand-ins/bank/orders';
import { paged } from '#stand-ins/bank/paged';
import { checkDay, isOverDay } from '#stand-ins/bank/payments';
import { pdfOf } from '#stand-ins/bank/pdf';
import { masked, sourceView } from '#stand-ins/bank/profile';
import { protect, requireSignature } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Goes by the kind alone, so a company that the customer described himself counts as well,
 * although companyOf finds nothing for it.
 */
const isCompany = ({ kind }: Payee) => kind === 'biller';

/** Nothing for a payee whom the customer has described himself. */
const companyOf = ({ market }: Call, { name }: Payee): Biller | undefined =>
  companiesIn(market).find((company) => company.name === name);

/** Knows its customers by two references, and takes no cards. */
const isInScheme = ({ market }: Call, { name }: Payee) => market.name === 'SG' && name === 'Riverside Water';

/** Where payments cost something, companies tell the bank what they want, and take nothing else. */
const hasFees = ({ lineage }: Market) => lineage.includes('PH');
/**
 * Both must hold: a market with PH in its lineage and a payee that sends bills. Such a payment has
 * to match an open bill; openBills lists them, and reviewRegistered refuses a payment without one.
 */
const isKnownBill = ({ market }: Call, payee: Payee) => hasFees(market) && sendsBills(payee);

/**
 * The code CM goes to payees whose bills the bank knows. For others the type stored with the payee
 * wins over the first type of the company. reviewRegistered compares the sent code with this
 * result, so a change here also changes which payments count as usual.
 */
const typeOf = (call: Call, payee: Payee): string => {
  const company = companyOf(call, payee);
  const [first] = company ? billTypesOf(company) : [];
  return isKnownBill(call, payee) ? 'CM' : (payee.details?.['BILLTYPE'] ?? first?.[0] ?? '');
};

/**
 * The number of a company payee is the customer's reference there, the one that reviewRegistered
 * falls back on, and it goes out in full. asPerson masks its number, as that is an account.
 */
const asBiller = (call: Call, payee: Payee) => ({
  merchantNumber: companyOf(call, payee)?.id ?? '',
  billTypeCode: typeOf(call, payee),
  paymentType: isInScheme(call, payee) ? 'JOMPAY' : 'BILL_PAYMENT',
  displayAccountNumber: payee.number,
  additionalBillReferenceNumber: isInScheme(call, payee) ? '20260412' : undefined,
});

/** Whose account is in the country. */
const asPerson = (payee: Payee) => ({
  paymentType: payee.bank ? 'EXTERNAL_DOMESTIC' : 'INTERNAL_DOMESTIC',
  displayAccountNumber: masked(payee),
});

/** Everybody whom customers pay regularly: each way to pay takes those that it can. */
const payees = (call: ServiceCall) =>
  paged(
    'payeeList',
    call.customer.books.payees
      .filter((payee) => isCompany(payee) || (payee.kind === 'person' && !payee.bank?.country))
      .map((payee) => ({
        payeeId: payee.id,
        payeeNickname: payee.nickname,
        payeeName: payee.name,
        payeeStatus: payee.status.toUpperCase(),
        payeeAccountCurrencyCode: call.market.currency,
        ...(isCompany(payee) ? asBiller(call, payee) : asPerson(payee)),
      })),
    call.query,
  );

/** One more than was asked for, when there are more. */
function merchants({ market, query }: ServiceCall): Answer<'payments/getMerchantDetails'> {
  // Both sides are lowered, so case makes no difference. Without a search text the wanted string
  // is empty, which every name includes, and the whole list is found.
  const wanted = (query.get('searchText') ?? '').toLowerCase();
  // With 20 asked for and 35 found, the slice below runs to 21, which tells the caller that there
  // are more. Without a limit, Infinity + 1 is still Infinity, and the slice takes everything.
  const most = Number(query.get('maxRecordCount') ?? Infinity);
  const found = companiesIn(market).filter(({ name, group }) =>
    [name, group].some((text) => text.toLowerCase().includes(wanted)),
  );
  const merchantInformationList = found.slice(0, most + 1).map(({ id, name, group }) => ({
    merchantID: id,
    merchantName: name,
    payeeLongName: group,
    billerCode: `B${id}`,
  }));
  return { merchantInformationList };
}

/**
 * Turns an id that the market doesn't have into a refusal, so the callers can use the company
 * without testing for it. The comparison is strict, and a missing id is refused like a wrong one.
 */
function companyWith({ market }: Call, id: unknown): Biller {
  const company = companiesIn(market).find((one) => one.id === id);
  if (!company) throw new Refusal('invalidMerchantNumber', 'There is no such company.');
  return company;
}

/** Some companies can be paid by card only. */
function billTypes(call: ServiceCall): Answer<'payments/getMerchantBillInfo'> {
  const id = call.uri[0] ?? '';
  // The card list has to be asked first: companyWith throws for an id that is not among the
  // market's companies, and the bill types of a company on the card list alone would then be out
  // of reach.
  const named = billTypesByCard(id) ?? billTypesOf(companyWith(call, id));
  return {
    merchantBillInfoList: named.map(([billTypeCode, name]) => ({
      billTypeCode,
      billDescription: name,
      englishBillDescription: name,
    })),
  };
}

/**
 * Partial, because other kinds of account have no group; asSources sends undefined for them.
 */
const groups: Readonly<Partial<Record<Account['kind'], string>>> = {
  card: 'CREDIT_CARD',
  current: 'CHECKING',
  savings: 'SAVINGS',
};

const asSources = ({ customer: { books } }: Call, accounts: readonly Account[]) =>
  accounts.map((account) => ({
    ...sourceView(books, account),
    accountGroup: groups[account.kind],
  }));

function sources(call: ServiceCall): object {
  // One list serves all company payees here. What the scheme or a fee rules out is decided later
  // by accountsFor, when a rate is asked for or the payment is reviewed.
  const sourceAccounts = asSources(call, [...payingAccounts(call), ...payingCards(call)]);
  return {
    payeeSourceAccountCombinations: call.customer.books.payees.filter(isCompany).map(({ id }) => ({
      payeeId: id,
      sourceAccountIds: sourceAccounts.map(({ sourceAccountId }) => ({ sourceAccountId })),
    })),
    sourceAccounts,
  };
}

function openBills(call: ServiceCall): object {
  const { customer, market, uri } = call;
  const payee = customer.books.payees.find(({ id }) => id === uri[0]);
  // The id in the path can also be that of a company which is not a payee yet. companyWith is
  // called for its refusal alone; a company that exists gets an empty answer, since no reference
  // is stored for it.
  if (!payee) {
    companyWith(call, uri[0]);
    return {};
  }
  const customerMerchantReferenceDetails = [
    { customerMerchantReferenceCode: 'CUSTOMER', customerMerchantReferenceNumber: payee.number },
  ];
  // Where the bank doesn't know the bills, the stored reference is all there is to show, and the
  // customer types the amount himself.
  if (!isKnownBill(call, payee)) return { customerMerchantReferenceDetails };
  const open = openBillsOf(customer, market, payee);
  // Having no open bill is answered with a refusal and not with an empty list. reviewRegistered
  // uses the same code when no open bill fits the amount.
  if (open.length === 0) throw new Refusal('noOutstandingAmount', 'There is nothing to pay.');
  return {
    customerMerchantReferenceDetails,
    billDetails: open.map(({ amount, dueOn }) => ({
      billAmount: decimalText(amount, market.currency),
      billDueDate: dueOn,
    })),
  };
}

/**
 * A payment that has passed its review, as bills keeps it until the customer confirms. It holds
 * the resolved account and bill, so book doesn't read the request fields again.
 */
interface Order extends Terms {
  readonly from: Account;
  readonly to: string;
  /**
   * In the currency of the paying account. Funds, the posting and the signature use this figure,
   * while the limits and the match with a bill use the received one.
   */
  readonly amount: Big;
  /** In the local currency. */
  readonly received: Big;
  /**
   * Set where the market has fees, in the market's currency. It comes on top of the amount and is
   * posted separately.
   */
  readonly fee?: Big;
  readonly description: string;
  readonly limit: LimitType;
  /**
   * The open bill that this payment settles, found by company, reference and exact amount.
   * Undefined when none fits.
   */
  readonly bill?: Bill;
  /** Whom a transfer would pay just so: by the usual reference, for the usual kind of bill, without a fee. */
  readonly payeeId?: string;
  /** Becomes a payee. */
  readonly kept?: Omit<Payee, 'id'>;
  /** What the phone has to sign, and under which code. */
  readonly signed?: { readonly functionCode: string; readonly beneficiaryAccountId: string };
}

/**
 * Common to both forms, and the part that check works with. An empty billTypeCode stands for a
 * type that wasn't sent. Both schedule fields may be null or missing.
 */
const shared = {
  sourceAccountId: v.string(),
  transactionAmount: v.string(),
  remarks: v.pipe(v.string(), v.maxLength(35)),
  billTypeCode: v.optional(v.string(), ''),
  futureDatedTransaction: v.nullish(v.object({ scheduleDate: v.pipe(v.string(), v.isoDate()) })),
  standingInstruction: v.nullish(recurrence),
  quoteId: v.optional(v.string()),
};
/** Bills print it in groups, and so customers type it. */
const billReference = v.pipe(
  v.string(),
  v.transform((typed) => typed.replace(/[\s-]/g, '')),
);
/**
 * Without a customerReferenceNumber the payee's stored number is used. With one, spaces and
 * hyphens are dropped first, so "1234-5678 90" is checked as 1234567890.
 */
const registered = v.object({
  ...shared,
  transferCurrencyIndicator: v.literal('SOURCE_ACCOUNT_CURRENCY'),
  payeeId: v.string(),
  customerReferenceNumber: v.optional(billReference),
  additionalBillReferenceNumber: v.optional(v.string(), ''),
  paymentScheduleType: v.optional(v.picklist(['IMMEDIATE', 'FUTURE_DATE'])),
});
/**
 * For a company that is not a payee, so the reference has to be sent and can't be taken from the
 * books. Whether the company becomes a payee depends on payeeEnrollmentFlag.
 */
const typedIn = v.object({
  ...shared,
  billPaymentPayee: v.object({ payeeEnrollmentFlag: v.boolean(), payeeNickName: v.string() }),
  transactionCurrencyCode: v.string(),
  merchantNumber: v.string(),
  customerMerchantReferenceId: billReference,
  paymentScheduleType: v.picklist(['IMMEDIATE', 'FUTURE_DATE']),
});

/** What the companies take, in the first market's money. */
const [least, most] = [10, 100_000];

/** From this amount on, payments to payees are signed. */
const signing = {
  isTrasmitEnabled: true,
  adhoc: { functionCode: 'bill_pay_adhoc', payeeType: 'ADHOC' },
  nonadhoc: { functionCode: 'bill_pay', payeeType: 'REGISTERED', amount: 10_000 },
};

/**
 * The type after parsing, so the default for billTypeCode is already filled in and check needs no
 * test for undefined.
 */
type Sent = v.InferOutput<v.ObjectSchema<typeof shared, undefined>>;

/**
 * What the two reviews find out in their own ways before they share check. The company is missing
 * for a payee whom the customer described himself, and its bill types can't be compared then.
 */
interface Checked {
  readonly from: Account;
  readonly company?: Biller;
  readonly reference: string;
  /** Of the scheme that has two. */
  readonly further?: string;
  readonly fee?: Big;
}

/** The fee is paid on top. */
function checkFunds(
  { customer: { books } }: Call,
  { from, amount, fee }: Pick<Order, 'from' | 'amount' | 'fee'>,
) {
  // Spending everything is allowed: with 1000 available, 970 and a fee of 30 pass, while 971 and
  // the same fee are refused.
  if (amount.plus(fee ?? 0).gt(books.available(from)))
    throw new Refusal('insufficientFund', 'There is not enough money in this account.');
}

/** What holds for every bill, whoever gets the money. */
function check(call: ServiceCall, sent: Sent, { from, company, reference, further, fee }: Checked) {
  const { market, customer } = call;
  // The customer types the amount in the currency of the paying account, which is why the account
  // must be known before check is called.
  const amount = amountOf(sent.transactionAmount, from.currency);
  const terms = termsOf(
    sent.futureDatedTransaction?.scheduleDate,
    sent.standingInstruction,
    'invalidPaymentDate',
  );
  // A quote fixes both sides of an exchange. The sent amount has to equal the quoted one, or the
  // customer would pay one sum and the company get another than was promised. Without a quote
  // nothing is converted, and received equals amount.
  const quote = promisedFor(call, { from, to: market.currency, ...terms, quoteId: sent.quoteId });
  if (quote && !quote.amount.eq(amount)) throw otherAmount();
  const received = quote?.received ?? amount;
  // Both limits scale with the price level and are themselves allowed. At a level of 5, from 50 up
  // to 500,000 in local money can be paid.
  if (received.lt(least * market.priceLevel)) throw new Refusal('transactionAmountBelowLimit', 'Too little.');
  if (received.gt(most * market.priceLevel))
    throw new Refusal('transactionAmountExceedsMaximum', 'Too much.');
  // As long as customers can enter it for their payees.
  if (!/^\d{6,12}$/.test(reference))
    throw new Refusal('invalidCustomerMerchantReferenceNumber', 'The company knows no such reference.');
  // An empty list switches the next test off. That is so for a company the market doesn't list,
  // and in markets with fees, where typeOf can give CM, whatever billTypesOf lists.
  const types = company && !hasFees(market) ? billTypesOf(company) : [];
  if (sent.billTypeCode && types.length && !types.some(([code]) => code === sent.billTypeCode))
    throw new Refusal('invalidMerchantAndBillTypeCombination', 'The company sends no such bills.');
  // A payment for a later day needs no money in the account yet. checkAgain makes the same
  // distinction.
  if (isDue(terms.date)) checkFunds(call, { from, amount, fee });
  // Without a remark the reference takes its place: 12345678 with a second reference 99 gives
  // "Bill 12345678, 99". The filter drops a second reference that is missing or empty, and with it
  // the comma.
  const description = sent.remarks || `Bill ${[reference, further].filter(Boolean).join(', ')}`;
  // Whichever way it is paid, the company wants it once.
  const bill = openBillsOf(customer, market, { name: company?.name ?? '', number: reference }).find((one) =>
    one.amount.eq(received),
  );
  // The terms are spread in, so the schedule lies flat in the order beside the money; book
  // separates it again.
  return { ...terms, from, amount, received, fee, description, bill };
}

/**
 * One store for both reviews. Therefore a single pay handler can confirm orders of either kind,
 * and Order must hold all that book needs for both.
 */
const bills = orders<Order>();

/** The scheme takes no cards. What costs a fee is paid in the currency of the fee. */
function accountsFor(call: ServiceCall, payee: Payee): readonly Account[] {
  const accounts = hasFees(call.market) ? cashAccounts(call) : payingAccounts(call);
  return isInScheme(call, payee) ? accounts : [...accounts, ...payingCards(call)];
}

/**
 * Picks the paying account from the same list as reviewRegistered, so a rate isn't quoted for an
 * account that the review would turn down.
 */
function rate(call: ServiceCall): object {
  const { sourceAccountId, destinationAccountId } = accountsIn(call);
  const payee = call.customer.books.payee(destinationAccountId);
  const from = payerIn(accountsFor(call, payee), sourceAccountId);
  return rateFor(call, { from, to: call.market.currency });
}

function reviewRegistered(call: ServiceCall): { controlFlowId?: string; transactionFee?: string } {
  const sent = v.parse(registered, call.body);
  const { customer, market } = call;
  const payee = customer.books.payee(sent.payeeId);
  if (!isCompany(payee)) throw new Refusal('invalidMerchantNumber', 'This payee sends no bills.');
  const usable = accountsFor(call, payee);
  const company = companyOf(call, payee);
  // Thirty times the price level, rounded for the currency: at a level of 7 it is 210. Undefined,
  // not zero, where payments are free, as later steps test for its presence.
  const fee = hasFees(market) ? rounded(new Big(30).times(market.priceLevel), market.currency) : undefined;
  const reference = sent.customerReferenceNumber ?? payee.number;
  const further = sent.additionalBillReferenceNumber;
  const from = payerIn(usable, sent.sourceAccountId, 'invalidSourceAccount');
  const checked = check(call, sent, { from, company, reference, further, fee });
  const { received, bill, date } = checked;
  // Here the amount isn't free: check must have found an open bill of exactly what is received. A
  // payment planned for after the due date is refused too, but one that is due now goes through
  // even if the bill is late.
  if (isKnownBill(call, payee)) {
    if (!bill) throw new Refusal('noOutstandingAmount', 'The company has no such bill open.');
    // What is overdue can still be paid at once.
    if (!isDue(date) && date > bill.dueOn)
      throw new Refusal('paymentOverdue', 'The company wants its money earlier.');
  }
  // No type sent counts as usual, as does the type that the payee list showed.
  const isUsualType = ['', typeOf(call, payee)].includes(sent.billTypeCode);
  const isUsual = reference === payee.number && !further && isUsualType;
  // The payeeId is set when reference, type and costs are all the usual ones. Otherwise it stays
  // undefined, and book marks the payment as one of this service, because a plain transfer to the
  // payee would lose the difference.
  const order = {
    ...checked,
    to: payee.name,
    payeeId: isUsual && !fee ? payee.id : undefined,
    limit: 'RBPLIMIT',
  } as const;
  // For its own payees the bank gives no reason.
  if (isOverDay(call, order, order.date)) return {};
  const { functionCode } = signing.nonadhoc;
  // The limit is inclusive and looks at what the company receives: 10,000 needs a signature,
  // 9,999.99 does not. Payments with a fee go unsigned.
  const isSigned = !fee && received.gte(signing.nonadhoc.amount);
  const signed = isSigned ? { functionCode, beneficiaryAccountId: company?.id ?? '' } : undefined;
  return {
    controlFlowId: bills.review(call, { ...order, signed }),
    transactionFee: fee && decimalText(fee, market.currency),
  };
}

/**
 * The review for a company that the customer looked up. It differs from the registered one in that
 * it takes cards alone, asks for a signature at any amount, and refuses with a reason when the
 * day's limit is reached.
 */
function reviewTypedIn(call: ServiceCall): object {
  const sent = v.parse(typedIn, call.body);
  const company = companyWith(call, sent.merchantNumber);
  if (sent.transactionCurrencyCode !== call.market.currency)
    throw new Refusal('invalidRequest', 'Bills are paid in the local currency.');
  const { payeeEnrollmentFlag: isKept, payeeNickName: nickname } = sent.billPaymentPayee;
  const { customerMerchantReferenceId: number, billTypeCode } = sent;
  const from = payerIn(payingCards(call), sent.sourceAccountId, 'invalidSourceAccount');
  const checked = check(call, sent, { from, company, reference: number });
  const order = { ...checked, to: company.name, limit: 'ADHOC' } as const;
  checkDay(call, order, 'dailyTransactionAmountLimitReached', order.date);
  const details = { BILLTYPE: billTypeCode };
  // Prepared now but not stored: the payee is added in book after the payment, and only if the
  // customer ticked enrolment.
  const kept = { kind: 'biller', name: company.name, number, nickname, status: 'active', details } as const;
  const { functionCode } = signing.adhoc;
  return {
    controlFlowId: bills.review(call, {
      ...order,
      kept: isKept ? kept : undefined,
      signed: { functionCode, beneficiaryAccountId: company.id },
    }),
  };
}

type Enrolment = 'SUCCESS' | 'DUPLICATE' | 'REJECTED';

/**
 * Runs after the money has moved, so a payee that can't be kept is reported as a status and
 * doesn't throw. The test for the same payee comes first; otherwise one with an unchanged nickname
 * would be REJECTED where DUPLICATE is right.
 */
function keep({ customer: { books } }: Call, payee: Omit<Payee, 'id'>): Enrolment {
  const isSame = ({ kind, name, number }: Payee) =>
    kind === payee.kind && name === payee.name && number === payee.number;
  if (books.payees.some(isSame)) return 'DUPLICATE';
  // The customer couldn't tell them apart.
  if (books.payees.some(({ nickname }) => nickname === payee.nickname)) return 'REJECTED';
  books.payees.push({ ...payee, id: books.newId() });
  return 'SUCCESS';
}

/** What held at the review may hold no longer: he has other ways to pay, and other phones. */
function checkAgain(call: ServiceCall, order: Order): void {
  // A second review of the same bill may have been confirmed in between. Without this test both
  // orders would pay it.
  const { bill, date } = order;
  if (bill && isSettled(call.customer, bill))
    throw new Refusal('noOutstandingAmount', 'This bill has been paid already.');
  if (isDue(date)) checkFunds(call, order);
  checkDay(call, order, 'dailyTransactionAmountLimitReached', date);
}

/**
 * The order of steps matters. The checks and the signature come before payAndPlan, so a refusal
 * there leaves the books as they were; the fee, the bill and the new payee follow once the payment
 * has gone through.
 */
function book(call: ServiceCall, order: Order): object {
  checkAgain(call, order);
  // What remains in terms is the schedule, along with the received amount.
  const { from, to, amount, fee, description, limit, bill, payeeId, kept, signed, ...terms } = order;
  const { customer } = call;
  const { books } = customer;
  if (signed) {
    // The function code names the kind of signature. The beneficiary that is left in details is
    // signed together with the amount in the account's currency.
    const { functionCode, ...details } = signed;
    requireSignature(call, functionCode, { ...details, transactionAmount: amount });
  }
  const plan = { ...(payeeId ? { payeeId } : { isOfService: true as const }), bill: bill?.barcode, fee };
  const transactionReferenceId = payAndPlan(call, { from, to, amount, description, limit }, terms, plan);
  // For a later day neither the fee is posted nor the bill marked now. The plan above has carried
  // the barcode and the fee along.
  if (isDue(terms.date)) {
    if (fee) books.post({ from, to: 'Quenlo', amount: fee, description: 'Payment fee' });
    if (bill) markPaid(customer, bill);
  }
  // The balance is read last, so it already includes the payment and a fee posted today. The
  // enrolment status is undefined if the customer didn't ask to keep the payee.
  return {
    transactionReferenceId,
    payeeEnrollmentStatus: kept && keep(call, kept),
    sourceAccount: {
      displaySourceAccountNumber: masked(from),
      sourceAccountAvailableBalance: decimalText(books.available(from), from.currency),
      sourceCurrencyCode: from.currency,
    },
  };
}

const pay = protect('authentication/PayToBill', (call: ServiceCall) =>
  bills.confirm(call, (order) => book(call, order)),
);

/**
 * Text for the PDF on paying online. The terms inside check and book are local and mean the
 * schedule of a payment.
 */
const terms = [
  'A payment reaches the company on the next working day.',
  'Compare your reference with the bill: what was paid for somebody else comes back only from there.',
];

/** Customers pay bills: to their payees, and to companies that they look up. */
export const payBill: Answers = {
  ways: [
    { group: 'Payments', label: 'Pay a bill', key: 'PAYBILL', shows: 'Whose bill do you want to pay?' },
    {
      group: 'Payments',
      label: 'Pay a bill from any account',
      key: 'LUMORA_PAYBILL',
      shows: 'Pay a bill',
      markets: ['HK'],
    },
  ],
  rules: { featureRules: { transmitObj: signing }, globalConfig: { isEnhHrtBillpayNormal: true } },
  markets: {
    RU: { functionsEligible: { displaybillType: true, custRefNumberReq: true } },
    HK: {
      functionsEligible: { displaybillType: true, payBillLongListSearch: true },
      lumora: { payBill: { isBillPaymentDisclaimer: true } },
    },
    SG: { functionsEligible: { enableJomPay: true } },
    PH: { functionsEligible: { enableJomPay: false, billPaymentMPayFee: true } },
    UK: {
      functionsEligible: {
        editableRefNumber: true,
        payBillShowBillerCode: true,
        payBillAllowBillerCodeSearch: true,
      },
    },
  },
  documents: { '/r47/contents/pdf/OnlineBill.pdf': () => pdfOf('Paying bills online', terms) },
  services: {
    'payments/getBillPaymentPayees': payees,
    'payments/getMerchantDetails': merchants,
    'payments/getMerchantBillInfo': billTypes,
    'payments/getBillPaymentSourceAccounts': sources,
    'payments/getEligibleSourceForAdhocBillPayment': (call) => ({
      sourceAccounts: asSources(call, payingCards(call)),
    }),
    'payments/mpayBillDetails': openBills,
    'payments/billPaymentRate': rate,
    'payments/billPaymentMpayPreprocess': reviewRegistered,
    'payments/billPaymentPreprocess': reviewRegistered,
    'payments/billPayment': pay,
    'payments/adhocBillPaymentPreprocess': reviewTypedIn,
    'payments/adhocBillPayment': pay,
  },
};
