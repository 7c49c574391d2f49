/*
 * Lets investors see, renew and confirm their risk rating. An inquiry shows the stored profile
 * with the last answers selected. New answers are checked and rated, then held together with their
 * relationship under a control flow id; only the confirmation, which asks for a proof, rates the
 * relationship in the books. Both steps share the orders in evaluated, so the evaluation has to
 * come first.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { products } from '#stand-ins/bank/books/knowledge';
import type { Relationship } from '#stand-ins/bank/books/records';
import {
  currencies,
  expiryFrom,
  incomes,
  type InvestorAnswers,
  investorAnswersOf,
  isRetired,
  limitReached,
  needsStatusOf,
  rate,
  ratingFor,
  refuseAtLimit,
  riskQuestions,
  statuses,
  updatedOn,
  warningsFor,
  swingTexts,
} from '#stand-ins/bank/books/suitability';
import { orders } from '#stand-ins/bank/orders';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Turns a table of texts into the answers to one question, numbered from 1 in the table's order.
 * When no chosen ids are given, nothing is selected.
 */
const listed = (texts: Readonly<Record<string, string>>, chosen: readonly string[] = []) =>
  Object.entries(texts).map(([answerId, answerText], place) => ({
    answerId,
    answerText,
    answerSequenceNumber: place + 1,
    selectedFlag: chosen.includes(answerId),
  }));

const relationshipIn = ({ customer: { books }, body }: ServiceCall): Relationship =>
  books.relationship(body['relationshipId']);

const describeRelationship = ({ id, isJoint }: Relationship) => ({
  relationshipId: id,
  ownershipCode: isJoint ? 'JOINT' : 'SOLE_OWNER',
  statusCode: 'ACT',
});

function inquire(call: ServiceCall): Answer<'riskProfile/riskProfileInquiry'> {
  const { currency, priceLevel } = call.market;
  const relationship = relationshipIn(call);
  const { riskProfile, knowledge } = relationship;
  // This may be undefined. Then the financial info is empty and the lists below have nothing
  // selected, except for the age question, which isRetired decides.
  const known = investorAnswersOf(call.customer, relationship, priceLevel);
  // Who has no profile gets neither rating nor dates, since spreading undefined adds nothing. A
  // cash flow of zero is still shown: it is a Big object, and objects are truthy.
  return {
    ...(riskProfile && {
      riskRating: String(riskProfile.rating),
      expiryDate: riskProfile.expiresOn,
      profileDate: updatedOn(riskProfile),
    }),
    dailyLimitExceeded: limitReached(relationship) === 'DAILY_LIMIT',
    monthlyLimitExceeded: limitReached(relationship) === 'MONTHLY_LIMIT',
    financialInfo: known
      ? {
          otherSourceOfIncomeDescription: known.otherIncome,
          netCashFlowAmount: known.cashFlow && decimalText(known.cashFlow, currency),
          liquidNetWorthAmount: decimalText(known.netWorth, currency),
        }
      : {},
    sourceOfIncome: listed(incomes, known?.sourcesOfIncome),
    employmentStatus: listed(statuses, known && [known.employmentStatus]),
    investmentCurrencies: listed(currencies, known?.currencies),
    profilingQuestionaire: [
      ...riskQuestions.map(({ id, sequenceNumber, answers }) => ({
        questionId: id,
        sequenceNumber,
        profilingAnswer: listed(Object.fromEntries(answers.map((one) => [one.id, one.text])), [
          known?.choices[id] ?? '',
        ]),
      })),
      {
        questionId: 'eldestAccountHolderAgeQuestion',
        sequenceNumber: 9,
        profilingAnswer: listed({ YOUNGER: 'Younger', OLDER: 'Older' }, [
          isRetired(call.customer) ? 'OLDER' : 'YOUNGER',
        ]),
      },
    ],
    knowledgeAndExperienceDetail: Object.values(products).map(({ kind, name }) => ({
      productCategoryDescription: name,
      knowledgeFlag: knowledge.includes(kind),
    })),
  };
}

/**
 * Takes one or more ids from the table. The fields that use it may be left out, but an empty list
 * is refused.
 */
const someOf = (texts: Readonly<Record<string, string>>) =>
  v.pipe(v.array(v.picklist(Object.keys(texts))), v.minLength(1));

/** It may be zero. */
const figure = v.pipe(
  v.string(),
  v.regex(/^\d+(\.\d{1,2})?$/),
  v.transform((amount) => new Big(amount)),
);

/**
 * The other source and its description go together. With otherSourceOfIncomeFlag chosen and an
 * empty description, the check compares true with false and fails; so does a description without
 * the flag. When the sources are left out, nothing is compared.
 */
const sent = v.pipe(
  v.object({
    sourceOfIncome: v.optional(someOf(incomes)),
    employmentStatus: v.optional(v.picklist(Object.keys(statuses))),
    investmentCurrencies: v.optional(someOf(currencies)),
    financialInfo: v.object({
      otherSourceOfIncomeDescription: v.pipe(v.string(), v.maxLength(50)),
      netCashFlowAmount: v.optional(figure),
      liquidNetWorthAmount: figure,
    }),
    profilingQuestionaire: v.array(v.object({ questionId: v.string(), answerId: v.string() })),
  }),
  v.check(
    ({ sourceOfIncome, financialInfo }) =>
      !sourceOfIncome ||
      sourceOfIncome.includes('otherSourceOfIncomeFlag') ===
        (financialInfo.otherSourceOfIncomeDescription !== ''),
  ),
);

