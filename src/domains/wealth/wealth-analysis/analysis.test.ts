/*
 * Checks the sums, labels and comparisons of the wealth analysis, and the readers that turn the
 * bank's replies into records. Most cases call plain functions with small made-up figures; the
 * last one goes through the API with an app and prepared replies. A thread through many of them is
 * the difference between nothing and unknown: a figure that the bank leaves out must not turn into
 * a zero.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import type { Decimal, UnreadAmount } from '#base/money';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { startApp } from '#core/testing/screen';
import {
  changeOver,
  compareShares,
  formatXAxisLabelforYTD,
  gainsOf,
  likeness,
  modelsIn,
  riskLabel,
} from './analysis';
import { facilitiesIn, modelsFrom, returnsIn } from './readers';
import type { InvestmentReturns } from './records';
import content from './texts/wealthanalysis.en.json';
import { compared, WealthAnalysisApi } from './wealth-analysis-api';

/**
 * Only a cast for the type checker, so figures have to be written as the bank would send them.
 */
const amount = (figure: string) => figure as Decimal;

it('adds up exactly what the customer has, and what it has brought', () => {
  const had = (investments: string, deposits: string) => ({
    date: today(),
    investmentAmount: amount(investments),
    depositAmount: amount(deposits),
  });
  // The first point holds 1.10 and the last 1.30, and the 18 between them doesn't count. Plain
  // numbers would give 0.19999999999999996.
  expect(changeOver([had('0.10', '1'), had('9', '9'), had('0.20', '1.10')])?.toFixed()).toBe('0.2');
  // The last point lacks its investments, so its total is unknown and with it the change.
  expect(changeOver([had('1', '1'), { date: today(), depositAmount: amount('1') }])).toBeUndefined();
  const one = {
    marketValue: amount('10.10'),
    investedAmount: amount('9'),
    unrealizedGainLossAmount: amount('1.20'),
    realizedGainLossAmount: amount('-0.10'),
  };
  // Each brings 1.20 less 0.10, which is 1.10, and two of them 2.2.
  expect(gainsOf([one, one]).gain?.toFixed()).toBe('2.2');
  // An empty record still counts as holding something, so its missing figures make the whole gain
  // unknown.
  expect(gainsOf([one, {}]).gain).toBeUndefined();
  // Who has sold all adds what that has brought, and nothing else.
  const { gain, worth } = gainsOf([one, { isRealizedOnly: true, realizedGainLossAmount: amount('5') }]);
  // Unrealized stays at 1.20, since whoever sold all is left out there. Realized is 5 less 0.10,
  // which is 4.90, and together they make 6.1. The worth is that of the first alone.
  expect([gain?.toFixed(), worth?.toFixed()]).toEqual(['6.1', '10.1']);
});

// Undefined means that there is no profile, null that it couldn't be told. On its last day a
// profile still holds.
it.each([
  [undefined, 'No risk profile yet'],
  [null, "We can't show the risk profile now"],
  [{ riskRating: '3', riskExpiryDate: addDays(today(), -1) }, 'Risk profile expired'],
  [{ riskRating: '3', riskExpiryDate: today() }, 'Balanced'],
])('names the risk profile %o', (riskProfile, label) => {
  expect(riskLabel({ riskProfile } as InvestmentReturns, content.wealthanalysis.wealthanalysis_300)).toBe(
    label,
  );
});

// Five points bear labels at 1, 3 and 5, eight at 1, 4 and 7. Two have no entry in the table, so
// both are labelled.
it.each([
  [5, ['Jan 2026', '', 'Mar 2026', '', 'May 2026']],
  [8, ['Jan 2026', '', '', 'Apr 2026', '', '', 'Jul 2026', '']],
  [2, ['Jan 2026', 'Feb 2026']],
])('labels the months of a year with %i points', (count, labels) => {
  // The zero is written into the month, so this makes proper days for up to nine points only.
  const days = Array.from({ length: count }, (_, place) => `2026-0${place + 1}-28`);
  const names = content.wealthanalysis.wealthanalysis_200.Txt_MonthNames;
  expect(formatXAxisLabelforYTD(days, names)).toEqual(labels);
});

it('puts the shares of the customer beside those of a model', () => {
  const [shares, bonds, cash] = ['Shares', 'Bonds', 'Money market'].map((name) => ({ name, percentage: 50 }));
  // Tells the compiler that the three are there, as destructuring a mapped array doesn't prove it.
  if (!shares || !bonds || !cash) throw new Error('Three are named');
  const rows = compareShares([shares, bonds], [cash, bonds]);
  // Only the overlap counts: 0 for shares, 50 for bonds and 0 for the money market.
  expect(likeness(rows)).toBe(50);
  expect(rows).toEqual([
    { name: 'Shares', you: 50, model: 0 },
    { name: 'Bonds', you: 50, model: 50 },
    { name: 'Money market', you: 0, model: 50 },
  ]);
  // An empty model is unknown, not a model with 0 percent of everything. Hence undefined, and no
  // likeness.
  const unknown = compareShares([shares], []);
  expect([unknown, likeness(unknown)]).toEqual([[{ name: 'Shares', you: 50, model: undefined }], undefined]);
});

