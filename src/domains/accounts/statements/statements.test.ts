/*
 * Checks the helpers that name, group, date and tag account statements. Each case passes its
 * texts, market rules and relationships in as plain objects, so the tests share no state and can
 * run in any order. The later cases call `siteOf`, once directly and once on what `asProduct`
 * returns.
 */
import { expect, it } from 'vitest';
import { monthName } from './months';
import { filePrefix, sectionsOf, type StatementRelationship, yearsOf } from './relationship';
import { asProduct, siteOf } from './tags';

// OV and the unknown XX both fall back to the header label, so a new statement type still gets a
// usable file name.
it.each([
  ['VS', 'Card'],
  ['CS', 'Account'],
  ['OV', 'Statement'],
  ['XX', 'Statement'],
])('names the file of a statement of type "%s" %s', (type, prefix) => {
  const texts = {
    Txt_PDF_HeaderLabel: 'Statement',
    Txt_PDF_FileName_BS_Prefix: 'Account',
    Txt_PDF_FileName_CC_Prefix: 'Card',
  };
  expect(filePrefix(type, texts)).toBe(prefix);
});

it('offers closed cards only where the market does', () => {
  const open = { id: '1', stmtType: 'CC', isClosed: false } as StatementRelationship;
  const closed = { ...open, id: '2', isClosed: true };
  // The closed card goes in first, so `[['1'], ['2']]` shows that open cards lead by rule and not
  // by input order. With `false`, no empty section remains.
  const offered = (enableClosedCardStmt: boolean) =>
    sectionsOf([closed, open], enableClosedCardStmt).map(({ rows }) => rows.map(({ id }) => id));
  expect([offered(false), offered(true)]).toEqual([[['1']], [['1'], ['2']]]);
});

it('puts the latest year and month first', () => {
  // Neither keeping nor reversing this order gives the expected one, so the test needs a real sort
  // by year and by month.
  const dates = ['2025-11-30', '2026-01-31', '2025-12-31'];
  const years = yearsOf(dates.map((statementDate) => ({ statementId: statementDate, statementDate })));
  expect(years.map(({ months }) => months.map(({ statementDate }) => statementDate))).toEqual([
    ['2026-01-31'],
    ['2025-12-31', '2025-11-30'],
  ]);
});

it.each([
  ['en', true, 'December 2026'],
  ['zh', true, '2026年12月'],
  ['zh', false, 'December 2026'],
])(
  'names a month for who reads "%s", where the market has other languages: %s',
  (locale, isSupportedLocale, name) => {
    // The regional locale is the same in each case, so only the reader's language and
    // `isSupportedLocale` decide: "zh" without support reads English.
    const rules = {
      regionalDateFormatter: { dateFormatedLocale: 'zh-HK' },
      retailStatement: { isSupportedLocale },
    };
    expect(monthName('2026-12-31', locale, rules)).toBe(name);
  },
);

// Code 320 makes a credit line of a card only: with "BS" the same code stays "Banking".
it.each([
  ['CC', '11', 'Credit Card'],
  ['CC', '320', 'Orlavine Card'],
  ['BS', '320', 'Banking'],
])('tells analytics of a statement of type "%s" with code "%s": %s', (stmtType, productCode, site_name) => {
  expect(siteOf({ stmtType, productCode } as StatementRelationship)).toMatchObject({ site_name });
});

it("calls a credit line what the market's rules do", () => {
  const rules = {
    loansProducts: { config: [{ productType: 'RLN', apiResponseWrapper: 'orlavineAccount' }] },
  };
  // RLN matches the rule, so `asProduct` turns BS into OV; DDA matches none and keeps BS.
  const sites = ['RLN', 'DDA'].map((type) =>
    siteOf(asProduct({ stmtType: 'BS' } as StatementRelationship, type, rules)),
  );
  expect(sites.map(({ site_name }) => site_name)).toEqual(['Orlavine Card', 'Banking']);
});
