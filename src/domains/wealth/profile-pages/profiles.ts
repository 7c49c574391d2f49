import { inject, Injectable } from '@angular/core';
import { type Observable, switchMap } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { SecurityApi } from '#business/api/security-api';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Facts, FlowKind, Inquiry, Questionnaire, Rated } from './records';

const group = 'investorProfile';

/** The bank's side of the profile: it puts the questions, and alone finds the rating. */
@Injectable({ providedIn: 'root' })
export class InvestorProfiles extends ApiBase {
  private readonly security = inject(SecurityApi);
  private readonly steps = inject(Steps);

  inquire(relationshipId: string): Observable<ServiceReply<Inquiry> | null> {
    return this.request(group, 'inquiry', { relationshipId });
  }

  /** With all that he has ever answered, and so behind the step-up. */
  questionnaire(flow: FlowKind, relationshipId?: string): Observable<ServiceReply<Questionnaire> | null> {
    return this.security
      .performInterdiction('Interdiction', 'IrpKne')
      .pipe(switchMap(() => this.request<Questionnaire>(group, 'questionnaire', { flow, relationshipId })));
  }

  rate(facts: Facts, relationshipId?: string): Observable<ServiceReply<Rated> | null> {
    return this.request(group, 'preprocess', { flow: 'irp', facts, relationshipId });
  }

  /** @param selectedRiskScore as the answers say, or lower. */
  confirmRisk({ sessionId }: Rated, selectedRiskScore: string, whereToLook: string): Plan {
    return this.steps
      .given({ sessionId, selectedRiskScore, keyFactConsentFlag: true })
      .request((order) => this.request(group, 'confirmRisk', order), { whereToLook: { text: whereToLook } });
  }

  confirmKnowledge(facts: Facts, whereToLook: string): Plan {
    return this.steps
      .given({ flow: 'kne', facts })
      .ask((profile) => this.request<Pick<Rated, 'sessionId'>>(group, 'preprocess', profile))
      .request(
        ({ sessionId }) => this.request(group, 'confirmKnowledge', { sessionId, keyfactConsentFlag: true }),
        { whereToLook: { text: whereToLook } },
      );
  }
}
