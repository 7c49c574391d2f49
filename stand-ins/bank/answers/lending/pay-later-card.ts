/*
 * Connects a Pay Later card with the account from which its instalments are collected. An account
 * with this bank is attached at once, while another has to be proved with a code: connect opens a
 * connection and returns its controlFlowId, and verify finds it by that id and attaches the
 * account. What is open and which pennies were sent is remembered for each card account, and
 * describe reads the same state to show how far things are. Smaller services name the bank of a
 * branch and note that a card has been seen.
 */
import { randomUUID } from 'node:crypto';
import { type Day, today } from '#base/days';
import type { UncheckedBody } from '#bank/calls';
import type { Answers, Call } from '#stand-ins/bank/answer';
import { decimalText, sum } from '#stand-ins/bank/books/amounts';
import { bankOfBranch, ownBank } from '#stand-ins/bank/books/banks';
import { notYours } from '#stand-ins/bank/books/books';
import { cashAccounts } from '#stand-ins/bank/books/cash-accounts';
import { feeFor, overdueOf, purchasesOn, termsOf } from '#stand-ins/bank/books/pay-later';
import type { Account, DebitAccount } from '#stand-ins/bank/books/records';
import { isSent } from '#stand-ins/bank/code-by-message';
import { masked, shownBalance } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** A penny is on its way to this account, with a code that only its holder gets to see. */
interface Connection {
  readonly controlFlowId: string;
  readonly debit: DebitAccount;
  readonly sentOn: Day;
  failures: number;
}

/**
 * Pennies are counted for each card and day, failures for each connection.
 */
const allowed = { pennies: 3, failures: 3 };

/** Of the day's pennies, those that have connected no account count against the customer. */
const connections = remember((): { open?: Connection; pennies: readonly Connection[] } => ({ pennies: [] }));

function accountIn({ customer: { books } }: Call, id: unknown): Account {
  const account = books.account(id);
  // The result is not needed; the call is there to turn away accounts without Pay Later terms.
  termsOf(account);
  return account;
}

type Ask<Service extends 'accountDetails' | 'pennyTransfer' | 'verifyTransactionToken'> = Call & {
  readonly body: UncheckedBody<`bnplServicing/${Service}`>;
};

function describe(call: Ask<'accountDetails'>) {
  const { books } = call.customer;
  const account = accountIn(call, call.body.accountId);
  const { isSeen, debit, months } = termsOf(account);
  // Both can be set, when a customer replaces his account: the status stays VERIFIED for the old
  // one, and the new one is shown beside it until its code is entered.
  const { open } = connections(account);
  const text = (amount: Parameters<typeof decimalText>[0]) => decimalText(amount, account.currency);
  return {
    accountStatus: debit ? 'VERIFIED' : open ? 'PENDING_CONSENT' : 'NOT_VERIFIED',
    digitallySeenFlag: isSeen,
    billingCurrencyCode: account.currency,
    loanTenor: months,
    loanProcessingFeeAmount: text(feeFor(account)),
    availableAmount: text(books.available(account)),
    outstandingAmount: text(shownBalance(books, account)),
    overdueAmount: text(sum(purchasesOn(books, account).map(overdueOf))),
    directDebitAccount: debit && describeDebit(debit),
    newDirectDebitAccount: open && describeDebit(open.debit),
    controlFlowId: open?.controlFlowId,
  } as const;
}

const describeDebit = (debit: DebitAccount) => ({
  bankName: debit.bankName,
  bankBranchNumber: debit.branch,
  accountNumber: masked(debit),
});

