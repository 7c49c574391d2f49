/*
 * Checks, case by case, at which page an investor begins and which return of a fund counts for a
 * period.
 */
import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { fundsIn } from '../shared/fund-readers';
import { earnedOver, startFor } from './rankings';

/**
 * Without gba he is not across the border, so each case adds only what changes the outcome.
 */
const retail = { isKrqFlow: false, servesRetailGba: false, hasExplorer: true };

// The KRQ flow wins even over GBA_ONLY, and hasExplorer matters only to those across the border.
it.each([
  [{ ...retail }, 'LvqEMF2'],
  [{ ...retail, gba: 'GBA_ONLY' }, 'LumoraFundExplorer'],
  [{ ...retail, gba: 'GBA_ONLY', isKrqFlow: true }, 'LvqEMF2'],
  [{ ...retail, gba: 'RETAIL_GBA', servesRetailGba: true }, 'LvqEMF2'],
  [{ ...retail, gba: 'RETAIL_GBA', hasExplorer: false }, 'R47FundExplorer'],
])('lets %j begin at %s', (investor, place) => expect(startFor(investor)).toBe(place));

// Three years come under two names here: the amount, 5, goes before the value, 4.
it.each([
  ['YTD', '7'],
  ['6M', '1.5'],
  ['1Y', '3'],
  ['3Y', '5'],
  ['10Y', undefined],
] as const)(
  'tells what a fund has brought over %s, by whichever name the bank has for it',
  (period, earned) => {
    const amount = (text: string) => text as unknown as UnreadAmount;
    const [fund] = fundsIn([
      {
        fundCode: 'F',
        yearToDateValue: amount('7'),
        sixMonthReturnValue: amount('1.5'),
        oneYearReturnValue: amount('3'),
        threeYearReturnAmount: amount('5'),
        threeYearReturnValue: amount('4'),
      },
    ]);
    expect(fund && earnedOver(fund, period)).toBe(earned);
  },
);
