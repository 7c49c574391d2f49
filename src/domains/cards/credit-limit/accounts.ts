import { type Account, accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';

/**
 * Cards and credit lines whose limit can be raised, as the profile has them now. A card of which it says nothing is in
 * use.
 */
export const accountsToRaise = (profile: CustomerProfile | undefined): readonly Account[] => [
  ...accountsIn(profile, categories.cards).filter(
    ({ productAccountStatusCode: status, primarySupplementaryIndicator: kind }) =>
      (status || 'ACT') === 'ACT' && kind !== 'S',
  ),
  ...accountsIn(profile, categories.loans).filter(({ stmtType }) => stmtType === 'OV'),
];
