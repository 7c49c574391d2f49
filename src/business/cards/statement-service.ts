import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { rsData } from '#core/calls/reply';
import { AppStore } from '#core/stores/app-store';
import { latestIn, statementsIn } from './readers';
import type { Statement } from './records';
import { TransService } from './trans-service';

/** The statements of credit cards, in one of their currencies. The latest comes first. */
@Injectable({ providedIn: 'root' })
export class StatementService {
  private readonly bank = inject(AppController);
  private readonly trans = inject(TransService);
  private readonly store = inject(AppStore);

  /** All that the bank has kept. */
  getStatements(cardId: string, currencyCode = ''): Observable<readonly Statement[]> {
    return this.ask(cardId, currencyCode);
  }

  /** Of the current card, that of one month, "2026-11". Nothing, or a failure: the bank has none. */
  getStatementByPeriod(period: string, currencyCode = ''): Observable<Statement | undefined> {
    const { encodedCardNumber = '' } = this.trans.getCurrentCard() ?? {};
    return this.ask(encodedCardNumber, currencyCode, period).pipe(map(([found]) => found));
  }

  getDefaultStatement(cardId: string): Observable<Statement | undefined> {
    return this.getStatements(cardId).pipe(map(([latest]) => latest));
  }

  private ask(cardId: string, currencyCode: string, period?: string): Observable<readonly Statement[]> {
    const isLatestKnown = !currencyCode && !period;
    return this.bank.call('cards/statements', { body: { cardId, currencyCode, period } }).pipe(
      map(rsData),
      map(({ creditCardStatementSummary = [] }) => {
        const { currencyCode: own, ...latest } = latestIn(this.store.getCustomerProfile(), cardId);
        const known = { currencyCode: currencyCode || own, ...(isLatestKnown && latest) };
        return creditCardStatementSummary.flatMap((summary) => statementsIn(summary, known));
      }),
    );
  }
}
