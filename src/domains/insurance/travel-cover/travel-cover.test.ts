/*
 * Checks the rules of travel cover: identity numbers, who is missing, ages, days, what an offer
 * allows and how it can be paid. Nearly all cases call plain functions with small records made by
 * hand; the last starts the app with prepared replies and asks DirectAsiaService. family, adult
 * and child are shared, so cases spread them into new objects and never change them.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { addDays, addMonths, today } from '#base/days';
import type { Decimal, UnreadAmount } from '#base/money';
import { categories } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import { DirectAsiaService } from './direct-asia-service';
import { getPaymentOptions } from './payment';
import { offerIn, sourceIn } from './readers';
import type { Offer } from './records';
import {
  canInsureOthers,
  emptyTraveller,
  hasWrongAge,
  isTravelNricValid,
  missingIn,
  othersIn,
} from './travellers';
import { emptyTrip, isChosen, startingOn } from './trip';

// For S1234567D the weighted digits add up to 106, which leaves 7 when divided by 11, and place 7
// of the residents' letters, counted from 0, is D. T starts from 4: 110 leaves 0, hence J. M isn't
// among the accepted first letters.
it.each([
  ['S1234567D', true],
  ['s1234567d', true],
  ['S1234567E', false],
  ['T1234567J', true],
  ['F1234567N', true],
  ['G1234567X', true],
  ['M1234567K', false],
  ['S123456D', false],
  ['S12345678D', false],
  ['S12E4567D', false],
])('knows whether %s can be an identity number: %s', (idNumber, expected) => {
  expect(isTravelNricValid(idNumber)).toBe(expected);
});

/**
 * Two adults and a child: beside a travelling policy holder one more adult is expected, and
 * without him two.
 */
const family = { ...emptyTrip('single'), coverType: 'Family', adults: 2, children: 1 } as const;
const adult = emptyTraveller('adult', family);
const child = emptyTraveller('child', family);

// Each row gives isTravelling, the others entered, the missing ages and how many are insured. With
// two of each age entered, one adult and one child count; an adult entered for Group doesn't count
// for Family.
it.each([
  [true, [], ['adult', 'child'], 0],
  [true, [child], ['adult'], 1],
  [true, [child, adult], [], 2],
  [false, [child, adult], ['adult'], 2],
  // The party has become smaller, or another one.
  [true, [adult, adult, child, child], [], 2],
  [true, [{ ...adult, coverType: 'Group' as const }, child], ['adult'], 1],
])(
  'while the policy holder travels (%s) with %j, %j are missing',
  (isTravelling, others, missing, insured) => {
    const party = { trip: family, isTravelling, others };
    expect(missingIn(party)).toEqual(missing);
    expect(othersIn(party)).toHaveLength(insured);
  },
);

it('takes nobody as an adult before his birthday', () => {
  // 216 months are 18 years. Born on that day he is an adult today; born a day later he isn't yet.
  const comesOfAge = addMonths(today(), -216);
  expect(hasWrongAge({ ...adult, dob: comesOfAge })).toBe(false);
  expect(hasWrongAge({ ...adult, dob: addDays(comesOfAge, 1) })).toBe(true);
  expect(hasWrongAge({ ...child, dob: comesOfAge })).toBe(true);
});

it('asks for the last day again once it can no longer stay', () => {
  // Both the first and the last day count, so a trip from 1 March may last until 10 March.
  const offer = { mostDaysOfTrip: 10 } as Offer;
  const destination = { id: 'ASEAN', value: 'Asia' };
  const trip = { ...family, destination, startsOn: '2027-03-01', endsOn: '2027-03-08' };
  expect(isChosen(startingOn(trip, '2027-03-08', offer))).toBe(true);
  // The start would lie after the end of 8 March, so the end is emptied.
  expect(isChosen(startingOn(trip, '2027-03-09', offer))).toBe(false);
  // Ten days from 20 February end on 1 March, so 8 March is too late and is emptied as well.
  expect(isChosen(startingOn(trip, '2027-02-20', offer))).toBe(false);
  expect(isChosen({ ...trip, coverage: 'annual', endsOn: '' })).toBe(true);
});

const region = [{ id: 'ASIA' }];
const residentStatuses = [{ id: '1' }];
const relationshipTypes = { Family: [{ relationshipTypeId: '3', relationshipTypeName: 'Spouse' }] };

it.each([
  [{}, ['Individual'], false],
  [{ relationshipTypes }, ['Individual'], false],
  [{ residentStatuses }, ['Individual'], false],
  [{ relationshipTypes, residentStatuses }, ['Family'], true],
])(
  'insures at least the policy holder where the bank says only %j of travellers',
  (told, types, hasOthers) => {
    const profile = { welcomeMessage: { userName: 'Kim Harper' } };
    const offer = offerIn({ travel: { region }, ...told }, profile);
    // Keeps the cover types that have a list at all. Individual has one even when the bank tells
    // nothing, but with nobody in it besides the policy holder, hence the false.
    const kinds = Object.entries(offer.relationshipTypes).flatMap(([type, list]) => (list ? type : []));
    expect([kinds, canInsureOthers(offer)]).toEqual([types, hasOthers]);
    expect(offer.policyHolder.firstName).toBe('Kim Harper');
  },
);

it('offers each way to pay for which the bank names something, and knows cards by the profile', () => {
  const cards = [{ cloakedAccountNo: 'c1', accountName: 'Platinum Card' }, { cloakedAccountNo: 'c2' }];
  const profile = { accountClusters: [{ catagoryCode: categories.cards, objAccountInfoTab: cards }] };
  // Turns each way to pay into its method and the joined ids of its sources.
  const options = (...told: Parameters<typeof sourceIn>[0][]) =>
    getPaymentOptions(told.map((one) => sourceIn(one, profile))).map(({ method, sources }) => [
      method,
      sources.map(({ sourceAccountId }) => sourceAccountId).join(),
    ]);
  // c1 appears twice, as a card and, having points to redeem, under point. a1 isn't among the
  // profile's cards and so counts as an account.
  expect(
    options(
      { sourceAccountId: 'c1', pointInfo: { redeemPoint: '500' } },
      { sourceAccountId: 'c2', availableBalance: '5' as unknown as UnreadAmount },
      { sourceAccountId: 'a1' },
    ),
  ).toEqual([
    ['card', 'c1,c2'],
    ['account', 'a1'],
    ['point', 'c1'],
  ]);
  // The profile doesn't know this one; its own type makes it a card.
  expect(options({ sourceAccountId: 'new', sourceAccountType: 'CARD' })).toEqual([['card', 'new']]);
  expect(sourceIn({ sourceAccountId: 'c1' }, profile).productName).toBe('Platinum Card');
});

it('says nothing of the money of a customer whose accounts the bank leaves out', async () => {
  const payersIn = (reply: object) => {
    startApp({ services: { 'travelCover/sourceAccountEligibility': reply } });
    return firstValueFrom(TestBed.inject(DirectAsiaService).getSourceAccounts('10.00' as Decimal));
  };
  // A reply without the list is a failure, while an empty list is an answer and becomes a
  // hindrance.
  await expect(payersIn({})).rejects.toThrow();
  // TestBed can't be configured again once something has been injected from it.
  TestBed.resetTestingModule();
  expect(await payersIn({ sourceAccounts: [] })).toEqual({ hindrance: 'accountsWithInsufficientFunds' });
});
