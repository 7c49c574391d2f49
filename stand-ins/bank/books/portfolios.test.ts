import { expect, it } from 'vitest';
import { sum } from './amounts';
import { fundOf } from './funds';
import { portfolioCurrency, portfolios, shareOut, termsOf } from './portfolios';

it.each(portfolios)('makes $name whole, of funds that suit its investors', ({ risk, parts }) => {
  expect(parts.reduce((all, { percent }) => all + percent, 0)).toBe(100);
  expect(parts.filter(({ fund }) => fund.risk > risk || fund.currency !== portfolioCurrency)).toEqual([]);
});

it('asks for as much as buys each fund in its share, and shares out all of it', () => {
  const parts = [
    { fund: fundOf('GLEQ'), percent: 45 },
    { fund: fundOf('BALN'), percent: 30 },
    { fund: fundOf('GLBD'), percent: 25 },
  ];
  const { minimum } = termsOf(parts);
  const amounts = shareOut(parts, minimum.plus('0.01'));
  expect(sum(amounts).minus(minimum).toFixed()).toBe('0.01');
  expect(parts.filter(({ fund }, place) => amounts[place]?.lt(fund.minimum))).toEqual([]);
});
