/*
 * Takes payments of card bills from signed-on customers and from visitors, out of an account here
 * or at another bank. Review works out source and target, checks funds or limits and stores the
 * order; confirm compares the form with that order and posts it to the card holder's books.
 * Whether the call has a customer decides how the card is found and what proof is needed at the
 * end: a retyped password for customers, a captcha for visitors.
 */
import type Big from 'big.js';
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import { decimalText, writtenAmountOf } from '#stand-ins/bank/books/amounts';
import { type Bank, bankWithCode, localBanks, mostFromOtherBanks } from '#stand-ins/bank/books/banks';
import { oneOf } from '#stand-ins/bank/books/books';
import { cardToPay, payableCards, readBarcode } from '#stand-ins/bank/books/card-bills';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Customer } from '#stand-ins/bank/books/customers';
import type { Account } from '#stand-ins/bank/books/records';
import { checkCaptcha, drawCaptcha } from '#stand-ins/bank/captcha';
import { orders } from '#stand-ins/bank/orders';
import { searchBanks } from '#stand-ins/bank/payee-flows';
import { describe } from '#stand-ins/bank/profile';
import { recognised } from '#stand-ins/bank/recognised';
import { Refusal } from '#stand-ins/bank/refusal';
import { checkRetyped } from '#stand-ins/bank/retyped';

/**
 * The customer may be undefined in such a call. isCustomer narrows it to an ordinary FormCall,
 * which helpers such as cashAccounts are given.
 */
type AnyCall = FormCall<Visitor>;

/** An account here, or one that its holder has at another bank. */
interface Source {
  /**
   * sourceOf sets either own or bank, never both. Review and confirm tell the two kinds apart by
   * own.
   */
  readonly own?: Account;
  readonly bank?: Bank;
  readonly number: string;
}

/**
 * The holder is kept beside the card because a visitor's call has no customer, and the payment
 * needs somebody's books to be posted in.
 */
interface Target {
  readonly holder: Customer;
  readonly card: Account;
}

interface Order extends Target {
  readonly from: Source;
  readonly amount: Big;
  /** In the customer's words. */
  readonly given: Readonly<Record<string, string | undefined>>;
}

const reviewed = orders<Order>();

const isCustomer = (call: AnyCall): call is FormCall => call.customer !== undefined;

function start(call: AnyCall) {
  if (!isCustomer(call)) return {};
  const { books } = call.customer;
  const cards = payableCards(call.customer);
  if (cards.length === 0) throw new Refusal('NO_CARD', 'You have no card that could be paid.');
  return {
    cardList: cards.map((card) => describe(books, card)),
    accounts: cashAccounts(call).map((account) => describe(books, account)),
  };
}

/** A visitor learns nothing but what is on the bill. */
function scan({ customer, fields, market }: AnyCall) {
  const { reference, amount } = readBarcode(fields['barcodeValue'], market.currency);
  // For a visitor this is undefined, and the answer repeats the reference from the bill. A
  // customer gets the id of the card instead, because targetOf looks up a customer's TO_ACCOUNT
  // among his payable cards.
  const own = customer && cardToPay(customer, reference);
  if (customer && !own) throw new Refusal('NOT_YOURS', 'This is the bill of a card that is not yours.');
  return {
    TO_ACCOUNT: own?.id ?? reference,
    AMOUNT: decimalText(amount, market.currency),
  };
}

/** Customers pay their own cards, which they choose from a list. Visitors know the numbers of card and holder. */
function targetOf(call: AnyCall): Target {
  const { customers, fields } = call;
  if (isCustomer(call))
    return { holder: call.customer, card: oneOf(payableCards(call.customer), fields['TO_ACCOUNT']) };
  // An unknown national ID and a card that isn't the holder's both reach recognised as undefined,
  // so the two cases aren't told apart here.
  const holder = customers.find(({ taxNumber }) => taxNumber === fields['NATIONALID']);
  const card = holder && cardToPay(holder, fields['TO_ACCOUNT']);
  return recognised(call, card && { holder, card });
}

