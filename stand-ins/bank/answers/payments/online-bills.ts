/*
 * Lets a customer pay companies, with or without a bill that the bank knows of. He picks a
 * company, scans a bill to find its company, or adds a new one with a code. Then verify puts an
 * order by, and authorize pays it. A scanned bill is remembered for the flow, and whenever a
 * company is looked at it goes before the bills that the company has sent. If there is a bill, it
 * fixes the amount and is marked as paid along with the payment.
 */
import type Big from 'big.js';
import type { DescribedField } from '#base/described-field';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { billers } from '#stand-ins/bank/books/billers';
import { type Bill, billWith, checkUnpaid, markPaid, openBillsOf } from '#stand-ins/bank/books/bills';
import { oneOf } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import { addPayee, describedPayee, payeeTypes } from '#stand-ins/bank/books/payees';
import type { Account, Payee } from '#stand-ins/bank/books/records';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { payingCards } from '#stand-ins/bank/cards';
import { rulesFor, takeDescribed, textField } from '#stand-ins/bank/described';
import { orders } from '#stand-ins/bank/orders';
import { pay } from '#stand-ins/bank/payments';
import { describe } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { checkRetyped } from '#stand-ins/bank/retyped';
import { remember } from '#stand-ins/bank/sessions';

interface Order {
  readonly from: Account;
  readonly payee: Payee;
  readonly amount: Big;
  readonly billNumber?: string;
  /** What the company wanted when he began. */
  readonly bill?: Bill;
}

/**
 * Verify fills this and authorize empties it into a payment, so the second step relies on nothing
 * but the password from its form.
 */
const reviewed = orders<Order>();

/**
 * One holder for each flow, changed in place: findBill puts the bill in, and billFrom reads it at
 * every later step.
 */
const scanned = remember((): { bill?: Bill } => ({}));

/** In the market's own money, cards too. */
const sourcesOf = (call: FormCall): readonly Account[] => [...cashAccounts(call), ...payingCards(call)];

/**
 * Only active companies can be chosen, found by a scan or paid, as all three go through here.
 */
const billersOf = ({ customer }: FormCall) =>
  customer.books.payees.filter(({ kind, status }) => kind === 'biller' && status === 'active');

function setUp(call: FormCall) {
  const accounts = sourcesOf(call).map((account) => describe(call.customer.books, account));
  // Without a source no payment can be made, so he is told at the start rather than after filling
  // in the form.
  if (accounts.length === 0) throw new Refusal('NO_ACCOUNT', 'You have no account to pay from.');
  return {
    accounts,
    payees: billersOf(call).map(({ id, nickname, name, number }) => ({
      payeeInstanceID: id,
      payeeDesc: nickname,
      payeeName: name,
      accountNumber: number,
    })),
    merchants: billers.map(({ id, name, group, reference }) => ({
      merchantNum: id,
      merchantName: name,
      group,
      fieldType: [reference],
    })),
  };
}

/**
 * Chosen from the active companies of this customer, so any other id is refused.
 */
const payeeIn = (call: FormCall): Payee => oneOf(billersOf(call), call.fields['payeeInstanceID']);

/**
 * Name and number both have to agree, as a customer can have two numbers with one company. Without
 * a bill the name is compared with undefined, so the answer is no.
 */
const isFrom = ({ name, number }: Payee, bill?: Bill) => name === bill?.name && number === bill.number;

/** The one that the customer has scanned, or that the company has sent to the bank. */
function billFrom(
  { customer, market, flow }: FormCall,
  payee: Payee,
): (Bill & { dueOn?: string }) | undefined {
  const { bill } = scanned(flow);
  // A scanned bill for another company is passed over. Then the first open bill counts, and if
  // there is none the customer enters the amount himself.
  return isFrom(payee, bill) ? bill : openBillsOf(customer, market, payee)[0];
}

const fieldsFor = (call: FormCall, payee: Payee): readonly DescribedField[] => {
  const { currency } = call.market;
  const bill = billFrom(call, payee);
  // With a bill of 86.40 this is both the smallest and the largest amount allowed. Without a bill
  // it is undefined, and the field comes empty and without bounds.
  const value = bill && decimalText(bill.amount, currency);
  return [
    {
      fieldKey: 'AMOUNT',
      fieldLabel: 'Amount',
      fieldDispType: 'AMOUNT',
      fieldValue: value,
      // A part of it would not settle the bill.
      validation: value ? rulesFor({ Min: value, Max: value }) : [],
    },
    {
      ...textField('BILLNUMBER', 'Number of the bill', { MaxLength: '12', ValidChars: 'A-Za-z0-9' }),
      isOptional: true,
    },
  ];
};

