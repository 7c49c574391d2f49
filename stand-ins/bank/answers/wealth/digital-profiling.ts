/*
 * Lets a wealth customer see an investment profile and renew it in three calls. The inquiry sends
 * the questions with the answers already known marked as selected. The preprocess call checks what
 * comes back, merges it with what is known, and holds the result with its relationship as an order
 * under a control flow id. The confirm call takes that order up and has the relationship rated
 * from the held answers, not from its own body. The limit on renewals is tested in each of the
 * three calls, because time passes between them.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { limitsOf } from '#stand-ins/bank/books/knowledge';
import type { Relationship } from '#stand-ins/bank/books/records';
import {
  currencies,
  type InvestorAnswers,
  investorAnswersOf,
  needsStatusOf,
  rate,
  refuseAtLimit,
  riskQuestions,
  statuses,
  updatesOf,
  warningsFor,
  swingTexts,
} from '#stand-ins/bank/books/suitability';
import { orders } from '#stand-ins/bank/orders';
import { openedBy } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** What somebody does in a fall is not asked here: it goes by how he bears swings, unless he has told of it elsewhere. */
const asked = riskQuestions.filter(({ id }) => id !== 'FALL');

const inProfiles = openedBy('authentication/mutualFundPortfolio');

/**
 * The relationship is named by the first part of the address, and is looked up in the books of the
 * customer who calls.
 */
const relationshipIn = ({ customer: { books }, uri: [id] }: ServiceCall): Relationship =>
  books.relationship(id);

/**
 * Spreading an undefined profile adds nothing, so a relationship without one is sent with its id
 * alone, and without empty rating or expiry fields.
 */
const summarise = ({ id, riskProfile }: Relationship) => ({
  relationshipId: id,
  ...(riskProfile && { riskRating: riskProfile.rating, riskExpiryDate: riskProfile.expiresOn }),
});

/**
 * Sends each answer on offer, flagged or not, so the phone can draw the whole question. An
 * undefined entry in `chosen` matches no id, which is why callers may pass
 * `[known?.employmentStatus]` without testing it first.
 */
const listed = (
  answers: readonly { readonly id: string; readonly text: string }[],
  chosen: readonly (string | undefined)[] = [],
) => answers.map(({ id, text }) => ({ answerId: id, answerText: text, selectedFlag: chosen.includes(id) }));

const named = (texts: Readonly<Record<string, string>>) =>
  Object.entries(texts).map(([id, text]) => ({ id, text }));

/**
 * When nothing is known of the customer yet, the same questions go out with nothing selected and
 * no amount.
 */
function inquire(call: ServiceCall): Answer<'krqRiskProfile/riskProfileInquiry'> {
  const { priceLevel, currency } = call.market;
  const relationship = relationshipIn(call);
  refuseAtLimit(relationship);
  const known = investorAnswersOf(call.customer, relationship, priceLevel);
  // Where debts are asked for, too, nothing may be left. Here that is no answer.
  const netWorth = known?.netWorth.gt(0) ? known.netWorth : undefined;
  // The question ids written here are the ones `answersIn` looks up again, and the net worth
  // travels in `remarks` both ways. Change them in both places together.
  return {
    profilingQuestionaire: [
      {
        questionId: 'LIQUID_NET_WORTH',
        profilingAnswer: listed([{ id: 'AMOUNT', text: currency }], netWorth && ['AMOUNT']),
        remarks: netWorth && decimalText(netWorth, currency),
      },
      {
        questionId: 'EMPLOYMENT_STATUS',
        profilingAnswer: listed(named(statuses), [known?.employmentStatus]),
      },
      {
        questionId: 'CURRENCIES',
        profilingAnswer: listed(named(currencies), known?.currencies),
      },
      ...asked.map(({ id, answers }) => ({
        questionId: id,
        profilingAnswer: listed(answers, [known?.choices[id]]),
      })),
    ],
  };
}

/**
 * An amount is plain digits with up to three decimals: '1200.5' passes, while '-5', '1,200' and
 * '1.2345' do not. One bad entry fails the whole list.
 */
const sent = v.array(
  v.object({
    questionId: v.string(),
    profilingAnswer: v.array(v.object({ answerId: v.string(), selectedFlag: v.boolean() })),
    remarks: v.optional(v.pipe(v.string(), v.regex(/^\d+(\.\d{1,3})?$/))),
  }),
);

/**
 * Builds a full set of answers from the few that are asked here, laid over those already known.
 * `safeParse` is used so that a malformed list ends in a refusal with a text instead of a parser's
 * error.
 */
