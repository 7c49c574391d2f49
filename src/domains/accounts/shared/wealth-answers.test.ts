import { expect, it } from 'vitest';
import { readTyped, showAmount } from '#base/money';
import { isDeclaration } from '#stand-ins/bank/books/wealth';
import { type Answers, asForm, declarationOf, questionsIn } from './wealth-answers';

/**
 * Lacks additionalSOWFlag on purpose, so that the cases can show what its absence, a no and a yes
 * each lead to. The blanks around the employer's name are there to be trimmed.
 */
const employed = {
  employmentStatus: 'EMPLOYED',
  selfIndustry: 'TRADE',
  employerName: ' Wren ',
  sourceOfWealth: 'SALARY,SAVINGS',
  pension: 'N',
};
const student = { employmentStatus: 'STUDENT', sourceOfWealth: 'SAVINGS' };
/**
 * The partner's status is left out, since the cases below add it and differ by it alone.
 */
const supported = { ...student, sourceOfWealth: 'SPOUSE', spousedob: '01 / 02 / 1950' };
const inheritance = { additionalSource: 'INHERITANCE', additionalAmount: '1.234,50' };

const cases: readonly (readonly [what: string, main: Answers, additional: Answers, isComplete: boolean])[] = [
  ['who works has to say whether there is another source', employed, {}, false],
  ['another source that he denies is not asked for', { ...employed, additionalSOWFlag: 'N' }, {}, true],
  ['one that he has is', { ...employed, additionalSOWFlag: 'Y' }, {}, false],
  ['with its answers the form is complete', { ...employed, additionalSOWFlag: 'Y' }, inheritance, true],
  ['a student need not say', student, {}, true],
  [
    'who looks after a home need not have a partner',
    { employmentStatus: 'HOMEMAKER', sourceOfWealth: 'SAVINGS' },
    {},
    true,
  ],
  ['whose money comes from a partner says who that is', { ...student, sourceOfWealth: 'SPOUSE' }, {}, false],
  ['a partner who works does so somewhere', { ...supported, spouseStatus: 'EMPLOYED' }, {}, false],
  ['a retired one does not', { ...supported, spouseStatus: 'RETIRED' }, {}, true],
  ['a pension has an amount', { ...employed, additionalSOWFlag: 'N', pension: 'Y' }, {}, false],
  [
    'a fourth source is one too many',
    { ...student, sourceOfWealth: 'SALARY,SAVINGS,PROPERTY,PROFITS' },
    {},
    false,
  ],
];

const signs = { decimal: ',', thousands: '.' };
/**
 * Amounts are typed with a decimal comma, so "1.234,50" is declared as "1234.50".
 */
const declare = (SowFields: Answers, additionalSOWFields: Answers) =>
  declarationOf({ SowFields, additionalSOWFields }, (typed) => readTyped(typed, signs));

it.each(cases)('%s', (_, main, additional, isComplete) => {
  const declaration = declare(main, additional);
  expect(declaration !== undefined).toBe(isComplete);
  expect(isDeclaration(JSON.stringify(declaration))).toBe(isComplete);
});

it('declares only what is asked, in the words of the bank', () => {
  // Answers left over from questions that no longer apply: the pension is "N" and no money comes
  // from a partner. Neither may turn up in the declaration.
  const left = { pensionAmount: '900', spousedob: '01 / 02 / 1980' };
  expect(declare({ ...employed, ...left, additionalSOWFlag: 'Y' }, inheritance)).toEqual({
    SowFields: { ...employed, employerName: 'Wren', additionalSOWFlag: 'Y' },
    additionalSOWFields: { additionalSource: 'INHERITANCE', additionalAmount: '1234.50' },
  });
});

it('shows again what it has declared, and asks about cannabis where the road does', () => {
  const pensioner = { employmentStatus: 'RETIRED', sourceOfWealth: 'SPOUSE', pension: 'Y' };
  const partner = { spousedob: '01 / 02 / 1950', spouseStatus: 'RETIRED', pensionAmount: '1.234,50' };
  const declared = declare({ ...pensioner, ...partner }, {});
  const { SowFields, additionalSOWFields } = asForm(declared!, (amount) => showAmount(amount, signs));
  expect(SowFields).toEqual({ ...pensioner, ...partner });
  // Declaring the restored form again must give the same result, which shows that nothing is lost
  // or altered on the way there and back.
  expect(declare(SowFields, additionalSOWFields)).toEqual(declared);
  // The mere presence of the key makes the question part of the form, so an empty answer leaves it
  // incomplete.
  expect(declare({ ...SowFields, cannabisFlag: '' }, {})).toBeUndefined();
});

