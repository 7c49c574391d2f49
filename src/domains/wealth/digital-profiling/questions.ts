/** What the customer answers. A change makes new questions of the old, which stay as they are until he is done. */
import type { Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { listed, needed } from '#core/calls/reply';
import {
  answersIn,
  type ProfilingAnswer,
  questionIn,
  type QuestionTexts,
  selectedIn,
} from '../risk-profile/public';
import type { Question } from './records';
import type { Texts } from './texts';

/** The bank's ids of what each page asks. A page shows the first question that has one of its ids. */
const questionIds = {
  netWorth: ['LIQUID_NET_WORTH'],
  employment: ['EMPLOYMENT_STATUS'],
  currencies: ['CURRENCIES'],
  330: ['GOAL'],
  360: ['SHARE'],
  390: ['SPENDING'],
  400: ['OBJECTIVE'],
  430: ['SWINGS'],
  460: ['HORIZON'],
} as const;

/** On the page about money, which has several questions. */
export type MoneyQuestion = 'netWorth' | 'employment' | 'currencies';

const hasId = (name: keyof typeof questionIds, { questionId }: { readonly questionId: string }): boolean =>
  questionIds[name].some((id) => id === questionId);

export const findAbout = (questions: readonly Question[], name: MoneyQuestion): Question | undefined =>
  questions.find((question) => hasId(name, question));

export const isNetWorth = (question: Question): boolean => hasId('netWorth', question);

/** What the bank asks, page by page, in the words of the pages. */
export function questionsIn(
  { profilingQuestionaire }: Reply<'krqRiskProfile/riskProfileInquiry'>,
  texts: Texts,
): readonly Question[] {
  const given = listed('questionId', profilingQuestionaire);
  const money = texts.risk_profile_questionnaire_300;
  const asked: readonly (readonly [keyof typeof questionIds, page: number, QuestionTexts])[] = [
    ['netWorth', 300, { Hdr_Question: money.Lbl_LiquidNetWorth }],
    ['employment', 300, { Hdr_Question: money.Lbl_EmpStatus_EmploymentWM }],
    ['currencies', 300, { Hdr_Question: money.Lbl_Currencies }],
    [330, 330, texts.risk_profile_questionnaire_330],
    [360, 360, texts.risk_profile_questionnaire_360],
    [390, 390, texts.risk_profile_questionnaire_390],
    [400, 400, texts.risk_profile_questionnaire_400],
    [430, 430, texts.risk_profile_questionnaire_430],
    [460, 460, texts.risk_profile_questionnaire_460],
  ];
  const questions = asked.flatMap(([name, page, words]) => {
    const question = given.find((one) => hasId(name, one));
    if (!question) return [];
    const { questionId } = question;
    const remarks = readDecimal(question.remarks);
    const offered = answersIn(listed('answerId', question.profilingAnswer ?? []), words);
    // The amount is the answer, whether or not the bank marks the currency beside it as chosen.
    const profilingAnswer =
      name === 'netWorth' ? offered.map((one) => ({ ...one, selectedFlag: Number(remarks) > 0 })) : offered;
    return { ...questionIn({ questionId, page, profilingAnswer }, words), remarks };
  });
  // Nobody confirms a profile without an answer in it.
  return needed(questions.length > 0 ? questions : undefined);
}

/** The questions with other answers to one of them. */
export const answer = (
  questions: readonly Question[],
  questionId: string | undefined,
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
