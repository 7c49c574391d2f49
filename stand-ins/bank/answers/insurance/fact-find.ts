/*
 * Takes a customer's answers to a questionnaire about insurance, and gives them back ready to be
 * renewed. Tables from code to label feed both the option lists that go out and the schema that
 * checks what comes in, so a new entry in a table is offered and accepted at once. On submission
 * the schema looks at the answers one by one, then a second step compares them with one another,
 * and only then is anything stored. Smoking, marital status and needs are also written to places
 * that other services share, and are read back from there rather than from the stored answers.
 */
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import type { Customer } from '#stand-ins/bank/books/customers';
import {
  type InsuranceNeed,
  insuranceNeeds,
  maritalStatuses,
  needsOf,
} from '#stand-ins/bank/books/insurance-needs';
import { policiesOf } from '#stand-ins/bank/books/policies';
import type { Market } from '#stand-ins/bank/markets';
import { noteSmoker, smokerStatusOf } from '#stand-ins/bank/partner-covers';
import { openedBy } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** By code. */
type Names = Readonly<Record<string, string>>;

const languages: Names = {
  EN: 'English',
  AR: 'Arabic',
  ZH: 'Chinese',
  TL: 'Filipino',
  ID: 'Indonesian',
  MS: 'Malay',
  RU: 'Russian',
  TA: 'Tamil',
  TH: 'Thai',
  OTHER: 'Another one',
};

/**
 * Makes the code out of the label: capitals, and one underscore for a run of other characters, so
 * "Civil servant" gets CIVIL_SERVANT. Two labels that end in the same code would leave only the
 * later one.
 */
const named = (...names: readonly string[]): Names =>
  Object.fromEntries(names.map((one) => [one.toUpperCase().replace(/\W+/g, '_'), one]));

const occupations = named(
  'Accountant',
  'Actor',
  'Architect',
  'Baker',
  'Builder',
  'Civil servant',
  'Cook',
  'Designer',
  'Doctor',
  'Driver',
  'Electrician',
  'Engineer',
  'Farmer',
  'Hairdresser',
  'Journalist',
  'Lawyer',
  'Manager',
  'Mechanic',
  'Musician',
  'Nurse',
  'Office clerk',
  'Pharmacist',
  'Pilot',
  'Police officer',
  'Salesperson',
  'Scientist',
  'Software developer',
  'Soldier',
  'Teacher',
  'Waiter',
);

const businesses = named(
  'Building',
  'Education',
  'Finance',
  'Government',
  'Health',
  'Industry',
  'Technology',
  'Tourism',
  'Trade',
  'Transport',
);

/**
 * Used in both directions: the smoker question comes back as the label "Yes", the lists and the
 * income indicator as the code "Y".
 */
const yesOrNo: Names = { Y: 'Yes', N: 'No' };
const titles = named('Mr', 'Ms', 'Dr');
/**
 * The code here is OTHERS, not OTHER as in the tables around it. check() looks the label up by
 * that code to see whether a text must come along.
 */
const educations: Names = {
  SCHOOL: 'School',
  COLLEGE: 'College',
  UNIVERSITY: 'University',
  OTHERS: 'Others',
};

const relations: Names = {
  SPOUSE: 'Wife or husband',
  CHILD: 'Child',
  PARENT: 'Parent',
  OTHER: 'Somebody else',
};
const genders: Names = { F: 'Female', M: 'Male' };

/**
 * Kept apart from the other employments because check() asks whether a code is in this object, and
 * then wants an occupation and a line of business.
 */
const atWork = { EMPLOYED: 'Employed', SELF_EMPLOYED: 'Self-employed' };
const employments: Names = {
  ...atWork,
  HOMEMAKER: 'Homemaker',
  STUDENT: 'Student',
  RETIRED: 'Retired',
  UNEMPLOYED: 'Unemployed',
};

