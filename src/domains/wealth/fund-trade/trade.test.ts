/*
 * Checks the rules for ordering a fund and the two providers that apply them. The rules are called
 * directly with small made-up relationships, while the providers run in a started app whose
 * services give fixed answers. Those tests put what they need into the shared FundTradeRoad or the
 * customer profile first, then create the provider and look at its answer or at the state it
 * leaves behind.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, type Observable } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import type { FundAccount, FundInvestor, ReviewedPurchase } from '../shared/fund-records';
import { withHolders } from '../shared/fund-accounts';
import { emptyHalves, type Halves } from '../shared/fund-draft';
import { FundTradeInvestorFdm } from './investor-provider';
import { FundTradeReviewFdm } from './review-provider';
import { FundTradeRoad } from './road';
import { isNewEnd, methodsFor } from './trade';

const account = { accountId: 'a' } as FundAccount;
/**
 * With these rules and the openings below, everything is allowed. Each case switches off just what
 * it is about, by spreading its own values over them.
 */
const rules = { isRspAcctSupported: true, individualRspTxnSupported: true };
const opening = { single: true, both: true };
const able = { canOrder: { once: true, monthly: true } };
const holding = { ...able, accounts: { once: [account], monthly: [] } };
/**
 * No accounts at all, so any method depends on whether the missing ones may be opened.
 */
const nothing = { ...able, accounts: { once: [], monthly: [] } };

// The columns are the name, the relationship, the market's own rules, its own opening rules and
// the methods expected. In the case without further accounts, the one for single orders is there
// and the one for savings plans is missing; as single is false it can't be opened, which rules out
// "monthly" and "both" and leaves "once".
it.each([
  ['who can open all', nothing, {}, {}, ['once', 'monthly', 'both']],
  [
    'who can only save at present',
    { canOrder: { once: false, monthly: true }, accounts: { once: [account], monthly: [account] } },
    {},
    {},
    ['monthly'],
  ],
  ['several people without an account', { ...nothing, isJoint: true }, {}, {}, []],
  ['who invests across the border', { ...nothing, isAcrossBorder: true }, {}, { noneAcrossBorder: true }, []],
  ['several people with one', { ...holding, isJoint: true }, {}, {}, ['once']],
  ['who can open no further account', holding, {}, { single: false }, ['once']],
  ['a market without savings plans', holding, { isRspAcctSupported: false }, {}, ['once']],
  [
    'one with savings plans beside an order',
    holding,
    { individualRspTxnSupported: false },
    {},
    ['once', 'both'],
  ],
])('lets %s invest %j', (_, relationship, ownRules, ownOpening, expected) => {
  // The made-up people have only the fields that matter to the rules, hence the cast by way of
  // unknown.
  const people = relationship as unknown as FundInvestor;
  // withHolders first fills in the accounts that the people have. With the bare empty halves, a
  // half with accounts but none chosen would count as unwanted, and its methods would drop out.
  const methods = methodsFor(
    people,
    withHolders(people, emptyHalves),
    { ...rules, ...ownRules },
    { ...opening, ...ownOpening },
  );
  expect(methods).toEqual(expected);
});

it('buys more of a fund into the account that holds it, unless he has chosen another', () => {
  // The holder comes second in the list, so a plain choice of the first account would fail this
  // test. It is missing from the monthly accounts, where the first one is expected instead.
  const [first, holder] = [account, { accountId: 'b' } as FundAccount];
  const people = {
    ...able,
    accounts: { once: [first, holder], monthly: [first] },
  } as unknown as FundInvestor;
  const isHolder = (one: FundAccount) => one === holder;
  expect(withHolders(people, emptyHalves, isHolder)).toMatchObject({
    once: { account: holder },
    monthly: { account: first },
  });
  // Here the customer has already chosen the account that doesn't hold the fund, and that choice
  // has to survive.
  const chosen: Halves = { ...emptyHalves, once: { account: first, payers: [] } };
  expect(withHolders(people, chosen, isHolder).once.account).toBe(first);
});

