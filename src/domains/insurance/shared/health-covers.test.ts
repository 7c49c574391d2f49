import { expect, it } from 'vitest';
import { payersToChoose } from './health-covers';
import type { Payer } from './policy';

const some = (count: number) => Array.from({ length: count }, () => ({}) as Payer);

it.each([
  [0, 0, false, false],
  [1, 0, false, false],
  [0, 1, false, false],
  [1, 1, true, true],
  [3, 0, true, false],
  [0, 2, false, true],
])(
  '%i cards and %i accounts leave a choice where there are several',
  (cards, accounts, byCard, fromAccount) => {
    const choice = payersToChoose({ cards: some(cards), bankAccounts: some(accounts) });
    expect(choice).toEqual({ byCard, fromAccount });
  },
);
