import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { isYes, needed, rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { selectedIn } from '../risk-profile/public';
import type { Evaluation, Question, RenewedProfile, RiskProfileSummaryEntry } from './records';

const group = 'krqRiskProfile';

/** The bank's side of the profiles of digital-wealth customers. Its step-up at their first page is good for all of it. */
@Injectable({ providedIn: 'root' })
export class RiskProfileKRQService {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);

  getRiskProfileSummary(): Observable<readonly RiskProfileSummaryEntry[]> {
    return this.bank.call('wealthDashboard/investmentProfileSummaryForIRP').pipe(
      map((reply) =>
        needed(rsData(reply).riskProfileList).flatMap(
          ({ relationshipId, relationshipName = '', isJoint, riskRating = '', riskExpiryDate }) =>
            relationshipId
              ? {
                  ...{ relationshipId, relationshipName, riskExpiryDate },
                  isJoint: isYes(isJoint),
                  riskRating: String(riskRating),
                }
              : [],
        ),
      ),
    );
  }

  /** What the bank asks, with the answers that it has. */
  riskProfileInquiry(relationshipId: string): Observable<readonly Question[]> {
    return this.post<{ readonly profilingQuestionaire: readonly Question[] }>(
      'riskProfileInquiry',
      relationshipId,
    ).pipe(map((reply) => rsData(reply).profilingQuestionaire));
  }

  /** Changes nothing yet. */
  apiRiskProfileUpdatePreprocess(
    relationshipId: string,
    questions: readonly Question[],
  ): Observable<Evaluation> {
    return this.evaluate(relationshipId, questions).pipe(map(rsData));
  }

  /** @param consult asks the customer what the evaluation wants him to know; nothing when he turns away. */
  riskProfileUpdate(
    relationshipId: string,
    questions: readonly Question[],
    consult: (evaluation: Evaluation) => Observable<object>,
    whereToLook: string,
  ): Plan<RenewedProfile> {
    return this.steps
      .given({ relationshipId, questions })
      .ask((given) => this.evaluate(given.relationshipId, given.questions))
      .consult(consult)
      .request(
        ({ controlFlowId }) =>
          this.post<RenewedProfile>('riskProfileConfirm', relationshipId, { controlFlowId }),
        { whereToLook: { text: whereToLook } },
      );
  }

  private evaluate(relationshipId: string, questions: readonly Question[]) {
    return this.post<Evaluation>('riskProfilePreprocess', relationshipId, {
      profilingQuestionaire: questions.map(({ questionId, remarks, profilingAnswer }) => ({
        questionId,
        remarks,
        answerIds: selectedIn(profilingAnswer),
      })),
    });
  }

  private post<Data>(operation: string, relationshipId: string, body = {}) {
    return this.bank.post<ServiceReply<Data>>(group, operation, body, { uriParam: [relationshipId] });
  }
}