/**
 * Not declared as Names, so that the compiler knows the codes: typeOf() picks a label by them, and
 * a code that is missing here would not compile.
 */
const policyTypes = {
  LIFE: 'Life',
  HEALTH: 'Health',
  ACCIDENT: 'Accidents',
  SAVINGS: 'Life, with savings',
  HOME: 'Home',
  TRAVEL: 'Travel',
  OTHER: 'Something else',
};
const insuredPeople = { SELF: 'Myself', FAMILY: 'My family' };
/** What it is paid for with: also those of other insurers. */
const modes: Names = { MONTHLY: 'Monthly', YEARLY: 'Yearly', ONCE: 'Once' };
const ends = { TERM: 'The end of its term', AGE65: 'Age 65', LIFE: 'All my life' };

/**
 * The keys are also the names of the fields in the request and the answer, and submit() walks
 * through them to gather the needs. A need that is in none of these lists can be neither offered
 * nor chosen.
 */
const needLists = {
  wealthdistributionList: ['LIFE', 'EDUCATION'],
  wealthaccumulationinsuranceList: ['RETIREMENT'],
  protectioninsuranceList: ['ILLNESS', 'HOSPITAL', 'ACCIDENT', 'INCOME', 'HOME', 'TRAVEL'],
} as const satisfies Readonly<Record<string, readonly InsuranceNeed[]>>;

type NeedList = keyof typeof needLists;

const needNames = (list: NeedList): Names =>
  Object.fromEntries(needLists[list].map((code) => [code, insuranceNeeds[code]]));

/** "Others" asks for more: the app knows it by its value. */
const optionsOf = (names: Names, chosen: readonly string[] = []) =>
  Object.entries(names).map(([apiCode, title]) => ({
    title,
    value: title,
    apiCode,
    selected: chosen.includes(apiCode),
  }));

/**
 * Trims before it looks at the length, so three spaces count as no answer and are refused.
 */
const text = v.pipe(v.string(), v.trim(), v.nonEmpty());
/**
 * Accepts the label as the app shows it, not the code. Whoever rewords a label changes what is
 * accepted too.
 */
const title = (names: Names) => v.picklist(Object.values(names));
/**
 * Keeps the code alone and drops the title and the other fields that optionsOf() had sent. An
 * empty list passes, which suits the needs: nobody has to choose one from each list.
 */
const chosen = (names: Names) => v.array(v.object({ apiCode: v.picklist(Object.keys(names)) }));
const one = (names: Names) => v.pipe(chosen(names), v.length(1));

/**
 * Looks at each answer by itself. Those that are wanted only after certain other answers are
 * optional here, and check() decides about them. Amounts stay strings, because how they are read
 * depends on the currency of the market, which the schema doesn't know.
 */