function selectPayee(call: FormCall) {
  // Tells the page what to ask for. Verify builds the same fields again, so the bounds don't rest
  // on what the page sends back.
  const payee = payeeIn(call);
  return {
    fieldType: fieldsFor(call, payee),
    dueOn: billFrom(call, payee)?.dueOn ?? '',
  };
}

/** Whose bill it is: a company that the customer pays already, or one that he can add. */
function findBill(call: FormCall) {
  const bill = billWith(call.market, call.fields['barcodeValue']);
  // Before the bill is remembered, so that one which is paid already never gets into the flow.
  checkUnpaid(call.customer, bill);
  scanned(call.flow).bill = bill;
  // If he has the company already, the first id leads to it. If not, that id is undefined, and the
  // page can add the company by the second one and the number.
  return {
    payeeInstanceID: billersOf(call).find((payee) => isFrom(payee, bill))?.id,
    merchantNum: billers.find(({ name }) => name === bill.name)?.id,
    accountNumber: bill.number,
  };
}

function confirmAdd(call: FormCall) {
  const { fields, customer } = call;
  const biller = billers.find(({ id }) => id === fields['IDNUMBER']);
  const type = payeeTypes.find(({ kind }) => kind === 'biller');
  // Both are needed below: the company for its name and its reference field, the type for the
  // rules of a new payee.
  if (!biller || !type) throw new Refusal('NO_BILLER', 'Please choose a company.');
  // The number is checked by the company's own rules, the same field that setUp describes to the
  // page.
  const number = takeDescribed([biller.reference], fields)[biller.reference.fieldKey] ?? '';
  const payeeFields = { PAYEENAME: biller.name, ACCOUNTNUMBER: number };
  // Whom he has already needs no code.
  describedPayee(customer.books, type, payeeFields);
  // The company is added only in here, so a code that never comes back leaves the list as it was.
  return askForCode(call, () => {
    const payee = addPayee(customer.books, type, payeeFields);
    // billersOf passes over whoever isn't active, so this has to come before setUp, or the new
    // company could be missing from the answer.
    payee.status = 'active';
    return setUp(call);
  });
}

/**
 * Made from the order alone, so what he sees before paying and on the receipt agree.
 */
function tell({ customer, market }: FormCall, { from, payee, amount, billNumber }: Order) {
  return {
    source: describe(customer.books, from),
    beneficiary: `${payee.name}, ${payee.number}`,
    amount: decimalText(amount, market.currency),
    currency: market.currency,
    billNumber,
  };
}

function verify(call: FormCall) {
  const { fields: sent, customer, market } = call;
  const payee = payeeIn(call);
  // Can be a card too, as long as it is among the sources that setUp offered.
  const from = oneOf(sourcesOf(call), sent['srcuuid']);
  // The fields are described anew, so an amount that differs from the bill is held against its
  // bounds here.
  const fields = takeDescribed(fieldsFor(call, payee), sent, market.currency);
  const amount = amountOf(fields['AMOUNT'], market.currency);
  customer.books.checkFunds(from, amount);
  // The bill is kept as it was found now. Authorize doesn't look for one again, so it settles the
  // one that set this amount.
  const order = { from, payee, amount, billNumber: fields['BILLNUMBER'], bill: billFrom(call, payee) };
  // Put by only after the account, the fields and the funds have passed, so there is no order to
  // confirm for a refused one.
  reviewed.review(call, order);
  return tell(call, order);
}

const authorize = (call: FormCall) =>
  reviewed.confirm(call, (order) => {
    // The password comes first, before anything is paid or marked.
    checkRetyped(call, 'password');
    const { from, payee, amount, bill } = order;
    // The bill can have been paid in another way since verify, so it is asked again right before
    // the money goes.
    if (bill) checkUnpaid(call.customer, bill);
    const payment = { from, to: payee.name, amount, description: payee.nickname, limit: 'RBPLIMIT' } as const;
    // Paid first and marked after, so a refused payment leaves the bill open. Without a bill there
    // is nothing to mark.
    const referenceNo = pay(call, payment);
    if (bill) markPaid(call.customer, bill);
    return { ...tell(call, order), referenceNo };
  });

/** Customers pay the companies that send them bills. */
export const onlineBills: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Pay bills online',
      key: 'PNT_OnlineBillPayment',
      isLegacy: true,
      shows: 'Pay bills online',
    },
  ],
  rules: { globalConfig: { coToggleConst: { PNTOnlineBill: 'PNT_OnlineBillPayment' } } },
  forms: {
    'obp/ktro_common_noForm': {
      '': setUp,
      selectPayee,
      getFieldInfo: findBill,
      confirmObpAdd: confirmAdd,
      verify,
      authorize,
      error: authorize,
    },
  },
  pages: { obp: { action: 'PNT/obp/flow.action', formName: 'obp-form' } },
};
