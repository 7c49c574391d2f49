/*
 * Lets customers set money in an account aside, and lists the accounts where they can. The listing
 * and the change both work with the account's held amount, so a lock shows in the next listing. No
 * service here lowers that amount.
 */
import Big from 'big.js';
import type { Answers } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Account } from '#stand-ins/bank/books/records';
import pages from '../../documents/money-lock-pages.json' with { type: 'json' };
import { publicPage } from '#stand-ins/bank/http';
import { accountView } from '#stand-ins/bank/profile';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * An account in which nothing was ever locked has no held amount. It counts as zero, so the pages
 * still get a figure.
 */
const heldIn = ({ held = new Big(0), currency }: Account) => decimalText(held, currency);

/** Customers lock money in their accounts. Only a branch unlocks it. */
export const moneyLock: Answers = {
  markets: {
    SG: { featureRules: { isMoneyLockEnabled: true } },
    AU: { metadata: pages },
    MY: {
      texts: {
        postlogin: {
          moneyLock: { Txt_Unlock: 'To unlock it again, please come to a branch with your MyKad.' },
        },
      },
    },
  },
  ways: [
    {
      group: 'Accounts',
      label: 'Lock money',
      key: 'LUMORA_MONEYLOCK',
      shows: 'Money Lock',
      markets: ['SG'],
    },
  ],
  documents: {
    '/public/money-lock-terms': publicPage(
      'Money Lock',
      'Locked money stays yours, and earns its interest. We unlock it in a branch, for you in person.',
    ),
  },
  services: {
    'moneyLock/getHoldingAccounts': (call) => {
      const holdDetails = payingAccounts(call).map((account) => ({
        ...accountView(account),
        currencyCode: account.currency,
        availableAmount: decimalText(call.customer.books.available(account), account.currency),
        totalLockedAmount: heldIn(account),
      }));
      if (holdDetails.length === 0)
        throw new Refusal('NO_ELIGIBLE_ACCOUNT', 'You have no account in which money can be locked.');
      return { holdDetails };
    },
    'moneyLock/updateHoldingAmount': (call) => {
      const { accountId, currencyCode, lockAmount, holdReasonCode } = call.body;
      const account = oneOf(payingAccounts(call), accountId);
      // The caller has to send back the account's own currency. This comes before the amount is
      // read, because the amount is read in that currency.
      if (currencyCode !== account.currency || holdReasonCode !== 'MONEY_LOCK')
        throw new Refusal('BAD_HOLD', 'The bank cannot read this.', { status: 400 });
      const amount = amountOf(lockAmount, account.currency);
      // Only the new amount is checked, not the new total. It runs before held changes, so a
      // refusal leaves the account as it was.
      call.customer.books.checkFunds(account, amount);
      // Adds to what is locked already: with 200 held, a lockAmount of 50 makes 250, and the
      // answer says 250.
      account.held = amount.plus(account.held ?? 0);
      return { totalLockedAmount: heldIn(account) };
    },
  },
};
