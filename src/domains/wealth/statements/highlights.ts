import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Day, readDay } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import type { Heard } from '#base/words';
import { ApiBase } from '#business/api/api-base';
import {
  type EStatement,
  EStatementService,
  statementIn,
  yearsOf,
} from '#domains/accounts/statements/public';

/** What stood on an account on the day of the statement. */
export interface AccountHighlight {
  readonly name: string;
  /** Masked. */
  readonly displayNumber: string;
  readonly balanceIs?: Heard<'Cash' | 'Balance' | 'Owed'>;
  readonly currencyCode: string;
  readonly closingBalance?: Decimal;
  readonly holdings: readonly { readonly name: string; readonly quantity?: Decimal }[];
}

/** The latest statement of all that a relationship holds. The bank may tell only what stood in it. */
export interface Highlights {
  readonly relationShipId?: string;
  readonly relationshipName: string;
  readonly statementDate?: Day;
  readonly latest?: EStatement;
  readonly accounts: readonly AccountHighlight[];
}

export type YearDetails = ReturnType<typeof yearsOf>;

@Injectable({ providedIn: 'root' })
export class WealthStatements extends ApiBase {
  private readonly statements = inject(EStatementService);

  /** Nothing where there is no statement. Without a relationship, of the customer's first that holds investments. */
  getHighlights(relationshipId?: string) {
    return this.call('wealthStatements/highlights', { body: { relationshipId } }).pipe(
      map((told) => highlightsIn(told, relationshipId)),
    );
  }

  /** Those before the latest. It is among them where the customer can't open it otherwise. */
  callPastWWealthStatementsApi(relationShipId: string, latest?: EStatement): Observable<YearDetails> {
    return this.statements
      .getStatements(relationShipId)
      .pipe(
        map(({ statements }) =>
          yearsOf(statements.filter(({ statementDate }) => !latest || statementDate < latest.statementDate)),
        ),
      );
  }
}

type Told = Reply<'wealthStatements/highlights'>;

function highlightsIn(
  { relationShipId, relationshipName = '', latest, accounts = [] }: Told,
  asked?: string,
): Highlights | undefined {
  if (!relationShipId && !latest && accounts.length === 0) return undefined;
  return {
    relationShipId: relationShipId ?? asked,
    relationshipName,
    statementDate: readDay(latest?.statementDate),
    latest: statementIn(latest),
    accounts: accounts.map(accountIn),
  };
}

const accountIn = ({
  name = '',
  displayNumber = '',
  balanceIs,
  currencyCode = '',
  closingBalance,
  holdings = [],
}: EntryOf<Told['accounts']>): AccountHighlight => ({
  name,
  displayNumber,
  balanceIs,
  currencyCode,
  closingBalance: readDecimal(closingBalance),
  holdings: holdings.map((held) => ({ name: held.name ?? '', quantity: readDecimal(held.quantity) })),
});
