/*
 * Tests the way from the bank's record to facts and from there to the body of the submit. Each
 * case builds its sections from a record, since the answers on offer there decide what can be
 * asked. The shared `told` is spread and overridden where a case needs other data.
 */
import { expect, it } from 'vitest';
import { moneyFormat } from '#base/money';
import { answerFrom } from '#lumora/widgets/wizard/typed-answer';
import { isThrough } from './facts';
import { bodyOf, factsIn } from './record';
import { sectionsOf, type Told } from './sections';
import content from './texts/factFind.en.json';

const yesOrNo = [
  { title: 'Ja', value: 'yes', apiCode: 'J' },
  { title: 'Nein', value: 'no', apiCode: 'N' },
];
/**
 * Both carry a `value` and an `apiCode`. The facts hold the code, which is why the cases expect
 * 'J' and not 'yes'.
 */
const [yes, no] = yesOrNo;

/**
 * Mixes the forms in which a record can come: `selected` as true, 'Y' or 'N', an amount with a
 * grouping comma, a code in lower case, and a marital status that isn't among the answers on
 * offer.
 */
const told = {
  INS_LANG_PROFICIENCY: [{ title: 'Malay' }],
  CUST_MARITAL_STATUS: [{ title: 'Single' }],
  INS_INCOME_CHG_IND: yesOrNo,
  dependentList: [
    { ...yes, selected: true },
    { ...no, selected: 'N' },
  ],
  relation: [{ title: 'Son or daughter', value: 'Child' }],
  protectioninsuranceList: [{ title: 'Trips', apiCode: 'TRAVEL', selected: 'Y' }],
  wealthdistributionList: [{ title: 'Life', apiCode: 'LIFE' }],
  profilInitDetailData: { selectedConvLanguageDesc: 'Malay', selectedMaritialStatusDesc: 'Unknown by now' },
  dependentDynamicList: [{ relationshipTextarea_value: 'Child', yearsTextarea_value: '5' }],
  incomeAndExpenses: { monthlyIncomeAmount: '5,250.50', incomeAndExpenseUpdateIndicator: 'j' },
} as unknown as Told;

const sectionsFor = (record: Told, rules = {}) =>
  sectionsOf(record, { texts: content.factFindContent, currency: 'SGD', rules });
const fieldsOf = (record: Told, rules?: object) =>
  sectionsFor(record, rules).flatMap(({ fields }) => fields.map(({ fieldId }) => fieldId));

it('asks only what has answers, and nothing that is switched off', () => {
  expect(fieldsOf(told)).toContain('selectedProfLanguageDesc');
  expect(fieldsOf(told, { isWrittenLanguage: true })).not.toContain('selectedProfLanguageDesc');
  expect(fieldsOf({ employerNameSubcatDisable: true })).not.toContain('employmentdetails');
  const insured = { otherPolicyList: yesOrNo };
  expect(sectionsFor(insured).some(({ list }) => list)).toBe(true);
  expect(sectionsFor({ ...insured, PolicyDetailsSubcatDisable: true }).some(({ list }) => list)).toBe(false);
  // From an empty record just three questions remain, which need no answers on offer.
  expect(fieldsOf({})).toEqual(['employmentdetails', 'monthlyIncomeAmount', 'insuredSum']);
});

it('takes zero for an amount: who is insured by his employer pays no premium', () => {
  const asked = sectionsFor({ otherPolicyList: yesOrNo }).flatMap(({ fields, list }) => [
    ...fields,
    ...(list?.fields ?? []),
  ]);
  // A field that refused zero would drop out of this list, so the expected names cover amounts of
  // sections and of entries alike.
  const taken = asked.filter((field) => field.currencyCode && answerFrom(field, '0', moneyFormat('SG')));
  expect(taken.map(({ fieldId }) => fieldId)).toEqual([
    'monthlyIncomeAmount',
    'insuredSumValue',
    'premiumamountValue',
    'insuredSum',
  ]);
});

it('gives back what is on record and not asked, and asks for what is no longer on offer', () => {
  const policy = { policytypedesc: 'Home', insuredSumValue: '5,000.00' };
  const record = {
    ...told,
    occupationSubcatDisable: true,
    INS_OCCUPATION: [{ title: 'Nurse' }],
    PolicyDetailsSubcatDisable: true,
    otherPolicyList: [{ ...yes, selected: true }, no],
    profilInitDetailData: { selectedOccupationDesc: 'Pilot', selectedMaritialStatusDesc: 'Unknown by now' },
    policiesDynamicData: [policy],
  } as unknown as Told;
  const sections = sectionsFor(record);
  const facts = factsIn(record, sections);
  // The occupation isn't asked, so 'Pilot' goes back although only 'Nurse' is on offer. The
  // marital status is asked and no longer on offer, so it is left out. The policy goes back
  // without a section of its own, its sum rewritten from '5,000.00' to '5000'.
  expect(bodyOf(facts)).toMatchObject({
    profilInitDetailData: { selectedOccupationDesc: 'Pilot', selectedMaritialStatusDesc: undefined },
    policiesDynamicData: [{ policytypedesc: 'Home', insuredSumValue: '5000' }],
  });
  // The dropped marital status is what leaves the section open.
  expect(isThrough(sections[0]!, facts['personal'])).toBe(false);
  // With a day of confirmation, an empty list of needs is read as the answer 'none' and isn't
  // asked again.
  const confirmed = { wealthdistributionList: told.wealthdistributionList, confirmedOn: '2026-12-01' };
  expect(factsIn(confirmed, sectionsFor(confirmed))['needs']?.answers).toEqual({
    wealthdistributionList: ['none'],
  });
});

it('knows what the bank knows, and gives it back in its words', () => {
  const facts = factsIn(told, sectionsFor(told));
  // The code 'j' is found as 'J' without regard to case. The distribution list has nothing
  // selected, but the protection list has, so the first counts as answered with 'none'.
  expect(facts).toMatchObject({
    personal: { answers: { selectedConvLanguageDesc: 'Malay' } },
    dependants: {
      answers: { dependentList: 'J' },
      entries: [{ relationshipTextarea_value: 'Child', yearsTextarea_value: '5' }],
    },
    income: { answers: { monthlyIncomeAmount: '5250.50', incomeAndExpenseUpdateIndicator: 'J' } },
    needs: { answers: { wealthdistributionList: ['none'], protectioninsuranceList: ['TRAVEL'] } },
  });
  expect(facts['personal']?.answers).not.toHaveProperty('selectedMaritialStatusDesc');
  // On the way back 'none' turns into an empty list, and the amount loses its trailing zero.
  expect(bodyOf(facts)).toMatchObject({
    dependentList: [{ apiCode: 'J' }],
    incomeAndExpenses: { monthlyIncomeAmount: '5250.5', incomeAndExpenseUpdateIndicator: 'J' },
    wealthdistributionList: [],
    protectioninsuranceList: [{ apiCode: 'TRAVEL' }],
  });
});
