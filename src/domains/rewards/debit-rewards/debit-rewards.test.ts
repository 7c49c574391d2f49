/*
 * Checks that the different shapes of `newBonusProgram` all end in one.
 */
import { expect, it } from 'vitest';
import { bonusProgramsData } from './debit-rewards';

const program = { bonusProgramCode: 'A', bonusProgramDescription: 'More', bonusProgramEndDate: '2027-01-31' };
const months = { currentMonthTotalPointBalance: 1, lastMonthTotalPointBalance: 2 };

// The last column is the limit: none stated with one programme gives 1, '0' stays 0, and 2 without
// a programme gives 0.
it.each([
  [undefined, [], 0],
  [[program], [program], 1],
  [{ bonusPrograms: [program], maxAllowedCategories: '0' }, [program], 0],
  [{ maxAllowedCategories: 2 }, [], 0],
])('reads the programmes that %j brings', (newBonusProgram, bonusPrograms, maxAllowedCategories) => {
  expect(bonusProgramsData({ ...months, newBonusProgram })).toEqual({
    ...months,
    activeBonusPrograms: [],
    inactiveBonusPrograms: [],
    newBonusProgram: { bonusPrograms, maxAllowedCategories },
  });
});
