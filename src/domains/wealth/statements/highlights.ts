import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { type EStatement, EStatementService, yearsOf } from '#domains/accounts/statements/public';

/** What stood on an account on the day of the statement. */
export interface AccountHighlight {
  readonly name: string;
  /** Masked. */
  readonly displayNumber: string;
  readonly balanceIs: 'Cash' | 'Balance' | 'Owed';
  readonly currencyCode: string;
  readonly closingBalance: Decimal;
  readonly holdings: readonly { readonly name: string; readonly quantity: Decimal }[];
}

/** The latest statement of all that a relationship holds. */
export interface Highlights {
  readonly relationShipId: string;
  readonly relationshipName: string;
  readonly latest: EStatement;
  readonly accounts: readonly AccountHighlight[];
}

export type YearDetails = ReturnType<typeof yearsOf>;

@Injectable({ providedIn: 'root' })
export class WealthStatements extends ApiBase {
  private readonly statements = inject(EStatementService);

  /** Null where there is no statement. Without a relationship, of the customer's first that holds investments. */
  getHighlights(relationshipId: unknown) {
    return this.requestWithoutRow<Highlights | null>('wealthStatements', 'highlights', { relationshipId });
  }

  /** Those before the latest. */
  callPastWWealthStatementsApi({ relationShipId, latest }: Highlights): Observable<YearDetails> {
    return this.statements
      .getStatements(relationShipId)
      .pipe(
        map(({ statements }) =>
          yearsOf(statements.filter(({ statementDate }) => statementDate < latest.statementDate)),
        ),
      );
  }
}
