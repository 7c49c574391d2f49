/*
 * Checks the recommended mixes of funds against the rules that they are sold by: whole shares,
 * fitting risk and currency, a refusal for money needed soon, and amounts that each fund accepts.
 * The figures come from the real tables of funds and portfolios, so a change there can fail these
 * tests.
 */
import { expect, it } from 'vitest';
import { marketNamed } from '../markets';
import { sum } from './amounts';
import { openCustomers } from './customers';
import { fundOf } from './funds';
import { portfolioCurrency, portfolios, recommendTo, shareOut, termsOf } from './portfolios';
import { type InvestorAnswers, rate } from './suitability';

it.each(portfolios)('makes $name whole, of funds that suit its investors', ({ risk, parts }) => {
  expect(parts.reduce((all, { percent }) => all + percent, 0)).toBe(100);
  expect(parts.filter(({ fund }) => fund.risk > risk || fund.currency !== portfolioCurrency)).toEqual([]);
});

it('recommends nothing that it would not sell to who needs his money within a year', () => {
  const customer = openCustomers(marketNamed('RU')).find(({ userId }) => userId === 'demo-wealth');
  if (!customer) throw new Error('Nobody is wealthy');
  const [own] = customer.books.relationships;
  // YEAR counts as 0 years, which a portfolio that asks for 0 years would accept. There the
  // refusal has to come from wantsCashOnly.
  const choices: InvestorAnswers['choices'] = { HORIZON: 'YEAR' };
  rate(own, { choices } as InvestorAnswers, 2);
  expect(() => recommendTo(customer, own, 1)).toThrow('too soon');
});

it('asks for as much as buys each fund in its share, and shares out all of it', () => {
  const parts = [
    { fund: fundOf('GLEQ'), percent: 45 },
    { fund: fundOf('BALN'), percent: 30 },
    { fund: fundOf('GLBD'), percent: 25 },
  ];
  const { minimum } = termsOf(parts);
  // One cent above the whole minimum makes shares that don't come out even.
  const amounts = shareOut(parts, minimum.plus('0.01'));
  expect(sum(amounts).minus(minimum).toFixed()).toBe('0.01');
  expect(parts.filter(({ fund }, place) => amounts[place]?.lt(fund.minimum))).toEqual([]);
});
