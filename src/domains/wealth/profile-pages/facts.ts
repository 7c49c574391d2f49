/** What an investor has told: as the pages have it, section by section, and as the bank has it. */
import type { BodyOf } from '#bank/calls';
import { readDecimal, type UnreadAmount } from '#base/money';
import type { Answers } from '#business/questions';
import { having, isSet } from '#core/calls/reply';
import type { Facts } from './records';
import { answersTo, codes, type Given, none, told } from './sections';

type Money = Readonly<Record<string, UnreadAmount | undefined>>;

/** By section. */
const amounts = {
  income: ['grossAnnualIncome', 'annualExpenses'],
  savings: ['cashShortTerm', 'otherSavings', 'personalLoans', 'mortgageLoans'],
  investments: ['investments', 'creditCards', 'loansOnFinancialAssets'],
  property: ['realEstate', 'otherLoans'],
} as const;

const work = [
  'employmentStatus',
  'employer',
  'position',
  'years',
  'business',
  'businessEntity',
  'businessText',
  'turnover',
  'occupation',
  'previousBusiness',
  'workText',
] as const;

const amountsIn = (money: Money, names: readonly string[]): Answers =>
  told(Object.fromEntries(names.map((name) => [name, readDecimal(money[name])])));

/** What the bank knows already, without the sections of which it knows nothing. */
export function factsIn(given: Given, isUpdate: boolean): Facts {
  const { customerDetail = {}, personalDetails = {}, financialDetails } = given;
  const residences = Object.keys(customerDetail).filter((code) => isSet(customerDetail[code]));
  const { education, educationText, turnover, ...job } = personalDetails;
  const known = having('productCategoryDescription', given.knowledgeAndExperienceDetail).filter(
    ({ knowledgeFlag }) => isSet(knowledgeFlag),
  );
  const productsOf = known.map(({ productCategory, productCategoryDescription, ...one }) => ({
    ...one,
    code: productCategory ?? productCategoryDescription,
  }));
  const facts: Readonly<Record<string, Answers>> = {
    // Who has told of none of them lives in none of them.
    residence: told({ residence: residences.length > 0 || !isUpdate ? residences : [none] }),
    education: told({ education, educationText }),
    work: told({ ...job, turnover: readDecimal(turnover) }),
    ...(financialDetails &&
      Object.fromEntries(
        Object.entries(amounts).map(([section, names]) => [section, amountsIn(financialDetails, names)]),
      )),
    income: told({
      mainIncome: given.mainSourceOfIncome,
      otherIncome: given.otherSourceOfIncomeDescription,
      ...amountsIn(financialDetails ?? {}, amounts.income),
    }),
    products: told({
      products: known.length > 0 || !isUpdate ? productsOf.map(({ code }) => code) : [none],
      ...Object.fromEntries(
        productsOf.flatMap(({ code, sourceOfKnowledge, otherSourceOfKnowledge, noOfTransaction }) => [
          [`source_${code}`, sourceOfKnowledge] as const,
          [`words_${code}`, otherSourceOfKnowledge] as const,
          [`count_${code}`, noOfTransaction] as const,
        ]),
      ),
      volume: given.volumeOnline,
    }),
    ...Object.fromEntries(
      having('questionId', given.profilingQuestionaire).map((question): readonly [string, Answers] => {
        const chosen = answersTo(question).filter(({ answerSelectedFlag }) => isSet(answerSelectedFlag));
        return question.questionId === codes.currencies
          ? ['currencies', told({ currencies: chosen.map(({ answerText }) => answerText) })]
          : [question.questionId, told({ [question.questionId]: chosen[0] && String(chosen[0].place) })];
      }),
    ),
  };
  const isKnown = ([section, answers]: readonly [string, Answers]) =>
    section in amounts || Object.keys(answers).length > 0;
  return Object.fromEntries(Object.entries(facts).filter(isKnown));
}

type Details = BodyOf<'irpknepi/knePreprocess'>;

const textIn = (facts: Facts, section: string, field = section): string | undefined => {
  const answer = facts[section]?.[field];
  return typeof answer === 'string' ? answer : undefined;
};
const listIn = (facts: Facts, section: string, field = section): readonly string[] =>
  [facts[section]?.[field] ?? []].flat();

/** The same as the bank takes it. */
export function detailsOf(facts: Facts, given: Given): Details {
  const money = Object.entries(amounts).flatMap(([section, names]) =>
    names.map((name) => [name, readDecimal(textIn(facts, section, name))] as const),
  );
  const residences = listIn(facts, 'residence');
  const known = listIn(facts, 'products');
  return {
    ...(residences.length > 0 && {
      customerDetail: Object.fromEntries(residences.map((code) => [code, code !== none])),
    }),
    personalDetails: {
      education: textIn(facts, 'education'),
      educationText: textIn(facts, 'education', 'educationText'),
      ...Object.fromEntries(work.map((name) => [name, textIn(facts, 'work', name)] as const)),
      turnover: readDecimal(textIn(facts, 'work', 'turnover')),
    },
    mainSourceOfIncome: textIn(facts, 'income', 'mainIncome'),
    otherSourceOfIncomeDescription: textIn(facts, 'income', 'otherIncome'),
    financialDetails: Object.fromEntries(money),
    volumeOnline: textIn(facts, 'products', 'volume'),
    profilingQuestionaire: having('questionId', given.profilingQuestionaire).map((question) => {
      const { questionId } = question;
      const chosen =
        questionId === codes.currencies
          ? answersTo(question).filter(({ answerText }) => listIn(facts, 'currencies').includes(answerText))
          : answersTo(question).filter(({ place }) => String(place) === textIn(facts, questionId));
      return { questionId, profilingAnswer: chosen.map(({ place }) => ({ answerSequenceNumber: place })) };
    }),
    knowledgeAndExperienceDetail: having(
      'productCategoryDescription',
      given.knowledgeAndExperienceDetail,
    ).map(({ productCategoryDescription, productCategory = productCategoryDescription }) => ({
      productCategory,
      knowledgeFlag: known.includes(productCategory),
      sourceOfKnowledge: textIn(facts, 'products', `source_${productCategory}`),
      otherSourceOfKnowledge: textIn(facts, 'products', `words_${productCategory}`),
      noOfTransaction: textIn(facts, 'products', `count_${productCategory}`),
    })),
  };
}
