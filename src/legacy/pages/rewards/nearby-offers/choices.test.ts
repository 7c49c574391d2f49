/*
 * Checks that getLBOMergedRulesObjects lays the stored choices over the record's categories and
 * falls back to the bare rules when the stored text is broken or "null". Each row gives the stored
 * text and the selection expected for Dining, which a later choice for Travel must leave alone.
 */
import { expect, it } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import { chooseCategory, getLBOMergedRulesObjects } from './choices';

const LBOCategoryRules = { Dining: { selection: 'true' }, Travel: { selection: 'true' } };

it.each([
  ['nothing', null, 'true'],
  ['a choice, and one of a category that is no more', '{"Dining":{"selection":"false"},"Fuel":{}}', 'false'],
  ['what nobody can read', '{"Dining', 'true'],
  ['no record', 'null', 'true'],
])('takes the market’s categories where the phone keeps %s', (_, kept, selection) => {
  localStorage.clear();
  if (kept !== null) localStorage.setItem('enrolledLBOCategories', kept);
  loadRecord({ LBOCategoryRules });
  expect(getLBOMergedRulesObjects()).toEqual({ ...LBOCategoryRules, Dining: { selection } });
  chooseCategory('Travel', false);
  expect(getLBOMergedRulesObjects()).toEqual({ Dining: { selection }, Travel: { selection: 'false' } });
});
