/*
 * Fetches the knowledge assessment from the bank, has the answers evaluated and prepares their
 * declaration. The calls belong in that order: the questions from the inquiry are answered
 * elsewhere and go to the preprocess call, whose controlFlowId the declaration then carries. The
 * service itself keeps neither questions nor evaluation, so its caller must hold on to them
 * between the calls.
 */
import { isYes } from '#base/told';
import { BankService } from '#core/calls/bank-service';
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Reply } from '#bank/calls';
import { type Day, readDay, today } from '#base/days';
import { needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { chosenIn, type Question } from './questions';
import { answersTo, questionsIn } from './readers';

export interface Assessment {
  readonly questions: readonly Question[];
  /** He has never been assessed. */
  readonly isFirst: boolean;
  /**
   * Missing where no day could be read from the reply; profileExpired is then false.
   */
  readonly expiryDate?: Day;
  readonly profileExpired: boolean;
  readonly dailyUpdateLimitExceed: boolean;
  readonly monthlyUpdateLimitExceed: boolean;
}

/** What the bank makes of the answers, before the customer has declared them. */
export interface Evaluation {
  /**
   * Links the declaration to this evaluation: it is all that the declaration sends of it, so the
   * answers are not sent again.
   */
  readonly controlFlowId: string;
  readonly assessmentResultDescription: string;
}

export type Declared = Reply<'cka/customerKnowledgeAssessmentConfirm'>;

/** The bank's side of the assessment. */
@Injectable({ providedIn: 'root' })
export class CkaService {
  private readonly bank = inject(BankService);
  private readonly steps = inject(Steps);
  private readonly store = inject(AppStore);

  getCustomerKnowledgeAssessmentInquiry(): Observable<Assessment> {
    // The strict comparison turns a missing riskProfile or a missing flag into false. The setting
    // is read when the method is called, not when somebody subscribes.
    const isVZQ = this.store.getGlobalConfig().functionsEligible.riskProfile?.isVZQ === true;
    return this.bank.call('cka/customerKnowledgeAssessmentInquiry').pipe(
      map(({ questionaire, dailyUpdateLimitExceed, monthlyUpdateLimitExceed, ...rest }) => {
        const questions = questionsIn(questionaire, isVZQ);
        // Demands a first question, because on an empty list the test for isFirst below would be
        // true and an empty reply would look like a customer who was never assessed.
        needed(questions[0]);
        const expiryDate = readDay(rest.expiryDate);
        // The comparison with today is strict: a profile that expires today still holds, and one
        // that expired yesterday doesn't. A customer with even one chosen answer no longer counts
        // as new.
        return {
          questions,
          isFirst: questions.every((question) => chosenIn(question).length === 0),
          expiryDate,
          profileExpired: expiryDate !== undefined && expiryDate < today(),
          dailyUpdateLimitExceed: isYes(dailyUpdateLimitExceed),
          monthlyUpdateLimitExceed: isYes(monthlyUpdateLimitExceed),
        };
      }),
    );
  }

  apiCustomerKnowledgeAssessmentPreprocess(questions: readonly Question[]): Observable<Evaluation> {
    const body = { questionaire: answersTo(questions) };
    // A reply must bring a controlFlowId, since nothing could be declared without it. A missing
    // description is tolerated and becomes an empty text.
    return this.bank.call('cka/customerKnowledgeAssessmentPreprocess', { body }).pipe(
      map(({ controlFlowId, assessmentResultDescription = '' }) => ({
        controlFlowId: needed(controlFlowId),
        assessmentResultDescription,
      })),
    );
  }

  /** @param whereToLook for who can't be told whether his answers were kept. */
  declaration({ controlFlowId }: Evaluation, whereToLook: string): Plan<Declared> {
    // Builds a plan and doesn't send it; a Submission does that. The bank call sits in a callback,
    // so it is made only when the plan is carried out.
    return this.steps
      .given({ controlFlowId })
      .request((body) => this.bank.call('cka/customerKnowledgeAssessmentConfirm', { body }), {
        whereToLook: { text: whereToLook },
      });
  }
}
