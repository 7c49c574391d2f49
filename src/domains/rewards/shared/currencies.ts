/** In what cards earn: the bank's codes, and the word by which the texts of each kind end. */
const kinds = {
  POINTS: { codes: ['PTS', 'POINTS'], name: 'Points' },
  MILES: { codes: ['MLS', 'MILES'], name: 'Miles' },
  SMRT: { codes: ['SMR', 'SMRT', 'SMRT_DOLLARS'], name: 'SMRT' },
  CASHBACK: { codes: ['CBK', 'CASHBACK', 'CASH'], name: 'CashBack' },
  M1REBATE: { codes: ['M1R', 'M1REBATE', 'REBATE'], name: 'M1Rebate' },
  RUBLES: { codes: ['RUBLES'], name: 'Rubles' },
  BONUSES: { codes: ['BONUSES'], name: 'Bonuses' },
  SELECTS: { codes: ['SELECTS'], name: 'Selects' },
  COBRAND: { codes: ['COBRAND'], name: 'Cobrand' },
  CLUBPOINTS: { codes: ['CLUB_POINTS'], name: 'ClubPoints' },
  /** One that the bank has learnt since. */
  OTHER: { codes: [], name: 'Other' },
} as const;

export type Earned = keyof typeof kinds;
export type EarnedName = (typeof kinds)[Earned]['name'];

const words = ['Points', 'Miles', 'SMRT', 'CashBack', 'M1Rebate'] as const;
/** Most pages have texts for these alone, and one for all others. */
export type EarnedWord = (typeof words)[number] | 'Other';

/** By the bank's `rewardCategoryCode`. */
export function earnedKind(rewardCategoryCode = ''): Earned {
  const isKind = (kind: Earned) => (kinds[kind].codes as readonly string[]).includes(rewardCategoryCode);
  return (Object.keys(kinds) as Earned[]).find(isKind) ?? 'OTHER';
}

/** It has cents, as money has. */
export const isAsGoodAsMoney = (rewardCategoryCode?: string): boolean =>
  ['CASHBACK', 'SMRT', 'M1REBATE'].includes(earnedKind(rewardCategoryCode));

/** Beside how much of it there is. */
export const earnedIcon = (rewardCategoryCode?: string) =>
  earnedKind(rewardCategoryCode) === 'MILES' ? 'plane' : 'star';

export const earnedName = (rewardCategoryCode?: string): EarnedName =>
  kinds[earnedKind(rewardCategoryCode)].name;

export function earnedWord(rewardCategoryCode?: string): EarnedWord {
  const name = earnedName(rewardCategoryCode);
  return words.find((word) => word === name) ?? 'Other';
}
