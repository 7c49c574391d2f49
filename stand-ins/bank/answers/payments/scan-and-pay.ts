/*
 * Pays shops, bills and people at home by QR code, from a phone that was paired first. Pairing
 * gives the phone a token, which reading and reviewing a code both demand. Reading shows the payee
 * with the accounts or cards that may pay, and review checks the customer's choices and leaves an
 * order with payments.review. After the proof, paying takes that order through payments.confirm,
 * checks it once more and moves the money.
 */
import { randomUUID } from 'node:crypto';
import Big from 'big.js';
import { showDay, today } from '#base/days';
import type { Answers, Call, FormCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { type Bill, checkUnpaid, markPaid } from '#stand-ins/bank/books/bills';
import { cashAccounts, payerIn } from '#stand-ins/bank/books/cash-accounts';
import { type CodePayee, readCodeOf, unknownCode } from '#stand-ins/bank/books/code-payees';
import type { Account } from '#stand-ins/bank/books/records';
import { payingCards } from '#stand-ins/bank/cards';
import { orders } from '#stand-ins/bank/orders';
import { checkDay, payChecked, type Payment } from '#stand-ins/bank/payments';
import { masked } from '#stand-ins/bank/profile';
import { protect, requireSignature } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Both offered by describeCode and compared word for word in review, so a changed text changes
 * what is accepted.
 */
const purposes = ['Food and drink', 'Shopping', 'Bills and services', 'Family and friends'];

/** The customer's phones, each with the token that it was given. */
const paired = remember(() => new Map<string, string>());

function requirePairing({ customer, fields }: FormCall): void {
  const token = paired(customer).get(fields['deviceId'] ?? '');
  // The first test is needed because an unknown phone and a missing token field are both
  // undefined, and would otherwise count as equal.
  if (!token || token !== fields['token'])
    throw new Refusal('NOT_ENROLLED', 'Please switch scan and pay on again.');
}

/** This scheme ends at the border. */
function readCode(call: FormCall) {
  const code = readCodeOf(call, call.fields['content']);
  // A payee with a currency of its own is answered just like a code that can't be read.
  if (code.payee.currency) throw unknownCode();
  return code;
}

/**
 * People are paid from cash accounts, shops and bills by card. Describing and reviewing both ask
 * here, so a source that was not offered is not found later either.
 */
const sourcesFor = ({ isPerson }: CodePayee, call: Call): readonly Account[] =>
  isPerson ? cashAccounts(call) : payingCards(call);

/**
 * Changes nothing, so a code can be read again at will. Card balances have their sign turned, so
 * that a debt held as -50 shows as 50. A tip set by the code is shown as read-only; without one, a
 * payee who takes tips gets a field starting at 0.
 */
function describeCode(call: FormCall): object {
  requirePairing(call);
  const { payee, amount, tip, bill } = readCode(call);
  const { books } = call.customer;
  const { currency } = call.market;
  const account = sourcesFor(payee, call).map((source) => ({
    accountId: source.id,
    accountName: source.name,
    accountNumber: masked(source),
    ...(payee.isPerson
      ? { balance: decimalText(books.available(source), source.currency), balanceTitle: 'in this account' }
      : {
          balance: decimalText(books.balance(source).neg(), source.currency),
          avaliableCredit: decimalText(books.available(source), source.currency),
        }),
  }));
  return {
    merchantName: payee.name,
    merchantCode: payee.code,
    currencyCode: currency,
    isPropmaPaySetup: payee.isPerson === true,
    srcList: [{ account }],
    // Between people it is nobody's business.
    purposes: payee.isPerson ? [] : purposes.map((value) => ({ value })),
    amount: amount && decimalText(amount, currency),
    tip: tip ? decimalText(tip, currency) : payee.takesTips && '0',
    tipReadOnly: tip !== undefined,
    tipMinLength: 1,
    billerAccNo: bill?.number,
    refrence2Field: bill && showDay(today(), 'MMMM YYYY'),
    fields: bill
      ? [
          { fieldKey: 'Company', fieldLabel: 'Company', value: payee.name },
          { fieldKey: 'Customer', fieldLabel: 'Customer', value: call.customer.name },
          { fieldKey: 'Bill', fieldLabel: 'Account number', value: bill.number },
          { fieldKey: 'AMOUNT', fieldLabel: 'To be paid' },
          { fieldKey: 'Purpose Of Transfer', fieldLabel: 'What it is for' },
        ]
      : [],
  };
}

/**
 * The amount already includes the tip. Payee and bill are kept from the review, so paying does not
 * read the code again.
 */
interface Order {
  readonly from: Account;
  readonly payee: CodePayee;
  readonly amount: Big;
  readonly bill?: Bill;
}

const payments = orders<Order>();

/** Only what is bought in a shop goes by its name, and earns the card's points. */
const transferOf = ({ from, payee: { name: to, isPerson }, amount, bill }: Order): Payment => ({
  from,
  to,
  amount,
  description: bill ? `Bill ${bill.number}` : isPerson ? 'Sent by QR code' : to,
  limit: isPerson ? 'SMEDAYCAS' : bill && 'RBPLIMIT',
});

/**
 * Works in the order of the customer's choices: source, tip and price, purpose. Nothing is kept
 * until the funds and the day's limit have passed too, so a refused review leaves no new order
 * behind.
 */
function review(call: FormCall): object {
  requirePairing(call);
  const { fields, customer, market } = call;
  const { payee, bill, ...code } = readCode(call);
  const sources = sourcesFor(payee, call);
  const { srcuuid } = fields;
  // An empty srcuuid has to be ruled out, because every text ends with the empty one and the first
  // source would be picked unasked.
  const isChosen = (one: Account) => Boolean(srcuuid) && masked(one).endsWith(srcuuid ?? '');
  // The phone may send the end of a masked number, such as 1234, or a whole id. The first source
  // whose number ends that way wins; if none does, the text is looked up as an id.
  const from = payerIn(sources, sources.find(isChosen)?.id ?? srcuuid);
  // A blank field, 0 and 0.00 all count as no tip, as Number makes 0 of each.
  const tip = Number(fields['TIP']) === 0 ? new Big(0) : amountOf(fields['TIP'], from.currency);
  const price = amountOf(fields['AMOUNT'], from.currency);
  // Price and tip are compared apart. For a code of 100 without a tip, 100 plus 5 is refused
  // unless the payee takes tips, and then the order is for 105. A code without an amount leaves
  // the price to the customer.
  if ((code.amount && !price.eq(code.amount)) || (!payee.takesTips && !tip.eq(code.tip ?? 0)))
    throw new Refusal('OTHER_AMOUNT', 'The code says another amount.');
  if (!payee.isPerson && !purposes.includes(fields['purposeOfTransfer'] ?? ''))
    throw new Refusal('NO_PURPOSE', 'Please say what the payment is for.');
  const amount = price.plus(tip);
  customer.books.checkFunds(from, amount);
  const order = { from, payee, amount, bill };
  checkDay(call, transferOf(order), 'OVER_DAY');
  payments.review(call, order);
  return {
    payeeNickName: payee.name,
    proxyAccountId: payee.code,
    proxyAccountIdType: payee.isPerson ? 'MobileNo' : 'Merchant',
    transactionAmount: decimalText(amount, from.currency),
    transactionCurrencyCode: market.currency,
  };
}

const pay = protect('authentication/scanAndPay', (call: FormCall) =>
  payments.confirm(call, (order) => {
    const { from, payee, amount, bill } = order;
    // The signed amount is the total with the tip, the same figure that is debited.
    requireSignature(call, 'scan_pay', { proxyAccountId: payee.code, transactionAmount: amount });
    const { customer } = call;
    const { books } = customer;
    // Time has passed since the review, so the bill and the day's limit are checked anew. The bill
    // is marked as paid only once the payment has gone through, and the balance is read last so
    // that it shows what is left.
    if (bill) checkUnpaid(customer, bill);
    checkDay(call, transferOf(order), 'OVER_DAY');
    const transactionReferenceId = payChecked(call, transferOf(order));
    if (bill) markPaid(customer, bill);
    return { transactionReferenceId, available: decimalText(books.available(from), from.currency) };
  }),
);

const terms = `
  <p>With scan and pay you pay shops, bills and people from this phone.</p>
  <p><b>Before you pay</b>, please check the name and the amount: a payment can't be taken back.</p>
  <p><b>With each payment</b> we ask you for a code. Please give it to nobody.</p>
  <p><b>If you lose your phone</b>, please call us at once.</p>`;

/** Customers pay by scanning a QR code, from a phone that they have paired with the bank. */
export const scanAndPay: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'Scan and pay',
      key: 'SCANANDPAY',
      shows: 'Pay by QR code',
      markets: ['RU'],
    },
  ],
  markets: {
    RU: { functionsEligible: { enableScanAndPay: true, allowPromptPayQR: true } },
  },
  services: { 'scanPay/ScanAndPayEnableTnc': () => new Response(terms) },
  forms: {
    'scanPay/kettro_qrPay_transfer': {
      '': () => ({}),
      scanQREnable: protect('authentication/scanAndPayEnable', ({ customer, fields }: FormCall) => {
        const { deviceId } = fields;
        // An empty id can't be paired, which matters because requirePairing and scanQRDisable read
        // a missing id as the empty text.
        if (!deviceId) throw new Refusal('NO_DEVICE', 'We have to know your phone.');
        const token = randomUUID();
        // Pairing the same phone again replaces its token, and the earlier one stops working.
        // Other phones of the customer keep theirs.
        paired(customer).set(deviceId, token);
        return { token };
      }),
      scanQRDisable: ({ customer, fields }) => {
        // Deleting a phone that was never paired does nothing, so switching off twice gives the
        // same answer.
        paired(customer).delete(fields['deviceId'] ?? '');
        return {};
      },
      scanQRRead: describeCode,
      scanQRReview: review,
      scanQRPay: pay,
    },
  },
};
