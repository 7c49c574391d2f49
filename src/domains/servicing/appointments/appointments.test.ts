/*
 * Checks the plain functions behind a meeting, without Angular or a bank: how a start time is
 * read, which days are offered and when a topic is needed.
 */
import { expect, it } from 'vitest';
import { daysOf, isAboutSomething, type Office, showDate, showTime } from './appointment';

it("shows times by the branch's clock, whatever the phone's says", () => {
  // In Greenwich it is still Sunday.
  const startTime = '2026-12-28T07:05:00+08:00';
  // 07:05 at +08:00 is 23:05 on Sunday the 27th in Greenwich, so a conversion would change both
  // day and hour.
  expect([showDate(startTime), showTime(startTime)]).toEqual(['Monday, 28 December', '07:05']);
  expect([showDate(undefined), showTime(undefined)]).toEqual(['', '']);
});

it('offers the days on which a meeting can be', () => {
  // A Friday that is full, and a weekend.
  const office = {
    rangeMinDate: '2027-01-01',
    rangeMaxDate: '2027-01-05',
    disableDates: ['2027-01-01'],
  } as unknown as Office;
  // Of five days the 1st is disabled and the 2nd and 3rd are the weekend, which leaves two.
  expect(daysOf(office)).toEqual(['2027-01-04', '2027-01-05']);
});

it('wants to know what to talk about wherever there is something to choose', () => {
  const isEnough = (topics: readonly string[], ...chosen: string[]) =>
    isAboutSomething(chosen, { topics } as unknown as Office);
  expect([isEnough([]), isEnough(['Savings']), isEnough(['Savings'], 'Savings')]).toEqual([
    true,
    false,
    true,
  ]);
});
