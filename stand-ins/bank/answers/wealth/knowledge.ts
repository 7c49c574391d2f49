import * as v from 'valibot';
import { today } from '#base/days';
import type { Answers } from '#stand-ins/bank/answer';
import {
  assessmentOf,
  challengesMet,
  type Given,
  keepAssessment,
  keepKnowledge,
  knowledgeOf,
  limitsOf,
  passes,
  products,
  questions,
  readAnswers,
  sources,
} from '#stand-ins/bank/books/knowledge';
import { orders } from '#stand-ins/bank/orders';
import { Refusal } from '#stand-ins/bank/refusal';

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

const knownProduct = v.variant('sourceOfKnowledge', [
  v.object({
    productCode: v.picklist(Object.keys(products)),
    sourceOfKnowledge: v.literal('TRADING'),
    transactionCount: v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(9999)),
  }),
  v.object({
    productCode: v.picklist(Object.keys(products)),
    sourceOfKnowledge: v.picklist(['WORK', 'STUDIES', 'TRAINING', 'OTHER']),
    transactionCount: v.pipe(v.number(), v.integer(), v.minValue(0), v.maxValue(9999)),
  }),
]);

/** Investors say what they have learned, worked in and traded, and which products they know. */
export const knowledge: Answers = {
  ways: [
    { group: 'Wealth', label: 'What you know of investing', key: 'CKA', shows: 'What you know of investing' },
    { group: 'Wealth', label: 'Products you know', key: 'PRODUCTKNOWLEDGE', shows: 'Products you know' },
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
    'knowledge/products': ({ customer }) => ({
      sourceOfKnowledge: Object.entries(sources).map(([id, text]) => ({ id, text })),
      products: Object.entries(products).map(([productCode, { kind, name, isComplex }]) => {
        const known = knowledgeOf(customer, kind);
        return {
          productCode,
          productCategoryDescription: name,
          productComplexity: isComplex ? 'TIER2_COMPLEX' : 'TIER1_NON_COMPLEX',
          knowledgeFlag: known !== undefined,
          sourceOfKnowledge: known?.source ?? '',
          sourceOfKnowledgeText: known ? sources[known.source] : '',
          // Who has said that he has traded in it may not have been asked how often.
          transactionCount: Math.max(known?.transactions ?? 0, known?.source === 'TRADING' ? 1 : 0),
        };
      }),
    }),
    'knowledge/updateProducts': ({ customer, body }) => {
      const known = v.parse(v.array(knownProduct), body['products']);
      const kinds = known.map(({ productCode, sourceOfKnowledge, transactionCount }) => {
        const { kind } = products[productCode]!;
        return [kind, { source: sourceOfKnowledge, transactions: transactionCount }] as const;
      });
      keepKnowledge(customer, new Map(kinds));
      return {};
    },
    'knowledge/completeChallenge': ({ customer, body }) => {
      if (!customer.books.relationships.some(({ knowledge: known }) => known.length > 0))
        throw new Refusal('NOTHING_KNOWN', 'The customer has not said yet what he knows.');
      challengesMet(customer).add(v.parse(v.pipe(v.string(), v.nonEmpty()), body['contextId']));
      return {};
    },
  },
};
