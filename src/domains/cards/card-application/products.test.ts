/*
 * Pins down two choices in table form: which cards cardsIn takes from a market's content for a
 * segment, and whether a profile qualifies for cards and for loans.
 */
import { expect, it } from 'vitest';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { cardsIn, isForCards, isForLoans } from './products';

const card = (title: string) => ({ [title]: { title, productDetails: { productCode: title } } });
/**
 * Plain lies at the top level, the others under a segment's key. SOLVANE and ZORV_KRQ both have no
 * key here, yet the first falls back to Usual and the second gets nothing.
 */
const drawer = { ...card('Plain'), zorvNonKRQ: card('Usual'), VELGRAVE: card('Reserve') };

it.each([
  ['all that the market has', drawer, false, 'VELGRAVE', ['Plain']],
  ['his segment’s', drawer, true, 'VELGRAVE', ['Reserve']],
  ['the usual ones where his segment has none', drawer, true, 'SOLVANE', ['Usual']],
  ['none but its own to digital wealth', drawer, true, 'ZORV_KRQ', []],
])('a customer is shown %s', (_, all, isBySegment, segment, titles) => {
  expect(cardsIn(all, isBySegment, segment).map(({ title }) => title)).toEqual(titles);
});

/**
 * Qualifies for both offers as it stands, so each case below changes only what it is about. The
 * age limit is the string 'true', not a boolean.
 */
const profile = {
  customerInLoansCrossSellAgeLimit: 'true',
  customerEligibleForCrossSellFlag: true,
  activeRetailAccountsFlag: true,
} as CustomerProfile;

// The last column holds cards first, then loans. An active card rules out loans even beside an
// account: [true, false].
it.each<[string, Partial<CustomerProfile>, [boolean, boolean]]>([
  ['who has an account', {}, [true, true]],
  [
    'who has a card alone',
    { activeRetailAccountsFlag: false, activeCreditCardAccountsFlag: true },
    [true, false],
  ],
  ['who has a card, too', { activeCreditCardAccountsFlag: true }, [true, false]],
  ['from abroad', { isCustomerForeigner: true }, [false, false]],
  ['of another age', { customerInLoansCrossSellAgeLimit: 'false' }, [false, false]],
])('offers cards and loans to a customer %s', (_, change, offered) => {
  const customer = { ...profile, ...change };
  expect([isForCards(customer), isForLoans(customer)]).toEqual(offered);
});
