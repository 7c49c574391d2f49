import * as v from 'valibot';
import { today } from '#base/days';
import type { Answers as Given } from '#business/questions';
import type { FactFind, Facts, Section } from '#domains/insurance/fact-find/facts';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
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
import {
  amount,
  choice,
  line,
  list,
  type Names,
  several,
  takeAnswers,
  yesOrNo,
} from '#stand-ins/bank/put-questions';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/** In whatever script. */
const name = '^[^\\d\\s][^\\d]*$';

const languages: Names = { EN: 'English', ZH: 'Chinese', MS: 'Malay', TA: 'Tamil', OTHER: 'Another one' };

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

const works = { employmentStatus: ['EMPLOYED', 'SELF_EMPLOYED'] };

/** Of who has none of a list. */
const noNeed = 'NONE';

/** What he can want to insure himself for, by field. */
const needLists: Readonly<
  Record<
    string,
    { readonly question: string; readonly title: string; readonly codes: readonly InsuranceNeed[] }
  >
> = {
  wealthDistribution: {
    question: 'Is there somebody for whom you want to provide?',
    title: 'Wealth distribution',
    codes: ['LIFE', 'EDUCATION'],
  },
  wealthAccumulation: {
    question: 'What do you want to save for?',
    title: 'Wealth accumulation',
    codes: ['RETIREMENT'],
  },
  protection: {
    question: 'And what do you want to be protected from?',
    title: 'Protection',
    codes: ['ILLNESS', 'HOSPITAL', 'ACCIDENT', 'INCOME', 'HOME', 'TRAVEL'],
  },
};

/** What it is paid for with: also those of other insurers. */
const modes: Names = { MONTHLY: 'Monthly', YEARLY: 'Yearly', ONCE: 'Once' };

