/*
 * Lets a customer close a current or savings account and sends what is left on it elsewhere. The
 * offer lists his accounts with their worth and whatever stands in the way; the update trusts none
 * of that and works out obstacle and worth again. Then the order counts: interest is paid in, the
 * whole amount is posted to the beneficiary, and only then does close undo what hangs on the
 * account and mark it closed.
 */
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { alertsOf } from '#stand-ins/bank/books/alerts';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { localBanks } from '#stand-ins/bank/books/banks';
import { cancelBondOrdersOf } from '#stand-ins/bank/books/bond-orders';
import { oneOf, type Party, referenceFrom } from '#stand-ins/bank/books/books';
import { repaymentOf } from '#stand-ins/bank/books/card-repayments';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import { endCurrencyOrders } from '#stand-ins/bank/books/currency-orders';
import { dealIn } from '#stand-ins/bank/books/dual-currency';
import { getsFundSale } from '#stand-ins/bank/books/fund-orders';
import { notYetDue } from '#stand-ins/bank/books/instalments';
import { payerOf, termsOf } from '#stand-ins/bank/books/pay-later';
import { removePlan } from '#stand-ins/bank/books/planned';
import { coverEndWithout } from '#stand-ins/bank/books/policies';
import type { Account } from '#stand-ins/bank/books/records';
import { interestDue, payInterestDue } from '#stand-ins/bank/books/savings-booster';
import { cancelOrdersOf } from '#stand-ins/bank/books/stocks';
import { drawNoLongerOn } from '#stand-ins/bank/books/wallets';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Offer and update both draw on this list, so an account that is left out of the offer isn't found
 * by the update either.
 */
const accountsOf = ({ customer: { books } }: ServiceCall) =>
  books.accounts('current', 'savings').filter(({ silence }) => silence === undefined);

const cardsOf = ({ customer: { books } }: ServiceCall, account: Account) =>
  books.debitCards.filter((card) => card.account === account);

/** What only a branch can settle. */
function obstacleTo({ customer }: ServiceCall, account: Account) {
  // The first match wins, so an account that is both dormant and overdrawn is reported as DORMANT.
  // Undefined means that it can be closed.
  const { books } = customer;
  if (account.status === 'dormant') return 'DORMANT';
  if (account.held) return 'LOCKED';
  if (books.balance(account).lt(0)) return 'OWED';
  const keeps = books.scheduled.some(({ from, isKept }) => isKept && from === account);
  if (keeps || account.ordered.size > 0) return 'KEPT';
  // A gap between the two sums means that some money is tied up: a balance of 500 with 450
  // available gives PENDING. A fund sale still to be paid out here counts the same.
  if (!books.available(account).eq(books.balance(account)) || getsFundSale(books, account)) return 'PENDING';
  // A deposit with a term is judged by that term, one without by its dual-currency deal. Interest
  // paid to this account blocks it as well, even if the deposit itself is paid out elsewhere.
  const paysOutHere = (one: Account) =>
    (one.term ?? dealIn(books, one))?.payOutTo === account || one.term?.interestTo === account;
  const deposit = books.accounts('deposit').find(paysOutHere);
  // Only time deposits can be paid out elsewhere.
  if (deposit) return deposit.term?.trancheId ? 'CERTIFICATE' : deposit.term ? 'PAYOUT' : 'PENDING';
  // Only what is still to come counts, so a plan whose instalments have all fallen due does not
  // block the account.
  const paysPlan = books.plans.some((plan) => plan.card === account && notYetDue(plan, today()).gt(0));
  if (paysPlan || books.scheduled.some(({ from, isInstalment }) => from === account && isInstalment))
    return 'LOAN';
  if (books.scheduled.some((plan) => plan.from === account && coverEndWithout(customer, plan)))
    return 'INSURANCE';
  return books.accounts().length === 1 ? 'LAST' : undefined;
}

/**
 * Strict objects refuse unknown fields, so a beneficiary is either an account of the customer or
 * one at another bank, never a mixture. It is optional because an empty account has nothing to
 * send.
 */
