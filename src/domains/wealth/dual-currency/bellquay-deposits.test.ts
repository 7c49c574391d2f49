/*
 * Checks how BellquayDeposits reads the bank's replies, with the app started on made-up answers
 * for each service. The cases cover who may place a deposit, customers without a fitting
 * relationship, the match between the bank's numbers and the profile's, and when the list of
 * holdings ends. Each test starts the app first, then injects the service and takes the first
 * value it gives.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { BellquayDeposits } from './bellquay-deposits';
import { isEligible, isHindered } from './rules';

// Each expected pair is isEligible, then isHindered. Both may be false: with one check passed and
// another not told, the customer is neither let in nor turned away. No entry names a verifyType,
// so each one stands for both kinds of check.
it.each([
  ['passed, whatever they were for', [{ successFlag: true }, { successFlag: true }], [true, false]],
  ['failed', [{ successFlag: true }, { successFlag: false }], [false, true]],
  ['not told', [{ successFlag: true }, {}], [false, false]],
  ['failed in part, and not told otherwise', [{ successFlag: false }, {}], [false, true]],
  ['not needed', undefined, [true, false]],
])('knows who may place a deposit where the checks are %s', async (_, verifyEntries, expected) => {
  startApp({
    services: {
      'premiumDeposits/eligibility': {
        details: [{ relationshipId: '1', verifyEntries }],
        relationshipDetails: [{ accountDetails: [{ relationshipId: '1', accountId: 'a' }] }],
      },
    },
  });
  const entry = await firstValueFrom(TestBed.inject(BellquayDeposits).getEligibility());
  expect(entry.relationshipDetails.map((one) => [isEligible(one), isHindered(one)])).toEqual([expected]);
});

// A missing list and an umbrella number of zeros both have to end in an empty list, not in an
// error.
it.each([
  ['no list of relationships', undefined],
  [
    'only one without an umbrella account',
    [{ depositUmbrellaAccountKey: { umbrellaAccountId: '0000000000' } }],
  ],
])('knows of a customer with %s that he has none for such deposits', async (_, relationshipDetails) => {
  startApp({ services: { 'premiumDeposits/eligibility': { details: [], relationshipDetails } } });
  const entry = await firstValueFrom(TestBed.inject(BellquayDeposits).getEligibility());
  expect(entry.relationshipDetails).toEqual([]);
});

// The bank says relationship '1', but account 'a' belongs to 'R1' in the profile, and 'R1' must
// win. The title and the joint flag are missing from the reply, so they have to come from the
// profile as well.
it('knows by its accounts who shares a relationship that the profile has under another number', async () => {
  const accountDetails = [{ relationshipId: '1', accountId: 'a', accountCurrencyCode: 'HKD' }];
  startApp({ services: { 'premiumDeposits/eligibility': { relationshipDetails: [{ accountDetails }] } } });
  const account = { cloakedAccountNo: 'a', cloakedRelNo: 'R1', relationshipType: 'JOT', accountName: 'Ours' };
  // Has to come before getEligibility, which reads the profile at the moment it is called.
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: '1', objAccountInfoTab: [account] }],
  });
  const entry = await firstValueFrom(TestBed.inject(BellquayDeposits).getEligibility());
  expect(entry.relationshipDetails).toMatchObject([
    { cloakedRelNo: 'R1', isJoint: true, relationshipTitle: 'Ours' },
  ]);
});

// Silence from the bank counts as "more" only where the page holds something.
it.each([
  [[{ accountId: 'a' }], undefined, true],
  [[{ accountId: 'a' }], false, false],
  [[], undefined, false],
])(
  'looks for more deposits after %o, of which the bank says %o: %s',
  async (premiumDeposits, hasMore, more) => {
    startApp({ services: { 'premiumDeposits/getHoldingPremiumDeposits': { premiumDeposits, hasMore } } });
    // The answer is fixed above, so these values only satisfy the type; "as const" keeps 'ACTIVE'
    // a literal for it.
    const query = {
      relationshipKey: [],
      categoryCode: 'ACTIVE',
      page: 1,
      showMaturingSoonDealOnlyFlag: false,
    } as const;
    const page = TestBed.inject(BellquayDeposits).getHoldingPremiumDeposits(query);
    expect((await firstValueFrom(page)).hasMore).toBe(more);
  },
);
