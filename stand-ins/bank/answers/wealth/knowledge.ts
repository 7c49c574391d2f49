import { today } from '#base/days';
import type { Answers } from '#stand-ins/bank/answer';
import {
  assessmentOf,
  type Given,
  keepAssessment,
  limitsOf,
  passes,
  questions,
  readAnswers,
} from '#stand-ins/bank/books/knowledge';
import { orders } from '#stand-ins/bank/orders';

const declared = orders<Given>();

const resultOf = (given: Given) =>
  passes(given)
    ? 'You know enough to buy complex products, such as warrants, without further questions.'
    : 'Before you buy a complex product that you do not know yet, such as a warrant, we ask you about it.';

const questionnaire = (given: Given) =>
  Object.entries(questions).map(([page, { category, text, answers, ...question }]) => ({
    ...question,
    page,
    questionCategory: category,
    questionText: text,
    answerDetails: Object.entries(answers).map(([answerId, answer]) => ({
      answerId,
      answerText: answer.text,
      selectedFlag: answerId in given,
      isAlone: answer.isAlone,
      subAnswers: answer.more
        ? [{ answerId: `${answerId}_DETAILS`, answerText: answer.more, remarks: given[answerId] ?? '' }]
        : [],
    })),
  }));

/** Investors say what they have learned, worked in and traded. */
export const knowledge: Answers = {
  ways: [
    { group: 'Wealth', label: 'What you know of investing', key: 'CKA', shows: 'What you know of investing' },
  ],
  services: {
    'knowledge/assessment': ({ customer }) => {
      const assessment = assessmentOf(customer);
      const { given, expiresOn } = assessment;
      const { isDayFull, isMonthFull } = limitsOf(assessment);
      return {
        questionaire: questionnaire(given),
        ...(expiresOn && {
          expiryDate: expiresOn,
          profileExpired: expiresOn < today(),
          assessmentResultDescription: resultOf(given),
        }),
        dailyUpdateLimitExceed: isDayFull,
        monthlyUpdateLimitExceed: isMonthFull,
      };
    },
    'knowledge/preprocessAssessment': (call) => {
      const given = readAnswers(call.body['answers']);
      return { controlFlowId: declared.review(call, given), assessmentResultDescription: resultOf(given) };
    },
    'knowledge/confirmAssessment': (call) =>
      declared.confirm(call, (given) => ({
        expiryDate: keepAssessment(call.customer, given),
        assessmentResultDescription: resultOf(given),
      })),
  },
};