function answersIn(call: ServiceCall): InvestorAnswers {
  const { success, output } = v.safeParse(sent, call.body['profilingQuestionaire']);
  if (!success) throw new Refusal('BAD_ANSWERS', 'Some answers are missing or wrong.');
  // If a question is sent twice, the first entry counts. Entries for questions that nobody asks
  // are ignored.
  const answerTo = (id: string) => output.find(({ questionId }) => questionId === id);
  /** All of them, if they are among those that were offered. */
  const chosenOf = (id: string, offered: readonly string[]): readonly string[] => {
    const chosen = (answerTo(id)?.profilingAnswer ?? [])
      .filter(({ selectedFlag }) => selectedFlag)
      .map(({ answerId }) => answerId);
    // The test for an empty list is needed because `every` is true of one. A question that was
    // left out and one with nothing selected both end here, and a single answer that was not
    // offered refuses the lot.
    if (chosen.length === 0 || !chosen.every((one) => offered.includes(one)))
      throw new Refusal('BAD_ANSWERS', 'One of the questions has no answer.');
    return chosen;
  };
  // These questions take one answer, so the first selected one is kept. `chosenOf` never returns
  // an empty list, and the fallback only satisfies the type.
  const choices = Object.fromEntries(
    asked.map(({ id, answers }) => [
      id,
      chosenOf(
        id,
        answers.map((one) => one.id),
      )[0] ?? '',
    ]),
  );
  // The amount alone is read, not whether its answer is flagged. Missing remarks become 0 and are
  // refused with it; a negative amount can not get this far, since the pattern in `sent` has no
  // sign.
  const netWorth = new Big(answerTo('LIQUID_NET_WORTH')?.remarks ?? 0);
  if (netWorth.eq(0)) throw new Refusal('BAD_ANSWERS', 'Please tell us what you have set aside.');

  const known = investorAnswersOf(call.customer, relationshipIn(call), call.market.priceLevel);
  const [swings, fall] = ['SWINGS', 'FALL'].map((id) => riskQuestions.find((one) => one.id === id)?.answers);
  // The answers to SWINGS and FALL are matched by position, so both lists must run in the same
  // order. Whoever picks the third answer on swings (place 2) gets the third answer on falls.
  const place = swings?.findIndex(({ id }) => id === choices['SWINGS']) ?? 0;
  // The order of the spreads decides who wins. The empty income fields serve only those of whom
  // nothing is known, known answers replace them, and what was sent now comes last. Within
  // `choices` the derived FALL comes first, so a known one replaces it; `choices` itself never
  // holds FALL, because it is not asked.
  return {
    sourcesOfIncome: [],
    otherIncome: '',
    ...known,
    netWorth,
    employmentStatus: chosenOf('EMPLOYMENT_STATUS', Object.keys(statuses))[0] ?? '',
    currencies: chosenOf('CURRENCIES', Object.keys(currencies)),
    choices: { FALL: fall?.[place]?.id ?? '', ...known?.choices, ...choices },
  };
}

/**
 * Keeps the checked answers between preprocess and confirm, together with the relationship they
 * were given for.
 */
const evaluated = orders<{ readonly relationship: Relationship; readonly answers: InvestorAnswers }>();

function evaluate(call: ServiceCall): Answer<'krqRiskProfile/riskProfilePreprocess'> {
  const relationship = relationshipIn(call);
  refuseAtLimit(relationship);
  const answers = answersIn(call);
  // Today is added to the past updates, so the flag tells how the limits stand once this renewal
  // is counted too.
  const { isDayFull, isMonthFull } = limitsOf({ changes: [...updatesOf(relationship), today()] });
  return {
    controlFlowId: evaluated.review(call, { relationship, answers }),
    warningDetails: warningsFor(call.customer, answers, call.market.priceLevel),
    permissibleLimitExceeded: isDayFull || isMonthFull,
  };
}

const confirm = (call: ServiceCall): object =>
  evaluated.confirm(call, ({ relationship, answers }) => {
    // This compares objects, not ids, so it relies on the books returning the same object for the
    // same id each time.
    if (relationship !== relationshipIn(call))
      throw new Refusal('OTHER_RELATIONSHIP', 'The answers were given for another profile.');
    // Another renewal may have gone through since preprocess, so the limit is tested again, and
    // before `rate` changes anything.
    refuseAtLimit(relationship);
    rate(relationship, answers);
    return {};
  });

/** Digital-wealth customers see their investment profiles, and renew them. */
export const digitalProfiles: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Investment profile',
      key: 'KRQINVESTMENTPROFILE',
      shows: 'Your investment profile',
      customer: 'demo-wealth',
    },
    {
      group: 'Wealth',
      label: 'Products for digital wealth',
      key: 'KNE-KRQ',
      shows: 'Which products do you know?',
      customer: 'demo-wealth',
    },
  ],
  rules: {
    featureRules: { irpAgeThresholdDisclaimerRule: true },
    texts: {
      'risk-profile-krq': {
        'risk-profile-krq': { risk_profile_questionnaire_430: { Answers: swingTexts } },
      },
    },
  },
  markets: { HK: { featureRules: { irpAgeThresholdDisclaimerRule: false } } },
  services: {
    'wealthDashboard/investmentProfileSummaryForIRP': ({ customer: { books } }) => ({
      riskProfileList: books.relationships.map(summarise),
    }),
    'krqRiskProfile/riskProfileInquiry': inProfiles(inquire),
    'krqRiskProfile/riskProfilePreprocess': inProfiles(evaluate),
    'krqRiskProfile/riskProfileConfirm': inProfiles(confirm),
    'krqRiskProfile/eFNAStatus': needsStatusOf,
  },
};
