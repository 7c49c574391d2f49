import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import type { DebitAccount } from './records';
import { TimeDeposits } from './time-deposits';

it.each([
  ['has one', [{ tenor: 'M03', interestRate: '2.1' }], true],
  ['has none', [], false],
])('opens the plan only where a deposit %s that can be chosen', async (_, tenorRates, isOpen) => {
  startApp({ services: { 'timeDeposit/interestRates': { rateDetails: [{ currency: 'AUD', tenorRates }] } } });
  const payer = { accountId: '1', accountCurrencyCode: 'AUD', relationshipId: '1' } as DebitAccount;
  const rates = firstValueFrom(TestBed.inject(TimeDeposits).getRates(payer, 'AUD'));
  expect(
    await rates.then(
      () => true,
      () => false,
    ),
  ).toBe(isOpen);
});
