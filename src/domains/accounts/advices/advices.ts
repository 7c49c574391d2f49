import { Injectable } from '@angular/core';
import { type Day, monthOf } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { type EStatement, yearsOf } from '#domains/accounts/statements/public';

/** Of the customer's cards, of all his accounts, or of those that he holds alone or with the same people. */
export type AdviceQuery =
  | { readonly payload: 'CUSTOMER' | 'CUSTOMER_BANK' }
  | { readonly payload: 'RELATIONSHIP'; readonly relationshipId: string };

export interface Advice extends EStatement {
  readonly accountName: string;
  /** Masked. */
  readonly displayNumber: string;
}

export interface AdviceRelationship {
  readonly relationshipId: string;
  readonly relationshipName: string;
  readonly accountNames: readonly string[];
}

@Injectable({ providedIn: 'root' })
export class Advices extends ApiBase {
  getAdviceList(query: AdviceQuery) {
    return this.requestWithoutRow<readonly Advice[]>('advices', 'list', query);
  }

  getRelnGroup() {
    return this.requestWithoutRow<readonly AdviceRelationship[]>('advices', 'relationships');
  }
}

/** In which there are advices, the latest first. */
export const yearsWith = (advices: readonly Advice[]) => yearsOf(advices).map(({ year }) => year);

/** By their first days. */
export const monthsWith = (advices: readonly Advice[], year: string | undefined): readonly Day[] => {
  const months = yearsOf(advices).find((one) => one.year === year)?.months ?? [];
  return [...new Set(months.map(({ statementDate }) => monthOf(statementDate)))];
};
