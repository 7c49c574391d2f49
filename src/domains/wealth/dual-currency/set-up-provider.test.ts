/*
 * Runs the real eligibility and set-up providers on prepared service answers, and checks that the
 * line with the exchange rate shows for a positive rate and stays away for a zero or missing one.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { BellquayEligibilityFdm } from './eligibility-provider';
import { BellquaySetUpFdm } from './set-up-provider';

/**
 * A CHPS account in HKD, so that USD is another currency, and with no relationship type that would
 * rule it out.
 */
const account = { accountId: 'a', relationshipId: '1', accountCurrencyCode: 'HKD', productCode: 'CHPS' };
const currencyOptionDetails = { strikePrice: '0.13', foreignExchangeChangePercentage: '0.5' };

it.each([
  ['0.128', true],
  ['0.00', false],
  [undefined, false],
])('shows the exchange rate %o: %o', async (foreignExchangeRate, isShown) => {
  startApp({
    services: {
      'premiumDeposits/eligibility': {
        details: [{ relationshipId: '1' }],
        relationshipDetails: [
          { depositUmbrellaAccountKey: { umbrellaAccountId: '7' }, accountDetails: [account] },
        ],
      },
      'premiumDeposits/rates': {
        foreignExchangeRate,
        tenors: [{ tenorCode: 'WEEK_1', rates: [{ interestRate: '7', currencyOptionDetails }] }],
      },
    },
  });
  // Both providers work on the same shared state. The eligibility check has to finish first,
  // because asking for rates needs the account it leaves there.
  const setUp = TestBed.runInInjectionContext(() => new BellquaySetUpFdm());
  const eligibility = TestBed.runInInjectionContext(() => new BellquayEligibilityFdm());
  expect(await firstValueFrom(eligibility.checkvcstatusWESL())).toBe('setup');
  await firstValueFrom(setUp.ebqAlternateCurrencyEvent({ payload: 'USD' }));
  expect(await firstValueFrom(setUp.getEbqSetUpSpotRateReference())).toHaveLength(isShown ? 1 : 0);
});