const request = v.strictObject({
  accountId: v.string(),
  balance: v.pipe(v.string(), v.decimal()),
  reason: v.picklist(['NOT_USED', 'FEES', 'OTHER_BANK', 'MOVING', 'SERVICE', 'OTHER']),
  remarks: v.optional(v.pipe(v.string(), v.maxLength(120), v.regex(/^[A-Za-z\d\s,.\-@#&;*()'"/]+$/))),
  beneficiary: v.optional(
    v.union([
      v.strictObject({ accountId: v.string() }),
      v.strictObject({
        bankCode: v.picklist(localBanks.map(({ code }) => code)),
        accountNumber: v.string(),
        holderName: v.pipe(v.string(), v.trim(), v.nonEmpty(), v.maxLength(40)),
      }),
    ]),
  ),
});

function partyFor(
  call: ServiceCall,
  beneficiary: NonNullable<v.InferOutput<typeof request>['beneficiary']>,
): Party {
  // His own account is looked up among the paying accounts, so the money is posted to a real
  // account in the books. For another bank, the result is just the bank's name.
  if ('accountId' in beneficiary) return oneOf(payingAccounts(call), beneficiary.accountId);
  // Only the form of the number is checked, without its spaces: "1234 5678" has 8 characters and
  // passes, "1234 567" has 7 and is refused.
  if (!/^[A-Z\d]{8,34}$/i.test(beneficiary.accountNumber.replaceAll(' ', '')))
    throw new Refusal('NO_SUCH_ACCOUNT', 'The other bank has no account with this number. Please check it.');
  // Always finds a bank, since the schema accepts only codes from this same list.
  return localBanks.find(({ code }) => code === beneficiary.bankCode)!.name;
}

/** What he gets for closing it today: with the interest since it was last paid. */
const worthOf = ({ customer, market }: ServiceCall, account: Account) =>
  customer.books.balance(account).plus(interestDue(customer, market, account));

/** It is gone, with all that hangs on it. */
function close(call: ServiceCall, account: Account): void {
  const { books } = call.customer;
  // Plans that pay into the account go as well as those that pay from it. The filter makes a new
  // array, so removing plans on the way can't make the loop skip one.
  for (const plan of books.scheduled.filter(({ from, to }) => from === account || to === account))
    removePlan(books, plan);
  for (const card of cardsOf(call, account)) card.status = 'closed';
  endCurrencyOrders(books, account);
  cancelOrdersOf(books, account);
  cancelBondOrdersOf(books, account);
  // Goes through all his debit cards, not just those of this account, because another card may
  // draw on it too.
  for (const card of books.debitCards) drawNoLongerOn(card, account);
  for (const card of books.accounts('card')) {
    const repayment = repaymentOf(card);
    // Repayments agreed from another account stay as they are.
    if (repayment.agreed?.from === account) repayment.agreed = undefined;
  }
  // Takes away the debit of pay-later accounts that this account pays for; their debt itself is
  // not touched.
  for (const debtor of books.accounts('payLater'))
    if (payerOf(books, debtor) === account) delete termsOf(debtor).debit;
  alertsOf(call.customer).forget(account);
  account.status = 'closed';
}

/** Where branches close accounts, how soon the app does, and when the money arrives. */
const texts = {
  Lbl_visitbranch_Addrheading2: 'Harbour branch',
  Lbl_visitbranch_Addrdesc2a: '12 Harbour Road',
  Lbl_visitbranch_Addrdesc2b: 'Monday to Friday,',
  Lbl_visitbranch_Addrdesc2c: '9:00 to 17:00',
  Lbl_visitbranch_Addrheading3: 'Old Market branch, for Velgrave customers',
  Lbl_visitbranch_Addrdesc3a: '41 Old Market',
  Lbl_visitbranch_Addrdesc3b: 'Monday to Saturday,',
  Lbl_visitbranch_Addrdesc3c: '9:00 to 18:00',
  Lbl_totalbal: 'Total balance with interest',
  Lbl_Hdr_successconf: 'Your account is closed',
  Lbl_reqsubmitted: 'Closed today',
  Lbl_slanotes:
    'We have transferred the money. It is there at once if it stays with us, and on the next working day at another bank.',
};

/** Customers close an account, whose money goes to another one. */
export const accountClosure: Answers = {
  rules: { texts: { postlogin: { accountClosure: texts } } },
  ways: [
    {
      group: 'Accounts',
      label: 'Close an account',
      key: 'LUMORA_ACCOUNTCLOSURE',
      shows: 'Close an account',
    },
  ],
  services: {
    'accountClosure/offer': (call) => {
      const { books } = call.customer;
      // Accounts with an obstacle stay in the list, so that the app can name the reason. The two
      // balances are first what is available, then the worth with interest, which is the figure
      // that the update compares.
      return {
        accounts: accountsOf(call).map((account) => ({
          accountId: account.id,
          accountDetails: {
            accountName: account.name,
            accountNumber: account.number.slice(-4),
            balInfo: [books.available(account), worthOf(call, account)].map((balance) => ({
              balance: decimalText(balance, account.currency),
            })),
          },
          debitCardDetails: cardsOf(call, account).map(({ number }) => ({
            lastFourDigitsOfZorvCardNo: number.slice(-4),
          })),
          balanceGreaterThanZero: worthOf(call, account).gt(0),
          obstacle: obstacleTo(call, account),
        })),
        banks: localBanks.map(({ code, name }) => ({ bankCode: code, bankName: name })),
      };
    },
    'accountClosure/update': protect('authentication/accountClosure', (call) => {
      // A body that doesn't fit throws here, before anything is changed.
      const { accountId, balance, beneficiary } = v.parse(request, call.body);
      const { customer, market } = call;
      const { books } = customer;
      const account = oneOf(accountsOf(call), accountId);
      // Asked again, because an order or a plan may have been added since the offer.
      if (obstacleTo(call, account))
        throw new Refusal(
          'NOT_CLOSABLE',
          'Something stands in the way of closing this account. Please begin again.',
        );
      const amount = worthOf(call, account);
      // The customer must have seen the exact sum. If he was shown 1001.25 and a payment of 20 has
      // come in since, the worth is 1021.25 and he has to begin again.
      if (!amount.eq(balance))
        throw new Refusal(
          'BALANCE_CHANGED',
          'The balance has changed while you were thinking. Please begin again.',
        );
      // An amount below zero was ruled out by OWED, so what skips this block is an account worth
      // nothing. It is closed without a beneficiary and without a posting.
      if (amount.gt(0)) {
        if (!beneficiary) throw new Refusal('NO_BENEFICIARY', 'Please say who gets the balance.');
        const to = partyFor(call, beneficiary);
        // The amount already includes this interest, so it has to be on the account before the
        // posting. With 1000 and 1.25 of interest, 1001.25 goes out and nothing stays behind.
        payInterestDue(customer, market, account);
        books.post({ from: account, to, amount, description: 'Account closed' });
      }
      close(call, account);
      return { accountClosureReferenceId: referenceFrom('C', books.newId()) };
    }),
  },
};
