import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Day, readDay } from '#base/days';
import { type Having, isYes, listedOrNone } from '#base/told';
import { lookUp, wordAmong } from '#base/words';
import { orAsk } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { listed, needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/**
 * Whether an investor needs special care. "Y" and "N": he does, or doesn't. "P": nobody has asked him yet, "E": too
 * long ago, "D": he doesn't agree with what was found.
 */
export type VcStatus = 'P' | 'E' | 'D' | 'Y' | 'N';

/** What he decides on when he needs it. Each is assessed by itself. */
export type Subject = 'investment' | 'insurance';

interface CareResponse {
  readonly responseSequenceNumber: string;
  readonly responseText: string;
  readonly checked: boolean;
}

export interface CareQuestion {
  readonly questionId: string;
  readonly questionText: string;
  readonly responseDetails: readonly CareResponse[];
}

export interface Assessment {
  readonly subject: Subject;
  /** Nothing where the bank says none that the app knows: he can answer the questions. */
  readonly vcResultCode?: VcStatus;
  readonly expiryDate?: Day;
  /** The last one is put with the result: whether he agrees with it. */
  readonly questionDetails: readonly CareQuestion[];
}

/** What the bank does for whoever needs care. */
export interface Support {
  readonly supportId: string;
  readonly supportText: string;
}

export interface Questionnaire {
  readonly assessments: readonly Assessment[];
  readonly supportDetails: readonly Support[];
}

/** What the bank has made of the answers. Nothing where it doesn't say. */
export interface Finding {
  readonly needsCare?: boolean;
}

interface Confirmation {
  readonly subject: Subject;
  readonly agreedFlag: boolean;
  readonly supportId?: string;
}

/** He has answered the last question with its second answer, which is a no. */
export const disagrees = ({ responseDetails }: CareQuestion): boolean =>
  responseDetails.some(({ checked, responseSequenceNumber }) => checked && responseSequenceNumber === '2');

/** How the address of the assessment begins. A road that leads there names it, and is still there afterwards. */
export const assessmentAddress = '/lumora?layoutId=lvq-pg-specialcare';

const statuses: readonly VcStatus[] = ['P', 'E', 'D', 'Y', 'N'];
const subjects: readonly Subject[] = ['investment', 'insurance'];

type GivenAssessment = EntryOf<Reply<'vulnerablecustomer/checkVCAQuestionnaire'>['assessments']>;

const questionIn = ({
  questionId,
  questionText = '',
  responseDetails,
}: Having<'questionId', EntryOf<GivenAssessment['questionDetails']>>): CareQuestion => ({
  questionId,
  questionText,
  responseDetails: listedOrNone('responseSequenceNumber', responseDetails).map(
    ({ responseSequenceNumber, responseText = '', checked }) => ({
      responseSequenceNumber,
      responseText,
      checked: isYes(checked),
    }),
  ),
});

const questionnaireIn = ({
  assessments,
  supportDetails,
  ...only
}: Reply<'vulnerablecustomer/checkVCAQuestionnaire'>): Questionnaire => ({
  // Without a list it tells of one.
  assessments: listed(
    ({ subject: given, vcResultCode, expiryDate, questionDetails = [] }) => {
      const subject = wordAmong(subjects, given);
      return subject
        ? {
            subject,
            expiryDate: readDay(expiryDate),
            vcResultCode: wordAmong(statuses, vcResultCode),
            questionDetails: listed('questionId', questionDetails).map(questionIn),
          }
        : [];
    },
    assessments ?? [{ ...only, subject: 'investment', vcResultCode: needed(only.vcResultCode) }],
  ),
  supportDetails: listedOrNone('supportId', supportDetails).map(({ supportId, supportText = '' }) => ({
    supportId,
    supportText,
  })),
});

/** All other words say that there is no result. */
const findingIn = ({ vcResultCode }: { readonly vcResultCode?: string } = {}): Finding => ({
  needsCare: lookUp({ Y: true, N: false }, vcResultCode, undefined),
});

/** The bank's side of special care: it evaluates all answers. */
@Injectable({ providedIn: 'root' })
export class SpecialAssessments extends ApiBase {
  private readonly steps = inject(Steps);

  checkVCAQuestionnaire(): Observable<Questionnaire> {
    return this.call('vulnerablecustomer/checkVCAQuestionnaire').pipe(map(questionnaireIn));
  }

  /** Holds from then on, whether he confirms it or not. */
  updateVCAQuestionnaire(
    { subject }: Assessment,
    questions: readonly CareQuestion[],
    text: string,
  ): Plan<Finding> {
    const responses = questions.map(({ questionId, responseDetails }) => ({
      questionId,
      responseSequenceNumber: responseDetails.find(({ checked }) => checked)?.responseSequenceNumber ?? '',
    }));
    const standing = this.checkVCAQuestionnaire().pipe(
      map(({ assessments }) => findingIn(assessments.find((one) => one.subject === subject))),
    );
    return this.steps
      .given({ subject, responses })
      .request(
        (body) =>
          this.call('vulnerablecustomer/updateVCAQuestionnaire', { body }).pipe(
            map(findingIn),
            orAsk('needsCare', standing),
          ),
        { whereToLook: { text } },
      );
  }

  confirmResult(confirmation: Confirmation, text: string): Plan {
    return this.steps
      .given(confirmation)
      .request((body) => this.call('vulnerablecustomer/confirmVCAResult', { body }), {
        whereToLook: { text },
      });
  }
}
