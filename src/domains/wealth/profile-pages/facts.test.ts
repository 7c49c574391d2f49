/*
 * Checks the way of an investor's answers from the bank's reply to the pages and back. `givenIn`
 * reads the raw reply, `factsIn` sorts it into sections and `detailsOf` turns these into the body
 * that the bank takes. The rest looks at the questions that `sectionsOf` makes of the same reply.
 * The tests share one reply and change nothing in it; whoever needs another spreads it into a new
 * one.
 */
import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { detailsOf, factsIn } from './facts';
import { givenIn } from './readers';
import { sectionsOf, splitAnswer } from './sections';
import content from './texts/irpkne.en.json';

/**
 * `chosen` counts from 1, as the sequence numbers do: `[1, 3]` of USD, EUR and JPY marks USD and
 * JPY. The numbers are texts here, while the tests expect them back as numbers.
 */
const answers = (texts: readonly string[], chosen: readonly number[]) =>
  texts.map((answerText, place) => ({
    answerText,
    answerSelectedFlag: chosen.includes(place + 1),
    answerSequenceNumber: String(place + 1),
  }));

/**
 * Mixes the forms that a reply may have: flags as booleans and as the text 'true', an amount with
 * a thousands separator, and a product without a category, whose description then serves as its
 * code. The casts are needed because a plain text isn't an `UnreadAmount`.
 */
const told: Parameters<typeof givenIn>[0] = {
  customerDetail: { US: false, CA: 'true' },
  personalDetails: { education: 'AQ_DIPLOMA', employmentStatus: 'SALARY', employer: 'Lantern Books' },
  mainSourceOfIncome: 'My books',
  financialDetails: {
    cashShortTerm: '1,200.50' as unknown as UnreadAmount,
    annualExpenses: '0' as unknown as UnreadAmount,
  },
  profilingQuestionaire: [
    {
      questionId: '107',
      questionText: 'Who are you?',
      profilingAnswer: answers(['Careful - Slow', 'Bold'], [1]),
    },
    { questionId: '841', questionText: 'Which?', profilingAnswer: answers(['USD', 'EUR', 'JPY'], [1, 3]) },
  ],
  knowledgeAndExperienceDetail: [
    { productCategoryDescription: 'Funds', knowledgeFlag: 'true' },
    { productCategory: 'BND', productCategoryDescription: 'Bonds', knowledgeFlag: false },
  ],
};

const given = givenIn(told);

it('gives the bank back what it has said of an investor', () => {
  const facts = factsIn(given, true);
  expect(facts).toMatchObject({
    residence: { residence: ['CA'] },
    currencies: { currencies: ['USD', 'JPY'] },
    107: { 107: '1' },
    products: { products: ['Funds'] },
    savings: { cashShortTerm: '1200.50' },
    income: { mainIncome: 'My books', annualExpenses: '0' },
  });
  // US comes back as false because it is among the countries passed in, not because the facts name
  // it. `toMatchObject` overlooks further properties, but a list must have just as many entries as
  // expected.
  expect(detailsOf(facts, given, ['US', 'CA'])).toMatchObject({
    customerDetail: { US: false, CA: true },
    personalDetails: { education: 'AQ_DIPLOMA', employer: 'Lantern Books' },
    mainSourceOfIncome: 'My books',
    financialDetails: { cashShortTerm: '1200.50', annualExpenses: '0' },
    profilingQuestionaire: [
      { questionId: '107', profilingAnswer: [{ answerSequenceNumber: 1 }] },
      { questionId: '841', profilingAnswer: [{ answerSequenceNumber: 1 }, { answerSequenceNumber: 3 }] },
    ],
    knowledgeAndExperienceDetail: [
      { productCategory: 'Funds', knowledgeFlag: true },
      { productCategory: 'BND', knowledgeFlag: false },
    ],
  });
});

it('says nothing of what the questions on knowledge leave out', () => {
  const { education, products } = factsIn(given, true);
  const details = detailsOf({ education: education!, products: products! }, given, ['US', 'CA']);
  // Going through JSON drops the keys whose value is undefined, such as `volumeOnline`, and so
  // shows what would really be sent.
  expect(Object.keys(JSON.parse(JSON.stringify(details)) as object)).toEqual([
    'personalDetails',
    'profilingQuestionaire',
    'knowledgeAndExperienceDetail',
  ]);
  // Neither 107 nor the currencies are among these two sections, so the filter leaves no question,
  // yet the empty list itself stays.
  expect(details.profilingQuestionaire).toEqual([]);
});

it('leaves what he knows as it is where the bank lists no products', () => {
  const unlisted = givenIn({ ...told, knowledgeAndExperienceDetail: undefined });
  const facts = factsIn(unlisted, true);
  expect(facts).not.toHaveProperty('products');
  expect(detailsOf(facts, unlisted)).not.toHaveProperty('knowledgeAndExperienceDetail');
  const asked = sectionsOf(unlisted, {
    texts: content.irpkne,
    currency: 'USD',
    flow: 'irp',
    isUpdate: true,
  });
  expect(asked.map(({ name }) => name)).not.toContain('products');
});

it('lets who has a profile choose as many currencies as he likes, and keeps the last', () => {
  const currenciesOf = (isUpdate: boolean) =>
    sectionsOf(given, { texts: content.irpkne, currency: 'USD', flow: 'irp', isUpdate })
      .find(({ name }) => name === 'currencies')
      ?.fields.map(({ keepsOne, most }) => [keepsOne, most]);
  // With a profile there is no upper limit and `keepsOne` is set; without one the limit is 6.
  expect([currenciesOf(true), currenciesOf(false)]).toEqual([[[true, undefined]], [[undefined, 6]]]);
});

it('takes a span of years as one answer, and the zero of a scale for none', () => {
  const question = {
    questionId: '102',
    questionText: 'When?',
    profilingAnswer: [
      { answerText: 'Please choose', answerSelectedFlag: true, answerSequenceNumber: 0 },
      ...answers(['1 - 3 years'], []),
    ],
  };
  const asked = givenIn({ ...told, profilingQuestionaire: [question] });
  const section = sectionsOf(asked, {
    texts: content.irpkne,
    currency: 'USD',
    flow: 'irp',
    isUpdate: true,
  }).find(({ name }) => name === '102');
  // The dash in '1 - 3 years' must not part the name from an explanation, as it does in 'Careful -
  // Slow'.
  expect(section?.fields[0]?.options).toMatchObject([{ value: '1', name: '1 - 3 years' }]);
  // The zero is marked as selected in the reply, and still gives no section.
  expect(factsIn(asked, true)).not.toHaveProperty('102');
});

// The first dash parts the two, and later ones stay in the explanation. Without a dash the
// explanation is an empty text.
it('asks for an answer by its name, and explains it', () => {
  expect([splitAnswer('Careful - Slow - and sure'), splitAnswer('Bold')]).toEqual([
    ['Careful', 'Slow - and sure'],
    ['Bold', ''],
  ]);
});