/** Of what he doesn't say, the last answer holds. */
function answersIn(call: ServiceCall): InvestorAnswers {
  const known = investorAnswersOf(call.customer, relationshipIn(call), call.market.priceLevel);
  const { success, output } = v.safeParse(sent, call.body);
  if (!success) throw new Refusal('BAD_ANSWERS', 'Some answers are missing or wrong.');
  const { financialInfo, profilingQuestionaire } = output;
  // If a question is sent twice, the later answer holds.
  const choices = Object.fromEntries(
    profilingQuestionaire.map(({ questionId, answerId }) => [questionId, answerId]),
  );
  // Each risk question needs one of its own answers. Answers to questions that riskQuestions
  // doesn't list aren't checked, and stay in choices.
  if (!riskQuestions.every(({ id, answers }) => answers.some((answer) => answer.id === choices[id])))
    throw new Refusal('BAD_ANSWERS', 'Some questions have no answer.');
  // figure lets zero through, so '0' and '0.00' both end up here and get a refusal code of their
  // own.
  if (financialInfo.liquidNetWorthAmount.eq(0))
    throw new Refusal('liquidNetWorthCannotBeZeroOrBlank', 'Please tell us what you have set aside.');
  // Sources, employment and currencies fall back to the last answers, and to empty values for who
  // has none. The amounts, the description and the choices are taken as sent, so a missing cash
  // flow stays undefined.
  return {
    sourcesOfIncome: output.sourceOfIncome ?? known?.sourcesOfIncome ?? [],
    employmentStatus: output.employmentStatus ?? known?.employmentStatus ?? '',
    currencies: output.investmentCurrencies ?? known?.currencies ?? [],
    otherIncome: financialInfo.otherSourceOfIncomeDescription,
    cashFlow: financialInfo.netCashFlowAmount,
    netWorth: financialInfo.liquidNetWorthAmount,
    choices,
  };
}

/**
 * Holds relationship and answers between evaluate and the confirmation, so what is rated in the
 * end is what was evaluated, and the app need not send the answers again.
 */
const evaluated = orders<{ readonly relationship: Relationship; readonly answers: InvestorAnswers }>();

function evaluate(call: ServiceCall): Answer<'riskProfile/riskProfilePreprocess'> {
  const order = { relationship: relationshipIn(call), answers: answersIn(call) };
  // The rating and its expiry are only a preview here. The confirmation must send the same rating
  // back.
  return {
    controlFlowId: evaluated.review(call, order),
    riskRating: String(ratingFor(order.answers)),
    expiryDate: expiryFrom(today()),
    warningDetails: warningsFor(call.customer, order.answers, call.market.priceLevel),
  };
}

/** Investors find out how much risk suits them. */
export const riskProfiles: Answers = {
  ways: [{ group: 'Wealth', label: 'Risk profile', key: 'RISKPROFILE', shows: 'Your risk profile' }],
  rules: {
    functionsEligible: { riskProfile: { sourceOfIncome: true, monthlyCashFlow: true } },
    featureRules: { enable_IRP_eFNA: true },
    texts: { 'risk-profile': { riskProfile430Content: { Answers: swingTexts } } },
  },
  markets: {
    SG: { functionsEligible: { riskProfile: { currency: true } } },
    HK: { functionsEligible: { riskProfile: { currencySortByAlphabet: true } } },
    TW: {
      functionsEligible: { riskProfile: { simplified: true, sortByCategory: true } },
      texts: {
        'risk-profile': {
          riskProfile400Content: {
            Answers: {
              1: { type: 'Cautious', desc: 'My savings must not shrink.' },
              2: { type: 'Even-handed', desc: 'A small loss is fine with me now and then.' },
              3: { type: 'Ambitious', desc: 'I can wait until a loss is made up for.' },
              4: { type: 'Daring', desc: 'I want the most, and can bear to lose.' },
            },
          },
        },
      },
    },
  },
  services: {
    'riskProfile/getRelationshipList': ({ customer: { books } }) => ({
      customerRelationship: books.relationships.map(describeRelationship),
    }),
    'riskProfile/riskProfileInquiry': inquire,
    'riskProfile/riskProfilePreprocess': evaluate,
    'riskProfile/riskProfileConfirm': protect('authentication/RiskProfiling', (call) =>
      evaluated.confirm(call, ({ relationship, answers }) => {
        // The held answers are rated anew. Both sides are text: a rating of 3 must come back as
        // '3', and the number 3 would be refused.
        if (call.body['riskRating'] !== String(ratingFor(answers)))
          throw new Refusal('OTHER_RATING', 'Your rating has changed. Please look at it again.');
        // evaluate doesn't check the limit, so it is checked here, and ahead of rate so that a
        // refused attempt leaves the profile as it was.
        refuseAtLimit(relationship);
        rate(relationship, answers);
        return {};
      }),
    ),
    'riskProfile/eFNAStatus': needsStatusOf,
  },
};
