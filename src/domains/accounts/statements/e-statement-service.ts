import { inject, Injectable } from '@angular/core';
import { filter, map, type Observable, switchMap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { StepUp } from '#core/step-up/step-up';
import type { EStatement, StatementRelationship } from './relationship';

/** The statements of all that the customer has at the bank, closed cards included. */
@Injectable({ providedIn: 'root' })
export class EStatementService {
  private readonly bank = inject(AppController);
  private readonly stepUp = inject(StepUp);
  private readonly phone = inject(BridgeService);

  getRelationships(): Observable<readonly StatementRelationship[]> {
    return this.ask<{ readonly relationships: readonly StatementRelationship[] }>('relationships').pipe(
      map(({ relationships }) => relationships),
    );
  }

  /** Empty where the bank has not sent any yet. */
  getStatementDates({ id, stmtType }: StatementRelationship): Observable<readonly EStatement[]> {
    return this.ask<{ readonly statements: readonly EStatement[] }>('dates', { id, stmtType }).pipe(
      map(({ statements }) => statements),
    );
  }

  /** Shows the document on the phone, to whoever proves himself. Ends without a word where he thinks better of it. */
  showStatement(
    { statementId, statementDate }: EStatement,
    { title, filePrefix }: { readonly title: string; readonly filePrefix: string },
  ): Observable<unknown> {
    const description = { pdfHeaderLabel: title, pdfFileName: `${filePrefix}_${statementDate}.pdf` };
    return this.stepUp.begin({ group: 'authentication', screen: 'statementsPDF' }).pipe(
      filter(Boolean),
      switchMap(() => this.ask<{ readonly pdfBinary: string }>('statement', { statementId })),
      switchMap(({ pdfBinary }) => this.phone.r47GetpdfStatment(pdfBinary, description)),
    );
  }

  private ask<Data>(operation: string, body = {}): Observable<Data> {
    return this.bank.post<ServiceReply<Data>>('eStatements', operation, body).pipe(map(rsData));
  }
}
