import { expect, it } from 'vitest';
import type { AppUtils } from '#core/market/app-utils';
import { formatSortContributions, formatSortNOA, manualHyphenation } from './income';

const utils = {
  formatCurrencyHelper: (currency, amount) => `${currency ?? ''} ${String(amount)}`.trim(),
} as Pick<AppUtils, 'formatCurrencyHelper'>;

it('shows each assessed year, the latest first, with a dash for what was not earned', () => {
  const notice = { assessmentNoticeType: 'ORIGINAL', assessableIncomeInYear: '900', employmentIncome: '900' };
  const years = ['2021', '2023', '2022'].map((yearOfAssessment) => ({ ...notice, yearOfAssessment }));
  // This notice has no assessable income, so its year is left out altogether, though it would sort
  // first.
  const notices = [...years, { yearOfAssessment: '2024', assessmentNoticeType: 'ORIGINAL' }];
  const rows = formatSortNOA(['Employment', 'Trade'], notices, 'SGD', utils);
  expect(rows.map(({ year }) => year)).toEqual(['2023', '2022', '2021']);
  // Labels are matched to incomes by place: the second reads tradeIncome, which is absent here and
  // so becomes a dash.
  expect(rows[0]).toMatchObject({
    type: 'Original',
    accessableIncome: 'SGD 900',
    incomeBreakdown: [
      { label: 'Employment', value: 'SGD 900' },
      { label: 'Trade', value: '-' },
    ],
  });
});

it('shows what employers have paid in, the latest first', () => {
  const paid = (contributionDate: string) => ({
    contributionMonth: `${contributionDate.slice(0, 8)}01`,
    contributionDate,
    contributionAmount: '12.50',
    employerName: 'Northwind',
  });
  const rows = formatSortContributions([paid('2026-01-14'), paid('2026-02-13')], utils, {});
  // Northwind has 9 letters, over the default limit of 8, and is cut by fours into Nort, hwin and
  // d. As d is shorter than 3, the last two are joined and cut again into hw and ind.
  expect(rows).toEqual([
    ['Feb 2026', '13 Feb 2026', '12.50', 'Nort\u00adhw\u00adind'],
    ['Jan 2026', '14 Jan 2026', '12.50', 'Nort\u00adhw\u00adind'],
  ]);
});

// Only words beyond the limit are cut, into pieces of half of it. The last piece of elevenlette
// already has 3 letters and stays. A limit of 0 gives an empty text.
it.each([
  ['Northwin', 8, 3, 'Northwin'],
  ['ninelette', 8, 3, 'nine|le|tte'],
  ['elevenlette', 8, 3, 'elev|enle|tte'],
  ['one ninelette', 8, 3, 'one nine|le|tte'],
  ['ninelette', 0, 3, ''],
])('hyphenates "%s" beyond %i letters', (text, limit, least, hyphenated) => {
  expect(manualHyphenation(text, limit, least).replaceAll('\u00ad', '|')).toBe(hyphenated);
});
