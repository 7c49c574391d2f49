/*
 * Runs WalletApi against an app whose bank answers are given as data, and checks which operations
 * it calls and what it makes of the replies. One test covers the body sent when no accounts are
 * chosen, the other the operation picked under the market's rules.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { startApp } from '#core/testing/screen';
import { WalletApi } from './wallet-api';

it('leaves it to the bank on which accounts a wallet draws', async () => {
  const { calls } = startApp({
    services: { 'multiCurrencyAccountEnrollment/C': { enrollmentStatusFlag: true } },
  });
  await firstValueFrom(TestBed.inject(WalletApi).multiCurrencyAccountEnrollment1('C', [], true));
  // toEqual passes over keys that are undefined, so an undefined account in the body counts as no
  // account at all.
  expect(calls).toEqual([{ name: 'multiCurrencyAccountEnrollment/C', body: { autoTopUpFlag: true } }]);
});

it.each([
  [
    { gwEnabled: true },
    'multiCurrencyAccountEligibilityV2',
    { multiCurrencyAccountEligibility: [{ cardId: 'C' }] },
  ],
  [{}, 'multiCurrencyAccountEligibility', { cardId: 'C' }],
])('asks for the wallets of all cards only under the rules %o', async (rules, operation, answer) => {
  const { calls } = startApp({ services: { [`nwallet/${operation}`]: answer } });
  // Several cards need gwEnabled too: the row without it falls back to the operation for one card.
  const nomara = { gwMultipleDebitCardSupported: true, ...rules };
  const lumora = { nomara, functionsEligible: { nomara: { enable: true } } };
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ lumora }));
  const reply = await firstValueFrom(TestBed.inject(WalletApi).getMultiCurrencyAccountEligibility());
  expect(reply).toMatchObject([{ cardId: 'C' }]);
  expect(calls.map(({ name }) => name)).toEqual([`nwallet/${operation}`]);
});
