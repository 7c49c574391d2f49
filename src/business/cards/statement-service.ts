import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { perSession } from '#base/session';
import { BankService } from '#core/calls/bank-service';
import { listed, needed } from '#core/calls/reply';
import { AppStore } from '#core/stores/app-store';
import { latestIn, statementsIn } from './readers';
import type { Statement } from './records';
import { TransService } from './trans-service';

type Summary = EntryOf<Reply<'cards/statements'>['creditCardStatementSummary']>;

/** The statements of credit cards, in one of their currencies. The latest comes first. */
@Injectable({ providedIn: 'root' })
export class StatementService {
  private readonly bank = inject(BankService);
  private readonly trans = inject(TransService);
  private readonly store = inject(AppStore);
  /** By card and currency, the latest as the bank has told it: it wants to see that again. */
  private readonly told = perSession(() => new Map<string, EntryOf<Summary['creditCardStatement']>>());

  /** All that the bank has kept. Whoever is told by mistake that there is none pays too late. */
  getStatements(cardId: string, currencyCode = ''): Observable<readonly Statement[]> {
    return this.ask([cardId], currencyCode).pipe(map(([found]) => needed(found)));
  }

  /** Of the current card, that of one month, "2026-11". Fails where the bank has none. */
  getStatementByPeriod(period: string, currencyCode = ''): Observable<Statement> {
    const { encodedCardNumber = '' } = this.trans.getCurrentCard() ?? {};
    return this.ask([encodedCardNumber], currencyCode, period).pipe(map(([found]) => needed(found?.[0])));
  }

  getDefaultStatement(cardId: string): Observable<Statement | undefined> {
    return this.getDefaultStatements([cardId]).pipe(map(([latest]) => latest));
  }

  /** Of each card, in this order. Fails where the bank says of none of them which it has. */
  getDefaultStatements(cardIds: readonly string[]): Observable<readonly (Statement | undefined)[]> {
    return this.ask(cardIds).pipe(
      map((found) => {
        if (found.length > 0) needed(found.find((all) => all !== undefined));
        return found.map((all) => all?.[0]);
      }),
    );
  }

  private ask(
    cardIds: readonly string[],
    currencyCode = '',
    period?: string,
  ): Observable<readonly (readonly Statement[] | undefined)[]> {
    const told = this.told();
    const sideOf = (cardId: string) => `${cardId} ${currencyCode}`;
    const statementSummaryRequest = cardIds.map((cardId) => ({
      cardId,
      nextStartIndex: '',
      statementList: [told.get(sideOf(cardId)) ?? null],
      currencyCode,
    }));
    const isLatestKnown = !currencyCode && !period;
    return this.bank.call('cards/statements', { body: { statementSummaryRequest, period } }).pipe(
      map(({ creditCardStatementSummary }) =>
        cardIds.map((cardId) => {
          const summaries = listed('cardId', creditCardStatementSummary);
          const summary: Summary = summaries.find((one) => one.cardId === cardId) ?? {};
          if (!summary.creditCardStatement) return undefined;
          const [first] = summary.creditCardStatement;
          if (first && !period) told.set(sideOf(cardId), first);
          const { currencyCode: own, ...latest } = latestIn(this.store.getCustomerProfile(), cardId);
          return statementsIn(summary, {
            currencyCode: currencyCode || own,
            ...(isLatestKnown && latest),
          });
        }),
      ),
    );
  }
}