it('buys more into the account that a link names by another of its ids', async () => {
  // One account with two ids: the link below carries "u-b", whereas the relationships know it as
  // "b".
  const holder = { cloakedAccountNo: 'b', UUID: 'u-b' };
  startApp({
    services: {
      'mutualFund/getMutualFundDetails': { fundCode: 'F', isinCode: 'I' },
      'mutualFund/getMutualFundPricingDetails': { isinCode: 'I' },
      'mutualFund/getRelationshipsAndAccounts': {
        mutualFundAccountRelationship: ['a', 'b'].map((accountId) => ({ relationshipId: 'r', accountId })),
      },
      'mutualFund/checkInvestmentEligibility': {
        riskProfileExistsFlag: true,
        riskProfileValidFlag: true,
        knowledgeAndExperienceExistsFlag: true,
      },
      'mutualFund/inquiryMutualFundsEligibility': { mutualFundOrderEligibleFlag: true },
    },
  });
  // The profile is the one place in this test where both ids stand together, so it has to be set
  // before the link is followed.
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: '2', objAccountInfoTab: [{ cloakedAccountNo: 'a' }, holder] }],
  });
  // The provider gets its services through inject, which works only within an injection context.
  const trade = TestBed.runInInjectionContext(() => new FundTradeInvestorFdm());
  const params = { fundCode: 'F', accountId: 'u-b', HOLDINGS_ENTRANCE: 'BUY' };
  await firstValueFrom(trade.initMutualFundPayloadFromExplorer({ params }) as Observable<unknown>);
  expect(TestBed.inject(FundTradeRoad).state.once.account?.accountId).toBe('b');
});

// Both halves have an account on offer, but only the monthly one is chosen. The half for single
// orders is therefore unwanted, which also rules out "both". With neither chosen, nothing is left.
it('offers no order for an account that he has taken back', () => {
  const people = { ...able, accounts: { once: [account], monthly: [account] } } as unknown as FundInvestor;
  const chosen = { ...emptyHalves, monthly: { account, payers: [] } };
  expect(methodsFor(people, chosen, rules, opening)).toEqual(['monthly']);
  expect(methodsFor(people, emptyHalves, rules, opening)).toEqual([]);
});

// An open end is new only if there was a last day before. A plan that is to end, but has no day
// yet, isn't a new end, and neither is the same day again.
it.each([
  [{ isOpen: true }, undefined, false],
  [{ isOpen: false }, undefined, false],
  [{ isOpen: false, day: '2027-12-01' }, undefined, true],
  [{ isOpen: false, day: '2027-12-01' }, '2027-12-01', false],
  [{ isOpen: true }, '2027-12-01', true],
])('takes %j after %s for another end: %s', (end, lastDay, expected) => {
  expect(isNewEnd(end, lastDay)).toBe(expected);
});

it('says so where the bank takes no orders yet for the account that he has just opened', async () => {
  startApp({
    services: {
      'mutualFund/getRelationshipsAndAccounts': { mutualFundAccountRelationship: [{ relationshipId: 'r' }] },
      'mutualFund/checkInvestmentEligibility': {},
    },
  });
  // He has opened an account, yet the bank's answer above lists his relationship without any
  // account id.
  const relationship = { ...nothing, relationshipId: 'r', opened: 'MF_AND_RSP' } as unknown as FundInvestor;
  TestBed.inject(FundTradeRoad).set({ relationship });
  const trade = TestBed.runInInjectionContext(() => new FundTradeInvestorFdm());
  expect(await firstValueFrom(trade.findPayers())).toMatchObject({ key: 'untaken' });
});

// The first case sets both flags and shows which one wins: the check comes before the warning
// about the time horizon.
it.each([
  ['toBeChecked', { sttOrSct: true, investmentTimeHorizonFlag: true }],
  ['tooLong', { investmentTimeHorizonFlag: true }],
  ['now', {}],
])('sends an order only if the answer is "now": "%s" for %j', (expected, reviewed) => {
  startApp();
  TestBed.inject(FundTradeRoad).set({ reviewed: reviewed as ReviewedPurchase });
  const review = TestBed.runInInjectionContext(() => new FundTradeReviewFdm());
  expect(review.checkHorizon()).toBe(expected);
});
