import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { perSession } from '#base/session';
import { AppController } from '#core/calls/app-controller';
import type { Statement } from './records';
import { TransService } from './trans-service';

export interface StatementSummary {
  readonly cardId: string;
  /** The latest first. */
  readonly creditCardStatement: readonly Statement[];
}

interface Summaries {
  readonly creditCardStatementSummary: readonly StatementSummary[];
}

/** The statements of credit cards, in one of their currencies. */
@Injectable({ providedIn: 'root' })
export class StatementService {
  private readonly bank = inject(AppController);
  private readonly trans = inject(TransService);
  /** By card and currency, as they were when last asked for. */
  private readonly known = perSession(() => new Map<string, readonly Statement[]>());

  /** All that the bank has kept. */
  getStatements(cardId: string, currencyCode = ''): Observable<readonly Statement[]> {
    return this.ask(cardId, currencyCode).pipe(
      map(({ creditCardStatementSummary: [summary] }) => summary?.creditCardStatement ?? []),
      tap((statements) => this.known().set(keyOf(cardId, currencyCode), statements)),
    );
  }

  /** Of the current card. Fails when the bank has none of that month, "2026-11". */
  getStatementByPeriod(period: string, currencyCode = ''): Observable<Summaries> {
    return this.ask(this.trans.getCurrentCard()?.encodedCardNumber ?? '', currencyCode, period);
  }

  /** The current card's latest, once its statements have been asked for. */
  getDefaultStatement(currencyCode = ''): Statement | undefined {
    return this.latestOf(this.trans.getCurrentCard()?.encodedCardNumber ?? '', currencyCode);
  }

  /** Makes a summary that came from elsewhere the one that these screens know. */
  setStatementCardData({ cardId, creditCardStatement }: StatementSummary): void {
    this.known().set(keyOf(cardId, ''), creditCardStatement);
  }

  isEPPEligibleForCard(cardId: string, currencyCode = ''): boolean {
    const [first] = this.latestOf(cardId, currencyCode)?.eligibleForEqualPaymentPlans ?? [];
    return first?.eligibleForEqualPaymentPlan === 'ELIGIBLE';
  }

  private latestOf(cardId: string, currencyCode: string): Statement | undefined {
    return this.known().get(keyOf(cardId, currencyCode))?.[0];
  }

  private ask(cardId: string, currencyCode: string, period?: string): Observable<Summaries> {
    const request = { cardId, currencyCode, period };
    return this.bank.post<ServiceReply<Summaries>>('cards', 'statements', request).pipe(map(rsData));
  }
}

const keyOf = (cardId: string, currencyCode: string) => `${cardId} ${currencyCode}`;
