/*
 * Checks for which orders an offer holds and which offers are passed over, with the day given so
 * that today's date doesn't matter.
 */
import { expect, it } from 'vitest';
import { offerAmong } from './fund-campaign';

const offer = {
  campaignId: 'C',
  waveId: '1',
  promoCode: 'P',
  currency: 'usd',
  promoRate: '0.75',
  minValue: '1000',
  maxValue: '50000',
  startDate: '2027-01-01',
  endDate: '2027-03-01',
  installmentsRSP: '12',
};

it.each([
  [{}, undefined, 12],
  [{ method: '3' }, undefined, 12],
  [{ method: '1' }, 'once', undefined],
  [{ method: '-2' }, 'monthly', 12],
  [{ orderType: 'RSP' }, 'monthly', 12],
])('keeps an offer with %j to %s', (more, only, numberOfInstallments) => {
  // Method 0 leaves no half to order, so the first is skipped and the second must be found behind
  // it.
  const offers = [
    { ...offer, method: '0' },
    { ...offer, ...more },
  ] as unknown as Parameters<typeof offerAmong>[0];
  expect(offerAmong(offers, 'USD', '2027-02-01')).toMatchObject({ waveId: '1', only, numberOfInstallments });
  expect(offerAmong(offers.slice(0, 1), 'USD', '2027-02-01')).toBeUndefined();
  // The last day, 2027-03-01, would still count.
  expect(offerAmong(offers, 'USD', '2027-03-02')).toBeUndefined();
});
