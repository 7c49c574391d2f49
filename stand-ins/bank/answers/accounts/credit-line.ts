/*
 * Lets a customer draw money from a credit line. The first step gives the limits, the second works
 * out two ways to pay back, the third stores the chosen order, and the last books that order by
 * way of a code. Amount and date are read from the form in the middle steps only; the confirmation
 * works with what was stored. The limits are worked out afresh at each check, as they may have
 * changed in between.
 */
import Big from 'big.js';
import { addMonths, type Day, dayNumberOf, monthsBetween, readDay, today } from '#base/days';
import { currencyDecimals } from '#base/money';
import { maskContactEmail } from '#base/text';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { oneOf } from '#stand-ins/bank/books/books';
import { askForCode } from '#stand-ins/bank/code-by-message';
import { amountOf, decimalText, moneyText } from '#stand-ins/bank/books/amounts';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import { writeTo } from '#stand-ins/bank/books/customers';
import { equalPart } from '#stand-ins/bank/books/instalments';
import { collect } from '#stand-ins/bank/books/planned';
import type { Account, Scheduled } from '#stand-ins/bank/books/records';
import { checkOffered, leastLine, mostLine } from '#stand-ins/bank/credit-offers';
import { orders } from '#stand-ins/bank/orders';
import { describe } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

/** Percent a year. */
const interestRate = '18.9';

/**
 * Just the first credit line counts. Undefined means that there is none yet, and then the first
 * draw opens it.
 */
const lineOf = ({ customer }: FormCall) => customer.books.accounts('creditLine')[0];

/** Who has no credit line yet gets one with as high a limit as his others leave room for. */
function limits(call: FormCall) {
  const line = lineOf(call);
  return { min: leastLine(call), max: line ? call.customer.books.available(line) : mostLine(call) };
}

function checkAmount(call: FormCall, amount: Big): void {
  const { min, max } = limits(call);
  // Both limits are themselves allowed. An amount that is too small gets the same words as one
  // that is too large.
  if (amount.lt(min) || amount.gt(max))
    throw new Refusal(
      'OUT_OF_LIMITS',
      `Your credit line has ${moneyText(max, call.market.currency, call.market)} left.`,
    );
}

const earliestMaturity = () => addMonths(today(), 3);
const latestMaturity = () => addMonths(today(), 24);

interface Wish {
  readonly amount: Big;
  readonly maturityDate: Day;
}

function wishOf(call: FormCall): Wish {
  const amount = amountOf(call.fields['orlavineAmount'], call.market.currency);
  checkAmount(call, amount);
  // A date that can't be read becomes empty text. This sorts before any ISO date, so the next
  // check refuses it like a date that is too early.
  const maturityDate = readDay(call.fields['orlavine-maturityDate'], 'YYYY-MM-DD') ?? '';
  if (maturityDate < earliestMaturity() || maturityDate > latestMaturity())
    throw new Refusal('BAD_DATE', 'Please choose another date.');
  return { amount, maturityDate };
}

/** The interest is in each payment. */
function installmentsFor({ market }: FormCall, { amount, maturityDate }: Wish) {
  // Counts whole months only. From 20 January to 15 June five months have begun, but 20 June lies
  // past the maturity date, so four are left.
  const begun = monthsBetween(today(), maturityDate).length - 1;
  const months = addMonths(today(), begun) > maturityDate ? begun - 1 : begun;
  // Simple interest for a single payment: dividing by 1200 turns percent a year into a share for
  // each month. At 18.9 percent, four months of 1000 make 0.01575 × 4 + 1 = 1.063, so 1063 is due.
  const atOnce = new Big(interestRate).div(1200).times(months).plus(1).times(amount);
  const monthly = equalPart({ amount, months, rate: interestRate });
  return [
    { key: 'monthly', payments: months, amount: decimalText(monthly, market.currency) },
    { key: 'atMaturity', payments: 1, amount: decimalText(atOnce, market.currency) },
  ];
}

/**
 * Holds the chosen way to pay back with its amount as rounded text, so the payment that is booked
 * is the very one that was shown.
 */
interface Order extends Wish {
  readonly account: Account;
  readonly installments: ReturnType<typeof installmentsFor>[number];
  readonly emailId?: string;
}

const loans = orders<Order>();

/**
 * Amount and account are taken out of the rest, since the page gets them as text and as a
 * description, not as the records behind them.
 */
const told = (call: FormCall, { amount, account, ...order }: Order) => ({
  ...order,
  amount: decimalText(amount, call.market.currency),
  account: describe(call.customer.books, account),
  interestRate,
});

/**
 * The account is looked up and the amount checked before a line is opened or money moves, so an
 * amount out of limits changes nothing in the books.
 */