const factsSchema = v.object({
  profilInitDetailData: v.object({
    selectedTitleDesc: title(titles),
    selectedMaritialStatusDesc: title(maritalStatuses),
    selectedEducationDesc: title(educations),
    selectedProfLanguageDesc: v.optional(title(languages)),
    selectedConvLanguageDesc: title(languages),
    selectedSmokerDesc: title(yesOrNo),
    selectedOccupationDesc: v.optional(title(occupations)),
    selectedBizNatureDesc: v.optional(title(businesses)),
    disclaimerCheckbox: v.object({ checked: v.literal(true) }),
  }),
  educationInput: v.object({ textarea_value: v.optional(text) }),
  dependentList: one(yesOrNo),
  dependentDynamicList: v.array(
    v.object({
      firstNameTextarea_value: text,
      lastNameTextarea_value: text,
      relationshipTextarea_value: title(relations),
      dateofbirthTextarea_value: v.pipe(v.string(), v.isoDate(), v.maxValue(today())),
      genderTextarea_value: title(genders),
      yearsTextarea_value: v.pipe(v.string(), v.regex(/^\d+$/)),
    }),
  ),
  employment: v.object({
    employmentStatus: one(employments),
    employmentdetails: v.object({ textarea_value: v.optional(text) }),
  }),
  incomeAndExpenses: v.object({
    monthlyIncomeAmount: v.string(),
    incomeAndExpenseUpdateIndicator: v.picklist(Object.keys(yesOrNo)),
    incomeAndExpenseUpdateText: v.optional(text),
  }),
  otherPolicyList: one(yesOrNo),
  policiesDynamicData: v.array(
    v.object({
      policytypedesc: title(policyTypes),
      insuredDesc: title(insuredPeople),
      insuredSumValue: v.string(),
      premiummodeDesc: title(modes),
      premiumamountValue: v.string(),
      paiduptoDesc: title(ends),
    }),
  ),
  wealthdistributionList: chosen(needNames('wealthdistributionList')),
  wealthaccumulationinsuranceList: chosen(needNames('wealthaccumulationinsuranceList')),
  protectioninsuranceList: chosen(needNames('protectioninsuranceList')),
  insurance: v.object({
    insuranceLabel: v.object({ first: v.object({ insuredSum: v.object({ value: v.string() }) }) }),
  }),
});
type Facts = v.InferOutput<typeof factsSchema>;

/**
 * What one submission leaves behind. The three belong together and are replaced together.
 */
interface Confirmed {
  /**
   * As the schema returned them: the lists hold bare codes, so they need optionsOf() before they
   * can go back to the app.
   */
  readonly facts: Facts;
  readonly confirmedOn: string;
  /** Those that the bank had arranged by then: he has named them, or not, as he wished. */
  readonly policyIds: readonly string[];
}

/**
 * Empty until the first submission. submit() fills this same object in place, and retrieve() and
 * arranged() read it afterwards.
 */
const confirmed = remember((_: Customer): Partial<Confirmed> => ({}));

/** The types of the policies that the bank arranges, by how their products begin. */
const kinds = { GROWTH: 'SAVINGS', HEALTH: 'HEALTH', HOME: 'HOME', TRAVEL: 'TRAVEL' } as const;

/**
 * Goes by the beginning of the product code: HEALTHPLAN begins with HEALTH and gives "Health",
 * while a code that starts with GROWTH gives "Life, with savings". The first match wins, and a
 * code without one becomes "Something else".
 */
const typeOf = (productCode: string) =>
  policyTypes[Object.entries(kinds).find(([product]) => productCode.startsWith(product))?.[1] ?? 'OTHER'];

/** What the bank has arranged since he has answered, or ever. */
const arranged = (customer: Customer, { currency }: Market): Facts['policiesDynamicData'] =>
  policiesOf(customer)
    .filter(({ id }) => !confirmed(customer).policyIds?.includes(id))
    .filter((policy) => policy.currency === currency && policy.endsOn >= today())
    .map(({ productCode, insuredPersons, sumAssured, frequency, premium }) => ({
      policytypedesc: typeOf(productCode),
      insuredDesc: insuredPeople[insuredPersons.length > 1 ? 'FAMILY' : 'SELF'],
      insuredSumValue: decimalText(sumAssured, currency),
      premiummodeDesc: modes[frequency.toUpperCase()] ?? '',
      premiumamountValue: decimalText(premium, currency),
      paiduptoDesc: ends.TERM,
    }));

/**
 * The default lets retrieve() ask for the codes of a list before there are any facts: it gets
 * none, and no option is selected.
 */
const codesIn = (list: readonly { readonly apiCode: string }[] = []) => list.map(({ apiCode }) => apiCode);

/**
 * What he has said elsewhere may be younger than the facts: in his profile of needs, and when he asked for a price. Who
 * renews these doesn't want his old needs back.
 */
