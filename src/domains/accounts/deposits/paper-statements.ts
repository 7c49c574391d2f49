import { inject, Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import type { StepReply } from '#bank/calls';
import type { FormReply } from '#base/flow';
import { ApiBase } from '#business/api/api-base';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

const enrolment = 'enroll_estatement/ktro_common_noForm';

/** Of the accounts, or of the cards. */
export type StatementType = NonNullable<StepReply<typeof enrolment, ''>['eStatementTypes']>[number];

/** Statements that come by the app and no longer on paper. Each step after the second takes the flow's key. */
@Injectable({ providedIn: 'root' })
export class PaperStatements extends ApiBase {
  private readonly steps = inject(Steps);

  /** Those that still come on paper, if the bank says so. */
  initiateenrollmentFunction() {
    return this.step(enrolment, '', {});
  }

  enrollmentAuthenticateFunction(eStatementType: StatementType): Observable<FormReply> {
    return this.step('enroll_estatement/validateOtp', '', { eStatementType });
  }

  /** The review. */
  enrollmentConfirmationFunction(eStatementType: StatementType, fek: string): Observable<FormReply> {
    return this.step(enrolment, '', { eventId: 'enroll', eStatementType }, { fek });
  }

  enrollmentConfirmationFinalFunction(fek: string): Plan<FormReply> {
    return this.steps
      .given({ fekValue: fek })
      .stepUp('ktro_common_noForm', { group: 'enroll_estatement' })
      .form(
        (key) =>
          this.step(enrolment, '', {
            eventId: '_eventId',
            statementType: 'Confirmation',
            fekName: '_flowExecutionKey',
            ...key,
          }),
        { whereToLook: 'settings' },
      );
  }
}
