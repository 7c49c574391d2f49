/*
 * Runs the wallet's first page against a faked eligibility reply and checks where turning it on
 * leads. Where the reply has no accountDetails, the road goes straight to confirmation and
 * enrolment; where it lists only the card's own account, a currency has to be picked first.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { MultiCurrencyWalletFdm } from './provider';

const own = { accountId: 'own', primaryAccountFlag: true, enrollmentStatusFlag: true };

it.each([
  ['with the accounts that the bank chooses, where it tells none', undefined, 'nomaraenrollconfirm'],
  ['with a first currency, where the customer has no other account', [own], 'currency'],
])('turns the wallet on %s', async (_, accountDetails, next) => {
  const enrolment = 'multiCurrencyAccountEnrollment/C';
  const { calls } = startApp({
    services: {
      'nwallet/multiCurrencyAccountEligibility': {
        cardId: 'C',
        accountDetails,
        currencyDetails: [{ currencyCode: 'USD' }],
      },
      [enrolment]: { enrollmentStatusFlag: true },
    },
  });
  const wallet = TestBed.runInInjectionContext(() => new MultiCurrencyWalletFdm());
  await firstValueFrom(wallet.arrive({ params: {} }));
  expect(wallet.turnWallet({ payload: true })).toBe(next);
  // The second case ends at the choice of a currency; what follows is about enrolling without
  // known accounts.
  if (accountDetails) return;
  expect(await firstValueFrom(wallet.canEnrol())).toBe(true);
  expect(await firstValueFrom(wallet.enrollSelectedAccount())).toBe('nomarasuccesspage');
  // The body must not even hold an empty list of accounts.
  expect(calls.find(({ name }) => name === enrolment)?.body).toEqual({});
});
