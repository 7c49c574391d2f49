/*
 * Runs the two wallet providers against made-up services, from the tap on the switch to the bank's
 * yes. The two cases differ only in the accounts told for the card.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { MultiCurrencyWalletFdm } from './provider';
import { WalletSwitchesFdm } from './switches-provider';

/**
 * The card's own account can't be linked, so with it alone the way leads to a further currency,
 * here USD.
 */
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
  const switches = TestBed.runInInjectionContext(() => new WalletSwitchesFdm());
  // The arrival loads the card into the visit, on which the switches rest.
  await firstValueFrom(wallet.arrive({ params: {} }));
  expect(switches.turnWallet({ payload: true })).toBe(next);
  // The second case ends here, as its next step is a currency and not an enrolment.
  if (accountDetails) return;
  expect(await firstValueFrom(switches.canEnrol())).toBe(true);
  expect(await firstValueFrom(switches.enrollSelectedAccount())).toBe('nomarasuccesspage');
  // The empty body names no account, which leaves the choice to the bank.
  expect(calls.find(({ name }) => name === enrolment)?.body).toEqual({});
});
