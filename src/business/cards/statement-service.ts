import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { AppController } from '#core/calls/app-controller';
import type { Statement } from './records';
import { TransService } from './trans-service';

interface Summaries {
  readonly creditCardStatementSummary: readonly {
    readonly cardId: string;
    /** The latest first. */
    readonly creditCardStatement: readonly Statement[];
  }[];
}

/** The statements of credit cards, in one of their currencies. */
@Injectable({ providedIn: 'root' })
export class StatementService {
  private readonly bank = inject(AppController);
  private readonly trans = inject(TransService);

  /** All that the bank has kept. */
  getStatements(cardId: string, currencyCode = ''): Observable<readonly Statement[]> {
    return this.ask(cardId, currencyCode).pipe(
      map(({ creditCardStatementSummary: [summary] }) => summary?.creditCardStatement ?? []),
    );
  }

  /** Of the current card. Fails when the bank has none of that month, "2026-11". */
  getStatementByPeriod(period: string, currencyCode = ''): Observable<Summaries> {
    return this.ask(this.trans.getCurrentCard()?.encodedCardNumber ?? '', currencyCode, period);
  }

  /** The latest one. */
  getDefaultStatement(cardId: string): Observable<Statement | undefined> {
    return this.getStatements(cardId).pipe(map(([latest]) => latest));
  }

  private ask(cardId: string, currencyCode: string, period?: string): Observable<Summaries> {
    const request = { cardId, currencyCode, period };
    return this.bank.post<ServiceReply<Summaries>>('cards', 'statements', request).pipe(map(rsData));
  }
}
