import { expect, it } from 'vitest';
import { portfolioCurrency, portfolios } from './portfolios';

it.each(portfolios)('makes $name whole, of funds that suit its investors', ({ risk, parts }) => {
  expect(parts.reduce((all, { percent }) => all + percent, 0)).toBe(100);
  expect(parts.filter(({ fund }) => fund.risk > risk || fund.currency !== portfolioCurrency)).toEqual([]);
});
