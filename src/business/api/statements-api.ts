import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { FormReply } from '#core/calls/reply';
import type { Plan } from '#core/step-up/submission';
import { ApiBase } from './api-base';

export interface StatementTypes extends FormReply {
  /** Those that still come on paper. */
  readonly eStatementTypes: readonly ('ACCOUNTS' | 'CARDS')[];
}

export interface StatementReview extends FormReply {
  readonly eStatementType: StatementTypes['eStatementTypes'][number];
  /** Where the bank tells of new ones. */
  readonly emailAddress: string;
}

const group = 'enroll_estatement';
const screen = 'ktro_common_noForm';

/** Statements that come by the app and no longer on paper. Each step after the second takes the flow's key. */
@Injectable({ providedIn: 'root' })
export class StatementsApi extends ApiBase {
  initiateenrollmentFunction(): Observable<StatementTypes | null> {
    return this.step(group, screen);
  }

  enrollmentAuthenticateFunction(eStatementType: string): Observable<FormReply | null> {
    return this.step(group, 'validateOtp', { eStatementType });
  }

  /** The review. */
  enrollmentConfirmationFunction(eStatementType: string, fek: string): Observable<StatementReview | null> {
    return this.step(group, screen, { eventId: 'enroll', eStatementType, _flowExecutionKey: fek });
  }

  enrollmentConfirmationFinalFunction(fek: string): Plan<FormReply> {
    const form = {
      eventId: '_eventId',
      statementType: 'Confirmation',
      fekValue: fek,
      fekName: '_flowExecutionKey',
    };
    return this.order(group, screen, form, { whereToLook: 'settings' });
  }
}