function retrieve({ customer, market }: ServiceCall): Answer<'insuranceFactFind/retrieve'> {
  // Both are undefined until he has submitted once. Spreading undefined adds nothing, so the same
  // code below serves the first visit and a renewal.
  const { facts, confirmedOn } = confirmed(customer);
  // Only policies that he has not yet had the chance to name, in this market's currency and not
  // past their last day. They are appended to his own list below, so one that he has already
  // submitted must not turn up here again.
  const policies = arranged(customer, market);
  // May be unknown. The answer then stays open below, instead of turning into "No".
  const smokerStatus = smokerStatusOf(customer);
  const needs = needsOf(customer);
  const needsIn = (list: NeedList) => optionsOf(needNames(list), needs);
  // The order matters. The facts bring lists of bare codes, and the entries after them replace
  // these by full options with titles, and older statements by younger ones. With the facts spread
  // last, the app would get lists without anything to show.
  return {
    INS_NEEDS_SALUTATION: optionsOf(titles),
    CUST_MARITAL_STATUS: optionsOf(maritalStatuses),
    INS_EDUCATION_STATUS: optionsOf(educations),
    INS_LANG_PROFICIENCY: optionsOf(languages),
    INS_NEEDS_SMOKER: optionsOf(yesOrNo),
    INS_OCCUPATION: optionsOf(occupations),
    INS_NATURE_OF_BUSINESS: optionsOf(businesses),
    INS_INCOME_CHG_IND: optionsOf(yesOrNo),
    relation: optionsOf(relations),
    gender: optionsOf(genders),
    productTypeList: optionsOf(policyTypes),
    insuredList: optionsOf(insuredPeople),
    PremiumModeList: optionsOf(modes),
    paidUptoList: optionsOf(ends),
    ...facts,
    profilInitDetailData: {
      ...facts?.profilInitDetailData,
      selectedMaritialStatusDesc: Object.entries(maritalStatuses).find(
        ([code]) => code === customer.needs?.maritalStatus,
      )?.[1],
      selectedSmokerDesc: smokerStatus && yesOrNo[smokerStatus === 'smoker' ? 'Y' : 'N'],
    },
    dependentList: optionsOf(yesOrNo, codesIn(facts?.dependentList)),
    employment: {
      ...facts?.employment,
      employmentStatus: optionsOf(employments, codesIn(facts?.employment.employmentStatus)),
    },
    otherPolicyList: optionsOf(yesOrNo, policies.length > 0 ? ['Y'] : codesIn(facts?.otherPolicyList)),
    policiesDynamicData: [...(facts?.policiesDynamicData ?? []), ...policies],
    wealthdistributionList: needsIn('wealthdistributionList'),
    wealthaccumulationinsuranceList: needsIn('wealthaccumulationinsuranceList'),
    protectioninsuranceList: needsIn('protectioninsuranceList'),
    ...(market.name === asksLess && { employerNameSubcatDisable: true, PolicyDetailsSubcatDisable: true }),
    confirmedOn,
  };
}

