import Big from 'big.js';
import * as v from 'valibot';
import { today } from '#base/days';
import type { Decimal } from '#base/money';
import type {
  CustomerRelationship,
  PreprocessReply,
  ProfilingAnswer,
  RiskProfile,
} from '#domains/wealth/risk-profile/records';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { challengesMet, products } from '#stand-ins/bank/books/knowledge';
import type { Relationship } from '#stand-ins/bank/books/records';
import {
  currencies,
  expiryFrom,
  incomes,
  type InvestorAnswers,
  investorAnswersOf,
  limitReached,
  rate,
  ratingFor,
  refuseAtLimit,
  riskQuestions,
  statuses,
  updatedOn,
  warningsFor,
} from '#stand-ins/bank/books/suitability';
import { orders } from '#stand-ins/bank/orders';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

const listed = (texts: Readonly<Record<string, string>>, chosen: readonly string[] = []): ProfilingAnswer[] =>
  Object.entries(texts).map(([answerId, answerText], place) => ({
    answerId,
    answerText,
    answerSequenceNumber: place + 1,
    selectedFlag: chosen.includes(answerId),
  }));

const relationshipIn = ({ customer: { books }, body }: ServiceCall): Relationship =>
  books.relationship(body['relationshipId']);

const describeRelationship = ({ id, title, isJoint }: Relationship): CustomerRelationship => ({
  relationshipId: id,
  relationshipName: title,
  ownershipCode: isJoint ? 'JOINT' : 'SOLE_OWNER',
  statusCode: 'ACT',
});

function inquire(call: ServiceCall): RiskProfile {
  const { currency, priceLevel } = call.market;
  const relationship = relationshipIn(call);
  const { riskProfile, knowledge } = relationship;
  const known = investorAnswersOf(call.customer, relationship, priceLevel);
  return {
    ...(riskProfile && {
      riskRating: String(riskProfile.rating),
      expiryDate: riskProfile.expiresOn,
      lastUpdatedDate: updatedOn(riskProfile),
    }),
    updateLimit: limitReached(relationship),
    financialInfo: known
      ? {
          otherSourceOfIncomeDescription: known.otherIncome,
          netCashFlowAmount: known.cashFlow && (decimalText(known.cashFlow, currency) as Decimal),
          liquidNetWorthAmount: decimalText(known.netWorth, currency) as Decimal,
        }
      : {},
    sourcesOfIncome: listed(incomes, known?.sourcesOfIncome),
    employmentStatuses: listed(statuses, known && [known.employmentStatus]),
    investmentCurrencies: listed(currencies, known?.currencies),
    profilingQuestions: riskQuestions.map(({ id, sequenceNumber, text, answers }) => ({
      questionId: id,
      sequenceNumber,
      questionText: text,
      profilingAnswer: answers.map((answer, place) => ({
        answerId: answer.id,
        answerText: answer.text,
        answerDescription: answer.description,
        answerSequenceNumber: place + 1,
        selectedFlag: known?.choices[id] === answer.id,
      })),
    })),
    productKnowledge: Object.values(products).map(({ kind, name }) => ({
      productCategoryDescription: name,
      knowledgeFlag: knowledge.includes(kind),
    })),
  };
}

const someOf = (texts: Readonly<Record<string, string>>) =>
  v.pipe(v.array(v.picklist(Object.keys(texts))), v.minLength(1));

/** It may be zero. */
const figure = v.pipe(
  v.string(),
  v.regex(/^\d+(\.\d{1,2})?$/),
  v.transform((amount) => new Big(amount)),
);

const sent = v.pipe(
  v.object({
    sourcesOfIncome: someOf(incomes),
    employmentStatus: v.picklist(Object.keys(statuses)),
    currencies: someOf(currencies),
    financialInfo: v.object({
      otherSourceOfIncomeDescription: v.pipe(v.string(), v.trim(), v.maxLength(50)),
      netCashFlowAmount: figure,
      liquidNetWorthAmount: figure,
    }),
    profilingAnswers: v.array(v.object({ questionId: v.string(), answerId: v.string() })),
  }),
  v.check(
    ({ sourcesOfIncome, financialInfo }) =>
      sourcesOfIncome.includes('otherSourceOfIncomeFlag') ===
      (financialInfo.otherSourceOfIncomeDescription !== ''),
  ),
);

