/** In what cards earn, and the word by which the texts of each kind end. */
const kinds = {
  POINTS: { codes: ['PTS', 'POINTS'], word: 'Points' },
  MILES: { codes: ['MLS', 'MILES'], word: 'Miles' },
  SMRT: { codes: ['SMR', 'SMRT', 'SMRT_DOLLARS'], word: 'SMRT' },
  CASHBACK: { codes: ['CBK', 'CASHBACK', 'CASH'], word: 'CashBack' },
  M1REBATE: { codes: ['M1R', 'M1REBATE', 'REBATE'], word: 'M1Rebate' },
} as const;

export type Earned = keyof typeof kinds;
export type EarnedWord = (typeof kinds)[Earned]['word'];

/** By the bank's `rewardCategoryCode`. What has no kind of its own reads as points. */
export function earnedKind(rewardCategoryCode = ''): Earned {
  const isKind = (kind: Earned) => (kinds[kind].codes as readonly string[]).includes(rewardCategoryCode);
  return (Object.keys(kinds) as Earned[]).find(isKind) ?? 'POINTS';
}

export const earnedWord = (rewardCategoryCode?: string): EarnedWord =>
  kinds[earnedKind(rewardCategoryCode)].word;
