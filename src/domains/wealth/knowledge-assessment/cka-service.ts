import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Day } from '#base/days';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { answersTo, type Question } from './questions';

export interface Assessment {
  readonly questionaire: readonly Question[];
  /** Missing for who has never been assessed. */
  readonly expiryDate?: Day;
  readonly profileExpired?: boolean;
  readonly assessmentResultDescription?: string;
  readonly dailyUpdateLimitExceed: boolean;
  readonly monthlyUpdateLimitExceed: boolean;
}

/** What the bank makes of the answers, before the customer has declared them. */
export interface Evaluation {
  readonly controlFlowId: string;
  readonly assessmentResultDescription: string;
}

export interface Declared {
  readonly expiryDate?: Day;
  readonly assessmentResultDescription?: string;
}

/** The bank's side of the assessment. */
@Injectable({ providedIn: 'root' })
export class CkaService {
  private readonly bank = inject(AppController);
  private readonly steps = inject(Steps);

  getCustomerKnowledgeAssessmentInquiry(): Observable<Assessment> {
    return this.bank.post<ServiceReply<Assessment>>('knowledge', 'assessment').pipe(map(rsData));
  }

  apiCustomerKnowledgeAssessmentPreprocess(questions: readonly Question[]): Observable<Evaluation> {
    return this.bank
      .post<ServiceReply<Evaluation>>('knowledge', 'preprocessAssessment', { answers: answersTo(questions) })
      .pipe(map(rsData));
  }

  /** @param whereToLook for who can't be told whether his answers were kept. */
  declaration({ controlFlowId }: Evaluation, whereToLook: string): Plan<Declared> {
    return this.steps
      .given({ controlFlowId })
      .request(
        (request) => this.bank.post<ServiceReply<Declared>>('knowledge', 'confirmAssessment', request),
        { whereToLook: { text: whereToLook } },
      );
  }
}