function review(call: AnyCall) {
  const { fields, market } = call;
  const from = sourceOf(call);
  const to = targetOf(call);
  // The amount is read in the card's currency, so the target has to be known first.
  const amount = writtenAmountOf(fields['amount'], market, to.card.currency);
  const nationalId = fields['NATIONALID'] ?? '';
  // An account here must have the funds. It exists only for customers, whom targetOf makes the
  // holder, so these are the payer's own books. For another bank the national ID must be the
  // holder's, even if he is signed on, and only then does the maximum count.
  if (from.own) to.holder.books.checkFunds(from.own, amount);
  else if (nationalId !== to.holder.taxNumber)
    throw new Refusal('NOT_THE_HOLDER', 'The other bank needs your own national ID. Please check it.');
  else if (amount.gt(mostFromOtherBanks(market)))
    throw new Refusal('TOO_MUCH', 'Other banks pay less than this at a time. Please pay in parts.');
  const { FROM_ACCOUNT, TO_ACCOUNT, BANKCODE, amount: AMOUNT } = fields;
  // Confirm looks up each of these names in its own form, so the amount must arrive there under
  // both AMOUNT and TRANSACTIONAMT, written as it was at the review.
  const given = {
    FROM_ACCOUNT,
    TO_ACCOUNT,
    BANKCODE,
    AMOUNT,
    TRANSACTIONAMT: AMOUNT,
    NATIONALID: nationalId,
  };
  reviewed.review(call, { ...to, from, amount, given });
  // Visitors get a captcha with the review, and confirm checks their answer to it.
  return isCustomer(call) ? {} : drawCaptcha(call);
}

function sourceOf(call: AnyCall): Source {
  const { BANKCODE, FROM_ACCOUNT = '' } = call.fields;
  // A bank code alone decides that the account is elsewhere, for customers too. Without one, the
  // account has to be one of the customer's cash accounts.
  if (BANKCODE) {
    if (!/^\d{8,20}$/.test(FROM_ACCOUNT))
      throw new Refusal('BAD_ACCOUNT', 'Please check the number of the account.');
    return { bank: bankWithCode(BANKCODE, localBanks), number: FROM_ACCOUNT };
  }
  if (!isCustomer(call)) throw new Refusal('NO_BANK', 'Please choose the bank that has your account.');
  const own = oneOf(cashAccounts(call), FROM_ACCOUNT);
  return { own, number: own.number };
}

function confirm(call: AnyCall) {
  if (isCustomer(call)) checkRetyped(call, 'password');
  else checkCaptcha(call, 'epayCaptchaInput');
  return reviewed.confirm(call, ({ holder, card, from, amount, given }) => {
    // The fields are compared as text, not as amounts: after a review of '100', a confirmation
    // with '100.00' is refused. A field absent both times counts as equal.
    if (Object.entries(given).some(([name, value = '']) => (call.fields[name] ?? '') !== value))
      throw new Refusal(
        'OTHER_PAYMENT',
        'This is not the payment that you have checked. Please start again.',
      );
    const referenceNo = holder.books.post({
      from: from.own ?? from.bank?.name ?? '',
      to: card,
      amount,
      description: 'E-payment',
      // Another bank takes a day.
      isPending: !from.own,
    });
    return { referenceNo };
  });
}

/** Cards are paid from an account at any bank, also by who is not signed on. */
export const ePayment: Answers = {
  ways: [
    {
      group: 'Payments',
      label: 'E-payment',
      key: 'PNT_EPayments',
      isLegacy: true,
      shows: 'E-payment',
      visitor: 'too',
    },
  ],
  rules: { globalConfig: { coToggleConst: { PNTEPay: 'PNT_EPayments' } } },
  visitors: {
    forms: {
      'epayManualInput/ktro_common_noForm': {
        '': start,
        scan,
        bankSearch: (call) => searchBanks(call, false),
        recap: review,
        newCaptcha: drawCaptcha,
        confirmPayment: confirm,
        error: confirm,
      },
    },
    pages: { epayManualInput: { action: 'PNT/epayment/flow.action', formName: 'epay-form' } },
  },
};
