/** What an investor has told: as the pages have it, section by section, and as the bank has it. */
import type { BodyOf } from '#bank/calls';
import { readDecimal } from '#base/money';
import type { Answers } from '#business/questions';
import type { Facts, Given } from './records';
import { codes, none, withoutGaps } from './sections';

/** By section. */
const amounts = {
  income: ['grossAnnualIncome', 'annualExpenses'],
  savings: ['cashShortTerm', 'otherSavings', 'personalLoans', 'mortgageLoans'],
  investments: ['investments', 'creditCards', 'loansOnFinancialAssets'],
  property: ['realEstate', 'otherLoans'],
} as const;

/**
 * Fields of the section `work`, which `detailsOf` puts among the personal details under the same
 * names. It copies `turnover` as text with the others, then replaces it with the decimal, so that
 * line has to come after the spread.
 */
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

/**
 * Without any amounts each name gets undefined, which `withoutGaps` is there to remove; otherwise
 * a section would seem to hold answers.
 */
const amountsIn = ({ amounts: money = {} }: Given, names: readonly string[]): Answers =>
  withoutGaps(Object.fromEntries(names.map((name) => [name, money[name]])));

/** What the bank knows already, without the sections of which it knows nothing. */
export function factsIn(given: Given, isUpdate: boolean): Facts {
  const { residences, education, educationText, mainIncome, otherIncome, volume } = given;
  // A product without a flag isn't known, but it also keeps `knowsNone` from being true. Flags of
  // false and false give `none`, while false and undefined give an empty list.
  const known = given.products.filter(({ isKnown }) => isKnown);
  // Of whom the bank says so, and not of whom it says nothing.
  const knowsNone =
    isUpdate && given.products.length > 0 && given.products.every(({ isKnown }) => isKnown === false);
  // Later entries win. `income` therefore stands after the spread of the amounts: it replaces the
  // section made there with one that also has the sources of income, and it exists even where the
  // bank has told no amounts.
  const facts: Readonly<Record<string, Answers>> = {
    // Who has told of none of them lives in none of them.
    residence: withoutGaps({ residence: residences.length > 0 || !isUpdate ? residences : [none] }),
    education: withoutGaps({ education, educationText }),
    work: withoutGaps(given.work),
    ...(given.amounts &&
      Object.fromEntries(
        Object.entries(amounts).map(([section, names]) => [section, amountsIn(given, names)]),
      )),
    income: withoutGaps({ mainIncome, otherIncome, ...amountsIn(given, amounts.income) }),
    products: withoutGaps({
      products: knowsNone ? [none] : known.map(({ productCategory }) => productCategory),
      ...Object.fromEntries(
        known.flatMap(({ productCategory: code, ...product }) => [
          [`source_${code}`, product.sourceOfKnowledge] as const,
          [`words_${code}`, product.otherSourceOfKnowledge] as const,
          [`count_${code}`, product.noOfTransaction] as const,
        ]),
      ),
      volume,
    }),
    ...Object.fromEntries(
      given.questions.map(({ questionId, answers }): readonly [string, Answers] => {
        // Nothing chosen leaves `chosen[0]` undefined and so a gap, not the text 'undefined'.
        const chosen = answers.filter(({ isChosen }) => isChosen);
        // Currencies are kept by their text, and there may be several; of another question the
        // place of the first chosen answer is kept, as text. So 841 with USD and JPY becomes
        // `currencies: ['USD', 'JPY']`, and 107 with its first answer becomes `107: '1'`.
        return questionId === codes.currencies
          ? ['currencies', withoutGaps({ currencies: chosen.map(({ answerText }) => answerText) })]
          : [questionId, withoutGaps({ [questionId]: chosen[0] && String(chosen[0].place) })];
      }),
    ),
  };
  // `detailsOf` asks with `in` whether a section has been told, so one without answers mustn't
  // stay.
  return Object.fromEntries(Object.entries(facts).filter(([, answers]) => Object.keys(answers).length > 0));
}

type Details = BodyOf<'irpknepi/knePreprocess'>;

/**
 * A list counts as no text and gives undefined, like a missing section. Where section and field
 * share a name, as in `education.education`, one name will do.
 */
const textIn = (facts: Facts, section: string, field = section): string | undefined => {
  const answer = facts[section]?.[field];
  return typeof answer === 'string' ? answer : undefined;
};
/**
 * A single text becomes a list of one, and a missing answer an empty list.
 */
const listIn = (facts: Facts, section: string): readonly string[] => [facts[section]?.[section] ?? []].flat();

/** The answers as the bank takes them: what this questionnaire asks, and nothing else. */
export function detailsOf(facts: Facts, given: Given, countries: readonly string[] = []): Details {
  // The four sections become one flat list of pairs, because the bank takes the amounts without
  // sections. They are sent only along with `income`.
  const money = Object.entries(amounts).flatMap(([section, names]) =>
    names.map((name) => [name, readDecimal(textIn(facts, section, name))] as const),
  );
  // `none` gets no treatment of its own: it matches no code in the lists, so that the flags come
  // out as false.
  const residences = listIn(facts, 'residence');
  const known = listIn(facts, 'products');
  // Undoes the naming in `factsIn`, where the question on currencies gets a section of its own
  // name.
  const sectionOf = (questionId: string) => (questionId === codes.currencies ? 'currencies' : questionId);
  // Spreading `false` adds nothing, so a part whose section is missing is left out rather than
  // sent empty.
  return {
    ...('residence' in facts && {
      customerDetail: Object.fromEntries(countries.map((code) => [code, residences.includes(code)])),
    }),
    personalDetails: {
      education: textIn(facts, 'education'),
      educationText: textIn(facts, 'education', 'educationText'),
      ...Object.fromEntries(work.map((name) => [name, textIn(facts, 'work', name)] as const)),
      turnover: readDecimal(textIn(facts, 'work', 'turnover')),
    },
    ...('income' in facts && {
      mainSourceOfIncome: textIn(facts, 'income', 'mainIncome'),
      otherSourceOfIncomeDescription: textIn(facts, 'income', 'otherIncome'),
      financialDetails: Object.fromEntries(money),
    }),
    volumeOnline: textIn(facts, 'products', 'volume'),
    profilingQuestionaire: given.questions
      .filter(({ questionId }) => sectionOf(questionId) in facts)
      .map(({ questionId, answers }) => {
        // Mirrors how `factsIn` keeps the answers: currencies are found by text, others by place.
        // The place is compared as text, since '1' and 1 aren't equal.
        const chosen =
          questionId === codes.currencies
            ? answers.filter(({ answerText }) => listIn(facts, 'currencies').includes(answerText))
            : answers.filter(({ place }) => String(place) === textIn(facts, questionId));
        // With USD and JPY told out of USD, EUR and JPY, places 1 and 3 go back.
        return { questionId, profilingAnswer: chosen.map(({ place }) => ({ answerSequenceNumber: place })) };
      }),
    // Where the bank hasn't listed them, he keeps what he has told of them.
    ...(given.products.length > 0 && {
      knowledgeAndExperienceDetail: given.products.map(({ productCategory }) => ({
        productCategory,
        knowledgeFlag: known.includes(productCategory),
        sourceOfKnowledge: textIn(facts, 'products', `source_${productCategory}`),
        otherSourceOfKnowledge: textIn(facts, 'products', `words_${productCategory}`),
        noOfTransaction: textIn(facts, 'products', `count_${productCategory}`),
      })),
    }),
  };
}
