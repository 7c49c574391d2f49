/*
 * Asks customers what they have learned, worked in and traded, and keeps the answers as an
 * assessment. The inquiry builds the questionnaire from `questions` and the given answers, and the
 * market AU gets it in another shape. On the way back `givenIn` turns either shape into the same
 * flat record of answer ids and remarks. The preprocess holds that record in `declared`, and the
 * confirmation alone writes it to the books.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, Call, ServiceCall } from '#stand-ins/bank/answer';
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

/** The answers of who has chosen none of the others, by page. Only the one on his work stands among the others. */
const nothing: Readonly<Record<string, string>> = { 230: 'AQ_NEITHER', 260: 'E_NONE', 300: 'IE_NONE' };
/**
 * Marks the field for remarks that all jobs share in the VZQ shape. `givenIn` recognises that
 * shape by it.
 */
const workDetails = 'E_WORKEXPERIENCE_DETAILS';

type Told = NonNullable<Answer<'cka/customerKnowledgeAssessmentInquiry'>['questionaire']>;

const isVZQ = ({ market }: Call): boolean => market.name === 'AU';

/**
 * An answer counts as selected when its id is present, even with an empty remark. Of the answers
 * that stand for nothing, only E_NONE is shown; the others are added by `givenIn`.
 */
function questionnaire(given: Given): Told {
  return Object.values(questions).map(({ category, answers }) => ({
    questionCategory: category,
    answerDetails: Object.entries(answers)
      .filter(([answerId]) => answerId === 'E_NONE' || !Object.values(nothing).includes(answerId))
      .map(([answerId, { text, more }]) => ({
        answerId,
        answerText: text,
        selectedFlag: answerId in given,
        subAnswers: more
          ? [{ answerId: `${answerId}_DETAILS`, answerText: more, remarks: given[answerId] ?? '' }]
          : [],
      })),
  }));
}

/** In the VZQ business, all work is one answer, and how often they have traded is the last question. */
function questionnaireVZQ(given: Given): Told {
  // Takes the questions by position, so their order in `questions` must stay school, subjects,
  // work, products, trades.
  const [school, subjects, work, products, trades] = questionnaire(given);
  // Cuts off the last answer on work, so the one for no work has to stand last in `questions`.
  // Here, leaving the single answer unselected says the same.
  const jobs = work?.answerDetails?.slice(0, -1) ?? [];
  return [
    { ...school },
    { ...subjects },
    {
      questionCategory: 'EMPLOYMENT',
      answerDetails: [
        {
          answerId: 'E_WORKEXPERIENCE',
          answerText: 'Have you worked with investments for three years in a row?',
          selectedFlag: jobs.some(({ selectedFlag }) => selectedFlag),
          subAnswers: [
            ...jobs.map(({ answerId, answerText, selectedFlag }) => ({ answerId, answerText, selectedFlag })),
            {
              answerId: workDetails,
              answerText: 'Where, and as what?',
              remarks: jobs.map(({ answerId = '' }) => given[answerId]).find(Boolean) ?? '',
            },
          ],
        },
      ],
    },
    { ...products },
    { ...trades, questionCategory: 'CUSTOMER_KNOWLEDGE_ASSESSMENT' },
  ];
}

/**
 * The defaults let one schema read both kinds of sub-answer: jobs come without remarks, and fields
 * for remarks come without a flag.
 */
const part = v.object({
  answerId: v.string(),
  remarks: v.optional(v.string(), ''),
  selectedFlag: v.optional(v.boolean(), false),
});
const told = v.array(
  v.object({
    questionCategory: v.string(),
    answerDetails: v.array(
      v.object({ answerId: v.string(), selectedFlag: v.boolean(), subAnswers: v.array(part) }),
    ),
  }),
);

/** What is chosen, with what the customer has written of it. Refuses a questionnaire with a gap. */
function givenIn(call: ServiceCall): Given {
  const answers = v.parse(told, call.body['questionaire']).flatMap(({ answerDetails }) => answerDetails);
  const chosen: Given = Object.fromEntries(
    answers
      .filter(({ selectedFlag }) => selectedFlag)
      .flatMap(({ answerId, subAnswers }) => {
        const details = subAnswers.find((one) => one.answerId === workDetails);
        // Outside the combined answer on work, the id keeps its own remarks, or an empty text if
        // it has no sub-answers.
        if (!details) return [[answerId, subAnswers.map(({ remarks }) => remarks).join(', ')]];
        // The combined answer itself disappears in favour of the jobs selected under it. Two jobs
        // with the remark "Bank" become two entries, each with "Bank".
        const parts = subAnswers.filter(({ selectedFlag }) => selectedFlag);
        return parts.map((one) => [one.answerId, details.remarks]);
      }),
  );
  // In the VZQ business, more is asked than counts, and nobody is asked for courses.
  const given: Record<string, string> = isVZQ(call) ? {} : { ...chosen };
  // Page 360 gets its answer for no course only here; elsewhere an unanswered page 360 is not
  // filled in.
  const otherwise = isVZQ(call) ? { ...nothing, 360: 'CKA_NO_COURSE' } : nothing;
  for (const [page, question] of Object.entries(questions)) {
    // Skips a page whose condition is not met. It looks at what has been gathered so far, so a
    // page must come after those that it depends on.
    if (question.onlyAfter && !question.onlyAfter.some((id) => id in given)) continue;
    const own = Object.keys(question.answers).filter((id) => id in chosen);
    for (const id of own) given[id] = chosen[id] ?? '';
    const none = otherwise[page];
    // An empty page gets its answer for nothing, if it has one. Otherwise the gap stays for
    // `readAnswers` to judge.
    if (own.length === 0 && none) given[none] = '';
  }
  return readAnswers(given);
}

/** Investors say what they have learned, worked in and traded. */
export const knowledge: Answers = {
  ways: [
    { group: 'Wealth', label: 'What you know of investing', key: 'CKA', shows: 'What you know of investing' },
  ],
  markets: { AU: { functionsEligible: { riskProfile: { isVZQ: true } } } },
  services: {
    'cka/customerKnowledgeAssessmentInquiry': (call) => {
      const assessment = assessmentOf(call.customer);
      const { given, expiresOn } = assessment;
      const { isDayFull, isMonthFull } = limitsOf(assessment);
      return {
        questionaire: isVZQ(call) ? questionnaireVZQ(given) : questionnaire(given),
        ...(expiresOn && { expiryDate: expiresOn }),
        dailyUpdateLimitExceed: isDayFull,
        monthlyUpdateLimitExceed: isMonthFull,
      };
    },
    'cka/customerKnowledgeAssessmentPreprocess': (call) => {
      // The answers are read and checked before they are held, so the confirmation gets them back
      // in their final form and doesn't read the questionnaire again.
      const given = givenIn(call);
      return { controlFlowId: declared.review(call, given), assessmentResultDescription: resultOf(given) };
    },
    'cka/customerKnowledgeAssessmentConfirm': (call) =>
      declared.confirm(call, (given) => {
        keepAssessment(call.customer, given);
        return {};
      }),
  },
};