function sectionsFor({ currency }: Market): readonly Section[] {
  return [
    {
      name: 'personal',
      title: 'About you',
      fields: [
        choice('title', 'How may we address you?', named('Mr', 'Ms', 'Dr'), { title: 'Title' }),
        choice('maritalStatus', 'Are you married?', maritalStatuses, { title: 'Marital status' }),
        choice(
          'education',
          'How far did you go to school?',
          { SCHOOL: 'School', COLLEGE: 'College', UNIVERSITY: 'University', OTHERS: 'Others' },
          { title: 'Education' },
        ),
        line('educationText', 'What was it?', 'Your education', '.{2,}', {
          askedWhen: { education: ['OTHERS'] },
        }),
        choice('writtenLanguage', 'Which language do you read best?', languages, { title: 'You read' }),
        choice('spokenLanguage', 'And which one do you speak best?', languages, { title: 'You speak' }),
        yesOrNo('smoker', 'Do you smoke?', { title: 'Smoker' }),
      ],
    },
    {
      name: 'dependants',
      title: 'Who depends on you',
      fields: [yesOrNo('hasDependants', 'Does somebody live on your money?', { title: 'Dependants' })],
      list: {
        askedWhen: { hasDependants: ['Y'] },
        add: 'Add somebody',
        nameFields: ['firstName', 'lastName'],
        fields: [
          line('firstName', 'What is the first name?', 'First name', name),
          line('lastName', 'And the last name?', 'Last name', name),
          choice(
            'relationship',
            'Who is it to you?',
            { SPOUSE: 'Wife or husband', CHILD: 'Child', PARENT: 'Parent', OTHER: 'Somebody else' },
            { title: 'Relationship' },
          ),
          {
            fieldId: 'dateOfBirth',
            type: 'date',
            fieldTitle: 'Born on which day?',
            title: 'Date of birth',
            mandatory: 'true',
            lastDay: today(),
            errorMsg: 'This day is still to come.',
          },
          choice('gender', 'A woman or a man?', { F: 'Female', M: 'Male' }, { title: 'Gender' }),
          line('years', 'For how many more years will you have to help?', 'Years', '^[1-9]\\d?$', {
            errorMsg: 'Please enter 1 to 99 years.',
          }),
        ],
      },
    },
    {
      name: 'employment',
      title: 'Your work',
      fields: [
        choice(
          'employmentStatus',
          'What do you do?',
          {
            EMPLOYED: 'Employed',
            SELF_EMPLOYED: 'Self-employed',
            HOMEMAKER: 'Homemaker',
            STUDENT: 'Student',
            RETIRED: 'Retired',
            UNEMPLOYED: 'Unemployed',
          },
          { title: 'Employment' },
        ),
        line('employerName', 'For whom do you work?', 'Employer', '.{2,}', { askedWhen: works }),
        list('occupation', 'What is your occupation?', 'Occupation', occupations, {
          askedWhen: works,
          isSearched: true,
        }),
        list('natureOfBusiness', 'And what does the company do?', 'Nature of business', businesses, {
          askedWhen: works,
        }),
      ],
    },
    {
      name: 'income',
      title: 'Income and expenses',
      fields: [
        amount('monthlyIncome', 'What do you earn in a month?', 'Monthly income', currency),
        yesOrNo('incomeChange', 'Will your income or your expenses change much in the next year?', {
          title: 'Expected to change',
        }),
        line('incomeChangeText', 'What will change?', 'What will change', '.{3,}', {
          askedWhen: { incomeChange: ['Y'] },
        }),
      ],
    },
    {
      name: 'policies',
      title: 'Insurance that you have',
      fields: [yesOrNo('otherPolicies', 'Are you insured already, here or elsewhere?', { title: 'Insured' })],
      list: {
        askedWhen: { otherPolicies: ['Y'] },
        add: 'Add a policy',
        isOptional: true,
        nameFields: ['policyType'],
        fields: [
          choice(
            'policyType',
            'What does the policy insure?',
            {
              LIFE: 'Life',
              HEALTH: 'Health',
              ACCIDENT: 'Accidents',
              SAVINGS: 'Life, with savings',
              HOME: 'Home',
              OTHER: 'Something else',
            },
            { title: 'Policy type' },
          ),
          choice('insured', 'Who is insured?', { SELF: 'Myself', FAMILY: 'My family' }, { title: 'Insured' }),
          amount('insuredSum', 'Up to what sum?', 'Insured sum', currency),
          choice('premiumMode', 'How often do you pay?', modes, { title: 'Premium mode' }),
          amount('premiumAmount', 'How much each time?', 'Premium amount', currency),
          choice(
            'paidUpTo',
            'Until when?',
            { TERM: 'The end of its term', '65': 'Age 65', LIFE: 'All my life' },
            { title: 'Paid up to' },
          ),
        ],
      },
    },
    {
      name: 'needs',
      title: 'What you want to protect',
      fields: [
        ...Object.entries(needLists).map(([fieldId, { question, title, codes }]) =>
          several(
            fieldId,
            question,
            {
              ...Object.fromEntries(codes.map((code) => [code, insuranceNeeds[code]])),
              [noNeed]: 'None of these',
            },
            { title, alone: noNeed },
          ),
        ),
        amount('insuredSum', 'What sum should you be insured for?', 'Insured sum', currency),
      ],
    },
  ];
}

interface Confirmed extends Pick<FactFind, 'confirmedOn' | 'facts'> {
  /** Those that the bank had arranged by then: he has named them, or not, as he wished. */
  readonly policyIds: readonly string[];
}

const confirmed = remember((_: Customer): Partial<Confirmed> => ({}));

/** The types of the policies that the bank arranges, by how their products begin. */
const kinds = { GROWTH: 'SAVINGS', HEALTH: 'HEALTH', HOME: 'HOME' };

const typeOf = (productCode: string) =>
  Object.entries(kinds).find(([product]) => productCode.startsWith(product))?.[1] ?? 'OTHER';

/** What he has said elsewhere, by section: in his profile of needs, and when he asked for a price. */
function profileOf(customer: Customer): Readonly<Record<string, Given>> {
  const { maritalStatus = '' } = customer.needs ?? {};
  const needs = needsOf(customer).filter((code) => Object.hasOwn(insuranceNeeds, code));
  const needsBy = Object.entries(needLists).map(([field, { codes }]): [string, readonly string[]] => {
    const chosen = codes.filter((code) => needs.includes(code));
    return [field, chosen.length > 0 ? chosen : [noNeed]];
  });
  const smokerStatus = smokerStatusOf(customer);
  const personal = {
    ...(Object.hasOwn(maritalStatuses, maritalStatus) && { maritalStatus }),
    ...(smokerStatus && { smoker: smokerStatus === 'smoker' ? 'Y' : 'N' }),
  };
  return {
    ...(Object.keys(personal).length > 0 && { personal }),
    ...(needs.length > 0 && { needs: Object.fromEntries(needsBy) }),
  };
}

