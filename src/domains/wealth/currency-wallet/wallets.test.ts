/*
 * Checks the rules by which accounts are offered, linked and reported missing, and those on
 * further currencies, reminders and ended wallets. Most cases share one card, and the lists are
 * compared by account id, so their order counts too.
 */
import { expect, it } from 'vitest';
import type { WalletAccount, WalletCard } from '../shared/wallet-api';
import {
  accountsFor,
  ended,
  furtherCurrencies,
  isReminderDue,
  notChanged,
  leftOut,
  linkableTo,
  nextChoice,
  notLinkedTo,
} from './wallets';

/**
 * The flag stands twice because the code reads both: `linkedTo` takes the parsed one, `leftOut`
 * the one in the bank's record.
 */
const account = (accountId: string, currencyCode: string, enrollmentStatusFlag = false): WalletAccount => ({
  accountId,
  currencyCode,
  enrollmentStatusFlag,
  record: { enrollmentStatusFlag },
});

/**
 * HKD is linked already. USD and JPY have two free accounts each and so need a choice, while EUR
 * has one and needs none.
 */
const card: WalletCard = {
  cardId: 'C',
  displayCardNumber: '6604',
  cardEnrollmentStatus: 'NOT_ENROLLED',
  autoTopUpIndicator: 'NOT_ENROLLED',
  currencyDetails: ['HKD', 'USD', 'EUR', 'JPY', 'GBP'].map((currencyCode) => ({ currencyCode })),
  accountDetails: [
    account('own', 'HKD', true),
    account('U1', 'USD'),
    account('U2', 'USD'),
    account('E1', 'EUR'),
    account('J1', 'JPY'),
    account('J2', 'JPY'),
  ],
  areAccountsTold: true,
};
const free = notLinkedTo(card);

const ids = (accounts: readonly WalletAccount[] = []) => accounts.map(({ accountId }) => accountId);

it('asks for one account in each currency that has several', () => {
  expect(ids(nextChoice(card, free, []))).toEqual(['U1', 'U2']);
  expect(ids(nextChoice(card, free, ['U2']))).toEqual(['J1', 'J2']);
  expect(nextChoice(card, free, ['U2', 'J1'])).toBeUndefined();
  // E1 comes along unasked, as the only one in its currency.
  expect(ids(accountsFor(free, ['U2', 'J1']))).toEqual(['U2', 'E1', 'J1']);
});

it('links no account unasked where the card draws on another one in its currency', () => {
  // Alone among the free accounts, yet HKD has two once the linked one is counted, so the customer
  // is asked.
  const second = account('second', 'HKD');
  const accountDetails = [account('own', 'HKD', true), second];
  expect(nextChoice({ ...card, accountDetails }, [second], [])).toEqual([second]);
});

it("never links the card's own account on the pages", () => {
  // Told as not linked although it is the card's own, so only the primary flag keeps it out.
  const own = { ...account('own', 'HKD'), primaryAccountFlag: true };
  expect(ids(linkableTo({ ...card, accountDetails: [own, account('U1', 'USD')] }))).toEqual(['U1']);
});

it('misses only what the customer wanted among the accounts of which the bank tells', () => {
  const accountDetails = [account('U1', 'USD'), account('U2', 'USD'), account('E1', 'EUR', true)];
  // U2 is left out as well but was not wanted, and E1 is linked. That leaves U1.
  expect(ids(leftOut({ accountDetails }, [account('U1', 'USD'), account('E1', 'EUR')]))).toEqual(['U1']);
  expect(leftOut({}, free)).toEqual([]);
  // A record without the flag is no refusal, so nothing counts as missing.
  const untold = { ...account('U1', 'USD'), record: {} };
  expect(leftOut({ accountDetails: [untold] }, [untold])).toEqual([]);
});

it('offers the currencies that the card does not draw on', () => {
  expect(furtherCurrencies(card)).toEqual(['USD', 'EUR', 'JPY', 'GBP']);
  // Without a list from the bank the usual currencies are offered, less HKD, which the card holds.
  const untold = furtherCurrencies({ ...card, currencyDetails: undefined });
  expect([untold.includes('USD'), untold.includes('HKD')]).toEqual([true, false]);
});

it.each([
  [3, [1, 3, 6, 9]],
  [undefined, [1]],
])('reminds at the first visit and at every %s', (every, due) => {
  // With 3, visit 1 is due as the first, and 3, 6 and 9 as multiples. Without an interval only the
  // first is.
  expect([1, 2, 3, 4, 5, 6, 7, 8, 9].filter((visit) => isReminderDue(visit, every))).toEqual(due);
});

it.each([
  [{ enrollmentStatusFlag: false }, true],
  [{ enrollmentStatusFlag: true }, false],
  // Nobody knows.
  [{}, undefined],
])('takes %o for a wallet of which it is %s that it has ended', (rsData, hasEnded) => {
  // Wrapped in a function so that `toThrow` can call it and catch the error. The missing flag
  // gives a failure with status 200, not a refusal.
  const end = () => ended(true)(rsData);
  if (hasEnded) expect(end()).toEqual(rsData);
  else expect(end).toThrow(hasEnded === false ? notChanged : '200');
});