function book(call: FormCall, order: Order): string {
  const { books } = call.customer;
  const { amount, installments, maturityDate } = order;
  // He may have closed it since.
  const account = books.account(order.account.id);
  const { currency } = call.market;
  // Else he could have an empty credit line in the end.
  checkAmount(call, amount);
  const line =
    lineOf(call) ??
    books.openAccount({ kind: 'creditLine', name: 'Credit Line', currency, limit: mostLine(call) });
  const reference = books.post({ from: line, to: account, amount, description: 'From your credit line' });
  const isMonthly = installments.payments > 1;
  const payment = new Big(installments.amount);
  // The part of each payment that pays back the loan is rounded up, so that all parts together
  // cover it: 1000 in three payments gives 333.34 each, with two decimals. What remains of the
  // payment is interest. A single payment pays back the whole 1000.
  const paidBack = amount.div(installments.payments).round(currencyDecimals(currency), Big.roundUp);
  // The plan runs the other way from the draw: from the account back to the line. Monthly payments
  // start a month from today and keep today's day number; a single payment has no repeats and
  // falls on the maturity date.
  const plan: Scheduled = {
    id: books.newId(),
    from: account,
    to: line,
    amount: payment,
    interest: payment.minus(paidBack),
    description: 'Credit line instalment',
    date: isMonthly ? addMonths(today(), 1) : maturityDate,
    ...(isMonthly && {
      repeats: 'monthly',
      times: installments.payments,
      monthDay: dayNumberOf(today()),
    }),
    isInstalment: true,
  };
  collect(books, plan, line);
  const { email } = call.customer.contact;
  // The stored address is masked and serves only as a sign that mail is wanted, so the real one is
  // read from the contact.
  if (order.emailId) writeTo(call.customer, email, 'CREDIT_LINE_AGREEMENT', { reference });
  return reference;
}

const steps = {
  begin(call: FormCall) {
    const { customer, market } = call;
    // Whoever already has a line may draw from it without a new offer.
    if (!lineOf(call)) checkOffered('creditLine', call);
    const accounts = cashAccounts(call);
    if (accounts.length === 0)
      throw new Refusal('NO_ACCOUNT', 'For this you need an account with us that the money can go to.');
    const { min, max } = limits(call);
    if (max.lt(min))
      throw new Refusal(
        'USED_UP',
        'Your credit line is used up. You can draw money again once some of it has been paid back.',
      );
    // The page also gets lengths in characters. If the most reads 50000.00, Max is 8 with the
    // point and decimals; a least of 1000 gives a Min of 4.
    const [least, most] = [min, max].map((amount) => decimalText(amount, market.currency));
    return {
      fieldType: [
        {
          fieldKey: 'AMOUNT',
          validation: [
            { key: 'Max', value: String(most?.length) },
            { key: 'Min', value: String(min.toFixed(0).length) },
          ],
          values: [
            { key: 'MIN', value: least },
            { key: 'MAX', value: most },
          ],
        },
      ],
      accounts: accounts.map((account) => describe(customer.books, account)),
      earliestMaturity: earliestMaturity(),
      latestMaturity: latestMaturity(),
      emailId: maskContactEmail(call.customer.contact.email),
    };
  },

  installments: (call: FormCall) => ({
    installments: installmentsFor(call, wishOf(call)),
  }),

  continue(call: FormCall) {
    const wish = wishOf(call);
    // The ways to pay back are worked out again and the form merely names one by its key, so no
    // payment amount is taken from the page.
    const installments = installmentsFor(call, wish).find(
      ({ key }) => key === call.fields['orlavine-installment'],
    );
    if (!installments) throw new Refusal('NO_INSTALLMENTS', 'Please choose how you want to pay back.');
    const account = oneOf(cashAccounts(call), call.fields['orlavine-From']);
    const emailId =
      call.fields['orlavine-Email'] === 'email' ? maskContactEmail(call.customer.contact.email) : undefined;
    const order = { ...wish, account, installments, emailId };
    loans.review(call, order);
    return told(call, order);
  },

  // The stored order is read inside the callback, so it is not touched before the code step lets
  // it run. Booking comes first in the result, and a refusal there leaves no answer to send.
  confirm: (call: FormCall) =>
    askForCode(call, () =>
      loans.confirm(call, (order) => ({
        referenceNo: book(call, order),
        ...told(call, order),
      })),
    ),
};

/** Money from a revolving credit line. */
export const creditLine: Answers = {
  ways: [{ group: 'Borrowing', label: 'Credit line', key: 'ORLAVINE', isLegacy: true, shows: 'Credit line' }],
  forms: {
    'orlavineSetup/ktro_orlavine_setup': { '': steps.begin },
    'orlavineSetup/ktro_orlavine_installments': { installments: steps.installments },
    'orlavineSetup/ktro_orlavine_review': { continue: steps.continue },
    'orlavineSetup/ktro_orlavine_confirm': { confirm: steps.confirm },
  },
  pages: { orlavineSetup: { action: 'QXZ/orlavine/setup.action' } },
};