/** With what the bank has arranged since he has answered, or ever. */
function withArranged(customer: Customer, { currency }: Market): FactFind['facts'] {
  const { facts = {}, policyIds = [] } = confirmed(customer);
  const policies = policiesOf(customer)
    .filter(({ id }) => !policyIds.includes(id))
    .filter((policy) => policy.currency === currency && policy.endsOn >= today())
    .map(({ productCode, insuredPersons, sumAssured, frequency, premium }): Given => ({
      policyType: typeOf(productCode),
      insured: insuredPersons.length > 1 ? 'FAMILY' : 'SELF',
      insuredSum: decimalText(sumAssured, currency),
      premiumMode: frequency.toUpperCase(),
      premiumAmount: decimalText(premium, currency),
      paidUpTo: 'TERM',
    }));
  if (policies.length === 0) return facts;
  const entries = [...(facts['policies']?.entries ?? []), ...policies];
  return { ...facts, policies: { answers: { otherPolicies: 'Y' }, entries } };
}

/** The profile may be younger than the facts, and who renews these doesn't want his old needs back. */
function recordOf({ customer, market }: ServiceCall): FactFind {
  const facts = withArranged(customer, market);
  const profiled = Object.entries(profileOf(customer)).map(([name, said]): [string, Facts] => {
    const { answers, entries = [] } = facts[name] ?? {};
    return [name, { answers: { ...answers, ...said }, entries }];
  });
  return {
    sections: sectionsFor(market),
    facts: { ...facts, ...Object.fromEntries(profiled) },
    confirmedOn: confirmed(customer).confirmedOn,
  };
}

const sent = v.object({
  hasAgreed: v.literal(true),
  facts: v.record(v.string(), v.object({ answers: v.unknown(), entries: v.array(v.unknown()) })),
});

function takeSection(
  { name, fields, list }: Section,
  facts: v.InferOutput<typeof sent>['facts'],
  market: Market,
): Facts {
  const { answers: given, entries = [] } = facts[name] ?? {};
  const isAsked = ({ fieldId }: Section['fields'][number]) =>
    fieldId !== 'writtenLanguage' || market.name !== oneLanguage;
  const answers = takeAnswers(fields.filter(isAsked), given, true);
  const isListed =
    list !== undefined &&
    Object.entries(list.askedWhen).every(([field, wanted]) => wanted.includes(String(answers[field])));
  const canBe = isListed ? entries.length > 0 || list.isOptional : entries.length === 0;
  if (!canBe) throw new Refusal('BAD_LIST', 'Please name them all, or none.');
  return { answers, entries: entries.map((entry) => takeAnswers(list?.fields ?? [], entry, true)) };
}

function submit({ customer, market, body }: ServiceCall): Pick<FactFind, 'confirmedOn'> {
  if (!v.is(sent, body)) throw new Refusal('BAD_FACTS', 'Something is missing.');
  const facts = Object.fromEntries(
    sectionsFor(market).map((section) => [section.name, takeSection(section, body.facts, market)]),
  );
  const confirmedOn = today();
  const policyIds = policiesOf(customer).map(({ id }) => id);
  Object.assign(confirmed(customer), { facts, confirmedOn, policyIds } satisfies Confirmed);
  noteSmoker(customer, facts['personal']?.answers['smoker'] === 'Y');
  customer.needs = {
    ...customer.needs,
    codes: Object.keys(needLists)
      .flatMap((field) => facts['needs']?.answers[field] ?? [])
      .filter((code) => code !== noNeed)
      .join(),
    maritalStatus: String(facts['personal']?.answers['maritalStatus']),
  };
  return { confirmedOn };
}

/** There the customer is only asked which language he speaks. */
const oneLanguage = 'PH';

const inFacts = openedBy('Interdiction/MassChat');

/** The facts on which an analysis of the customer's needs rests. */
export const factFind: Answers = {
  markets: { [oneLanguage]: { lumora: { factFindLumoraRule: { isWrittenLanguage: true } } } },
  ways: [
    {
      group: 'Insurance',
      label: 'Questions before advice',
      key: 'LUMORA_FACTFIND',
      shows: 'Your situation',
    },
  ],
  services: {
    'insuranceFactFind/retrieve': inFacts(recordOf),
    'insuranceFactFind/submit': inFacts(submit),
  },
};
