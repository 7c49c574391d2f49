/*
 * Lets customers set money aside in their current and savings accounts. The sum held for each
 * account is kept by remember, apart from the books, and is subtracted from what the books call
 * available, both when accounts are listed and when a further lock is checked.
 */
import Big from 'big.js';
import type { Answers } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import type { Books } from '#stand-ins/bank/books/books';
import type { Account } from '#stand-ins/bank/books/records';
import { masked } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * Starts at zero for each account. The lock below changes this object in place, and counts on
 * getting the same one back for the same account.
 */
const hold = remember(() => ({ amount: new Big(0) }));
const free = (books: Books, account: Account) => books.available(account).minus(hold(account).amount);

/** For the trial pages, which only the journeys' site has: so there is no way to them, and payments ignore a lock. */
export const trialMoneyLock: Answers = {
  services: {
    'trialMoneyLock/holdingAccounts': ({ customer: { books } }) => {
      const holdDetails = books.accounts('current', 'savings').map((account) => ({
        accountId: account.id,
        accountName: account.name,
        displayAccountNumber: masked(account),
        currencyCode: account.currency,
        availableAmount: decimalText(free(books, account), account.currency),
      }));
      if (holdDetails.length === 0) throw new Refusal('NO_ELIGIBLE_ACCOUNT', 'No account can hold money.');
      return { holdDetails };
    },
    'trialMoneyLock/hold': ({ customer: { books }, body }) => {
      const account = books.account(body['accountId']);
      const amount = amountOf(body['lockAmount'], account.currency);
      // With 1000 available and 300 held, a lock of 700 still passes and 700.01 is refused,
      // leaving the hold as it was.
      if (amount.gt(free(books, account)))
        throw new Refusal('INSUFFICIENT_FUNDS', 'There is not so much to lock.');
      hold(account).amount = hold(account).amount.plus(amount);
      return { totalLockedAmount: decimalText(hold(account).amount, account.currency) };
    },
  },
};