it('keeps apart what the customer and his partner say under one name', () => {
  const employerName = { type: 'input' };
  const pension = { type: 'buttonSelect', options: [{ key: 'Y' }, { key: 'N' }] };
  // The same group stands under both the customer and the partner, so that their field names
  // collide.
  const group = { fields: { employerName, pension, pensionAmount: { type: 'input' } } };
  const questions = questionsIn({
    fields: {
      employmentStatus: { type: 'singleDropdown', options: [{ key: 'EMPLOYED' }] },
      sourceOfWealth: { type: 'singleDropdown', options: [{ key: 'SPOUSE' }] },
      employed: group,
      spouse: { fields: { spouseSOWfields: group } },
    },
  });
  const answers = { employmentStatus: 'EMPLOYED', sourceOfWealth: 'SPOUSE', pension: 'N' };
  const askedOf = (more: Answers) =>
    questions.SowFields({ ...answers, ...more }).map(({ id, type }) => `${id}: ${type}`);
  const asked = ['employed.employerName: input', 'pension: buttonSelect'];
  // The partner's answers carry the group's name as a prefix, while the customer's pension keeps
  // its bare name. The partner's pension is also asked as a dropdown instead of buttons.
  const askedOfPartner = ['spouseSOWfields.employerName: input', 'spouseSOWfields.pension: singleDropdown'];
  expect(askedOf({}).slice(2)).toEqual([...asked, ...askedOfPartner]);
  // The two opening dropdowns and the four questions above make six, so what follows is new. The
  // partner's "Y" brings up the partner's amount, while the customer's own "N" still keeps his
  // away.
  expect(askedOf({ 'spouseSOWfields.pension': 'Y' }).slice(6)).toEqual([
    'spouseSOWfields.pensionAmount: amount',
  ]);
});

it('asks what the market wants to know, in its order and with its options', () => {
  const options = (...keys: readonly string[]) => keys.map((key) => ({ key, value: `The ${key}` }));
  const questions = questionsIn({
    fields: {
      hobby: { type: 'input', fieldTitle: 'What do you like?' },
      sourceOfWealth: { type: 'singleDropdown', options: options('SAVINGS', 'SPOUSE'), maxSelection: 1 },
      spouse: { message: 'Of your husband/wife', fields: { spousedob: { type: 'date' } } },
      employed: { fields: { pension: { type: 'buttonSelect', options: options('Y', 'N') } } },
      additionalSOWFlag: { type: 'buttonSelect', options: options('Y', 'N'), defaultKey: 'N' },
    },
  });
  const askedOf = (answers: Answers) => questions.SowFields(answers).map(({ id }) => id);
  // Groups add nothing until an answer calls for them; the other fields keep the order of the
  // content.
  expect(askedOf({})).toEqual(['hobby', 'sourceOfWealth', 'additionalSOWFlag']);
  const ofSpouse = { id: 'spousedob', message: 'Of your husband/wife' };
  // The partner's question comes third, right where the group stands in the content, and carries
  // the group's message.
  expect(questions.SowFields({ sourceOfWealth: 'SPOUSE' })[2]).toMatchObject(ofSpouse);
  const ofAnother = questions.additionalSOWFields({ employmentStatus: 'EMPLOYED' });
  expect(ofAnother.at(-1)).toMatchObject({ id: 'pension', type: 'singleDropdown' });
  // No amount is asked for here, so the reader of amounts can give undefined throughout.
  const declared = (sourceOfWealth: string) =>
    declarationOf(
      { SowFields: { hobby: 'Chess', sourceOfWealth }, additionalSOWFields: {} },
      () => undefined,
      questions,
    );
  // The flag was never answered, so its default "N" is declared.
  expect(declared('SAVINGS')?.SowFields).toMatchObject({ hobby: 'Chess', additionalSOWFlag: 'N' });
  // maxSelection is 1 here, so two sources are already too many, whereas the default questions
  // above are tested with four.
  expect(declared('SAVINGS,SPOUSE')).toBeUndefined();
});

it('takes what the market has chosen ahead for an answer, until the customer gives his', () => {
  const isYes = { type: 'buttonSelect', options: [{ key: 'Y' }, { key: 'N' }], defaultKey: 'Y' };
  const questions = questionsIn({
    fields: { pension: isYes, pensionAmount: { type: 'input' }, additionalSOWFlag: isYes },
  });
  const signs = { decimal: ',', thousands: '.' };
  const declared = (SowFields: Answers, additionalSOWFields: Answers = {}) =>
    declarationOf({ SowFields, additionalSOWFields }, (typed) => readTyped(typed, signs), questions);
  const pension = { pension: 'N' };
  // The pension counts as "Y" by default, so its amount is missing although nobody has answered
  // the question.
  expect(declared({ additionalSOWFlag: 'N' })).toBeUndefined();
  // Now the amount is there, but the default "Y" for another source calls for a second set of
  // answers, which is empty. The "N" in the next call completes it.
  expect(declared({ pensionAmount: '1.234,50' })).toBeUndefined();
  const both = declared({ pensionAmount: '1.234,50' }, pension);
  expect(both).toEqual({
    SowFields: { pension: 'Y', pensionAmount: '1234.50', additionalSOWFlag: 'Y' },
    additionalSOWFields: pension,
  });
  const kept = asForm(both!, (amount) => showAmount(amount, signs), questions);
  expect(kept.SowFields['pensionAmount']).toBe('1.234,50');
});
