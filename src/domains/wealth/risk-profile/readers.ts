/** What the bank says of risk profiles, as the app has it. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDay } from '#base/days';
import { readDecimal } from '#base/money';
import { isSet, isYes, listedOrNone, numberIn } from '#base/told';
import { listed, needed } from '#core/calls/reply';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { relationshipBy } from '../shared/relationships';
import { type Rules, selectedIn } from './answers';
import type {
  CustomerRelationship,
  Evaluation,
  PreprocessReply,
  ProfilingAnswer,
  ProfilingQuestion,
  RiskProfile,
} from './records';

/** The words of a question that has a page of its own. */
export interface QuestionTexts {
  readonly Hdr_Question: string;
  readonly Txt_Select_Option?: string;
  /** What some answers are called, and what they mean: by their ids, or by their places. */
  readonly Answers?: Readonly<Record<string, { readonly type: string; readonly desc?: string }>>;
}

type GivenAnswer = Partial<EntryOf<Reply<'riskProfile/riskProfileInquiry'>['sourceOfIncome']>>;

/** Those of which the texts say nothing bear the bank's own words. */
export const answersIn = (
  answers: ArrayLike<GivenAnswer> | undefined,
  { Answers = {} }: Partial<QuestionTexts> = {},
  { sortByCategory }: Rules = {},
): readonly ProfilingAnswer[] =>
  listedOrNone('answerId', answers).map(({ answerId, answerText = '', selectedFlag, ...answer }, place) => {
    const answerSequenceNumber = numberIn(answer.answerSequenceNumber) ?? place + 1;
    const words = Answers[sortByCategory ? answerSequenceNumber : answerId];
    return {
      answerId,
      answerText: words?.type ?? answerText,
      answerDescription: words?.desc,
      answerSequenceNumber,
      selectedFlag: isYes(selectedFlag),
    };
  });

/**
 * Relationships in use, of which the customer is an owner. Where the bank has other words for that, he chooses from all,
 * and the bank decides.
 */
export function filterJointRelationships(
  { customerRelationship }: Reply<'riskProfile/getRelationshipList'>,
  profile: CustomerProfile | undefined,
): readonly CustomerRelationship[] {
  const all = listed('relationshipId', customerRelationship);
  const own = all.filter(
    ({ ownershipCode, statusCode }) =>
      (!statusCode || statusCode === 'ACT') &&
      (!ownershipCode || ['SOLE_OWNER', 'JOINT'].includes(ownershipCode)),
  );
  return (own.length > 0 ? own : all).map(({ relationshipId: id, ownershipCode = '' }) => {
    // It can be a number here, and a text where he comes from.
    const relationshipId = String(id);
    const { accountNames, isJoint } = relationshipBy(profile, relationshipId);
    return {
      relationshipId,
      accountNames,
      isJoint: ownershipCode === 'JOINT' || (ownershipCode !== 'SOLE_OWNER' && isJoint),
    };
  });
}

/** By the sequence number of a question: the page that asks it. */
const pages: Readonly<Record<number, number>> = { 2: 330, 3: 360, 4: 390, 5: 400, 6: 430, 7: 460, 8: 490 };

/** Its answer is told, not asked for. The last of them is an age at which customers are asked to think twice. */
const eldestAge = 'eldestAccountHolderAgeQuestion';

/** Asked with the financial situation. The currencies may also stand beside the questions. */
const currenciesAsked = 'investmentCurrenciesQuestion';

export function profileIn(
  {
    riskRating = '',
    expiryDate,
    profileDate,
    financialInfo = {},
    profilingQuestionaire,
    knowledgeAndExperienceDetail = [],
    ...given
  }: Reply<'riskProfile/riskProfileInquiry'>,
  texts: Readonly<Record<number, QuestionTexts>>,
  rules: Rules,
): RiskProfile {
  const questions = listed('questionId', profilingQuestionaire);
  const answersTo = (id: string) => questions.find(({ questionId }) => questionId === id)?.profilingAnswer;
  const profilingQuestions: ProfilingQuestion[] = [];
  const otherAnswers: Record<string, string> = {};
  for (const { questionId, sequenceNumber, profilingAnswer } of questions) {
    if (questionId === eldestAge || questionId === currenciesAsked) continue;
    const place = numberIn(sequenceNumber);
    const page = place && pages[place];
    const words = page && texts[page];
    const answers = answersIn(listed('answerId', profilingAnswer ?? []), words || undefined, rules);
    // A page asks the first question that is its own, if there is something to choose.
    if (page && words && answers.length > 0 && profilingQuestions.every((one) => one.page !== page)) {
      profilingQuestions.push(questionIn({ questionId, page, profilingAnswer: answers }, words));
      continue;
    }
    const [given] = selectedIn(answers);
    if (given) otherAnswers[questionId] = given;
  }
  // Nobody confirms a profile without an answer in it.
  needed(profilingQuestions.length || undefined);
  return {
    riskRating: String(riskRating).trim() || undefined,
    expiryDate: readDay(expiryDate),
    lastUpdatedDate: readDay(profileDate),
    updateLimit: isSet(given.dailyLimitExceeded)
      ? 'DAILY_LIMIT'
      : isSet(given.monthlyLimitExceeded)
        ? 'MONTHLY_LIMIT'
        : undefined,
    isElderly: answersIn(answersTo(eldestAge)).at(-1)?.selectedFlag === true,
    financialInfo: {
      otherSourceOfIncomeDescription: financialInfo.otherSourceOfIncomeDescription,
      netCashFlowAmount: readDecimal(financialInfo.netCashFlowAmount),
      liquidNetWorthAmount: readDecimal(financialInfo.liquidNetWorthAmount),
    },
    sourcesOfIncome: answersIn(given.sourceOfIncome),
    employmentStatuses: answersIn(given.employmentStatus),
    investmentCurrencies: answersIn(given.investmentCurrencies ?? answersTo(currenciesAsked)),
    profilingQuestions,
    otherAnswers,
    productKnowledge: knowledgeAndExperienceDetail.flatMap(
      ({ productCategoryDescription, knowledgeFlag }) =>
        (isSet(knowledgeFlag) && productCategoryDescription) || [],
    ),
  };
}

export const questionIn = (
  question: Pick<ProfilingQuestion, 'questionId' | 'page' | 'profilingAnswer'>,
  { Hdr_Question, Txt_Select_Option }: QuestionTexts,
): ProfilingQuestion => ({ ...question, questionText: Hdr_Question, hint: Txt_Select_Option });

export const evaluationIn = ({
  controlFlowId,
  warningDetails = [],
}: Pick<Reply<'riskProfile/riskProfilePreprocess'>, 'controlFlowId' | 'warningDetails'>): Evaluation => ({
  controlFlowId: needed(controlFlowId),
  warningDetails: warningDetails.map(({ code = '', details = '' }) => ({ code, details })),
});

export const ratedIn = ({
  riskRating,
  expiryDate,
  ...evaluation
}: Reply<'riskProfile/riskProfilePreprocess'>): PreprocessReply => ({
  ...evaluationIn(evaluation),
  riskRating: String(needed(riskRating)).trim(),
  expiryDate: readDay(expiryDate),
});

/** Whether he has yet to say what he needs his money for. Nothing where the bank can't tell. */
export const lacksNeeds = ({ carousels }: Reply<'riskProfile/eFNAStatus'>): boolean | undefined =>
  carousels?.some(
    ({ carouselId, carouselDisplayName }) =>
      carouselId === 'financialNeedsAnalysisStatus' && carouselDisplayName === 'N',
  );
