import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import type { Decimal } from '#base/money';
import { changeOver, compareShares, gainsOf, riskLabel } from './analysis';
import type { InvestmentReturns } from './records';
import content from './texts/wealthanalysis.en.json';

const amount = (figure: string) => figure as Decimal;

it('adds up exactly what the customer has, and what it has brought', () => {
  const had = (investments: string, deposits: string) => ({
    ...{ date: today(), investmentAmount: amount(investments), depositAmount: amount(deposits) },
  });
  expect(changeOver([had('0.10', '1'), had('9', '9'), had('0.20', '1.10')]).toFixed()).toBe('0.2');
  expect(changeOver([]).toFixed()).toBe('0');
  const one = {
    ...{ marketValue: amount('10.10'), investedAmount: amount('9') },
    ...{ unrealizedGainLossAmount: amount('1.20'), realizedGainLossAmount: amount('-0.10') },
  };
  expect(gainsOf([one, one]).gain.toFixed()).toBe('2.2');
});

it.each([
  [undefined, 'No risk profile yet'],
  [{ riskRating: '3', riskExpiryDate: addDays(today(), -1) }, 'Risk profile expired'],
  [{ riskRating: '3', riskExpiryDate: today() }, 'Balanced'],
])('names the risk profile %o', (riskProfile, label) => {
  expect(riskLabel({ riskProfile } as InvestmentReturns, content.returns)).toBe(label);
});

it('puts the shares of the customer beside those of a model', () => {
  const [shares, bonds, cash] = ['Shares', 'Bonds', 'Money market'].map((name) => ({ name, percentage: 50 }));
  if (!shares || !bonds || !cash) throw new Error('Three are named');
  expect(compareShares([shares, bonds], [cash, bonds])).toEqual([
    { name: 'Shares', you: 50, model: 0 },
    { name: 'Bonds', you: 50, model: 50 },
    { name: 'Money market', you: 0, model: 50 },
  ]);
});