function answersIn({ body }: ServiceCall): InvestorAnswers {
  const { success, output } = v.safeParse(sent, body);
  if (!success) throw new Refusal('BAD_ANSWERS', 'Some answers are missing or wrong.');
  const { financialInfo, profilingAnswers, ...lists } = output;
  const choices = Object.fromEntries(
    profilingAnswers.map(({ questionId, answerId }) => [questionId, answerId]),
  );
  if (!riskQuestions.every(({ id, answers }) => answers.some((answer) => answer.id === choices[id])))
    throw new Refusal('BAD_ANSWERS', 'Some questions have no answer.');
  if (financialInfo.liquidNetWorthAmount.eq(0))
    throw new Refusal('liquidNetWorthCannotBeZeroOrBlank', 'Please tell us what you have set aside.');
  return {
    ...lists,
    otherIncome: financialInfo.otherSourceOfIncomeDescription,
    cashFlow: financialInfo.netCashFlowAmount,
    netWorth: financialInfo.liquidNetWorthAmount,
    choices,
  };
}

const evaluated = orders<{ readonly relationship: Relationship; readonly answers: InvestorAnswers }>();

function evaluate(call: ServiceCall): PreprocessReply {
  const order = { relationship: relationshipIn(call), answers: answersIn(call) };
  return {
    controlFlowId: evaluated.review(call, order),
    riskRating: String(ratingFor(order.answers)),
    expiryDate: expiryFrom(today()),
    warningDetails: warningsFor(call.customer, order.answers, call.market.priceLevel),
  };
}

/** The outside wealth platform has asked for a profile that holds. */
function complete({ customer, body }: ServiceCall): object {
  if (
    !customer.books.relationships.some(({ riskProfile }) => riskProfile && riskProfile.expiresOn >= today())
  )
    throw new Refusal('NO_PROFILE', 'The customer has no valid risk profile.');
  challengesMet(customer).add(v.parse(v.pipe(v.string(), v.nonEmpty()), body['contextId']));
  return {};
}

/** Investors find out how much risk suits them. */
export const riskProfiles: Answers = {
  ways: [{ group: 'Wealth', label: 'Risk profile', key: 'RISKPROFILE', shows: 'Your risk profile' }],
  rules: {
    functionsEligible: { riskProfile: { sourceOfIncome: true, monthlyCashFlow: true } },
    featureRules: { enable_IRP_eFNA: true },
  },
  markets: {
    SG: { functionsEligible: { riskProfile: { currency: true } } },
    HK: { functionsEligible: { riskProfile: { currencySortByAlphabet: true } } },
  },
  services: {
    'riskProfile/getRelationshipList': ({ customer: { books } }) => ({
      customerRelationship: books.relationships.map(describeRelationship),
    }),
    'riskProfile/inquiry': inquire,
    'riskProfile/updatePreprocess': evaluate,
    'riskProfile/updateConfirm': protect('authentication/RiskProfiling', (call) =>
      evaluated.confirm(call, ({ relationship, answers }) => {
        if (call.body['riskRating'] !== String(ratingFor(answers)))
          throw new Refusal('OTHER_RATING', 'This is not the rating that was shown.');
        refuseAtLimit(relationship);
        rate(relationship, answers);
        return {};
      }),
    ),
    'riskProfile/actionChallengeCompleted': complete,
    'riskProfile/eFNAStatus': ({ customer: { needs } }) => ({
      carousels: [{ carouselId: 'financialNeedsAnalysisStatus', carouselDisplayName: needs ? 'Y' : 'N' }],
    }),
  },
};
