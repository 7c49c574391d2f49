/*
 * Fetches advices and relationships, and works out the years and months that the pickers offer. An
 * advice is a statement read from the reply, joined with the account name and number that the
 * customer's profile knows. Years and months both rest on yearsOf, so they share its order, and
 * callers may take the first entry as the latest.
 */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import { type Day, monthOf } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import { type EStatement, statementIn, yearsOf } from '#domains/accounts/statements/public';

/** Of the customer's cards, of all his accounts, or of those that he holds alone or with the same people. */
export type AdviceQuery =
  | { readonly adviceType: 'CUSTOMER' | 'CUSTOMER_BANK' }
  | { readonly adviceType: 'RELATIONSHIP'; readonly relationshipId: string };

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
  /**
   * The profile is read when the call is made, not when the reply arrives, and all entries of one
   * reply are named from that same profile.
   */
  getAdviceList(query: AdviceQuery) {
    const profile = this.appStore.getCustomerProfile();
    return this.call('advices/list', { body: query }).pipe(
      map((advices) => listed((one) => adviceIn(one, profile), advices)),
    );
  }

  /**
   * A missing name becomes an empty string and missing account names an empty list, so callers can
   * join them without checking.
   */
  getRelnGroup() {
    return this.call('advices/relationships').pipe(
      map((relationships) =>
        listed('relationshipId', relationships).map(
          ({ relationshipId, relationshipName = '', accountNames = [] }): AdviceRelationship => ({
            relationshipId,
            relationshipName,
            accountNames,
          }),
        ),
      ),
    );
  }
}

/**
 * The account id serves to look up the name and number and is kept out of what statementIn
 * receives. An entry that yields no statement gives an empty list in place of an advice.
 */
function adviceIn(
  { accountId, ...told }: EntryOf<Reply<'advices/list'>>,
  profile: CustomerProfile | undefined,
): Advice | readonly [] {
  const { accountName, accountNumber: displayNumber } = knownBy(profile, accountId);
  const statement = statementIn(told);
  return statement ? { ...statement, accountName, displayNumber } : [];
}

/** In which there are advices, the latest first. */
export const yearsWith = (advices: readonly Advice[]) => yearsOf(advices).map(({ year }) => year);

/** By their first days. */
export const monthsWith = (advices: readonly Advice[], year: string | undefined): readonly Day[] => {
  // A year that is undefined or has no advices gives no months.
  const months = yearsOf(advices).find((one) => one.year === year)?.months ?? [];
  // Several advices may fall in one month. Each is reduced to its month and the Set keeps the
  // first of equals, so advices of 20 and 3 March leave one March, in its original place.
  return [...new Set(months.map(({ statementDate }) => monthOf(statementDate)))];
};
