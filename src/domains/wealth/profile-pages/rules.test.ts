/*
 * These tables of cases pin down the rules that decide what an investor may do and which page
 * comes next. Each row gives the input and the page, text or flags expected of it, with most rows
 * sitting just on or beside a boundary.
 */
import { expect, it } from 'vitest';
import {
  confirmToProceed,
  introductionTo,
  limitReached,
  mapLowerRatingPageObjFromApi,
  pageAfter,
} from './rules';

// The limits are 2 a day and 5 a month, and reaching one is still allowed: only 3 or 6 is over.
// When both are exceeded, the daily text wins because it is checked first. A count that can't be
// read as a number blocks nobody.
it.each([
  ['as many as allowed', 2, 5, undefined],
  ['too many today, and this month', '3', 6, 'Txt_DailyUpdateNotificationStatus'],
  ['too many this month', 1, '6', 'Txt_MonthlyUpdateNotificationStatus'],
  ['an unknown number', undefined, 'many', undefined],
])('lets a profile be updated after %s: %s, %s', (_, today, month, text) => {
  const limits = { daySessionProfileCountLimit: '2', daySessionProfileFrequencyLimit: 5 };
  expect(limitReached({ ...limits, daySessionProfileCount: today, daySessionProfileFrequency: month })).toBe(
    text,
  );
});

// Six months after 27 June is 27 December, the day used as now, and that day still counts. One day
// earlier falls outside, and so does a date that can't be read.
it.each([
  ['2026-06-27', 'BEFORE_YOU_PROCEED'],
  ['2026-06-26', 'BEFORE_YOU_START'],
  ['some day', 'BEFORE_YOU_START'],
])('asks whether anything has changed since %s: %s', (profileDate, page) => {
  expect(introductionTo({ profileDate }, '2026-12-27')).toBe(page);
});

// A profile counts only with both dates, so the second row is treated as having none.
it.each([
  [{ profileDate: '2026-01-01', expiryDate: '2027-01-01' }, false, 'LUMORA_IRPFNA_INQUIRY'],
  [{ profileDate: '2026-01-01' }, true, 'LUMORA_IRPFNA_FIRSTIRP'],
  [{}, false, 'LUMORA_IRPFNA_NIL'],
])('leads whoever has the profile %j on', (existingRiskProfileDetails, isFirstIRPSupported, page) => {
  expect(pageAfter({ existingRiskProfileDetails }, { isFirstIRPSupported })).toBe(page);
});

it.each([
  ['N', false, {}, 'fnaInquiry'],
  ['Y', false, {}, 'fnasum'],
  ['N', true, {}, 'irpfnasum'],
  ['N', false, { enableSplitIRPeFNA: true }, 'irpfnasum'],
])('asks for his needs after the profile: %s, %s, %j', (fnaStatus, isJoint, rule, page) => {
  expect(confirmToProceed({ existingRiskProfileDetails: {}, fnaStatus, needs: {} }, isJoint, rule)).toBe(
    page,
  );
});

it('offers the rating that follows from the answers, and lower ones', () => {
  const rated = {
    sessionId: '',
    calculatedRiskScore: '2',
    calculatedRiskRatingDescription: 'Careful',
    profileMasterDetail: ['1', '2', '3'].map((one) => ({
      investmentRiskRating: one,
      investmentRiskDescription: 'Name',
    })),
    warnings: [],
  };
  // The descriptions are dropped here, so it doesn't matter that all three are alike. Rating "2"
  // stands at place 1, and only place 2 lies above it.
  const offered = mapLowerRatingPageObjFromApi(rated).map(({ isChosen, isDisabled }) => [
    isChosen,
    isDisabled,
  ]);
  expect(offered).toEqual([
    [false, false],
    [true, false],
    [false, true],
  ]);
});
