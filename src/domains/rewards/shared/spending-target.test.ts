import { expect, it } from 'vitest';
import { leftToSpend, shareSpent } from './spending-target';

it.each([
  ['0', 0, '1500'],
  ['1499.99', 99, '0.01'],
  ['1500', 100, '0'],
  ['9000.5', 100, '0'],
])('of 1500, %s is %i percent, with %s to go', (spent, share, left) => {
  const goal = { currencyCode: 'RUB', target: '1500', spent };
  expect([shareSpent(goal), leftToSpend(goal)?.toFixed()]).toEqual([share, left]);
});
