import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { filter, map, type Observable, switchMap } from 'rxjs';
import { readDecimal } from '#base/money';
import type { PdfDescription } from '#bridge/families/documents';
import { BridgeService } from '#core/bridge/bridge-service';
import { listed, needed } from '#core/calls/reply';
import { StepUp } from '#core/step-up/step-up';
import { AppStore } from '#core/stores/app-store';
import { knownBy } from '#core/stores/customer-profile';
import {
  type CurrentStatement,
  type EStatement,
  relationshipIn,
  statementIn,
  type StatementRelationship,
  type Statements,
} from './relationship';

interface Description extends Pick<PdfDescription, 'isLumora'> {
  readonly title: string;
  readonly filePrefix: string;
}

/** The statements of all that the customer has at the bank, closed cards included. */
@Injectable({ providedIn: 'root' })
export class EStatementService {
  private readonly bank = inject(BankService);
  private readonly store = inject(AppStore);
  private readonly stepUp = inject(StepUp);
  private readonly phone = inject(BridgeService);

  getRelationships(): Observable<readonly StatementRelationship[]> {
    const profile = this.store.getCustomerProfile();
    return this.bank
      .call('eStatements/relationships')
      .pipe(
        map(({ relationships }) => listed('id', relationships).map((one) => relationshipIn(one, profile))),
      );
  }

  /** Of a relationship, or of an account or card. There are none where the bank has not sent any yet. */
  getStatements(id: string): Observable<Statements> {
    const profile = this.store.getCustomerProfile();
    return this.bank.call('eStatements/dates', { body: { id } }).pipe(
      map(({ relationship, statements }) => ({
        relationship: relationshipIn({ id, ...relationship }, profile),
        statements: listed((one) => statementIn(one) ?? [], statements),
      })),
    );
  }

  getCurrentStatement(accountId: string): Observable<CurrentStatement> {
    const profile = this.store.getCustomerProfile();
    return this.bank.call('eStatements/current', { body: { id: accountId } }).pipe(
      map(({ relationship, current }) => {
        const latest = statementIn(current);
        return {
          relationship: relationshipIn({ id: accountId, ...relationship }, profile),
          current: latest && {
            ...latest,
            currencyCode: current?.currencyCode ?? knownBy(profile, accountId).currency,
            openingBalance: readDecimal(current?.openingBalance),
            closingBalance: readDecimal(current?.closingBalance),
          },
        };
      }),
    );
  }

  /** "true": the customer reads the statements of his cards in the app only. */
  isStatementEnabled(): Observable<string> {
    return this.bank
      .call('eStatements/enrolment')
      .pipe(map(({ isStatementEnabled }) => String(isStatementEnabled)));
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
    return this.bank
      .call('eStatements/statement', { body: { statementId } })
      .pipe(map(({ pdfBinary }) => needed(pdfBinary)));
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
}
