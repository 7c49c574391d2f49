/*
 * Feeds `offerIn` a table of groups and replies and compares the eligibility that comes out,
 * without a customer profile.
 */
import { expect, it } from 'vitest';
import { type EnrolmentGroup, offerIn } from './enrolments';

it.each<[EnrolmentGroup, object, boolean | undefined]>([
  ['insuranceBundle', { HONGKONGID: 'S7412026' }, true],
  ['insuranceBundle', { HONGKONGID: '' }, false],
  ['lifestyleInsurance', { isEligibilitySuccess: true }, true],
  ['lifestyleInsurance', { isEligibilitySuccess: false }, false],
  ['lifestyleInsurance', { isEligibilitySuccess: 'Y' }, true],
  ['lifestyleInsurance', { isEligibilitySuccess: 'N' }, false],
  ['lifestyleInsurance', {}, undefined],
  ['homeInsurance', {}, true],
  ['homeInsurance', { isEligibilitySuccess: true, bankAccounts: [] }, false],
])('of %s, a reply of %j says who can have it', (group, told, isEligible) => {
  // One named account keeps a missing payer from deciding the outcome. `told` is spread last, so
  // the row with an empty `bankAccounts` replaces it and gets false.
  const payers = { cards: [], bankAccounts: [{ accountId: '1' }] };
  expect(offerIn(group, { currencyCode: 'HKD', ...payers, ...told }).isEligible).toBe(isEligible);
});
