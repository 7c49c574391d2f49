import { isSet, listedOrNone } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import { readDay } from '#base/days';
import { listed } from '#core/calls/reply';
import { Lasts } from '#core/session/lasts';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { answersIn, evaluationIn, lacksNeeds, type ProfilingAnswer } from '../risk-profile/public';
import { relationshipBy } from '../shared/relationships';
import { questionsIn } from './questions';
import type { Evaluation, Question, RiskProfileSummaryEntry } from './records';
import { loadAllTexts } from './texts';

type Answered = readonly {
  readonly questionId: string;
  readonly remarks?: string;
  readonly profilingAnswer: readonly ProfilingAnswer[];
}[];

/** The bank's side of the profiles of digital-wealth customers. Its step-up at their first page is good for all of it. */
@Injectable({ providedIn: 'root' })
export class RiskProfileKRQService {
  private readonly bank = inject(BankService);
  private readonly store = inject(AppStore);
  private readonly steps = inject(Steps);
  private readonly texts$ = loadAllTexts();

  /** What no page asks, with the answers that the bank has: it gets them back as they came. */
  @Lasts('session') private unasked?: { readonly relationshipId: string; readonly questions: Answered } =
    undefined;

  getRiskProfileSummary(): Observable<readonly RiskProfileSummaryEntry[]> {
    const profile = this.store.getCustomerProfile();
    return this.bank.call('wealthDashboard/investmentProfileSummaryForIRP').pipe(
      map(({ riskProfileList }) =>
        listed('relationshipId', riskProfileList).map(
          ({ relationshipId: id, riskRating = '', riskExpiryDate }) => {
            // It can be a number here, and a text where he comes from.
            const relationshipId = String(id);
            const { isJoint, accountNames } = relationshipBy(profile, relationshipId);
            return {
              relationshipId,
              isJoint,
              accountNames,
              riskRating: String(riskRating).trim(),
              riskExpiryDate: readDay(riskExpiryDate),
            };
          },
        ),
      ),
    );
  }

  /** What the bank asks, with the answers that it has. */
  riskProfileInquiry(relationshipId: string): Observable<readonly Question[]> {
    return forkJoin([
      this.bank.call('krqRiskProfile/riskProfileInquiry', { uri: [relationshipId] }),
      this.texts$,
    ]).pipe(
      map(([reply, texts]) => {
        const told = reply;
        const questions = questionsIn(told, texts);
        const isAsked = (id: string) => questions.some(({ questionId }) => questionId === id);
        this.unasked = {
          relationshipId,
          questions: listedOrNone('questionId', told.profilingQuestionaire)
            .filter(({ questionId }) => !isAsked(questionId))
            .map(({ questionId, remarks, profilingAnswer }) => ({
              questionId,
              remarks,
              profilingAnswer: answersIn(profilingAnswer),
            })),
        };
        return questions;
      }),
    );
  }

  /** Changes nothing yet. */
  apiRiskProfileUpdatePreprocess(
    relationshipId: string,
    questions: readonly Question[],
  ): Observable<Evaluation> {
    return this.evaluate(relationshipId, questions);
  }

  /** @param consult asks the customer what the evaluation wants him to know; nothing when he turns away. */
  riskProfileUpdate(
    relationshipId: string,
    questions: readonly Question[],
    consult: (evaluation: Evaluation) => Observable<object>,
    whereToLook: string,
  ): Plan {
    return this.steps
      .given({ relationshipId, questions })
      .ask((given) => this.evaluate(given.relationshipId, given.questions))
      .consult(consult)
      .request(
        ({ controlFlowId }) =>
          this.bank.call('krqRiskProfile/riskProfileConfirm', {
            uri: [relationshipId],
            body: { controlFlowId },
          }),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** Whether the customer has yet to say what he needs his money for. Nothing where the bank can't tell. */
  getFNAStatus(): Observable<boolean | undefined> {
    return this.bank.call('krqRiskProfile/eFNAStatus', { body: { containerId: 'FNA_STATUS' } }).pipe(
      map(lacksNeeds),
      catchError(() => of(undefined)),
    );
  }

  private evaluate(relationshipId: string, questions: readonly Question[]) {
    const others = this.unasked?.relationshipId === relationshipId ? this.unasked.questions : [];
    const profilingQuestionaire = [...questions, ...others].map(
      ({ questionId, remarks, profilingAnswer }) => ({
        questionId,
        remarks,
        profilingAnswer: profilingAnswer.map(({ answerId, selectedFlag }) => ({ answerId, selectedFlag })),
      }),
    );
    return this.bank
      .call('krqRiskProfile/riskProfilePreprocess', {
        uri: [relationshipId],
        body: { profilingQuestionaire },
      })
      .pipe(
        map(({ permissibleLimitExceeded, ...evaluation }) => ({
          ...evaluationIn(evaluation),
          permissibleLimitExceeded: isSet(permissibleLimitExceeded),
        })),
      );
  }
}
