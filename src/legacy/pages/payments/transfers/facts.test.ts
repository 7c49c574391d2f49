/*
 * Checks on small hand-made reviews what `toSign` passes on for a signature, and when `factsOf`
 * lists the debit separately.
 */
import { beforeEach, expect, it } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import { factsOf, type Review, toSign } from './facts';

beforeEach(() => loadRecord({ currentBusinessId: 'RU' }));

// The payee's own fields win: splitting the first description at ":" would give "Brook" and
// "Sons". The second drops its third part, and the third has no account to give.
it.each([
  [{ payeeDesc: 'Brook: Sons: 4081', payeeName: 'Brook: Sons', payeeAccount: '4081' }, 'Brook: Sons', '4081'],
  [{ payeeDesc: ' Ada Brook : 4081 : UK' }, 'Ada Brook', '4081'],
  [{ payeeDesc: 'Ada Brook' }, 'Ada Brook', ''],
])('lets the customer sign for %j', (selectedPayee, payeeName, beneficiaryAccountId) => {
  const adHoc = { isAdHocPayeeFlow: true, appRatingSubappId: 4, selectedPayee };
  expect(toSign(adHoc)).toMatchObject({
    payeeType: 'international',
    payeeName,
    beneficiaryAccountId,
  });
  expect(toSign({ ...adHoc, isAdHocPayeeFlow: false })).toBeUndefined();
  // A missing kind must not count as 0, for which `toSign` returns undefined and asks no
  // signature.
  for (const appRatingSubappId of [undefined, ''])
    expect(toSign({ ...adHoc, appRatingSubappId })?.payeeType).toBe('domestic');
});

it('tells what leaves the account where that is another sum', () => {
  const eur = { amount: '500.00', currency: 'EUR' };
  const told = (debit: Review['debit']) => factsOf({ payment: eur, debit }).map(({ value }) => value);
  expect(told({ amount: '49363.05', currency: 'RUB' })).toContain('RUB\u00a049\u00a0363,05');
  // The same sum in the same currency leaves the debit's row empty, so only the payment names EUR.
  expect(told(eur).filter((value) => value?.includes('EUR'))).toHaveLength(1);
});
