/** What the pages on risk and knowledge ask an investor, section by section. */
import type { Section } from '#domains/wealth/profile-pages/records';
import type { Market } from '../markets';
import { amount, choice, line, type Names, several } from '../put-questions';
import { insuranceNeeds, maritalStatuses } from './insurance-needs';
import { products, questions, sources } from './knowledge';
import { currencies, incomes, riskQuestions, statuses } from './suitability';

/** Answers that go with no other. */
export const none = 'NONE';

/** By the fewest that each stands for. */
export const transactionCounts = { '1': '1 to 5 times', '6': '6 to 10 times', '11': 'More often' };

/** Any, but not a single letter. */
const words = '.{2,}';

/**
 * Wherever a field in these sections has askedWhen, it names a field that stands before it in the
 * same section. Keep to that when moving or renaming fields.
 */
const chat = (name: string, chapter: string, title: string, fields: Section['fields']): Section => ({
  name,
  chapter,
  title,
  kind: 'chat',
  fields,
});

/**
 * Both the questions on risk and the one on the level of knowledge have this shape, so oneOf can
 * turn either into a section.
 */
interface ChoiceQuestion {
  readonly id: string;
  readonly text: string;
  readonly answers: readonly {
    readonly id: string;
    readonly text: string;
    /**
     * Where it is missing, oneOf puts an empty string into the meanings, so that each answer id
     * still has an entry there.
     */
    readonly description?: string;
  }[];
}

const oneOf = (
  kind: 'scale' | 'statements',
  chapter: string,
  { id, text, answers }: ChoiceQuestion,
): Section => ({
  name: id,
  chapter,
  title: text.replace(/_+/, '…'),
  kind,
  fields: [choice(id, text, Object.fromEntries(answers.map((one) => [one.id, one.text])))],
  meanings: Object.fromEntries(answers.map((one) => [one.id, one.description ?? ''])),
});

/**
 * Sections belong to the same chapter by carrying the same text, so these four are shared
 * constants. The section on needs brings a chapter of its own.
 */
const you = 'About you';
const money = 'Your money';
const plans = 'How you invest';
const known = 'What you know';

/**
 * The answers come from question 200 of the knowledge assessment, so both use the same ids. OTHERS
 * is added only here: readAnswers knows no such id and would refuse it. Should question 200 go,
 * the fallback to an empty object leaves "Something else" as the only choice.
 */
const education = chat('education', you, 'Education', [
  choice(
    'education',
    'What is your highest qualification?',
    {
      ...Object.fromEntries(
        Object.entries(questions[200]?.answers ?? {}).map(([id, { text }]) => [id, text] as const),
      ),
      OTHERS: 'Something else',
    },
    { title: 'Qualification' },
  ),
  line('educationText', 'What is it called?', 'Name of the qualification', words, {
    askedWhen: { education: ['OTHERS'] },
  }),
]);

/**
 * The key OTHERS is what brings up the field businessText, so the two must change together.
 */
const businesses: Names = {
  SOLE: 'I own it alone',
  PARTNERSHIP: 'A partnership',
  COMPANY: 'A limited company',
  OTHERS: 'Something else',
};

/**
 * A function, unlike the sections that are the same everywhere, because the turnover is asked in
 * the currency of the market.
 */
function work(currency: string): Section {
  // The values here and below have to be keys of statuses. Each object is spread into or passed to
  // the fields of its branch, so a changed condition moves the whole branch.
  const employed = { askedWhen: { employmentStatus: ['EMPLOYED'] } };
  const selfEmployed = { askedWhen: { employmentStatus: ['SELF_EMPLOYED'] } };
  // The follow-ups form a chain: SELF_EMPLOYED brings up businessEntity, and only OTHERS there
  // brings up businessText, which for that reason doesn't repeat the status. The years take one or
  // two digits, so 0 to 99 pass, but "100" and "1.5" don't.
  return chat('work', you, 'Your work', [
    choice('employmentStatus', 'What do you do?', statuses, { title: 'Employment' }),
    line('employer', 'For whom do you work?', 'Employer', words, employed),
    line('position', 'As what?', 'Position', words, employed),
    line('years', 'For how many years?', 'Years there', '^\\d{1,2}$', {
      ...employed,
      errorMsg: 'Please enter a number of years.',
    }),
    line('business', 'What is your business called?', 'Business', words, selfEmployed),
    choice('businessEntity', 'What kind of business is it?', businesses, {
      title: 'Kind of business',
      ...selfEmployed,
    }),
    line('businessText', 'What is it?', 'Description', words, { askedWhen: { businessEntity: ['OTHERS'] } }),
    amount('turnover', 'What does it turn over in a year?', 'Yearly turnover', currency, selfEmployed),
    line('occupation', 'What did you do before?', 'Earlier occupation', words, {
      askedWhen: { employmentStatus: ['RETIRED', 'HOMEMAKER', 'UNEMPLOYED'] },
    }),
  ]);
}

/**
 * Each label serves both as the question and as its short title. The fields come in the order in
 * which the object lists them.
 */
const amounts = (name: string, title: string, currency: string, fields: Names): Section => ({
  name,
  chapter: money,
  title,
  kind: 'amounts',
  fields: Object.entries(fields).map(([id, label]) => amount(id, label, label, currency)),
});

/**
 * Taken from the products themselves, so a product added there gets its choice and its follow-up
 * questions here without further work.
 */
