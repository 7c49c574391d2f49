/** Makes the records of the pages of what the bank tells of an investor. */
import type { EntryOf, Reply } from '#bank/calls';
import { readDay } from '#base/days';
import { readDecimal } from '#base/money';
import { type Having, isSet, isYes, listedIfTold, listedOrNone, numberIn } from '#base/told';
import { listed, needed } from '#core/calls/reply';
import type { BankQuestion, ExistingProfile, Given, Inquiry, Option, Rated } from './records';
import { scales, withoutGaps } from './sections';

type Told = Reply<'irpknepi/irpKneInquiry'>;

/**
 * The empty default gives a record without values when the bank tells of no profile, so callers
 * needn't check for one. A rating of 3 becomes '3', and one of blanks becomes undefined, as if it
 * hadn't been told.
 */
const existingIn = ({
  riskRating,
  profileDate,
  expiryDate,
  ...profile
}: ToldProfile = {}): ExistingProfile => ({
  ...profile,
  // He has a profile also where a day of it can't be read.
  profileDate: readDay(profileDate) ?? profileDate,
  expiryDate: readDay(expiryDate) ?? expiryDate,
  riskRating: riskRating === undefined ? undefined : String(riskRating).trim() || undefined,
});

type ToldProfile = NonNullable<Told['existingRiskProfileDetails']>;

/**
 * A missing status becomes '' and missing details an empty object, so the inquiry can be read
 * without checks. The needs are cut down to the two entries that the questionnaire handles.
 */
export const inquiryIn = ({
  fnaStatus = '',
  needsDetails = {},
  knowledgeAndExperienceDetail,
  existingRiskProfileDetails,
}: Reply<'irpfna/irpfnaInquiry'>): Inquiry => ({
  fnaStatus,
  needs: withoutGaps({ maritalStatus: needsDetails.maritalStatus, needs: needsDetails.needs }),
  existingRiskProfileDetails: existingIn(existingRiskProfileDetails),
  knownProducts: knownIn(knowledgeAndExperienceDetail),
});

/** Nothing where the bank says of none whether he knows it. */
function knownIn(
  products: Reply<'irpfna/irpfnaInquiry'>['knowledgeAndExperienceDetail'],
): readonly string[] | undefined {
  const all = listedIfTold('productCategoryDescription', products);
  const isUntold = all?.every(({ knowledgeFlag }) => knowledgeFlag === undefined);
  // The length has to be checked because `every` also holds for an empty list. An empty list thus
  // stays empty, meaning that he knows none, while a list without a single flag becomes undefined,
  // meaning that nothing was told.
  if (all?.length && isUntold) return undefined;
  // In a mixed list, products whose flag isn't set are left out, whether the bank said no or said
  // nothing.
  return all?.flatMap((one) => (isSet(one.knowledgeFlag) ? one.productCategoryDescription : []));
}

/** The zero of a scale stands for no answer. */
const questionIn = ({
  questionId,
  questionText = '',
  profilingAnswer = [],
}: Having<'questionId', EntryOf<Told['profilingQuestionaire']>>): BankQuestion => ({
  questionId,
  questionText,
  answers: listed(({ answerText = '', answerSelectedFlag, answerSequenceNumber }) => {
    const place = numberIn(answerSequenceNumber);
    // An answer without a readable number is dropped. Place 0 is dropped only for questions listed
    // in `scales`: there, places 0, 1 and 2 leave 1 and 2, while any other question keeps all
    // three.
    return place === undefined || (place === 0 && scales.includes(questionId))
      ? []
      : { place, answerText, isChosen: isYes(answerSelectedFlag) };
  }, profilingAnswer),
});

/**
 * An option without a title is shown by its value.
 */
const optionsIn = (options: Told['KANDEDATA_SourceOfKnowledge']): readonly Option[] =>
  listedOrNone('value', options).map(({ value, title = value }) => ({ value, name: title }));

/**
 * Defaults stand for the parts the bank may leave out, so a sparse reply still gives a full
 * record. What remains of the personal details after education and turnover goes into `work`
 * unchanged.
 */
export function givenIn({
  customerDetail = {},
  personalDetails: { education, educationText, turnover, ...work } = {},
  financialDetails: amounts,
  profilingQuestionaire = [],
  knowledgeAndExperienceDetail = [],
  ...given
}: Told): Given {
  // `amounts` stays undefined if the bank sends no financial details, which keeps "nothing told"
  // apart from a set of empty amounts. Residences are the keys of those customer details that are
  // set, and a product without a category takes its name for one.
  return {
    profile: existingIn(given.existingRiskProfileDetails),
    residences: Object.keys(customerDetail).filter((code) => isSet(customerDetail[code])),
    education,
    educationText,
    work: { ...work, turnover: readDecimal(turnover) },
    mainIncome: given.mainSourceOfIncome,
    otherIncome: given.otherSourceOfIncomeDescription,
    amounts:
      amounts &&
      Object.fromEntries(Object.entries(amounts).map(([name, amount]) => [name, readDecimal(amount)])),
    volume: given.volumeOnline,
    questions: listed('questionId', profilingQuestionaire).map(questionIn),
    products: listed('productCategoryDescription', knowledgeAndExperienceDetail).map(
      ({ productCategoryDescription: name, productCategory = name, knowledgeFlag, ...product }) => ({
        productCategory,
        name,
        isKnown: isSet(knowledgeFlag),
        sourceOfKnowledge: product.sourceOfKnowledge,
        otherSourceOfKnowledge: product.otherSourceOfKnowledge,
        noOfTransaction: product.noOfTransaction,
      }),
    ),
    sources: optionsIn(given.KANDEDATA_SourceOfKnowledge),
    transactions: optionsIn(given.KANDEDATA_NoOfTransaction),
    volumes: optionsIn(given.KANDEDATA_Volume_Online),
  };
}

/**
 * A reply without session or score is no rating, so both go through `needed`, while texts and
 * lists fall back to empty ones. The score and the ratings offered are both made trimmed strings,
 * so that 3 and ' 3' compare as equal.
 */
export const ratedIn = (given: Reply<'irpknepi/irpPreprocess'>): Rated => ({
  sessionId: needed(given.sessionId),
  calculatedRiskScore: String(needed(given.calculatedRiskScore)).trim(),
  calculatedRiskRatingDescription: given.calculatedRiskRatingDescription ?? '',
  profileMasterDetail: (given.profileMasterDetail ?? []).map(
    ({ investmentRiskRating = '', investmentRiskDescription = '' }) => ({
      investmentRiskRating: String(investmentRiskRating).trim(),
      investmentRiskDescription,
    }),
  ),
  warnings: (given.warningDetails ?? []).flatMap(({ details }) => details || []),
});

/** What he knows has no rating. */
export const judgedIn = ({ sessionId = '' }: Reply<'irpknepi/knePreprocess'>): Rated => ({
  sessionId,
  calculatedRiskScore: '',
  calculatedRiskRatingDescription: '',
  profileMasterDetail: [],
  warnings: [],
});