/** What follows from his answers is there, and nothing else. */
function check(facts: Facts, { currency, name }: Market): void {
  const { profilInitDetailData: said, incomeAndExpenses: income } = facts;
  // The list holds exactly one code, as the schema has seen to that.
  const isAtWork = codesIn(facts.employment.employmentStatus).some((code) => code in atWork);
  // Pairs of whether an answer is wanted and the answer itself. Both have to agree: "Others" as
  // education without a text is refused, and so is "University" with one. For the dependents the
  // first entry speaks for the whole list, since it is undefined when the list is empty. In the
  // market that asks less, a written language or an employer's details must be absent, but whoever
  // works still states his occupation.
  const follows: readonly (readonly [boolean, unknown])[] = [
    [said.selectedEducationDesc === educations['OTHERS'], facts.educationInput.textarea_value],
    [name !== asksLess, said.selectedProfLanguageDesc],
    [isAtWork && name !== asksLess, facts.employment.employmentdetails.textarea_value],
    [isAtWork, said.selectedOccupationDesc],
    [isAtWork, said.selectedBizNatureDesc],
    [income.incomeAndExpenseUpdateIndicator === 'Y', income.incomeAndExpenseUpdateText],
    [codesIn(facts.dependentList).includes('Y'), facts.dependentDynamicList[0]],
  ];
  // Binds in one direction only: "No" together with a listed policy is refused, but "Yes" with an
  // empty list passes.
  const hasNoPolicies = codesIn(facts.otherPolicyList).includes('N');
  // Some earn nothing, or want to be insured for nothing.
  const own = [income.monthlyIncomeAmount, facts.insurance.insuranceLabel.first.insuredSum.value];
  // A zero is left out for his income and the sum he wishes for, so "0" there doesn't reach
  // amountOf(). The sums and premiums of listed policies all go through it, zeros included.
  const amounts = [
    ...own.filter((amount) => Number(amount) !== 0),
    ...facts.policiesDynamicData.flatMap((policy) => [policy.insuredSumValue, policy.premiumamountValue]),
  ];
  // The result isn't used: the call is there so that amountOf() can object to a figure in this
  // currency.
  for (const amount of amounts) amountOf(amount, currency);
  if (
    follows.some(([isWanted, answer]) => isWanted !== (answer !== undefined)) ||
    (hasNoPolicies && facts.policiesDynamicData.length > 0)
  )
    throw new Refusal('BAD_FACTS', 'These answers do not go together.', { status: 400 });
}

/**
 * Parses and checks before it writes anything, so answers that are refused leave the earlier
 * facts, the smoker status and the needs as they were.
 */
function submit({ customer, market, body }: ServiceCall): Answer<'insuranceFactFind/submit'> {
  const facts = v.parse(factsSchema, body);
  check(facts, market);
  // Takes every policy, also those that have ended or are in another currency. What he left out of
  // his list on purpose is thus not put back when he renews his answers.
  const policyIds = policiesOf(customer).map(({ id }) => id);
  // Object.assign would accept an incomplete record. The satisfies makes the compiler ask for all
  // three fields, so that none is left over from an earlier submission.
  Object.assign(confirmed(customer), { facts, confirmedOn: today(), policyIds } satisfies Confirmed);
  const { selectedSmokerDesc, selectedMaritialStatusDesc } = facts.profilInitDetailData;
  // The profile carries labels, hence the comparison with "Yes" and not with "Y". The price of a
  // health cover starts from this status too, until he declares something else there.
  noteSmoker(customer, selectedSmokerDesc === yesOrNo['Y']);
  // A copy that keeps the other fields of his needs. The codes are joined in the order of
  // needLists, whatever the order of his choices: HOME and EDUCATION become "EDUCATION,HOME". The
  // marital status is turned back from its label into the code by which retrieve() finds it.
  customer.needs = {
    ...customer.needs,
    codes: (Object.keys(needLists) as NeedList[]).flatMap((list) => codesIn(facts[list])).join(),
    maritalStatus:
      Object.entries(maritalStatuses).find(([, status]) => status === selectedMaritialStatusDesc)?.[0] ?? '',
  };
  return {};
}

/** There nobody has to say which language he reads, for whom he works, or which policies he has. */
const asksLess = 'PH';

/**
 * Wraps both services below, so that reading the facts and sending them depend on the same proof.
 */
const inFacts = openedBy('Interdiction/MassChat');

/** The facts on which an analysis of the customer's needs rests. */
export const factFind: Answers = {
  countries: { [asksLess]: { lumora: { factFindLumoraRule: { isWrittenLanguage: true } } } },
  ways: [
    {
      group: 'Insurance',
      label: 'Questions before advice',
      key: 'LUMORA_FACTFIND',
      shows: 'Your situation',
    },
  ],
  services: {
    'insuranceFactFind/retrieve': inFacts(retrieve),
    'insuranceFactFind/submit': inFacts(submit),
  },
};
