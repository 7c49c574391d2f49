/*
 * Runs three funds through arranged once per table row and compares just the resulting names in
 * order, so a misplaced fund and a wrongly dropped one both fail.
 */
import { expect, it } from 'vitest';
import type { ListedFund } from '../shared/fund-records';
import { arranged, type View } from './arranged';

const fund = (fundName: string, ...returns: readonly (readonly [months: number, percent: string])[]) =>
  ({
    fundName,
    mutualFundReturns: returns.map(([averageReturnPeriod, averageReturnAmount]) => ({
      averageReturnPeriod,
      averageReturnAmount,
    })),
  }) as unknown as ListedFund;

/**
 * Young has no return over 36 months, so ordering by return must put it last, behind even the loss
 * of World Bonds.
 */
const funds = [fund('Young'), fund('World Bonds', [36, '-2.50']), fund('Asia', [36, '10.00'])];
const usual: View = { period: '3y', order: 'last_traded_time', words: '' };

it.each<[Partial<View>, string[]]>([
  [{}, ['Young', 'World Bonds', 'Asia']],
  [{ order: 'name' }, ['Asia', 'World Bonds', 'Young']],
  [{ order: 'return' }, ['Asia', 'World Bonds', 'Young']],
  [{ words: 'bond' }, ['World Bonds']],
])('arranges a list by %j', (view, names) =>
  expect(arranged(funds, { ...usual, ...view }).map(({ fundName }) => fundName)).toEqual(names),
);
