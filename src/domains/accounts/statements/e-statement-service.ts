import { inject, Injectable } from '@angular/core';
import { filter, map, type Observable, switchMap } from 'rxjs';
import type { PdfDescription } from '#bridge/families/documents';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { needed, rsData, type ServiceReply } from '#core/calls/reply';
import { StepUp } from '#core/step-up/step-up';
import type { CurrentStatement, EStatement, StatementRelationship, Statements } from './relationship';

interface Description extends Pick<PdfDescription, 'isLumora'> {
  readonly title: string;
  readonly filePrefix: string;
}

/** The statements of all that the customer has at the bank, closed cards included. */
@Injectable({ providedIn: 'root' })
export class EStatementService {
  private readonly bank = inject(AppController);
  private readonly stepUp = inject(StepUp);
  private readonly phone = inject(BridgeService);

  getRelationships(): Observable<readonly StatementRelationship[]> {
    return this.ask<{ readonly relationships?: readonly StatementRelationship[] } | undefined>(
      'relationships',
    ).pipe(map((answer) => needed(answer?.relationships)));
  }

  /** Of a relationship, or of an account or card. There are none where the bank has not sent any yet. */
  getStatements(id: string): Observable<Statements> {
    return this.ask('dates', { id });
  }

  getCurrentStatement(accountId: string): Observable<CurrentStatement> {
    return this.ask('current', { id: accountId });
  }

  /** "true": the customer reads the statements of his cards in the app only. */
  isStatementEnabled(): Observable<string> {
    return this.ask<{ readonly isStatementEnabled: string }>('enrolment').pipe(
      map(({ isStatementEnabled }) => isStatementEnabled),
    );
  }

  /** Shows the document on the phone, to whoever proves himself. Ends without a word where he thinks better of it. */
  showStatement(statement: EStatement, description: Description): Observable<unknown> {
    return this.stepUp.begin({ group: 'authentication', screen: 'statementsPDF' }).pipe(
      filter(Boolean),
      switchMap(() => this.getDocument(statement)),
      switchMap((pdf) => this.showDocument(pdf, statement, description)),
    );
  }

  /** In Base64, for whoever has proved himself. */
  getDocument({ statementId }: EStatement): Observable<string> {
    return this.ask<{ readonly pdfBinary: string }>('statement', { statementId }).pipe(
      map(({ pdfBinary }) => pdfBinary),
    );
  }

  /** Answers when the customer has closed it. */
  showDocument(
    pdf: string,
    { statementDate }: EStatement,
    { title: pdfHeaderLabel, filePrefix, ...further }: Description,
  ): Observable<unknown> {
    const pdfFileName = `${filePrefix}_${statementDate}.pdf`;
    return this.phone.r47GetPDFObservable(pdf, { pdfHeaderLabel, pdfFileName, ...further });
  }

  private ask<Data>(operation: string, body = {}): Observable<Data> {
    return this.bank.post<ServiceReply<Data>>('eStatements', operation, body).pipe(map(rsData));
  }
}