/** An account with this bank is known to be the customer's, or not. Any other gets a penny with a code. */
function connect(call: Ask<'pennyTransfer'>) {
  const { body, customer } = call;
  const account = accountIn(call, body.accountId);
  // Object() makes an empty object of a missing directDebitAccount, so taking it apart does not
  // throw. A missing number then becomes the text 'undefined', which the test for 6 to 11 digits
  // refuses.
  const { accountNumber, bankBranchNumber, bankName } = Object(body.directDebitAccount) as Record<
    string,
    unknown
  >;
  const [branch, number] = [String(bankBranchNumber), String(accountNumber)];
  const debit = { bankName: String(bankName), branch, number };
  if (bankOfBranch(branch)?.name !== bankName || !/^\d{6,11}$/.test(number))
    throw new Refusal('NO_SUCH_ACCOUNT', 'Your other bank has no such account. Please check its number.');
  if (branch === ownBank.branch) {
    // Two questions in this order, so that the customer learns whether the account is not his, or
    // is his but unfit.
    const isThis = (one: Account) => one.number === number;
    if (!customer.books.accounts('current', 'savings').some(isThis))
      throw new Refusal('NOT_YOUR_ACCOUNT', 'You have no such account with us. Please check its number.');
    if (!cashAccounts(call, account.currency).some(isThis))
      throw new Refusal(
        'UNFIT_ACCOUNT',
        'Please choose an account that is in use, and in the currency of the card.',
      );
    termsOf(account).debit = debit;
    // A code still under way for another account must no longer count, or verify could put that
    // account in place of this one.
    delete connections(account).open;
    return {};
  }
  const known = connections(account);
  const sentToday = known.pennies.filter(({ sentOn }) => sentOn === today());
  if (sentToday.length >= allowed.pennies)
    throw new Refusal('maximumAttemptsLimitExceeded', 'You have tried too many accounts today.');
  // Takes the place of an open connection, whose id verify then no longer finds. The replaced one
  // stays among the pennies and goes on counting for the day.
  known.open = { controlFlowId: randomUUID(), debit, sentOn: today(), failures: 0 };
  known.pennies = [...sentToday, known.open];
  return { controlFlowId: known.open.controlFlowId };
}

function verify({ body, customer }: Ask<'verifyTransactionToken'>) {
  const account = customer.books
    .accounts('payLater')
    .find((one) => connections(one).open?.controlFlowId === body.controlFlowId);
  const { open } = account ? connections(account) : {};
  // A request without an id matches the first card that has no open connection, as both sides are
  // undefined. Hence the test for open as well as for account.
  if (!account || !open)
    throw new Refusal(
      'NO_OPEN_CONNECTION',
      'There is no account left to confirm. Please connect it again, and you get a new code.',
      { status: 400 },
    );
  const known = connections(account);
  if (!isSent(String(body.transactionAuthenticationToken))) {
    // Counted before the comparison, so the third wrong code closes the connection. Its penny
    // stays counted.
    if (++open.failures >= allowed.failures) delete known.open;
    throw new Refusal('WRONG_TOKEN', 'This is not the code.');
  }
  termsOf(account).debit = open.debit;
  delete known.open;
  // Works by identity, because connect put the very same object in both places. A connected
  // account thus gives its attempt back.
  known.pennies = known.pennies.filter((one) => one !== open);
  return {};
}

/** The card with which customers buy now and pay later, and the account from which they do. */
export const payLaterCard: Answers = {
  ways: [
    {
      group: 'Borrowing',
      label: 'Pay Later',
      key: 'LUMORA_BNPL',
      shows: 'Pay Later',
      customer: 'demo-later',
    },
  ],
  markets: { AU: { texts: { postlogin: { 'bnplada-100': { Lbl_BranchCode: 'BSB' } } } } },
  services: {
    'bnplServicing/accountDetails': describe,
    'bnplServicing/getBankDetailsForBNPL': ({ query }) => {
      const bankName = bankOfBranch(query.get('bankCode') ?? '')?.name;
      if (!bankName) throw new Refusal('NO_SUCH_BRANCH', 'No bank has this code.');
      return { bankName };
    },
    'bnplServicing/pennyTransfer': connect,
    'bnplServicing/verifyTransactionToken': verify,
    'flashDigitalCard/UpdateIssuedDeviceAllocationDeviceDigitallySeenCardRequest': (call) => {
      const cards = call.body.card;
      if (!Array.isArray(cards)) throw notYours();
      for (const { cardId } of cards as readonly { readonly cardId?: unknown }[])
        termsOf(accountIn(call, cardId)).isSeen = true;
      return {};
    },
  },
};