const productNames = Object.fromEntries(Object.entries(products).map(([code, { name }]) => [code, name]));

/**
 * Each product adds three fields with its code in their names. For MFD, choosing it brings up
 * source_MFD; the answer OTHER then brings up words_MFD, and TRADING brings up count_MFD, while
 * the remaining sources lead to nothing more. The volume depends on the product codes alone, and
 * NONE isn't among them, so whoever knows no product isn't asked for it.
 */
const productKnowledge = chat('products', known, 'Products', [
  several(
    'products',
    'Which of these do you know?',
    { ...productNames, [none]: 'None of these' },
    { title: 'Products', alone: none },
  ),
  ...Object.entries(productNames).flatMap(([code, name]) => [
    choice(`source_${code}`, `${name}: how do you know them?`, sources, {
      title: name,
      askedWhen: { products: [code] },
    }),
    line(`words_${code}`, 'From where?', `${name}, from`, words, {
      askedWhen: { [`source_${code}`]: ['OTHER'] },
    }),
    choice(`count_${code}`, 'How often have you traded in the last three years?', transactionCounts, {
      title: `${name}, traded`,
      askedWhen: { [`source_${code}`]: ['TRADING'] },
    }),
  ]),
  choice(
    'volume',
    'How much have you traded online in the last year?',
    {
      NOTHING: 'Nothing',
      LITTLE: 'Up to a month’s income',
      SOME: 'Up to half a year’s income',
      MUCH: 'More than that',
    },
    { title: 'Traded online', askedWhen: { products: Object.keys(products) } },
  ),
]);

/**
 * It goes through oneOf like the questions on risk. Every answer has a description here, so no
 * meaning stays empty.
 */
const level = oneOf('scale', known, {
  id: 'level',
  text: 'How well do you know investments?',
  answers: [
    { id: 'NEW', text: 'I am new to them', description: 'You have never invested, or only begun to.' },
    { id: 'BASIC', text: 'A little', description: 'You know what shares, bonds and funds are.' },
    { id: 'GOOD', text: 'Well', description: 'You can say what moves their prices.' },
    { id: 'EXPERT', text: 'Very well', description: 'You can judge complex products yourself.' },
  ],
});

/**
 * Ids of the risk questions that are shown as statements; any other id gets a scale. They are
 * plain strings, so a misspelt one raises no type error and its question quietly becomes a scale.
 */
const statements: ReadonlySet<string> = new Set(['GOAL', 'OBJECTIVE', 'FALL']);

/** What he needs insurance for: the needs analysis, where it goes with the risk profile. */
const needs = chat('needs', 'What you want to protect', 'Your needs', [
  choice('maritalStatus', 'Are you married?', maritalStatuses, { title: 'Marital status' }),
  several('needs', 'What would you like to insure yourself for?', insuranceNeeds, {
    title: 'Insurance needs',
  }),
]);

/**
 * These four sections also appear in riskSections, in the same order among themselves. All but the
 * one on work are single objects shared by both lists and by all markets, so nobody may change
 * them in place.
 */
export const knowledgeSections = ({ currency }: Market): readonly Section[] => [
  education,
  work(currency),
  productKnowledge,
  level,
];

/**
 * Only the amounts and the section on work depend on the currency. The risk questions are spliced
 * in after the currencies, in their own order, and the needs come last; without them an empty
 * array is spread, which leaves no gap in the list. For the currencies, the limit of six stands in
 * both the number and the error message, so change them together. The condition on otherIncome
 * must name a key of incomes.
 */
export const riskSections = ({ currency }: Market, withNeeds: boolean): readonly Section[] => [
  chat('residence', you, 'Where you pay taxes', [
    several(
      'residence',
      'Do you live or pay taxes in one of these?',
      { US: 'United States', CA: 'Canada', EU: 'European Union', [none]: 'None of these' },
      { title: 'Resident in', alone: none },
    ),
  ]),
  education,
  work(currency),
  chat('income', money, 'Where your income comes from', [
    several('sources', 'Where does your income come from?', incomes, { title: 'Income from' }),
    line('otherIncome', 'Which other income do you have?', 'Other income', '^.{2,50}$', {
      askedWhen: { sources: ['otherSourceOfIncomeFlag'] },
    }),
  ]),
  amounts('earnings', 'Income and expenses', currency, {
    grossAnnualIncome: 'Income in a year, before taxes',
    annualExpenses: 'Expenses in a year',
  }),
  amounts('savings', 'Savings and loans', currency, {
    cashShortTerm: 'Cash and accounts',
    otherSavings: 'Other savings',
    personalLoans: 'Personal loans',
    mortgageLoans: 'Mortgages',
  }),
  amounts('investments', 'Investments and cards', currency, {
    investments: 'Investments',
    creditCards: 'Owed on credit cards',
    loansOnFinancialAssets: 'Loans on investments',
  }),
  amounts('property', 'Property and other loans', currency, {
    realEstate: 'Houses, flats and land',
    otherLoans: 'Other loans',
  }),
  chat('currencies', plans, 'Currencies', [
    several('currencies', 'In which currencies do you invest?', currencies, {
      title: 'Currencies',
      most: 6,
      errorMsg: 'Please choose one to six.',
    }),
  ]),
  ...riskQuestions.map((question) =>
    oneOf(statements.has(question.id) ? 'statements' : 'scale', plans, question),
  ),
  productKnowledge,
  level,
  ...(withNeeds ? [needs] : []),
];