it('reads the figures of the model that suits the investor, period by period', () => {
  const series = (timePeriod: string[], value: string[]) => ({ timePeriod, value });
  const given = {
    key: 'P4',
    historicalYearlyReturns: series(['2024', '2025'], ['3.1', '-1']),
    annualizedReturn: series(['1Y', '5Y'], ['2', '4']),
    volatility: series(['5Y'], ['7']),
  };
  // P1 stands first and must still be passed over, because the rating is 4. The cash model is kept
  // whatever the rating.
  const riskRating = [{ key: 'P1' }, given, { key: 'MPCash' }];
  const [model, cash] = modelsFrom({ riskRating }, '4', String).riskRating;
  expect([model?.key, cash?.key]).toEqual(['P4', 'MPCash']);
  expect(model?.historicalYearlyReturns).toEqual([
    { year: 2024, value: '3.1' },
    { year: 2025, value: '-1' },
  ]);
  // Volatility is given for five years only, yet the 7 stands beside the return over one year as
  // well.
  expect(model?.statistics).toEqual([
    { years: 1, annualizedReturn: '2', volatility: '7' },
    { years: 5, annualizedReturn: '4', volatility: '7' },
  ]);
});

// In the second case P4 doesn't suit a rating of 1, so no model is left and the most careful
// rating makes him too careful. In the third there is no model either, but a rating of 4 doesn't.
it.each([
  ['4', ['P4', 'MPCash'], 'P4', false],
  ['1', ['P4', 'MPCash'], undefined, true],
  // The bank has none for him now, which says nothing of how careful he is.
  ['4', ['P1', 'MPCash'], undefined, false],
])('finds for a rating of %s among %o the model %s', (rating, keys, key, isTooCareful) => {
  const models = modelsFrom({ riskRating: keys.map((one) => ({ key: one })) }, rating, String);
  const found = modelsIn(models);
  expect([found.model?.key, found.isTooCareful]).toEqual([key, isTooCareful]);
  // Whether the comparison is made with cash follows from that same flag, not merely from the lack
  // of a model.
  expect(compared(undefined, models)).toMatchObject({ isCash: isTooCareful });
});

it('names a loan for those whose it is, and no other', () => {
  const customerRelationship = [{ relationshipType: 'SOLE_OWNER', relationshipTitle: 'Ada' }];
  // J is known to the profile through cloakedRelNo, while A is known nowhere but in the loans.
  const titlesOf = (...ids: string[]) =>
    facilitiesIn(
      { customerRelationship, creditFacilities: ids.map((relationshipId) => ({ relationshipId })) },
      'SGD',
      {
        accountClusters: [
          { catagoryCode: '2', objAccountInfoTab: [{ cloakedRelNo: 'J', accountName: 'Ada and Ben' }] },
        ],
      } as unknown as CustomerProfile,
    ).map(({ relationshipTitle }) => relationshipTitle);
  // A loan that stands alone can take the sole owner's title.
  expect(titlesOf('A')).toEqual(['Ada']);
  // With two, the title could belong to either, so A stays without a name, and J gets the one of
  // its account.
  expect(titlesOf('A', 'J')).toEqual(['', 'Ada and Ben']);
  // A reply without the list of loans is an error, and mustn't pass for a customer who has none.
  expect(() => facilitiesIn({ customerRelationship }, 'SGD')).toThrow();
});

// A is profiled but has no gains, so only B is left. The returns are empty, which costs B its
// return but not its worth.
it('tells what a relationship has gained without its returns, and leaves out who has never invested', () => {
  const profiled = ['A', 'B'].map((relationshipId) => ({ relationshipId }));
  const gains = {
    relationshipList: [
      { relationshipId: 'B', relationshipTitle: 'Both', marketValueAmount: '12' as unknown as UnreadAmount },
    ],
  };
  const [only, ...others] = returnsIn(profiled, gains, {}, 'SGD');
  expect([only?.relationshipTitle, only?.marketValue, only?.moneyWeightedReturn]).toEqual([
    'Both',
    '12',
    undefined,
  ]);
  expect(others).toEqual([]);
});

it('shows investments also of somebody who was never asked how much risk suits him', async () => {
  // The id and the amount come as numbers here, and the amount has to end up as the text '12'.
  const relationshipList = [{ relationshipId: 7, relationshipTitle: 'Ada', marketValueAmount: 12 }];
  startApp({
    services: {
      'wealthDashboard/investmentProfileSummaryForIRP': { riskProfileList: [] },
      'wealthAnalysis/totalInvestmentGainLoss': { relationshipList },
      'wealthAnalysis/moneyWeightedReturns': { relationshipList: [] },
    },
  });
  const found = await firstValueFrom(TestBed.inject(WealthAnalysisApi).getMoneyWeightedReturns());
  // The empty list of risk profiles leaves riskProfile undefined, not null, as the bank did
  // answer.
  expect(found).toMatchObject([{ relationshipTitle: 'Ada', marketValue: '12', riskProfile: undefined }]);
});
