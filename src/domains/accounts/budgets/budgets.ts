import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import Big from 'big.js';
import type { Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { listedOrNone } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed, needed } from '#core/calls/reply';

export interface Category {
  readonly catId: string;
  readonly catName: string;
  readonly iconName: string;
}

/** What a customer wants to spend on something in a month. */
export interface CategoryBudget {
  readonly catId: string;
  readonly catBudget: Decimal;
}

export interface Budget {
  readonly total: Decimal;
  readonly categories: readonly CategoryBudget[];
}

export interface Planning {
  readonly currencyCode: string;
  /** Missing for who has no account. */
  readonly availableBalance?: Decimal;
  readonly categories: readonly Category[];
  /** Missing until the customer has saved one. */
  readonly budget?: Budget;
}

@Injectable({ providedIn: 'root' })
export class Budgets extends ApiBase {
  planning() {
    return this.call('budgets/planning').pipe(
      map(({ currencyCode, availableBalance, categories, budget }): Planning => ({
        currencyCode: needed(currencyCode),
        availableBalance: readDecimal(availableBalance),
        // Who has divided nothing yet can still set what he spends in all.
        categories: (budget?.categories?.length ? listed : listedOrNone)('catId', categories).map(
          ({ catId, catName = catId, iconName = '' }) => ({
            catId,
            catName,
            iconName,
          }),
        ),
        budget: budgetIn(budget),
      })),
    );
  }

  save(budget: Budget) {
    return this.call('budgets/save', { body: budget });
  }
}

function budgetIn({ total, categories }: NonNullable<Reply<'budgets/planning'>['budget']> = {}) {
  const all = readDecimal(total);
  if (!all) return undefined;
  return {
    total: all,
    // All of them are saved together: what is missing here would be gone afterwards.
    categories: listedOrNone('catBudget', listed('catId', categories)).flatMap(
      (one): CategoryBudget | readonly [] => {
        const catBudget = readDecimal(one.catBudget);
        return catBudget ? { catId: one.catId, catBudget } : [];
      },
    ),
  };
}

const sum = (categories: readonly CategoryBudget[]): Big =>
  categories.reduce((all, { catBudget }) => all.plus(catBudget), new Big(0));

export const allocated = (categories: readonly CategoryBudget[]): Decimal =>
  sum(categories).toFixed() as Decimal;

/** What is left of the total for a category: what it has so far is free again. Never below zero. */
export function leftFor(catId: string | undefined, { total, categories }: Budget): Decimal {
  const left = new Big(total).minus(sum(categories.filter((one) => one.catId !== catId)));
  return (left.gt(0) ? left : new Big(0)).toFixed() as Decimal;
}

export const covers = (amount: Decimal, part: Decimal): boolean => new Big(amount).gte(part);

/** In its place if it is there already, else at the end. */
export const withCategory = (
  categories: readonly CategoryBudget[],
  changed: CategoryBudget,
): readonly CategoryBudget[] =>
  categories.some(({ catId }) => catId === changed.catId)
    ? categories.map((one) => (one.catId === changed.catId ? changed : one))
    : [...categories, changed];
