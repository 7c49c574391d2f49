/*
 * Tests three helpers of the advisor reports: the sorting of date pairs, the countdown that looks
 * again at zero, and the grouping of reports by relationship. The countdown runs on fake timers,
 * so a minute passes at once.
 */
import { EMPTY, tap } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { countingDown, groupsIn, sortDates } from './advisor-reports';

it('pairs the dates in their order, and leaves each its year', () => {
  expect(
    sortDates([
      { fromDate: '2025-12-30', toDate: '2026-03-31' },
      { fromDate: '2025-06-30', toDate: '2025-09-30' },
      { fromDate: '2025-09-30', toDate: '2025-12-30' },
    ]),
  ).toEqual([
    { fromDate: '2025-06-30', toDate: '2025-09-30' },
    { fromDate: '2025-09-30', toDate: '2025-12-30' },
    { fromDate: '2025-12-30', toDate: '2026-03-31' },
  ]);
});

it('looks again at zero, starts over, and stops for whoever has put his phone down', () => {
  vi.useFakeTimers();
  const seen: (number | string)[] = [];
  // Completes at once without a value, so only the tap leaves a trace of each look.
  const lookAgain = EMPTY.pipe(tap({ complete: () => seen.push('looks') }));
  countingDown(2, lookAgain).subscribe({
    next: (left) => seen.push(left),
    complete: () => seen.push('rests'),
  });
  // Two seconds cover one round from 2: the 2 comes on subscribing, 1 and 0 follow a second apart,
  // and the look comes with the zero.
  vi.advanceTimersByTime(2000);
  expect(seen).toEqual([2, 1, 0, 'looks']);
  vi.advanceTimersByTime(60_000);
  expect(seen.slice(4, 8)).toEqual([2, 1, 0, 'looks']);
  expect(seen.at(-1)).toBe('rests');
  vi.useRealTimers();
});

it('gives each relationship its reports, by the part of its number that is never masked', () => {
  const relationships = ['5000047110', '5000047120'].map((displayRelationshipNumber) => ({
    displayRelationshipNumber,
    relationshipId: displayRelationshipNumber,
    relationshipName: '',
  }));
  const report = { reportId: 'R', fromDate: '31/03/2026', toDate: '30 Jun 2026', isReady: true };
  const groupOf = (displayRelationshipNumber?: string) => ({
    relationshipNumbers: [{ displayRelationshipNumber }],
    reports: [report],
  });
  // Gives the number of reports for each relationship in order, and last the number that fit none.
  const countIn = (...relationshipKey: ReturnType<typeof groupOf>[]) => {
    const { relationshipKey: groups, others } = groupsIn({ relationshipKey }, relationships);
    return [...groups.map(({ reports }) => reports.length), others.length];
  };
  // The unmasked 4712 stands at the sixth to ninth digits. There 5000047110 has 4711 and
  // 5000047120 has 4712, so the report goes to the second.
  expect(countIn(groupOf('XXXXX4712X'))).toEqual([0, 1, 0]);
  expect(countIn()).toEqual([0, 0, 0]);
  // What belongs to none of them is listed, too.
  expect(countIn(groupOf('XXXXX9999X'), groupOf())).toEqual([0, 0, 2]);
});
