/** What the customer answers. A change makes new questions of the old, which stay as they are until he is done. */
import type { Decimal } from '#base/money';
import { type ProfilingAnswer, selectedIn } from '../risk-profile/public';
import type { Question, RiskProfileSummaryEntry } from './records';

/** What is asked on the page about money, by the ids of the questions. */
export const aboutMoney = {
  netWorth: 'LIQUID_NET_WORTH',
  employment: 'EMPLOYMENT_STATUS',
  currencies: 'CURRENCIES',
} as const;

/** Empty where there is no risk profile yet. */
export const ratingOf = ({ riskRating = '' }: RiskProfileSummaryEntry): string => String(riskRating).trim();

/** The questions with other answers to one of them. */
export const answer = (
  questions: readonly Question[],
  questionId: string,
  isChosen: (answer: ProfilingAnswer) => boolean,
  remarks?: Decimal,
): readonly Question[] =>
  questions.map((question) =>
    question.questionId === questionId
      ? {
          ...question,
          remarks,
          profilingAnswer: question.profilingAnswer.map((one) => ({ ...one, selectedFlag: isChosen(one) })),
        }
      : question,
  );

export const isAnswered = ({ profilingAnswer }: Question): boolean => selectedIn(profilingAnswer).length > 0;

export const isAllQuesAnswered = (questions: readonly Question[]): boolean => questions.every(isAnswered);
